namespace Velmora.Desktop;

/// <summary>
/// Separates the settings on the command line, "--name value" or "--name=value", from the other arguments.
/// </summary>
public sealed class CommandLine
{
    public CommandLine(IReadOnlyList<string> arguments)
    {
        List<string> options = [];
        List<string> others = [];
        for (int i = 0; i < arguments.Count; i++)
        {
            bool isOption = arguments[i].StartsWith("--", StringComparison.Ordinal);
            (isOption ? options : others).Add(arguments[i]);
            if (isOption && !arguments[i].Contains('=') && i + 1 < arguments.Count)
                options.Add(arguments[++i]);
        }
        (Options, Arguments) = ([.. options], others);
    }

    public string[] Options { get; }
    public IReadOnlyList<string> Arguments { get; }
}

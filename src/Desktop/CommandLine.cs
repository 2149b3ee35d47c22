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
            if (!arguments[i].StartsWith("--", StringComparison.Ordinal))
            {
                others.Add(arguments[i]);
                continue;
            }
            options.Add(arguments[i]);
            bool isValueNext = !arguments[i].Contains('=') && i + 1 < arguments.Count;
            if (isValueNext)
            {
                i++;
                options.Add(arguments[i]);
            }
        }
        Options = [.. options];
        Arguments = others;
    }

    public string[] Options { get; }
    public IReadOnlyList<string> Arguments { get; }
}

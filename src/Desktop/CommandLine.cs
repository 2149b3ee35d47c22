namespace Velmora.Desktop;

/// <summary>
/// Separates the settings on the command line, "--name value" or "--name=value", from the other arguments.
/// </summary>
public sealed class CommandLine
{
    /// <exception cref="StartException">A setting has no value.</exception>
    public CommandLine(IReadOnlyList<string> arguments)
    {
        List<string> options = [];
        List<string> others = [];
        for (int i = 0; i < arguments.Count; i++)
        {
            if (!IsOption(arguments[i]))
            {
                others.Add(arguments[i]);
                continue;
            }
            options.Add(arguments[i]);
            if (arguments[i].Contains('='))
                continue;
            if (i + 1 == arguments.Count || IsOption(arguments[i + 1]))
                throw new StartException($"The setting '{arguments[i]}' needs a value.");
            i++;
            options.Add(arguments[i]);
        }
        Options = [.. options];
        Arguments = others;
    }

    public string[] Options { get; }
    public IReadOnlyList<string> Arguments { get; }

    static bool IsOption(string argument) => argument.StartsWith("--", StringComparison.Ordinal);
}

namespace Velmora.Desktop;

/// <summary>The words behind the command: settings as "--name value" or "--name=value", and all others.</summary>
public sealed class CommandLine
{
    public CommandLine(IReadOnlyList<string> words)
    {
        List<string> options = [];
        List<string> others = [];
        for (int i = 0; i < words.Count; i++)
        {
            bool isOption = words[i].StartsWith("--", StringComparison.Ordinal);
            (isOption ? options : others).Add(words[i]);
            if (isOption && !words[i].Contains('=') && i + 1 < words.Count)
                options.Add(words[++i]);
        }
        (Options, Others) = ([.. options], others);
    }

    public string[] Options { get; }
    public IReadOnlyList<string> Others { get; }
}

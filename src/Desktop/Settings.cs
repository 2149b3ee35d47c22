using Microsoft.Extensions.Configuration;

namespace Velmora.Desktop;

/// <summary>What can be set from outside: in settings.json beside the program, as VELMORA_NAME in the environment, or as "--name value" behind the command. The later one counts.</summary>
public sealed record Settings
{
    /// <summary>The address of the game server; without one the local server is started.</summary>
    public Uri? Server { get; init; }

    /// <summary>The folder of the game's files, as seen from the program's own.</summary>
    public string Content { get; init; } = "content";

    /// <summary>The file that takes the log, or "-" for the terminal; without one nothing is logged.</summary>
    public string? Log { get; init; }

    /// <summary>The keys of patched songs by country in small letters, as "AudioKeys": { "kr": "..." }. The sample content needs none.</summary>
    public Dictionary<string, string> AudioKeys { get; init; } = [];

    public string ContentFolder => Path.GetFullPath(Content, AppContext.BaseDirectory);

    /// <summary>Where the game keeps what belongs to this player.</summary>
    public static string PlayerFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "velmora-peak");

    public static Settings Read(string[] words)
    {
        var settings = new ConfigurationBuilder()
            .AddJsonFile(Path.Combine(AppContext.BaseDirectory, "settings.json"), optional: true)
            .AddEnvironmentVariables("VELMORA_")
            .AddCommandLine(words)
            .Build().Get<Settings>() ?? new();
        if (settings.Server is { IsAbsoluteUri: false } server)
            throw new StartException($"'{server}' is no server address: it should look like http://127.0.0.1:5000/.");
        return settings;
    }
}

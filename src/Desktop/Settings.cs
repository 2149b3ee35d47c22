using Microsoft.Extensions.Configuration;

namespace Velmora.Desktop;

/// <summary>What can be set from outside: in settings.json beside the program, as VELMORA_NAME in the environment, or as "--name value" behind the command. The later one counts.</summary>
public sealed record Settings
{
    /// <summary>The address of the game server; without one the local server is started.</summary>
    public Uri? Server { get; init; }

    public static Settings Read(string[] words) => new ConfigurationBuilder()
        .AddJsonFile(Path.Combine(AppContext.BaseDirectory, "settings.json"), optional: true)
        .AddEnvironmentVariables("VELMORA_")
        .AddCommandLine(words)
        .Build().Get<Settings>() ?? new();
}

namespace Orrik.Host;

/// <summary>
/// The services of the platform that the game runs on. By default, they only work in memory, which suits tests.
/// <see cref="UseDesktop"/> replaces them with the real ones.
/// </summary>
public static class Platform
{
    public static IPreferences Preferences { get; set; } = new MemoryPreferences();

    /// <summary>Preferences that nobody else must be able to read, such as the login.</summary>
    public static IPreferences Secrets { get; set; } = new MemoryPreferences();

    public static IHttpClient Http { get; set; } = new ScriptedHttp();
    public static Resources Resources { get; set; } = new MemoryResources();
    public static ISoundDevice Sound { get; set; } = new SilentSoundDevice();
    public static IDevice Device { get; set; } = new MemoryDevice();
    public static Notifications Notifications { get; set; } = new();
    public static IPublisher Publisher { get; set; } = new LocalPublisher();

    /// <summary>Uses the real services of this computer: files, network and sound.</summary>
    /// <param name="programFolder">The folder with the files of the game.</param>
    /// <param name="playerFolder">The folder with the files of the player.</param>
    /// <param name="quit">Ends the program after the current frame.</param>
    public static void UseDesktop(string programFolder, string playerFolder, Action quit)
    {
        Preferences = new FilePreferences(Path.Combine(playerFolder, "preferences.json"));
        Secrets = new FilePreferences(Path.Combine(playerFolder, "secrets.json"), isSecret: true);
        Http = new WebHttp();
        Resources = new FolderResources(programFolder, playerFolder);
        Sound = SdlSoundDevice.Open();
        Device = new DesktopDevice(Secrets, quit);
    }

    /// <summary>Writes unsaved preferences to the disk. Called on a pause and before the program ends.</summary>
    public static void Save()
    {
        Preferences.Flush();
        Secrets.Flush();
    }
}

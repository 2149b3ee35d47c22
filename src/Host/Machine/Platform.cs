namespace Orrik.Host;

/// <summary>
/// The services of the machine the game runs on. Everything stands in memory until a host puts the real ones in place.
/// </summary>
public static class Platform
{
    public static IPreferences Preferences { get; set; } = new MemoryPreferences();

    /// <summary>The few texts that nobody else may read, such as the login.</summary>
    public static IPreferences Secrets { get; set; } = new MemoryPreferences();

    public static IHttpClient Http { get; set; } = new ScriptedHttp();
    public static Resources Resources { get; set; } = new MemoryResources();
    public static ISoundDevice Sound { get; set; } = new SilentSoundDevice();
    public static IDevice Device { get; set; } = new MemoryDevice();
    public static Notifications Notifications { get; set; } = new();
    public static IPublisher Publisher { get; set; } = new LocalPublisher();

    /// <summary>Puts the real services in place: files in these two folders, the network, the speakers.</summary>
    public static void UseDesktop(string programFolder, string playerFolder, Action quit)
    {
        Preferences = new FilePreferences(Path.Combine(playerFolder, "preferences.json"));
        Secrets = new FilePreferences(Path.Combine(playerFolder, "secrets.json"), isSecret: true);
        Http = new WebHttp();
        Resources = new FolderResources(programFolder, playerFolder);
        Sound = SdlSoundDevice.Open();
        Device = new DesktopDevice(Secrets, quit);
    }

    /// <summary>Writes what is not yet on the disk: on a pause and before the end.</summary>
    public static void Save()
    {
        Preferences.Flush();
        Secrets.Flush();
    }
}

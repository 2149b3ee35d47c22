namespace Orrik.Host;

/// <summary>What the game may know of the machine, and the little it may ask of it.</summary>
public interface IDevice
{
    /// <summary>The level of platform services that the game finds here.</summary>
    int ApiLevel => 30;

    string Kind => "desktop";
    string Model { get; }
    string System { get; }

    /// <summary>The system's language, such as "en" or "zh".</summary>
    string Language { get; }

    /// <summary>Local time minus UTC, now.</summary>
    TimeSpan UtcOffset => Clock.Source.UtcOffset;

    /// <summary>
    /// A random text that stays the same for this player on this machine. It says nothing of the hardware.
    /// </summary>
    string Id { get; }

    string Clipboard { get; set; }

    /// <summary>A desktop asks for no permissions: all are granted.</summary>
    bool HasPermission(string name) => true;

    /// <summary>Asks the player for permissions, and answers whether she gave them all.</summary>
    void RequestPermissions(IReadOnlyCollection<string> names, Action<bool> answer) => answer(true);

    /// <summary>Opens the page where the player gives permissions to the game. A desktop has none.</summary>
    void OpenSettings() { }

    /// <summary>
    /// Opens a web page (http, https) outside the game, or a letter (mailto) where the caller allows it. False when
    /// refused.
    /// </summary>
    bool OpenUrl(string url, bool allowMail = false);

    /// <summary>Finds what can vibrate. That takes a moment, so it belongs into a loading screen.</summary>
    void PrepareVibration() { }

    void Vibrate() { }

    Rotation Rotation { get; }

    /// <summary>
    /// A plain message of the system, for a game that can't show one itself. Comes back when the player has read it.
    /// </summary>
    void ShowMessage(string title, string text);

    /// <summary>Ends the program in order, after this frame.</summary>
    void Quit();
}

namespace Orrik.Host;

/// <summary>The device that the game runs on: its properties, and what the game can ask of it.</summary>
public interface IDevice
{
    /// <summary>The version of the platform's API, as Android counts it.</summary>
    int ApiLevel => 30;

    /// <summary>The kind of device, such as "desktop".</summary>
    string Kind => "desktop";
    string Model { get; }
    string System { get; }

    /// <summary>The language of the operating system as a two-letter code, such as "en" or "zh".</summary>
    string Language { get; }

    /// <summary>The current difference between local time and UTC.</summary>
    TimeSpan UtcOffset => Clock.Source.UtcOffset;

    /// <summary>
    /// A random ID that stays the same for this player on this device. It doesn't reveal anything about the hardware.
    /// </summary>
    string Id { get; }

    string Clipboard { get; set; }

    /// <summary>Returns what is written on a key, such as "Z" for <see cref="Key.W"/> on a French keyboard.</summary>
    string GetKeyName(Key key) => key.ToString();

    /// <summary>Returns whether the game has a permission. On a desktop it has all of them.</summary>
    bool HasPermission(string name) => true;

    /// <summary>Asks the player for permissions.</summary>
    /// <param name="answer">Called with true if the player has granted all of them.</param>
    void RequestPermissions(IReadOnlyCollection<string> names, Action<bool> answer) => answer(true);

    /// <summary>
    /// Opens the system's settings, where the player can change the permissions of the game. Desktops don't have such a
    /// page.
    /// </summary>
    void OpenSettings() { }

    /// <summary>
    /// Opens a web page (http or https) in the browser. Returns false if the URL is rejected or can't be opened.
    /// </summary>
    /// <param name="allowMail">Whether to accept mailto addresses as well, which open the mail program.</param>
    bool OpenUrl(string url, bool allowMail = false);

    /// <summary>
    /// Searches for game controllers that can vibrate. This takes a moment, so call it while a loading screen is shown.
    /// </summary>
    void PrepareVibration() { }

    /// <summary>Vibrates briefly, if there is anything that can.</summary>
    void Vibrate() { }

    Rotation Rotation { get; }

    /// <summary>
    /// Shows a message box of the operating system, for errors that the game itself can't display. Returns after the
    /// player has closed it.
    /// </summary>
    void ShowMessage(string title, string text);

    /// <summary>Ends the program after the current frame.</summary>
    void Quit();
}

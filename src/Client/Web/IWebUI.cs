namespace Velmora;

/// <summary>
/// The functions of the user interface that requests to the server and the player's data use: messages, scenes and
/// notifications.
/// </summary>
public interface IWebUI
{
    /// <summary>Blocks input and shows a busy indicator until the result is disposed of.</summary>
    IDisposable BlockInput();

    /// <summary>Shows a busy indicator, without blocking input, until the result is disposed of.</summary>
    IDisposable ShowBusy();

    /// <summary>Shows a message with one button.</summary>
    /// <param name="popupKey">The key of its texts in the tables.</param>
    /// <param name="closed">Called when the message has closed.</param>
    void ShowMessage(string popupKey, Action? closed = null);

    /// <summary>Shows a message with one button.</summary>
    /// <param name="button">The text of the button. If it is empty, the button has the default text.</param>
    /// <param name="closed">Called when the message has closed.</param>
    void ShowMessage(string title, string text, string button = "", Action? closed = null);

    /// <summary>Shows a message with two buttons.</summary>
    /// <param name="popupKey">The key of its texts in the tables.</param>
    void ShowChoice(string popupKey, Action accepted, Action? declined = null);

    /// <summary>Shows a message with two buttons and a text that is not in the tables.</summary>
    /// <param name="popupKey">The key of its title and of the texts of its buttons in the tables.</param>
    void ShowChoice(string popupKey, string text, Action accepted);

    /// <summary>Opens a popup by the name of its class.</summary>
    /// <param name="param">The parameter of the popup, whose type depends on the class.</param>
    /// <param name="closed">Called when the popup has closed.</param>
    void OpenPopup(string popupClass, object? param = null, Action? closed = null);

    /// <summary>Opens a popup by the name of its class once all popups before it have closed.</summary>
    /// <param name="param">The parameter of the popup, whose type depends on the class.</param>
    /// <param name="closed">Called when the popup has closed.</param>
    /// <param name="seconds">The time after which the popup closes by itself, or 0 for never.</param>
    void QueuePopup(string popupClass, object? param = null, Action? closed = null, double seconds = 0);

    /// <summary>Shows a message with one button once all popups before it have closed.</summary>
    /// <param name="popupKey">The key of its texts in the tables.</param>
    /// <param name="closed">Called when the message has closed.</param>
    /// <param name="seconds">The time after which the message closes by itself, or 0 for never.</param>
    void QueueMessage(string popupKey, Action? closed = null, double seconds = 0);

    void ShowToast(string text);
    void ShowBottomToast(string title, string text);
    void PlaySound(eSoundList sound);

    /// <summary>Shows that the game must be updated before the player can continue.</summary>
    void ShowForcedUpdate();

    /// <summary>Closes all popups of the current screen and releases all input locks.</summary>
    void ClearScreen();

    /// <summary>Opens a scene.</summary>
    /// <param name="removedSceneCount">
    /// The number of scenes to remove from the history before, starting with the last one.
    /// </param>
    /// <param name="param">The parameters of the scene.</param>
    void OpenScene(int sceneId, int removedSceneCount = 0, params object?[] param);

    /// <summary>The ID of the current scene.</summary>
    int CurrentScene { get; }

    /// <summary>Whether a story or a tutorial is running, which controls what the player can do.</summary>
    bool IsStoryRunning { get; }

    /// <summary>Schedules a notification of the system. It also appears if the game is not running then.</summary>
    void ReservePush(int pushId, int seconds, string text);

    /// <summary>Cancels a scheduled notification.</summary>
    void CancelPush(int pushId);

    /// <summary>Raised when the game goes to the background or ends, to schedule notifications.</summary>
    event Action? ReserveLocalPush;

    /// <summary>
    /// Raised when the game returns to the foreground, and before <see cref="ReserveLocalPush"/>, to cancel the
    /// scheduled notifications.
    /// </summary>
    event Action? CancelLocalPush;

    /// <summary>Restarts the game and deletes the stored login.</summary>
    void Restart();
    void Quit();
}

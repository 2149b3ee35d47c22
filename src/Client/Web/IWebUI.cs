namespace Velmora;

/// <summary>What the link to the server asks of the screens.</summary>
public interface IWebUI
{
    /// <summary>No input under a busy mark, until the answer is disposed of.</summary>
    IDisposable BlockInput();

    /// <summary>A busy mark alone: the player can still answer questions.</summary>
    IDisposable ShowBusy();

    /// <summary>A message box with one button, its texts found by their key.</summary>
    void ShowMessage(string popupKey, Action? closed = null);

    /// <param name="button">Without one it says what such buttons always say.</param>
    void ShowMessage(string title, string text, string button = "", Action? closed = null);

    /// <summary>A message box with two buttons.</summary>
    void ShowChoice(string popupKey, Action accepted, Action? declined = null);

    /// <summary>The same with a text of its own, for instance with a name in it.</summary>
    void ShowChoice(string popupKey, string text, Action accepted);

    /// <summary>Any other popup, by the name of its class.</summary>
    /// <param name="param">What the popup is told; each class says what it takes.</param>
    void OpenPopup(string popupClass, object? param = null, Action? closed = null);

    /// <summary>The same for one of several: each waits until those before it are gone.</summary>
    /// <param name="seconds">After which it closes by itself; 0 for never.</param>
    void QueuePopup(string popupClass, object? param = null, Action? closed = null, double seconds = 0);
    void QueueMessage(string popupKey, Action? closed = null, double seconds = 0);

    void ShowToast(string text);
    void ShowBottomToast(string title, string text);
    void PlaySound(eSoundList sound);
    void ShowForcedUpdate();

    /// <summary>Closes the message boxes of the screen and opens every lock.</summary>
    void ClearScreen();

    /// <param name="removedSceneCount">So many screens are taken off the way back first.</param>
    /// <param name="param">What the scene is told.</param>
    void OpenScene(int sceneId, int removedSceneCount = 0, params object?[] param);

    int CurrentScene { get; }

    /// <summary>A story or a lesson runs, and leads the player.</summary>
    bool IsStoryRunning { get; }

    /// <summary>A notice that the machine shows after so many seconds, whether the game runs or not.</summary>
    void ReservePush(int pushId, int seconds, string text);
    void CancelPush(int pushId);

    /// <summary>The game goes to sleep or ends.</summary>
    event Action? ReserveLocalPush;

    /// <summary>It wakes, or is about to reserve anew.</summary>
    event Action? CancelLocalPush;

    /// <summary>Starts the game from the beginning, without its login.</summary>
    void Restart();
    void Quit();
}

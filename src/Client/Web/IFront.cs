namespace Velmora;

/// <summary>What the link to the server asks of the screens.</summary>
public interface IFront
{
    /// <summary>No input under a busy mark, until the answer is disposed of.</summary>
    IDisposable Wait();

    /// <summary>A message box with one button, its texts found by their key.</summary>
    void ShowMessage(string popupKey, Action? closed = null);

    /// <param name="button">Without one it says what such buttons always say.</param>
    void ShowMessage(string title, string text, string button = "", Action? closed = null);

    void ShowToast(string text);
    void ShowForcedUpdate();

    /// <summary>Closes the message boxes of the screen and opens every lock.</summary>
    void ClearScreen();

    /// <param name="forget">So many screens are taken off the way back first.</param>
    void OpenScene(int sceneId, int forget = 0);

    /// <summary>Starts the game from the beginning, without its login.</summary>
    void Restart();
    void Quit();
}

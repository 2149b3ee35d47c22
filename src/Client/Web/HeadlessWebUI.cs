namespace Velmora;

/// <summary>
/// Records what would be shown to the player instead of showing it. For tests and tools that run without screens.
/// </summary>
public sealed class HeadlessWebUI : IWebUI
{
    // The actions of the buttons of the last message.
    Action? acceptAction;
    Action? declineAction;

    /// <summary>Everything that would have been shown, in order: popup keys, texts, sounds, scenes and so on.</summary>
    public List<string> Shown { get; } = [];

    /// <summary>The parameters of the scene that was opened last.</summary>
    public object?[] SceneParam { get; private set; } = [];

    /// <summary>The number of input locks and busy indicators that have not been disposed of yet.</summary>
    public int BusyCount { get; private set; }

    /// <summary>The scheduled notifications of the system, by their IDs.</summary>
    public SortedDictionary<int, (int Seconds, string Text)> Pushes { get; } = [];

    public int CurrentScene { get; set; }
    public bool IsStoryRunning { get; set; }

    public event Action? ReserveLocalPush;
    public event Action? CancelLocalPush;

    /// <summary>Presses the button of the last message, or the first of two buttons.</summary>
    public void Accept() => CloseMessage(acceptAction);

    /// <summary>Presses the second button of the last message.</summary>
    public void Decline() => CloseMessage(declineAction);

    /// <summary>Raises the events of a game that is sent to the background.</summary>
    public void Pause()
    {
        CancelLocalPush?.Invoke();
        ReserveLocalPush?.Invoke();
    }

    /// <summary>Raises the event of a game that returns to the foreground.</summary>
    public void Resume() => CancelLocalPush?.Invoke();

    public IDisposable BlockInput() => new BusyLock(this);

    public IDisposable ShowBusy() => new BusyLock(this);

    public void ShowMessage(string popupKey, Action? closed = null) => Show(popupKey, closed);

    public void ShowMessage(string title, string text, string button = "", Action? closed = null) =>
        Show($"{title}: {text}", closed);

    public void ShowChoice(string popupKey, Action accepted, Action? declined = null) =>
        Show(popupKey, accepted, declined);

    public void ShowChoice(string popupKey, string text, Action accepted) => Show($"{popupKey}: {text}", accepted);

    public void OpenPopup(string popupClass, object? param = null, Action? closed = null) => Show(popupClass, closed);

    public void QueuePopup(string popupClass, object? param = null, Action? closed = null, double seconds = 0) =>
        Show(popupClass, closed);

    public void QueueMessage(string popupKey, Action? closed = null, double seconds = 0) => Show(popupKey, closed);

    public void ShowToast(string text) => Shown.Add(text);

    public void ShowBottomToast(string title, string text) => Shown.Add($"{title}: {text}");

    public void PlaySound(eSoundList sound) => Shown.Add($"{sound}");

    public void ShowForcedUpdate() => Shown.Add("update");

    public void ClearScreen() => Shown.Add("clear");

    public void OpenScene(int sceneId, int removedSceneCount = 0, params object?[] param)
    {
        Shown.Add($"scene {sceneId}");
        SceneParam = param;
    }

    public void CancelPush(int pushId) => Pushes.Remove(pushId);

    /// <summary>Schedules a notification. Does nothing if the time has already passed.</summary>
    public void ReservePush(int pushId, int seconds, string text)
    {
        if (seconds > 0)
            Pushes[pushId] = (seconds, text);
    }

    public void Restart() => Shown.Add("restart");

    public void Quit() => Shown.Add("quit");

    void Show(string text, Action? accepted, Action? declined = null)
    {
        Shown.Add(text);
        acceptAction = accepted;
        declineAction = declined;
    }

    void CloseMessage(Action? pressed)
    {
        acceptAction = null;
        declineAction = null;
        pressed?.Invoke();
    }

    /// <summary>Counts as an input lock or a busy indicator until it is disposed of.</summary>
    sealed class BusyLock : IDisposable
    {
        HeadlessWebUI? ui;

        public BusyLock(HeadlessWebUI ui)
        {
            this.ui = ui;
            ui.BusyCount++;
        }

        public void Dispose()
        {
            if (ui == null)
                return;
            ui.BusyCount--;
            ui = null;
        }
    }
}

namespace Velmora;

/// <summary>A game without screens: remembers what would have been shown, for tests and tools.</summary>
public sealed class HeadlessWebUI : IWebUI
{
    Action? acceptAction;
    Action? declineAction;

    /// <summary>Keys and titles of messages, toasts, and what else happened, in order.</summary>
    public List<string> Shown { get; } = [];

    /// <summary>What the newest scene was told.</summary>
    public object?[] SceneParam { get; private set; } = [];

    /// <summary>How many hold the screen now.</summary>
    public int BusyCount { get; private set; }

    /// <summary>The notices that wait, by their numbers.</summary>
    public SortedDictionary<int, (int Seconds, string Text)> Pushes { get; } = [];

    public int CurrentScene { get; set; }
    public bool IsStoryRunning { get; set; }

    public event Action? ReserveLocalPush;
    public event Action? CancelLocalPush;

    /// <summary>Presses the button of the newest message.</summary>
    public void Accept() => CloseMessage(acceptAction);

    /// <summary>Presses the second one.</summary>
    public void Decline() => CloseMessage(declineAction);

    /// <summary>What managers hear when the game goes to sleep.</summary>
    public void Pause()
    {
        CancelLocalPush?.Invoke();
        ReserveLocalPush?.Invoke();
    }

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

    /// <summary>What is due already is not reserved.</summary>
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
        (acceptAction, declineAction) = (accepted, declined);
    }

    void CloseMessage(Action? pressed)
    {
        (acceptAction, declineAction) = (null, null);
        pressed?.Invoke();
    }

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

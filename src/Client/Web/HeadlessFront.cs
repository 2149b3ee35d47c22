namespace Velmora;

/// <summary>A game without screens: remembers what would have been shown, for tests and tools.</summary>
public sealed class HeadlessFront : IFront
{
    Action? button;

    /// <summary>Keys and titles of messages, toasts, and what else happened, in order.</summary>
    public List<string> Shown { get; } = [];

    /// <summary>How many hold the screen now.</summary>
    public int Waiting { get; private set; }

    /// <summary>Presses the button of the newest message.</summary>
    public void Press()
    {
        var pressed = button;
        button = null;
        pressed?.Invoke();
    }

    public IDisposable Wait() => new Hold(this);
    public void ShowMessage(string popupKey, Action? closed = null) => Show(popupKey, closed);
    public void ShowMessage(string title, string text, string button = "", Action? closed = null) => Show($"{title}: {text}", closed);
    public void ShowToast(string text) => Shown.Add(text);
    public void ShowForcedUpdate() => Shown.Add("update");
    public void ClearScreen() => Shown.Add("clear");
    public void OpenScene(int sceneId, int forget = 0) => Shown.Add($"scene {sceneId}");
    public void Restart() => Shown.Add("restart");
    public void Quit() => Shown.Add("quit");

    void Show(string text, Action? closed)
    {
        Shown.Add(text);
        button = closed;
    }

    sealed class Hold : IDisposable
    {
        HeadlessFront? front;

        public Hold(HeadlessFront front)
        {
            this.front = front;
            front.Waiting++;
        }

        public void Dispose()
        {
            if (front == null) return;
            front.Waiting--;
            front = null;
        }
    }
}

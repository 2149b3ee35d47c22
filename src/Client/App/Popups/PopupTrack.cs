using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows popups one after another. The next one opens once the current one and all popups inside it are closed.
/// </summary>
public sealed partial class PopupTrack
{
    /// <summary>Difference between the panel depths of a popup and the popups inside it.</summary>
    internal const int DepthPerLevel = 100;

    readonly PopupWaiter popupWaiter = new();
    readonly Queue<Popup> waiting = new();

    /// <summary>Changes whenever the track starts or ends, so that the routine of an earlier run stops.</summary>
    int runId;

    /// <summary>Whether a popup is open or about to open.</summary>
    public bool Running { get; private set; }

    /// <summary>The popup that was opened last, or null if it is destroyed.</summary>
    public Popup? Current
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    /// <summary>The number of popups that contain this track.</summary>
    internal int Level { get; set; }

    /// <summary>Whether another popup is queued.</summary>
    internal bool HasNext => waiting.Any(static popup => popup.IsAlive);

    /// <summary>
    /// The background that a closed popup has left until the next one has its own, so that the screen doesn't light up
    /// in between.
    /// </summary>
    internal SceneObject? RemainingBackground
    {
        get;
        set
        {
            field?.Destroy();
            field = value;
        }
    }

    /// <summary>Queues a popup and opens it once all before it are closed.</summary>
    public void Show(Popup popup)
    {
        Add(popup);
        StartTrack();
    }

    /// <summary>Queues a popup before all others and opens it once the current one is closed.</summary>
    public void ShowNext(Popup popup)
    {
        Popup[] others = [.. waiting];
        waiting.Clear();
        Add(popup);
        foreach (var other in others)
            waiting.Enqueue(other);
        StartTrack();
    }

    /// <summary>Creates a popup with its data and queues it.</summary>
    public T Show<T>(PopupParam? param = null)
        where T : DataPopup
    {
        var popup = DataPopup.CreatePopup<T>(param);
        Show(popup);
        return popup;
    }

    /// <summary>Queues a popup that closes by itself.</summary>
    /// <param name="waitTime">Seconds from its opening until it closes, or 0 to keep it open.</param>
    /// <param name="finished">Called when the popup has closed by itself.</param>
    public void Show(Popup popup, double waitTime, Action? finished = null)
    {
        if (waitTime > 0)
            popupWaiter.Add(popup, waitTime, finished);
        Show(popup);
    }

    /// <summary>Queues a popup without opening it. <see cref="StartTrack"/> opens it.</summary>
    public void Add(Popup popup)
    {
        popup.AttachPopupTrack(this);
        waiting.Enqueue(popup);
    }

    public void StartTrack()
    {
        if (Running || (waiting.Count == 0 && Current == null))
            return;
        Running = true;
        Debug.Log("PopupTrack.OnStartTrack");
        RoutineTaskManager.AddTask(ShowPopups(++runId));
    }

    public bool OnBack() => Current?.OnBack() == true;

    public void CloseCurrentPopup() => Current?.Close();

    /// <summary>
    /// Closes the current popup and all that are queued, as if the player hadn't answered. If one of them refuses to
    /// close, the track continues with it.
    /// </summary>
    /// <param name="atOnce">
    /// Whether to close all popups immediately, because their screen closes. They can't refuse.
    /// </param>
    public void CloseAll(bool atOnce = false)
    {
        var open = Current;
        Popup[] all = open == null ? [.. waiting] : [open, .. waiting];
        if (!Running && all.Length == 0)
            return;
        Stop();
        Running = true; // Popups that a callback opens wait until it is clear which ones stay.
        foreach (var popup in all)
        {
            if (!popup.IsAlive)
                Debug.LogWarning("Some null popup is still access...");
            else if (atOnce)
                popup.ForceClose();
            else
                popup.Close();
        }
        foreach (var popup in all)
        {
            if (popup is not { IsAlive: true, IsClosing: false })
                continue;
            if (popup == open)
                Current = popup;
            else
                waiting.Enqueue(popup);
        }
        Running = false;
        StartTrack();
    }

    /// <summary>
    /// Returns the track inside the innermost open popup. A popup that is still opening or already closing can't
    /// contain others.
    /// </summary>
    public PopupTrack FindLastPopupTrack() =>
        Current is { CanOpenChild: true } open ? open.NestedTrack.FindLastPopupTrack() : this;

    /// <summary>Cancels the timers that close popups by themselves.</summary>
    public void TimerClear() => popupWaiter.Clear();

    IEnumerator<object?> ShowPopups(int ownRunId)
    {
        while (ownRunId == runId)
        {
            if (Current is { } open && (open.IsOpen || open.NestedTrack.Running))
            {
                yield return Wait.EndOfFrame;
                continue;
            }
            Current?.ForceClose(); // The popup was hidden without being closed.
            if (ownRunId != runId)
                yield break; // A callback of the popup has restarted the track.
            if (!waiting.TryDequeue(out var next))
                Stop();
            else if (next.IsAlive)
                Open(next); // Popups that were closed before their turn are skipped.
        }
    }

    void Open(Popup next)
    {
        Current = next;
        popupWaiter.StartTimer(next);
        next.Open();
    }

    void Stop()
    {
        Debug.Log("PopupTrack.OnEndTrack");
        Running = false;
        runId++;
        Current = null;
        RemainingBackground = null;
        waiting.Clear();
        popupWaiter.Clear();
    }
}

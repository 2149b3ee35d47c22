using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows popups one after another; the next one comes when the last is gone with all that opened inside it.
/// </summary>
public sealed partial class PopupTrack
{
    /// <summary>Popups inside popups stand this much higher.</summary>
    internal const int DepthPerLevel = 100;

    readonly PopupWaiter popupWaiter = new();
    readonly Queue<Popup> waiting = new();
    int runId; // counts the starts: a routine of an earlier one has nothing more to say

    /// <summary>Whether it shows popups, or is about to.</summary>
    public bool Running { get; private set; }

    /// <summary>The one that it opened last, until the next.</summary>
    public Popup? Current
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    /// <summary>How many popups it stands in.</summary>
    internal int Level { get; set; }

    internal bool HasNext => waiting.Any(static popup => popup.IsAlive);

    /// <summary>
    /// What one popup left of its background until the next has its own: the screen doesn't light up between them.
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

    public void Show(Popup popup)
    {
        Add(popup);
        StartTrack();
    }

    /// <summary>Shows what a popup was asked for right behind it, before all that already waits.</summary>
    public void ShowNext(Popup popup)
    {
        Popup[] others = [.. waiting];
        waiting.Clear();
        Add(popup);
        foreach (var other in others)
            waiting.Enqueue(other);
        StartTrack();
    }

    /// <summary>Makes one with its data, and shows it.</summary>
    /// <param name="variant">That of its layout.</param>
    public T Show<T>(PopupParam? param = null, int variant = 0)
        where T : DataPopup
    {
        var popup = DataPopup.CreatePopup<T>(param, variant);
        Show(popup);
        return popup;
    }

    /// <summary>Closes the popup by itself so many seconds after it opened; 0 never does.</summary>
    /// <param name="finished">Told when it closed by itself.</param>
    public void Show(Popup popup, double waitTime, Action? finished = null)
    {
        if (waitTime > 0)
            popupWaiter.Add(popup, waitTime, finished);
        Show(popup);
    }

    /// <summary>Queues it; <see cref="StartTrack"/> begins.</summary>
    public void Add(Popup popup)
    {
        popup.AttachPopupTrack(this);
        waiting.Enqueue(popup);
    }

    public void StartTrack()
    {
        if (Running || waiting.Count == 0 && Current == null)
            return;
        Running = true;
        Debug.Log("PopupTrack.OnStartTrack");
        RoutineTaskManager.AddTask(ShowPopups(++runId));
    }

    public bool OnBack() => Current?.OnBack() == true;

    public void CloseCurrentPopup() => Current?.Close();

    /// <summary>
    /// Closes all, those that still wait too. They answer as if nobody had chosen anything. With one that refuses the
    /// track runs on.
    /// </summary>
    /// <param name="atOnce">Their screen goes: they can't stay, and nobody sees them leave.</param>
    public void CloseAll(bool atOnce = false)
    {
        var open = Current;
        Popup[] all = open == null ? [.. waiting] : [open, .. waiting];
        if (!Running && all.Length == 0)
            return;
        Stop();
        Running = true; // what an answer shows here waits until it is clear who stays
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
    /// The track inside the innermost open popup. One that isn't there yet lets others queue behind it, and one that is
    /// on its way out takes none with it.
    /// </summary>
    public PopupTrack FindLastPopupTrack() =>
        Current is { CanOpenChild: true } open ? open.NestedTrack.FindLastPopupTrack() : this;

    /// <summary>Popups no longer close by themselves.</summary>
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
            Current?.ForceClose(); // it was hidden
            if (ownRunId != runId)
                yield break; // its answer did something else here
            if (!waiting.TryDequeue(out var next))
                Stop();
            else if (next.IsAlive)
                Open(next); // else it was closed before its turn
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

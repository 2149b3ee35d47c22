using Orrik.Host;

namespace Velmora;

// The frame updates of the current scene.
partial class Scene
{
    static readonly long startTick = Clock.Now.Ticks;

    Action? updateState;
    Action? postUpdateState;
    List<DelayEvent?> delayEvents = new(4);
    long openedAtMs;

    /// <summary>Actions that run in every frame, in the order in which they were added.</summary>
    public HandlerList Tasks { get; } = new();

    /// <summary>Sets the action that runs in every frame, and one that runs late in every frame.</summary>
    public void SetState(Action? nextState, Action? nextPostUpdateState = null)
    {
        updateState = nextState;
        postUpdateState = nextPostUpdateState;
    }

    /// <summary>
    /// Calls a handler once, after the given number of frames, but not before the delay in milliseconds is over.
    /// </summary>
    public void AddDelayEvent(object? param, long delayMs, long delayFrameCount, Action<object?>? handler)
    {
        if (handler != null)
            delayEvents.Add(new(handler, param, GetMs() + delayMs) { FramesLeft = delayFrameCount });
    }

    /// <summary>Returns the milliseconds since the scene was opened, by the clock of the device.</summary>
    public long GetMs() => GetAbsMs() - openedAtMs;

    /// <summary>Returns the milliseconds since the game was started, by the clock of the device.</summary>
    public static long GetAbsMs() => (Clock.Now.Ticks - startTick) / TimeSpan.TicksPerMillisecond;

    public void ClearStateAndTasks()
    {
        SetState(null);
        Tasks.Clear();
        ClearDelayEvents();
    }

    internal void Update()
    {
        updateState?.Invoke();
        Tasks.Run(this);
        if (delayEvents.Count > 0)
            RunDelayEvents();
    }

    internal void PostUpdate() => postUpdateState?.Invoke();

    /// <summary>
    /// Discards all delayed events. Creates a new list, so that a running <see cref="RunDelayEvents"/> notices it and
    /// stops.
    /// </summary>
    void ClearDelayEvents()
    {
        if (delayEvents.Count > 0)
            delayEvents = new(4);
    }

    void RunDelayEvents()
    {
        var events = delayEvents;
        long now = GetMs();
        int count = events.Count; // Events that a handler adds wait for the next frame.
        try
        {
            for (int i = 0; i < count && events == delayEvents; i++)
            {
                if (events[i] is not { } delayed)
                    continue;
                bool isWaiting = delayed.FramesLeft > 0 || now < delayed.DueMs;
                delayed.FramesLeft--;
                if (isWaiting)
                    continue;
                events[i] = null; // Before the call, so that a handler that fails isn't called again.
                delayed.Handler(delayed.Param);
            }
        }
        finally
        {
            events.RemoveAll(static delayed => delayed == null);
        }
    }

    sealed record DelayEvent(Action<object?> Handler, object? Param, long DueMs)
    {
        public long FramesLeft { get; set; }
    }
}

using Orrik.Host;

namespace Velmora;

// What a scene does in each frame while it is current.
partial class Scene
{
    static readonly long startTick = Clock.Now.Ticks;

    Action? updateState;
    Action? postUpdateState;
    List<DelayEvent?> delayEvents = new(4);
    long openedAtMs;

    /// <summary>Run in every frame, in the order in which they were added.</summary>
    public HandlerList Tasks { get; } = new();

    /// <summary>What runs in every frame from now on, and what runs late in the frame.</summary>
    public void SetState(Action? nextState, Action? nextPostUpdateState = null) =>
        (updateState, postUpdateState) = (nextState, nextPostUpdateState);

    /// <summary>Calls the handler once, after so many frames and not before so much time has passed.</summary>
    public void AddDelayEvent(object? param, long delayMs, long delayFrameCount, Action<object?>? handler)
    {
        if (handler != null)
            delayEvents.Add(new(handler, param, GetMs() + delayMs) { FramesLeft = delayFrameCount });
    }

    /// <summary>Milliseconds since it was opened, on the clock of the wall.</summary>
    public long GetMs() => GetAbsMs() - openedAtMs;

    /// <summary>Milliseconds since the game was started.</summary>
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

    /// <summary>Another list, so that a running pass sees that its own is void.</summary>
    void ClearDelayEvents()
    {
        if (delayEvents.Count > 0)
            delayEvents = new(4);
    }

    void RunDelayEvents()
    {
        var events = delayEvents;
        long now = GetMs();
        int count = events.Count; // what a handler adds waits for the next frame
        try
        {
            for (int i = 0; i < count && events == delayEvents; i++)
            {
                if (events[i] is not { } delayed || delayed.FramesLeft-- > 0 || now < delayed.DueMs)
                    continue;
                events[i] = null; // before the call: one that fails isn't called again
                delayed.Handler(delayed.Param);
            }
        }
        finally
        {
            events.RemoveAll(static one => one == null);
        }
    }

    sealed record DelayEvent(Action<object?> Handler, object? Param, long DueMs)
    {
        public long FramesLeft { get; set; }
    }
}

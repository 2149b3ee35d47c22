using Orrik.Host;

namespace Velmora;

// What a scene does in each frame while it is current.
partial class Scene
{
    /// <summary>Run in every frame, in the order in which they were added.</summary>
    public HandlerList Tasks { get; } = new();

    /// <summary>What runs in every frame from now on, and what runs late in the frame.</summary>
    public void SetState(Action? nextState, Action? nextPostUpdateState = null) => throw new NotImplementedException();

    /// <summary>Calls the handler once, after so many frames and not before so much time has passed.</summary>
    public void AddDelayEvent(object? param, long delayMs, long delayFrameCount, Action<object?>? handler) => throw new NotImplementedException();

    /// <summary>Milliseconds since it was opened.</summary>
    public long GetMs() => throw new NotImplementedException();

    /// <summary>Milliseconds since the game was started.</summary>
    public static long GetAbsMs() => throw new NotImplementedException();

    public void ClearStateAndTasks() => throw new NotImplementedException();
}

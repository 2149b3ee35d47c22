using System.Runtime.ExceptionServices;

namespace Orrik.Host;

/// <summary>
/// Work that runs over frames: an iterator that yields what it waits for (null, a <see cref="Wait"/>, another iterator,
/// anything <see cref="IPending"/>). What is done already costs no frame. Its <c>finally</c> blocks run however it
/// ends.
/// </summary>
public sealed class Routine : IPending
{
    static readonly List<Routine> running = [];
    static bool isEndOfFrame;

    readonly Stack<IEnumerator<object?>> steps = new();
    readonly Component? owner;
    List<Routine>? waiters;
    object? awaited;
    double dueTime;
    long earliestFrame;
    bool isStarting = true;
    bool isAdvancing;

    Routine(IEnumerator<object?> first, Component? owner)
    {
        steps.Push(first);
        this.owner = owner;
    }

    /// <summary>True however it ended: through, stopped, or by an error.</summary>
    public bool IsDone { get; private set; }
    public bool WasStopped { get; private set; }
    public Exception? Error { get; private set; }

    /// <summary>
    /// Starts a routine that belongs to nobody and survives every screen. An error of the first stretch reaches the
    /// caller.
    /// </summary>
    public static Routine Start(IEnumerator<object?> steps) => Start(steps, null);

    internal static Routine Start(IEnumerator<object?> steps, Component? owner)
    {
        var routine = new Routine(steps, owner);
        if (owner is { IsAlive: false } or { Object.ActiveInHierarchy: false })
        {
            Log.Warn($"{owner} is inactive and runs no routine.");
            routine.Stop();
            return routine;
        }
        owner?.AddRoutine(routine);
        running.Add(routine);
        routine.Advance();
        if (routine.Error is { } error)
            ExceptionDispatchInfo.Throw(error);
        routine.isStarting = false;
        return routine;
    }

    /// <summary>Ends it where it stands. Who waits for it ends, too; whom it waits for goes on.</summary>
    public void Stop()
    {
        if (IsDone || WasStopped)
            return;
        WasStopped = true;
        if (!isAdvancing)
            End();
    }

    /// <summary>One step of the frame: goes on with all whose wait is over.</summary>
    internal static void StepAll(bool endOfFrame = false)
    {
        isEndOfFrame = endOfFrame;
        int count = running.Count; // who starts now has had the first stretch
        for (int i = 0; i < count; i++)
            if (running[i].IsReady())
                running[i].Advance();
        running.RemoveAll(static routine => routine.IsDone);
        isEndOfFrame = false;
    }

    internal static void StopAll()
    {
        foreach (var routine in running.ToArray())
            routine.Stop();
        running.Clear();
    }

    /// <summary>Never again once its object is destroyed, though that ends it only later in the frame.</summary>
    bool IsReady()
    {
        if (
            IsDone
            || isAdvancing
            || owner is { IsAlive: false }
            || Clock.FrameCount < earliestFrame
            || isEndOfFrame != awaited is Wait { IsEndOfFrame: true }
        )
            return false;
        try
        {
            return awaited switch
            {
                Routine => false, // wakes us itself
                IPending pending => pending.IsDone,
                Wait condition => condition.IsOver(dueTime),
                _ => true,
            };
        }
        catch (Exception error)
        {
            Error = error;
            End();
            return false;
        }
    }

    void Advance()
    {
        isAdvancing = true;
        try
        {
            while (!WasStopped && steps.TryPeek(out var step))
            {
                if (!step.MoveNext())
                    steps.Pop().Dispose();
                else if (!WasStopped && MustWaitFor(step.Current))
                {
                    isAdvancing = false;
                    return;
                }
            }
        }
        catch (Exception error)
        {
            Error = error;
        }
        isAdvancing = false;
        End();
    }

    bool MustWaitFor(object? yielded)
    {
        awaited = yielded;
        earliestFrame = Clock.FrameCount + 1;
        switch (yielded)
        {
            case null:
                return true;
            case Wait condition:
                dueTime = condition.DueTime;
                if (condition.IsEndOfFrame && !isEndOfFrame)
                    earliestFrame--;
                return true;
            case IEnumerator<object?> inner:
                steps.Push(inner);
                return false;
            case Routine { WasStopped: true }:
                Stop();
                return false;
            case Routine { IsDone: false } other:
                (other.waiters ??= []).Add(this);
                return true;
            case IPending pending:
                return !pending.IsDone;
            default:
                throw new InvalidOperationException($"A routine can't wait for {yielded.GetType().Name}.");
        }
    }

    void End()
    {
        IsDone = true;
        while (steps.TryPop(out var step))
            Log.TryRun(step.Dispose, "the end of a routine");
        owner?.RemoveRoutine(this);
        if (Error != null && !isStarting)
            Log.Error(Error, owner == null ? "a routine" : $"{owner}, a routine");
        if (waiters == null)
            return;
        foreach (var waiter in waiters)
        {
            if (waiter.IsDone)
                continue;
            if (WasStopped)
                waiter.Stop();
            else
                waiter.Advance();
        }
    }
}

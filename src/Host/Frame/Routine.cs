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
    static bool frameEnds;

    readonly Stack<IEnumerator<object?>> steps = new();
    readonly Component? owner;
    List<Routine>? waiters;
    object? wait;
    double due;
    long earliest;
    bool starting = true;
    bool stepping;

    Routine(IEnumerator<object?> first, Component? owner)
    {
        steps.Push(first);
        this.owner = owner;
    }

    /// <summary>True however it ended: through, stopped, or by an error.</summary>
    public bool Done { get; private set; }
    public bool Stopped { get; private set; }
    public Exception? Error { get; private set; }

    /// <summary>
    /// Starts a routine that belongs to nobody and survives every screen. An error of the first stretch reaches the
    /// caller.
    /// </summary>
    public static Routine Start(IEnumerator<object?> steps) => Start(steps, null);

    internal static Routine Start(IEnumerator<object?> steps, Component? owner)
    {
        var routine = new Routine(steps, owner);
        if (owner is { Alive: false } or { Object.ActiveInTree: false })
        {
            Log.Warn($"{owner} is inactive and runs no routine.");
            routine.Stop();
            return routine;
        }
        owner?.Join(routine);
        running.Add(routine);
        routine.Advance();
        if (routine.Error is { } error)
            ExceptionDispatchInfo.Throw(error);
        routine.starting = false;
        return routine;
    }

    /// <summary>Ends it where it stands. Who waits for it ends, too; whom it waits for goes on.</summary>
    public void Stop()
    {
        if (Done || Stopped)
            return;
        Stopped = true;
        if (!stepping)
            End();
    }

    /// <summary>One step of the frame: goes on with all whose wait is over.</summary>
    internal static void StepAll(bool endOfFrame = false)
    {
        frameEnds = endOfFrame;
        int count = running.Count; // who starts now has had the first stretch
        for (int i = 0; i < count; i++)
            if (running[i].IsReady())
                running[i].Advance();
        running.RemoveAll(static routine => routine.Done);
        frameEnds = false;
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
            Done
            || stepping
            || owner is { Alive: false }
            || Clock.FrameCount < earliest
            || frameEnds != wait is Wait { ForEndOfFrame: true }
        )
            return false;
        try
        {
            return wait switch
            {
                Routine => false, // wakes us itself
                IPending pending => pending.Done,
                Wait condition => condition.IsOver(due),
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
        stepping = true;
        try
        {
            while (!Stopped && steps.TryPeek(out var step))
            {
                if (!step.MoveNext())
                    steps.Pop().Dispose();
                else if (!Stopped && HasToWaitFor(step.Current))
                {
                    stepping = false;
                    return;
                }
            }
        }
        catch (Exception error)
        {
            Error = error;
        }
        stepping = false;
        End();
    }

    bool HasToWaitFor(object? what)
    {
        wait = what;
        earliest = Clock.FrameCount + 1;
        switch (what)
        {
            case null:
                return true;
            case Wait condition:
                due = condition.DueFromNow;
                if (condition.ForEndOfFrame && !frameEnds)
                    earliest--;
                return true;
            case IEnumerator<object?> inner:
                steps.Push(inner);
                return false;
            case Routine { Stopped: true }:
                Stop();
                return false;
            case Routine { Done: false } other:
                (other.waiters ??= []).Add(this);
                return true;
            case IPending pending:
                return !pending.Done;
            default:
                throw new InvalidOperationException($"A routine can't wait for {what.GetType().Name}.");
        }
    }

    void End()
    {
        Done = true;
        while (steps.TryPop(out var step))
            Log.Guard(step.Dispose, "the end of a routine");
        owner?.Leave(this);
        if (Error != null && !starting)
            Log.Error(Error, owner == null ? "a routine" : $"{owner}, a routine");
        if (waiters == null)
            return;
        foreach (var waiter in waiters)
        {
            if (waiter.Done)
                continue;
            if (Stopped)
                waiter.Stop();
            else
                waiter.Advance();
        }
    }
}

using System.Runtime.ExceptionServices;

namespace Orrik.Host;

/// <summary>
/// A coroutine: an iterator that runs over several frames and yields what it waits for, which is null for the next
/// frame, a <see cref="Wait"/>, another iterator or any <see cref="IPending"/>. If the awaited work is done already,
/// the routine continues at once. The <c>finally</c> blocks of the iterator run however the routine ends.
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

    /// <summary>Whether the routine has ended: by completing, by <see cref="Stop"/> or by an exception.</summary>
    public bool IsDone { get; private set; }

    public bool WasStopped { get; private set; }

    /// <summary>The exception that ended the routine, or null.</summary>
    public Exception? Error { get; private set; }

    /// <summary>
    /// Starts a routine that belongs to no component, so that it also continues when the screen changes. An exception
    /// of its first steps is passed on to the caller.
    /// </summary>
    public static Routine Start(IEnumerator<object?> steps) => Start(steps, null);

    internal static Routine Start(IEnumerator<object?> steps, Component? owner)
    {
        var routine = new Routine(steps, owner);
        if (owner is { IsAlive: false } or { Object.ActiveInHierarchy: false })
        {
            Log.Warn($"{owner} is inactive or destroyed, so the routine was not started.");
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

    /// <summary>
    /// Stops the routine where it is. Routines that wait for it are stopped, too; a routine for which it waits
    /// continues.
    /// </summary>
    public void Stop()
    {
        if (IsDone || WasStopped)
            return;
        WasStopped = true;
        if (!isAdvancing)
            End();
    }

    /// <summary>Called in each frame. Continues all routines whose wait is over.</summary>
    /// <param name="endOfFrame">
    /// Whether to continue the routines that wait for the end of the frame, instead of all others.
    /// </param>
    internal static void StepAll(bool endOfFrame = false)
    {
        isEndOfFrame = endOfFrame;
        int count = running.Count; // Routines that are started meanwhile have already run their first steps.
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

    /// <summary>
    /// Whether the routine can continue now. False as soon as its owner is destroyed, although the routine is only
    /// stopped later in that frame.
    /// </summary>
    bool IsReady()
    {
        if (IsDone || isAdvancing || owner is { IsAlive: false } || Clock.FrameCount < earliestFrame)
            return false;
        bool waitsForEndOfFrame = awaited is Wait { IsEndOfFrame: true };
        if (waitsForEndOfFrame != isEndOfFrame)
            return false;
        try
        {
            return awaited switch
            {
                Routine => false, // It continues this routine when it ends.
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

    /// <summary>Runs the routine until it has to wait or ends.</summary>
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

    /// <summary>Handles a yielded value. Returns whether the routine has to wait for it.</summary>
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
                // The end of the current frame is still to come, unless the routine is running there.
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
                throw new InvalidOperationException(
                    $"A routine can't wait for {yielded.GetType().Name}. Yield null, a Wait, an iterator or an IPending."
                );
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

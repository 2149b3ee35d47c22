using Orrik.Host;

namespace Velmora;

/// <summary>
/// Leads one cover at a time through its states. It steps with the scene manager, so a cover waits until the next
/// screen stands.
/// </summary>
sealed class SceneTransitionManager
{
    const double ClosingDelay = 0.1 - 1e-9;

    readonly Dictionary<string, SceneTransition> transitions = [];
    SceneTransition? current;
    SceneTransitionState state;
    Action? opened;
    Action? closed;
    InputLock? locked;
    double? closeAsked;

    /// <summary>A cover stands, comes or goes.</summary>
    public bool Running { get; private set; }

    /// <summary>Counts the covers.</summary>
    public int Number { get; private set; }

    /// <summary>The first one is chosen until another is.</summary>
    public void AddTransition(string key, SceneTransition transition)
    {
        transitions.Add(key, transition);
        current ??= transition;
    }

    public void SelectTransition(string key, object? param)
    {
        if (!transitions.TryGetValue(key, out var next))
            return;
        current?.OnTerminate();
        current = next;
        current.SetParameter(param);
    }

    public void StartTransitionOpening(Action? callback) => Begin(SceneTransitionState.Opening, callback);

    /// <summary>Covered from the first moment.</summary>
    public void Cover() => Begin(SceneTransitionState.Full, null);

    public void StartTransitionClosing(Action? callback)
    {
        if (!Running)
            return;
        closed = callback;
        closeAsked = Clock.Time;
    }

    /// <summary>Ends the cover where it is; those who wait for it hear nothing.</summary>
    public void TerminateTransition()
    {
        if (!Running)
            return;
        Running = false;
        (opened, closed, closeAsked, state) = (null, null, null, SceneTransitionState.None);
        current?.OnTerminate();
        locked?.Dispose();
        SceneManager.RemoveGlobalTask(Step);
    }

    public void Cleanup()
    {
        TerminateTransition();
        foreach (var transition in transitions.Values)
            transition.Object.DestroyNow();
        transitions.Clear();
        current = null;
    }

    void Begin(SceneTransitionState first, Action? callback)
    {
        TerminateTransition();
        Running = true;
        Number++;
        opened = callback;
        locked = InputLock.Take();
        SceneManager.AddGlobalTask(Step);
        Enter(first);
    }

    void Step()
    {
        if (closeAsked is { } since)
        {
            if (Clock.Time - since < ClosingDelay)
                return;
            closeAsked = null;
            Enter(SceneTransitionState.Closing);
        }
        if (current?.OnUpdateState(state) == false)
            return;
        switch (state)
        {
            case SceneTransitionState.Opening:
                Enter(SceneTransitionState.Full);
                var covered = opened;
                opened = null;
                covered?.Invoke();
                break;
            case SceneTransitionState.Closing:
                Enter(SceneTransitionState.PostDelay);
                break;
            case SceneTransitionState.PostDelay:
                var uncovered = closed;
                TerminateTransition();
                uncovered?.Invoke();
                break;
        }
    }

    void Enter(SceneTransitionState next)
    {
        state = next;
        current?.OnBeginState(next);
    }
}

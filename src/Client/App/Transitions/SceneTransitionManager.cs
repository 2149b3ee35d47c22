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
    Action? coveredCallback;
    Action? uncoveredCallback;
    InputLock? inputLock;
    double? closeRequestedAt;

    /// <summary>A cover stands, comes or goes.</summary>
    public bool Running { get; private set; }

    /// <summary>Counts the covers.</summary>
    public int CoverId { get; private set; }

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
        uncoveredCallback = callback;
        closeRequestedAt = Clock.Time;
    }

    /// <summary>Ends the cover where it is; those who wait for it hear nothing.</summary>
    public void TerminateTransition()
    {
        if (!Running)
            return;
        Running = false;
        (coveredCallback, uncoveredCallback, closeRequestedAt, state) = (null, null, null, SceneTransitionState.None);
        current?.OnTerminate();
        inputLock?.Dispose();
        SceneManager.RemoveGlobalTask(UpdateState);
    }

    public void Cleanup()
    {
        TerminateTransition();
        foreach (var transition in transitions.Values)
            transition.Object.DestroyNow();
        transitions.Clear();
        current = null;
    }

    void Begin(SceneTransitionState firstState, Action? callback)
    {
        TerminateTransition();
        Running = true;
        CoverId++;
        coveredCallback = callback;
        inputLock = InputLock.Acquire();
        SceneManager.AddGlobalTask(UpdateState);
        Enter(firstState);
    }

    void UpdateState()
    {
        if (closeRequestedAt is { } requestedAt)
        {
            if (Clock.Time - requestedAt < ClosingDelay)
                return;
            closeRequestedAt = null;
            Enter(SceneTransitionState.Closing);
        }
        if (current?.OnUpdateState(state) == false)
            return;
        switch (state)
        {
            case SceneTransitionState.Opening:
                Enter(SceneTransitionState.Full);
                var covered = coveredCallback;
                coveredCallback = null;
                covered?.Invoke();
                break;
            case SceneTransitionState.Closing:
                Enter(SceneTransitionState.PostDelay);
                break;
            case SceneTransitionState.PostDelay:
                var uncovered = uncoveredCallback;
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

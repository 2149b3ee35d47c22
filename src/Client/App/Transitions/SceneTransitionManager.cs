using Orrik.Host;

namespace Velmora;

/// <summary>
/// Runs one transition cover at a time through its states. The updates are a global task of the scene manager, so they
/// only run while a scene is running.
/// </summary>
sealed class SceneTransitionManager
{
    /// <summary>
    /// Seconds from the request to remove a cover until its closing animation starts. Slightly less than 0.1, so that
    /// rounding errors of the frame times can't add a frame.
    /// </summary>
    const double ClosingDelay = 0.1 - 1e-9;

    readonly Dictionary<string, SceneTransition> transitions = [];
    SceneTransition? current;
    SceneTransitionState state;
    Action? coveredCallback;
    Action? uncoveredCallback;
    InputLock? inputLock;
    double? closeRequestedAt;

    /// <summary>Whether the screen is covered, or a cover is appearing or disappearing.</summary>
    public bool Running { get; private set; }

    /// <summary>The number of covers so far, which identifies the current one.</summary>
    public int CoverId { get; private set; }

    /// <summary>Adds a cover. The first one is used until another one is selected.</summary>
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

    /// <summary>Covers the screen immediately, without an animation.</summary>
    public void Cover() => Begin(SceneTransitionState.Full, callback: null);

    public void StartTransitionClosing(Action? callback)
    {
        if (!Running)
            return;
        uncoveredCallback = callback;
        closeRequestedAt = Clock.Time;
    }

    /// <summary>Removes the cover immediately, without calling any callbacks.</summary>
    public void TerminateTransition()
    {
        if (!Running)
            return;
        Running = false;
        coveredCallback = null;
        uncoveredCallback = null;
        closeRequestedAt = null;
        state = SceneTransitionState.None;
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

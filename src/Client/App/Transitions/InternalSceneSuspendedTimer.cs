using Orrik.Host;

namespace Velmora;

/// <summary>
/// Stops the states and tasks of the current scene after it was suspended for more than 30 minutes, measured by
/// <see cref="Clock.Time"/>.
/// </summary>
public static class InternalSceneSuspendedTimer
{
    const long MaxSuspendedMs = 30 * 60 * 1000;

    static long suspendedAtMs;
    static long suspendedMs;
    static bool isSuspendedTimeout;

    static long NowMs => (long)Math.Round(Clock.Time * 1000);

    public static void StartSuspendedTimer() => suspendedAtMs = NowMs;

    public static void EndSuspendedTimer() => suspendedMs = NowMs - suspendedAtMs;

    public static void CheckSuspendedTimeout()
    {
        if (isSuspendedTimeout)
            return;
        isSuspendedTimeout = suspendedMs > MaxSuspendedMs;
        suspendedMs = 0;
        if (!isSuspendedTimeout)
            return;
        SceneManager.GetCurrentScene()?.ClearStateAndTasks();
        // The transition is updated by a global task, so it has to finish before these tasks are removed.
        InternalSceneTransition.Finish();
        SceneManager.ClearGlobalTasks();
    }

    public static void CleanUp()
    {
        suspendedAtMs = suspendedMs = 0;
        isSuspendedTimeout = false;
    }
}

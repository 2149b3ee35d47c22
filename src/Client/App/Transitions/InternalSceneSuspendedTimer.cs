using Orrik.Host;

namespace Velmora;

/// <summary>
/// Drops what the current scene is doing after a very long sleep, measured on the clock of the frames.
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
        InternalSceneTransition.Finish(); // its steps go with the tasks
        SceneManager.ClearGlobalTasks();
    }

    public static void CleanUp()
    {
        suspendedAtMs = suspendedMs = 0;
        isSuspendedTimeout = false;
    }
}

using Orrik.Host;

namespace Velmora;

/// <summary>
/// Drops what the current scene is doing after a very long sleep, measured on the clock of the frames.
/// </summary>
public static class InternalSceneSuspendedTimer
{
    const long LongestSleep = 30 * 60 * 1000;

    static long start;
    static long slept;
    static bool isSuspendedTimeout;

    static long Now => (long)Math.Round(Clock.Time * 1000);

    public static void StartSuspendedTimer() => start = Now;

    public static void EndSuspendedTimer() => slept = Now - start;

    public static void CheckSuspendedTimeout()
    {
        if (isSuspendedTimeout)
            return;
        isSuspendedTimeout = slept > LongestSleep;
        slept = 0;
        if (!isSuspendedTimeout)
            return;
        SceneManager.GetCurrentScene()?.ClearStateAndTasks();
        InternalSceneTransition.Finish(); // its steps go with the tasks
        SceneManager.ClearGlobalTasks();
    }

    public static void CleanUp()
    {
        start = slept = 0;
        isSuspendedTimeout = false;
    }
}

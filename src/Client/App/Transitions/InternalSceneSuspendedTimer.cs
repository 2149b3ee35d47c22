namespace Velmora;

/// <summary>Drops what the current scene is doing after a very long sleep.</summary>
public static class InternalSceneSuspendedTimer
{
    public static void StartSuspendedTimer() => throw new NotImplementedException();
    public static void EndSuspendedTimer() => throw new NotImplementedException();
    public static void CheckSuspendedTimeout() => throw new NotImplementedException();
    public static void CleanUp() => throw new NotImplementedException();
}

namespace Velmora;

/// <summary>Runs the requests to the game server.</summary>
public static partial class WebTaskManager
{
    /// <summary>Ends all that are on their way.</summary>
    public static void ClearTasks() { }
}

namespace Velmora;

/// <summary>Knows all scenes and changes from one to the next.</summary>
public static partial class SceneManager
{
    /// <summary>Asks for the scene that was opened first.</summary>
    public static void RestartGame() { }
}

namespace Velmora;

public sealed class MainSceneParam : SceneParam
{
    /// <summary>Whether the lobby opens because the player went back and the history has no previous scene.</summary>
    public bool WentBack { get; set; }
}

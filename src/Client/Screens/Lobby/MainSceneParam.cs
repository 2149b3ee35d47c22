namespace Velmora;

/// <summary>How the lobby is opened.</summary>
public sealed class MainSceneParam : SceneParam
{
    /// <summary>The player went back as far as it goes.</summary>
    public bool WentBack { get; set; }
}

namespace Velmora;

/// <summary>What the lobby shows: the tables, and the player as she is.</summary>
public sealed class MainSceneInitData : SceneInitData;

/// <summary>What the lobby remembers until the game starts afresh.</summary>
public sealed class MainSceneState : SceneState
{
    /// <summary>The player hasn't been here since the start.</summary>
    public bool IsFirstTimeOpen { get; set; } = true;
}

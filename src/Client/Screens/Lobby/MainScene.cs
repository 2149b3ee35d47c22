using Orrik.Foundation;

namespace Velmora;

[Scene(GameDefine.ENUM_SCENE_MAIN), LoadingBlockDefinition(typeof(MainSceneLoadingBlock))]
public sealed class MainScene : SceneVL2<MainSceneConfig>;

/// <summary>What the lobby shows: the tables, and the player as she is.</summary>
public sealed class MainSceneInitData : SceneInitData;

public sealed class MainSceneLoadingBlock : SceneLoadingBlock<MainSceneInitData>;

/// <summary>What the lobby remembers until the game starts afresh.</summary>
public sealed class MainSceneState : SceneState
{
    /// <summary>The player hasn't been here since the start.</summary>
    public bool IsFirstTimeOpen { get; set; } = true;
}

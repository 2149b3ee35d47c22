using Orrik.Foundation;

namespace Velmora;

/// <summary>The lobby, to which the player returns from all other scenes.</summary>
[Scene(GameDefine.ENUM_SCENE_MAIN), LoadingBlockDefinition(typeof(MainSceneLoadingBlock))]
public sealed class MainScene : SceneVL2<MainSceneConfig>;

/// <summary>Data of the lobby: the tables and the player's account.</summary>
public sealed class MainSceneInitData : SceneInitData;

public sealed class MainSceneLoadingBlock : SceneLoadingBlock<MainSceneInitData>;

/// <summary>State of the lobby, which is kept until the game restarts.</summary>
public sealed class MainSceneState : SceneState
{
    /// <summary>Whether the player has not entered the lobby since the game started.</summary>
    public bool IsFirstTimeOpen { get; set; } = true;
}

using Orrik.Foundation;

namespace Velmora;

/// <summary>Duels with the plays of others.</summary>
[Scene(GameDefine.ENUM_SCENE_PVP), LoadingBlockDefinition(typeof(ContestSceneLoadingBlock))]
public sealed class GhostPVPScene : SceneVL2<GhostPVPSceneConfig>;

/// <summary>The page of the duels that the player saw last, until the game ends.</summary>
public sealed class GhostPVPSceneState : GameState
{
    public int LastTabIndex { get; set; }
}

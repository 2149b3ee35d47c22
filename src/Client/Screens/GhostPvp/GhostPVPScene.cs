using Orrik.Foundation;

namespace Velmora;

/// <summary>Screen of ghost PVP: duels against recorded plays of other players.</summary>
[Scene(GameDefine.ENUM_SCENE_PVP), LoadingBlockDefinition(typeof(ContestSceneLoadingBlock))]
public sealed class GhostPVPScene : SceneVL2<GhostPVPSceneConfig>;

/// <summary>Stores which page of the ghost PVP screen was open last, until the game is closed.</summary>
public sealed class GhostPVPSceneState : GameState
{
    public int LastTabIndex { get; set; }
}

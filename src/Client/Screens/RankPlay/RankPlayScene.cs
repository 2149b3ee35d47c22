using Orrik.Foundation;

namespace Velmora;

/// <summary>Screen of rank play: a weekly contest with one song per day.</summary>
[
    Scene(GameDefine.ENUM_SCENE_GP_RANK_PLAY),
    LoadingBlockDefinition(typeof(ContestSceneLoadingBlock)),
    TransitionOverride("TYPE_B", "SCENE_RANKPLAY")
]
public sealed class RankPlayScene : SceneVL2<RankPlaySceneConfig>;

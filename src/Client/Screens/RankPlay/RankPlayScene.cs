using Orrik.Foundation;

namespace Velmora;

/// <summary>The ranked week: a song a day.</summary>
[
    Scene(GameDefine.ENUM_SCENE_GP_RANK_PLAY),
    LoadingBlockDefinition(typeof(ContestSceneLoadingBlock)),
    TransitionOverride("TYPE_B", "SCENE_RANKPLAY")
]
public sealed class RankPlayScene : SceneVL2<RankPlaySceneConfig>;

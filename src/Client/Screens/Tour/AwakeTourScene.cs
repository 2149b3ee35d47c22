using Orrik.Foundation;

namespace Velmora;

/// <summary>The screen where the player sends stars on tours.</summary>
[Scene(GameDefine.ENUM_SCENE_AWAKE_TOUR), LoadingBlockDefinition(typeof(AwakeTourSceneLoadingBlock))]
public sealed class AwakeTourScene : SceneVL2<AwakeTourSceneConfig>;

public sealed class AwakeTourSceneInitData : SceneInitData;

public sealed class AwakeTourSceneLoadingBlock : SceneLoadingBlock<AwakeTourSceneInitData>;

using Orrik.Foundation;

namespace Velmora;

/// <summary>Sends stars on tour.</summary>
[Scene(GameDefine.ENUM_SCENE_AWAKE_TOUR), LoadingBlockDefinition(typeof(AwakeTourSceneLoadingBlock))]
public sealed class AwakeTourScene : SceneVL2<AwakeTourSceneConfig>;

public sealed class AwakeTourSceneInitData : SceneInitData;

public sealed class AwakeTourSceneLoadingBlock : SceneLoadingBlock<AwakeTourSceneInitData>;

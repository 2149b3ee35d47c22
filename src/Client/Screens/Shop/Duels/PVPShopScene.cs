using Orrik.Foundation;

namespace Velmora;

/// <summary>Shop for Peak Points, which players earn in duels and rank play.</summary>
[Scene(GameDefine.ENUM_SCENE_PVP_SHOP), LoadingBlockDefinition(typeof(PVPShopSceneLoadingBlock))]
public sealed class PVPShopScene : SceneVL2<PVPShopSceneConfig>;

public sealed class PVPShopSceneInitData : SceneInitData;

public sealed class PVPShopSceneLoadingBlock : SceneLoadingBlock<PVPShopSceneInitData>;

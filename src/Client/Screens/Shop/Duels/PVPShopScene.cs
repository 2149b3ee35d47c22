using Orrik.Foundation;

namespace Velmora;

/// <summary>Sells what only duels and ranked plays can pay for.</summary>
[Scene(GameDefine.ENUM_SCENE_PVP_SHOP), LoadingBlockDefinition(typeof(PVPShopSceneLoadingBlock))]
public sealed class PVPShopScene : SceneVL2<PVPShopSceneConfig>;

public sealed class PVPShopSceneInitData : SceneInitData;

public sealed class PVPShopSceneLoadingBlock : SceneLoadingBlock<PVPShopSceneInitData>;

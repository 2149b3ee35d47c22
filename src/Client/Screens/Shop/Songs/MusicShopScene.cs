using Orrik.Foundation;

namespace Velmora;

/// <summary>Shop for songs, which the player can listen to before buying them.</summary>
[Scene(GameDefine.ENUM_SCENE_MUSIC_SHOP), LoadingBlockDefinition(typeof(MusicShopSceneLoadingBlock))]
public sealed class MusicShopScene : SceneVL2<MusicShopSceneConfig>;

public sealed class MusicShopSceneInitData : SceneInitData;

public sealed class MusicShopSceneLoadingBlock : SceneLoadingBlock<MusicShopSceneInitData>;

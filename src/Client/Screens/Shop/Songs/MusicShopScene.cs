using Orrik.Foundation;

namespace Velmora;

/// <summary>Sells songs, and lets the player hear them first.</summary>
[Scene(GameDefine.ENUM_SCENE_MUSIC_SHOP), LoadingBlockDefinition(typeof(MusicShopSceneLoadingBlock))]
public sealed class MusicShopScene : SceneVL2<MusicShopSceneConfig>;

public sealed class MusicShopSceneInitData : SceneInitData;

public sealed class MusicShopSceneLoadingBlock : SceneLoadingBlock<MusicShopSceneInitData>;

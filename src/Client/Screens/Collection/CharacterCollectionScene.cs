using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Whom the player has ever met, what she did with groups of stars, and the little plays that they made for it.
/// </summary>
[
    Scene(GameDefine.ENUM_SCENE_CHARACTER_COLLECTION),
    LoadingBlockDefinition(typeof(CharacterCollectionSceneLoadingBlock)),
    TransitionOverride("TYPE_B")
]
public sealed class CharacterCollectionScene : SceneVL2<CharacterCollectionSceneConfig>;

public sealed class CharacterCollectionSceneInitData : SceneInitData;

public sealed class CharacterCollectionSceneLoadingBlock : SceneLoadingBlock<CharacterCollectionSceneInitData>;

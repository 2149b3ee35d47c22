using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// The screen for the collection: all stars that the player has ever had, tasks for groups of stars, and the stories of
/// these groups.
/// </summary>
[
    Scene(GameDefine.ENUM_SCENE_CHARACTER_COLLECTION),
    LoadingBlockDefinition(typeof(CharacterCollectionSceneLoadingBlock)),
    TransitionOverride("TYPE_B")
]
public sealed class CharacterCollectionScene : SceneVL2<CharacterCollectionSceneConfig>;

public sealed class CharacterCollectionSceneInitData : SceneInitData;

public sealed class CharacterCollectionSceneLoadingBlock : SceneLoadingBlock<CharacterCollectionSceneInitData>;

namespace Velmora;

[Scene(24), TransitionOverride("TYPE_B")]
public sealed class CharacterCollectionScene : PlaceholderScene;

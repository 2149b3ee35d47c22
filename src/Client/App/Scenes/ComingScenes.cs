namespace Velmora;

// Scenes that have a cover of their own, but no screen yet. Each moves into its room when that is built.

[Scene(40), TransitionOverride("TYPE_B", "SCENE_RANKPLAY")]
public sealed class RankPlayScene : PlaceholderScene;

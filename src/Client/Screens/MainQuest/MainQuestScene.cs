using Orrik.Foundation;

namespace Velmora;

/// <summary>The map of the story, planet by planet.</summary>
[Scene(GameDefine.ENUM_SCENE_MAIN_QUEST), TransitionOverride("TYPE_B")]
public sealed class MainQuestScene : PlaceholderScene;

using Orrik.Foundation;

namespace Velmora;

/// <summary>The stage on which a story is played. The way back never leads to it.</summary>
[Scene(GameDefine.ENUM_SCENE_STORY_PLAYER)]
public sealed class StoryPlayerScene : PlaceholderScene;

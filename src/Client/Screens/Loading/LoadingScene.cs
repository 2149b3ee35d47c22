using Orrik.Foundation;

namespace Velmora;

/// <summary>Shows the progress while the game is prepared for the title.</summary>
[Scene(GameDefine.ENUM_SCENE_LOADING)]
public sealed class LoadingScene : SceneVL2<LoadingSceneConfig>;

namespace Velmora;

/// <summary>Shows the progress while the game is prepared for the title.</summary>
[Scene(16)]
public sealed class LoadingScene : SceneVL2<LoadingSceneConfig>;

namespace Velmora;

/// <summary>The short wait before the title.</summary>
[Scene(16)]
public sealed class LoadingScene : SceneVL2<LoadingSceneConfig>;

namespace Velmora;

/// <summary>What a placeholder shows.</summary>
public sealed partial class PlaceholderSceneConfig : SceneVL2Config;

namespace Velmora;

/// <summary>Stands for a scene that has no class yet: its name, what it was opened with, and buttons to go on.</summary>
public sealed class PlaceholderScene(int sceneId) : SceneVL2(sceneId)
{
    protected override Type ConfigType => typeof(PlaceholderSceneConfig);
}

using Orrik.Host;

namespace Velmora;

/// <summary>Draws things once where nobody sees it, so that their first frame on the screen doesn't stall.</summary>
public sealed class AssetGPULoader : Component
{
    const int Side = 32;

    static AssetGPULoader? instance;

    Camera camera = null!;

    public static AssetGPULoader Instance =>
        instance is { Alive: true } ? instance : instance = GenericTemplate.Instantiate<AssetGPULoader>();

    public void PreloadObject(SceneObject thing)
    {
        camera.Looks = thing;
        camera.Object.WorldPosition = thing.WorldPosition;
        camera.Render();
        camera.Looks = null;
    }

    protected override void Build()
    {
        camera = Object.Add<Camera>();
        camera.IsEnabled = false;
        camera.Target = Picture.FromPixels(new byte[Side * Side * 4], Side, Side, nameof(AssetGPULoader));
    }

    protected override void Destroyed() => camera.Target?.Dispose();
}

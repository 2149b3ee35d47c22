/*
 * Renders an object through a camera of its own into a 32 by 32 texture, ahead of its first
 * visible frame. Callers share one instance, which is created on first use.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>Draws objects once off-screen, so that their first visible frame is not delayed.</summary>
public sealed class AssetGPULoader : Component
{
    const int TextureSize = 32;

    static AssetGPULoader? instance;

    Camera camera = null!;

    public static AssetGPULoader Instance
    {
        get
        {
            // The static field outlives the component, so a destroyed instance is replaced, too.
            if (instance is not { IsAlive: true })
                instance = GenericTemplate.Instantiate<AssetGPULoader>();
            return instance;
        }
    }

    public void PreloadObject(SceneObject target)
    {
        // The camera is limited to the target only during this call, so it keeps no reference to
        // it afterwards.
        camera.ContentRoot = target;
        camera.Object.WorldPosition = target.WorldPosition;
        camera.Render();
        camera.ContentRoot = null;
    }

    protected override void Build()
    {
        camera = Object.Add<Camera>();
        camera.IsEnabled = false;
        camera.Target = Texture.FromPixels(
            new byte[TextureSize * TextureSize * 4],
            TextureSize,
            TextureSize,
            nameof(AssetGPULoader)
        );
    }

    protected override void Destroyed() => camera.Target?.Dispose();
}

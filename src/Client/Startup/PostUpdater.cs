using Orrik.Host;

namespace Velmora;

/// <summary>
/// Updates the sound and the scenes in every frame. If one of them throws an exception, those after it are skipped
/// until the next frame.
/// </summary>
public sealed class PostUpdater : Component
{
    protected override void Frame()
    {
        VL2AudioPlayer.Update();
        SceneHost.UpdateBackBtn();
        SceneManager.Run(SceneManager.RUN_T.Main);
    }

    protected override void LateFrame() => SceneManager.Run(SceneManager.RUN_T.Post);
}

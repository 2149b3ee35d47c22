using Orrik.Host;

namespace Velmora;

/// <summary>Drives the sound and the scenes. An error ends only this step of this frame.</summary>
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

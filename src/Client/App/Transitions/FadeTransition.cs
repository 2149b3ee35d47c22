/*
 * Fades a starry background in and out by animating the alpha of the panel that the base class
 * creates. OnBeginState starts the clip of a state, and the inherited OnUpdateState reports the
 * state as completed once no clip is playing.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>A transition cover that fades to a night sky with stars.</summary>
[TemplatePath("/Scenes/Common/FadeOutPanel2")]
public sealed class FadeTransition : SceneTransition
{
    readonly Shape background = new() { Fill = Theme.Sky.Cover };

    public override void OnBeginState(SceneTransitionState state)
    {
        switch (state)
        {
            case SceneTransitionState.Opening:
                Object.Active = true;
                Clips.Play("FadeOut");
                break;
            // Cover() enters this state without Opening, so the cover has to be activated and made
            // opaque here too.
            case SceneTransitionState.Full:
                Object.Active = true;
                Panel.Alpha = 1;
                break;
            case SceneTransitionState.Closing:
                Clips.Play("fadeout_idle");
                break;
        }
    }

    protected override void Build()
    {
        base.Build();
        Object.With(background, new Sparkles());
        Clips.Add(new Clip("FadeOut", 0.25).Fade(Panel, 0, 1, Ease.OutQuad));
        Clips.Add(new Clip("fadeout_idle", 0.35).Fade(Panel, 1, 0, Ease.InOutSine));
    }

    protected override void LateFrame() => background.SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}

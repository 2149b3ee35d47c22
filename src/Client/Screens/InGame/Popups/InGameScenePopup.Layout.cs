using Orrik.Host;
using static Velmora.InGameLayout;

namespace Velmora;

partial class InGameScenePopup
{
    readonly Widget night = Veil();

    /// <summary>Puts the card before the darkened field. It springs up, and fades.</summary>
    protected void Stand(Widget card)
    {
        Object.With(night, card);
        var clips = Object.Add<ClipPlayer>();
        (clips.DefaultClip, clips.Unscaled) = (OpenClip, true);
        clips.Add(
            new Clip(OpenClip, 0.3)
                .Fade(night, 0, 1, during: (0, 0.2))
                .Fade(card, 0, 1, during: (0, 0.14))
                .Scale(card, 0.8f, 1, Ease.OutBack)
        );
        clips.Add(new Clip(CloseClip, 0.16).Fade(night, 1, 0).Fade(card, 1, 0));
    }

    /// <summary>The field comes back to light.</summary>
    protected void LiftVeil() => night.Object.Active = false;
}

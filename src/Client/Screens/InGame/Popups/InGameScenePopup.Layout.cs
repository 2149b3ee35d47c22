using Orrik.Host;
using static Velmora.InGameLayout;

namespace Velmora;

partial class InGameScenePopup
{
    readonly Widget overlay = CreateOverlay();

    /// <summary>Sets the content of the popup. It is animated when the popup opens and closes.</summary>
    protected void SetCard(Widget card)
    {
        Object.With(overlay, card);
        var clips = Object.Add<AnimationPlayer>();
        clips.DefaultClip = OpenClip;
        clips.UsesUnscaledTime = true;
        clips.Add(
            new Clip(OpenClip, 0.3)
                .Fade(overlay, 0, 1, during: (0, 0.2))
                .Fade(card, 0, 1, during: (0, 0.14))
                .Scale(card, 0.8f, 1, Ease.OutBack)
        );
        clips.Add(new Clip(CloseClip, 0.16).Fade(overlay, 1, 0).Fade(card, 1, 0));
    }

    /// <summary>Fades out the card and the dark overlay in front of the playfield.</summary>
    protected IEnumerator<object?> HideCard(Widget card)
    {
        using (InputLock.Acquire(this))
            yield return Object.Get<AnimationPlayer>()!.Play(CloseClip);
        overlay.Object.Active = card.Object.Active = false;
    }
}

using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A night over the mountains in which an idol hops until the next scene stands, with her name beside her. Until she is
/// there, a star of gold hops alone.
/// </summary>
/// <param name="side">1 when she stands at the right, -1 at the left.</param>
public sealed partial class LoadingSection(int side) : Component
{
    AnimationPlayer animations = null!;
    AnimationPlayer idolAnimations = null!;

    /// <param name="star">Null when nobody is to be shown.</param>
    public void Open(NewCharacterBase? star, Action completed)
    {
        animations.Play("Open").Ended += _ => completed();
        ShowIdol(isVisible: false);
        if (star == null)
            return;
        nameLabel.ApplyName(star);
        elementLabel.Text = CharacterBaseExtension.GetDisplayName(star.Element);
        moon.Fill = star.Element.GetColor();
        VL2Util.SetCharacterFullImage(idolImage, star.SpriteName, costume: null, OnImageLoaded);
    }

    public void Close(Action completed) => animations.Play("Close").Ended += _ => completed();

    /// <summary>Her picture has arrived, or there is none.</summary>
    void OnImageLoaded()
    {
        if (!Object.Active || idolImage.Texture == VL2Util.systemBlankTexture)
            return;
        ShowIdol(isVisible: true);
        idolAnimations.Play("Enter").Ended += playback =>
        {
            if (playback.Completed)
                idolAnimations.Play("Hop");
        };
    }

    void ShowIdol(bool isVisible)
    {
        goldenStar.SetActive(!isVisible);
        moon.SetActive(isVisible);
        idol.SetActive(isVisible);
    }
}

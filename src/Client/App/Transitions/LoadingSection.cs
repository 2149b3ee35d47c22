using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A loading screen: an idol hops in front of mountains at night, next to her name. Until her image is loaded, a
/// golden star hops instead.
/// </summary>
/// <param name="side">1 to show the idol on the right, -1 to show her on the left.</param>
public sealed partial class LoadingSection(int side) : Component
{
    AnimationPlayer animations = null!;
    AnimationPlayer idolAnimations = null!;

    /// <param name="star">The idol to show, or null to show only the golden star.</param>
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

    /// <summary>Replaces the golden star with the idol, unless there is no image of her.</summary>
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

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
    ClipPlayer clips = null!;
    ClipPlayer idolHops = null!;

    /// <param name="star">Null when nobody is to be shown.</param>
    public void Open(NewCharacterBase? star, Action completed)
    {
        clips.Play("Open").Ended += _ => completed();
        Show(idolIsHere: false);
        if (star == null)
            return;
        nameLabel.ApplyName(star);
        elementLabel.Text = CharacterBaseExtension.NameOf(star.Element);
        moon.Fill = star.Element.Color();
        VL2Util.SetCharacterFullImage(figure, star.SpriteName, costume: null, Enter);
    }

    public void Close(Action completed) => clips.Play("Close").Ended += _ => completed();

    /// <summary>Her picture has arrived, or there is none.</summary>
    void Enter()
    {
        if (!Object.Active || figure.Picture == VL2Util.systemBlankTexture)
            return;
        Show(idolIsHere: true);
        idolHops.Play("Enter").Ended += entry =>
        {
            if (entry.Completed)
                idolHops.Play("Hop");
        };
    }

    void Show(bool idolIsHere)
    {
        gold.SetActive(!idolIsHere);
        moon.SetActive(idolIsHere);
        idol.SetActive(idolIsHere);
    }
}

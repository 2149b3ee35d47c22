using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Celebrates something that the player has reached. Once all was shown a touch closes it, and without one it closes by
/// itself.
/// </summary>
public abstract class CelebrationPopup : DataPopup
{
    const double SecondsToClose = 3;
    const float LightReach = 620;
    const float HeadlineSize = 72;
    const float HeadlineEdge = 12;

    /// <summary>Around large words, and below them.</summary>
    protected static readonly SKColor Edge = Theme.Rgb(0x5a23c4);
    protected static readonly SKColor Ground = Theme.Rgb(0x1a0a45);

    bool canClose;

    /// <summary>Not before all of it was shown.</summary>
    public void CloseWithSkipSound()
    {
        if (!canClose || IsClosing)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        Close();
    }

    /// <summary>The back key skips it, too.</summary>
    public override bool OnBack()
    {
        CloseWithSkipSound();
        return true;
    }

    protected override void OnClose() { }

    /// <summary>What it is all about, in the largest letters.</summary>
    protected static Label BigWord() =>
        new()
        {
            Size = 260,
            Italic = true,
            Gradient = (SKColors.White, Theme.Rgb(0xff9fcb)),
            Outline = (Edge, 26),
            Shadow = (Ground, 0, 14, 0),
        };

    protected static Label Headline(string key) =>
        new(key.UiLocalize())
        {
            Size = HeadlineSize,
            Italic = true,
            Color = Theme.Gold,
            Outline = (Edge, HeadlineEdge),
        };

    /// <summary>Puts the show before the blurred screen. A touch anywhere closes it.</summary>
    protected void Stage(params ReadOnlySpan<Component> show)
    {
        Dress(new Widget().With(show));
        HoldToasts();
        var everywhere = new Widget();
        everywhere.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        everywhere.Object.Add<Trigger>().Clicked.Add(CloseWithSkipSound);
        Object.With(everywhere);
    }

    /// <summary>The same in a turning light.</summary>
    protected void Celebrate(params ReadOnlySpan<Component> show) => Stage([new Spotlight(LightReach), .. show]);

    /// <param name="shownAfter">Until then there is more to see.</param>
    protected IEnumerator<object?> CloseLater(double shownAfter = 0)
    {
        if (shownAfter > 0)
            yield return Wait.Seconds(shownAfter);
        canClose = true;
        yield return Wait.Seconds(SecondsToClose);
        CloseWithSkipSound();
    }
}

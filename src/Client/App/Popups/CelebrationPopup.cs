using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Celebrates something in the open, in a turning light. It closes by itself; a touch or the back key is quicker, but not before all of it was shown.</summary>
public abstract class CelebrationPopup : DataPopup
{
    const double SecondsToClose = 3;
    const float LightReach = 620, HeadlineSize = 72, HeadlineEdge = 12;

    /// <summary>Around large words, and below them.</summary>
    protected static readonly SKColor Edge = Theme.Rgb(0x5a23c4), Ground = Theme.Rgb(0x1a0a45);

    bool canClose;

    public void CloseWithSkipSound()
    {
        if (!canClose || IsClosing) return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        Close();
    }

    public override bool OnBack()
    {
        CloseWithSkipSound();
        return true;
    }

    protected override void OnClose() { }

    /// <summary>Its window, from the middle.</summary>
    protected void Celebrate(params ReadOnlySpan<Component> things)
    {
        Dress(new Widget().With(new Spotlight(LightReach)).With(things));
        var everywhere = new Widget();
        everywhere.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        everywhere.Object.Add<Trigger>().Clicked.Add(CloseWithSkipSound);
        Object.With(everywhere);
    }

    protected static Label Headline(string key) => new(key.UiLocalize()) { Size = HeadlineSize, Italic = true, Color = Theme.Gold, Outline = (Edge, HeadlineEdge) };

    /// <summary>All of it was shown.</summary>
    protected void CloseSoon()
    {
        canClose = true;
        Run(CloseLater());
    }

    IEnumerator<object?> CloseLater()
    {
        yield return Wait.Seconds(SecondsToClose);
        CloseWithSkipSound();
    }
}

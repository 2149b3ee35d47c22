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
    const float LightRadius = 620;
    const float HeadlineSize = 72;
    const float HeadlineOutlineWidth = 12;

    /// <summary>Around large words, and below them.</summary>
    protected static readonly SKColor OutlineColor = Theme.Rgb(0x5a23c4);
    protected static readonly SKColor TextShadowColor = Theme.Rgb(0x1a0a45);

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
    protected static Label CreateMainLabel() =>
        new()
        {
            Size = 260,
            Italic = true,
            Gradient = (SKColors.White, Theme.Rgb(0xff9fcb)),
            Outline = (OutlineColor, 26),
            Shadow = (TextShadowColor, 0, 14, 0),
        };

    protected static Label CreateHeadline(string key) =>
        new(key.UiLocalize())
        {
            Size = HeadlineSize,
            Italic = true,
            Color = Theme.Gold,
            Outline = (OutlineColor, HeadlineOutlineWidth),
        };

    /// <summary>Puts the show before the blurred screen. A touch anywhere closes it.</summary>
    protected void SetFullScreenContent(params ReadOnlySpan<Component> content)
    {
        SetContent(new Widget().With(content));
        SuspendToasts();
        var clickArea = new Widget();
        clickArea.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        clickArea.Object.Add<Trigger>().Clicked.Add(CloseWithSkipSound);
        Object.With(clickArea);
    }

    /// <summary>The same in a turning light.</summary>
    protected void SetCelebrationContent(params ReadOnlySpan<Component> content) =>
        SetFullScreenContent([new Spotlight(LightRadius), .. content]);

    /// <param name="showSeconds">Until then there is more to see.</param>
    protected IEnumerator<object?> CloseAfterDelay(double showSeconds = 0)
    {
        if (showSeconds > 0)
            yield return Wait.Seconds(showSeconds);
        canClose = true;
        yield return Wait.Seconds(SecondsToClose);
        CloseWithSkipSound();
    }
}

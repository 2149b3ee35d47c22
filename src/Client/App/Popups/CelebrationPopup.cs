using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Celebrates an achievement of the player. Once everything has been shown, a click closes the popup. If the player
/// doesn't click, it closes by itself.
/// </summary>
public abstract class CelebrationPopup : DataPopup
{
    const double SecondsToClose = 3;
    const float LightRadius = 620;
    const float HeadlineSize = 72;
    const float HeadlineOutlineWidth = 12;

    /// <summary>Outline color of large texts.</summary>
    protected static readonly SKColor OutlineColor = Theme.Rgb(0x5a23c4);

    /// <summary>Shadow color of large texts.</summary>
    protected static readonly SKColor TextShadowColor = Theme.Rgb(0x1a0a45);

    bool canClose;

    /// <summary>Closes the popup with a sound. Does nothing until everything has been shown.</summary>
    public void CloseWithSkipSound()
    {
        if (!canClose || IsClosing)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        Close();
    }

    /// <summary>Handles the back key like a click.</summary>
    public override bool OnBack()
    {
        CloseWithSkipSound();
        return true;
    }

    protected override void OnClose() { }

    /// <summary>Creates the label that names the achievement, in the largest font size.</summary>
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

    /// <summary>Shows the content in front of the blurred screen. A click anywhere closes the popup.</summary>
    protected void SetFullScreenContent(params ReadOnlySpan<Component> content)
    {
        SetContent(new Widget().With(content));
        SuspendToasts();
        var clickArea = new Widget();
        clickArea.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        clickArea.Object.Add<Trigger>().Clicked.Add(CloseWithSkipSound);
        Object.With(clickArea);
    }

    /// <summary>
    /// Shows the content in front of rotating rays of light and the blurred screen. A click anywhere closes the popup.
    /// </summary>
    protected void SetCelebrationContent(params ReadOnlySpan<Component> content) =>
        SetFullScreenContent([new Spotlight(LightRadius), .. content]);

    /// <summary>
    /// Allows the player to close the popup once everything has been shown, and closes it after a further delay.
    /// </summary>
    /// <param name="showSeconds">Seconds until everything has been shown.</param>
    protected IEnumerator<object?> CloseAfterDelay(double showSeconds = 0)
    {
        if (showSeconds > 0)
            yield return Wait.Seconds(showSeconds);
        canClose = true;
        yield return Wait.Seconds(SecondsToClose);
        CloseWithSkipSound();
    }
}

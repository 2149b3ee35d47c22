/*
 * Builds the loading screen from back to front: a background, then the tip, the percentage and the
 * progress bar, and a curtain over them. The template variant picks the background: a stage when
 * it is missing or 0, a duel otherwise. Show fills in the tip and the duel, SetProgress moves the
 * bar and the number, and CoLoadIngame writes the detail line and fades the curtain in before it
 * opens the play.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class IngameLoadingSceneConfig
{
    const float Left = 96;
    const float Right = Screen.Width - Left;
    const float Width = Right - Left;
    const float BarTop = 962;
    const float BarHeight = 26;
    const float StarSize = 64;
    const float TipSize = 34;

    static readonly Gradient barColors = new(90, (0, Theme.Rgb(0xff8cc6)), (0.6f, Theme.Pink), (1, Theme.Gold));

    readonly Label tip = new()
    {
        Size = TipSize,
        Color = SKColors.White,
        Width = 1400,
        Height = 92,
        Align = TextAlign.Left,
        Overflow = Overflow.Shrink,
    };
    readonly Label bigPercentLabel = new("0")
    {
        Size = 100,
        Italic = true,
        Color = SKColors.White,
    };
    readonly Label loadDetailLabel = SmallText("", Theme.White(0xcc));
    readonly Label buildVersionLabel = SmallText($"Version {VL2Settings.BundleVersion}", Theme.White(0xb2));

    readonly Bar progressBar = new()
    {
        Width = Width,
        Height = BarHeight,
        Track = new Shape(0, BarHeight, Theme.White(0x2e), Shape.Round),
        Fill = new Shape(0, BarHeight, barColors, Shape.Round),
        Thumb = new Icon("star", StarSize, SKColors.White),
    };

    readonly Shape curtain = InGameLayout.CreateCurtain();

    /// <summary>
    /// Stays null when Build picks the stage, which is why Show calls it with a null check.
    /// </summary>
    LoadingDuel? duelBackground;

    protected override void Build()
    {
        if (Object.Template?.Variant is null or 0)
            Object.With(new LoadingStage());
        else
            Object.With(duelBackground = new());
        // At counts from the center with y upward, so distances from the top left are converted:
        // 880 down becomes Screen.Height / 2 - 880, and Right becomes Right - Screen.Width / 2.
        Object.With(
            buildVersionLabel.Anchored(top: 40, right: 48),
            Row(12, new Icon("star", 28, Theme.Gold), Text("Tip", Theme.FontSizes.Tab, Theme.Gold))
                .AtTopLeft(Left, 858),
            tip.AtTopLeft(Left, 870),
            Row(4, bigPercentLabel, Text("%", 48, SKColors.White))
                .WithPivot(Pivot.Right)
                .At(Right - Screen.Width / 2f, Screen.Height / 2f - 880),
            progressBar.AtTopLeft(Left, BarTop),
            loadDetailLabel.WithPivot(Pivot.Left).At(Left - Screen.Width / 2f, Screen.Height / 2f - 1024),
            curtain
        );
        curtain.Alpha = 0;
    }
}

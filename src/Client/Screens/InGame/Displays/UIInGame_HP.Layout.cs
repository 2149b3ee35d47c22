/*
 * Builds the HP panel with two gauges of the same size in the same place. The front one, hpGauge,
 * has a transparent track, so hpShadow stays visible wherever it is longer, and that stretch is
 * the HP just lost or gained. SetHP updates the texts and lets one bar jump, and Frame moves the
 * other after it.
 */
using Orrik.Host;
using SkiaSharp;
using static Velmora.InGameLayout;

namespace Velmora;

partial class UIInGame_HP
{
    const float BarLeft = 78;
    const float BarWidth = 362;
    const float BarY = -56;
    const float BarHeight = 16;
    static readonly SKColor ShadowColorUp = Theme.Rgb(0xd9ffe9);
    static readonly SKColor ShadowColorDown = Theme.ErrorColor;

    /// <summary>
    /// Build assigns these widgets, and SetHP uses them without a null check, so it may only be
    /// called after Build.
    /// </summary>
    Bar hpGauge = null!;
    Bar hpShadow = null!;
    Label hpText = null!;
    Label hpTextMax = null!;
    Icon hpMaxSprite = null!;

    readonly Shape panel = InGamePanel(464, 80).AtTopLeft(1308, 28);

    /// <summary>
    /// Moves the HP below the player's score for a duel, because the right side belongs to the opponent.
    /// </summary>
    public void MoveBelowScore() => panel.At(-912, 424);

    /// <summary>
    /// Both gauges start full, which matches the initial currentGauge of 1 that SetHPGauge compares
    /// with.
    /// </summary>
    protected override void Build() =>
        Object.With(
            panel.With(
                new Icon("heart", 40, Theme.Rgb(0xff6fae)).At(40, -40),
                hpMaxSprite = new Icon("star", 18, SKColors.White).At(40, -38),
                hpText = ValueLabel(Theme.FontSizes.Input, SKColors.White).At(BarLeft, -25),
                hpTextMax = ValueLabel(Theme.FontSizes.Input, Theme.White(0xa6), Pivot.Right)
                    .At(BarLeft + BarWidth, -25),
                hpShadow = Gauge(BarWidth, BarHeight, Theme.White(0x2e), SKColors.White, 1)
                    .At(BarLeft + BarWidth / 2, BarY),
                hpGauge = Gauge(
                        BarWidth,
                        BarHeight,
                        SKColors.Transparent,
                        new Gradient(90, (0, Theme.Rgb(0x7df0b4)), (1, Theme.SuccessColor)),
                        1
                    )
                    .At(BarLeft + BarWidth / 2, BarY)
            )
        );
}

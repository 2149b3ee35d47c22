/*
 * Creates the widgets of the loading screen and places them in Build. The other part of the class
 * writes progress into the bar and its label, and decides in each update whether their row is
 * visible.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LoadingSceneConfig
{
    const float BarWidth = 620;
    const float BarOffsetY = 210;
    const float ButtonOffsetY = 300;

    readonly Label buildVersionLabel = SmallText("", SKColors.White);
    readonly Label percentLabel = SmallText("", SKColors.White);
    readonly Bar progress = ProgressBar(BarWidth, 1);
    readonly VL2ButtonDirection loginButton = Button("", ButtonStyles.Primary, Theme.Popups.ButtonWidth)
        .Localized("LOGIN_BUTTON");
    readonly HoppingStar star = new() { Alpha = 0 };
    /// <summary>
    /// Set only in Build, so OnUpdate must not run before it.
    /// </summary>
    Row progressRow = null!;

    protected override void Build()
    {
        progressRow = Row(Theme.Gap, progress, percentLabel);
        progressRow.Object.Active = false;
        Object.With(
            new NightSky(),
            new Mountains(),
            star,
            progressRow.At(0, -BarOffsetY),
            loginButton.At(0, -ButtonOffsetY),
            buildVersionLabel.Anchored(left: Theme.Margin, bottom: Theme.Margin)
        );
    }
}

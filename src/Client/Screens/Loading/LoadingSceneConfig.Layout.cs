using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LoadingSceneConfig
{
    const float BarWidth = 620;
    const float BarDown = 210;
    const float ButtonDown = 300;

    readonly Label buildVersionLabel = Small("", SKColors.White);
    readonly Label percentLabel = Small("", SKColors.White);
    readonly Bar progress = Progress(BarWidth, 1);
    readonly VL2ButtonDirection loginButton = Button("", Look.Go, Theme.Popups.ButtonWidth).Localized("LOGIN_BUTTON");
    Row progressRow = null!;

    protected override void Build() =>
        Object.With(
            new NightSky(),
            new Mountains(),
            new HoppingStar(),
            (progressRow = Row(Theme.Gap, progress, percentLabel)).At(0, -BarDown),
            loginButton.At(0, -ButtonDown),
            buildVersionLabel.Hung(left: Theme.Margin, bottom: Theme.Margin)
        );
}

using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LevelUpPopup
{
    // Positions relative to the center of the popup.
    const float HeadlineY = 220;
    const float LevelY = 20;
    const float ExpBarY = -200;
    const float RemainExpY = -260;

    const float BarWidth = 620;
    const float BarHeight = 28;

    readonly Label Level = CreateMainLabel();
    readonly Bar ExpBar = ProgressBar(BarWidth, 0);
    readonly Label RemainExp = Text("", Theme.FontSizes.Body, SKColors.White);

    protected override void Build()
    {
        ExpBar.Height = BarHeight;
        ExpBar.Track = new Shape(0, BarHeight, Theme.White(0x38), Shape.Round);
        ExpBar.Fill = new Shape(0, BarHeight, Theme.ProgressGradient, Shape.Round);
        SetCelebrationContent(
            CreateHeadline("LEVEL_UP").At(0, HeadlineY),
            Level.At(0, LevelY),
            ExpBar.At(0, ExpBarY),
            RemainExp.At(0, RemainExpY)
        );
    }
}

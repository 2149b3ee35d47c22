using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LevelUpPopup
{
    const float WordsUp = 220;
    const float NumberUp = 20;
    const float BarDown = 200;
    const float RemainDown = 260;
    const float BarWidth = 620;
    const float BarHeight = 28;

    readonly Label Level = BigWord();
    readonly Bar ExpBar = Progress(BarWidth, 0);
    readonly Label RemainExp = Text("", Theme.Text.Body, SKColors.White);

    protected override void Build()
    {
        ExpBar.Height = BarHeight;
        ExpBar.Track = new Shape(0, BarHeight, Theme.White(0x38), Shape.Round);
        ExpBar.Fill = new Shape(0, BarHeight, Theme.Progress, Shape.Round);
        Celebrate(
            Headline("LEVEL_UP").At(0, WordsUp),
            Level.At(0, NumberUp),
            ExpBar.At(0, -BarDown),
            RemainExp.At(0, -RemainDown)
        );
    }
}

using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LevelUpPopup
{
    const float LightReach = 620, WordsUp = 220, NumberUp = 20, BarDown = 200, RemainDown = 260, BarWidth = 620, BarHeight = 28;
    static readonly SKColor edge = Theme.Rgb(0x5a23c4), ground = Theme.Rgb(0x1a0a45);

    readonly Label Level = new()
    {
        Size = 260, Italic = true, Gradient = (SKColors.White, Theme.Rgb(0xff9fcb)), Outline = (edge, 26), Shadow = (ground, 0, 14, 0),
    };
    readonly Bar ExpBar = Progress(BarWidth, 0);
    readonly Label RemainExp = Text("", Theme.Text.Body, SKColors.White);

    protected override void Build()
    {
        ExpBar.Height = BarHeight;
        ExpBar.Track = new Shape(0, BarHeight, Theme.White(0x38), Shape.Round);
        ExpBar.Fill = new Shape(0, BarHeight, Theme.Progress, Shape.Round);
        var words = new Label("LEVEL_UP".UiLocalize()) { Size = 72, Italic = true, Color = Theme.Gold, Outline = (edge, 12) };
        Dress(new Widget().With(new Spotlight(LightReach), words.At(0, WordsUp), Level.At(0, NumberUp), ExpBar.At(0, -BarDown), RemainExp.At(0, -RemainDown)));
        var everywhere = new Widget();
        everywhere.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        everywhere.Object.Add<Trigger>().Clicked.Add(CloseWithSkipSound);
        Object.With(everywhere);
    }
}

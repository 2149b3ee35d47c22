using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class FirstPicture
{
    Shape answerMark = null!;
    Icon answerIcon = null!;
    Label answerLabel = null!;
    VL2ButtonDirection leaveButton = null!;

    protected override void Build()
    {
        var logo = new Logo().At(0, 190);
        logo.Object.Scale = new(0.8f);
        Object.With(
            new NightSky(),
            new Mountains(),
            logo,
            new Shape(440, 68, Theme.Marks.Toast, Shape.Round).At(0, -170).With(
                answerMark = new Shape(Theme.Marks.Dot, Theme.Marks.Dot, Theme.SoftInk, Shape.Round).At(-440 / 2 + 35, 0).With(
                    answerIcon = new Icon("clock", 28)),
                answerLabel = new Label("Connecting") { Color = SKColors.White }.At(22, 0)),
            leaveButton = new VL2ButtonDirection("Leave", Theme.Buttons.Go, 360).At(0, -330));
    }

    void ShowAnswer(string text, string icon, SKColor color)
    {
        answerLabel.Text = text;
        answerIcon.Name = icon;
        answerMark.Fill = color;
    }
}

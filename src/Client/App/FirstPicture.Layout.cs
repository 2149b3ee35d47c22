/*
 * Lays out the first screen: sky, mountains, logo, and a column with a status pill above the Leave
 * and Start buttons. Build keeps the column, the pill and both buttons in fields, since Created
 * connects the clicks and ShowAnswer swaps the pill once Ask has its reply. Build must therefore
 * have run before either of them.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class FirstPicture
{
    const float LogoScale = 0.8f, ButtonWidth = 300;

    readonly Column middle = new() { Gap = 64 };
    Row answer = null!;
    VL2ButtonDirection startButton = null!, leaveButton = null!;

    protected override void Build()
    {
        var logo = new Logo().At(0, 190);
        logo.Object.Scale = new(LogoScale);
        Object.With(
            new NightSky(),
            new Mountains(),
            logo,
            middle.At(0, -250).With(
                answer = Pill("Connecting", "clock", Theme.SoftInk),
                Row(Theme.Popups.ButtonGap,
                    leaveButton = Button("Leave", Look.Plain, ButtonWidth),
                    startButton = Button("Start", Look.Go, ButtonWidth))));
    }

    void ShowAnswer(string text, string icon, SKColor color)
    {
        answer.Object.Destroy();
        middle.With(answer = Pill(text, icon, color));
        // With put the new pill behind the button row; index 0 lifts it back above the buttons.
        answer.Object.Index = 0;
    }

    static Row Pill(string text, string icon, SKColor color) =>
        Row(Theme.Marks.ToastGap, Dot(icon, color), Text(text, color: SKColors.White))
            .Padded(Theme.Marks.ToastPaddingLeft, 13, Theme.Marks.ToastPaddingRight, 13)
            .On(new(0, 0, Theme.Marks.Toast, Shape.Round));
}

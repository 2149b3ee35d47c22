using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class CalibrationPage
{
    const float TapArea = 420;
    const float Mark = 56;
    const float MarkGap = 28;
    const float DotSize = 24;
    const float CheckIcon = 34;
    const float PageGap = 26;
    const float HandIcon = 150;
    const string TickClip = "Tick";
    const string TapClip = "Tap";

    readonly (Shape Dot, Shape Checked)[] marks =
    [
        .. Enumerable
            .Range(0, kMarkCount)
            .Select(static _ =>
                (
                    new Shape(DotSize, DotSize, Theme.Controls.SwitchOff, Shape.Round),
                    new Shape(Mark, Mark, Theme.Good, Shape.Round).With(new Icon("check", CheckIcon))
                )
            ),
    ];
    readonly Label messageLabel = Text("");
    ClipPlayer pulse = null!;
    ClipPlayer ring = null!;

    protected override void Build()
    {
        Gap = PageGap;
        var area = new Shape(TapArea, TapArea, Theme.Go, Shape.Round) { Shadows = [Theme.Cards.Shadow] }.With(
            new Icon("tap", HandIcon)
        );
        var wave = new Shape(TapArea, TapArea, null, Shape.Round) { Stroke = new(10, Theme.Pink), Alpha = 0 };
        pulse = area.Object.Add<ClipPlayer>();
        pulse.Add(new Clip(TickClip, 0.35).Scale(area, 1.07f, 1, Ease.OutCubic));
        ring = wave.Object.Add<ClipPlayer>();
        ring.Add(new Clip(TapClip, 0.4).Scale(wave, 1, 1.16f, Ease.OutCubic).Fade(wave, 0.9f, 0, Ease.OutQuad));
        area.Object.Need<Trigger>().Pressed.Add(() => Tap(Touches.Current?.MovedAt ?? Clock.FrameStart));
        this.With(
            Row(MarkGap, [.. marks.Select(static mark => Stack(mark.Dot, mark.Checked).Sized(Mark, Mark))]),
            Stack(wave, area).Sized(TapArea, TapArea),
            messageLabel
        );
    }

    void ShowMarks()
    {
        foreach (var (index, (dot, check)) in marks.Index())
        {
            dot.SetActive(index >= diffs.Count);
            check.SetActive(index < diffs.Count);
        }
    }
}

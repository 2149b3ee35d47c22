/*
 * Builds the tapping page: a row of marks, a round tap area with a ring for feedback, and a
 * message. Tick pulses the area through tickAnimation, while Tap plays the ring through
 * tapAnimation for accepted taps only. ShowMarks derives the marks from the number of entries in
 * diffs, so it has to run after each change of that list.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class CalibrationPage
{
    const float TapAreaSize = 360;
    const float MarkSize = 56;
    const float MarkGap = 28;
    const float DotSize = 24;
    const float CheckIconSize = 34;
    const float PageGap = 26;
    const float HandIconSize = 150;
    const string TickClip = "Tick";
    const string TapClip = "Tap";

    /// <summary>
    /// Each mark is a pair of shapes in the same place, of which ShowMarks activates exactly one.
    /// </summary>
    readonly (Shape Dot, Shape Checked)[] marks =
    [
        .. Enumerable
            .Range(0, kMarkCount)
            .Select(static _ =>
                (
                    new Shape(DotSize, DotSize, Theme.Controls.SwitchOffColor, Shape.Round),
                    new Shape(MarkSize, MarkSize, Theme.SuccessColor, Shape.Round).With(
                        new Icon("check", CheckIconSize)
                    )
                )
            ),
    ];
    readonly Label messageLabel = Text("");
    AnimationPlayer tickAnimation = null!;
    AnimationPlayer tapAnimation = null!;

    protected override void Build()
    {
        Gap = PageGap;
        var area = new Shape(TapAreaSize, TapAreaSize, Theme.PrimaryGradient, Shape.Round)
        {
            Shadows = [Theme.Cards.Shadow],
        }.With(new Icon("tap", HandIconSize));
        // Starts transparent, so the ring stays hidden until the first accepted tap. It then grows
        // from 360 to about 418 while fading out.
        var wave = new Shape(TapAreaSize, TapAreaSize, null, Shape.Round) { Stroke = new(10, Theme.Pink), Alpha = 0 };
        tickAnimation = area.Object.Add<AnimationPlayer>();
        // The pulse lasts 0.35 seconds, so it is over well before the next tick, one second later.
        tickAnimation.Add(new Clip(TickClip, 0.35).Scale(area, 1.07f, 1, Ease.OutCubic));
        tapAnimation = wave.Object.Add<AnimationPlayer>();
        tapAnimation.Add(new Clip(TapClip, 0.4).Scale(wave, 1, 1.16f, Ease.OutCubic).Fade(wave, 0.9f, 0, Ease.OutQuad));
        // Passes the time of the touch instead of the time of handling, because a frame of delay,
        // about 17 ms at 60 frames per second, would end up in the measured value.
        area.Object.GetOrAdd<Trigger>().Pressed.Add(() => Tap(Touches.Current?.MovedAt ?? Clock.FrameStartTime));
        this.With(
            Row(MarkGap, [.. marks.Select(static mark => Stack(mark.Dot, mark.Checked).Sized(MarkSize, MarkSize))]),
            Stack(wave, area).Sized(TapAreaSize, TapAreaSize),
            messageLabel
        );
    }

    void ShowMarks()
    {
        // With two taps in diffs, marks 0 and 1 show the check and marks 2 to 4 the dot.
        foreach (var (index, (dot, check)) in marks.Index())
        {
            dot.SetActive(index >= diffs.Count);
            check.SetActive(index < diffs.Count);
        }
    }
}

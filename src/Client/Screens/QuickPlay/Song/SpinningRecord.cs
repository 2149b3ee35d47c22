/*
 * Paints a dark disc with grooves, two reflections and a pink label, one layer over the other,
 * while Frame turns the finished drawing by setting only the angle of its object.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A record that spins behind the cover of a song while its preview plays.</summary>
sealed class SpinningRecord : CachedDrawing
{
    const float DegreesPerSecond = 200;
    const float GrooveStep = 6;
    const float LabelFraction = 0.34f;

    static readonly SKColor discColor = Theme.Rgb(0x1b1038);
    static readonly SKColor grooveColor = Theme.Rgb(0x2f2159);

    public SpinningRecord(float size) => SetSize(size, size);

    /// <summary>
    /// The remainder keeps the angle above -360 however long the clock runs: -200 after 1 s, and
    /// -400 % 360 = -40 after 2 s.
    /// </summary>
    protected override void Frame() =>
        Object.EulerAngles = new(0, 0, (float)(-Clock.UnscaledTime * DegreesPerSecond % 360));

    protected override void Draw(SKCanvas canvas)
    {
        float center = Width / 2;
        using var paint = new SKPaint { IsAntialias = true, Color = discColor };
        canvas.DrawCircle(center, center, center, paint);
        paint.IsStroke = true;
        paint.StrokeWidth = GrooveStep / 3;
        paint.Color = grooveColor;
        // Grooves fill the ring between label and rim. With a size of 200, the label ends at 34
        // and the radii run from 40 to 94, which makes 10 grooves.
        for (float radius = center * LabelFraction + GrooveStep; radius < center - GrooveStep / 2; radius += GrooveStep)
            canvas.DrawCircle(center, center, radius, paint);

        // Without these two reflections, the rotation would not be visible.
        paint.IsStroke = false;
        // The two peaks lie at 0.12 and 0.62 of the circle, half a turn apart, with an alpha of
        // 0x38, about 22 %.
        using var reflection = SKShader.CreateSweepGradient(
            new(center, center),
            [Theme.White(0), Theme.White(0x38), Theme.White(0), Theme.White(0), Theme.White(0x38), Theme.White(0)],
            [0.05f, 0.12f, 0.2f, 0.55f, 0.62f, 0.7f]
        );
        paint.Color = SKColors.White;
        paint.Shader = reflection;
        canvas.DrawCircle(center, center, center, paint);

        // A shader takes the place of the paint's color, so the label would not become pink with
        // it.
        paint.Shader = null;
        paint.Color = Theme.Pink;
        canvas.DrawCircle(center, center, center * LabelFraction, paint);
    }
}

/*
 * Draws a grooved disc with two beams of light and a pink label in the middle, and turns it by
 * deriving the angle of its object from the clock in each Frame, without painting anything there.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The disc that turns behind a song's jacket while its preview plays.</summary>
sealed class TurningRecord : KeptDrawing
{
    const float DegreesPerSecond = 200;
    const float GrooveStep = 6;
    const float LabelShare = 0.34f;

    static readonly SKColor dark = Theme.Rgb(0x1b1038);
    static readonly SKColor groove = Theme.Rgb(0x2f2159);

    public TurningRecord(float size) => SetSize(size, size);

    /// <summary>
    /// The angle depends on the time alone, not on the previous frame, so uneven frames do not
    /// change the speed. After 3 s it is -600 % 360 = -240.
    /// </summary>
    protected override void Frame() => Object.Angles = new(0, 0, (float)(-Clock.UnscaledTime * DegreesPerSecond % 360));

    protected override void Draw(SKCanvas canvas)
    {
        float middle = Width / 2;
        using var paint = new SKPaint { IsAntialias = true, Color = dark };
        canvas.DrawCircle(middle, middle, middle, paint);
        (paint.IsStroke, paint.StrokeWidth, paint.Color) = (true, GrooveStep / 3, groove);
        // The first groove keeps one step away from the label, the last at least half a step from
        // the rim. With a size of 400, the radii run from 74 to 194.
        for (float radius = middle * LabelShare + GrooveStep; radius < middle - GrooveStep / 2; radius += GrooveStep)
            canvas.DrawCircle(middle, middle, radius, paint);

        // Two beams of light show that it turns.
        paint.IsStroke = false;
        using var light = SKShader.CreateSweepGradient(
            new(middle, middle),
            [Theme.White(0), Theme.White(0x38), Theme.White(0), Theme.White(0), Theme.White(0x38), Theme.White(0)],
            [0.05f, 0.12f, 0.2f, 0.55f, 0.62f, 0.7f]
        );
        (paint.Color, paint.Shader) = (SKColors.White, light);
        // Opaque white leaves the gradient as it is; a lower alpha would dim the beams.
        canvas.DrawCircle(middle, middle, middle, paint);
        (paint.Shader, paint.Color) = (null, Theme.Pink);
        // Drawn last, so that the label covers the beams in the inner 34 % of the radius.
        canvas.DrawCircle(middle, middle, middle * LabelShare, paint);
    }
}

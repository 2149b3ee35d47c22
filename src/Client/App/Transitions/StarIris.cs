using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Covers the window with a night sky that has a hole in the shape of a star.</summary>
public sealed class StarIris : Widget
{
    static readonly SKPath unitStar = SKPath.ParseSvgPathData(
        "M0 -1 L0.3 -0.42 L0.95 -0.31 L0.49 0.16 L0.59 0.81 L0 0.52 L-0.59 0.81 L-0.49 0.16 L-0.95 -0.31 L-0.3 -0.42 Z"
    );
    static readonly SKPaint paint = new() { IsAntialias = true, IsDither = true };
    static readonly SKPaint outlinePaint = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeJoin = SKStrokeJoin.Round,
        Color = Theme.Pink,
    };

    // The star in its current size and angle.
    readonly SKPath scaledStar = new();
    SKShader? sky;
    SKRect skyBounds;

    /// <summary>Distance from the center of the star to its points.</summary>
    public float HoleRadius { get; set; }

    /// <summary>Rotation of the star in degrees.</summary>
    public float RotationDegrees { get; set; }

    /// <summary>A size at which the hole is larger than the window.</summary>
    public static float MaxHoleRadius
    {
        get
        {
            float diagonal = MathF.Sqrt(
                Screen.VisibleWidth * Screen.VisibleWidth + Screen.VisibleHeight * Screen.VisibleHeight
            );
            // The inner corners of the star are about half as far from its center as its points.
            return diagonal / 2 / 0.5f;
        }
    }

    protected override void Created() => FitToWindow();

    protected override void LateFrame() => FitToWindow();

    protected override void Destroyed()
    {
        sky?.Dispose();
        scaledStar.Dispose();
    }

    protected override void Paint(SKCanvas canvas)
    {
        if (skyBounds != PaintBounds)
        {
            sky?.Dispose();
            sky = Theme.Sky.Cover.CreateShader(PaintBounds);
            skyBounds = PaintBounds;
        }
        paint.Shader = sky;
        paint.Color = PaintColor;
        if (HoleRadius <= 1)
        {
            canvas.DrawRect(PaintBounds, paint);
            return;
        }
        unitStar.Transform(
            SKMatrix.CreateScale(HoleRadius, HoleRadius).PostConcat(SKMatrix.CreateRotationDegrees(RotationDegrees)),
            scaledStar
        );
        scaledStar.FillType = SKPathFillType.InverseWinding;
        canvas.DrawPath(scaledStar, paint);
        scaledStar.FillType = SKPathFillType.Winding;
        outlinePaint.StrokeWidth = HoleRadius * 0.04f;
        canvas.DrawPath(scaledStar, outlinePaint);
    }

    void FitToWindow() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}

using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A night sky over the whole window with a hole in the shape of a star.</summary>
public sealed class StarIris : Widget
{
    static readonly SKPath star = SKPath.ParseSvgPathData(
        "M0 -1 L0.3 -0.42 L0.95 -0.31 L0.49 0.16 L0.59 0.81 L0 0.52 L-0.59 0.81 L-0.49 0.16 L-0.95 -0.31 L-0.3 -0.42 Z"
    );
    static readonly SKPaint paint = new() { IsAntialias = true, IsDither = true };
    static readonly SKPaint line = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeJoin = SKStrokeJoin.Round,
        Color = Theme.Pink,
    };

    readonly SKPath around = new(); // all but the star
    SKShader? sky;
    SKRect skyOver;

    /// <summary>How far the star's points reach from the middle.</summary>
    public float Hole { get; set; }

    /// <summary>Turns the star, in degrees.</summary>
    public float Turn { get; set; }

    /// <summary>A hole of this size shows the whole window.</summary>
    public static float WholeWindow =>
        MathF.Sqrt(Screen.VisibleWidth * Screen.VisibleWidth + Screen.VisibleHeight * Screen.VisibleHeight) / 2 / 0.5f;

    protected override void Created() => Fit();

    protected override void LateFrame() => Fit();

    protected override void Destroyed()
    {
        sky?.Dispose();
        around.Dispose();
    }

    protected override void Paint(SKCanvas canvas)
    {
        if (skyOver != Box)
        {
            sky?.Dispose();
            (sky, skyOver) = (Theme.Sky.Cover.Over(Box), Box);
        }
        paint.Shader = sky;
        paint.Color = Shade;
        if (Hole <= 1)
        {
            canvas.DrawRect(Box, paint);
            return;
        }
        star.Transform(SKMatrix.CreateScale(Hole, Hole).PostConcat(SKMatrix.CreateRotationDegrees(Turn)), around);
        around.FillType = SKPathFillType.InverseWinding;
        canvas.DrawPath(around, paint);
        around.FillType = SKPathFillType.Winding;
        line.StrokeWidth = Hole * 0.04f;
        canvas.DrawPath(around, line);
    }

    void Fit() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);
}

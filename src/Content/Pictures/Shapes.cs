using Orrik.Host;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>The words that every picture is drawn with. Paths are written as in SVG, y grows downwards.</summary>
public static class Shapes
{
    /// <summary>A filled path; its holes are even-odd where asked for.</summary>
    public static Shape Fill(string path, Ink ink, double opacity = 1) =>
        Fill(SKPath.ParseSvgPathData(path), ink, opacity);

    public static Shape Fill(SKPath path, Ink ink, double opacity = 1) =>
        new(canvas =>
        {
            using var paint = Paint(ink, opacity);
            canvas.DrawPath(path, paint);
        });

    /// <summary>A line with round corners, and round ends unless told.</summary>
    public static Shape Line(
        string path,
        Ink ink,
        double width,
        double opacity = 1,
        SKStrokeCap end = SKStrokeCap.Round
    ) => Line(SKPath.ParseSvgPathData(path), ink, width, opacity, end);

    public static Shape Line(
        SKPath path,
        Ink ink,
        double width,
        double opacity = 1,
        SKStrokeCap end = SKStrokeCap.Round
    ) =>
        new(canvas =>
        {
            using var paint = Paint(ink, opacity);
            (paint.Style, paint.StrokeWidth, paint.StrokeCap, paint.StrokeJoin) = (
                SKPaintStyle.Stroke,
                (float)width,
                end,
                SKStrokeJoin.Round
            );
            canvas.DrawPath(path, paint);
        });

    public static Shape Oval(double x, double y, double rx, double ry, Ink ink, double opacity = 1) =>
        new(canvas =>
        {
            using var paint = Paint(ink, opacity);
            canvas.DrawOval((float)x, (float)y, (float)rx, (float)ry, paint);
        });

    public static Shape Circle(double x, double y, double r, Ink ink, double opacity = 1) =>
        Oval(x, y, r, r, ink, opacity);

    public static Shape Ring(double x, double y, double rx, double ry, Ink ink, double width, double opacity = 1) =>
        new(canvas =>
        {
            using var paint = Paint(ink, opacity);
            (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, (float)width);
            canvas.DrawOval((float)x, (float)y, (float)rx, (float)ry, paint);
        });

    public static Shape Box(
        double x,
        double y,
        double width,
        double height,
        double radius,
        Ink ink,
        double opacity = 1
    ) =>
        new(canvas =>
        {
            using var paint = Paint(ink, opacity);
            canvas.DrawRoundRect((float)x, (float)y, (float)width, (float)height, (float)radius, (float)radius, paint);
        });

    /// <summary>The shape drawn in a moved, turned or scaled box; the first step is the outermost.</summary>
    public static Shape Move(Shape shape, params SKMatrix[] steps) =>
        new(canvas =>
        {
            canvas.Save();
            foreach (var step in steps)
                canvas.Concat(step);
            shape.Paint(canvas);
            canvas.Restore();
        });

    public static SKMatrix At(double x, double y) => SKMatrix.CreateTranslation((float)x, (float)y);

    public static SKMatrix Turn(double degrees, double x = 0, double y = 0) =>
        SKMatrix.CreateRotationDegrees((float)degrees, (float)x, (float)y);

    public static SKMatrix Scale(double x, double y) => SKMatrix.CreateScale((float)x, (float)y);

    public static SKMatrix Scale(double size) => Scale(size, size);

    /// <summary>The part of a shape that lies inside a path.</summary>
    public static Shape Inside(string path, Shape shape)
    {
        var edge = SKPath.ParseSvgPathData(path);
        return new(canvas =>
        {
            canvas.Save();
            canvas.ClipPath(edge, antialias: true);
            shape.Paint(canvas);
            canvas.Restore();
        });
    }

    /// <summary>
    /// The shape as one layer: its parts don't shine through each other, and it may add its light to what lies below.
    /// </summary>
    public static Shape Layer(
        Shape shape,
        double opacity = 1,
        SKBlendMode blend = SKBlendMode.SrcOver,
        SKImageFilter? filter = null
    ) =>
        new(canvas =>
        {
            using var paint = new SKPaint
            {
                Color = SKColors.White.WithAlpha(Byte(opacity * 255)),
                BlendMode = blend,
                ImageFilter = filter,
            };
            canvas.SaveLayer(paint);
            shape.Paint(canvas);
            canvas.Restore();
        });

    /// <summary>The shape with an even rim around it, as on a sticker.</summary>
    public static Shape Rim(Shape shape, double width, SKColor color)
    {
        const int steps = 24;
        var around = Enumerable
            .Range(0, steps)
            .Select(i => i * Math.Tau / steps)
            .Select(turn =>
                SKImageFilter.CreateOffset((float)(width * Math.Cos(turn)), (float)(width * Math.Sin(turn)))
            );
        var flat = SKImageFilter.CreateColorFilter(
            SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn),
            SKImageFilter.CreateMerge([.. around])
        );
        return Layer(shape, filter: flat) + shape;
    }

    /// <summary>The shape's own shadow, soft and a little lower, below it.</summary>
    public static Shape Shadow(Shape shape, double lower, double blur, SKColor color) =>
        Layer(shape, filter: SKImageFilter.CreateDropShadowOnly(0, (float)lower, (float)blur, (float)blur, color))
        + shape;

    /// <summary>The shape without hard edges, as light is.</summary>
    public static Shape Soft(Shape shape, double blur, SKBlendMode blend = SKBlendMode.SrcOver) =>
        Layer(shape, blend: blend, filter: SKImageFilter.CreateBlur((float)blur, (float)blur));

    /// <summary>The shape as light that is added to what lies below.</summary>
    public static Shape Glow(Shape shape) => Layer(shape, blend: SKBlendMode.Screen);

    public static Shape Times(int count, Func<int, Shape> shape) => Shape.All(Enumerable.Range(0, count).Select(shape));

    /// <summary>Colours spread evenly from one height to another.</summary>
    public static Ink Down(double top, double bottom, params SKColor[] colors) => Across(0, top, 0, bottom, colors);

    /// <summary>Colours from one height to another, with their places from 0 to 1.</summary>
    public static Ink Down(double top, double bottom, params (double At, SKColor Color)[] stops) =>
        SKShader.CreateLinearGradient(
            new(0, (float)top),
            new(0, (float)bottom),
            [.. stops.Select(s => s.Color)],
            [.. stops.Select(s => (float)s.At)],
            SKShaderTileMode.Clamp
        );

    public static Ink Across(double x0, double y0, double x1, double y1, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(
            new((float)x0, (float)y0),
            new((float)x1, (float)y1),
            colors,
            SKShaderTileMode.Clamp
        );

    /// <summary>Light that spreads from a middle: colours with their places from 0 to 1.</summary>
    public static Ink Around(double x, double y, double r, params (double At, SKColor Color)[] stops) =>
        SKShader.CreateRadialGradient(
            new((float)x, (float)y),
            (float)r,
            [.. stops.Select(s => s.Color)],
            [.. stops.Select(s => (float)s.At)],
            SKShaderTileMode.Clamp
        );

    /// <summary>A glint with four points.</summary>
    public static Shape Sparkle(double x, double y, double r, Ink ink, double opacity = 1) =>
        Move(
            Fill("M0 -10 Q1.6 -1.6 10 0 Q1.6 1.6 0 10 Q-1.6 1.6 -10 0 Q-1.6 -1.6 0 -10 Z", ink, opacity),
            At(x, y),
            Scale(r / 10)
        );

    /// <summary>A star with five points.</summary>
    public static Shape Star(double x, double y, double r, Ink ink, double opacity = 1) =>
        Move(Fill(StarPath, ink, opacity), At(x, y), Scale(r / 10));

    public const string StarPath =
        "M0 -10 L2.94 -4.05 L9.51 -3.09 L4.76 1.55 L5.88 8.09 L0 5 L-5.88 8.09 L-4.76 1.55 L-9.51 -3.09 L-2.94 -4.05 Z";

    /// <summary>One of the game's icons around a middle.</summary>
    public static Shape Icon(string name, double x, double y, double size, Ink ink, double opacity = 1)
    {
        var path = Icons.Find(name) ?? throw new InvalidDataException($"There is no icon '{name}'.");
        return Move(Fill(path, ink, opacity), At(x - size / 2, y - size / 2), Scale(size / Icons.Size));
    }

    /// <summary>Path data with numbers written in, the same in every country.</summary>
    public static string D(FormattableString data) => FormattableString.Invariant(data);

    static SKPaint Paint(Ink ink, double opacity) =>
        new()
        {
            IsAntialias = true,
            IsDither = ink.Shader != null, // or a night sky shows bands
            Shader = ink.Shader,
            Color = ink.Color.WithAlpha(Byte(ink.Color.Alpha * opacity)),
        };

    static byte Byte(double value) => (byte)Math.Round(value);
}

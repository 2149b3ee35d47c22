using Orrik.Host;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>The words that every picture is drawn with. Paths are written as in SVG, y grows downwards.</summary>
public static class Shapes
{
    /// <summary>A filled path; its holes are even-odd where asked for.</summary>
    public static Shape Fill(string path, Brush brush, double opacity = 1) =>
        Fill(SKPath.ParseSvgPathData(path), brush, opacity);

    public static Shape Fill(SKPath path, Brush brush, double opacity = 1) =>
        new(canvas =>
        {
            using var paint = CreatePaint(brush, opacity);
            canvas.DrawPath(path, paint);
        });

    /// <summary>A line with round corners, and round ends unless told.</summary>
    public static Shape Line(
        string path,
        Brush brush,
        double width,
        double opacity = 1,
        SKStrokeCap end = SKStrokeCap.Round
    ) => Line(SKPath.ParseSvgPathData(path), brush, width, opacity, end);

    public static Shape Line(
        SKPath path,
        Brush brush,
        double width,
        double opacity = 1,
        SKStrokeCap end = SKStrokeCap.Round
    ) =>
        new(canvas =>
        {
            using var paint = CreatePaint(brush, opacity);
            (paint.Style, paint.StrokeWidth, paint.StrokeCap, paint.StrokeJoin) = (
                SKPaintStyle.Stroke,
                (float)width,
                end,
                SKStrokeJoin.Round
            );
            canvas.DrawPath(path, paint);
        });

    public static Shape Oval(double x, double y, double radiusX, double radiusY, Brush brush, double opacity = 1) =>
        new(canvas =>
        {
            using var paint = CreatePaint(brush, opacity);
            canvas.DrawOval((float)x, (float)y, (float)radiusX, (float)radiusY, paint);
        });

    public static Shape Circle(double x, double y, double radius, Brush brush, double opacity = 1) =>
        Oval(x, y, radius, radius, brush, opacity);

    public static Shape Ring(
        double x,
        double y,
        double radiusX,
        double radiusY,
        Brush brush,
        double width,
        double opacity = 1
    ) =>
        new(canvas =>
        {
            using var paint = CreatePaint(brush, opacity);
            (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, (float)width);
            canvas.DrawOval((float)x, (float)y, (float)radiusX, (float)radiusY, paint);
        });

    public static Shape Box(
        double x,
        double y,
        double width,
        double height,
        double radius,
        Brush brush,
        double opacity = 1
    ) =>
        new(canvas =>
        {
            using var paint = CreatePaint(brush, opacity);
            canvas.DrawRoundRect((float)x, (float)y, (float)width, (float)height, (float)radius, (float)radius, paint);
        });

    /// <summary>The shape drawn in a moved, turned or scaled box; the first step is the outermost.</summary>
    public static Shape Transform(Shape shape, params SKMatrix[] transformations) =>
        new(canvas =>
        {
            canvas.Save();
            foreach (var transformation in transformations)
                canvas.Concat(transformation);
            shape.Paint(canvas);
            canvas.Restore();
        });

    public static SKMatrix Translate(double x, double y) => SKMatrix.CreateTranslation((float)x, (float)y);

    public static SKMatrix Rotate(double degrees, double x = 0, double y = 0) =>
        SKMatrix.CreateRotationDegrees((float)degrees, (float)x, (float)y);

    public static SKMatrix Scale(double x, double y) => SKMatrix.CreateScale((float)x, (float)y);

    public static SKMatrix Scale(double size) => Scale(size, size);

    /// <summary>The part of a shape that lies inside a path.</summary>
    public static Shape Clip(string path, Shape shape)
    {
        var clipPath = SKPath.ParseSvgPathData(path);
        return new(canvas =>
        {
            canvas.Save();
            canvas.ClipPath(clipPath, antialias: true);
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
                Color = SKColors.White.WithAlpha(ToByte(opacity * 255)),
                BlendMode = blend,
                ImageFilter = filter,
            };
            canvas.SaveLayer(paint);
            shape.Paint(canvas);
            canvas.Restore();
        });

    /// <summary>The shape with an even rim around it, as on a sticker.</summary>
    public static Shape Outline(Shape shape, double width, SKColor color)
    {
        const int copyCount = 24;
        var copies = Enumerable
            .Range(0, copyCount)
            .Select(i => i * Math.Tau / copyCount)
            .Select(angle =>
                SKImageFilter.CreateOffset((float)(width * Math.Cos(angle)), (float)(width * Math.Sin(angle)))
            );
        var outline = SKImageFilter.CreateColorFilter(
            SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn),
            SKImageFilter.CreateMerge([.. copies])
        );
        return Layer(shape, filter: outline) + shape;
    }

    /// <summary>The shape's own shadow, soft and a little lower, below it.</summary>
    public static Shape Shadow(Shape shape, double offsetY, double blur, SKColor color) =>
        Layer(shape, filter: SKImageFilter.CreateDropShadowOnly(0, (float)offsetY, (float)blur, (float)blur, color))
        + shape;

    /// <summary>The shape without hard edges, as light is.</summary>
    public static Shape Soft(Shape shape, double radius, SKBlendMode blend = SKBlendMode.SrcOver) =>
        Layer(shape, blend: blend, filter: SKImageFilter.CreateBlur((float)radius, (float)radius));

    /// <summary>The shape as light that is added to what lies below.</summary>
    public static Shape Glow(Shape shape) => Layer(shape, blend: SKBlendMode.Screen);

    public static Shape Times(int count, Func<int, Shape> createShape) =>
        Shape.All(Enumerable.Range(0, count).Select(createShape));

    /// <summary>Colours spread evenly from one height to another.</summary>
    public static Brush VerticalGradient(double top, double bottom, params SKColor[] colors) =>
        LinearGradient(0, top, 0, bottom, colors);

    /// <summary>Colours from one height to another, with their places from 0 to 1.</summary>
    public static Brush VerticalGradient(double top, double bottom, params (double At, SKColor Color)[] stops) =>
        SKShader.CreateLinearGradient(
            new(0, (float)top),
            new(0, (float)bottom),
            [.. stops.Select(stop => stop.Color)],
            [.. stops.Select(stop => (float)stop.At)],
            SKShaderTileMode.Clamp
        );

    public static Brush LinearGradient(
        double startX,
        double startY,
        double endX,
        double endY,
        params SKColor[] colors
    ) =>
        SKShader.CreateLinearGradient(
            new((float)startX, (float)startY),
            new((float)endX, (float)endY),
            colors,
            SKShaderTileMode.Clamp
        );

    /// <summary>Light that spreads from a middle: colours with their places from 0 to 1.</summary>
    public static Brush RadialGradient(double x, double y, double radius, params (double At, SKColor Color)[] stops) =>
        SKShader.CreateRadialGradient(
            new((float)x, (float)y),
            (float)radius,
            [.. stops.Select(stop => stop.Color)],
            [.. stops.Select(stop => (float)stop.At)],
            SKShaderTileMode.Clamp
        );

    /// <summary>A glint with four points.</summary>
    public static Shape Sparkle(double x, double y, double radius, Brush brush, double opacity = 1) =>
        Transform(
            Fill("M0 -10 Q1.6 -1.6 10 0 Q1.6 1.6 0 10 Q-1.6 1.6 -10 0 Q-1.6 -1.6 0 -10 Z", brush, opacity),
            Translate(x, y),
            Scale(radius / 10)
        );

    /// <summary>A star with five points.</summary>
    public static Shape Star(double x, double y, double radius, Brush brush, double opacity = 1) =>
        Transform(Fill(StarPath, brush, opacity), Translate(x, y), Scale(radius / 10));

    public const string StarPath =
        "M0 -10 L2.94 -4.05 L9.51 -3.09 L4.76 1.55 L5.88 8.09 L0 5 L-5.88 8.09 L-4.76 1.55 L-9.51 -3.09 L-2.94 -4.05 Z";

    /// <summary>One of the game's icons around a middle.</summary>
    public static Shape Icon(string name, double x, double y, double size, Brush brush, double opacity = 1)
    {
        var path = Icons.Find(name) ?? throw new InvalidDataException($"There is no icon '{name}'.");
        return Transform(Fill(path, brush, opacity), Translate(x - size / 2, y - size / 2), Scale(size / Icons.Size));
    }

    /// <summary>Path data with numbers written in, the same in every country.</summary>
    public static string PathData(FormattableString data) => FormattableString.Invariant(data);

    static SKPaint CreatePaint(Brush brush, double opacity) =>
        new()
        {
            IsAntialias = true,
            IsDither = brush.Shader != null, // or a night sky shows bands
            Shader = brush.Shader,
            Color = brush.Color.WithAlpha(ToByte(brush.Color.Alpha * opacity)),
        };

    static byte ToByte(double value) => (byte)Math.Round(value);
}

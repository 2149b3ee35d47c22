using Orrik.Host;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>
/// Basic shapes, transformations and effects, from which all pictures are built. Paths are written as in SVG. Y
/// increases downwards.
/// </summary>
public static class Shapes
{
    /// <summary>Returns a filled path.</summary>
    public static Shape Fill(string path, Brush brush, double opacity = 1) =>
        Fill(SKPath.ParseSvgPathData(path), brush, opacity);

    public static Shape Fill(SKPath path, Brush brush, double opacity = 1) =>
        new(canvas =>
        {
            using var paint = CreatePaint(brush, opacity);
            canvas.DrawPath(path, paint);
        });

    /// <summary>Returns a path as a line with round corners.</summary>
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
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = (float)width;
            paint.StrokeCap = end;
            paint.StrokeJoin = SKStrokeJoin.Round;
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
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = (float)width;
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

    /// <summary>
    /// Returns a shape with transformations applied to it. The last one is applied first, as with nested elements in
    /// SVG.
    /// </summary>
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

    /// <summary>Returns the part of a shape that lies inside a path.</summary>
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
    /// Returns a shape that is drawn on a layer of its own, to which opacity, blend mode and filter are then applied as
    /// a whole.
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

    /// <summary>Returns a shape with an outline of constant width, like a sticker.</summary>
    public static Shape Outline(Shape shape, double width, SKColor color)
    {
        // The outline consists of copies of the shape in one color, which are moved in all directions. With fewer
        // copies, the outlines of large icons would be jagged.
        const int copyCount = 60;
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

    /// <summary>Returns a shape with a soft shadow below it.</summary>
    public static Shape Shadow(Shape shape, double offsetY, double blur, SKColor color) =>
        Layer(shape, filter: SKImageFilter.CreateDropShadowOnly(0, (float)offsetY, (float)blur, (float)blur, color))
        + shape;

    /// <summary>Returns a blurred shape.</summary>
    public static Shape Blur(Shape shape, double radius, SKBlendMode blend = SKBlendMode.SrcOver) =>
        Layer(shape, blend: blend, filter: SKImageFilter.CreateBlur((float)radius, (float)radius));

    /// <summary>Returns a shape that brightens what lies below it.</summary>
    public static Shape Glow(Shape shape) => Layer(shape, blend: SKBlendMode.Screen);

    /// <summary>Returns several shapes over each other, created from their indices, which start at 0.</summary>
    public static Shape Repeat(int count, Func<int, Shape> createShape) =>
        Shape.All(Enumerable.Range(0, count).Select(createShape));

    /// <summary>Returns a vertical gradient with evenly spaced colors.</summary>
    public static Brush VerticalGradient(double top, double bottom, params SKColor[] colors) =>
        LinearGradient(0, top, 0, bottom, colors);

    /// <summary>Returns a vertical gradient. The positions of its colors go from 0 to 1.</summary>
    public static Brush VerticalGradient(double top, double bottom, params (double Position, SKColor Color)[] stops) =>
        SKShader.CreateLinearGradient(
            new(0, (float)top),
            new(0, (float)bottom),
            [.. stops.Select(static stop => stop.Color)],
            [.. stops.Select(static stop => (float)stop.Position)],
            SKShaderTileMode.Clamp
        );

    /// <summary>Returns a gradient between two points, with evenly spaced colors.</summary>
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

    /// <summary>Returns a radial gradient. The positions of its colors go from 0 (the center) to 1.</summary>
    public static Brush RadialGradient(
        double x,
        double y,
        double radius,
        params (double Position, SKColor Color)[] stops
    ) =>
        SKShader.CreateRadialGradient(
            new((float)x, (float)y),
            (float)radius,
            [.. stops.Select(static stop => stop.Color)],
            [.. stops.Select(static stop => (float)stop.Position)],
            SKShaderTileMode.Clamp
        );

    /// <summary>Returns a glint in the form of a narrow star with four points.</summary>
    public static Shape Sparkle(double x, double y, double radius, Brush brush, double opacity = 1) =>
        Transform(
            Fill("M0 -10 Q1.6 -1.6 10 0 Q1.6 1.6 0 10 Q-1.6 1.6 -10 0 Q-1.6 -1.6 0 -10 Z", brush, opacity),
            Translate(x, y),
            Scale(radius / 10)
        );

    /// <summary>Returns a star with five points.</summary>
    public static Shape Star(double x, double y, double radius, Brush brush, double opacity = 1) =>
        Transform(Fill(StarPath, brush, opacity), Translate(x, y), Scale(radius / 10));

    /// <summary>A star with five points around the origin. Its radius is 10.</summary>
    public const string StarPath =
        "M0 -10 L2.94 -4.05 L9.51 -3.09 L4.76 1.55 L5.88 8.09 L0 5 L-5.88 8.09 L-4.76 1.55 L-9.51 -3.09 L-2.94 -4.05 Z";

    /// <summary>Returns one of the game's icons, centered on a point.</summary>
    public static Shape Icon(string name, double x, double y, double size, Brush brush, double opacity = 1)
    {
        var path =
            Icons.Find(name)
            ?? throw new InvalidDataException($"There is no icon '{name}'. The class Icons lists all names.");
        return Transform(Fill(path, brush, opacity), Translate(x - size / 2, y - size / 2), Scale(size / Icons.Size));
    }

    /// <summary>
    /// Formats the data of a path. Decimal numbers always get a point, whatever the language of the system.
    /// </summary>
    public static string PathData(FormattableString data) => FormattableString.Invariant(data);

    static SKPaint CreatePaint(Brush brush, double opacity) =>
        new()
        {
            IsAntialias = true,
            IsDither = brush.Shader != null, // Otherwise dark gradients show visible bands.
            Shader = brush.Shader,
            Color = brush.Color.WithAlpha(ToByte(brush.Color.Alpha * opacity)),
        };

    static byte ToByte(double value) => (byte)Math.Round(value);
}

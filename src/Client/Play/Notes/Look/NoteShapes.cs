using SkiaSharp;

namespace Velmora;

/// <summary>
/// The shapes of notes and of the symbols on them. On a gear with six lanes, a lane is one unit wide. The y axis points
/// up.
/// </summary>
public static class NoteShapes
{
    public static readonly SKPath Key = Capsule(Theme.Notes.HeadWidth, Theme.Notes.HeadHeight);
    public static readonly SKPath Left = RoundedPolygon(
        0.09f,
        (-0.56f, 0),
        (-0.2f, 0.34f),
        (0.46f, 0.34f),
        (0.28f, 0),
        (0.46f, -0.34f),
        (-0.2f, -0.34f)
    );
    public static readonly SKPath Up = RoundedPolygon(
        0.09f,
        (0, 0.48f),
        (0.46f, 0.13f),
        (0.46f, -0.38f),
        (0, -0.15f),
        (-0.46f, -0.38f),
        (-0.46f, 0.13f)
    );
    public static readonly SKPath SuperFlick = RoundedPolygon(
        0.1f,
        (-1.62f, 0),
        (-1.2f, 0.4f),
        (1.44f, 0.4f),
        (1.22f, 0),
        (1.44f, -0.4f),
        (-1.2f, -0.4f)
    );

    public static readonly SKPath TapIcon = Star(0.15f);
    public static readonly SKPath LongIcon = Capsule(0.34f, 0.1f);
    public static readonly SKPath SlideIcon = Join(Circle(0.075f, -0.17f), Circle(0.075f), Circle(0.075f, 0.17f));
    public static readonly SKPath VibratoIcon = CreateWave();
    public static readonly SKPath LeftIcon = Join(
        Chevron(-0.12f, 0.16f, 0.17f, 0.1f),
        Chevron(0.1f, 0.16f, 0.17f, 0.1f)
    );
    public static readonly SKPath UpIcon = Join(
        ChevronUp(0.2f, 0.12f, 0.18f, 0.09f),
        ChevronUp(0.01f, 0.12f, 0.18f, 0.09f)
    );
    public static readonly SKPath SuperFlickIcon = Join(
        Chevron(-0.72f, 0.17f, 0.21f, 0.15f),
        Chevron(-0.32f, 0.17f, 0.21f, 0.15f),
        Chevron(0.08f, 0.17f, 0.21f, 0.15f),
        Chevron(0.48f, 0.17f, 0.21f, 0.15f),
        Chevron(0.88f, 0.17f, 0.21f, 0.15f)
    );

    public static SKPath Capsule(float width, float height, float x = 0, float y = 0)
    {
        using var builder = new SKPathBuilder();
        float radius = Math.Min(width, height) / 2;
        builder.AddRoundRect(SKRect.Create(x - width / 2, y - height / 2, width, height), radius, radius);
        return builder.Detach();
    }

    public static SKPath Circle(float radius, float x = 0, float y = 0) => Capsule(2 * radius, 2 * radius, x, y);

    /// <summary>Creates a star with five points, one of which points up.</summary>
    public static SKPath Star(float radius, float x = 0, float y = 0)
    {
        var points = new (float, float)[10];
        for (int i = 0; i < points.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((90 + i * 36) * MathF.PI / 180);
            float distance = i % 2 == 0 ? radius : radius / 2;
            points[i] = (x + distance * cos, y + distance * sin);
        }
        return RoundedPolygon(radius * 0.12f, points);
    }

    /// <summary>Creates a chevron that points to the left.</summary>
    /// <param name="x">Left edge of the ends of its arms.</param>
    /// <param name="length">Distance from there to the tip.</param>
    /// <param name="halfHeight">Vertical distance from the tip to the end of each arm.</param>
    /// <param name="thickness">Horizontal thickness of the arms.</param>
    public static SKPath Chevron(float x, float length, float halfHeight, float thickness) =>
        RoundedPolygon(
            0.03f,
            (x - length, 0),
            (x, halfHeight),
            (x + thickness, halfHeight),
            (x + thickness - length, 0),
            (x + thickness, -halfHeight),
            (x, -halfHeight)
        );

    /// <summary>Creates a chevron that points up.</summary>
    /// <param name="y">Upper edge of the ends of its arms.</param>
    /// <param name="length">Distance from there to the tip.</param>
    /// <param name="halfWidth">Horizontal distance from the tip to the end of each arm.</param>
    /// <param name="thickness">Vertical thickness of the arms.</param>
    public static SKPath ChevronUp(float y, float length, float halfWidth, float thickness) =>
        RoundedPolygon(
            0.03f,
            (0, y + length),
            (halfWidth, y),
            (halfWidth, y - thickness),
            (0, y - thickness + length),
            (-halfWidth, y - thickness),
            (-halfWidth, y)
        );

    /// <summary>Creates a polygon with round corners.</summary>
    public static SKPath RoundedPolygon(float radius, params ReadOnlySpan<(float X, float Y)> corners)
    {
        using var builder = new SKPathBuilder();
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = ToPoint(corners[i]);
            var from = Toward(corner, ToPoint(corners[i == 0 ? ^1 : i - 1]));
            var to = Toward(corner, ToPoint(corners[(i + 1) % corners.Length]));
            if (i == 0)
                builder.MoveTo(from);
            else
                builder.LineTo(from);
            builder.QuadTo(corner, to);
        }
        builder.Close();
        return builder.Detach();

        SKPoint Toward(SKPoint from, SKPoint to)
        {
            var direction = to - from;
            float fraction = Math.Min(radius, direction.Length / 2) / direction.Length;
            return new(from.X + direction.X * fraction, from.Y + direction.Y * fraction);
        }

        static SKPoint ToPoint((float X, float Y) corner) => new(corner.X, corner.Y);
    }

    public static SKPath Join(params ReadOnlySpan<SKPath> parts)
    {
        using var builder = new SKPathBuilder();
        foreach (var part in parts)
            builder.AddPath(part);
        return builder.Detach();
    }

    static SKPath CreateWave()
    {
        const int steps = 40;
        const float width = 0.52f;
        const float thickness = 0.07f;
        var edge = new SKPoint[2 * steps + 2];
        for (int i = 0; i <= steps; i++)
        {
            float fraction = i / (float)steps;
            float y = 0.07f * MathF.Sin(fraction * 4 * MathF.PI);
            edge[i] = new(width * (fraction - 0.5f), y - thickness / 2);
            edge[^(i + 1)] = new(width * (fraction - 0.5f), y + thickness / 2);
        }
        using var builder = new SKPathBuilder();
        builder.AddPoly(edge, close: true);
        return builder.Detach();
    }
}

using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// Places people and mascots in pictures: the whole figure without a background, or the face as a square thumbnail.
/// </summary>
static class Portrait
{
    public const int ThumbnailSize = 256;
    public const int FullWidth = 800;
    public const int FullHeight = 1800;

    /// <summary>Fits a whole person into a picture.</summary>
    public static Shape DrawFigure(Shape figure) =>
        Transform(
            figure,
            Scale(FullWidth / Figure.FullArea.Width),
            Translate(-Figure.FullArea.Left, -Figure.FullArea.Top)
        );

    /// <summary>Places a mascot in a picture as large as those of people. It floats above its shadow.</summary>
    public static Shape DrawMascot(Shape mascot) =>
        Oval(400, 1668, 190, 30, Palette.Night, .16)
        + Transform(mascot, Translate(400, 1300), Scale(1.95), Translate(-200, -188));

    /// <summary>Draws a thumbnail with up to three people, the first in front.</summary>
    public static Shape DrawGroup(StarLook[] looks)
    {
        (double X, double Y, double Size)[] slots = [(128, 178, .5), (64, 84, .42), (194, 84, .42)];
        var faces = looks.Zip(slots, static (look, slot) => DrawFace(look, slot.X, slot.Y, slot.Size));
        return DrawRays(Palette.Violet) + Shape.All(faces.Reverse());

        static Shape DrawFace(StarLook look, double x, double y, double size)
        {
            var parts = Figure.DrawLayers(look with { LeftArm = "rest", RightArm = "rest" });
            var figure = Transform(
                parts.Hair + parts.Body + parts.Head,
                Translate(x, y),
                Scale(size),
                Translate(-200, -190)
            );
            return Outline(figure, 4, SKColors.White);
        }
    }

    /// <summary>Draws a thumbnail of a person's face in front of a background in the given color.</summary>
    public static Shape DrawThumbnail(StarLook look, SKColor color)
    {
        // Lower the arms, because a raised hand would reach into the picture.
        var parts = Figure.DrawLayers(look with { LeftArm = "rest", RightArm = "rest" });
        return DrawThumbnail(parts.Aura, parts.Hair + parts.Body + parts.Head, color);
    }

    /// <summary>Draws a thumbnail of a face with an outline and a shadow.</summary>
    /// <param name="behind">Drawn between the background and the face, without outline.</param>
    public static Shape DrawThumbnail(Shape behind, Shape face, SKColor color)
    {
        return DrawRays(color)
            + Place(behind)
            + Shadow(Outline(Place(face), 4, SKColors.White), 5, 6, Darken(color, .6).WithAlpha(130));

        static Shape Place(Shape shape) =>
            Transform(
                shape,
                Scale(ThumbnailSize / Figure.FaceArea.Width),
                Translate(-Figure.FaceArea.Left, -Figure.FaceArea.Top)
            );
    }

    /// <summary>Draws a background in one color with white rays and a glow.</summary>
    static Shape DrawRays(SKColor color)
    {
        const double size = ThumbnailSize;
        const double x = size / 2;
        const double y = size * .52;
        const double glowRadius = size * .56;
        var glow = RadialGradient(
            x,
            y,
            glowRadius,
            (0, SKColors.White.WithAlpha(230)),
            (1, SKColors.White.WithAlpha(0))
        );
        var ray = Fill(PathData($"M0 0 L{-size * .11} {-size * 1.2} H{size * .11} Z"), "#fff", .17);
        return Box(0, 0, size, size, 0, VerticalGradient(0, size, Lighten(color, .12), color, Darken(color, .12)))
            + Repeat(12, i => Transform(ray, Translate(x, y), Rotate(i * 30 + 8)))
            + Circle(x, y, glowRadius, glow);
    }
}

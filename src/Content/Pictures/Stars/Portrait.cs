using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>How the screens show a figure: the whole of it, or its face in the light of its colour.</summary>
static class Portrait
{
    public const int ThumbnailSize = 256;
    public const int FullWidth = 800;
    public const int FullHeight = 1800;

    public static Shape Full(Shape figure) =>
        Move(figure, Scale(FullWidth / Figure.Full.Width), At(-Figure.Full.Left, -Figure.Full.Top));

    /// <summary>A mascot, small beside the figures, that floats over its shadow.</summary>
    public static Shape Whole(Shape mascot) =>
        Oval(400, 1668, 190, 30, Palette.Night, .16) + Move(mascot, At(400, 1300), Scale(1.95), At(-200, -188));

    /// <summary>Three faces together, the first in front.</summary>
    public static Shape Group(StarLook[] looks)
    {
        (double X, double Y, double Size)[] places = [(128, 178, .5), (64, 84, .42), (194, 84, .42)];
        var faces = looks
            .Take(places.Length)
            .Select(
                (look, i) =>
                {
                    var parts = Figure.Parts(look with { LeftArm = "rest", RightArm = "rest" });
                    return Rim(
                        Move(
                            parts.Hair + parts.Body + parts.Head,
                            At(places[i].X, places[i].Y),
                            Scale(places[i].Size),
                            At(-200, -190)
                        ),
                        4,
                        SKColors.White
                    );
                }
            );
        return Rays(ThumbnailSize, ThumbnailSize, Palette.Violet) + Shape.All(faces.Reverse());
    }

    public static Shape Thumbnail(StarLook look, SKColor color)
    {
        var parts = Figure.Parts(look with { LeftArm = "rest", RightArm = "rest" }); // no hand may reach into the picture
        return Thumbnail(parts.Glory, parts.Hair + parts.Body + parts.Head, color);
    }

    public static Shape Thumbnail(Shape behind, Shape face, SKColor color)
    {
        Shape Place(Shape shape) =>
            Move(shape, Scale(ThumbnailSize / Figure.Face.Width), At(-Figure.Face.Left, -Figure.Face.Top));
        return Rays(ThumbnailSize, ThumbnailSize, color)
            + Place(behind)
            + Shadow(Rim(Place(face), 4, SKColors.White), 5, 6, Shade(color, .6).WithAlpha(130));
    }

    /// <summary>White rays and a glow over a colour.</summary>
    public static Shape Rays(double width, double height, SKColor color)
    {
        double x = width / 2;
        double y = height * .52;
        return Box(0, 0, width, height, 0, Down(0, height, Light(color, .12), color, Shade(color, .12)))
            + Times(
                12,
                i =>
                    Move(
                        Fill(D($"M0 0 L{-height * .11} {-height * 1.2} H{height * .11} Z"), "#fff", .17),
                        At(x, y),
                        Turn(i * 30 + 8)
                    )
            )
            + Circle(
                x,
                y,
                height * .56,
                Around(x, y, height * .56, (0, SKColors.White.WithAlpha(230)), (1, SKColors.White.WithAlpha(0)))
            );
    }
}

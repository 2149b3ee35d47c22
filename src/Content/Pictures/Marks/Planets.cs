using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>Draws the planets of the story in a box of 400 x 400.</summary>
static class Planets
{
    const double Center = 200;
    const double Radius = 130;

    /// <summary>
    /// The circle as a path. An arc can't end exactly where it starts, so it ends just beside that point.
    /// </summary>
    const string Ball = "M200 70 A130 130 0 1 1 199.9 70 Z";

    static readonly SKColor night = Rgb("#1a0a45");
    static readonly SKColor gold = Rgb("#ffd75e");
    static readonly SKColor ivory = Rgb("#fff0b8");

    public static Shape Draw(string kind, SKColor color)
    {
        SKColor dark = Darken(color, .55);
        var land = kind switch
        {
            "peak" => Peak(140, 196, 96) + Peak(272, 210, 90) + Peak(204, 150, 120),
            "disc" => Repeat(5, static i => Ring(Center, Center, 118 - i * 15, 118 - i * 15, SKColors.White, 3, .28))
                + Circle(Center, Center, 44, Rgb("#ff7fb2"))
                + Star(Center, Center, 26, SKColors.White),
            "tide" => Wave(178, 20, dark, .42) + Wave(216, 26, SKColors.White, .6) + Wave(262, 26, dark, .42),
            "garden" => Flower(150, 160, 1) + Flower(256, 206, 1.3) + Flower(164, 268, .9) + Flower(246, 122, .6),
            "ice" => Repeat(9, IceCrystal),
            "city" => Repeat(11, static i => House(72 + i * 24, 60 + i * 53 % 90, i)),
            "rose" => Fill(
                "M60 150 Q200 210 340 130 V172 Q200 250 60 196 Z M60 240 Q200 300 340 226 V250 Q200 326 60 268 Z",
                SKColors.White,
                .6
            ),
            _ => throw new InvalidDataException($"There is no planet of the kind '{kind}'."),
        };
        var (behind, inFront) = kind switch
        {
            "disc" => PlanetRing(196, 44, -18, gold),
            "tide" => PlanetRing(190, 38, 14, ivory),
            "ice" => PlanetRing(194, 34, -26, SKColors.White),
            "rose" => PlanetRing(192, 40, 20, gold),
            _ => (Shape.None, Shape.None),
        };
        var light = RadialGradient(158, 143, 221, (0, Lighten(color, .65)), (.45, color), (1, dark));
        var shadow = RadialGradient(148, 137, 215, (.62, night.WithAlpha(0)), (1, night.WithAlpha(0x9e)));
        return behind
            + Fill(Ball, light)
            + Clip(Ball, land + Circle(Center, Center, Radius + 1, shadow))
            + Line("M112 150 A102 102 0 0 1 168 102", SKColors.White, 12, .75)
            + inFront;

        Shape Peak(double x, double top, double halfWidth)
        {
            return Fill(PathData($"M{x} {top} L{x + halfWidth} 340 H{x - halfWidth} Z"), dark, .85)
                + Fill(
                    PathData(
                        $"M{x} {top} L{Slope(.26, .26)} L{Slope(.08, .21)} L{Slope(-.06, .31)} L{Slope(-.26, .26)} Z"
                    ),
                    SKColors.White
                );

            // A point on the mountain, as fractions of its half width and of its height.
            string Slope(double side, double depth) => PathData($"{x + halfWidth * side} {top + (340 - top) * depth}");
        }
    }

    static Shape IceCrystal(int i)
    {
        int column = i % 3;
        int row = i / 3;
        return Sparkle(112 + column * 84 + (row == 1 ? 34 : 0), 126 + row * 70, 16 + i % 2 * 10, SKColors.White);
    }

    /// <summary>Returns the two halves of a ring around the planet: the one behind it, and the one in front.</summary>
    static (Shape Behind, Shape InFront) PlanetRing(double width, double height, double tilt, SKColor color)
    {
        return (Half(1), Half(0));

        Shape Half(int sweep) =>
            Transform(
                Line(PathData($"M{-width} 0 A{width} {height} 0 0 {sweep} {width} 0"), color, 13),
                Translate(Center, Center),
                Rotate(tilt)
            );
    }

    static Shape Wave(double y, double height, SKColor color, double opacity) =>
        Fill(PathData($"M40 {y} q40 {-height} 80 0 t80 0 t80 0 t80 0 V360 H40 Z"), color, opacity);

    static Shape Flower(double x, double y, double size) =>
        Transform(
            Repeat(5, static i => Transform(Oval(0, -20, 13, 18, SKColors.White), Rotate(i * 72)))
                + Circle(0, 0, 10, gold),
            Translate(x, y),
            Scale(size)
        );

    static Shape House(double x, double height, int index)
    {
        var wallColor = Rgb(index % 2 == 1 ? "#2a1a78" : "#37229a");
        return Box(x, 290 - height, 22, height + 60, 3, wallColor) + Repeat(4, DrawWindow);

        Shape DrawWindow(int window)
        {
            bool isDark = (index * 7 + window * 3) % 4 == 0;
            return isDark
                ? Shape.None
                : Box(x + 6 + window % 2 * 7, 302 - height + window * 20, 5, 8, 0, Rgb("#ffd86b"));
        }
    }
}

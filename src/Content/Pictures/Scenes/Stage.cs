using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// Draws the stage in front of the mountains, 1920 x 1080: sky, spotlights, the crowd and a round floor.
/// </summary>
static class Stage
{
    const double Center = 960;
    const double FloorY = 1010;

    /// <param name="isGolden">Whether its lights are golden, for special moments. Otherwise they are pink.</param>
    /// <param name="isEmpty">
    /// Whether to leave out the glow and the floor. The result of a casting shows these two as separate pictures, so
    /// that it can place them where the star stands.
    /// </param>
    public static Shape Draw(bool isGolden = false, bool isEmpty = false)
    {
        var random = new SeededRandom(7);
        var (warm, deep) = Colors(isGolden);
        var sky = VerticalGradient(
            0,
            1080,
            (0, Rgb("#120a33")),
            (.45, Rgb("#3a1f8f")),
            (.78, Rgb("#9a3fb0")),
            (.95, deep)
        );
        return Box(0, 0, 1920, 1080, 0, sky)
            + Stars(random, 120, 620)
            + (isEmpty ? Shape.None : Backlight(isGolden))
            + Mountain(330, 400, 520, "#43209c", "#6a3cc9")
            + Mountain(1600, 360, 560, "#43209c", "#6a3cc9")
            + Mountain(20, 560, 360, "#351a85", "#5530b0")
            + Mountain(1900, 560, 380, "#351a85", "#5530b0")
            + Blur(
                Beam(-700, -24, .5, warm)
                    + Beam(-260, -9, .45, warm)
                    + Beam(260, 9, .45, warm)
                    + Beam(700, 24, .5, warm),
                5,
                SKBlendMode.Screen
            )
            + Crowd(random)
            + (isEmpty ? Shape.None : Floor(isGolden));
    }

    /// <summary>Draws the glow behind the person on the stage.</summary>
    public static Shape Backlight(bool isGolden)
    {
        var (warm, deep) = Colors(isGolden);
        var glow = RadialGradient(
            Center,
            470,
            620,
            (0, warm.WithAlpha(217)),
            (.45, deep.WithAlpha(89)),
            (1, deep.WithAlpha(0))
        );
        return Glow(Circle(Center, 470, 620, glow))
            + Circle(Center, 430, 300, "#fff", .1)
            + Circle(Center, 430, 244, "#fff", .12);
    }

    static (SKColor Warm, SKColor Deep) Colors(bool isGolden) =>
        isGolden ? (Rgb("#ffd98a"), Rgb("#ff9a5a")) : (Rgb("#ff9fd2"), Rgb("#ff5fa8"));

    /// <summary>Draws a night sky full of stars, from the top of the picture down to a height.</summary>
    public static Shape Stars(SeededRandom random, int count, double depth) => Repeat(count, _ => Star(random, depth));

    static Shape Star(SeededRandom random, double depth)
    {
        double x = random.NextBetween(0, 1920);
        double y = random.NextBetween(0, depth);
        double radius = random.NextBetween(.8, 3);
        return Circle(x, y, radius, "#fff", random.NextBetween(.25, .95));
    }

    /// <summary>Draws a mountain with snow on its peak. Its left side is lit.</summary>
    public static Shape Mountain(double x, double y, double halfWidth, Brush dark, Brush lit, double foot = FloorY)
    {
        SKPoint[] snow =
        [
            Slope(0, 0),
            Slope(.2, .2),
            Slope(.1, .165),
            Slope(.02, .24),
            Slope(-.07, .175),
            Slope(-.13, .22),
            Slope(-.2, .2),
        ];
        var snowPath = "M" + string.Join(" L", snow.Select(static point => PathData($"{point.X} {point.Y}"))) + " Z";
        var litSide =
            PathData($"M{x} {y} L{x - halfWidth} {foot} H{x - halfWidth * .25} ")
            + PathData($"L{x + halfWidth * .08} {y + halfWidth * .5} L{x - halfWidth * .05} {y + halfWidth * .3} Z");
        return Fill(PathData($"M{x} {y} L{x + halfWidth} {foot} H{x - halfWidth} Z"), dark)
            + Fill(litSide, lit)
            + Fill(snowPath, "#ffe9f5");

        // A point on the mountain, as fractions of its half width and of its height.
        SKPoint Slope(double side, double depth) => new((float)(x + halfWidth * side), (float)(y + (foot - y) * depth));
    }

    /// <summary>Draws a wide beam of light with a brighter one inside.</summary>
    static Shape Beam(double x, double angle, double opacity, SKColor warm)
    {
        var light = VerticalGradient(0, 1250, (0, SKColors.White.WithAlpha(204)), (.8, warm.WithAlpha(0)));
        return Transform(
            Fill("M-16 0 L-150 1250 H150 L16 0 Z", light, opacity * .75)
                + Fill("M-9 0 L-70 1250 H70 L9 0 Z", light, opacity * .5),
            Translate(Center + x, -40),
            Rotate(angle)
        );
    }

    /// <summary>Draws the dark crowd in front of the stage, with lights and glow sticks.</summary>
    static Shape Crowd(SeededRandom random)
    {
        Brush[] lights = ["#ffd98a", "#ff9fd2", "#8fd8ff", "#fff"];
        return Fill(
                PathData($"M0 {FloorY - 96} Q960 {FloorY - 170} 1920 {FloorY - 96} V1080 H0 Z"),
                VerticalGradient(840, 1080, Rgb("#2a1466"), Rgb("#140a38"))
            )
            + Repeat(
                34,
                i => Stick(30 + i * 56 + random.NextBetween(-18, 18), random.NextBetween(-26, 26), lights[i % 4])
            )
            + Repeat(90, DrawLight);

        Shape DrawLight(int i)
        {
            double x = i * 21.5 + random.NextBetween(0, 12);
            double y = GetCrowdY(i * 21.5) - random.NextBetween(0, 20);
            double radius = random.NextBetween(2, 6);
            return Circle(x, y, radius, lights[i % 4], random.NextBetween(.35, .95));
        }
    }

    static Shape Stick(double x, double angle, Brush light) =>
        Transform(
            Line("M0 0 V-30", light, 16, .22) + Line("M0 0 V-30", light, 6, .95),
            Translate(x, GetCrowdY(x)),
            Rotate(angle)
        );

    /// <summary>Returns the y coordinate of the crowd's upper edge at an x coordinate.</summary>
    static double GetCrowdY(double x) => FloorY - 90 - 36 * Math.Sin(Math.PI * x / 1920);

    /// <summary>Draws the round floor and the light on it.</summary>
    public static Shape Floor(bool isGolden)
    {
        var warm = Colors(isGolden).Warm;
        var light = Transform(
            Circle(0, 0, 540, RadialGradient(0, 0, 540, (0, SKColors.White), (.35, warm), (1, Rgb("#6a35d0")))),
            Translate(Center, FloorY),
            Scale(1, 76 / 540.0)
        );
        var shine = RadialGradient(0, 0, 700, (0, warm.WithAlpha(110)), (1, warm.WithAlpha(0)));
        return Oval(Center, FloorY + 26, 560, 86, "#0d0628", .7)
            + Oval(Center, FloorY + 8, 540, 78, "#4a25a8")
            + light
            + Ring(Center, FloorY, 520, 70, "#fff", 5)
            + Ring(Center, FloorY, 400, 52, "#fff", 3, .6)
            + Glow(Transform(Circle(0, 0, 700, shine), Translate(Center, FloorY - 20), Scale(1, .34)));
    }
}

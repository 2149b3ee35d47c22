using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// Draws the practice room at dusk, 1920 x 1080: a window with a view of the mountains and the town, a mirror, a ballet
/// barre, and sunlight on the floor.
/// </summary>
static class PracticeRoom
{
    const double PaneWidth = 320;
    const double PaneStep = 332;
    const double PaneLeft = 468;
    const double FloorY = 764;

    public static Shape Draw()
    {
        var random = new SeededRandom(21);
        return Box(0, 0, 1920, 780, 0, VerticalGradient(0, 780, Rgb("#5a3496"), Rgb("#7d4aa8"), Rgb("#a15fae")))
            + Box(0, 0, 1920, 40, 0, "#43247a")
            + Box(0, 40, 1920, 8, 0, "#c58ad8", .5)
            + Window(random)
            + Curtain(398, 1)
            + Curtain(1522, -1)
            + Mirror()
            + Poster(1628, 150, 116, 152, "#ff7fb2", "star")
            + Poster(1772, 190, 104, 132, "#6fd0ff", "session")
            + Floorboards()
            + Barre()
            + Glow(Repeat(46, _ => Dust(random)));
    }

    /// <summary>Draws a grain of dust in the sunlight.</summary>
    static Shape Dust(SeededRandom random)
    {
        double x = random.NextBetween(0, 1920);
        double y = random.NextBetween(120, 880);
        double radius = random.NextBetween(1.5, 6.5);
        return Circle(x, y, radius, "#ffe3b0", random.NextBetween(.15, .55));
    }

    static Shape Window(SeededRandom random)
    {
        SKColor sunColor = Rgb("#ffb27a");
        var sky = VerticalGradient(76, 720, Rgb("#5b3cc4"), Rgb("#b457c0"), Rgb("#ff7fa8"), sunColor, Rgb("#ffe0a0"));
        var sunlight = RadialGradient(
            1050,
            470,
            420,
            (0, Rgb("#fff8dc")),
            (.25, Rgb("#ffe3a0").WithAlpha(230)),
            (1, sunColor.WithAlpha(0))
        );
        var view =
            Box(448, 76, 1024, 644, 0, sky)
            + Repeat(34, _ => DrawStar())
            + Circle(1050, 470, 420, sunlight)
            + Circle(1050, 470, 74, "#fff6d6")
            + Cloud(560, 250, 150)
            + Cloud(1240, 210, 190)
            + Cloud(700, 380, 110)
            + Mountain(690, 450, 300, "#8a4fc0", "#b56ad0")
            + Mountain(1330, 470, 280, "#8a4fc0", "#b56ad0")
            + Mountain(960, 316, 330, "#6f3fb8", "#a561d2")
            + Repeat(46, i => House(random, 452 + i * 23, i % 3 == 0 ? "#563399" : "#4a2a8a"));
        var panes = string.Join(' ', Enumerable.Range(0, 3).Select(GetPanePath));
        return Box(448, 76, 1024, 644, 26, "#fff3ea") + Clip(panes, view);

        Shape DrawStar()
        {
            double x = random.NextBetween(460, 1460);
            double y = random.NextBetween(90, 290);
            double radius = random.NextBetween(1, 3);
            return Circle(x, y, radius, "#fff", random.NextBetween(.3, .9));
        }
    }

    /// <summary>Returns the outline of a window pane with round corners.</summary>
    static string GetPanePath(int i)
    {
        const double width = PaneWidth - 36;
        double left = PaneLeft + 18 + i * PaneStep;
        return PathData($"M{left} 96 h{width} a18 18 0 0 1 18 18 v568 a18 18 0 0 1 -18 18 ")
            + PathData($"h{-width} a18 18 0 0 1 -18 -18 v-568 a18 18 0 0 1 18 -18 Z");
    }

    static Shape Cloud(double x, double y, double width)
    {
        var path =
            PathData($"M{x} {y} h{width} a17 17 0 0 0 0 -34 h{-width * .2} a34 34 0 0 0 -62 -12 ")
            + PathData($"a26 26 0 0 0 {-width * .3} 12 h-10 a17 17 0 0 0 {-width * .2} 34 Z");
        return Fill(path, "#fff", .42);
    }

    /// <summary>Draws a mountain that is flatter than <see cref="Stage.Mountain"/>, with more snow on it.</summary>
    static Shape Mountain(double x, double y, double halfWidth, Brush dark, Brush lit)
    {
        const double foot = 760;
        double height = foot - y;
        var litSide =
            PathData($"M{x} {y} L{x - halfWidth} {foot} H{x - halfWidth * .2} ")
            + PathData($"L{x + halfWidth * .06} {y + halfWidth * .55} L{x - halfWidth * .07} {y + halfWidth * .36} Z");
        var snow =
            PathData($"M{x} {y} L{Slope(.24, .24)} L{Slope(.11, .2)} L{Slope(.03, .3)} ")
            + PathData($"L{Slope(-.08, .21)} L{Slope(-.24, .24)} Z");
        return Fill(PathData($"M{x} {y} L{x + halfWidth} {foot} H{x - halfWidth} Z"), dark)
            + Fill(litSide, lit)
            + Fill(snow, "#fff1f6");

        // A point on the mountain, as fractions of its half width and of its height.
        string Slope(double side, double depth) => PathData($"{x + halfWidth * side} {y + height * depth}");
    }

    static Shape House(SeededRandom random, double x, Brush wall)
    {
        double height = random.NextBetween(26, 104);
        double top = 704 - height;
        return Box(x, top, 22, height, 0, wall)
            + (random.Next() > .35 ? Box(x + 6, top + 8, 5, 7, 0, "#ffd98a") : Shape.None)
            + (random.Next() > .4 ? Box(x + 14, top + 22, 5, 7, 0, "#ffd98a") : Shape.None);
    }

    /// <param name="side">1 for the curtain on the left, and -1 for the one on the right, which is mirrored.</param>
    static Shape Curtain(double x, double side)
    {
        return Transform(
            Fill(
                "M0 48 H210 C206 260 150 420 84 560 C60 640 62 700 70 760 H0 Z",
                VerticalGradient(48, 760, Rgb("#9a6ae0"), Rgb("#7444c0"), Rgb("#5a32a4"))
            )
                + Fold(50, 9)
                + Fold(100, 7)
                + Fold(150, 5)
                + Fill("M0 548 Q50 574 92 548 L88 574 Q48 600 0 576 Z", "#ffd06b"),
            Translate(x, 0),
            Scale(side, 1)
        );

        static Shape Fold(double topX, double width)
        {
            var path =
                PathData($"M{topX} 48 C{topX - 6} 260 {topX * .62} 430 {topX * .38 + 8} 560 ")
                + PathData($"C{topX * .3 + 4} 640 {topX * .3 + 4} 700 {topX * .3 + 8} 760");
            return Line(path, "#4a2480", width, .35, SKStrokeCap.Butt);
        }
    }

    static Shape Mirror() =>
        Box(40, 120, 250, 640, 20, "#fff3ea")
        + Box(54, 134, 222, 640, 12, VerticalGradient(134, 774, Rgb("#a98af0"), Rgb("#e59acb"), Rgb("#ffc0a6")))
        + Fill("M54 430 L276 208 V300 L54 522 Z M54 560 L276 338 V358 L54 580 Z", "#fff", .35);

    static Shape Poster(double x, double y, double width, double height, Brush color, string icon) =>
        Box(x, y, width, height, 8, "#fff3ea")
        + Box(x + 10, y + 10, width - 20, height - 20, 4, color)
        + Icon(icon, x + width / 2, y + height / 2, width * .53, "#fff");

    static Shape Floorboards()
    {
        var sunlight = VerticalGradient(FloorY, 1080, Rgb("#ffe6b0").WithAlpha(191), Rgb("#ffb27a").WithAlpha(0));
        return Box(0, 760, 1920, 320, 0, VerticalGradient(760, 1080, Rgb("#b56a72"), Rgb("#7a3f78"), Rgb("#452566")))
            + Box(0, 748, 1920, 16, 0, "#ffe3d6")
            + Repeat(17, Joint)
            + Glow(Repeat(3, i => Ray(PaneLeft + 12 + i * PaneStep, PaneLeft + PaneWidth - 12 + i * PaneStep)));

        static Shape Joint(int i)
        {
            var path = PathData($"M{960 + (i - 8) * 130} {FloorY} L{960 + (i - 8) * 330} 1080");
            return Line(path, "#5a2f74", 3, .35, SKStrokeCap.Butt);
        }

        Shape Ray(double left, double right) =>
            Fill(
                PathData(
                    $"M{left} {FloorY} H{right} L{960 + (right - 960) * 1.75} 1080 H{960 + (left - 960) * 1.75} Z"
                ),
                sunlight,
                .6
            );
    }

    static Shape Barre() =>
        Box(0, 604, 1920, 16, 8, "#ffd9b8")
        + Box(0, 616, 1920, 5, 0, "#a5567a", .6)
        + Repeat(3, i => Box(323 + i * 630, 612, 14, 148, 4, "#e8b9a8"));
}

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
            + Glow(
                Times(
                    46,
                    _ =>
                        Circle(
                            random.Between(0, 1920),
                            random.Between(120, 880),
                            random.Between(1.5, 6.5),
                            "#ffe3b0",
                            random.Between(.15, .55)
                        )
                )
            );
    }

    static Shape Window(SeededRandom random)
    {
        var panes = string.Join(
            ' ',
            Enumerable
                .Range(0, 3)
                .Select(i =>
                    PathData(
                        $"M{PaneLeft + 18 + i * PaneStep} 96 h{PaneWidth - 36} a18 18 0 0 1 18 18 v568 a18 18 0 0 1 -18 18 h{36 - PaneWidth} a18 18 0 0 1 -18 -18 v-568 a18 18 0 0 1 18 -18 Z"
                    )
                )
        );
        SKColor sunColor = Rgb("#ffb27a");
        SKColor sky = Rgb("#ffe3a0");
        return Box(448, 76, 1024, 644, 26, "#fff3ea")
            + Clip(
                panes,
                Box(
                    448,
                    76,
                    1024,
                    644,
                    0,
                    VerticalGradient(76, 720, Rgb("#5b3cc4"), Rgb("#b457c0"), Rgb("#ff7fa8"), sunColor, Rgb("#ffe0a0"))
                )
                    + Times(
                        34,
                        sunlight =>
                            Circle(
                                random.Between(460, 1460),
                                random.Between(90, 290),
                                random.Between(1, 3),
                                "#fff",
                                random.Between(.3, .9)
                            )
                    )
                    + Circle(
                        1050,
                        470,
                        420,
                        RadialGradient(
                            1050,
                            470,
                            420,
                            (0, Rgb("#fff8dc")),
                            (.25, sky.WithAlpha(230)),
                            (1, sunColor.WithAlpha(0))
                        )
                    )
                    + Circle(1050, 470, 74, "#fff6d6")
                    + Cloud(560, 250, 150)
                    + Cloud(1240, 210, 190)
                    + Cloud(700, 380, 110)
                    + Mountain(690, 450, 300, "#8a4fc0", "#b56ad0")
                    + Mountain(1330, 470, 280, "#8a4fc0", "#b56ad0")
                    + Mountain(960, 316, 330, "#6f3fb8", "#a561d2")
                    + Times(46, i => House(random, 452 + i * 23, i % 3 == 0 ? "#563399" : "#4a2a8a"))
            );
    }

    static Shape Cloud(double x, double y, double width) =>
        Fill(
            PathData(
                $"M{x} {y} h{width} a17 17 0 0 0 0 -34 h{-width * .2} a34 34 0 0 0 -62 -12 a26 26 0 0 0 {-width * .3} 12 h-10 a17 17 0 0 0 {-width * .2} 34 Z"
            ),
            "#fff",
            .42
        );

    /// <summary>Draws a mountain that is flatter than <see cref="Stage.Mountain"/>, with more snow on it.</summary>
    static Shape Mountain(double x, double y, double width, Brush dark, Brush lit)
    {
        const double foot = 760;
        double high = foot - y;
        return Fill(PathData($"M{x} {y} L{x + width} {foot} H{x - width} Z"), dark)
            + Fill(
                PathData(
                    $"M{x} {y} L{x - width} {foot} H{x - width * .2} L{x + width * .06} {y + width * .55} L{x - width * .07} {y + width * .36} Z"
                ),
                lit
            )
            + Fill(
                PathData(
                    $"M{x} {y} L{x + width * .24} {y + high * .24} L{x + width * .11} {y + high * .2} L{x + width * .03} {y + high * .3} L{x - width * .08} {y + high * .21} L{x - width * .24} {y + high * .24} Z"
                ),
                "#fff1f6"
            );
    }

    static Shape House(SeededRandom random, double x, Brush wall)
    {
        double height = random.Between(26, 104);
        double top = 704 - height;
        return Box(x, top, 22, height, 0, wall)
            + (random.Next() > .35 ? Box(x + 6, top + 8, 5, 7, 0, "#ffd98a") : Shape.None)
            + (random.Next() > .4 ? Box(x + 14, top + 22, 5, 7, 0, "#ffd98a") : Shape.None);
    }

    static Shape Curtain(double x, double side)
    {
        var folds = new[] { (50, 9), (100, 7), (150, 5) };
        return Transform(
            Fill(
                "M0 48 H210 C206 260 150 420 84 560 C60 640 62 700 70 760 H0 Z",
                VerticalGradient(48, 760, Rgb("#9a6ae0"), Rgb("#7444c0"), Rgb("#5a32a4"))
            )
                + Shape.All(
                    folds.Select(static fold =>
                        Line(
                            PathData(
                                $"M{fold.Item1} 48 C{fold.Item1 - 6} 260 {fold.Item1 * .62} 430 {fold.Item1 * .38 + 8} 560 C{fold.Item1 * .3 + 4} 640 {fold.Item1 * .3 + 4} 700 {fold.Item1 * .3 + 8} 760"
                            ),
                            "#4a2480",
                            fold.Item2,
                            .35,
                            SKStrokeCap.Butt
                        )
                    )
                )
                + Fill("M0 548 Q50 574 92 548 L88 574 Q48 600 0 576 Z", "#ffd06b"),
            Translate(x, 0),
            Scale(side, 1)
        );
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
            + Times(
                17,
                i =>
                    Line(
                        PathData($"M{960 + (i - 8) * 130} {FloorY} L{960 + (i - 8) * 330} 1080"),
                        "#5a2f74",
                        3,
                        .35,
                        SKStrokeCap.Butt
                    )
            )
            + Glow(Times(3, i => Ray(PaneLeft + 12 + i * PaneStep, PaneLeft + PaneWidth - 12 + i * PaneStep)));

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
        + Times(3, i => Box(323 + i * 630, 612, 14, 148, 4, "#e8b9a8"));
}

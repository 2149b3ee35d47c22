using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>Draws the places of the story and other backgrounds, 1920 x 1080, each from three colors.</summary>
/// <param name="from">Color at the top of the sky or at the edge of the picture.</param>
/// <param name="to">Color at the horizon.</param>
/// <param name="light">Color of the moon, the windows and other lights.</param>
/// <param name="random">Provides the random details.</param>
sealed class Landscape(SKColor from, SKColor to, SKColor light, SeededRandom random)
{
    /// <summary>Draws mountains at night with a glow and beams of light, the background of the title screen.</summary>
    public Shape Title()
    {
        var glowColor = Lighten(Palette.Vocal, .25);
        return Sky()
            + Stage.Stars(random, 110, 640)
            + GlowAround(640, 760)
            + GlowAround(108, 230)
            + Shape.All(glints.Select(glint => Sparkle(glint.X, glint.Y, glint.Size, "#fff")))
            + Layer(Hill(170, 560, 420) + Hill(1770, 520, 460) + Hill(520, 690, 330) + Hill(1430, 680, 340), .75)
            + Blur(
                Beam(60, -16) + Beam(420, -30) + Beam(700, -12) + Beam(1220, 12) + Beam(1500, 30) + Beam(1860, 16),
                10,
                SKBlendMode.Screen
            );

        Shape GlowAround(double y, double radius)
        {
            var gradient = RadialGradient(
                960,
                y,
                radius,
                (0, Rgb("#ffd9ec")),
                (.4, glowColor.WithAlpha(153)),
                (1, glowColor.WithAlpha(0))
            );
            return Circle(960, y, radius, gradient);
        }
    }

    static readonly (double X, double Y, double Size)[] glints =
    [
        (420, 130, 34),
        (560, 62, 18),
        (1500, 96, 38),
        (1386, 168, 18),
        (372, 430, 22),
        (1560, 400, 26),
        (250, 250, 18),
        (1690, 250, 20),
    ];

    static Shape Beam(double x, double angle) =>
        Transform(
            Fill(
                "M-16 0 L-110 -1150 H110 L16 0 Z",
                VerticalGradient(-1150, 0, (.1, Rgb("#b18cff").WithAlpha(0)), (1, Rgb("#ffb3dc").WithAlpha(178))),
                .55
            ),
            Translate(x, 1100),
            Rotate(angle)
        );

    public Shape Peak() =>
        Sky()
        + Stage.Stars(random, 90, 480)
        + Moon(random.NextBetween(500, 1420), 300, 130)
        + Hill(250, 430, 620)
        + Hill(1650, 380, 680)
        + Hill(960, 520, 560)
        + Fill("M0 900 Q480 800 960 880 T1920 860 V1080 H0 Z", Mix(from, Palette.Night, .35))
        + Repeat(26, i => Tree(random.NextBetween(0, 1920), random.NextBetween(880, 960), random.NextBetween(50, 120)))
        + Fill("M0 990 Q600 930 1100 980 T1920 960 V1080 H0 Z", Mix(from, Palette.Night, .6));

    public Shape City()
    {
        return Sky()
            + Stage.Stars(random, 90, 520)
            + Moon(random.NextBetween(300, 1620), 250, 110)
            + Repeat(15, i => House(i * 136 - 40, random.NextBetween(260, 560), 126, Mix(from, to, .28), 940))
            + Repeat(11, i => House(i * 186 - 60, random.NextBetween(150, 400), 168, Mix(from, Palette.Night, .3), 960))
            + Box(0, 930, 1920, 150, 0, Mix(from, Palette.Night, .65))
            + Line("M0 872 H1920 M0 902 H1920", Mix(from, Palette.Night, .65), 8)
            + Repeat(17, i => Line(PathData($"M{i * 120} 866 V940"), Mix(from, Palette.Night, .65), 8));

        Shape House(double x, double height, double width, SKColor wall, double foot)
        {
            int columns = (int)(width / 34);
            int rows = (int)(height / 46);
            return Box(x, foot - height, width, height + 10, 8, wall) + Repeat(columns * rows, DrawWindow);

            Shape DrawWindow(int i)
            {
                bool isDark = random.Next() < .45;
                if (isDark)
                    return Shape.None;
                double left = x + 14 + i % columns * 32;
                double top = foot - height + 20 + i / columns * 44;
                return Box(left, top, 16, 24, 3, light, random.NextBetween(.45, 1));
            }
        }
    }

    public Shape Space()
    {
        // A circle. An arc can't end exactly where it starts, so it ends just beside that point.
        var ball = "M960 210 A350 350 0 1 1 959 210 Z";
        SKColor[] bands = [Lighten(light, .35), Darken(light, .22)];
        var land = Repeat(6, DrawBand);
        var glow = RadialGradient(960, 560, 500, (.7, light.WithAlpha(70)), (1, light.WithAlpha(0)));
        var shadow = RadialGradient(820, 390, 580, (.62, from.WithAlpha(0)), (1, from.WithAlpha(190)));
        return Sky()
            + Nebula(420, 300)
            + Nebula(1500, 820)
            + Stage.Stars(random, 170, 1080)
            + Transform(
                Line("M-620 0 A620 130 0 0 1 620 0", Lighten(light, .5), 34, .55),
                Translate(960, 560),
                Rotate(-16)
            )
            + Circle(960, 560, 500, glow)
            + Fill(ball, light)
            + Clip(ball, land + Circle(960, 560, 351, shadow))
            + Line("M706 470 A270 270 0 0 1 860 310", "#fff", 16, .7)
            + Transform(Line("M-620 0 A620 130 0 0 0 620 0", "#fff", 34), Translate(960, 560), Rotate(-16))
            + Circle(1480, 250, 52, Lighten(to, .4))
            + Circle(330, 800, 34, Lighten(light, .6));

        Shape DrawBand(int i)
        {
            double x = 960 + random.NextBetween(-260, 260);
            double radiusX = random.NextBetween(160, 330);
            double radiusY = random.NextBetween(22, 50);
            return Oval(x, 300 + i * 95, radiusX, radiusY, bands[i % 2], .8);
        }
    }

    /// <summary>Draws mountains at dusk with lanterns, the background of the map of an adventure.</summary>
    public Shape Trail() =>
        Box(0, 0, 1920, 1080, 0, VerticalGradient(0, 1080, from, Rgb("#4a2aa8"), Rgb("#a848b8"), to))
        + Stage.Stars(random, 170, 620)
        + Circle(850, 216, 104, light, .13)
        + Circle(850, 216, 62, light, .9)
        + Stage.Mountain(420, 470, 620, "#4a2a9c", "#7a4acb", 1080)
        + Stage.Mountain(1180, 250, 860, "#5230a8", "#8a58d6", 1080)
        + Stage.Mountain(1820, 560, 520, "#432490", "#6a3cc0", 1080)
        + Shape.All(lanterns.Select(static lantern => Lantern(lantern.X, lantern.Y, lantern.Size)));

    /// <summary>Draws a paper lantern.</summary>
    /// <param name="brightness">Brightness, from 0 (unlit) to 1.</param>
    public static Shape Lantern(double x, double y, double size, double brightness = 1)
    {
        var glow = RadialGradient(0, 0, 64, (0, Rgb("#ffd98a").WithAlpha(230)), (1, Rgb("#ff9a4d").WithAlpha(0)));
        return Transform(
            Circle(0, 0, 64, glow, brightness)
                + Fill(
                    "M-16 -22 H16 Q26 0 17 26 H-17 Q-26 0 -16 -22 Z",
                    Mix(Rgb("#4a3580"), Rgb("#ffb84d"), brightness)
                )
                + Fill("M-7 -22 H7 Q12 0 8 26 H-8 Q-12 0 -7 -22 Z", "#fff0b8", brightness)
                + Fill(
                    "M-17 -28 H17 V-20 H-17 Z M-17 24 H17 V31 H-17 Z",
                    Mix(Rgb("#2a1a55"), Rgb("#a8432a"), brightness)
                ),
            Translate(x, y),
            Scale(size)
        );
    }

    static readonly (double X, double Y, double Size)[] lanterns =
    [
        (80, 400, .8),
        (420, 290, .9),
        (640, 200, .55),
        (1110, 190, .8),
        (1420, 190, .6),
        (720, 590, .5),
        (1410, 640, .6),
        (1740, 250, .7),
        (140, 690, .6),
    ];

    /// <summary>Draws a practice room at night, with mirrors and a window.</summary>
    public Shape Room()
    {
        const string window = "M170 150 H650 V650 H170 Z";
        var floor = Mix(to, Rgb("#8a5a3c"), .45);
        return Box(0, 0, 1920, 860, 0, VerticalGradient(0, 860, Mix(from, to, .3), Mix(from, to, .7)))
            + Box(150, 130, 520, 540, 18, Lighten(to, .75))
            + Clip(
                window,
                Sky()
                    + Stage.Stars(random, 240, 640)
                    + Moon(500, 290, 60)
                    + Hill(300, 460, 260, 660)
                    + Hill(560, 500, 220, 660)
            )
            + Line("M410 150 V650 M170 400 H650", Lighten(to, .75), 14)
            + Mirror(820)
            + Mirror(1150)
            + Mirror(1480)
            + Line("M780 560 H1820", Lighten(light, .3), 16)
            + Box(0, 860, 1920, 220, 0, VerticalGradient(860, 1080, Lighten(floor, .2), Darken(floor, .3)))
            + Repeat(
                13,
                i => Line(PathData($"M{960 + (i - 6) * 150} 860 L{960 + (i - 6) * 330} 1080"), Darken(floor, .3), 4, .5)
            )
            + Box(0, 846, 1920, 22, 0, Lighten(to, .6))
            + Blur(Repeat(5, CeilingLight), 14);

        Shape Mirror(double x) =>
            Box(x, 150, 300, 640, 16, Lighten(to, .75))
            + Box(x + 14, 164, 272, 612, 10, VerticalGradient(164, 776, Lighten(to, .55), Mix(to, from, .25)))
            + Fill(PathData($"M{x + 40} 776 L{x + 180} 164 H{x + 236} L{x + 96} 776 Z"), "#fff", .22);

        Shape CeilingLight(int i) =>
            Fill(
                PathData($"M{170 + i * 380} -20 h60 l170 900 h-400 Z"),
                VerticalGradient(0, 860, (0, light.WithAlpha(70)), (1, light.WithAlpha(0)))
            );
    }

    /// <summary>Draws rays and glints around a bright center, the background of offers and good news.</summary>
    public Shape Rays() =>
        Box(
            0,
            0,
            1920,
            1080,
            0,
            RadialGradient(960, 520, 1250, (0, Lighten(light, .75)), (.22, light), (.55, to), (1, from))
        )
        + Repeat(18, i => Transform(Fill("M0 0 L-130 -1500 H130 Z", "#fff", .13), Translate(960, 520), Rotate(i * 20)))
        + Ring(960, 520, 440, 440, "#fff", 9, .75)
        + Ring(960, 520, 472, 472, "#fff", 3, .6)
        + Repeat(12, i => Transform(Star(0, -440, i % 3 == 0 ? 34 : 19, "#fff"), Translate(960, 520), Rotate(i * 30)))
        + Repeat(56, _ => Glint());

    Shape Glint()
    {
        double x = random.NextBetween(0, 1920);
        double y = random.NextBetween(0, 1080);
        double radius = random.NextBetween(8, 34);
        return Sparkle(x, y, radius, "#fff", random.NextBetween(.4, .9));
    }

    /// <summary>Draws a summer sky with clouds and a string of flags.</summary>
    public Shape Fair()
    {
        const int flagCount = 26;
        SKColor[] colors =
        [
            Rgb("#ff5f9e"),
            Rgb("#ffc02e"),
            Rgb("#37b6ff"),
            Rgb("#2fc48d"),
            Rgb("#8a5cf0"),
            Rgb("#ff8a5c"),
        ];
        var sky = VerticalGradient(
            0,
            1080,
            from,
            Lighten(from, .35),
            Lighten(from, .7),
            Lighten(to, .35),
            Lighten(to, .6)
        );
        return Box(0, 0, 1920, 1080, 0, sky)
            + Repeat(
                16,
                i => Transform(Fill("M0 0 L-110 -1500 H110 Z", "#fff", .1), Translate(960, 760), Rotate(i * 22.5))
            )
            + Cloud(330, 330, 1)
            + Cloud(1260, 250, .8)
            + Cloud(1480, 420, 1.1)
            + Cloud(90, 640, .7)
            + Line("M0 24 Q480 136 960 24 Q1440 136 1920 24", "#fff", 6)
            + Repeat(flagCount, DrawFlag);

        Shape Cloud(double x, double y, double size) =>
            Transform(
                Circle(0, 0, 62, "#fff", .8)
                    + Circle(84, -34, 84, "#fff", .8)
                    + Circle(176, -4, 66, "#fff", .8)
                    + Oval(88, 30, 150, 38, "#fff", .8),
                Translate(x, y),
                Scale(size)
            );

        Shape DrawFlag(int i)
        {
            double x = (i + .5) * 1920 / flagCount;
            double stringY = 24 + 56 * Math.Sin(Math.PI * (x % 960) / 960);
            return Transform(Fill("M-26 0 H26 L0 62 Z", colors[i % colors.Length]), Translate(x, stringY));
        }
    }

    Shape Sky() =>
        Box(0, 0, 1920, 1080, 0, VerticalGradient(0, 1080, Mix(from, Palette.Night, .3), from, Mix(from, to, .6), to));

    Shape Moon(double x, double y, double radius) =>
        Circle(
            x,
            y,
            radius * 2.6,
            RadialGradient(x, y, radius * 2.6, (0, light.WithAlpha(150)), (1, light.WithAlpha(0)))
        )
        + Circle(x, y, radius * 1.4, light, .2)
        + Circle(x, y, radius, Lighten(light, .35));

    Shape Nebula(double x, double y) =>
        Circle(x, y, 620, RadialGradient(x, y, 620, (0, to.WithAlpha(150)), (1, to.WithAlpha(0))));

    Shape Hill(double x, double y, double halfWidth, double foot = 1100) =>
        Stage.Mountain(x, y, halfWidth, Lighten(from, .14), Lighten(from, .32), foot);

    Shape Tree(double x, double foot, double height) =>
        Fill(
            PathData($"M{x} {foot - height} L{x + height * .28} {foot} H{x - height * .28} Z"),
            Mix(from, Palette.Night, .5)
        );
}

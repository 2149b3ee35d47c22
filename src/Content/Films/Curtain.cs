using SkiaSharp;
using Velmora.Content.Pictures;
using static Velmora.Content.Films.FilmMaker;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Films;

/// <summary>
/// The film before a star steps on stage: light grows behind a curtain, until it opens. Its colours tell how rare she
/// is.
/// </summary>
static class Curtain
{
    public const double Seconds = 2;

    const double OpenStart = .9;
    const double Folds = 11;

    /// <summary>The best grade that a film is for, as its name has it, and its colours.</summary>
    public static readonly IReadOnlyList<(string Grade, SKColor[] Colors)> Kinds =
    [
        ("123", [Rgb("#37b6ff")]),
        ("4", [Rgb("#ffc83d")]),
        ("5", [Rgb("#ff5f9e"), Rgb("#ffa531"), Rgb("#6fcf2d"), Rgb("#37b6ff"), Rgb("#a35cff")]),
    ];

    /// <summary>The picture at a moment, 1920 x 1080.</summary>
    public static Shape At(double time, SKColor[] colors)
    {
        double open = Ease(Share(time, OpenStart, Seconds - .25));
        double way = 1060 * open;
        return Box(0, 0, 1920, 1080, 0, "#140a38")
            + Light(time, colors)
            + Half(time, colors, 0, -way)
            + Half(time, colors, 960, way)
            + Box(0, 0, 1920, 1080, 0, "#fff", Share(time, Seconds - .4, Seconds - .05));
    }

    /// <summary>Rays that turn and grow, each in its colour, and what sparkles in them.</summary>
    static Shape Light(double time, SKColor[] colors)
    {
        double power = .25 + .75 * Share(time, .2, Seconds - .5);
        var dice = new Dice(4);
        var rays = Times(
            15,
            i =>
            {
                var color = colors[i % colors.Length];
                return Move(
                    Fill("M0 0 L-150 -1400 H150 Z", Down(-1400, 0, color.WithAlpha(0), color.WithAlpha(230)), power),
                    Shapes.At(960, 600),
                    Turn(i * 24 + time * 26)
                );
            }
        );
        var sparks = Times(
            50,
            _ =>
                Sparkle(
                    dice.Between(100, 1820),
                    dice.Between(60, 1020),
                    dice.Between(10, 38) * power,
                    "#fff",
                    Math.Abs(Math.Sin(time * 4 + dice.Between(0, 6)))
                )
        );
        var glow = Around(
            960,
            600,
            900,
            (0, SKColors.White),
            (.35, Tint.Light(colors[0]).WithAlpha(150)),
            (1, SKColors.Transparent)
        );
        return Soft(rays, 8, SKBlendMode.Screen) + Glow(Circle(960, 600, 900, glow, power)) + sparks;
    }

    /// <summary>One half, whose folds swing a little. The light shines through between them.</summary>
    static Shape Half(double time, SKColor[] colors, double left, double way)
    {
        const double width = 960 / Folds;
        double shine = Share(time, 0, OpenStart);
        return Move(
            Times(
                (int)Folds,
                i =>
                {
                    var color = colors[(int)(i + left / width) % colors.Length];
                    SKColor lit = Mix(Rgb("#4a1c96"), color, .25 + .5 * shine);
                    SKColor dark = Mix(Rgb("#1c0a48"), color, .1 + .2 * shine);
                    double x = left + i * width + 5 * Math.Sin(time * 5 + i * .9);
                    return Box(x - 8, -10, width + 16, 1100, 0, Across(x, 0, x + width, 0, dark, lit, dark));
                }
            ),
            Shapes.At(way, 0)
        );
    }

    static double Ease(double share) => share * share * (3 - 2 * share);
}

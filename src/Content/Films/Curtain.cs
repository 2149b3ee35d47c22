using SkiaSharp;
using Velmora.Content.Pictures;
using static Velmora.Content.Films.FilmMaker;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Films;

/// <summary>
/// Draws the film that is shown before new stars appear: light grows behind a curtain, which then opens. The colors of
/// the light show how rare the best of the stars is.
/// </summary>
static class Curtain
{
    public const double Seconds = 2;

    const double OpenStart = .9;
    const int Folds = 11;

    /// <summary>
    /// The films with the colors of their light. <c>Grades</c> is the end of the file name: the grades of the best star
    /// for which the game shows the film.
    /// </summary>
    public static readonly IReadOnlyList<(string Grades, SKColor[] Colors)> Films =
    [
        ("123", [Rgb("#37b6ff")]),
        ("4", [Rgb("#ffc83d")]),
        ("5", [Rgb("#ff5f9e"), Rgb("#ffa531"), Rgb("#6fcf2d"), Rgb("#37b6ff"), Rgb("#a35cff")]),
    ];

    /// <summary>Draws the frame at a time in seconds. It is 1920 x 1080 units large.</summary>
    public static Shape DrawFrame(double time, SKColor[] colors)
    {
        double offset = 1060 * Ease(GetProgress(time, OpenStart, Seconds - .25));
        return Box(0, 0, 1920, 1080, 0, "#140a38")
            + DrawLight(time, colors)
            + DrawHalf(time, colors, 0, -offset)
            + DrawHalf(time, colors, 960, offset)
            + Box(0, 0, 1920, 1080, 0, "#fff", GetProgress(time, Seconds - .4, Seconds - .05));
    }

    /// <summary>Draws the light behind the curtain: rotating rays in several colors with glints.</summary>
    static Shape DrawLight(double time, SKColor[] colors)
    {
        double brightness = .25 + .75 * GetProgress(time, .2, Seconds - .5);
        var random = new SeededRandom(4);
        var glow = RadialGradient(
            960,
            600,
            900,
            (0, SKColors.White),
            (.35, Lighten(colors[0]).WithAlpha(150)),
            (1, SKColors.Transparent)
        );
        return Blur(Repeat(15, DrawRay), 8, SKBlendMode.Screen)
            + Glow(Circle(960, 600, 900, glow, brightness))
            + Repeat(50, _ => DrawGlint());

        Shape DrawRay(int i)
        {
            var color = colors[i % colors.Length];
            var gradient = VerticalGradient(-1400, 0, color.WithAlpha(0), color.WithAlpha(230));
            return Transform(
                Fill("M0 0 L-150 -1400 H150 Z", gradient, brightness),
                Translate(960, 600),
                Rotate(i * 24 + time * 26)
            );
        }

        Shape DrawGlint()
        {
            double x = random.NextBetween(100, 1820);
            double y = random.NextBetween(60, 1020);
            double radius = random.NextBetween(10, 38) * brightness;
            double opacity = Math.Abs(Math.Sin(time * 4 + random.NextBetween(0, 6)));
            return Sparkle(x, y, radius, "#fff", opacity);
        }
    }

    /// <summary>Draws one half of the curtain, whose folds sway. Between them, the light shines through.</summary>
    static Shape DrawHalf(double time, SKColor[] colors, double left, double offset)
    {
        const double foldWidth = 960.0 / Folds;
        double brightness = GetProgress(time, 0, OpenStart);
        return Transform(Repeat(Folds, DrawFold), Translate(offset, 0));

        Shape DrawFold(int i)
        {
            var color = colors[(int)(i + left / foldWidth) % colors.Length];
            SKColor lit = Mix(Rgb("#4a1c96"), color, .25 + .5 * brightness);
            SKColor dark = Mix(Rgb("#1c0a48"), color, .1 + .2 * brightness);
            double x = left + i * foldWidth + 5 * Math.Sin(time * 5 + i * .9);
            return Box(x - 8, -10, foldWidth + 16, 1100, 0, LinearGradient(x, 0, x + foldWidth, 0, dark, lit, dark));
        }
    }

    static double Ease(double progress) => progress * progress * (3 - 2 * progress);
}

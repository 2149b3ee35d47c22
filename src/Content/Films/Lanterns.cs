using Velmora.Content.Pictures;
using static Velmora.Content.Films.FilmMaker;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Films;

/// <summary>
/// Draws the story film in which the lanterns on the mountain go out one after another, except the highest. Played
/// backwards, it shows how they light up again.
/// </summary>
static class Lanterns
{
    public const double Seconds = 8;

    const int Count = 27;
    const double FirstOut = 3.4;
    const double LastOut = 6.2;
    const double OutSeconds = .4;

    /// <summary>Draws the frame that is shown after the given seconds, 1920 x 1080.</summary>
    public static Shape DrawFrame(double time)
    {
        var random = new SeededRandom(21);
        double night = .6 * GetProgress(time, FirstOut, LastOut + OutSeconds);
        return new Landscape(Rgb("#2c1b78"), Rgb("#ff6fae"), Rgb("#ffe9a8"), new SeededRandom(8)).Peak()
            + Box(0, 0, 1920, 1080, 0, Palette.Night, night)
            + Times(
                Count,
                i =>
                {
                    double nearness = i / (Count - 1.0);
                    double x = 960 + (60 + 620 * nearness) * Math.Sin(nearness * 11);
                    double y = 500 + 470 * nearness;
                    double sway = Math.Sin(time * 2 + i * 1.7);
                    double rise = (time * .5 + i * .37) % 1;
                    double outTime = random.Between(FirstOut, LastOut);
                    double brightness = i == 0 ? 1 : 1 - GetProgress(time, outTime, outTime + OutSeconds);
                    var lantern = Sparkle(
                        x + 26 * sway,
                        y - 60 - 90 * rise,
                        20 * (.5 + nearness),
                        "#fff0b8",
                        brightness * Math.Sin(Math.PI * rise)
                    );
                    return Landscape.Lantern(
                            x + 5 * sway,
                            y,
                            .45 + .9 * nearness,
                            brightness * (.9 + .1 * Math.Sin(time * 9 + i * 3))
                        ) + lantern;
                }
            );
    }
}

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

    /// <summary>Draws the frame at a time in seconds. It is 1920 x 1080 units large.</summary>
    public static Shape DrawFrame(double time)
    {
        var random = new SeededRandom(21);
        double night = .6 * GetProgress(time, FirstOut, LastOut + OutSeconds);
        return new Landscape(Rgb("#2c1b78"), Rgb("#ff6fae"), Rgb("#ffe9a8"), new SeededRandom(8)).Peak()
            + Box(0, 0, 1920, 1080, 0, Palette.Night, night)
            + Repeat(Count, DrawLantern);

        // The lanterns hang along a path that winds down from the peak towards the viewer.
        Shape DrawLantern(int i)
        {
            double nearness = i / (Count - 1.0);
            double x = 960 + (60 + 620 * nearness) * Math.Sin(nearness * 11);
            double y = 500 + 470 * nearness;
            double sway = Math.Sin(time * 2 + i * 1.7);

            double outTime = random.NextBetween(FirstOut, LastOut);
            double brightness = i == 0 ? 1 : 1 - GetProgress(time, outTime, outTime + OutSeconds);
            double flicker = .9 + .1 * Math.Sin(time * 9 + i * 3);
            var lantern = Landscape.Lantern(x + 5 * sway, y, .45 + .9 * nearness, brightness * flicker);

            // A glint that rises from the lantern again and again.
            double rise = (time * .5 + i * .37) % 1;
            double glintOpacity = brightness * Math.Sin(Math.PI * rise);
            var glint = Sparkle(x + 26 * sway, y - 60 - 90 * rise, 20 * (.5 + nearness), "#fff0b8", glintOpacity);
            return lantern + glint;
        }
    }
}

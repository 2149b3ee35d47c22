using SkiaSharp;
using Velmora.Content.Pictures;
using static Velmora.Content.Films.FilmMaker;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Films;

/// <summary>
/// Draws the film that precedes a play: two lanes of light extend towards the player, notes fly past, and a star grows
/// until it fills the picture. The film begins and ends with an empty sky, which the game shows before and after it.
/// </summary>
static class PlayIntro
{
    public const double Seconds = 1.8;

    // The far and the near end of the lanes on the z axis, and how fast notes move towards the near end, per second.
    const double Far = 16.8;
    const double Near = -1.2;
    const double Speed = 22;

    /// <summary>Time in seconds at which the star appears.</summary>
    const double BurstStart = .9;

    /// <summary>Time in seconds from which the white picture fades to the empty sky.</summary>
    const double FadeStart = 1.4;

    // The camera has the same position, tilt and focal length as in the play.
    const double Height = 4;
    const double Distance = 2.4;
    const double Tilt = 38.7 * Math.PI / 180;
    static readonly Brush sky = VerticalGradient(0, 1080, Rgb("#120a33"), Rgb("#3a1f8f"), Rgb("#1a0f4a"));
    static readonly double focus = 540 / Math.Tan(Math.PI / 6);

    /// <summary>The colors of a note at its upper edge, in the middle and at its lower edge, and its icon.</summary>
    readonly record struct NoteStyle(SKColor Light, SKColor Color, SKColor Deep, string Icon);

    static readonly NoteStyle[] noteStyles =
    [
        new(Rgb("#d2faff"), Rgb("#16bfe0"), Rgb("#075f78"), "star"),
        new(Rgb("#efe0ff"), Rgb("#a35cff"), Rgb("#4a1c96"), "heart"),
        new(Rgb("#ffe0d8"), Rgb("#ff6250"), Rgb("#8d170e"), "up"),
        new(Rgb("#fffad6"), Rgb("#ffc02e"), Rgb("#9a4700"), "star"),
    ];

    /// <summary>Positions of the lanes on the x axis.</summary>
    static readonly double[] lanes = [-3.2, -2.2, -1.2, 1.2, 2.2, 3.2];

    /// <summary>Draws the frame at a time in seconds. It is 1920 x 1080 units large.</summary>
    public static Shape DrawFrame(double time) =>
        Sky(time)
        + Lane(time, -3.74, -.66)
        + Lane(time, .66, 3.74)
        + Notes(time)
        + Burst(time)
        + Box(0, 0, 1920, 1080, 0, sky, 1 - GetProgress(time, 0, .2) + GetProgress(time, FadeStart, Seconds - .05));

    static Shape Sky(double time)
    {
        var beams = Repeat(
            6,
            i => Beam(-750 + i * 300, -26 + i * 10.4 + 7 * Math.Sin(time * 2.6 + i), i % 2 == 0 ? "#ff5fae" : "#7b5bff")
        );
        var glow = RadialGradient(
            960,
            60,
            900,
            (0, Rgb("#ff8cc6").WithAlpha(190)),
            (.4, Rgb("#b1397f").WithAlpha(90)),
            (1, SKColors.Transparent)
        );
        return Box(0, 0, 1920, 1080, 0, sky)
            + Transform(
                Stage.Stars(new SeededRandom(11), 150, 1080),
                Translate(960, 120),
                Scale(1 + time * .25),
                Translate(-960, -120)
            )
            + Glow(Circle(960, 60, 900, glow, Math.Min(1, .3 + time)))
            + Blur(beams, 10, SKBlendMode.Screen);

        static Shape Beam(double x, double angle, string color)
        {
            var light = VerticalGradient(0, 1100, Rgb(color).WithAlpha(120), Rgb(color).WithAlpha(0));
            return Transform(Fill("M-14 0 L-150 1100 H150 L14 0 Z", light), Translate(960 + x, -60), Rotate(-angle));
        }
    }

    /// <summary>
    /// Draws a strip of the floor, which extends to the player within half a second. Lights run along its edges.
    /// </summary>
    static Shape Lane(double time, double left, double right)
    {
        double front = Far + (Near - Far) * Ease(GetProgress(time, .1, .6));
        if (front >= Far)
            return Shape.None;
        Brush floor = VerticalGradient(
            Project(0, 0, Far).Y,
            1080,
            Rgb("#0d0730").WithAlpha(0),
            Rgb("#0b062b").WithAlpha(240),
            Rgb("#0a0524").WithAlpha(250)
        );
        var edges = Strip(left, left + .06) + Strip(right - .06, right);
        var lights = Repeat(4, DrawLights);
        return Blur(Strip(left - .08, right + .08, "#7a4dff", .5), 14)
            + Strip(left, right, floor)
            + edges
            + Blur(lights, 4, SKBlendMode.Screen)
            + lights;

        Shape Strip(double from, double to, Brush? brush = null, double opacity = 1) =>
            Quad(from, to, front, Far, brush ?? "#cdb6ff", opacity);

        // A light on each of the two edges, unless the strip doesn't reach that far yet.
        Shape DrawLights(int i)
        {
            double z = Far - (time * 22 + i * 5) % (Far - Near);
            if (z < front)
                return Shape.None;
            return Quad(left, left + .06, z, z + 1.6, "#fff") + Quad(right - .06, right, z, z + 1.6, "#fff");
        }
    }

    static Shape Notes(double time)
    {
        var random = new SeededRandom(5);
        var notes = Enumerable
            .Range(0, 34)
            .Select(CreateNote)
            .Where(static note => note.Z is > -1.6 and < Far)
            .OrderByDescending(static note => note.Z);
        return Shape.All(notes.Select(static note => Note(note.X, note.Z, note.Style)));

        (double X, double Z, NoteStyle Style) CreateNote(int i)
        {
            double startTime = .15 + i * .045;
            double x = lanes[(int)random.NextBetween(0, 6)];
            var style = noteStyles[(int)random.NextBetween(0, 4)];
            return (x, Far - (time - startTime) * Speed, style);
        }
    }

    /// <summary>
    /// Draws a note as it looks in the play: with a glow, a thick lower edge, a white border and a white symbol.
    /// </summary>
    static Shape Note(double x, double z, NoteStyle style)
    {
        var (screenX, screenY, size) = Project(x, 0, z);
        var note =
            Blur(Body(0, 8, style.Color, .8), 9, SKBlendMode.Screen)
            + Body(11, 0, style.Deep)
            + Body(0, 0, SKColors.White)
            + Body(0, -6, VerticalGradient(-18, 18, style.Light, style.Color, style.Color))
            + Icon(style.Icon, 0, 0, 24, "#fff");

        // Clip the note. Otherwise its layer would be as large as the whole picture, which is slow.
        return Transform(
            Clip("M-90 -60 H90 V70 H-90 Z", Layer(note, GetProgress(z, Far, Far - 3))),
            Translate(screenX, screenY),
            Scale(size / 100)
        );

        static Shape Body(double offsetY, double margin, Brush brush, double opacity = 1) =>
            Box(-44 - margin, -21 - margin + offsetY, 88 + 2 * margin, 42 + 2 * margin, 21 + margin, brush, opacity);
    }

    /// <summary>Draws a star that grows until the whole picture is white.</summary>
    static Shape Burst(double time)
    {
        double progress = GetProgress(time, BurstStart, FadeStart);
        if (progress <= 0)
            return Shape.None;
        double size = 30 + 3_600 * Math.Pow(progress, 2.6);
        double angle = -50 * (1 - progress);
        var random = new SeededRandom(3);
        return Blur(Star(1.5, "#ff8cc6"), 30, SKBlendMode.Screen)
            + Repeat(40, _ => DrawGlint())
            + Star(1.28, "#ff4f9a")
            + Star(1.12, "#ffc83d")
            + Star(1, "#fff")
            + Box(0, 0, 1920, 1080, 0, "#fff", GetProgress(time, FadeStart - .25, FadeStart));

        Shape Star(double scale, Brush brush) =>
            Transform(Shapes.Star(0, 0, size * scale, brush), Translate(960, 420), Rotate(angle));

        Shape DrawGlint()
        {
            double direction = random.NextBetween(0, Math.Tau);
            double glintDistance = progress * random.NextBetween(500, 1500);
            double x = 960 + glintDistance * Math.Cos(direction);
            double y = 420 + glintDistance * Math.Sin(direction);
            return Sparkle(x, y, random.NextBetween(14, 46), "#fff", 1 - progress * .5);
        }
    }

    static Shape Quad(double left, double right, double from, double to, Brush brush, double opacity = 1)
    {
        var path = $"M{Corner(left, from)} L{Corner(right, from)} L{Corner(right, to)} L{Corner(left, to)} Z";
        return Fill(path, brush, opacity);

        static string Corner(double x, double z)
        {
            var point = Project(x, 0, z);
            return PathData($"{point.X} {point.Y}");
        }
    }

    /// <summary>
    /// Projects a point of the stage onto the picture. Also returns the length of a unit there, in pixels.
    /// </summary>
    static (double X, double Y, double Size) Project(double x, double y, double z)
    {
        // Make the point relative to the camera.
        y -= Height;
        z += Distance;

        double depth = Math.Cos(Tilt) * z - Math.Sin(Tilt) * y;
        double screenX = 960 + focus * x / depth;
        double screenY = 540 - focus * (Math.Cos(Tilt) * y + Math.Sin(Tilt) * z) / depth;
        return (screenX, screenY, focus / depth);
    }

    static double Ease(double progress) => 1 - Math.Pow(1 - progress, 3);
}

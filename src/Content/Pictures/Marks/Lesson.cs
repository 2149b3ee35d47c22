using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// Draws instructions for each kind of note in four frames, which the game shows one after another: the note approaches
/// the hit line in the first two, and a hand plays it in the last two.
/// </summary>
static class Lesson
{
    public const int Size = 512;
    public const int Frames = 4;

    /// <summary>How a kind of note looks and is played.</summary>
    /// <param name="Mark">Path of the white symbol on the note.</param>
    sealed record Kind(string Color, string Mark, double Width = 150)
    {
        /// <summary>How far the hand moves while it plays the note.</summary>
        public SKPoint HandMovement { get; init; }

        /// <summary>Path of the band behind the head of a note that is held. Null for other notes.</summary>
        public string? Tail { get; init; }
    }

    static readonly Dictionary<string, Kind> kinds = new()
    {
        ["tap"] = new("#16bfe0", "M0 -20 L6 -8 L19 -6 L9.5 3 L12 16 L0 10 L-12 16 L-9.5 3 L-19 -6 L-6 -8 Z"),
        ["long"] = new("#6fcf2d", "M-22 -5 H22 V5 H-22 Z") { Tail = "M0 0 V-250" },
        ["slide"] = new("#a35cff", "M-22 0 A7 7 0 1 0 -22 .1 Z M7 0 A7 7 0 1 0 7 .1 Z M36 0 A7 7 0 1 0 36 .1 Z")
        {
            HandMovement = new(110, 0),
            Tail = "M0 0 V-70 H110 V-250",
        },
        ["flick"] = new("#ff6250", "M0 -20 L20 -2 V10 L0 -6 L-20 10 V-2 Z M0 2 L20 20 V28 L0 14 L-20 28 V20 Z")
        {
            HandMovement = new(0, -110),
        },
        ["superflick"] = new(
            "#ffc02e",
            "M-50 0 L-30 -20 H-16 L-36 0 L-16 20 H-30 Z M-10 0 L10 -20 H24 L4 0 L24 20 H10 Z M30 0 L50 -20 "
                + "H64 L44 0 L64 20 H50 Z",
            330
        )
        {
            HandMovement = new(-130, 0),
        },
        ["vibrato"] = new(
            "#ff5fae",
            "M-30 6 L-18 -12 L-6 6 L6 -12 L18 6 L30 -12 L30 0 L18 18 L6 0 L-6 18 L-18 0 L-30 18 Z"
        )
        {
            HandMovement = new(46, 0),
            Tail = "M0 0 C-50 -45 50 -80 0 -125 S50 -205 0 -250",
        },
    };

    const double Center = 256;
    const double HitLineY = 352;

    /// <param name="name">Kind of note, such as "tap".</param>
    /// <param name="frame">Number of the frame, from 1 to <see cref="Frames"/>.</param>
    public static Shape Draw(string name, int frame)
    {
        var kind = kinds.GetValueOrDefault(name) ?? throw new InvalidDataException($"There is no lesson for '{name}'.");
        var color = Rgb(kind.Color);
        double nearness = frame switch
        {
            1 => .35,
            2 => .72,
            _ => 1,
        };
        double noteY = HitLineY - (1 - nearness) * 330;
        SKPoint handOffset = frame switch
        {
            3 => new(kind.HandMovement.X / 2, kind.HandMovement.Y / 2),
            4 => kind.HandMovement,
            _ => default,
        };

        var tail = kind.Tail is { } path ? Line(path, "#fff", 74) + Line(path, color, 60) : Shape.None;
        var note = Transform(tail + Head(kind, color), Translate(Center, noteY), Scale(nearness));
        var lane =
            Fill("M190 0 H322 L470 512 H42 Z", VerticalGradient(0, 512, Rgb("#2a1a6b"), Rgb("#4a2fa8")))
            + Line("M190 0 L42 512 M322 0 L470 512", "#fff", 4, .45);
        double targetLeft = Center - kind.Width / 2 - 16;
        var target = Box(targetLeft, HitLineY - 52, kind.Width + 32, 104, 52, "#fff", IsPlayed(frame) ? .4 : .16);
        var burst = IsPlayed(frame) ? Burst(frame, color) : Shape.None;
        var background = Box(0, 0, Size, Size, 0, VerticalGradient(0, Size, Palette.Night, Rgb("#26155c")));
        return Clip(
            "M48 2 H464 A46 46 0 0 1 510 48 V464 A46 46 0 0 1 464 510 H48 A46 46 0 0 1 2 464 V48 A46 46 0 0 1 48 2 Z",
            background + lane + target + note + burst + Hand(frame, handOffset)
        );
    }

    /// <summary>Whether the hand plays the note in a frame.</summary>
    static bool IsPlayed(int frame) => frame > 2;

    /// <summary>
    /// Draws the stars that fly away from a note when it is played. They are further away in frame 4.
    /// </summary>
    static Shape Burst(int frame, SKColor color)
    {
        int distance = frame == 3 ? 92 : 128;
        int starSize = frame == 3 ? 15 : 11;
        return Repeat(9, DrawStar);

        Shape DrawStar(int i)
        {
            Brush brush = i % 2 == 0 ? "#fff" : Lighten(color, .5);
            return Transform(
                Star(0, -distance, starSize, brush),
                Translate(Center, HitLineY),
                Scale(1.25, .8),
                Rotate(i * 40)
            );
        }
    }

    static Shape Head(Kind kind, SKColor color)
    {
        double left = -kind.Width / 2;
        return Box(left, -26, kind.Width, 76, 38, Darken(color, .6))
            + Box(left, -38, kind.Width, 76, 38, "#fff")
            + Box(left + 9, -29, kind.Width - 18, 58, 29, VerticalGradient(-29, 29, Lighten(color, .7), color))
            + Fill(kind.Mark, "#fff");
    }

    /// <summary>
    /// Draws a hand with a glove, and the trail of its movement. In the first two frames it waits below the hit line.
    /// </summary>
    static Shape Hand(int frame, SKPoint offset)
    {
        var glove =
            Line("M0 14 V78", "#fff", 34)
            + Line("M-16 92 H52", "#fff", 60)
            + Line("M-34 82 L-22 104", "#fff", 26)
            + Line("M20 66 V84 M42 70 V88", Rgb("#d9d0f2"), 4)
            + Box(-30, 118, 92, 30, 12, Palette.Vocal)
            + Line("M-16 134 H48", "#fff", 4, .7);
        var trail =
            IsPlayed(frame) && offset != default
                ? Line(PathData($"M{Center} {HitLineY + 6} l{offset.X} {offset.Y}"), "#fff", 26, .45)
                : Shape.None;
        var position = IsPlayed(frame)
            ? Translate(Center + offset.X, HitLineY + offset.Y + 2)
            : Translate(Center + offset.X + 30, HitLineY + offset.Y + 50);
        return trail + Transform(Shadow(glove, 8, 8, Palette.Night.WithAlpha(170)), position, Rotate(-10));
    }
}

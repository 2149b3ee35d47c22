using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// Pixel art made of a drawing: each dot takes the colour that fills most of it, and a dark line runs around.
/// </summary>
static class PixelPortrait
{
    public const int Size = 64;
    public const int Frames = 4;

    const int Detail = 8; // the drawing is this much larger than its dots

    // A plain open mouth: teeth and thin lips would be lost between the dots.
    const string Mouth = "M178 296 H222 L208 320 H192 Z";

    // Long hair ends above the feet.
    const string Room = "M2 2 H62 V46 Q62 58 32 58 Q2 58 2 46 Z";

    /// <summary>A figure with a big head and a small body, in one of the frames of its walk.</summary>
    public static Shape Draw(StarLook look, int frame = 0) =>
        Dots(Small(look with { LeftFoot = frame % 2 == 0 ? 2 : 13 }, jump: frame % 2, mirrored: frame == 3));

    /// <summary>A mascot that hops.</summary>
    public static Shape Draw(Shape mascot, int frame) =>
        Dots(Move(mascot, At(32, frame % 2 == 0 ? 61 : 58.5), Scale(.185, frame % 2 == 0 ? .18 : .19), At(-200, -331)));

    /// <summary>
    /// What the little star in the lobby does, in frames 1 to 4: walk, take a pose, sleep or be surprised.
    /// </summary>
    public static Shape Draw(StarLook look, string act, int frame) =>
        act switch
        {
            "walk" => Draw(look, frame - 1),
            "take" => Dots(
                Small(
                    look with
                    {
                        LeftArm = frame % 2 == 0 ? "hip" : "wave",
                        RightArm = "hip",
                        LeftFoot = 8,
                        Mood = frame > 2 ? Figure.Wink : Figure.Smile,
                    }
                )
            ),
            "sleep" => Dots(
                Small(look with { LeftArm = "rest", RightArm = "rest", Mood = Figure.Joy }, jump: frame > 2 ? -3 : -2)
                    + Times(
                        Math.Min(frame, 3),
                        i =>
                            Move(
                                Line("M0 0 H4 L0 5 H4", Rgb("#fff"), 1.4),
                                At(46 + i * 4, 17 - i * 6),
                                Scale(.8 + i * .15)
                            )
                    )
            ),
            "surprise" => Dots(
                Small(
                    look with
                    {
                        LeftArm = "wave",
                        RightArm = "wave",
                        Mood = Figure.Laugh,
                    },
                    jump: frame switch
                    {
                        2 => 2,
                        3 => 3,
                        _ => 0,
                    },
                    size: .9
                ) + (frame < 4 ? Line("M57 4 V11 M57 15.5 V16", Palette.Gold, 3) : Shape.None)
            ),
            _ => throw new InvalidDataException($"The little star cannot '{act}'."),
        };

    static Shape Small(StarLook look, double jump = 0, bool mirrored = false, double size = 1)
    {
        int mood = look.Mood is Figure.Wink or Figure.Joy ? look.Mood : Figure.Gentle;
        var (_, hair, body, head) = Figure.Parts(look with { RightFoot = look.LeftFoot / 3, Lean = 0, Mood = mood });
        Shape Place(Shape shape) => Inside(Room, Move(shape, At(32, 42.5 - jump), Scale(.118), At(-200, -352)));
        var dress = Move(
            body,
            At(32, 61.6 - Math.Max(0, jump - 1)),
            Scale(mirrored ? -.072 : .072, .0255),
            At(-200, -1262)
        );
        return Move(Place(hair) + dress + Place(head + Fill(Mouth, "#a8294e")), At(32, 62), Scale(size), At(-32, -62));
    }

    public static Shape Dots(Shape drawing) =>
        new(canvas =>
        {
            using var dots = Reduce(drawing);
            canvas.DrawBitmap(dots, 0, 0, SKSamplingOptions.Default);
        });

    static SKBitmap Reduce(Shape drawing)
    {
        using var fine = new SKBitmap(
            new SKImageInfo(Size * Detail, Size * Detail, SKColorType.Rgba8888, SKAlphaType.Premul)
        );
        using (var canvas = new SKCanvas(fine))
        {
            canvas.Scale(Detail);
            drawing.Paint(canvas);
        }

        var dots = new SKColor[Size * Size];
        var pixels = fine.Pixels;
        for (int i = 0; i < dots.Length; i++)
            dots[i] = Dot(pixels, i % Size * Detail, i / Size * Detail);

        var small = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        small.Pixels = [.. dots.Select((color, i) => color.Alpha > 0 ? color : Edge(dots, i))];
        return small;
    }

    // The middle one of the colours that look most alike; nothing where the drawing fills less than half of the dot.
    static SKColor Dot(SKColor[] pixels, int left, int top)
    {
        var inside = new List<SKColor>(Detail * Detail);
        for (int y = top; y < top + Detail; y++)
        for (int x = left; x < left + Detail; x++)
            if (pixels[y * Size * Detail + x] is { Alpha: > 127 } color)
                inside.Add(color.WithAlpha(255));
        if (inside.Count < Detail * Detail / 2)
            return SKColors.Empty;

        var common = inside.GroupBy(c => (c.Red >> 5, c.Green >> 5, c.Blue >> 5)).MaxBy(g => g.Count())!.ToArray();
        return common[common.Length / 2];
    }

    static SKColor Edge(SKColor[] dots, int i)
    {
        int x = i % Size;
        int y = i / Size;
        SKColor At(int x, int y) => x is >= 0 and < Size && y is >= 0 and < Size ? dots[y * Size + x] : SKColors.Empty;
        var next = new[] { At(x - 1, y), At(x + 1, y), At(x, y - 1), At(x, y + 1) }.FirstOrDefault(c => c.Alpha > 0);
        return next.Alpha > 0 ? Mix(Shade(next, .6), Rgb("#1d0f33"), .45) : SKColors.Empty;
    }
}

using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// Turns drawings into pixel art: each pixel gets the color that covers most of it, and the result gets a dark
/// outline.
/// </summary>
static class PixelPortrait
{
    public const int Size = 64;
    public const int Frames = 4;

    /// <summary>Width and height of the part of the drawing that becomes one pixel.</summary>
    const int SamplesPerPixel = 8;

    // A simple open mouth, because teeth and thin lips are smaller than a pixel.
    const string Mouth = "M178 296 H222 L208 320 H192 Z";

    // The area for the head and the hair. Long hair is cut off above the feet.
    const string HeadArea = "M2 2 H62 V46 Q62 58 32 58 Q2 58 2 46 Z";

    /// <summary>Draws a walking person with a big head and a small body.</summary>
    /// <param name="frame">Frame of the animation, from 0 to 3.</param>
    public static Shape Draw(StarLook look, int frame = 0) =>
        ToPixelArt(
            DrawSmall(look with { LeftLegAngle = frame % 2 == 0 ? 2 : 13 }, jump: frame % 2, isMirrored: frame == 3)
        );

    /// <summary>Draws a hopping mascot.</summary>
    /// <param name="frame">Frame of the animation, from 0 to 3.</param>
    public static Shape Draw(Shape mascot, int frame) =>
        ToPixelArt(
            Transform(
                mascot,
                Translate(32, frame % 2 == 0 ? 61 : 58.5),
                Scale(.185, frame % 2 == 0 ? .18 : .19),
                Translate(-200, -331)
            )
        );

    /// <summary>Draws the character who walks through the lobby.</summary>
    /// <param name="animation">The animation: "walk", "take" (strikes a pose), "sleep" or "surprise".</param>
    /// <param name="frame">Frame of the animation, from 1 to 4.</param>
    public static Shape Draw(StarLook look, string animation, int frame) =>
        animation switch
        {
            "walk" => Draw(look, frame - 1),
            "take" => ToPixelArt(Pose(look, frame)),
            "sleep" => ToPixelArt(Sleep(look, frame)),
            "surprise" => ToPixelArt(Surprise(look, frame)),
            _ => throw new InvalidDataException($"There is no animation '{animation}' of the character in the lobby."),
        };

    static Shape Pose(StarLook look, int frame) =>
        DrawSmall(
            look with
            {
                LeftArm = frame % 2 == 0 ? "hip" : "wave",
                RightArm = "hip",
                LeftLegAngle = 8,
                Mood = frame > 2 ? Figure.Wink : Figure.Smile,
            }
        );

    static Shape Sleep(StarLook look, int frame)
    {
        look = look with { LeftArm = "rest", RightArm = "rest", Mood = Figure.Joy };
        return DrawSmall(look, jump: frame > 2 ? -3 : -2) + Repeat(Math.Min(frame, 3), DrawLetterZ);

        static Shape DrawLetterZ(int i) =>
            Transform(
                Line("M0 0 H4 L0 5 H4", Rgb("#fff"), 1.4),
                Translate(46 + i * 4, 17 - i * 6),
                Scale(.8 + i * .15)
            );
    }

    static Shape Surprise(StarLook look, int frame)
    {
        look = look with { LeftArm = "wave", RightArm = "wave", Mood = Figure.Laugh };
        double jump = frame switch
        {
            2 => 2,
            3 => 3,
            _ => 0,
        };
        var exclamationMark = frame < 4 ? Line("M57 4 V11 M57 15.5 V16", Palette.Gold, 3) : Shape.None;
        return DrawSmall(look, jump, size: .9) + exclamationMark;
    }

    /// <summary>Draws a person with a big head and a small body.</summary>
    /// <param name="jump">
    /// By how many pixels the head is raised, or lowered if negative. The body rises by one pixel less, so that it
    /// seems to stretch.
    /// </param>
    static Shape DrawSmall(StarLook look, double jump = 0, bool isMirrored = false, double size = 1)
    {
        // Of all moods, only those with closed eyes can be recognized at this size.
        int mood = look.Mood is Figure.Wink or Figure.Joy ? look.Mood : Figure.Gentle;
        var (_, hair, body, head) = Figure.DrawLayers(
            look with
            {
                RightLegAngle = look.LeftLegAngle / 3,
                HeadTilt = 0,
                Mood = mood,
            }
        );
        var smallBody = Transform(
            body,
            Translate(32, 61.6 - Math.Max(0, jump - 1)),
            Scale(isMirrored ? -.072 : .072, .0255),
            Translate(-200, -1262)
        );
        var figure = Enlarge(hair) + smallBody + Enlarge(head + Fill(Mouth, "#a8294e"));
        return Transform(figure, Translate(32, 62), Scale(size), Translate(-32, -62));

        // The head is larger than the body.
        Shape Enlarge(Shape shape) =>
            Clip(HeadArea, Transform(shape, Translate(32, 42.5 - jump), Scale(.118), Translate(-200, -352)));
    }

    /// <summary>Returns a drawing of <see cref="Size"/> as pixel art.</summary>
    public static Shape ToPixelArt(Shape drawing) =>
        new(canvas =>
        {
            using var pixels = Downscale(drawing);
            canvas.DrawBitmap(pixels, 0, 0, SKSamplingOptions.Default);
        });

    static SKBitmap Downscale(Shape drawing)
    {
        using var largeBitmap = new SKBitmap(
            new SKImageInfo(Size * SamplesPerPixel, Size * SamplesPerPixel, SKColorType.Rgba8888, SKAlphaType.Premul)
        );
        using (var canvas = new SKCanvas(largeBitmap))
        {
            canvas.Scale(SamplesPerPixel);
            drawing.Paint(canvas);
        }

        var pixels = new SKColor[Size * Size];
        var samples = largeBitmap.Pixels;
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = GetPixelColor(samples, i % Size * SamplesPerPixel, i / Size * SamplesPerPixel);

        var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Pixels = [.. pixels.Select((color, i) => color.Alpha > 0 ? color : GetOutlineColor(pixels, i))];
        return bitmap;
    }

    /// <summary>
    /// Returns the most common color in the area of a pixel. Similar colors count as one. Returns a transparent
    /// color if the drawing covers less than half of the area.
    /// </summary>
    static SKColor GetPixelColor(SKColor[] samples, int left, int top)
    {
        var visibleSamples = new List<SKColor>(SamplesPerPixel * SamplesPerPixel);
        for (int y = top; y < top + SamplesPerPixel; y++)
        for (int x = left; x < left + SamplesPerPixel; x++)
            if (samples[y * Size * SamplesPerPixel + x] is { Alpha: > 127 } color)
                visibleSamples.Add(color.WithAlpha(255));
        if (visibleSamples.Count < SamplesPerPixel * SamplesPerPixel / 2)
            return SKColors.Empty;

        var mostCommon = visibleSamples
            .GroupBy(static color => (color.Red >> 5, color.Green >> 5, color.Blue >> 5))
            .MaxBy(static similarColors => similarColors.Count())!
            .ToArray();
        return mostCommon[mostCommon.Length / 2];
    }

    /// <summary>
    /// Returns the color of a transparent pixel: that of the outline if it touches the drawing, otherwise transparent.
    /// </summary>
    static SKColor GetOutlineColor(SKColor[] pixels, int i)
    {
        int x = i % Size;
        int y = i / Size;
        SKColor[] neighbors =
        [
            GetNeighbor(x - 1, y),
            GetNeighbor(x + 1, y),
            GetNeighbor(x, y - 1),
            GetNeighbor(x, y + 1),
        ];
        var neighbor = neighbors.FirstOrDefault(static color => color.Alpha > 0);
        return neighbor.Alpha > 0 ? Mix(Darken(neighbor, .6), Rgb("#1d0f33"), .45) : SKColors.Empty;

        SKColor GetNeighbor(int column, int row)
        {
            bool isInside = column is >= 0 and < Size && row is >= 0 and < Size;
            return isInside ? pixels[row * Size + column] : SKColors.Empty;
        }
    }
}

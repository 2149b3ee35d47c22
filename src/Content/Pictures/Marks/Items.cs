using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// Draws things that players own, earn or buy, each in a box of 100 x 100. Most have a white outline, like stickers.
/// </summary>
static class Items
{
    static Shape Sticker(Shape shape) => Shadow(Outline(shape, 4, SKColors.White), 3, 2, Palette.Ink.WithAlpha(90));

    public static Shape Plain(string icon, SKColor color) => Icon(icon, 50, 50, 84, color);

    public static Shape Disc(string icon, SKColor color) =>
        Sticker(
            Circle(50, 50, 40, VerticalGradient(10, 90, Lighten(color, .3), color, Darken(color, .12)))
                + Icon(icon, 50, 50, 52, "#fff")
        );

    public static Shape Coin(string icon, SKColor color) => Sticker(CoinFace(icon, color));

    static Shape CoinFace(string icon, SKColor color) =>
        Circle(50, 53, 39, Darken(color, .5))
        + Circle(50, 49, 39, VerticalGradient(10, 88, Lighten(color, .55), color, Darken(color, .16)))
        + Ring(50, 49, 30, 30, Darken(color, .3), 4)
        + Icon(icon, 50, 50, 36, Darken(color, .4))
        + Icon(icon, 50, 48, 36, Lighten(color, .85))
        + Line("M22 38 A30 30 0 0 1 44 18", "#fff", 4, .8);

    public static Shape Gem(SKColor color) => Sticker(GemFace(color));

    static Shape GemFace(SKColor color) =>
        Fill("M28 18 H72 L92 42 L50 88 L8 42 Z", color)
        + Fill("M28 18 L36 42 H8 Z M72 18 L92 42 H64 Z", Lighten(color, .35))
        + Fill("M28 18 H72 L64 42 H36 Z", Lighten(color, .62))
        + Fill("M36 42 H64 L50 88 Z", Lighten(color, .2))
        + Fill("M64 42 H92 L50 88 Z", Darken(color, .3))
        + Sparkle(34, 30, 9, "#fff");

    /// <summary>Draws a group of crystals.</summary>
    /// <param name="level">Number of crystals, from 1 to 3.</param>
    public static Shape Stone(string icon, SKColor color, int level)
    {
        var left = level > 1 ? Transform(Crystal(26, 34, 12, 84), Rotate(-14, 26, 84)) : Shape.None;
        var right = level > 2 ? Transform(Crystal(74, 34, 12, 84), Rotate(14, 74, 84)) : Shape.None;
        var middle = Crystal(50, level == 1 ? 20 : 10, 21, 91);
        var glints = level > 2 ? Sparkle(22, 20, 11, Palette.Gold) + Sparkle(80, 18, 8, Palette.Gold) : Shape.None;
        return Sticker(left + right + middle + Icon(icon, 50, 58, 27, "#fff")) + glints;

        Shape Crystal(double x, double top, double halfWidth, double bottom)
        {
            double leftEdge = x - halfWidth;
            double rightEdge = x + halfWidth;
            double upperY = top + halfWidth * 1.3;
            double lowerY = bottom - halfWidth * .6;
            return Fill(
                    PathData(
                        $"M{x} {top} L{rightEdge} {upperY} V{lowerY} L{x} {bottom} L{leftEdge} {lowerY} V{upperY} Z"
                    ),
                    VerticalGradient(top, bottom, Lighten(color, .55), color)
                )
                + Fill(PathData($"M{x} {top} L{rightEdge} {upperY} V{lowerY} L{x} {bottom} Z"), Darken(color, .26), .75)
                + Fill(
                    PathData($"M{x} {top} L{leftEdge} {upperY} L{x} {top + halfWidth * 1.9} L{rightEdge} {upperY} Z"),
                    Lighten(color, .7),
                    .8
                );
        }
    }

    /// <summary>Draws the crystals of three elements, each in its color.</summary>
    public static Shape Stones() =>
        Transform(Stone("dance", Palette.Dance, 3), Translate(25, 6), Scale(.5))
        + Transform(Stone("vocal", Palette.Vocal, 3), Translate(2, 43), Scale(.5))
        + Transform(Stone("session", Palette.Session, 3), Translate(48, 43), Scale(.5));

    public static Shape Ticket(string icon, SKColor color) =>
        Sticker(
            Transform(
                Fill(
                    "M12 26 H88 A5 5 0 0 1 93 31 V42 A8 8 0 0 0 93 58 V69 A5 5 0 0 1 88 74 H12 "
                        + "A5 5 0 0 1 7 69 V58 A8 8 0 0 0 7 42 V31 A5 5 0 0 1 12 26 Z",
                    VerticalGradient(26, 74, Lighten(color, .3), color, Darken(color, .1))
                )
                    + Line("M68 32 V36 M68 44 V48 M68 56 V60 M68 68 V69", "#fff", 3, .8)
                    + Icon(icon, 39, 50, 36, "#fff")
                    + Star(81, 50, 7, "#fff"),
                Rotate(-12, 50, 50),
                Scale(.93),
                Translate(3.5, 3.5)
            )
        );

    public static Shape Bottle(string icon, SKColor color) =>
        Sticker(
            Fill(
                "M40 22 H60 V38 C78 44 84 56 84 68 C84 84 72 92 50 92 C28 92 16 84 16 68 C16 56 22 44 40 38 Z",
                Lighten(color, .78)
            )
                + Fill(
                    "M19 58 Q35 50 50 58 T81 58 C84 78 76 88 50 88 C24 88 16 78 19 58 Z",
                    VerticalGradient(54, 90, Lighten(color, .2), Darken(color, .15))
                )
                + Box(36, 10, 28, 15, 5, "#b8784f")
                + Box(36, 10, 28, 6, 3, "#d69a6c")
                + Icon(icon, 50, 71, 27, "#fff")
                + Line("M27 56 Q30 48 38 45", "#fff", 4)
        );

    /// <summary>Draws a table lamp, with the icon on its shade.</summary>
    public static Shape Lamp(string icon, SKColor color) =>
        Sticker(
            Box(45, 44, 10, 42, 0, "#b8784f")
                + Box(26, 80, 48, 12, 6, "#b8784f")
                + Box(26, 80, 48, 6, 3, "#d69a6c")
                + Circle(50, 58, 13, Lighten(Palette.Gold, .5))
                + Fill(
                    "M32 8 H68 Q71 8 72 11 L90 56 Q91 60 87 60 H13 Q9 60 10 56 L28 11 Q29 8 32 8 Z",
                    VerticalGradient(8, 60, Lighten(color, .3), Darken(color, .12))
                )
                + Icon(icon, 50, 37, 32, "#fff")
                + Line("M24 48 L35 20", "#fff", 4, .8)
        );

    /// <summary>Draws a paper box with biscuits.</summary>
    public static Shape Snacks(string icon, SKColor color)
    {
        const string chocolate = "#7a4630";
        var stick = Box(-4, 0, 8, 44, 4, "#f0c48c") + Box(-5, 0, 10, 26, 5, chocolate);
        return Sticker(
            Transform(stick, Translate(33, 12), Rotate(-10))
                + Transform(stick, Translate(47, 8), Rotate(-2))
                + Circle(67, 34, 17, "#d69a6c")
                + Circle(62, 28, 3, chocolate)
                + Circle(73, 31, 3, chocolate)
                + Circle(66, 39, 3, chocolate)
                + Fill("M16 44 H84 L76 92 H24 Z", VerticalGradient(44, 92, Lighten(color, .25), Darken(color, .15)))
                + Box(13, 42, 74, 9, 4, Lighten(color, .7))
                + Circle(50, 71, 15, "#fff")
                + Icon(icon, 50, 71, 20, color)
        );
    }

    public static Shape Present(string icon, SKColor color) =>
        Sticker(PresentBody(color) + PresentLid(color) + PresentLabel(icon, color));

    /// <summary>Draws a present whose lid has come off, with light shining out of it.</summary>
    public static Shape OpenPresent(string icon, SKColor color) =>
        // Scale everything down, because the lid stands out of the box of 100 x 100.
        Transform(
            Fill(
                "M22 44 L6 2 H94 L78 44 Z",
                VerticalGradient(2, 44, Palette.Gold.WithAlpha(0), Lighten(Palette.Gold, .5))
            )
                + Sticker(
                    Transform(PresentLid(color), Translate(13, 46), Rotate(-30), Scale(.84), Translate(-10, -48))
                        + PresentBody(color)
                        + Box(20, 42, 60, 8, 3, Lighten(Palette.Gold, .6))
                        + PresentLabel(icon, color)
                )
                + Star(76, 30, 9, Palette.Gold)
                + Sparkle(88, 16, 8, "#fff")
                + Sparkle(62, 36, 5, "#fff"),
            Translate(50, 54),
            Scale(.84),
            Translate(-50, -50)
        );

    static Shape PresentBody(SKColor color) =>
        Box(16, 42, 68, 48, 6, VerticalGradient(42, 90, color, Darken(color, .2)))
        + Box(43, 42, 14, 48, 0, Palette.Gold);

    static Shape PresentLid(SKColor color) =>
        Box(10, 28, 80, 20, 6, Lighten(color, .25))
        + Box(43, 28, 14, 20, 0, Lighten(Palette.Gold, .4))
        + Line("M50 27 C40 4 18 10 26 21 C31 27 42 27 50 27 C58 27 69 27 74 21 C82 10 60 4 50 27", Palette.Gold, 7);

    static Shape PresentLabel(string icon, SKColor color) => Circle(50, 67, 15, "#fff") + Icon(icon, 50, 67, 20, color);

    /// <summary>Draws a heap of gems (icon "gem") or of coins with an icon.</summary>
    /// <param name="level">Size of the heap, from 1 (a single piece) to 4.</param>
    public static Shape Heap(string icon, SKColor color, int level)
    {
        (double X, double Y, double Size)[] slots =
        [
            (50, 58, .66),
            (29, 64, .5),
            (71, 64, .5),
            (36, 36, .48),
            (64, 36, .48),
            (50, 22, .36),
            (22, 44, .32),
            (78, 44, .32),
        ];
        var piece = icon == "gem" ? GemFace(color) : CoinFace(icon, color);
        int count = level switch
        {
            1 => 1,
            2 => 3,
            3 => 5,
            _ => slots.Length,
        };
        if (count == 1)
            return Sticker(Transform(piece, Translate(50, 50), Scale(.9), Translate(-50, -50)));

        // The first piece is in front of the others.
        var pieces = slots
            .Take(count)
            .Reverse()
            .Select(slot => Transform(piece, Translate(slot.X, slot.Y), Scale(slot.Size), Translate(-50, -50)))
            .Select(static placedPiece => Outline(placedPiece, 1.6, SKColors.White));
        return Sticker(Shape.All(pieces));
    }

    /// <summary>Draws a song in the shop: a record halfway out of its sleeve.</summary>
    public static Shape Record(SKColor color) =>
        Sticker(
            Circle(64, 50, 30, Palette.Ink)
                + Ring(64, 50, 22, 22, "#fff", 1.5, .3)
                + Circle(64, 50, 10, Lighten(color, .5))
                + Box(10, 16, 56, 68, 7, VerticalGradient(16, 84, Lighten(color, .25), color, Darken(color, .15)))
                + Icon("session", 38, 50, 36, "#fff")
        );
}

using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>Draws icons of grades, ranks and skills, and backgrounds that the game stretches.</summary>
static class Badges
{
    /// <summary>
    /// Draws one star for each grade, side by side. They are gold, or violet if the character is awakened.
    /// </summary>
    public static Picture Stars(int grade, bool isAwakened)
    {
        const int size = 48;
        const int step = 36;
        var brush = isAwakened
            ? VerticalGradient(6, 42, Rgb("#ff9be8"), Rgb("#8a3dff"))
            : VerticalGradient(6, 42, Rgb("#ffe27a"), Rgb("#ff9a1f"));
        const string star =
            "M24 6 L29.4 17.6 L42 19.2 L32.6 28 L35.2 40.6 L24 34.2 L12.8 40.6 L15.4 28 L6 19.2 L18.6 17.6 Z";
        return new(step * (grade - 1) + size, size, Row(Line(star, "#fff", 7)) + Row(Fill(star, brush)));

        Shape Row(Shape shape) => Repeat(grade, i => Transform(shape, Translate(i * step, 0)));
    }

    /// <summary>Draws a skill as a hexagon with an icon.</summary>
    public static Shape Skill(string icon, SKColor color) =>
        Line(HexagonPath, "#fff", 11)
        + Fill(HexagonPath, VerticalGradient(12, 88, Lighten(color, .25), color, Darken(color, .25)))
        + Line("M50 17 L78 33 V48", "#fff", 3, .6)
        + Icon(icon, 50, 50, 48, "#fff");

    const string HexagonPath = "M50 12 L83 31 V69 L50 88 L17 69 V31 Z";

    /// <summary>
    /// Draws the medal of a tier. A higher level has more feathers on its wings, and a crown from level 6 on.
    /// </summary>
    public static Shape Medal(SKColor color, int level)
    {
        var wing = Repeat(Math.Min(3, level / 2), DrawFeather);
        var wings = wing + Transform(wing, Translate(100, 0), Scale(-1, 1));
        var crown = level > 5 ? Icon("crown", 50, 15, 24, Palette.Gold) : Shape.None;
        return Shadow(
            Outline(
                wings
                    + Fill(
                        "M50 18 L77 29 V54 C77 74 62 84 50 92 C38 84 23 74 23 54 V29 Z",
                        VerticalGradient(18, 92, Lighten(color, .45), color, Darken(color, .25))
                    )
                    + Fill("M50 18 L77 29 V54 C77 74 62 84 50 92 Z", Darken(color, .3), .35)
                    + Star(50, 53, 20, "#fff")
                    + crown,
                3.5,
                SKColors.White
            ),
            3,
            2,
            Palette.Ink.WithAlpha(90)
        );

        Shape DrawFeather(int i)
        {
            int rootOffset = i * 14;
            int tipOffset = i * 12;
            var path =
                PathData($"M32 {60 - rootOffset} Q{10 - i * 2} {58 - rootOffset} {7 - i} {36 - tipOffset} ")
                + PathData($"Q20 {44 - tipOffset} 34 {46 - rootOffset} Z");
            return Fill(path, Lighten(color, .25 + i * .2));
        }
    }

    /// <summary>Draws a shield with an icon, such as the emblem of a region.</summary>
    public static Shape Shield(string icon, SKColor color) =>
        Line(ShieldPath, "#fff", 11)
        + Fill(ShieldPath, VerticalGradient(10, 90, Lighten(color, .3), color, Darken(color, .2)))
        + Line("M20 34 Q50 48 80 34", "#fff", 4, .7)
        + Icon(icon, 50, 58, 40, "#fff")
        + Star(50, 26, 8, Palette.Gold);

    const string ShieldPath = "M16 14 Q50 24 84 14 V50 C84 72 66 84 50 92 C34 84 16 72 16 50 Z";

    /// <summary>Draws the sign of an empty slot: a pale icon in a dashed circle.</summary>
    public static Shape EmptySlot(string icon) =>
        Circle(50, 50, 42, "#ece8f6")
        + Repeat(
            12,
            i => Transform(Line("M0 -42 A42 42 0 0 1 11 -40.5", "#b9b0d6", 5), Translate(50, 50), Rotate(i * 30))
        )
        + Icon(icon, 50, 50, 42, "#b9b0d6");

    /// <summary>Draws a panel with round corners, which the game stretches to any size.</summary>
    public static Picture Panel(SKColor color) =>
        new(
            96,
            96,
            Box(2, 6, 92, 88, 26, Darken(color, .3))
                + Box(2, 2, 92, 86, 26, VerticalGradient(2, 88, Lighten(color, .18), color))
                + Line("M28 8 H68", "#fff", 4, .5)
        )
        {
            Border = new(32, 32, 32, 32),
        };

    /// <summary>Draws a label background with round ends, which the game stretches to any width.</summary>
    public static Picture Ribbon(SKColor color) =>
        new(
            96,
            48,
            Box(2, 2, 92, 44, 22, "#fff")
                + Box(5, 5, 86, 38, 19, VerticalGradient(5, 43, Lighten(color, .3), color, Darken(color, .08)))
        )
        {
            Border = new(26, 12, 26, 12),
        };
}

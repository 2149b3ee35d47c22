using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// Draws the grades that players reach in a song as thick, slanted letters with a gradient and two outlines.
/// </summary>
static class Letters
{
    // Each letter is a line along the given path. It stands on y = 0 and is 70 high.
    static readonly Dictionary<char, (string Path, double Width)> letters = new()
    {
        ['S'] = ("M44 -58 C38 -68 8 -72 4 -54 C1 -38 46 -38 44 -17 C42 4 8 4 0 -10", 46),
        ['A'] = ("M0 0 L24 -70 L48 0 M9 -20 H39", 48),
        ['B'] = ("M0 0 V-70 H20 C46 -70 44 -38 20 -38 H0 M20 -38 C52 -38 50 0 20 0 H0", 44),
        ['C'] = ("M46 -58 C36 -74 0 -74 0 -35 C0 4 36 4 46 -12", 46),
    };

    // The colors of each grade: top, middle and bottom of the gradient, then the inner outline.
    static readonly Dictionary<string, string[]> colors = new()
    {
        ["SS"] = ["#fff7c9", "#ffc83d", "#ff8a1f", "#7d2f00"],
        ["S"] = ["#fff3b0", "#ffc12e", "#ff9420", "#7d3a00"],
        ["A"] = ["#ffd0e6", "#ff6cae", "#e6347f", "#6d0f3d"],
        ["B"] = ["#c9ecff", "#4bb8ff", "#1f7fe0", "#0c3a73"],
        ["C"] = ["#d3f7e4", "#4fd3a0", "#1f9f73", "#0a4a35"],
    };

    /// <summary>Draws a grade, such as "SS", in the center of a box of 100 x 100.</summary>
    public static Shape Grade(string grade)
    {
        const double gap = 16;
        var gradeColors =
            colors.GetValueOrDefault(grade) ?? throw new InvalidDataException($"There is no grade '{grade}'.");
        double width = grade.Sum(static letter => letters[letter].Width + gap) - gap;
        double scale = Math.Min(1, 66 / width);
        var gradient = VerticalGradient(-76, 6, Rgb(gradeColors[0]), Rgb(gradeColors[1]), Rgb(gradeColors[2]));
        var slant = SKMatrix.CreateSkew(-.18f, 0);
        return Transform(
            Write("#fff", 36) + Write(gradeColors[3], 28) + Write(gradient, 17),
            Translate(50, 50),
            Scale(scale * .86),
            slant,
            Translate(-width / 2, 35)
        );

        Shape Write(Brush brush, double lineWidth)
        {
            double x = 0;
            var text = Shape.None;
            foreach (char letter in grade)
            {
                text += Transform(Line(letters[letter].Path, brush, lineWidth), Translate(x, 0));
                x += letters[letter].Width + gap;
            }
            return text;
        }
    }
}

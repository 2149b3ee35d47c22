using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;

namespace Velmora.Content.Pictures;

/// <summary>The cover of a song: a motif in three colors. Each is a row of jackets.csv.</summary>
/// <param name="Sprite">Name of the picture.</param>
/// <param name="Motif">One of the motifs that <see cref="Draw"/> knows.</param>
/// <param name="TopColor">Color at the top of the background, also used in the motif.</param>
/// <param name="BottomColor">Color at the bottom of the background, also used in the motif.</param>
/// <param name="MotifColor">Main color of the motif.</param>
/// <param name="Seed">Determines the random details.</param>
sealed record Jacket(string Sprite, string Motif, SKColor TopColor, SKColor BottomColor, SKColor MotifColor, int Seed)
{
    /// <summary>Width and height of the drawing.</summary>
    public const float Size = 300;

    public static Jacket Read(Sheet.Row row) =>
        new(
            row["sprite"],
            row["motif"],
            row.GetColor("from") ?? SKColors.Black,
            row.GetColor("to") ?? SKColors.White,
            row.GetColor("ink") ?? SKColors.White,
            (int)row.GetNumber("seed")
        );

    public Shape Draw()
    {
        // Without the factor, the first random numbers of all covers would be close to 0, as the seeds are small.
        var random = new SeededRandom(Seed * 7919);
        var motif = Motif switch
        {
            "peak" => Peak(),
            "orbit" => Orbit(),
            "tide" => Tide(),
            "city" => City(random),
            "petal" => Petal(),
            "bolt" => Bolt(random),
            "disc" => Disc(),
            "rain" => Rain(random),
            "eclipse" => Eclipse(random),
            _ => throw new InvalidDataException(
                $"The cover '{Sprite}' has the motif '{Motif}'. Use one of those in Jacket.cs, or add it there."
            ),
        };
        var glints = Repeat(9, _ => CreateGlint(random));
        return Box(0, 0, Size, Size, 0, LinearGradient(30, 0, 180, 300, TopColor, BottomColor)) + glints + motif;
    }

    static Shape CreateGlint(SeededRandom random)
    {
        double x = random.NextBetween(16, 284);
        double y = random.NextBetween(14, 125);
        double radius = random.NextBetween(3.5, 11);
        return Sparkle(x, y, radius, "#fff", .85);
    }

    Shape Peak() =>
        Circle(206, 96, 74, MotifColor, .18)
        + Circle(206, 96, 52, MotifColor)
        + Fill("M-10 300 L70 150 L112 208 L176 104 L320 300 Z", TopColor, .55)
        + Fill("M176 104 L206 145 L186 160 L172 146 L156 158 L148 149 Z", "#fff")
        + Fill("M-10 310 L58 214 L112 262 L190 186 L310 310 Z", TopColor);

    Shape Orbit() =>
        Transform(
            Ring(0, 0, 138, 34, MotifColor, 12, .5)
                + Circle(0, 0, 78, MotifColor)
                + Fill("M-75 -20 A78 78 0 0 0 -75 20 Q0 44 75 20 A78 78 0 0 0 75 -20 Q0 4 -75 -20 Z", TopColor, .3)
                + Line("M-138 0 A138 34 0 0 0 138 0", "#fff", 12)
                + Circle(118, -74, 15, "#fff"),
            Translate(150, 152),
            Rotate(-22)
        );

    Shape Tide()
    {
        return Circle(150, 150, 82, MotifColor)
            + Repeat(4, DrawStripe)
            + Fill(Wave(206, 26, 0), "#fff", .55)
            + Fill(Wave(232, 26, -50), TopColor, .7)
            + Fill(Wave(262, 22, -10), TopColor);

        // A horizontal stripe from edge to edge of the sun.
        Shape DrawStripe(int i)
        {
            double halfWidth = Math.Sqrt(82 * 82 - Math.Pow(i * 18 - 14, 2));
            double y = 136 + i * 18;
            return Line(
                PathData($"M{150 - halfWidth} {y} H{150 + halfWidth}"),
                BottomColor,
                4 + i * 2,
                end: SKStrokeCap.Butt
            );
        }
    }

    /// <summary>Returns the outline of water that reaches below the picture. Its surface has two crests.</summary>
    static string Wave(double y, double height, double shift) =>
        PathData($"M{shift - 60} {y} q105 {-height} 210 0 t210 0 q105 {-height} 210 0 t210 0 V320 H-60 Z");

    Shape City(SeededRandom random)
    {
        return Circle(84, 84, 36, MotifColor) + Repeat(9, DrawHouse);

        Shape DrawHouse(int i)
        {
            double height = random.NextBetween(70, 200);
            double x = i * 36 - 8;
            int windowCount = (int)(height / 22) * 2;
            return Box(x, 300 - height, 32, height + 4, 4, TopColor) + Repeat(windowCount, DrawWindow);

            Shape DrawWindow(int window)
            {
                bool isLit = random.Next() > .42;
                return isLit
                    ? Box(x + 6 + window % 2 * 12, 310 - height + window / 2 * 22, 8, 11, 2, MotifColor)
                    : Shape.None;
            }
        }
    }

    Shape Petal()
    {
        return Transform(
            Repeat(8, DrawPetal) + Circle(0, 0, 27, TopColor) + Circle(0, 0, 13, "#fff"),
            Translate(150, 150)
        );

        Shape DrawPetal(int i)
        {
            var color = i % 2 == 1 ? SKColors.White : MotifColor;
            return Transform(Fill("M0 0 C-46 -44 -34 -98 0 -128 C34 -98 46 -44 0 0 Z", color, .88), Rotate(i * 45));
        }
    }

    Shape Bolt(SeededRandom random)
    {
        const string flash = "M180 26 L72 168 H138 L116 276 L232 120 H162 Z";
        return Repeat(7, DrawBeam) + Line(flash, TopColor, 13) + Fill(flash, MotifColor);

        Shape DrawBeam(int i)
        {
            var path = PathData($"M60 -10 H{random.NextBetween(74, 88)} L-36 310 H-60 Z");
            return Transform(Fill(path, "#fff", random.NextBetween(.1, .3)), Translate(i * 62 - 96, 0));
        }
    }

    Shape Disc() =>
        Circle(150, 150, 118, TopColor)
        + Repeat(4, i => Ring(150, 150, 106 - i * 13, 106 - i * 13, "#fff", 2, .22))
        + Fill("M150 150 L84 52 A118 118 0 0 1 128 34 Z M150 150 L216 248 A118 118 0 0 1 172 266 Z", "#fff", .28)
        + Circle(150, 150, 53, MotifColor)
        + Icon("heart", 150, 152, 65, BottomColor);

    Shape Rain(SeededRandom random)
    {
        return Repeat(16, DrawDrop)
            + Transform(
                Line("M150 150 V238 A17 17 0 0 0 184 238", "#fff", 11)
                    + Fill(
                        "M34 166 A116 116 0 0 1 266 166 Q247 144 227 166 Q208 144 188 166 Q150 138 112 166 "
                            + "Q92 144 73 166 Q53 144 34 166 Z",
                        MotifColor
                    )
                    + Fill("M150 50 Q112 90 112 166 Q150 138 188 166 Q188 90 150 50 Z", "#fff")
                    + Fill("M150 50 Q80 78 73 166 Q53 144 34 166 A116 116 0 0 1 150 50 Z", TopColor, .16)
                    + Line("M150 36 V52", "#fff", 9),
                Rotate(-10, 150, 150)
            );

        Shape DrawDrop(int i)
        {
            double x = 12 + i % 8 * 38 + random.NextBetween(0, 16);
            double y = random.NextBetween(20, 250);
            return Line(PathData($"M{x} {y} l-7 22"), "#fff", 5, random.NextBetween(.25, .65));
        }
    }

    /// <summary>Draws a dark sun with pointed rays over mountains and water.</summary>
    Shape Eclipse(SeededRandom random)
    {
        var night = Tint.Mix(TopColor, SKColors.Black, .5);
        return Repeat(26, DrawRay)
            + Circle(150, 138, 98, MotifColor, .16)
            + Circle(150, 138, 88, MotifColor)
            + Circle(150, 138, 80, night)
            + Line("M92 104 A67 67 0 0 1 140 72", "#fff", 5, .7)
            + Fill("M-10 252 L40 224 L78 244 L128 214 L176 246 L226 218 L310 254 V310 H-10 Z", TopColor)
            + Fill("M-10 280 Q80 258 150 276 T310 272 V310 H-10 Z", night);

        Shape DrawRay(int i) =>
            Transform(
                Fill(PathData($"M-5 -84 L0 {-random.NextBetween(100, 150)} L5 -84 Z"), MotifColor, .85),
                Translate(150, 138),
                Rotate(i * 360 / 26.0)
            );
    }
}

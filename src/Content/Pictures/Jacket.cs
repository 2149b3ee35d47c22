using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;

namespace Velmora.Content.Pictures;

/// <summary>A song's jacket: one motif in three colours, in a box of 300 x 300. A row of jackets.csv.</summary>
sealed record Jacket(string Sprite, string Motif, SKColor From, SKColor To, SKColor Ink, int Seed)
{
    public const float Size = 300;

    public static Jacket Read(Sheet.Row row) =>
        new(
            row["sprite"],
            row["motif"],
            row.Color("from") ?? SKColors.Black,
            row.Color("to") ?? SKColors.White,
            row.Color("ink") ?? SKColors.White,
            (int)row.Number("seed")
        );

    public Shape Draw()
    {
        var dice = new Dice(Seed * 7919);
        var motif = Motif switch
        {
            "peak" => Peak(),
            "orbit" => Orbit(),
            "tide" => Tide(),
            "city" => City(dice),
            "petal" => Petal(),
            "bolt" => Bolt(dice),
            "disc" => Disc(),
            "rain" => Rain(dice),
            "eclipse" => Eclipse(dice),
            _ => throw new InvalidDataException(
                $"The jacket '{Sprite}' names the motif '{Motif}', which Jacket.cs doesn't draw."
            ),
        };
        return Box(0, 0, Size, Size, 0, Across(30, 0, 180, 300, From, To))
            + Times(9, _ => Sparkle(dice.Between(16, 284), dice.Between(14, 125), dice.Between(3.5, 11), "#fff", .85))
            + motif;
    }

    Shape Peak() =>
        Circle(206, 96, 74, Ink, .18)
        + Circle(206, 96, 52, Ink)
        + Fill("M-10 300 L70 150 L112 208 L176 104 L320 300 Z", From, .55)
        + Fill("M176 104 L206 145 L186 160 L172 146 L156 158 L148 149 Z", "#fff")
        + Fill("M-10 310 L58 214 L112 262 L190 186 L310 310 Z", From);

    Shape Orbit() =>
        Move(
            Ring(0, 0, 138, 34, Ink, 12, .5)
                + Circle(0, 0, 78, Ink)
                + Fill("M-75 -20 A78 78 0 0 0 -75 20 Q0 44 75 20 A78 78 0 0 0 75 -20 Q0 4 -75 -20 Z", From, .3)
                + Line("M-138 0 A138 34 0 0 0 138 0", "#fff", 12)
                + Circle(118, -74, 15, "#fff"),
            At(150, 152),
            Turn(-22)
        );

    Shape Tide()
    {
        Shape Gleam(int i)
        {
            double half = Math.Sqrt(82 * 82 - Math.Pow(i * 18 - 14, 2));
            double y = 136 + i * 18;
            return Line(D($"M{150 - half} {y} H{150 + half}"), To, 4 + i * 2, end: SKStrokeCap.Butt);
        }
        return Circle(150, 150, 82, Ink)
            + Times(4, Gleam)
            + Fill(Wave(206, 26, 0), "#fff", .55)
            + Fill(Wave(232, 26, -50), From, .7)
            + Fill(Wave(262, 22, -10), From);
    }

    // Two hills and two valleys, closed below the picture.
    static string Wave(double y, double height, double shift) =>
        D($"M{shift - 60} {y} q105 {-height} 210 0 t210 0 q105 {-height} 210 0 t210 0 V320 H-60 Z");

    Shape City(Dice dice)
    {
        Shape House(int i)
        {
            double height = dice.Between(70, 200);
            double x = i * 36 - 8;
            return Box(x, 300 - height, 32, height + 4, 4, From)
                + Times(
                    (int)(height / 22) * 2,
                    window =>
                        dice.Roll() > .42
                            ? Box(x + 6 + window % 2 * 12, 310 - height + window / 2 * 22, 8, 11, 2, Ink)
                            : Shape.None
                );
        }
        return Circle(84, 84, 36, Ink) + Times(9, House);
    }

    Shape Petal() =>
        Move(
            Times(
                8,
                i =>
                    Move(
                        Fill(
                            "M0 0 C-46 -44 -34 -98 0 -128 C34 -98 46 -44 0 0 Z",
                            i % 2 == 1 ? SKColors.White : Ink,
                            .88
                        ),
                        Turn(i * 45)
                    )
            )
                + Circle(0, 0, 27, From)
                + Circle(0, 0, 13, "#fff"),
            At(150, 150)
        );

    Shape Bolt(Dice dice)
    {
        const string flash = "M180 26 L72 168 H138 L116 276 L232 120 H162 Z";
        return Times(
                7,
                i =>
                    Move(
                        Fill(D($"M60 -10 H{dice.Between(74, 88)} L-36 310 H-60 Z"), "#fff", dice.Between(.1, .3)),
                        At(i * 62 - 96, 0)
                    )
            )
            + Line(flash, From, 13)
            + Fill(flash, Ink);
    }

    Shape Disc() =>
        Circle(150, 150, 118, From)
        + Times(4, i => Ring(150, 150, 106 - i * 13, 106 - i * 13, "#fff", 2, .22))
        + Fill("M150 150 L84 52 A118 118 0 0 1 128 34 Z M150 150 L216 248 A118 118 0 0 1 172 266 Z", "#fff", .28)
        + Circle(150, 150, 53, Ink)
        + Icon("heart", 150, 152, 65, To);

    Shape Rain(Dice dice)
    {
        Shape Drop(int i)
        {
            double x = 12 + i % 8 * 38 + dice.Between(0, 16);
            double y = dice.Between(20, 250);
            return Line(D($"M{x} {y} l-7 22"), "#fff", 5, dice.Between(.25, .65));
        }
        return Times(16, Drop)
            + Move(
                Line("M150 150 V238 A17 17 0 0 0 184 238", "#fff", 11)
                    + Fill(
                        "M34 166 A116 116 0 0 1 266 166 Q247 144 227 166 Q208 144 188 166 Q150 138 112 166 Q92 144 73 166 Q53 144 34 166 Z",
                        Ink
                    )
                    + Fill("M150 50 Q112 90 112 166 Q150 138 188 166 Q188 90 150 50 Z", "#fff")
                    + Fill("M150 50 Q80 78 73 166 Q53 144 34 166 A116 116 0 0 1 150 50 Z", From, .16)
                    + Line("M150 36 V52", "#fff", 9),
                Turn(-10, 150, 150)
            );
    }

    // A black sun with torn rays over a drowned horizon.
    Shape Eclipse(Dice dice)
    {
        var night = Tint.Mix(From, SKColors.Black, .5);
        return Times(
                26,
                i =>
                    Move(
                        Fill(D($"M-5 -84 L0 {-dice.Between(100, 150)} L5 -84 Z"), Ink, .85),
                        At(150, 138),
                        Turn(i * 360 / 26.0)
                    )
            )
            + Circle(150, 138, 98, Ink, .16)
            + Circle(150, 138, 88, Ink)
            + Circle(150, 138, 80, night)
            + Line("M92 104 A67 67 0 0 1 140 72", "#fff", 5, .7)
            + Fill("M-10 252 L40 224 L78 244 L128 214 L176 246 L226 218 L310 254 V310 H-10 Z", From)
            + Fill("M-10 280 Q80 258 150 276 T310 272 V310 H-10 Z", night);
    }
}

using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// The stage under the peak, 1920 x 1080: sky, mountains, moon, city lights, beams and the round floor.
/// </summary>
static class Stage
{
    const double Middle = 960;
    const double FloorHeight = 1010;

    /// <summary>Rosy as in the lobby, or golden for great moments.</summary>
    /// <param name="empty">
    /// Without the glow and the floor, which then are pictures of their own: they go with whoever stands on them.
    /// </param>
    public static Shape Draw(bool golden = false, bool empty = false)
    {
        var dice = new Dice(7);
        var (warm, deep) = Colors(golden);
        var sky = Box(
            0,
            0,
            1920,
            1080,
            0,
            Down(0, 1080, (0, Rgb("#120a33")), (.45, Rgb("#3a1f8f")), (.78, Rgb("#9a3fb0")), (.95, deep))
        );
        return sky
            + Stars(dice, 120, 620)
            + (empty ? Shape.None : Light(golden))
            + Mountain(330, 400, 520, "#43209c", "#6a3cc9")
            + Mountain(1600, 360, 560, "#43209c", "#6a3cc9")
            + Mountain(20, 560, 360, "#351a85", "#5530b0")
            + Mountain(1900, 560, 380, "#351a85", "#5530b0")
            + Soft(
                Beam(-700, -24, .5, warm)
                    + Beam(-260, -9, .45, warm)
                    + Beam(260, 9, .45, warm)
                    + Beam(700, 24, .5, warm),
                5,
                SKBlendMode.Screen
            )
            + Crowd(dice)
            + (empty ? Shape.None : Floor(golden));
    }

    /// <summary>The glow behind who stands on it.</summary>
    public static Shape Light(bool golden)
    {
        var (warm, deep) = Colors(golden);
        var glow = Around(
            Middle,
            470,
            620,
            (0, warm.WithAlpha(217)),
            (.45, deep.WithAlpha(89)),
            (1, deep.WithAlpha(0))
        );
        return Glow(Circle(Middle, 470, 620, glow))
            + Circle(Middle, 430, 300, "#fff", .1)
            + Circle(Middle, 430, 244, "#fff", .12);
    }

    static (SKColor Warm, SKColor Deep) Colors(bool golden) =>
        golden ? (Rgb("#ffd98a"), Rgb("#ff9a5a")) : (Rgb("#ff9fd2"), Rgb("#ff5fa8"));

    public static Shape Stars(Dice dice, int count, double depth) =>
        Times(
            count,
            _ =>
                Circle(
                    dice.Between(0, 1920),
                    dice.Between(0, depth),
                    dice.Between(.8, 3),
                    "#fff",
                    dice.Between(.25, .95)
                )
        );

    // A dark body, a lit left side and snow on the top.
    public static Shape Mountain(double x, double y, double wide, Ink dark, Ink lit, double foot = FloorHeight)
    {
        SKPoint Slope(double side, double down) => new((float)(x + wide * side), (float)(y + (foot - y) * down));
        SKPoint[] snow =
        [
            Slope(0, 0),
            Slope(.2, .2),
            Slope(.1, .165),
            Slope(.02, .24),
            Slope(-.07, .175),
            Slope(-.13, .22),
            Slope(-.2, .2),
        ];
        return Fill(D($"M{x} {y} L{x + wide} {foot} H{x - wide} Z"), dark)
            + Fill(
                D(
                    $"M{x} {y} L{x - wide} {foot} H{x - wide * .25} L{x + wide * .08} {y + wide * .5} L{x - wide * .05} {y + wide * .3} Z"
                ),
                lit
            )
            + Fill("M" + string.Join(" L", snow.Select(p => D($"{p.X} {p.Y}"))) + " Z", "#ffe9f5");
    }

    // A wide soft beam with a brighter one inside.
    static Shape Beam(double x, double angle, double opacity, SKColor warm)
    {
        var light = Down(0, 1250, (0, SKColors.White.WithAlpha(204)), (.8, warm.WithAlpha(0)));
        return Move(
            Fill("M-16 0 L-150 1250 H150 L16 0 Z", light, opacity * .75)
                + Fill("M-9 0 L-70 1250 H70 L9 0 Z", light, opacity * .5),
            At(Middle + x, -40),
            Turn(angle)
        );
    }

    // The dark rows before the stage, with the lights that people wave.
    static Shape Crowd(Dice dice)
    {
        Ink[] lights = ["#ffd98a", "#ff9fd2", "#8fd8ff", "#fff"];
        return Fill(
                D($"M0 {FloorHeight - 96} Q960 {FloorHeight - 170} 1920 {FloorHeight - 96} V1080 H0 Z"),
                Down(840, 1080, Rgb("#2a1466"), Rgb("#140a38"))
            )
            + Times(34, i => Stick(30 + i * 56 + dice.Between(-18, 18), dice.Between(-26, 26), lights[i % 4]))
            + Times(
                90,
                i =>
                    Circle(
                        i * 21.5 + dice.Between(0, 12),
                        Row(i * 21.5) - dice.Between(0, 20),
                        dice.Between(2, 6),
                        lights[i % 4],
                        dice.Between(.35, .95)
                    )
            );
    }

    static Shape Stick(double x, double lean, Ink light) =>
        Move(Line("M0 0 V-30", light, 16, .22) + Line("M0 0 V-30", light, 6, .95), At(x, Row(x)), Turn(lean));

    // Where the last row of the crowd ends.
    static double Row(double x) => FloorHeight - 90 - 36 * Math.Sin(Math.PI * x / 1920);

    /// <summary>The round floor and the light on it.</summary>
    public static Shape Floor(bool golden)
    {
        var warm = Colors(golden).Warm;
        var light = Move(
            Circle(0, 0, 540, Around(0, 0, 540, (0, SKColors.White), (.35, warm), (1, Rgb("#6a35d0")))),
            At(Middle, FloorHeight),
            Scale(1, 76 / 540.0)
        );
        return Oval(Middle, FloorHeight + 26, 560, 86, "#0d0628", .7)
            + Oval(Middle, FloorHeight + 8, 540, 78, "#4a25a8")
            + light
            + Ring(Middle, FloorHeight, 520, 70, "#fff", 5)
            + Ring(Middle, FloorHeight, 400, 52, "#fff", 3, .6)
            + Glow(
                Move(
                    Circle(0, 0, 700, Around(0, 0, 700, (0, warm.WithAlpha(110)), (1, warm.WithAlpha(0)))),
                    At(Middle, FloorHeight - 20),
                    Scale(1, .34)
                )
            );
    }
}

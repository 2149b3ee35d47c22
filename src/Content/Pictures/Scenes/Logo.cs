using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>The game's name: letters drawn as lines, the M is the mountain, a star rises over it.</summary>
static class Logo
{
    public static readonly SKRect Bounds = SKRect.Create(-134, -66, 1400, 642);

    const string peak = "M404 386 L520 128 L566 214 L612 128 L728 386 L648 386 L592 262 L566 314 L540 262 L484 386 Z";
    const string star = "M566 -30 L585 9 L629 14 L596 44 L605 87 L566 65 L527 87 L536 44 L503 14 L547 9 Z";
    const string snow = "M520 128 L566 214 L612 128 L651 214 L628 202 L610 222 L592 196 L566 250 L540 196 L522 222 L504 202 L481 214 Z";

    // Between star, mountain and the lower word nothing of what lies behind may show.
    const string gaps = "M520 128 L566 40 L612 128 L566 214 Z M484 386 L566 262 L648 386 Z M330 430 H808 V520 H330 Z";

    // Each letter on a base line at y = 0, capitals 150 high, and how wide it is.
    static readonly Dictionary<char, (string Path, double Width)> letters = new()
    {
        ['V'] = ("M0 -150 L56 0 L112 -150", 112),
        ['E'] = ("M88 -150 H0 V0 H88 M0 -76 H74", 88),
        ['L'] = ("M0 -150 V0 H80", 80),
        ['O'] = ("M62 -150 C104 -150 124 -118 124 -75 C124 -32 104 0 62 0 C20 0 0 -32 0 -75 C0 -118 20 -150 62 -150 Z", 124),
        ['R'] = ("M0 0 V-150 H54 C88 -150 102 -128 102 -104 C102 -80 88 -58 54 -58 H0 M50 -58 L104 0", 104),
        ['A'] = ("M0 0 L62 -150 L124 0 M22 -42 H102", 124),
        ['P'] = ("M0 0 V-150 H58 C92 -150 106 -126 106 -102 C106 -78 92 -52 58 -52 H0", 106),
        ['K'] = ("M0 -150 V0 M94 -150 L8 -70 M36 -92 L100 0", 100),
    };

    // One over the other: a dark shadow, a violet back, a white rim, then the letters in their colours.
    public static Shape Draw()
    {
        var rosy = Down(-165, 15, Rgb("#fff"), Rgb("#fff"), Rgb("#ffd3e8"), Rgb("#ff7fbb"));
        var slope = Down(120, 390, Rgb("#ff9fd0"), Rgb("#ff4f9a"), Rgb("#7a3cf0"));
        var gold = Down(-165, 15, Rgb("#ffe68a"), Rgb("#ffa52e"));
        return Back("#1a0a45", 56, 12) + Back("#5a23c4", 46, 0)
            + Name("#fff", 42) + Edged(peak, "#fff", 22) + Edged(star, "#fff", 16)
            + Name(rosy, 30) + Edged(peak, slope, 8) + Edged(snow, "#fff", 10) + Fill(star, Down(-30, 87, Rgb("#fff6c2"), Rgb("#ffb52e"))) + Under(gold, 26);
    }

    static Shape Back(Ink ink, double rim, double lower) => Move(
        Name(ink, 30 + rim, solid: true) + Edged(peak, ink, 8 + rim) + Edged(gaps, ink, rim * .8) + Edged(star, ink, rim) + Under(ink, 26 + rim * 1.5, solid: true),
        At(0, lower));

    static Shape Name(Ink ink, double width, bool solid = false) => Move(Word("VEL", -60, 62, ink, width, solid) + Word("ORA", 748, 50, ink, width, solid), At(18, 372));

    static Shape Under(Ink ink, double width, bool solid = false) => Move(Word("PEAK", 0, 126, ink, width, solid), At(330, 520), Scale(.6));

    static Shape Word(string text, double x, double gap, Ink ink, double width, bool solid)
    {
        var word = Shape.None;
        foreach (char c in text)
        {
            var (path, wide) = letters[c];
            word += Move(Line(path, ink, width) + (solid ? Fill(path, ink) : Shape.None), At(x, 0));
            x += wide + gap;
        }
        return word;
    }

    static Shape Edged(string path, Ink ink, double width) => Line(path, ink, width) + Fill(path, ink);
}

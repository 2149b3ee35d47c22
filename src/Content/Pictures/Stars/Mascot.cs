/*
 * Composes a mascot from one color and the name of an icon; all shades of the body, feet and eyes
 * derive from that color. Draw stacks the parts from back to front and finally enlarges the whole
 * to fit the area of a portrait.
 */
using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// Draws a plush star with an icon on its belly. Mascots are used to upgrade other stars. The body is where
/// <see cref="Figure"/> has the face, so that the same portraits fit both.
/// </summary>
static class Mascot
{
    /// <summary>
    /// Used both to fill the body and to clip its shading, which reaches beyond the outline on the
    /// right.
    /// </summary>
    const string Body =
        "M200 44 C214 44 220 58 232 92 C238 108 246 114 264 116 C300 120 318 122 322 136 "
        + "C326 150 312 162 290 182 C276 194 274 204 278 222 C286 258 290 276 278 284 C266 292 252 282 222 264 "
        + "C206 254 194 254 178 264 C148 282 134 292 122 284 C110 276 114 258 122 222 C126 204 124 194 110 182 "
        + "C88 162 74 150 78 136 C82 122 100 120 136 116 C154 114 162 108 168 92 C180 58 186 44 200 44 Z";

    public static Shape Draw(SKColor color, string icon)
    {
        var dark = Mix(Darken(color, .75), Rgb("#1d0f33"), .5);
        // Drawn around the origin and placed twice without mirroring, so the highlights are on the
        // same side in both eyes.
        var eye = Oval(0, 0, 13, 17, dark) + Oval(-4, -6, 5, 6, "#fff") + Oval(5, 7, 2.5, 3, "#fff", .9);
        // The feet come first, so that the body hides their upper part. The transformations apply
        // from last to first: the point (200, 172) moves to the origin, everything grows by 1.12,
        // and the point lands on (200, 188). The top of the body thus stays near y = 44, as 188 -
        // 1.12 * 128 is about 44.6.
        return Transform(
            Oval(160, 282, 22, 14, Darken(color, .3))
                + Oval(240, 282, 22, 14, Darken(color, .3))
                + Fill(Body, VerticalGradient(50, 290, Lighten(color, .4), color, Darken(color, .1)))
                + Clip(
                    Body,
                    Fill("M230 40 C250 150 250 230 210 300 H340 V40 Z", Darken(color, .2), .35)
                        + Oval(168, 120, 26, 12, "#fff", .35)
                )
                + Transform(eye, Translate(166, 172))
                + Transform(eye, Translate(234, 172))
                + Oval(140, 196, 14, 8, "#ff5f8a", .4)
                + Oval(260, 196, 14, 8, "#ff5f8a", .4)
                + Fill("M188 190 Q200 186 212 190 Q212 206 200 206 Q188 206 188 190 Z", "#a8294e")
                + Oval(200, 202, 6, 3.5, "#ff8f9f")
                + Circle(200, 240, 25, "#fff")
                + Icon(icon, 200, 240, 32, Darken(color, .2)),
            Translate(200, 188),
            Scale(1.12),
            Translate(-200, -172)
        );
    }
}

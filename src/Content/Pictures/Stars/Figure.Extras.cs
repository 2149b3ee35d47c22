/*
 * Draws what a figure wears on its head, and the halo, cape and crown of awakened stars. Accessory
 * chooses by look.Accessory: an empty name adds nothing and an unknown one raises an error. Pieces
 * are either placed directly in picture coordinates or drawn around (0, 0) and then turned and
 * moved. Aura paints the halo first and the cape over it, and clips glints and hem line to
 * CapePath. Its five stars sit on the halo at -100 to 100 degrees, with the largest at the top.
 */
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

// Accessories, and what only awakened stars wear.
partial class Figure
{
    /// <summary>
    /// Symmetrical about x = 200: a point at x has a partner at 400 - x, such as -44 and 444. Keep
    /// to this when moving a point. Aura both fills this path and clips with it.
    /// </summary>
    const string CapePath =
        "M130 404 C50 560 -6 860 -44 1150 Q20 1204 84 1166 Q140 1216 200 1176 Q260 1216 316 1166 "
        + "Q380 1204 444 1150 C406 860 350 560 270 404 Z";

    /// <summary>Draws the accessory on the head.</summary>
    Shape Accessory() =>
        look.Accessory switch
        {
            "" => Shape.None,
            "ribbons" => BothSides(Bow(98, 132, .74, trimColor)),
            "headset" => Headset(),
            "flower" => Repeat(5, i => Transform(Oval(0, -19, 14, 18, "#fff"), Translate(290, 140), Rotate(i * 72)))
                + Circle(290, 140, 11, mainColor),
            "moon" => Fill(
                "M300 112 C270 116 262 156 290 172 C302 178 316 174 322 164 C302 168 288 140 300 112 Z",
                trimColor
            ) + Star(316, 136, 11, trimColor),
            "glasses" => BothSides(
                Box(112, 212, 76, 74, 34, "#fff", .16)
                    + Line(
                        "M146 212 H154 A34 34 0 0 1 188 246 V252 A34 34 0 0 1 154 286 H146 "
                            + "A34 34 0 0 1 112 252 V246 A34 34 0 0 1 146 212 Z",
                        Darken(mainColor, .45),
                        6
                    )
            ) + Line("M188 244 Q200 236 212 244", Darken(mainColor, .45), 6),
            "hat" => Hat(),
            "band" => Line("M76 190 C84 96 150 78 200 78 C250 78 316 96 324 190", trimColor, 13)
                + Star(284, 112, 24, Lighten(trimColor, .5)),
            "star" => Star(288, 146, 24, trimColor) + Star(262, 116, 12, Lighten(trimColor, .4)),
            "beret" => Beret(),
            "clips" => Line("M268 150 L296 138 M272 170 L302 158", trimColor, 10),
            _ => throw CreateError("extra", look.Accessory),
        };

    /// <summary>
    /// The dark band goes first and the thin trimColor line on top of it. The microphone and its
    /// arm stay outside BothSides, so they appear on the left side alone.
    /// </summary>
    Shape Headset()
    {
        var dark = Darken(mainColor, .5);
        return Line("M80 236 C56 40 344 40 320 236", dark, 13)
            + Line("M84 200 C70 66 330 66 316 200", trimColor, 4)
            + BothSides(
                Fill("M62 214 Q62 200 78 200 H92 Q98 200 98 210 V268 Q98 278 90 278 H78 Q62 278 62 262 Z", mainColor)
                    + Fill("M84 212 H98 V268 H84 Z", Darken(mainColor, .35))
            )
            + Line("M80 276 Q92 314 130 318", dark, 6)
            + Oval(136, 318, 10, 8, dark);
    }

    /// <summary>
    /// The steps apply from last to first: shrink to .78, turn by 20 degrees, then move to (262,
    /// 88). The star at (20, -20) thus ends up near (282, 79).
    /// </summary>
    Shape Hat() =>
        Transform(
            Fill("M-58 10 Q0 34 58 10 Q60 -4 44 -6 H-44 Q-60 -4 -58 10 Z", Darken(mainColor, .45))
                + Fill("M-36 -2 L-42 -66 Q0 -82 42 -66 L36 -2 Q0 12 -36 -2 Z", Darken(mainColor, .35))
                + Fill("M-37 -10 L-38 -26 Q0 -12 38 -26 L37 -10 Q0 6 -37 -10 Z", trimColor)
                + Star(20, -20, 13, "#fff"),
            Translate(262, 88),
            Rotate(20),
            Scale(.78)
        );

    /// <summary>
    /// The whole shape is moved down by 14 at the end, so its numbers are 14 less than the height
    /// in the picture: the star at y 78 appears at 92.
    /// </summary>
    Shape Beret() =>
        Transform(
            Fill("M66 118 C52 62 120 12 206 14 C296 14 362 66 338 122 C290 96 130 88 66 118 Z", mainColor)
                + Fill(
                    "M66 118 C130 88 290 96 338 122 C338 136 328 138 318 134 C270 110 140 106 84 132 "
                        + "C74 134 66 130 66 118 Z",
                    Darken(mainColor, .3)
                )
                + Line("M206 16 Q204 2 214 -4", Darken(mainColor, .3), 9)
                + Star(286, 78, 17, trimColor),
            Translate(0, 14)
        );

    /// <summary>Draws the halo and the cape of an awakened star, which are behind everything else.</summary>
    Shape Aura() =>
        Ring(200, 183, 160, 160, "#ffd75e", 5)
        + Ring(200, 183, 146, 146, "#fff", 2, .7)
        + Repeat(
            5,
            i => Transform(Star(0, -160, i == 2 ? 20 : 15, "#ffe9a0"), Translate(200, 183), Rotate(i * 50 - 100))
        )
        + Fill(CapePath, VerticalGradient(420, 1180, Darken(capeColor, .45), capeColor, Lighten(capeColor, .5)))
        + Clip(
            CapePath,
            Shape.All(glints.Select(static glint => Sparkle(glint.X, glint.Y, glint.Size, "#fff")))
                + Line(
                    "M-44 1140 Q20 1194 84 1156 Q140 1206 200 1166 Q260 1206 316 1156 Q380 1194 444 1140",
                    "#ffd75e",
                    10
                )
        );

    /// <summary>
    /// Centre and size of the glints, in picture coordinates. They aren't mirrored, and whatever
    /// reaches past the cape's edge is cut off by Clip.
    /// </summary>
    static readonly (double X, double Y, double Size)[] glints =
    [
        (40, 1000, 22),
        (90, 880, 12),
        (340, 940, 20),
        (296, 1090, 14),
        (120, 1110, 16),
        (360, 1100, 12),
        (60, 760, 10),
        (330, 760, 12),
        (200, 1120, 12),
        (10, 1110, 12),
    ];

    /// <summary>
    /// The crown and its darker rim share the curve from (146, 106) to (254, 106), so they join
    /// without a gap; change it in both. The gem takes capeColor to match the cape.
    /// </summary>
    Shape Crown() =>
        Fill("M146 106 L150 70 L174 90 L200 48 L226 90 L250 70 L254 106 Q200 86 146 106 Z", "#ffc93d")
        + Fill("M146 106 Q200 86 254 106 L253 114 Q200 95 147 114 Z", "#e89a2b")
        + Oval(200, 82, 8, 10, capeColor)
        + BothSides(Circle(152, 68, 6, "#fff3c4"))
        + Circle(200, 46, 7, "#fff3c4");
}

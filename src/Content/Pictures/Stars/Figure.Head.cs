/*
 * Builds the shapes of head and hair from the colors, brushes and haircuts that the constructor
 * has set. Shapes are joined with +, and a later one covers an earlier one, so the order of the
 * terms decides what is in front. DrawLayers puts BackHair behind the body, and Head and Braid in
 * front of it, then tilts both layers by the same angle so that they stay together. Most paths use
 * the coordinates of the whole figure, but an eye is drawn around the origin and then moved into
 * place.
 */
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

// The head and the hair.
partial class Figure
{
    const string FacePath =
        "M104 200 C103 250 112 284 140 310 C162 330 186 342 200 342 C214 342 238 330 260 310 "
        + "C288 284 297 250 296 200 C294 130 250 100 200 100 C150 100 106 130 104 200 Z";
    const string EarPath = "M108 232 C90 218 80 238 88 260 C94 278 106 284 112 276 Z";
    const string ScalpPath =
        "M84 262 C56 140 116 50 200 50 C284 50 344 140 316 262 C308 290 292 306 272 312 L128 312 "
        + "C108 306 92 290 84 262 Z";
    /// <summary>
    /// Reaches across the whole top of the head. Head clips it to the outline of the fringe, so one
    /// path serves all fringes.
    /// </summary>
    const string GleamPath =
        "M92 180 C102 144 130 118 172 110 C161 122 157 134 156 152 C151 140 147 134 142 131 "
        + "C133 142 128 154 127 170 C121 160 117 157 112 156 C104 162 97 170 92 180 Z M188 108 "
        + "C206 106 228 108 246 113 C237 122 235 132 235 146 C229 136 223 129 216 126 C210 134 207 144 207 156 "
        + "C201 140 197 122 188 108 Z M262 119 C282 127 298 143 307 168 C299 158 293 154 287 154 "
        + "C282 142 274 130 262 119 Z";
    /// <summary>
    /// Centered on the origin, as are the two lids below, so that Eye can mirror and scale it
    /// before moving it.
    /// </summary>
    const string EyePath = "M-28 5 C-27 -20 -12 -34 3 -34 C19 -34 30 -19 29 5 C28 23 14 34 0 34 C-16 34 -28 21 -28 5 Z";
    /// <summary>
    /// The two spikes at negative x are the outer lashes of the left eye. Mirroring turns them
    /// outwards on the right eye too.
    /// </summary>
    const string LidPath =
        "M31 -10 C27 -28 17 -39 3 -39 C-13 -39 -25 -30 -30 -17 L-45 -21 L-34 -7 L-43 -5 L-28 5 "
        + "C-26 -13 -16 -29 3 -29 C15 -29 25 -21 31 -10 Z";
    const string BoldLidPath =
        "M31 -12 C26 -30 16 -39 2 -39 C-14 -39 -28 -28 -36 -8 L-28 2 C-25 -14 -14 -28 3 -28 C15 -28 25 -22 31 -12 Z";

    // The index is the mood: smile, laugh, cool, wink, gentle, joy, worry, surprise, pout.
    static readonly Shape[] mouths =
    [
        Line("M182 300 Q200 314 218 300", "#a83250", 5),
        Fill("M177 296 Q200 291 223 296 C223 319 212 328 200 328 C188 328 177 319 177 296 Z", "#a8294e")
            + Fill("M188 319 Q200 309 212 319 Q206 328 200 328 Q194 328 188 319 Z", "#ff8f9f")
            + Fill("M180 296 Q200 291 220 296 L218 303 Q200 298 182 303 Z", "#fff"),
        Line("M186 304 Q202 310 216 298", "#a83250", 5),
        Fill("M180 297 Q200 303 220 297 C219 316 210 324 200 324 C190 324 181 316 180 297 Z", "#a8294e")
            + Fill("M189 317 Q200 309 211 317 Q206 324 200 324 Q194 324 189 317 Z", "#ff8f9f")
            + Fill("M206 301 L211 309 L216 299 Z", "#fff"),
        Line("M189 302 Q200 310 211 302", "#a83250", 5),
        Fill("M177 296 Q200 291 223 296 C223 319 212 328 200 328 C188 328 177 319 177 296 Z", "#a8294e")
            + Fill("M188 319 Q200 309 212 319 Q206 328 200 328 Q194 328 188 319 Z", "#ff8f9f"),
        Line("M184 306 Q192 298 200 304 Q208 310 216 302", "#a83250", 5),
        Oval(200, 308, 12, 15, "#a8294e") + Oval(200, 315, 8, 7, "#ff8f9f"),
        Line("M187 310 Q200 298 213 310", "#a83250", 5),
    ];

    Shape BackHair()
    {
        var strands = Strands(backHair.Strands, darkHairColor);
        var outline = Fill(backHair.Outline, backHairBrush);
        // The strands of a mirrored part are clipped inside BothSides, so they are mirrored with
        // it. The outline comes last and covers the inner parts of both sides. Without a mirrored
        // part, the strands lie on the outline itself.
        var hair = backHair.MirroredPart is { } pair
            ? BothSides(Fill(pair, backHairBrush) + Clip(pair, strands)) + outline
            : outline + Clip(backHair.Outline, strands);
        // Buns come first, so that the hair covers them where they overlap.
        return backHair.HasBuns ? BothSides(Bun()) + hair : hair;
    }

    Shape Bun() =>
        Oval(92, 84, 50, 48, backHairBrush)
        + Line("M66 92 Q70 60 96 62 Q120 66 114 88 Q104 104 90 92", darkHairColor, 5, .5);

    /// <summary>
    /// The order matters: the face covers the inner edge of the ears, and the fringe covers eyes
    /// and mouth where it hangs over them. The brows come last and stay visible on top of the
    /// fringe. The mood must be from 0 to 8, because it is used directly as an index of the mouths.
    /// </summary>
    Shape Head() =>
        Fill(ScalpPath, backHairBrush)
        + (
            fringe.ShowsEars
                ? BothSides(Fill(EarPath, skinColor) + Line("M98 246 Q92 250 98 262", darkSkinColor, 4))
                : Shape.None
        )
        + Fill(FacePath, skinColor)
        + Clip(
            FacePath,
            // The shadow of the fringe on the face.
            Transform(Fill(fringe.Outline, darkSkinColor, .75), Translate(0, 12))
                + BothSides(Oval(132, 288, 21, 12, "#ff6f90", .36))
        )
        + Eye(150, isLeft: true)
        + Eye(250, isLeft: false)
        + Line("M199 280 L202 283", Mix(skinColor, Rgb("#b8324f"), .4), 4)
        + mouths[look.Mood]
        + Fill(fringe.Outline, frontHairBrush)
        + Clip(fringe.Outline, Fill(GleamPath, Lighten(hairColor, .7), .5) + Strands(fringe.Strands, darkHairColor))
        + BothSides(Line(Brow(), lashColor, look.HasThickBrows ? 6.5 : 4.5, .7));

    /// <summary>
    /// Returns the brow on the left, which Head mirrors. Since y grows downwards, worry lifts the
    /// inner end from 196 to 174, while pout lowers it from 178 to 194. These moods have one path
    /// for all brows; only the line width in Head still differs.
    /// </summary>
    string Brow() =>
        look.Mood switch
        {
            Worry => "M126 196 Q150 182 174 174",
            Surprise => "M126 178 Q150 160 174 172",
            Pout => "M126 178 Q150 178 176 194",
            _ => look.HasThickBrows ? "M124 194 L150 184 L176 192" : "M128 190 Q150 176 174 186",
        };

    Shape Eye(double x, bool isLeft)
    {
        var side = Scale(isLeft ? 1 : -1, 1);
        // Joy closes both eyes, a wink only the one on the right side of the picture.
        bool isClosed = look.Mood == Joy || (look.Mood == Wink && !isLeft);
        if (isClosed)
        {
            var lashes = look.HasThickBrows ? Shape.None : Line("M-27 6 L-40 1 M-20 -4 L-31 -12", lashColor, 5);
            return Transform(Line("M-27 8 Q0 -24 27 8", lashColor, 9) + lashes, Translate(x, 248), side);
        }

        // The right eye is mirrored, but its highlights must be on the same side as in the left eye.
        int highlightSide = isLeft ? 1 : -1;
        // These are coordinates of the eye before it is moved: -28 to 32 spans nearly the whole
        // height of EyePath, dark at the top and light at the bottom.
        var iris = VerticalGradient(-28, 32, Darken(look.EyeColor, .62), look.EyeColor, Lighten(look.EyeColor, .6));
        // The last transformation applies first: the eye is scaled around its own center,
        // mirrored, then moved. A cool look with thick brows gets .86 * .9 = .774 of the height.
        // The large highlight of the right eye starts at x = 8, is mirrored to -8 and lands at
        // 242, just as the left one lands at 142.
        return Transform(
            Fill(EyePath, "#fff")
                + Clip(
                    EyePath,
                    Oval(1, 3, 22, 30, iris)
                        + Oval(1, 1, 10, 14, Darken(look.EyeColor, .82))
                        + Oval(1, 22, 12, 7, Lighten(look.EyeColor, .75), .75)
                        + Fill("M-34 -40 H34 V-18 Q0 -32 -34 -12 Z", "#3a1f6b", .24)
                )
                + Fill(look.HasThickBrows ? BoldLidPath : LidPath, lashColor)
                + Line("M-18 29 Q-10 35 0 35", lashColor, 3, .55)
                + Oval(-8 * highlightSide, -12, 8, 9.5, "#fff")
                + Oval(9 * highlightSide, 15, 4, 4.5, "#fff", .95),
            Translate(x, 248),
            side,
            Scale(look.HasThickBrows ? .93 : 1, (look.Mood == Cool ? .86 : 1) * (look.HasThickBrows ? .9 : 1))
        );
    }

    Shape Braid() =>
        Repeat(10, BraidLink)
        + Fill("M86 508 C64 540 68 566 82 592 C102 566 106 540 98 508 Z", hairTipColor)
        + Bow(90, 506, .42, trimColor);

    /// <summary>
    /// Links alternate in side, slant and shade, which looks like weaving. They shrink downwards:
    /// link 9 is centered on (96, 493) with a size of 16.8 instead of 24, just above the bow at y =
    /// 506.
    /// </summary>
    Shape BraidLink(int i)
    {
        double x = 106 - i * 2;
        double y = 322 + i * 19;
        return i % 2 == 1
            ? Transform(Oval(0, 0, 24 - i * .8, 14, hairColor), Translate(x + 8, y), Rotate(-38))
            : Transform(Oval(0, 0, 24 - i * .8, 14, Darken(hairColor, .13)), Translate(x - 8, y), Rotate(38));
    }

    /// <summary>Draws thin wedges along curves, such as strands of hair or folds.</summary>
    /// <param name="strands">x and y of the start, the control point and the end of each curve.</param>
    static Shape Strands(double[][] strands, Brush brush, double opacity = .5, double width = 8) =>
        Shape.All(strands.Select(strand => Strand(strand, brush, opacity, width)));

    /// <summary>
    /// Needs six numbers per strand. The path runs to the end and returns with the control point
    /// shifted right by the width, so both tips are pointed. The middle is half as wide as the
    /// shift, 4 for a width of 8.
    /// </summary>
    static Shape Strand(double[] strand, Brush brush, double opacity, double width)
    {
        var start = PathData($"{strand[0]} {strand[1]}");
        var end = PathData($"{strand[4]} {strand[5]}");
        var path = PathData($"M{start} Q{strand[2]} {strand[3]} {end} Q{strand[2] + width} {strand[3]} {start} Z");
        return Fill(path, brush, opacity);
    }
}

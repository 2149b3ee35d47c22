/*
 * Builds the figure's body as one stack of shapes, in which later shapes cover earlier ones. Body
 * gets the clothes from CreateCostume and lays their pieces between skin, arms and raised hands.
 * Limbs are drawn for the left side of the picture and mirrored for the other. An arm is six
 * numbers from a table of poses, and GetArmPath turns positions along it into path text for skin,
 * sleeves and bands. The static helpers draw pieces that costumes combine.
 */
using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

// The body without its head, and pieces that several costumes use.
partial class Figure
{
    const string LegPath =
        "M134 620 C126 720 138 790 148 856 C150 884 140 926 141 970 C141 1030 145 1090 148 1140 L172 1140 "
        + "C177 1090 188 1020 187 960 C187 914 185 884 187 856 C194 780 199 720 199 660 L199 620 Z";
    const string TorsoPath =
        "M180 370 C168 388 150 392 136 403 C142 440 158 500 162 560 L152 640 H248 L238 560 "
        + "C242 500 258 440 264 403 C250 392 232 388 220 370 Z";
    const string NeckPath = "M180 316 H220 V366 Q200 392 180 366 Z";
    const string BootPath =
        "M136 972 C137 1034 143 1090 146 1140 C146 1166 139 1194 135 1220 C132 1246 138 1260 154 1260 "
        + "L168 1260 C184 1260 187 1244 184 1220 C180 1192 175 1166 175 1140 C180 1090 192 1034 192 972 "
        + "Q164 960 136 972 Z";
    const string ShoePath =
        "M145 1134 C145 1166 138 1194 134 1220 C131 1246 138 1260 154 1260 L168 1260 "
        + "C184 1260 187 1244 184 1220 C180 1192 176 1166 175 1134 Q160 1126 145 1134 Z";

    // The poses of the arm on the left side of the picture: x and y of shoulder, elbow and wrist.
    static readonly Dictionary<string, double[]> arms = new()
    {
        ["rest"] = [136, 416, 104, 508, 98, 592],
        ["hip"] = [136, 416, 62, 496, 140, 566],
        ["wave"] = [136, 416, 66, 484, 48, 392],
        ["mic"] = [136, 416, 78, 504, 138, 448],
        ["out"] = [136, 416, 88, 494, 42, 552],
    };

    Shape Body()
    {
        var costume = CreateCostume();
        // Skin, shading and clothes are joined first, so that they turn as one about the hip at
        // (166, 640). The right leg is turned before it is mirrored, so equal angles give a
        // symmetrical pose.
        var leg =
            Fill(LegPath, skinColor)
            + Clip(
                LegPath,
                Fill("M110 700 H210 V790 Q160 810 110 780 Z", darkSkinColor)
                    + Fill("M178 760 C170 880 182 980 168 1140 H210 V760 Z", darkSkinColor, .8)
            )
            + costume.Leg;
        // The order decides what is in front: costume.Body hides the tops of the legs, the arms go
        // over it, Front goes over the arms, and raised hands go over Front.
        return costume.Behind
            + Transform(leg, Rotate(look.LeftLegAngle, 166, 640))
            + Mirror(Transform(leg, Rotate(look.RightLegAngle, 166, 640)))
            + Fill(TorsoPath, skinColor)
            + Fill(NeckPath, darkSkinColor)
            + costume.Body
            + Arm(look.LeftArm, costume)
            + Mirror(Arm(look.RightArm, costume))
            + costume.Front
            + RaisedHand(look.LeftArm, costume)
            + Mirror(RaisedHand(look.RightArm, costume));
    }

    /// <summary>
    /// The sleeve comes last, over skin and hand. The "mic" hand is left out because RaisedHand
    /// draws it later, in front of costume.Front.
    /// </summary>
    Shape Arm(string pose, Costume costume)
    {
        var arm = GetArm(pose);
        return Limb(GetArmPath(arm, 0, 2), skinColor, 27, darkSkinColor)
            + Circle(138, 415, 12, skinColor)
            + (pose == "mic" ? Shape.None : Hand(pose))
            + costume.Sleeve(arm);
    }

    /// <summary>
    /// Draws the hand that holds a microphone. It is in front of the shoulder and its sleeve. If the costume has a cape,
    /// the forearm is in front of it, too. Returns nothing for other poses.
    /// </summary>
    Shape RaisedHand(string pose, Costume costume)
    {
        if (pose != "mic")
            return Shape.None;
        double[] arm = GetArm(pose);
        // The elbow takes the shoulder's place, so the upper arm has no length and sleeve parts at
        // positions below 1 shrink to the elbow. For "mic" this gives 78, 504, 78, 504, 138, 448.
        double[] forearm = [arm[2], arm[3], .. arm[2..]];
        var forearmOverCape =
            costume.Front == Shape.None
                ? Shape.None
                : Limb(GetArmPath(forearm, 1, 2), skinColor, 27, darkSkinColor) + costume.Sleeve(forearm);
        return forearmOverCape + Microphone() + Hand(pose);
    }

    double[] GetArm(string pose) => arms.GetValueOrDefault(pose) ?? throw CreateError("arm", pose);

    Shape Microphone() =>
        Transform(
            Line("M0 26 L0 -30", "#4a3b7a", 14)
                + Oval(0, -50, 18, 20, "#f1edff")
                + Line("M-15 -40 Q0 -31 15 -40", trimColor, 8),
            Translate(148, 438),
            Rotate(20)
        );

    Shape Hand(string pose)
    {
        double[] arm = GetArm(pose);
        // Hands are drawn pointing down, which Atan2 gives as 90 degrees because y grows
        // downwards, hence the -90. For "rest" the forearm runs by (-6, 84), about 94 degrees, so
        // the hand turns by 4.
        double angle = Math.Atan2(arm[5] - arm[3], arm[4] - arm[2]) * 180 / Math.PI - 90;
        var hand = pose switch
        {
            "rest" => Fill("M-12 -4 C-16 12 -15 26 -9 38 C-5 45 4 45 8 38 C13 28 14 12 12 -4 Z", skinColor)
                + Line("M10 6 Q18 16 13 28", skinColor, 8),
            "wave" or "out" => Oval(0, 12, 14, 15, skinColor)
                + Line("M-8 16 L-14 38 M-2 18 L-4 44 M5 18 L7 43 M10 14 L17 35 M-10 8 L-22 18", skinColor, 9),
            _ => Oval(0, 10, 15, 16, skinColor),
        };
        // Transforms apply from last to first: the hand turns about its own origin, then moves to
        // the wrist.
        return Transform(hand, Translate(arm[4], arm[5]), Rotate(angle));
    }

    /// <summary>
    /// Returns the path of a part of an arm. Its ends are given as positions along the arm: 0 is the shoulder, 1 the
    /// elbow and 2 the wrist.
    /// </summary>
    static string GetArmPath(double[] arm, double from, double to)
    {
        // A path that passes the elbow needs a corner there: 0 to 2 in "rest" gives M136 416 L104
        // 508 L98 592, whereas 1.45 to 1.95 is one straight line.
        var elbow = from < 1 && to > 1 ? $"L{GetPoint(1)} " : "";
        return $"M{GetPoint(from)} {elbow}L{GetPoint(to)}";

        string GetPoint(double position)
        {
            int start = position < 1 ? 0 : 2; // Index of the shoulder or of the elbow.
            double fraction = position < 1 ? position : position - 1;
            double x = arm[start] + (arm[start + 2] - arm[start]) * fraction;
            double y = arm[start + 1] + (arm[start + 3] - arm[start + 1]) * fraction;
            return PathData($"{x} {y}");
        }
    }

    /// <summary>Draws an arm or sleeve as a thick line with a darker edge on its right.</summary>
    static Shape Limb(string path, SKColor color, double width, SKColor? edge = null) =>
        Line(path, edge ?? Darken(color, .2), width) + Transform(Line(path, color, width - 7), Translate(-3, -1));

    /// <summary>Draws a cuff or ribbon around an arm, between two positions along it.</summary>
    static Shape ArmBand(double[] arm, double from, double to, Brush brush, double width) =>
        Line(GetArmPath(arm, from, to), brush, width, end: SKStrokeCap.Butt);

    /// <summary>
    /// Maps x to 400 - x, so the leg's 126 to 199 becomes 201 to 274. Shading flips too: what faces
    /// the middle on one side does so on the other.
    /// </summary>
    static Shape Mirror(Shape shape) => Transform(shape, Translate(400, 0), Scale(-1, 1));

    static Shape BothSides(Shape shape) => shape + Mirror(shape);

    /// <summary>
    /// Drawn around (0, 0), scaled, then moved to (x, y). One wing is flipped to make the second,
    /// and the knot comes last to hide where they meet.
    /// </summary>
    static Shape Bow(double x, double y, double size, SKColor color)
    {
        var wing =
            Fill("M0 0 C-12 -24 -46 -30 -50 -8 C-54 12 -46 28 -30 22 C-18 18 -6 10 0 0 Z", color)
            + Fill("M0 0 C-14 -10 -28 -12 -38 -5 C-28 3 -12 6 0 0 Z", Darken(color, .22));
        return Transform(
            Fill("M-4 2 L-26 50 L-12 45 L-4 56 L4 4 Z M4 2 L26 50 L12 45 L4 56 L-4 4 Z", Darken(color, .16))
                + wing
                + Transform(wing, Scale(-1, 1))
                + Fill("M-10 -10 Q0 -14 10 -10 Q13 0 10 11 Q0 15 -10 11 Q-13 0 -10 -10 Z", Lighten(color, .3)),
            Translate(x, y),
            Scale(size)
        );
    }

    static Shape Cuffs(double y, Brush brush, double width = 10) =>
        Line(PathData($"M138 {y} Q164 {y - 12} 190 {y}"), brush, width);

    static Shape Boots(SKColor color, Brush edge) =>
        Fill(BootPath, color)
        + Clip(
            BootPath,
            Fill("M174 960 C180 1060 162 1170 172 1280 H210 V960 Z", Darken(color, .18))
                + Fill("M110 1242 Q160 1254 210 1242 V1272 H110 Z", edge)
        )
        + Cuffs(976, edge);

    /// <summary>
    /// The top is a y value, so a smaller one makes a longer sock. Shoes have to come after it to
    /// cover the lower end of the leg.
    /// </summary>
    static Shape Socks(double top, SKColor color) =>
        Clip(
            LegPath,
            Fill(PathData($"M110 {top} Q164 {top - 14} 210 {top} V1150 H110 Z"), color)
                + Fill(PathData($"M176 {top - 10} C170 980 182 1040 168 1150 H210 V{top - 10} Z"), Darken(color, .18))
        );

    static Shape Shoes(SKColor color, Brush sole) =>
        Fill(ShoePath, color)
        + Clip(
            ShoePath,
            Fill("M172 1120 C170 1180 166 1220 174 1280 H210 V1120 Z", Darken(color, .22))
                + Fill("M110 1238 Q160 1252 210 1238 V1272 H110 Z", sole)
        );

    /// <summary>
    /// The middle folds end 10 lower than the outer ones. They may run past a hem, so callers clip
    /// them to the skirt.
    /// </summary>
    static Shape Pleats(SKColor color, double bottom = 760) =>
        Strands(
            [
                [176, 556, 150, 640, 138, bottom],
                [190, 556, 186, 640, 180, bottom + 10],
                [212, 556, 214, 640, 222, bottom + 10],
                [226, 556, 250, 640, 262, bottom],
            ],
            Darken(color),
            .7,
            16
        );
}

/*
 * Describes the clothes as Costume records: ready shapes for most parts and a function for the
 * sleeves, whose form depends on the pose. CreateCostume picks a method by look.Costume, and that
 * method builds the record from the figure's colours. Positions are picture coordinates for an
 * unturned figure centred on x = 200. Leg and Sleeve are made for the left side of the picture and
 * mirrored by Body; the other parts have to fill both sides themselves, often through BothSides.
 */
using SkiaSharp;
using static Velmora.Content.Pictures.Shapes;
using static Velmora.Content.Pictures.Tint;

namespace Velmora.Content.Pictures;

/// <summary>
/// The parts of a costume. The figure draws them between its own parts, and mirrors the leg and the sleeve for the
/// other side.
/// </summary>
sealed record Costume
{
    /// <summary>The part behind the legs, such as a train.</summary>
    public Shape Behind { get; init; } = Shape.None;

    /// <summary>
    /// Drawn for an unturned left leg. Body adds it to the skin before turning and mirroring, so it
    /// must not hold anything for the other leg.
    /// </summary>
    public required Shape Leg { get; init; }
    /// <summary>
    /// Covers legs, torso and neck but stays under the arms. It doesn't turn with the legs, so it
    /// can hide the joint at the hips.
    /// </summary>
    public required Shape Body { get; init; }

    /// <summary>Draws the sleeve of an arm, which is given as x and y of shoulder, elbow and wrist.</summary>
    public required Func<double[], Shape> Sleeve { get; init; }

    /// <summary>The part in front of the arms, such as a cape.</summary>
    public Shape Front { get; init; } = Shape.None;
}

// The costumes.
partial class Figure
{
    /// <summary>
    /// A new costume needs a case here as well as its method; an unknown name ends in an error, not
    /// in a default costume.
    /// </summary>
    Costume CreateCostume() =>
        look.Costume switch
        {
            "stage" => Stage(),
            "street" => Street(),
            "parade" => Parade(),
            "gown" => Gown(),
            "suit" => Suit(),
            "cosy" => Cosy(),
            _ => throw CreateError("costume", look.Costume),
        };

    Costume Stage()
    {
        // Shared by three layers. They are scaled about y 552, so the waist stays and the hem
        // moves: a point at y 712 lands at 750.4 with 1.24 and at 731.2 with 1.12. The longest
        // goes first, so that a strip of it stays in view below the others.
        const string skirt =
            "M150 552 C140 606 100 660 70 712 Q92 756 116 728 Q138 768 160 738 Q182 772 200 742 "
            + "Q218 772 240 738 Q262 768 284 728 Q308 756 330 712 C300 660 260 606 250 552 Z";
        // Its lower edge at y 560 overlaps the skirt's waist at 552, and the belt line at 558 then
        // covers the seam.
        const string bodice =
            "M138 418 C148 470 154 510 150 560 Q200 572 250 560 C246 510 252 470 262 418 "
            + "C240 424 222 430 200 444 C178 430 160 424 138 418 Z";
        // In Sleeve, the wide secondColor line runs to .42 and the limb over it ends at .3, which
        // leaves a rim. The glove starts at 1.45 and its band ends at 1.46, so they meet without a
        // gap.
        return new()
        {
            Behind = BothSides(
                Fill("M176 556 C120 620 70 700 40 800 L74 792 L90 820 C130 740 170 660 196 580 Z", trimColor)
            ),
            Leg = Boots(secondColor, mainColor) + Star(164, 1010, 15, trimColor),
            Body =
                Transform(
                    Fill(skirt, Darken(secondColor, .1)),
                    Translate(200, 552),
                    Scale(1, 1.24),
                    Translate(-200, -552)
                )
                + Transform(
                    Fill(skirt, Lighten(mainColor, .55)),
                    Translate(200, 552),
                    Scale(1, 1.12),
                    Translate(-200, -552)
                )
                + Fill(skirt, mainColor)
                + Clip(skirt, Pleats(mainColor) + Line("M64 688 Q200 744 336 688", trimColor, 7))
                + Fill(bodice, mainColor)
                + Clip(
                    bodice,
                    Fill("M174 420 L200 444 L226 420 L218 570 H182 Z", secondColor)
                        + Line("M186 486 L214 500 M214 486 L186 500 M186 516 L214 530 M214 516 L186 530", trimColor, 4)
                )
                + Line("M140 420 C160 426 178 432 200 446 C222 432 240 426 260 420", secondColor, 9)
                + Line("M152 558 Q200 570 248 558", trimColor, 13)
                + Line("M182 358 Q200 368 218 358", mainColor, 12)
                + Bow(200, 456, .86, trimColor),
            Sleeve = arm =>
                Line(GetArmPath(arm, .06, .42), secondColor, 48)
                + Limb(GetArmPath(arm, .04, .3), mainColor, 47)
                + Limb(GetArmPath(arm, 1.45, 1.95), secondColor, 32)
                + ArmBand(arm, 1.34, 1.46, trimColor, 37),
        };
    }

    Costume Street()
    {
        // Derived from mainColor, so that shorts, hips and sleeve bands follow the look's colour.
        // The sleeve function keeps it for its later calls.
        var darkColor = Darken(Mix(mainColor, Rgb("#1c1440"), .7), .1);
        // Half of the shorts, which belongs to the leg and turns with it. It ends at x 201, one
        // past the middle, so that it overlaps its mirror image when the legs are straight.
        const string shorts = "M130 590 H201 V690 L196 770 Q156 782 112 766 C112 700 120 640 130 590 Z";
        const string side =
            "M126 402 C116 450 128 530 122 606 Q146 616 172 610 C170 540 172 460 182 384 C164 390 142 392 126 402 Z";
        // The first shape of Body covers part of the neck, so NeckPath is filled again on top. The
        // dark piece from y 590 to 660 stays fixed while the legs turn about y 640, and so hides
        // the joint. Shirt and star go before the jacket halves, which lie over their sides.
        return new()
        {
            Leg =
                Socks(1050, SKColors.White)
                + Fill(shorts, darkColor)
                + Clip(
                    shorts,
                    Fill("M178 590 C182 660 176 720 180 790 H210 V590 Z", Darken(darkColor, .45))
                        + Line("M128 600 C120 660 118 700 118 780", trimColor, 9)
                )
                + Line("M148 1076 H178 M148 1092 H177", mainColor, 7)
                + Shoes(mainColor, "#fff")
                + Line("M150 1170 L174 1176 M148 1188 L176 1194 M144 1206 L178 1212", "#fff", 6),
            Body =
                Fill("M146 386 C140 340 260 340 254 386 C240 412 160 412 146 386 Z", Darken(mainColor, .35))
                + Fill(NeckPath, darkSkinColor)
                + Fill("M132 590 H268 L272 660 H128 Z", darkColor)
                + Fill("M150 394 Q200 430 250 394 L262 612 Q200 628 138 612 Z", secondColor)
                + Star(200, 492, 32, trimColor)
                + Line("M172 398 Q200 420 228 398", Darken(secondColor, .2), 6)
                + BothSides(
                    Fill(side, mainColor)
                        + Clip(
                            side,
                            Fill("M122 592 H180 V620 H118 Z", darkColor)
                                + Line("M140 380 C136 460 142 540 140 620", "#fff", 8, .9)
                        )
                        + Line("M180 388 C172 460 170 540 172 604", Darken(mainColor, .35), 6)
                ),
            Sleeve = arm =>
                Limb(GetArmPath(arm, 0, 1.6), mainColor, 42)
                + Line(GetArmPath(arm, .12, 1.6), "#fff", 7, .9)
                + ArmBand(arm, 1.68, 1.88, darkColor, 43),
        };
    }

    Costume Parade()
    {
        // The hem is at y 736 on the sides and 756 in the middle. Pleats gets 770, which is past
        // it, and Clip cuts the folds off there.
        const string skirt = "M148 560 C134 610 106 680 88 736 Q200 776 312 736 C294 680 266 610 252 560 Z";
        const string coat =
            "M124 404 C120 450 146 510 146 560 L128 604 Q164 618 194 596 L200 584 L206 596 Q236 618 272 604 "
            + "L254 560 C254 510 280 450 276 404 C256 388 236 384 222 374 H178 C164 384 144 388 124 404 Z";
        // In Sleeve, the band from 1.5 to 1.74 comes after the limbs because it covers the end of
        // one at 1.55 and the start of the other at 1.72. The shoulder piece has fixed
        // coordinates, which works because the poses in the table share the shoulder (136, 416).
        // As it ignores the arm it is given, RaisedHand would draw it a second time if this
        // costume got a Front.
        return new()
        {
            Leg =
                Boots(mainColor, trimColor)
                + Line("M164 1010 V1120", trimColor, 5)
                + Line("M152 1020 H176 M152 1050 H176 M152 1080 H175", trimColor, 5),
            Body =
                Fill(skirt, secondColor)
                + Clip(skirt, Pleats(secondColor, 770) + Line("M80 712 Q200 752 320 712", mainColor, 12))
                + Fill(coat, mainColor)
                + Clip(coat, Fill("M222 370 C236 460 232 530 240 620 H290 V370 Z", Darken(mainColor, .16)))
                + Fill(
                    "M166 398 Q200 414 234 398 C230 450 226 510 230 566 H170 C174 510 170 450 166 398 Z",
                    secondColor
                )
                + Shape.All(
                    new[] { 424, 458, 492, 526 }.Select(y =>
                        Line(PathData($"M178 {y} Q200 {y + 11} 222 {y}"), trimColor, 6)
                        + Oval(176, y, 7, 7, trimColor)
                        + Oval(224, y, 7, 7, trimColor)
                    )
                )
                + Line("M148 564 Q200 576 252 564", trimColor, 13)
                + Fill("M190 560 H210 V580 H190 Z", Lighten(trimColor, .6))
                + Fill("M174 352 Q200 368 226 352 L230 388 Q200 406 170 388 Z", mainColor)
                + Line("M176 354 Q200 370 224 354", trimColor, 6),
            Sleeve = arm =>
                Limb(GetArmPath(arm, 0, 1.55), mainColor, 38)
                + Limb(GetArmPath(arm, 1.72, 1.9), secondColor, 34)
                + ArmBand(arm, 1.5, 1.74, trimColor, 42)
                + Fill("M106 410 Q132 378 160 394 L158 414 Q130 408 112 430 Z", trimColor)
                + Line("M112 428 L108 446 M122 420 L119 438 M133 415 L131 432 M144 413 L143 428", trimColor, 7),
        };
    }

    Costume Gown()
    {
        const string train =
            "M152 556 C112 700 70 880 50 1070 Q90 1110 130 1082 Q166 1116 204 1086 Q240 1116 274 1082 "
            + "Q312 1108 350 1066 C330 880 288 700 248 556 Z";
        // Slanted: its hem falls from y 734 on the left to 944 on the right. The trim line in Body
        // repeats this edge with slightly different numbers, so change both together.
        const string drape = "M150 552 C128 616 98 680 84 734 C156 726 236 790 316 944 C330 800 288 660 250 552 Z";
        const string bodice =
            "M180 360 C172 392 146 412 142 436 C150 480 156 520 151 560 Q200 572 249 560 "
            + "C244 520 250 480 258 436 C254 412 228 392 220 360 Q200 374 180 360 Z";
        // The drop below (200, 400) is skinColor painted on the bodice, not a hole, so it has to
        // come after the bodice and its shade. The gloves run from .72 past the elbow to 1.95, and
        // their band from .58 ends where they start.
        return new()
        {
            Behind =
                Fill(train, VerticalGradient(560, 1100, Darken(mainColor, .2), mainColor, Lighten(mainColor, .45)))
                + Clip(
                    train,
                    Strands(
                        [
                            [170, 560, 120, 800, 96, 1100],
                            [200, 560, 200, 800, 204, 1100],
                            [230, 560, 280, 800, 306, 1100],
                        ],
                        Darken(mainColor, .3),
                        .5,
                        22
                    )
                ),
            Leg =
                Shoes(trimColor, Darken(trimColor, .4)) + Line("M148 1128 L174 1106 M148 1104 L176 1080", trimColor, 6),
            Body =
                Fill(drape, mainColor)
                + Clip(
                    drape,
                    Strands(
                        [
                            [170, 556, 150, 640, 120, 760],
                            [196, 556, 210, 660, 220, 820],
                            [226, 556, 270, 700, 292, 920],
                        ],
                        Darken(mainColor, .3),
                        .6,
                        18
                    )
                )
                + Line("M86 734 C156 726 236 790 315 942", trimColor, 8)
                + Fill(bodice, mainColor)
                + Clip(bodice, Fill("M232 360 C220 440 236 500 228 580 H270 V360 Z", Darken(mainColor, .16)))
                + Fill("M200 400 C186 416 184 434 200 452 C216 434 214 416 200 400 Z", skinColor)
                + Line("M182 360 Q200 374 218 360", trimColor, 9)
                + Line("M152 558 Q200 570 248 558", trimColor, 12)
                + Star(200, 562, 17, Lighten(trimColor, .4)),
            Sleeve = arm => Limb(GetArmPath(arm, .72, 1.95), mainColor, 31) + ArmBand(arm, .58, .72, trimColor, 34),
        };
    }

    Costume Suit()
    {
        var darkColor = Mix(mainColor, Rgb("#1c1440"), .72);
        const string side =
            "M124 402 C116 450 136 520 140 566 L126 640 L178 604 C176 540 166 460 182 378 C164 386 142 390 124 402 Z";
        // Reaches from y 590 to about 1190, beyond the leg's end at 1140. It is drawn after Shoes
        // so that it falls over their upper edge at about 1134. It ends at x 201 near the hip, to
        // overlap its mirror image.
        const string pants =
            "M132 590 C126 720 136 860 140 1000 C142 1080 142 1140 138 1186 Q162 1196 184 1186 "
            + "C186 1080 190 1000 192 900 L201 700 V590 Z";
        // Body is layered as the clothes are worn: hip piece, shirt, waistcoat with buttons,
        // jacket halves, then collar and neckcloth over the opening. The hip piece has the
        // trousers' colour because it covers their joint. In Sleeve the cuff goes first, so that
        // the jacket's sleeve lies over it where they touch.
        return new()
        {
            Behind = BothSides(
                Fill("M146 566 C120 680 104 800 96 930 L150 900 C170 800 184 700 190 590 Z", Darken(mainColor, .3))
            ),
            Leg =
                Shoes(darkColor, trimColor)
                + Fill(pants, darkColor)
                + Clip(pants, Fill("M176 590 C176 800 172 1000 174 1200 H210 V590 Z", Darken(darkColor, .4)))
                + Line("M146 640 C140 800 148 1000 148 1180", trimColor, 4, .8),
            Body =
                Fill("M134 580 H266 L268 660 H132 Z", darkColor)
                + Fill("M150 392 H250 L256 600 H144 Z", secondColor)
                + Fill("M156 450 L200 506 L244 450 L248 580 L216 606 L200 590 L184 606 L152 580 Z", trimColor)
                + Shape.All(new[] { 524, 552 }.Select(y => Oval(200, y, 5, 5, Darken(trimColor, .4))))
                + BothSides(
                    Fill(side, mainColor)
                        + Clip(side, Fill("M110 400 C120 480 132 540 130 650 H106 Z", Darken(mainColor, .2)))
                        + Fill(
                            "M180 374 L152 404 L162 436 L150 446 L180 540 C170 480 172 430 184 392 Z",
                            Darken(mainColor, .32)
                        )
                )
                + Fill("M176 354 Q200 370 224 354 L226 384 L200 402 L174 384 Z", secondColor)
                + Fill("M200 396 L176 412 L186 456 L200 474 L214 456 L224 412 Z", Lighten(trimColor, .5))
                + Fill("M200 398 L184 440 L200 474 L216 440 Z", secondColor)
                + Oval(200, 402, 9, 9, trimColor),
            Sleeve = arm => ArmBand(arm, 1.7, 1.9, secondColor, 35) + Limb(GetArmPath(arm, 0, 1.58), mainColor, 38),
        };
    }

    /// <summary>
    /// For a raised "mic" arm the sleeve is drawn twice. The second time, its range from .1 to 1.64
    /// starts at the elbow (78, 504) and ends near (116, 468).
    /// </summary>
    Costume Cosy()
    {
        // Its hem, at y 826 to 846, hangs below the upper edge of the socks at 780, so no bare leg
        // shows under it.
        const string skirt = "M150 552 C132 640 104 740 92 826 Q200 866 308 826 C296 740 268 640 250 552 Z";
        // The trim line in Front follows this scalloped hem 8 higher, so both have to change
        // together.
        const string cape =
            "M126 400 C102 436 90 470 82 508 Q104 528 124 514 Q144 536 164 520 Q182 540 200 524 "
            + "Q218 540 236 520 Q256 536 276 514 Q296 528 318 508 C310 470 298 436 274 400 "
            + "C256 386 236 382 222 370 Q200 388 178 370 C164 382 144 386 126 400 Z";
        // Here Front is set: the cape lies over shoulders and arms, which makes RaisedHand draw a
        // "mic" forearm again on top of it. The cape also covers the skin above the bodice, which
        // starts at y 420. Its trim is clipped to it, while the collar and the bow come later and
        // may reach past its edge.
        return new()
        {
            Behind = Fill("M168 358 Q200 346 232 358 L234 404 H166 Z", Darken(secondColor, .22)),
            Leg =
                Socks(780, Darken(Mix(mainColor, Rgb("#3a2352"), .6), .1))
                + Shoes(Mix(trimColor, Rgb("#9a5a3a"), .6), "#4a2a2a")
                + Line("M146 1138 Q160 1130 174 1138", secondColor, 10),
            Body =
                Fill("M140 420 L150 560 H250 L260 420 Z", secondColor)
                + Fill(skirt, mainColor)
                + Clip(skirt, Pleats(mainColor, 860) + Line("M84 796 Q200 836 316 796", trimColor, 9))
                + Line("M152 558 Q200 570 248 558", Darken(mainColor, .3), 15),
            Sleeve = arm => Limb(GetArmPath(arm, .1, 1.64), secondColor, 37) + ArmBand(arm, 1.7, 1.88, mainColor, 38),
            Front =
                Fill(cape, mainColor)
                + Clip(
                    cape,
                    Fill("M226 366 C240 430 238 480 246 540 H330 V366 Z", Darken(mainColor, .15))
                        + Line(
                            "M84 500 Q104 520 124 506 Q144 528 164 512 Q182 532 200 516 Q218 532 236 512 "
                                + "Q256 528 276 506 Q296 520 316 500",
                            trimColor,
                            6
                        )
                )
                + BothSides(
                    Fill(
                        "M200 386 C180 384 170 372 172 360 C150 372 140 392 146 416 C166 424 190 412 200 394 Z",
                        secondColor
                    )
                )
                + Bow(200, 400, .6, trimColor),
        };
    }
}

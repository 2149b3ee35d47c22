using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Stars, missions, castings and regions.
partial class Theme
{
    /// <summary>The card of a star in a list.</summary>
    public static class Stars
    {
        public const float InnerRadius = 24;
        public const float FaceHeight = 172;
        public const float CornerSize = 48;
        public const float CornerBorderWidth = 5;
        public const float CornerRadius = 22;
        public const float CornerIconSize = 26;
        public const float GradeSize = 29;
        public const float GradeOutlineFraction = 0.13f;

        /// <summary>
        /// How far neighboring stars of a grade overlap, in the units of an icon, whose size is
        /// <see cref="Icons.Size"/>.
        /// </summary>
        public const float GradeOverlap = 3.4f;

        // Distances of the line of text from the left, right and lower edge of the card.
        public const float TextLeft = 14;
        public const float TextRight = 12;
        public const float TextBottom = 21;
        public const float NoteIconSize = 28;
        public const float ClockIconSize = 48;
        public const float MarkSize = 46;
        public const float MarkIconSize = 28;
        public const float MarkInset = 2;
        public const float SelectedOffset = 12;

        /// <summary>
        /// Size of the mark for stars that can be improved. It fits between the text on the card and the next row.
        /// </summary>
        public static readonly IconLabelSize ReadySize = new(26, 11, 11);
        public const float ReadyOffsetY = 3;
        public static readonly SKColor ReadyColor = Rgb(0x0e7d54);

        /// <summary>Vertical position of the light behind a star, as a fraction of the height of its card.</summary>
        public const float LightCenterY = 0.52f;

        /// <summary>Radius of the light behind a star, as a fraction of the height of its card.</summary>
        public const float LightRadius = 0.56f;
        public const byte RayAlpha = 0x33;
        public static readonly SKColor Glow = Rgb(0xff7ab8);

        public static readonly Gradient PlainFrame = SKColors.White;
        public static readonly Gradient GoldFrame = new(
            135,
            (0, Rgb(0xffe99a)),
            (0.55f, Rgb(0xffb52e)),
            (1, Rgb(0xffe07a))
        );
        public static readonly Gradient RainbowFrame = new(
            135,
            (0, Rgb(0xff9be8)),
            (0.45f, Rgb(0xa06bff)),
            (1, Rgb(0x5fd0ff))
        );
        public static readonly Gradient GradeFill = new(180, (0, Rgb(0xffe27a)), (1, Rgb(0xff9a1f)));
        public static readonly Gradient AwakenedGradeFill = new(180, (0, Rgb(0xff9be8)), (1, Rgb(0x8a3dff)));

        /// <summary>Color of a value before the star has improved.</summary>
        public static readonly SKColor OldValueColor = SecondaryTextColor;

        /// <summary>Color of a value after the star has improved.</summary>
        public static readonly SKColor NewValueColor = TextColors.Pink;

        public static readonly Shadow[] Raised = [new(6, 0, Rgb(0xd4cdec)), new(12, 20, TextColor.WithAlpha(0x2e))];
        public static readonly Shadow[] RaisedShiny = [new(3, 0, White(0x90)) { Inside = true }, .. Raised];
        public static readonly Shadow[] Selected =
        [
            new(0, 0, Pink) { Spread = Cards.OutlineWidth },
            new(14, 30, Rgb(0xff2f8a, 0x70)),
        ];
        public static readonly Shadow[] Current = [new(0, 0, Elements.None) { Spread = Cards.OutlineWidth }, .. Raised];
        public static readonly Shadow[] Leader =
        [
            new(0, 0, Theme.Gold) { Spread = Cards.OutlineWidth },
            new(0, 60, Theme.Gold.WithAlpha(0x90)),
        ];

        public static readonly Shadow MarkShadow = new(3, 8, TextColor.WithAlpha(0x55));
        public static readonly SKColor UnavailableTint = Rgb(0xb9b0d3);
        public static readonly SKColor AwayOverlay = Rgb(0x1c1140, 0xb0);
        public static readonly SKColor CrownColor = Rgb(0xff9a1f);
        public static readonly SKColor LockColor = Rgb(0x6246ea);
        public static readonly SKColor BrownTextColor = Rgb(0x6b3c00);
        public static readonly SKColor GoodTextColor = TextColors.Green;
    }

    /// <summary>
    /// Rows of missions. Rewards that can be claimed stand out, and completed missions blend into the background.
    /// </summary>
    public static class Missions
    {
        public static readonly SurfaceStyle Open = new(SKColors.White, TextColor, new Shadow(6, 0, Rgb(0xe0d9f2)));
        public static readonly SurfaceStyle Ready = new(
            new Gradient(90, (0, SKColors.White), (1, Rgb(0xffe9f3))),
            TextColor,
            new Shadow(0, 0, Rgb(0xff5fa8)) { Spread = Cards.ThinOutlineWidth },
            new Shadow(14, 30, Rgb(0xff2f8a, 0x45))
        );
        public static readonly SurfaceStyle Done = new(Rgb(0xe6e0f4), SecondaryTextColor);

        public static readonly SKColor SheetColor = Rgb(0xf4f1fd);
        public static readonly SKColor ArrowColor = Rgb(0x6246ea);
        public static readonly SKColor ClockColor = Rgb(0x1fae86);
        public static readonly Gradient SideGradient = new(
            180,
            (0, ClockColor),
            (0.45f, Rgb(0x5fe0b0)),
            (1, ClockColor)
        );
        public static readonly Gradient GroundGradient = new(180, (0, Rgb(0x0d6a50, 0)), (1, Rgb(0x0d6a50)));
    }

    /// <summary>Colors of castings, and of their tickets.</summary>
    public static class Castings
    {
        public static readonly SKColor Legend = Rgb(0xa35cff);
        public static readonly SKColor Super = Rgb(0xff9340);
        public static readonly SKColor Normal = Rgb(0x37b6ff);
    }

    /// <summary>Colors of the regions, in their order, and of the map that shows them.</summary>
    public static class Regions
    {
        public static readonly SKColor[] Colors =
        [
            SuccessColor,
            Elements.Session,
            Elements.Dance,
            Elements.Vocal,
            Notes.Slide,
        ];
        public static readonly SKColor Sky = Rgb(0x8f7bff);
        public static readonly SKColor Line = White(0x70);
    }

    /// <summary>Colors by the names that tables and widgets use for elements, lessons and states.</summary>
    public static class ColorSets
    {
        public static readonly VL2LabelColorSet.ColorSet[] Default =
        [
            Create("VOCAL", Elements.Vocal),
            Create("DANCE", Elements.Dance),
            Create("SESSION", Elements.Session),
            Create("SUPPORT", Elements.Support),
            Create("NONE", SecondaryTextColor),
            Create("EXP", Rgb(0x6246ea)),
            Create("VOCAL_EXP", Elements.Vocal),
            Create("DANCE_EXP", Elements.Dance),
            Create("SESSION_EXP", Elements.Session),
            Create("SKILL_EXP", Rgb(0xf28a00)),
            Create("LOVE_EXP", Pink),
            Create("NORMAL", TextColors.Blue),
            Create("CLEARED", TextColors.Pink),
            Create("RIVAL", TextColors.Red),
            Create("LEGEND", Rgb(0xf28a00)),
            Create("COMPLETED", SecondaryTextColor),
            Create("received", SecondaryTextColor),
            Create("enabled", TextColor),
            Create("ENABLE", SKColors.White),
            Create("DISABLE", ErrorColor),
            Create("EnableText", TextColor),
            Create("DisableText", ErrorColor),
            Create("EnableIcon", SKColors.White),
            Create("DisableIcon", White(0x80)),
        ];

        static VL2LabelColorSet.ColorSet Create(string name, SKColor color) =>
            new(name, color)
            {
                GradientTop = color,
                GradientBottom = color,
                Outline8 = SKColors.White,
                Shadow = TextColor.WithAlpha(0x40),
            };
    }
}

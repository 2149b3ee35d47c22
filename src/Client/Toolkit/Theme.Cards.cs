using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Cards of stars, songs and rewards.
partial class Theme
{
    /// <summary>The card of a star in a list. Its places are counted from its middle.</summary>
    public static class Stars
    {
        public const float InnerRadius = 24;
        public const float FaceHeight = 172;
        public const float CornerSize = 48;
        public const float CornerRing = 5;
        public const float CornerRadius = 22;
        public const float CornerIcon = 26;
        public const float GradeSize = 29;
        public const float GradeRim = 0.13f;
        public const float GradeOverlap = 3.4f;
        public const float LineLeft = 14;
        public const float LineRight = 12;
        public const float LineUp = 21;
        public const float NoteIcon = 28;
        public const float ClockIcon = 48;
        public const float Mark = 46;
        public const float MarkIcon = 28;
        public const float MarkInwards = 2;
        public const float PickedOutwards = 12;

        /// <summary>
        /// The light behind a star: how far down its middle lies, how far it glows, and how strong its rays are.
        /// </summary>
        public const float LightDown = 0.52f;
        public const float GlowShare = 0.56f;
        public const byte RayAlpha = 0x33;
        public static readonly SKColor Glow = Rgb(0xff7ab8);

        public static readonly Gradient Plain = SKColors.White;
        public static readonly Gradient Gold = new(135, (0, Rgb(0xffe99a)), (0.55f, Rgb(0xffb52e)), (1, Rgb(0xffe07a)));
        public static readonly Gradient Rainbow = new(
            135,
            (0, Rgb(0xff9be8)),
            (0.45f, Rgb(0xa06bff)),
            (1, Rgb(0x5fd0ff))
        );
        public static readonly Gradient Grade = new(180, (0, Rgb(0xffe27a)), (1, Rgb(0xff9a1f)));
        public static readonly Gradient AwakenedGrade = new(180, (0, Rgb(0xff9be8)), (1, Rgb(0x8a3dff)));

        /// <summary>Before she has grown, and after it.</summary>
        public static readonly SKColor Was = Rgb(0xa79dc6);
        public static readonly SKColor Becomes = Rgb(0xe63487);

        public static readonly Shadow[] Standing = [new(6, 0, Rgb(0xd4cdec)), new(12, 20, Ink.WithAlpha(0x2e))];
        public static readonly Shadow[] Shining = [new(3, 0, White(0x90)) { Inside = true }, .. Standing];
        public static readonly Shadow[] Picked =
        [
            new(0, 0, Pink) { Spread = Cards.Ring },
            new(14, 30, Rgb(0xff2f8a, 0x70)),
        ];
        public static readonly Shadow[] Current = [new(0, 0, Elements.None) { Spread = Cards.Ring }, .. Standing];
        public static readonly Shadow[] Leading =
        [
            new(0, 0, Theme.Gold) { Spread = Cards.Ring },
            new(0, 60, Theme.Gold.WithAlpha(0x90)),
        ];

        public static readonly Shadow MarkShadow = new(3, 8, Ink.WithAlpha(0x55));
        public static readonly SKColor Away = Rgb(0x1c1140, 0xb0);
        public static readonly SKColor Crown = Rgb(0xff9a1f);
        public static readonly SKColor Lock = Rgb(0x6246ea);
        public static readonly SKColor BrownInk = Rgb(0x6b3c00);
        public static readonly SKColor GoodInk = Rgb(0x159b68);
    }

    /// <summary>The rows of missions: only what can be claimed shines, and what is done sinks into its sheet.</summary>
    public static class Missions
    {
        public static readonly Face Open = new(SKColors.White, Ink, new Shadow(6, 0, Rgb(0xe0d9f2)));
        public static readonly Face Ready = new(
            new Gradient(90, (0, SKColors.White), (1, Rgb(0xffe9f3))),
            Ink,
            new Shadow(0, 0, Rgb(0xff5fa8)) { Spread = Cards.ThinRing },
            new Shadow(14, 30, Rgb(0xff2f8a, 0x45))
        );
        public static readonly Face Done = new(Rgb(0xe6e0f4), SoftInk);

        public static readonly SKColor Sheet = Rgb(0xf4f1fd);
        public static readonly SKColor Arrow = Rgb(0x6246ea);
        public static readonly SKColor Clock = Rgb(0x1fae86);
        public static readonly Gradient Side = new(180, (0, Clock), (0.45f, Rgb(0x5fe0b0)), (1, Clock));
        public static readonly Gradient Ground = new(180, (0, Rgb(0x0d6a50, 0)), (1, Rgb(0x0d6a50)));
    }

    /// <summary>Castings by what they bring; their tickets have the same colours.</summary>
    public static class Castings
    {
        public static readonly SKColor Legend = Rgb(0xa35cff);
        public static readonly SKColor Super = Rgb(0xff9340);
        public static readonly SKColor Normal = Rgb(0x37b6ff);
    }

    /// <summary>The regions in their order, and the lights that show them on the map.</summary>
    public static class Regions
    {
        public static readonly SKColor[] Colors = [Good, Elements.Session, Elements.Dance, Elements.Vocal, Notes.Slide];
        public static readonly SKColor Sky = Rgb(0x8f7bff);
        public static readonly SKColor Line = White(0x70);
    }

    /// <summary>Colours by the names that tables and widgets use for elements, lessons and states.</summary>
    public static class ColorSets
    {
        public static readonly VL2LabelColorSet.ColorSet[] Default =
        [
            Of("VOCAL", Elements.Vocal),
            Of("DANCE", Elements.Dance),
            Of("SESSION", Elements.Session),
            Of("SUPPORT", Elements.Support),
            Of("NONE", SoftInk),
            Of("EXP", Rgb(0x6246ea)),
            Of("VOCAL_EXP", Elements.Vocal),
            Of("DANCE_EXP", Elements.Dance),
            Of("SESSION_EXP", Elements.Session),
            Of("SKILL_EXP", Rgb(0xf28a00)),
            Of("LOVE_EXP", Pink),
            Of("NORMAL", Rgb(0x1f7fe0)),
            Of("CLEARED", Rgb(0xe63487)),
            Of("RIVAL", Rgb(0xff3b5f)),
            Of("LEGEND", Rgb(0xf28a00)),
            Of("COMPLETED", Rgb(0x8d84ad)),
            Of("received", SoftInk),
            Of("enabled", Ink),
            Of("ENABLE", SKColors.White),
            Of("DISABLE", Bad),
            Of("EnableText", Ink),
            Of("DisableText", Bad),
            Of("EnableIcon", SKColors.White),
            Of("DisableIcon", White(0x80)),
        ];

        static VL2LabelColorSet.ColorSet Of(string name, SKColor color) =>
            new(name, color)
            {
                GradientTop = color,
                GradientBottom = color,
                Outline8 = SKColors.White,
                Shadow = Ink.WithAlpha(0x40),
            };
    }
}

using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>How the game looks: a night sky, white cards, one bright gradient for what to press. Sizes are units of the field.</summary>
public static partial class Theme
{
    public static readonly SKColor
        Ink = Rgb(0x2a1f4d),
        SoftInk = Rgb(0x8d84ad),
        Line = Rgb(0xe7e2f6),
        Card = Rgb(0xffffff, 0xf2),
        Box = Rgb(0xf1edfb), // inside a card
        Night = Rgb(0x140d33),
        LightNight = Rgb(0x3b2380),
        Gold = Rgb(0xffc83d),
        Gem = Rgb(0xb06bff),
        Pink = Rgb(0xff4f9a),
        Violet = Rgb(0x6246ea),
        Good = Rgb(0x2fc48d),
        Bad = Rgb(0xff4268),
        Alert = Rgb(0xff3b5f);

    /// <summary>What to press: the one way on, and all else.</summary>
    public static readonly Gradient
        Go = new(180, (0, Rgb(0xff8cc6)), (0.55f, Pink), (1, Rgb(0xe63487))),
        Cool = new(180, (0, Rgb(0x8c7bff)), (1, Violet)),
        Progress = new(90, (0, Rgb(0xff8cc6)), (1, Pink)),
        Finished = new(90, (0, Rgb(0x7be0b4)), (1, Good));

    // Places on the field.
    public const float Margin = 48, Gap = 24, ListGap = 14;
    public const float TopBarTop = 28, TopBarHeight = 80, TopBarGap = 18, ContentTop = 138, ContentBottom = 1032;

    /// <summary>Sizes of text. All of it is bold; only messages are regular.</summary>
    public static class Text
    {
        public const float Smallest = 18, Chip = 20, Small = 22, Tab = 24, Input = 26, Body = 28, Message = 30, MessageLine = 44, Title = 44;
    }

    /// <summary>The background of every screen that has none of its own, from back to front.</summary>
    public static class Sky
    {
        public static readonly Gradient Night = new(160, (0, Theme.Night), (0.6f, Rgb(0x26155c)), (1, Rgb(0x1a1040)));

        public static readonly Gradient[] Glows =
        [
            new(0, (0, Rgb(0xb1397f)), (0.65f, Rgb(0xb1397f, 0))) { Around = (0.10f, 0.90f, 900, 700) },
            new(0, (0, Rgb(0x7b4fe0)), (0.38f, Rgb(0x4a2aa8)), (0.7f, Rgb(0x4a2aa8, 0))) { Around = (0.72f, 0.18f, 1200, 800) },
        ];

        /// <summary>The same in one layer, for covers that move.</summary>
        public static readonly Gradient Cover = new(0, (0, Rgb(0x6a3fc4)), (0.35f, Rgb(0x44288f)), (0.75f, Rgb(0x1f1250)), (1, Theme.Night)) { Around = (0.5f, 0.42f, 1150, 720) };

        /// <summary>Stars in a tile that repeats over the whole sky.</summary>
        public const float TileWidth = 1100, TileHeight = 700;
        public static readonly (float X, float Y, float Radius, SKColor Color)[] Stars =
        [
            (120, 90, 2, SKColors.White), (420, 240, 2, White(0xbb)), (760, 140, 3, White(0x99)), (980, 420, 2, White(0x77)), (300, 600, 2, White(0x88)),
        ];
    }

    /// <summary>What a screen puts its contents on.</summary>
    public static class Cards
    {
        public const float Radius = 28, LargeRadius = 44, Padding = 28, Gap = 20, BoxRadius = 24, BoxPadding = 18;
        public static readonly Shadow Shadow = new(14, 40, Rgb(0x0b0624, 0x55));

        /// <summary>The ring around what is selected, and around the leader.</summary>
        public const float ThinRing = 5, Ring = 7;
        public static readonly SKColor Selected = Pink, Leader = Gold;
    }

    /// <summary>A message over a screen: the picture below is blurred and goes dark.</summary>
    public static class Popups
    {
        public const float Width = 900, Height = 444, Radius = 44, PaddingTop = 88, PaddingSide = 60, PaddingBottom = 52, Gap = 18, ButtonGap = 32, ButtonWidth = 374;
        public const float Disc = 120, DiscRing = 8, DiscIcon = 64, Close = 64, CloseIcon = 32, CloseMargin = 28;
        public const float DiscInside = Disc - 2 * DiscRing;
        public const float SheetRadius = 48, SheetSide = 48, SheetTop = 138, SheetDown = 25, HeadTop = 32, HeadHeight = 68;
        public static readonly Shadow SheetShadow = new(30, 80, Rgb(0x0b0624, 0xb0));
        public const float Blur = 16;
        public static readonly SKColor Veil = Night.WithAlpha(0x99);
    }

    /// <summary>Buttons stand on a hard edge and sink when they are pressed.</summary>
    public static class Buttons
    {
        public const float Height = 84, MainHeight = 96, MainText = 36, LargestHeight = 178, Padding = 44, LeastPadding = 20, TilePadding = 12, Icon = 28, IconGap = 12;
        public const float Tile = 68, TileRadius = 24, TileIcon = 42, TileGap = 8, LargeRadius = 34;

        static readonly Shadow ground = new(16, 26, Rgb(0x0b0624, 0x66)), pressed = Rim(4, SKColors.Black.WithAlpha(0x26));
        static readonly SKColor coolEdge = Rgb(0x3d2aa3), goEdge = Rgb(0xa91d5f), plainEdge = Rgb(0xd4cdec);

        static readonly Face
            off = new(Rgb(0xddd6ee), Rgb(0x968bb9), Edge(8, Rgb(0xc3badb))),
            locked = new(Rgb(0x4c4078), Rgb(0xcfc6ee), Edge(8, Rgb(0x32285a)));

        static readonly Gradient
            coolDown = new(180, (0, Rgb(0x7264dc)), (1, Rgb(0x5239cb))),
            goDown = new(180, (0, Rgb(0xdc5e97)), (0.55f, Rgb(0xd43a7e)), (1, Rgb(0xc02a6f)));

        public static readonly ButtonLook
            Cool = new(
                new(Theme.Cool, SKColors.White, Rim(3, White(0x66)), Edge(8, coolEdge), ground),
                new(coolDown, SKColors.White, pressed, Edge(2, coolEdge)) { Sink = 6 },
                off, locked),
            Go = new(
                new(Theme.Go, SKColors.White, Rim(3, White(0x88)), Edge(8, goEdge), ground),
                new(goDown, SKColors.White, pressed, Edge(2, goEdge)) { Sink = 6 },
                off, locked),
            Plain = new(
                new(SKColors.White, Ink, Edge(6, plainEdge)) { Ring = new(3, Line), Mark = Violet },
                new(Box, Ink) { Ring = new(3, plainEdge), Sink = 6, Mark = Violet },
                off, locked);

        /// <summary>For what costs nothing.</summary>
        public static readonly ButtonLook Free = new(
            new(new Gradient(180, (0, Rgb(0x6fe0b0)), (1, Good)), SKColors.White, Rim(3, White(0x66)), Edge(8, Rgb(0x14805a)), ground),
            new(Rgb(0x29ab7b), SKColors.White, pressed, Edge(2, Rgb(0x14805a))) { Sink = 6 },
            off, locked);

        /// <summary>A round white button for an icon.</summary>
        public const float RoundSize = 80, RoundIcon = 38;
        public static readonly ButtonLook Round = new(
            new(SKColors.White, Ink, Edge(6, plainEdge), new(14, 24, Rgb(0x0b0624, 0x66))) { Ring = new(3, Line) },
            new(Box, Ink, Edge(1, plainEdge)) { Sink = 5 },
            new(Rgb(0xddd6ee), Rgb(0x968bb9), Edge(6, Rgb(0xc3badb))),
            new(Rgb(0x4c4078), Rgb(0xcfc6ee), Edge(6, Rgb(0x32285a))));

        /// <summary>For what is only there on the side of a popup: to close it, to look again.</summary>
        public static readonly ButtonLook Quiet = new(
            new(Box, SoftInk),
            new(Line, Ink) { Sink = 3 },
            new(Box, Line),
            new(Box, Line));

        /// <summary>For what is only there on the side of a screen.</summary>
        public static readonly ButtonLook Dark = new(
            new(Marks.Pill, SKColors.White),
            new(Night, Line) { Sink = 3 },
            new(Marks.Pill.WithAlpha(0x60), White(0x60)),
            new(Marks.Pill, White(0x80)));

        static Shadow Edge(float height, SKColor color) => new(height, 0, color);
        static Shadow Rim(float height, SKColor color) => new(height, 0, color) { Inside = true };
    }

    /// <summary>Small things that tell a value: a pill on the sky, a chip on a card, a count at a corner, a price, a gift.</summary>
    public static class Marks
    {
        public static readonly MarkSize
            PillSize = new(56, 8, 22, 12),
            ChipSize = new(38, 10, 16, 8),
            TagSize = new(46, 14, 20, 10), // beside a large name
            PriceSize = new(52, 7, 18, 10),
            FreeSize = new(52, 18, 18),
            CountSize = new(40, 15, 15),
            ToastSize = new(ToastHeight, ToastPaddingRight, ToastPaddingRight),
            BigToastSize = new(124, 18, 48, 22),
            PieceCount = new(30, 12, 12);

        public const float Dot = 42, DotIcon = 0.6f;
        public static readonly SKColor Pill = Rgb(0x0e0828, 0xb0), Toast = Rgb(0x0e0828, 0xe0);

        /// <summary>Gold on which white words can be read.</summary>
        public static readonly Gradient Honour = new(90, (0, Rgb(0xffb52e)), (1, Rgb(0xff7a3d)));
        public const float ToastHeight = 68, ToastPaddingLeft = 14, ToastPaddingRight = 34, ToastGap = 14, ToastMaxWidth = 1100, BigToastRadius = 36, BigToastPicture = 88, BigToastIcon = 52;

        public const float ChipIcon = 22, PriceDot = 38, Badge = 34, BadgeRing = 4;
        public static readonly Shadow CountShadow = new(3, 8, Ink.WithAlpha(0x40));

        public static readonly SKColor Free = Rgb(0xd9f7ea), FreeInk = Rgb(0x0e7d54);
        public const float Gift = 112, GiftRadius = 28, GiftIcon = 64, PieceMark = 36, GiftPictureUp = 12, GiftCountDown = 34, GiftPlus = 40, GiftCheck = 64;
        public static readonly SKColor GiftTaken = Ink.WithAlpha(0x99);

        public const float BarHeight = 14, Gauge = 104;
        public static readonly SKColor Track = Rgb(0xe4def6);
    }

    /// <summary>What a player sets.</summary>
    public static class Controls
    {
        public const float Check = 48, CheckRadius = 15, CheckRing = 4, CheckIcon = 34;
        public static readonly SKColor CheckOn = Pink, CheckLine = Rgb(0xcfc6e6), Disabled = Rgb(0xece8f6), DisabledLine = Rgb(0xddd6ee);

        public const float SwitchWidth = 92, SwitchHeight = 52, SwitchPadding = 6, SwitchKnob = 40;
        public static readonly SKColor SwitchOn = Good, SwitchOff = Rgb(0xd5cee8);
        public static readonly Shadow SwitchShadow = new(3, 6, Ink.WithAlpha(0x40));

        public const float TabHeight = 56, TabPadding = 30, TabGap = 10, TabsPadding = 6;
        public static readonly SKColor Tabs = Rgb(0xece8f8), TabInk = Rgb(0x6f6594), SkyTabs = Night.WithAlpha(0xa0), SkyTabInk = Rgb(0xe4dcff);
        public static readonly Shadow TabShadow = new(4, 10, Rgb(0x6246ea, 0x66));

        public const float SliderHeight = 16, SliderKnob = 44, SliderKnobRing = 5;
        public static readonly Shadow SliderShadow = new(4, 8, Ink.WithAlpha(0x40));

        public const float InputHeight = 72, InputRadius = 22, InputPadding = 22, InputIcon = 26;
        public const float LargeInputHeight = 96, LargeInputRadius = 32, LargeInputPadding = 32, LargeInputText = 38;
        public static readonly SKColor InputHint = Rgb(0xa79dc6), InputOffInk = Rgb(0xb9b0d3), InputCaret = Rgb(0x7a5cff);
        public static readonly Face
            Input = new(Rgb(0xf4f1fc), Ink) { Ring = new(3, Rgb(0xe2dcf3)) },
            InputFocused = new(SKColors.White, Ink) { Ring = new(4, InputCaret) },
            InputBad = new(Rgb(0xfff3f5), Ink) { Ring = new(4, Bad) },
            InputOff = new(Disabled, InputOffInk) { Ring = new(3, Rgb(0xe2dcf3)) };

        public const float MenuRadius = 28, MenuPadding = 10, MenuLine = 60, MenuLineRadius = 20, MenuLinePadding = 20, MenuArrow = 24;
        public static readonly SKColor MenuChosen = Rgb(0xffe3f0), MenuChosenInk = Rgb(0xd81f74);
        public static readonly Shadow MenuShadow = new(16, 40, Rgb(0x0b0624, 0x55));
    }

    /// <summary>Idols' cards and the rows of songs.</summary>
    public static class Lists
    {
        public const float StarWidth = 180, StarHeight = 236, StarRadius = 30, StarFrame = 7, CastingScale = 1.25f, DeckWidth = 312, DeckHeight = 596;
        public const float SongHeight = 122, ChosenSongHeight = 138, ChosenSongExtra = 42;
        public static readonly SKColor LockedSong = White(31);

        public const float LineHeight = 100, LineRadius = 24, LinePaddingLeft = 12, LinePaddingRight = 20, LineGap = 18, LinePicture = 76, LinePictureRadius = 18, LineIcon = 32;
        public const float LockedPicture = 0.45f, NothingIcon = 200;
        public const float OptionHeight = 108, OptionRadius = 32, OptionPadding = 18, Tile = 72, TileRadius = 24, TileIcon = 42;

        /// <summary>Over a row or card while a finger holds it.</summary>
        public static readonly SKColor Held = Rgb(0xe6e0f7);

        public const float BarWidth = 8, BarGap = 16;
        public const float PageDot = 16, PageDotStep = 34, PageDots = 48, ActivePageDot = 24;
        public static readonly SKColor Arrow = Rgb(0xb9b0d3), LockedWords = Rgb(0xa99fd0);
        public static readonly Face
            Line = new(Rgb(0xf4f1fc), Ink),
            SelectedLine = new(Rgb(0xffe9f3), Ink, new Shadow(0, 0, Rgb(0xff5fa8)) { Spread = Cards.ThinRing }),
            LockedLine = new(Rgb(0x4c4078), Rgb(0xcfc6ee));

        /// <summary>Rows that stand on the sky.</summary>
        public static readonly Face
            Row = new(Card, Ink, new Shadow(10, 24, Rgb(0x0b0624, 0x40))),
            ChosenRow = new(new(90, (0, SKColors.White), (1, Rgb(0xffe0ee))), Ink, new Shadow(0, 0, Pink) { Spread = 6 }, new Shadow(18, 40, Rgb(0xff2f8a, 0x70))),
            LockedRow = new(LockedSong, SKColors.White) { Ring = new(2, White(0x30)) };
    }

    public static class Elements
    {
        public static readonly SKColor Vocal = Rgb(0xff5f9e), Dance = Rgb(0x37b6ff), Session = Rgb(0xffa531), Support = Rgb(0x2fc48d), None = Rgb(0x8f7bff);
    }

    public static class Difficulties
    {
        public static readonly SKColor Easy = Rgb(0x2fc48d), Normal = Rgb(0x37a6ff), Hard = Rgb(0xff9a2e), Expert = Rgb(0xff4268), Secret = Rgb(0x9b5cff);
    }

    public static class Notes
    {
        public static readonly SKColor
            Tap = Rgb(0x16bfe0), Long = Rgb(0x6fcf2d), Slide = Rgb(0xa35cff), Flick = Rgb(0xff6250), Vibrato = Rgb(0xff5fae), SuperFlick = Rgb(0xffc02e), TwinRim = Gold;

        /// <summary>Sizes on the lane, where a lane with six of them is one unit wide.</summary>
        public const float HeadWidth = 0.88f, HeadHeight = 0.42f, HeadRim = 0.06f, HeadEdge = 0.11f;
        public const float OutlineWidth = 0.94f, OutlineHeight = 0.52f, OutlineLine = 0.034f, BodyWidth = 0.5f, BodyEdge = 0.05f, FadeIn = 1.5f;

        /// <summary>How much larger everything on a lane is when there are fewer.</summary>
        public static float Scale(int lanes) => lanes switch { <= 2 => 1.35f, <= 4 => 1.15f, _ => 1 };
    }

    /// <summary>Dark enough for white cards.</summary>
    public static class Judgements
    {
        public static readonly SKColor PerfectPlus = Rgb(0xff9f1a), Perfect = Rgb(0xff4f9a), Good = Rgb(0x2fa8f0), Miss = Rgb(0x9a90b8);
    }

    public static SKColor Rgb(uint rgb, byte alpha = 255) => new SKColor(rgb).WithAlpha(alpha);
    public static SKColor White(byte alpha) => SKColors.White.WithAlpha(alpha);
}

/// <summary>One state of a button or field.</summary>
public sealed record Face(Gradient Fill, SKColor Ink, params Shadow[] Shadows)
{
    /// <summary>A line all around, inside.</summary>
    public Stroke Ring { get; init; }

    /// <summary>The colour of its icon, where that isn't the ink.</summary>
    public SKColor? Mark { get; init; }

    /// <summary>How much lower it stands.</summary>
    public float Sink { get; init; }
}

/// <summary>A button's four states.</summary>
public sealed record ButtonLook(Face Up, Face Down, Face Off, Face Locked);

/// <summary>Puts the theme's faces on shapes.</summary>
public static class Faces
{
    public static void Wear(this Shape shape, Face face)
    {
        (shape.Fill, shape.Shadows, shape.Stroke) = (face.Fill, face.Shadows, face.Ring);
        shape.Object.Y = -face.Sink;
    }
}

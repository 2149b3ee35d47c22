using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// How the game looks: a night sky, white cards, one bright gradient for what to press. Sizes are units of the field.
/// </summary>
public static partial class Theme
{
    public static readonly SKColor Ink = Rgb(0x2a1f4d);
    public static readonly SKColor SoftInk = Rgb(0x8d84ad);
    public static readonly SKColor Line = Rgb(0xe7e2f6);
    public static readonly SKColor Card = Rgb(0xffffff, 0xf2);
    public static readonly SKColor Box = Rgb(0xf1edfb); // inside a card
    public static readonly SKColor Night = Rgb(0x140d33);
    public static readonly SKColor LightNight = Rgb(0x3b2380);
    public static readonly SKColor Gold = Rgb(0xffc83d);
    public static readonly SKColor Gem = Rgb(0xb06bff);
    public static readonly SKColor Pink = Rgb(0xff4f9a);
    public static readonly SKColor Violet = Rgb(0x6246ea);
    public static readonly SKColor Good = Rgb(0x2fc48d);
    public static readonly SKColor Bad = Rgb(0xff4268);
    public static readonly SKColor Alert = Rgb(0xff3b5f);

    /// <summary>What to press: the one way on, and all else.</summary>
    public static readonly Gradient Go = new(180, (0, Rgb(0xff8cc6)), (0.55f, Pink), (1, Rgb(0xe63487)));
    public static readonly Gradient Cool = new(180, (0, Rgb(0x8c7bff)), (1, Violet));
    public static readonly Gradient Progress = new(90, (0, Rgb(0xff8cc6)), (1, Pink));
    public static readonly Gradient Finished = new(90, (0, Rgb(0x7be0b4)), (1, Good));

    // Places on the field.
    public const float Margin = 48;
    public const float Gap = 24;
    public const float ListGap = 14;
    public const float TopBarTop = 28;
    public const float TopBarHeight = 80;
    public const float TopBarGap = 18;
    public const float ContentTop = 138;
    public const float ContentBottom = 1032;

    /// <summary>Sizes of text. All of it is bold; only messages are regular.</summary>
    public static class Text
    {
        public const float Smallest = 18;
        public const float Chip = 20;
        public const float Small = 22;
        public const float Tab = 24;
        public const float Input = 26;
        public const float Body = 28;
        public const float Message = 30;
        public const float MessageLine = 44;
        public const float Title = 44;
    }

    /// <summary>The background of every screen that has none of its own, from back to front.</summary>
    public static class Sky
    {
        public static readonly Gradient Night = new(160, (0, Theme.Night), (0.6f, Rgb(0x26155c)), (1, Rgb(0x1a1040)));

        public static readonly Gradient[] Glows =
        [
            new(0, (0, Rgb(0xb1397f)), (0.65f, Rgb(0xb1397f, 0))) { Around = (0.10f, 0.90f, 900, 700) },
            new(0, (0, Rgb(0x7b4fe0)), (0.38f, Rgb(0x4a2aa8)), (0.7f, Rgb(0x4a2aa8, 0)))
            {
                Around = (0.72f, 0.18f, 1200, 800),
            },
        ];

        /// <summary>The same in one layer, for covers that move.</summary>
        public static readonly Gradient Cover = new(
            0,
            (0, Rgb(0x6a3fc4)),
            (0.35f, Rgb(0x44288f)),
            (0.75f, Rgb(0x1f1250)),
            (1, Theme.Night)
        )
        {
            Around = (0.5f, 0.42f, 1150, 720),
        };

        /// <summary>Stars in a tile that repeats over the whole sky.</summary>
        public const float TileWidth = 1100;
        public const float TileHeight = 700;
        public static readonly (float X, float Y, float Radius, SKColor Color)[] Stars =
        [
            (120, 90, 2, SKColors.White),
            (420, 240, 2, White(0xbb)),
            (760, 140, 3, White(0x99)),
            (980, 420, 2, White(0x77)),
            (300, 600, 2, White(0x88)),
        ];
    }

    /// <summary>What a screen puts its contents on.</summary>
    public static class Cards
    {
        public const float Radius = 28;
        public const float LargeRadius = 44;
        public const float Padding = 28;
        public const float Gap = 20;
        public const float BoxRadius = 24;
        public const float BoxPadding = 18;
        public static readonly Shadow Shadow = new(14, 40, Rgb(0x0b0624, 0x55));

        /// <summary>The ring around what is selected, and around the leader.</summary>
        public const float ThinRing = 5;
        public const float Ring = 7;
        public static readonly SKColor Selected = Pink;
        public static readonly SKColor Leader = Gold;
    }

    /// <summary>A message over a screen: the picture below is blurred and goes dark.</summary>
    public static class Popups
    {
        public const float Width = 900;
        public const float Height = 444;
        public const float Radius = 44;
        public const float PaddingTop = 88;
        public const float PaddingSide = 60;
        public const float PaddingBottom = 52;
        public const float Gap = 18;
        public const float ButtonGap = 32;
        public const float ButtonWidth = 374;
        public const float Disc = 120;
        public const float DiscRing = 8;
        public const float DiscIcon = 64;
        public const float Close = 64;
        public const float CloseIcon = 32;
        public const float CloseMargin = 28;
        public const float DiscInside = Disc - 2 * DiscRing;
        public const float SheetRadius = 48;
        public const float SheetSide = 48;
        public const float SheetTop = 138;
        public const float SheetDown = 25;
        public const float HeadTop = 32;
        public const float HeadHeight = 68;
        public static readonly Shadow SheetShadow = new(30, 80, Rgb(0x0b0624, 0xb0));
        public const float Blur = 16;
        public static readonly SKColor Veil = Night.WithAlpha(0x99);
    }

    /// <summary>Buttons stand on a hard edge and sink when they are pressed.</summary>
    public static class Buttons
    {
        public const float Height = 84;
        public const float MainHeight = 96;
        public const float MainText = 36;
        public const float LargestHeight = 178;
        public const float Padding = 44;
        public const float LeastPadding = 20;
        public const float TilePadding = 12;
        public const float Icon = 28;
        public const float IconGap = 12;
        public const float Tile = 68;
        public const float TileRadius = 24;
        public const float TileIcon = 42;
        public const float TileGap = 8;
        public const float LargeRadius = 34;

        static readonly Shadow ground = new(16, 26, Rgb(0x0b0624, 0x66));
        static readonly Shadow pressed = Rim(4, SKColors.Black.WithAlpha(0x26));
        static readonly SKColor coolEdge = Rgb(0x3d2aa3);
        static readonly SKColor goEdge = Rgb(0xa91d5f);
        static readonly SKColor plainEdge = Rgb(0xd4cdec);

        static readonly Face off = new(Rgb(0xddd6ee), Rgb(0x968bb9), Edge(8, Rgb(0xc3badb)));
        static readonly Face locked = new(Rgb(0x4c4078), Rgb(0xcfc6ee), Edge(8, Rgb(0x32285a)));

        static readonly Gradient coolDown = new(180, (0, Rgb(0x7264dc)), (1, Rgb(0x5239cb)));
        static readonly Gradient goDown = new(180, (0, Rgb(0xdc5e97)), (0.55f, Rgb(0xd43a7e)), (1, Rgb(0xc02a6f)));

        public static readonly ButtonLook Cool = new(
            new(Theme.Cool, SKColors.White, Rim(3, White(0x66)), Edge(8, coolEdge), ground),
            new(coolDown, SKColors.White, pressed, Edge(2, coolEdge)) { Sink = 6 },
            off,
            locked
        );
        public static readonly ButtonLook Go = new(
            new(Theme.Go, SKColors.White, Rim(3, White(0x88)), Edge(8, goEdge), ground),
            new(goDown, SKColors.White, pressed, Edge(2, goEdge)) { Sink = 6 },
            off,
            locked
        );
        public static readonly ButtonLook Plain = new(
            new(SKColors.White, Ink, Edge(6, plainEdge)) { Ring = new(3, Line), Mark = Violet },
            new(Box, Ink)
            {
                Ring = new(3, plainEdge),
                Sink = 6,
                Mark = Violet,
            },
            off,
            locked
        );

        /// <summary>For what costs nothing.</summary>
        public static readonly ButtonLook Free = new(
            new(
                new Gradient(180, (0, Rgb(0x6fe0b0)), (1, Good)),
                SKColors.White,
                Rim(3, White(0x66)),
                Edge(8, Rgb(0x14805a)),
                ground
            ),
            new(Rgb(0x29ab7b), SKColors.White, pressed, Edge(2, Rgb(0x14805a))) { Sink = 6 },
            off,
            locked
        );

        /// <summary>A round white button for an icon.</summary>
        public const float RoundSize = 80;
        public const float RoundIcon = 38;
        public static readonly ButtonLook Round = new(
            new(SKColors.White, Ink, Edge(6, plainEdge), new(14, 24, Rgb(0x0b0624, 0x66))) { Ring = new(3, Line) },
            new(Box, Ink, Edge(1, plainEdge)) { Sink = 5 },
            new(Rgb(0xddd6ee), Rgb(0x968bb9), Edge(6, Rgb(0xc3badb))),
            new(Rgb(0x4c4078), Rgb(0xcfc6ee), Edge(6, Rgb(0x32285a)))
        );

        /// <summary>For what is only there on the side of a popup: to close it, to look again.</summary>
        public static readonly ButtonLook Quiet = new(
            new(Box, SoftInk),
            new(Line, Ink) { Sink = 3 },
            new(Box, Line),
            new(Box, Line)
        );

        /// <summary>For what is only there on the side of a screen.</summary>
        public static readonly ButtonLook Dark = new(
            new(Marks.Pill, SKColors.White),
            new(Night, Line) { Sink = 3 },
            new(Marks.Pill.WithAlpha(0x60), White(0x60)),
            new(Marks.Pill, White(0x80))
        );

        static Shadow Edge(float height, SKColor color) => new(height, 0, color);

        static Shadow Rim(float height, SKColor color) => new(height, 0, color) { Inside = true };
    }

    /// <summary>
    /// Small things that tell a value: a pill on the sky, a chip on a card, a count at a corner, a price, a gift.
    /// </summary>
    public static class Marks
    {
        public static readonly MarkSize PillSize = new(56, 8, 22, 12);
        public static readonly MarkSize ChipSize = new(38, 10, 16, 8);
        public static readonly MarkSize TagSize = new(46, 14, 20, 10); // beside a large name
        public static readonly MarkSize PriceSize = new(52, 7, 18, 10);
        public static readonly MarkSize FreeSize = new(52, 18, 18);
        public static readonly MarkSize CountSize = new(40, 15, 15);
        public static readonly MarkSize ToastSize = new(ToastHeight, ToastPaddingRight, ToastPaddingRight);
        public static readonly MarkSize BigToastSize = new(124, 18, 48, 22);
        public static readonly MarkSize PieceCount = new(30, 12, 12);

        public const float Dot = 42;
        public const float DotIcon = 0.6f;
        public static readonly SKColor Pill = Rgb(0x0e0828, 0xb0);
        public static readonly SKColor Toast = Rgb(0x0e0828, 0xe0);

        /// <summary>Gold on which white words can be read.</summary>
        public static readonly Gradient Honour = new(90, (0, Rgb(0xffb52e)), (1, Rgb(0xff7a3d)));
        public const float ToastHeight = 68;
        public const float ToastPaddingLeft = 14;
        public const float ToastPaddingRight = 34;
        public const float ToastGap = 14;
        public const float ToastMaxWidth = 1100;
        public const float BigToastRadius = 36;
        public const float BigToastPicture = 88;
        public const float BigToastIcon = 52;

        public const float ChipIcon = 22;
        public const float PriceDot = 38;
        public const float Badge = 34;
        public const float BadgeRing = 4;
        public static readonly Shadow CountShadow = new(3, 8, Ink.WithAlpha(0x40));

        public static readonly SKColor Free = Rgb(0xd9f7ea);
        public static readonly SKColor FreeInk = Rgb(0x0e7d54);
        public const float Gift = 112;
        public const float GiftRadius = 28;
        public const float GiftIcon = 64;
        public const float PieceMark = 36;
        public const float GiftPictureUp = 12;
        public const float GiftCountDown = 34;
        public const float GiftPlus = 40;
        public const float GiftCheck = 64;
        public static readonly SKColor GiftTaken = Ink.WithAlpha(0x99);

        public const float BarHeight = 14;
        public const float Gauge = 104;
        public static readonly SKColor Track = Rgb(0xe4def6);
    }

    /// <summary>What a player sets.</summary>
    public static class Controls
    {
        public const float Check = 48;
        public const float CheckRadius = 15;
        public const float CheckRing = 4;
        public const float CheckIcon = 34;
        public static readonly SKColor CheckOn = Pink;
        public static readonly SKColor CheckLine = Rgb(0xcfc6e6);
        public static readonly SKColor Disabled = Rgb(0xece8f6);
        public static readonly SKColor DisabledLine = Rgb(0xddd6ee);

        public const float SwitchWidth = 92;
        public const float SwitchHeight = 52;
        public const float SwitchPadding = 6;
        public const float SwitchKnob = 40;
        public static readonly SKColor SwitchOn = Good;
        public static readonly SKColor SwitchOff = Rgb(0xd5cee8);
        public static readonly Shadow SwitchShadow = new(3, 6, Ink.WithAlpha(0x40));

        public const float TabHeight = 56;
        public const float TabPadding = 30;
        public const float TabGap = 10;
        public const float TabsPadding = 6;
        public static readonly SKColor Tabs = Rgb(0xece8f8);
        public static readonly SKColor TabInk = Rgb(0x6f6594);
        public static readonly SKColor SkyTabs = Night.WithAlpha(0xa0);
        public static readonly SKColor SkyTabInk = Rgb(0xe4dcff);
        public static readonly Shadow TabShadow = new(4, 10, Rgb(0x6246ea, 0x66));

        public const float SliderHeight = 16;
        public const float SliderKnob = 44;
        public const float SliderKnobRing = 5;
        public static readonly Shadow SliderShadow = new(4, 8, Ink.WithAlpha(0x40));

        public const float InputHeight = 72;
        public const float InputRadius = 22;
        public const float InputPadding = 22;
        public const float InputIcon = 26;
        public const float LargeInputHeight = 96;
        public const float LargeInputRadius = 32;
        public const float LargeInputPadding = 32;
        public const float LargeInputText = 38;
        public static readonly SKColor InputHint = Rgb(0xa79dc6);
        public static readonly SKColor InputOffInk = Rgb(0xb9b0d3);
        public static readonly SKColor InputCaret = Rgb(0x7a5cff);
        public static readonly Face Input = new(Rgb(0xf4f1fc), Ink) { Ring = new(3, Rgb(0xe2dcf3)) };
        public static readonly Face InputFocused = new(SKColors.White, Ink) { Ring = new(4, InputCaret) };
        public static readonly Face InputBad = new(Rgb(0xfff3f5), Ink) { Ring = new(4, Bad) };
        public static readonly Face InputOff = new(Disabled, InputOffInk) { Ring = new(3, Rgb(0xe2dcf3)) };

        public const float MenuRadius = 28;
        public const float MenuPadding = 10;
        public const float MenuLine = 60;
        public const float MenuLineRadius = 20;
        public const float MenuLinePadding = 20;
        public const float MenuArrow = 24;
        public static readonly SKColor MenuChosen = Rgb(0xffe3f0);
        public static readonly SKColor MenuChosenInk = Rgb(0xd81f74);
        public static readonly Shadow MenuShadow = new(16, 40, Rgb(0x0b0624, 0x55));
    }

    /// <summary>Idols' cards and the rows of songs.</summary>
    public static class Lists
    {
        public const float StarWidth = 180;
        public const float StarHeight = 236;
        public const float StarRadius = 30;
        public const float StarFrame = 7;
        public const float CastingScale = 1.25f;
        public const float DeckWidth = 312;
        public const float DeckHeight = 596;
        public const float SongHeight = 122;
        public const float ChosenSongHeight = 138;
        public const float ChosenSongExtra = 42;
        public static readonly SKColor LockedSong = White(31);

        public const float LineHeight = 100;
        public const float LineRadius = 24;
        public const float LinePaddingLeft = 12;
        public const float LinePaddingRight = 20;
        public const float LineGap = 18;
        public const float LinePicture = 76;
        public const float LinePictureRadius = 18;
        public const float LineIcon = 32;
        public const float LockedPicture = 0.45f;
        public const float NothingIcon = 200;
        public const float OptionHeight = 108;
        public const float OptionRadius = 32;
        public const float OptionPadding = 18;
        public const float Tile = 72;
        public const float TileRadius = 24;
        public const float TileIcon = 42;

        /// <summary>Over a row or card while a finger holds it.</summary>
        public static readonly SKColor Held = Rgb(0xe6e0f7);

        public const float BarWidth = 8;
        public const float BarGap = 16;
        public const float PageDot = 16;
        public const float PageDotStep = 34;
        public const float PageDots = 48;
        public const float ActivePageDot = 24;
        public static readonly SKColor Arrow = Rgb(0xb9b0d3);
        public static readonly SKColor LockedWords = Rgb(0xa99fd0);
        public static readonly Face Line = new(Rgb(0xf4f1fc), Ink);
        public static readonly Face SelectedLine = new(
            Rgb(0xffe9f3),
            Ink,
            new Shadow(0, 0, Rgb(0xff5fa8)) { Spread = Cards.ThinRing }
        );
        public static readonly Face LockedLine = new(Rgb(0x4c4078), Rgb(0xcfc6ee));

        /// <summary>Rows that stand on the sky.</summary>
        public static readonly Face Row = new(Card, Ink, new Shadow(10, 24, Rgb(0x0b0624, 0x40)));
        public static readonly Face ChosenRow = new(
            new(90, (0, SKColors.White), (1, Rgb(0xffe0ee))),
            Ink,
            new Shadow(0, 0, Pink) { Spread = 6 },
            new Shadow(18, 40, Rgb(0xff2f8a, 0x70))
        );
        public static readonly Face LockedRow = new(LockedSong, SKColors.White) { Ring = new(2, White(0x30)) };
    }

    public static class Elements
    {
        public static readonly SKColor Vocal = Rgb(0xff5f9e);
        public static readonly SKColor Dance = Rgb(0x37b6ff);
        public static readonly SKColor Session = Rgb(0xffa531);
        public static readonly SKColor Support = Rgb(0x2fc48d);
        public static readonly SKColor None = Rgb(0x8f7bff);
    }

    public static class Difficulties
    {
        public static readonly SKColor Easy = Rgb(0x2fc48d);
        public static readonly SKColor Normal = Rgb(0x37a6ff);
        public static readonly SKColor Hard = Rgb(0xff9a2e);
        public static readonly SKColor Expert = Rgb(0xff4268);
        public static readonly SKColor Secret = Rgb(0x9b5cff);
    }

    public static class Notes
    {
        public static readonly SKColor Tap = Rgb(0x16bfe0);
        public static readonly SKColor Long = Rgb(0x6fcf2d);
        public static readonly SKColor Slide = Rgb(0xa35cff);
        public static readonly SKColor Flick = Rgb(0xff6250);
        public static readonly SKColor Vibrato = Rgb(0xff5fae);
        public static readonly SKColor SuperFlick = Rgb(0xffc02e);
        public static readonly SKColor TwinRim = Gold;

        /// <summary>Sizes on the lane, where a lane with six of them is one unit wide.</summary>
        public const float HeadWidth = 0.88f;
        public const float HeadHeight = 0.42f;
        public const float HeadRim = 0.06f;
        public const float HeadEdge = 0.11f;
        public const float OutlineWidth = 0.94f;
        public const float OutlineHeight = 0.52f;
        public const float OutlineLine = 0.034f;
        public const float BodyWidth = 0.5f;
        public const float BodyEdge = 0.05f;
        public const float FadeIn = 1.5f;

        /// <summary>How much larger everything on a lane is when there are fewer.</summary>
        public static float Scale(int lanes) =>
            lanes switch
            {
                <= 2 => 1.35f,
                <= 4 => 1.15f,
                _ => 1,
            };
    }

    /// <summary>Dark enough for white cards.</summary>
    public static class Judgements
    {
        public static readonly SKColor PerfectPlus = Rgb(0xff9f1a);
        public static readonly SKColor Perfect = Rgb(0xff4f9a);
        public static readonly SKColor Good = Rgb(0x2fa8f0);
        public static readonly SKColor Miss = Rgb(0x9a90b8);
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

using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Colors, sizes and styles of the game: a night sky, white cards, and one bright gradient for the main action. Sizes
/// are in units of the virtual screen (1920 x 1080).
/// </summary>
public static partial class Theme
{
    public static readonly SKColor TextColor = Rgb(0x2a1f4d);
    public static readonly SKColor SecondaryTextColor = Rgb(0x685e8d);
    public static readonly SKColor LineColor = Rgb(0xe7e2f6);
    public static readonly SKColor CardColor = Rgb(0xffffff, 0xf2);

    /// <summary>Color of boxes on a card.</summary>
    public static readonly SKColor BoxColor = Rgb(0xf1edfb);
    public static readonly SKColor Night = Rgb(0x140d33);
    public static readonly SKColor LightNight = Rgb(0x3b2380);
    public static readonly SKColor Gold = Rgb(0xffc83d);
    public static readonly SKColor Gem = Rgb(0xb06bff);
    public static readonly SKColor Pink = Rgb(0xff4f9a);
    public static readonly SKColor Violet = Rgb(0x6246ea);
    public static readonly SKColor SuccessColor = Rgb(0x2fc48d);
    public static readonly SKColor ErrorColor = Rgb(0xff4268);
    public static readonly SKColor AlertColor = Rgb(0xe6194b);

    /// <summary>
    /// Colors of texts on white cards and on boxes. They are darker than those of bars and plates, because small texts
    /// would be hard to read in bright colors. For texts on colored plates, see <see cref="Contrast"/>.
    /// </summary>
    public static class TextColors
    {
        public static readonly SKColor Green = Rgb(0x08764d);
        public static readonly SKColor Blue = Rgb(0x0d66bf);
        public static readonly SKColor Orange = Rgb(0xac4600);
        public static readonly SKColor Red = Rgb(0xcc0f41);
        public static readonly SKColor Pink = Rgb(0xc8106e);
        public static readonly SKColor Violet = Theme.Violet;
    }

    /// <summary>Fill of the button for the main action of a screen.</summary>
    public static readonly Gradient PrimaryGradient = new(180, (0, Rgb(0xff8cc6)), (0.55f, Pink), (1, Rgb(0xe63487)));

    /// <summary>Fill of other colored buttons.</summary>
    public static readonly Gradient SecondaryGradient = new(180, (0, Rgb(0x8472fb)), (1, Violet));
    public static readonly Gradient ProgressGradient = new(90, (0, Rgb(0xff8cc6)), (1, Pink));
    public static readonly Gradient CompletedGradient = new(90, (0, Rgb(0x7be0b4)), (1, SuccessColor));

    // Margins and positions on the virtual screen.
    public const float Margin = 48;
    public const float Gap = 24;
    public const float ListGap = 14;
    public const float TopBarTop = 28;
    public const float TopBarHeight = 80;
    public const float TopBarGap = 18;
    public const float ContentTop = 138;
    public const float ContentBottom = 1032;

    /// <summary>Font sizes. All texts are bold, except for messages.</summary>
    public static class FontSizes
    {
        public const float Smallest = 18;
        public const float Chip = 20;
        public const float Small = 22;
        public const float Tab = 24;
        public const float Input = 26;
        public const float Body = 28;
        public const float Message = 30;
        public const float MessageLineHeight = 44;
        public const float Title = 44;

        /// <summary>Height of a line without additional spacing, as a fraction of the font size.</summary>
        public const float LineHeight = 1.2f;
    }

    /// <summary>
    /// The sky behind every screen without a background of its own: a gradient, two glows and small stars.
    /// </summary>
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

        /// <summary>A simpler sky in one gradient, for covers that move during a transition between screens.</summary>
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

        /// <summary>Size of the pattern of stars, which repeats over the whole sky.</summary>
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

    /// <summary>White cards, which hold the contents of a screen.</summary>
    public static class Cards
    {
        public const float Radius = 28;
        public const float LargeRadius = 44;
        public const float Padding = 28;
        public const float Gap = 20;
        public const float BoxRadius = 24;
        public const float BoxPadding = 18;
        public static readonly Shadow Shadow = new(14, 40, Rgb(0x0b0624, 0x55));

        /// <summary>Width of the outline around small or wide things that are highlighted, such as rows.</summary>
        public const float ThinOutlineWidth = 5;

        /// <summary>Width of the outline around highlighted cards, such as the leader of a deck.</summary>
        public const float OutlineWidth = 7;
        public static readonly SKColor Selected = Pink;
        public static readonly SKColor Leader = Gold;
    }

    /// <summary>Popups. Messages are shown on a card, larger contents on a sheet.</summary>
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
        public const float PopupIconSize = 120;
        public const float PopupIconBorder = 8;
        public const float PopupIconGlyphSize = 64;
        public const float CloseButtonSize = 64;
        public const float CloseIconSize = 32;
        public const float CloseMargin = 28;
        public const float PopupIconInnerSize = PopupIconSize - 2 * PopupIconBorder;
        public const float SheetRadius = 48;
        public const float SheetPaddingSide = 48;
        public const float SheetPaddingTop = 138;
        public const float SheetOffsetY = 25;
        public const float HeaderTop = 32;
        public const float HeaderHeight = 68;
        public static readonly Shadow SheetShadow = new(30, 80, Rgb(0x0b0624, 0xb0));
        public const float Blur = 16;
        public static readonly SKColor OverlayColor = Night.WithAlpha(0x99);
    }

    /// <summary>Buttons. They have a hard shadow below them and move down while they are pressed.</summary>
    public static class Buttons
    {
        public const float Height = 84;
        public const float MainHeight = 96;
        public const float MainFontSize = 36;
        public const float MaxHeight = 178;
        public const float Padding = 44;
        public const float MinPadding = 20;
        public const float TilePadding = 12;
        public const float IconSize = 28;
        public const float IconGap = 12;
        public const float TileSize = 68;
        public const float TileRadius = 24;
        public const float TileIconSize = 42;
        public const float TileGap = 8;
        public const float LargeRadius = 34;

        static readonly Shadow dropShadow = new(16, 26, Rgb(0x0b0624, 0x66));
        static readonly Shadow pressedRim = Rim(4, SKColors.Black.WithAlpha(0x26));
        static readonly SKColor secondaryEdge = Rgb(0x3d2aa3);
        static readonly SKColor primaryEdge = Rgb(0xa91d5f);
        static readonly SKColor plainEdge = Rgb(0xd4cdec);

        static readonly SurfaceStyle disabled = new(Rgb(0xddd6ee), Rgb(0x968bb9), Edge(8, Rgb(0xc3badb)));
        static readonly SurfaceStyle locked = new(Rgb(0x4c4078), Rgb(0xcfc6ee), Edge(8, Rgb(0x32285a)));

        static readonly Gradient secondaryPressedFill = new(180, (0, Rgb(0x7264dc)), (1, Rgb(0x5239cb)));
        static readonly Gradient primaryPressedFill = new(
            180,
            (0, Rgb(0xdc5e97)),
            (0.55f, Rgb(0xd43a7e)),
            (1, Rgb(0xc02a6f))
        );

        public static readonly ButtonStyle Secondary = new(
            new(Theme.SecondaryGradient, SKColors.White, Rim(3, White(0x66)), Edge(8, secondaryEdge), dropShadow),
            new(secondaryPressedFill, SKColors.White, pressedRim, Edge(2, secondaryEdge)) { OffsetY = 6 },
            disabled,
            locked
        );
        public static readonly ButtonStyle Primary = new(
            new(Theme.PrimaryGradient, SKColors.White, Rim(3, White(0x88)), Edge(8, primaryEdge), dropShadow),
            new(primaryPressedFill, SKColors.White, pressedRim, Edge(2, primaryEdge)) { OffsetY = 6 },
            disabled,
            locked
        );
        public static readonly ButtonStyle Plain = new(
            new(SKColors.White, TextColor, Edge(6, plainEdge)) { Border = new(3, LineColor), IconColor = Violet },
            new(BoxColor, TextColor)
            {
                Border = new(3, plainEdge),
                OffsetY = 6,
                IconColor = Violet,
            },
            disabled,
            locked
        );

        static readonly SKColor freePressedFill = Rgb(0x29ab7b);

        /// <summary>Readable on the pressed button, which is darker, and so on both.</summary>
        static readonly SKColor freeTextColor = Contrast.GetTextColor(freePressedFill);

        /// <summary>For actions that are free of charge.</summary>
        public static readonly ButtonStyle Free = new(
            new(
                new Gradient(180, (0, Rgb(0x6fe0b0)), (1, SuccessColor)),
                freeTextColor,
                Rim(3, White(0x66)),
                Edge(8, Rgb(0x14805a)),
                dropShadow
            ),
            new(freePressedFill, freeTextColor, pressedRim, Edge(2, Rgb(0x14805a))) { OffsetY = 6 },
            disabled,
            locked
        );

        /// <summary>Size of round buttons, which have only an icon.</summary>
        public const float RoundSize = 80;
        public const float RoundIconSize = 38;
        public static readonly ButtonStyle Round = new(
            new(SKColors.White, TextColor, Edge(6, plainEdge), new(14, 24, Rgb(0x0b0624, 0x66)))
            {
                Border = new(3, LineColor),
            },
            new(BoxColor, TextColor, Edge(1, plainEdge)) { OffsetY = 5 },
            new(Rgb(0xddd6ee), Rgb(0x968bb9), Edge(6, Rgb(0xc3badb))),
            new(Rgb(0x4c4078), Rgb(0xcfc6ee), Edge(6, Rgb(0x32285a)))
        );

        /// <summary>For secondary actions of a popup, such as closing it.</summary>
        public static readonly ButtonStyle Subtle = new(
            new(BoxColor, SecondaryTextColor),
            new(LineColor, TextColor) { OffsetY = 3 },
            new(BoxColor, LineColor),
            new(BoxColor, LineColor)
        );

        /// <summary>For secondary actions of a screen, on its dark background.</summary>
        public static readonly ButtonStyle Dark = new(
            new(BadgeStyles.PillColor, SKColors.White),
            new(Night, LineColor) { OffsetY = 3 },
            new(BadgeStyles.PillColor.WithAlpha(0x60), White(0x60)),
            new(BadgeStyles.PillColor, White(0x80))
        );

        /// <summary>The visible side of a button below its surface.</summary>
        static Shadow Edge(float height, SKColor color) => new(height, 0, color);

        /// <summary>A line along the inside of the upper edge, as if light or shadow fell on it.</summary>
        static Shadow Rim(float height, SKColor color) => new(height, 0, color) { Inside = true };
    }

    /// <summary>
    /// Small widgets that show a value: pills, chips, badges, price tags, toasts, rewards and progress bars.
    /// </summary>
    public static class BadgeStyles
    {
        public static readonly IconLabelSize PillSize = new(56, 8, 22, 12);
        public static readonly IconLabelSize ChipSize = new(38, 10, 16, 8);

        // A pill and a chip without an icon, so their padding is the same on both sides.
        public static readonly IconLabelSize TextPillSize = new(56, 22, 22);
        public static readonly IconLabelSize TextChipSize = new(38, 16, 16);

        // A larger chip.
        public static readonly IconLabelSize TagSize = new(46, 14, 20, 10);
        public static readonly IconLabelSize PriceSize = new(52, 7, 18, 10);
        public static readonly IconLabelSize FreeSize = new(52, 18, 18);
        public static readonly IconLabelSize CountSize = new(40, 15, 15);

        // A toast without an icon, so its padding is the same on both sides.
        public static readonly IconLabelSize ToastSize = new(ToastHeight, ToastPaddingRight, ToastPaddingRight);
        public static readonly IconLabelSize BigToastSize = new(124, 18, 48, 22);
        public static readonly IconLabelSize PieceCountSize = new(30, 12, 12);

        public const float RoundIconSize = 42;
        public const float RoundIconGlyphFraction = 0.6f;
        public static readonly SKColor PillColor = Rgb(0x0e0828, 0xb0);
        public static readonly SKColor ToastColor = Rgb(0x0e0828, 0xe0);

        public static readonly Gradient GoldGradient = new(90, (0, Rgb(0xffb934)), (1, Rgb(0xff9248)));
        public const float ToastHeight = 68;
        public const float ToastPaddingLeft = 14;
        public const float ToastPaddingRight = 34;
        public const float ToastGap = 14;
        public const float ToastMaxWidth = 1100;
        public const float BigToastRadius = 36;
        public const float BigToastImageSize = 88;
        public const float BigToastIconSize = 52;

        public const float ChipIconSize = 22;
        public const float PriceIconSize = 38;
        public const float BadgeSize = 34;
        public const float BadgeBorderWidth = 4;
        public static readonly Shadow CountShadow = new(3, 8, TextColor.WithAlpha(0x40));

        public static readonly SKColor FreeColor = Rgb(0xd9f7ea);
        public static readonly SKColor FreeTextColor = TextColors.Green;
        public const float RewardSize = 112;
        public const float RewardRadius = 28;
        public const float RewardIconSize = 64;
        public const float PieceIconSize = 36;
        public const float RewardImageOffsetY = 12;
        public const float RewardCountOffsetY = 34;
        public const float RewardPlusSize = 40;
        public const float RewardCheckSize = 52;
        public static readonly SKColor RewardClaimedOverlay = BoxColor.WithAlpha(0x70);

        public const float BarHeight = 14;
        public const float ProgressRingSize = 104;
        public static readonly SKColor TrackColor = Rgb(0xe4def6);
    }

    /// <summary>Checkboxes, switches, tabs, sliders, text fields and drop-down lists.</summary>
    public static class Controls
    {
        public const float CheckboxSize = 48;
        public const float CheckboxRadius = 15;
        public const float CheckboxBorderWidth = 4;
        public const float CheckIconSize = 34;
        public static readonly SKColor CheckedColor = Pink;
        public static readonly SKColor CheckboxBorderColor = Rgb(0xcfc6e6);
        public static readonly SKColor DisabledColor = Rgb(0xece8f6);
        public static readonly SKColor DisabledBorderColor = Rgb(0xddd6ee);

        public const float SwitchWidth = 92;
        public const float SwitchHeight = 52;
        public const float SwitchPadding = 6;
        public const float SwitchKnob = 40;
        public const double SwitchSeconds = 0.15;
        public static readonly SKColor SwitchOnColor = SuccessColor;
        public static readonly SKColor SwitchOffColor = Rgb(0xd5cee8);
        public static readonly Shadow SwitchShadow = new(3, 6, TextColor.WithAlpha(0x40));

        public const float TabHeight = 56;
        public const float TabPadding = 36;
        public const float TabGap = 10;
        public const float TabBarPadding = 6;
        public static readonly SKColor TabBarColor = Rgb(0xece8f8);
        public static readonly SKColor TabTextColor = SecondaryTextColor;
        public static readonly SKColor DarkTabBarColor = Night.WithAlpha(0xa0);
        public static readonly SKColor DarkTabTextColor = Rgb(0xe4dcff);
        public static readonly Shadow TabShadow = new(4, 10, Rgb(0x6246ea, 0x66));

        public const float SliderHeight = 16;
        public const float SliderKnob = 44;
        public const float SliderKnobBorderWidth = 5;
        public static readonly Shadow SliderShadow = new(4, 8, TextColor.WithAlpha(0x40));

        public const float InputHeight = 72;
        public const float InputRadius = 22;
        public const float InputPadding = 22;
        public const float InputIconSize = 26;
        public const float LargeInputHeight = 96;
        public const float LargeInputRadius = 32;
        public const float LargeInputPadding = 32;
        public const float LargeInputFontSize = 38;
        public static readonly SKColor InputHintColor = Rgb(0x6f6594);

        /// <summary>Paler, because large texts are readable with less contrast.</summary>
        public static readonly SKColor LargeInputHintColor = Rgb(0x8d84ad);
        public static readonly SKColor InputDisabledTextColor = Rgb(0xb9b0d3);
        public static readonly SKColor InputCaretColor = Rgb(0x7a5cff);
        public static readonly SurfaceStyle Input = new(Rgb(0xf4f1fc), TextColor) { Border = new(3, Rgb(0xe2dcf3)) };
        public static readonly SurfaceStyle InputFocused = new(SKColors.White, TextColor)
        {
            Border = new(4, InputCaretColor),
        };
        public static readonly SurfaceStyle InputInvalid = new(Rgb(0xfff3f5), TextColor)
        {
            Border = new(4, ErrorColor),
        };
        public static readonly SurfaceStyle InputDisabled = new(DisabledColor, InputDisabledTextColor)
        {
            Border = new(3, Rgb(0xe2dcf3)),
        };

        public const float MenuRadius = 28;
        public const float MenuPadding = 10;
        public const float MenuRowHeight = 60;
        public const float MenuRowRadius = 20;
        public const float MenuRowPadding = 20;
        public const float MenuArrowSize = 24;
        public static readonly SKColor MenuSelectedColor = Rgb(0xffe3f0);
        public static readonly SKColor MenuSelectedTextColor = TextColors.Pink;
        public static readonly Shadow MenuShadow = new(16, 40, Rgb(0x0b0624, 0x55));
    }

    /// <summary>Cards of stars, rows of songs and other lists.</summary>
    public static class Lists
    {
        public const float StarWidth = 180;
        public const float StarHeight = 236;
        public const float StarRadius = 30;
        public const float StarFrameWidth = 7;
        public const float CastingScale = 1.25f;
        public const float DeckWidth = 312;
        public const float DeckHeight = 596;
        public const float SongHeight = 122;
        public const float SelectedSongHeight = 138;
        public const float SelectedSongExtraWidth = 42;
        public static readonly SKColor LockedSongColor = White(0x1f);

        public const float ListRowHeight = 100;
        public const float ListRowRadius = 24;
        public const float ListRowPaddingLeft = 12;
        public const float ListRowPaddingRight = 20;
        public const float ListRowGap = 18;
        public const float ListRowImageSize = 76;
        public const float ListRowImageRadius = 18;
        public const float ListRowIconSize = 32;
        public const float LockedImageAlpha = 0.45f;
        public const float EmptyIconSize = 200;
        public const float OptionHeight = 108;
        public const float OptionRadius = 32;
        public const float OptionPadding = 18;
        public const float TileSize = 72;
        public const float TileRadius = 24;
        public const float TileIconSize = 42;

        /// <summary>Color of a row or card while it is pressed.</summary>
        public static readonly SKColor PressedTint = Rgb(0xe6e0f7);

        public const float ScrollBarWidth = 8;
        public const float ScrollBarGap = 16;
        public const float PageDotSize = 16;
        public const float PageDotDistance = 34;
        public const float PageDotsHeight = 48;
        public const float ActivePageDotSize = 24;
        public static readonly SKColor ArrowColor = Rgb(0xb9b0d3);
        public static readonly SKColor LockedTextColor = Rgb(0xbfb5e2);
        public static readonly SurfaceStyle ListRow = new(Rgb(0xf4f1fc), TextColor);
        public static readonly SurfaceStyle SelectedListRow = new(
            Rgb(0xffe9f3),
            TextColor,
            new Shadow(0, 0, Rgb(0xff5fa8)) { Spread = Cards.ThinOutlineWidth }
        );
        public static readonly SurfaceStyle LockedListRow = new(Rgb(0x4c4078), Rgb(0xcfc6ee));

        /// <summary>Rows on a dark background.</summary>
        public static readonly SurfaceStyle Row = new(CardColor, TextColor, new Shadow(10, 24, Rgb(0x0b0624, 0x40)));
        public static readonly SurfaceStyle SelectedRow = new(
            new(90, (0, SKColors.White), (1, Rgb(0xffe0ee))),
            TextColor,
            new Shadow(0, 0, Pink) { Spread = 6 },
            new Shadow(18, 40, Rgb(0xff2f8a, 0x70))
        );
        public static readonly SurfaceStyle LockedRow = new(LockedSongColor, SKColors.White)
        {
            Border = new(2, White(0x30)),
        };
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
        public static readonly SKColor Easy = Rgb(0x3fdba0);
        public static readonly SKColor Normal = Rgb(0x52b8ff);
        public static readonly SKColor Hard = Rgb(0xffa83a);
        public static readonly SKColor Expert = Rgb(0xe6194b);
        public static readonly SKColor Secret = Rgb(0x8f4ff2);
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

        /// <summary>Sizes of notes. One unit is the width of a lane where six lanes are side by side.</summary>
        public const float HeadWidth = 0.88f;
        public const float HeadHeight = 0.42f;
        public const float HeadRimWidth = 0.06f;
        public const float HeadThickness = 0.11f;
        public const float OutlineWidth = 0.94f;
        public const float OutlineHeight = 0.52f;
        public const float OutlineLineWidth = 0.034f;
        public const float BodyWidth = 0.5f;
        public const float BodyEdgeWidth = 0.05f;
        public const float FadeInLength = 1.5f;

        /// <summary>Returns how much notes are enlarged where fewer than six lanes are side by side.</summary>
        public static float Scale(int lanes) =>
            lanes switch
            {
                <= 2 => 1.35f,
                <= 4 => 1.15f,
                _ => 1,
            };
    }

    /// <summary>Colors of bars for judgements.</summary>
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

/// <summary>The look of a button, text field or row in one state.</summary>
public sealed record SurfaceStyle(Gradient Fill, SKColor TextColor, params Shadow[] Shadows)
{
    /// <summary>Line along the inside of the edge.</summary>
    public Stroke Border { get; init; }

    /// <summary>Color of the icon, or null for the color of the text.</summary>
    public SKColor? IconColor { get; init; }

    /// <summary>Distance by which the surface is moved down.</summary>
    public float OffsetY { get; init; }
}

/// <summary>The look of a button in each of its states.</summary>
public sealed record ButtonStyle(SurfaceStyle Normal, SurfaceStyle Pressed, SurfaceStyle Disabled, SurfaceStyle Locked);

/// <summary>Applies styles of the theme to shapes.</summary>
public static class SurfaceStyleExtensions
{
    public static void ApplyStyle(this Shape shape, SurfaceStyle style)
    {
        shape.Fill = style.Fill;
        shape.Shadows = style.Shadows;
        shape.Stroke = style.Border;
        shape.Object.Y = -style.OffsetY;
    }
}

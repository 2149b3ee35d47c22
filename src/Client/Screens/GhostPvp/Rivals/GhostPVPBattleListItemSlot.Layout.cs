/*
 * Builds the widgets of a list cell with two faces of equal size: the card of an opponent and the
 * card that offers new ones. Field initializers create the widgets whose content changes later,
 * the constructor assembles the price tag, and Build arranges everything. Both cards lie at the
 * same place, and OnSetData activates the fitting one and fills in the texts that are empty here.
 * Positions count from the centre of the card with y pointing up, so Height / 2 is its upper edge.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class GhostPVPBattleListItemSlot
{
    public const float Width = 349;
    public const float Height = 640;
    const float Radius = 40;
    const float ArtHeight = 326;
    const float Side = 24;
    const float BoxSide = 16;
    /// <summary>
    /// 349 - 2 * 16 = 317. The song box and the button share this width, so their edges line up.
    /// </summary>
    const float InnerWidth = Width - 2 * BoxSide;
    const float BoxHeight = 92;
    const float ButtonHeight = 70;
    const float TierSize = 72;
    const float OutcomeSize = 44;
    const float OutcomeOffsetY = 22;
    const float OutcomeAngle = 6;
    /// <summary>
    /// Shift of the faint copies, as a fraction of the image width. The bust spans 0.14 to 0.86, so
    /// a shift of up to 0.14 keeps the cut-out inside the image.
    /// </summary>
    const float EchoOffset = 0.095f;
    const float EchoAlpha = 0.26f;
    const float RefreshIconSize = 150;

    /// <summary>Part of a full image that shows the head and shoulders, as fractions of its size.</summary>
    static readonly SKRect bust = SKRect.Create(0.14f, 0.015f, 0.72f, 0.299f);
    /// <summary>
    /// Static, so all slots use the same arrays. ShowOpponent switches between the two arrays and
    /// does not edit their elements, which would affect other cards too.
    /// </summary>
    static readonly Shadow[] normalShadows = [Theme.Cards.Shadow];
    static readonly Shadow[] lostShadows =
    [
        new(0, 0, Theme.Rgb(0xff4f6d)) { Spread = 6 },
        new(16, 44, Theme.Rgb(0xff2f5a, 0x80)),
    ];

    readonly Shape frame = new(Width, Height, SKColors.White, Radius);
    readonly Shape light = new Shape(Width, ArtHeight, Theme.Elements.None, Radius)
    {
        RoundedCorners = Corners.Top,
    }.WithGlow();

    /// <summary>
    /// Image of the opponent's leader, with two faint copies beside it, because the opponent is a recorded play.
    /// </summary>
    readonly Image[] figures =
    [
        CreateFigure(-EchoOffset, EchoAlpha),
        CreateFigure(EchoOffset, EchoAlpha),
        CreateFigure(0, 1),
    ];
    /// <summary>
    /// Tints the whole card of a beaten opponent. It must not be touchable, because it covers the
    /// area whose taps the card handles.
    /// </summary>
    readonly Shape overlay = new(Width, Height, Theme.TextColor.WithAlpha(0x30), Radius) { IsTouchable = false };
    readonly Image tier = Sprite("", TierSize, TierSize);
    readonly IconLabel attempts = new(
        new(44, 12, 16, 8),
        Theme.Rgb(0x1a0f45, 0xc0),
        new Icon("ticket", 26),
        Text("", Theme.FontSizes.Small, SKColors.White)
    );
    readonly Label name = new()
    {
        Size = 34,
        Color = Theme.TextColor,
        MaxWidth = 210,
    };
    readonly Label level = SmallText("");
    readonly Label rating = Text("", Theme.FontSizes.Tab, Theme.Violet);
    readonly Label power = Text("", Theme.FontSizes.Tab);
    readonly SongRow songRow = new(jacketSize: 76, Theme.FontSizes.Small, width: 205);
    readonly VL2ButtonDirection button = new("", ButtonStyles.Primary, InnerWidth, ButtonHeight)
    {
        BlockClickTriggerWhenDisabled = false,
        releaseWhenDragStart = true,
    };
    readonly Label won = CreateOutcomeLabel("GHOSTPVP_WIN", (Theme.Rgb(0xfff7c9), Theme.Gold), Theme.Rgb(0xa85a00));
    readonly Label lost = CreateOutcomeLabel(
        "GHOSTPVP_LOST",
        (SKColors.White, Theme.Rgb(0xffc0cc)),
        Theme.Rgb(0xc2264a)
    );
    readonly Widget opponentCard = new Widget().Sized(Width, Height);
    readonly Widget refreshCard = new Widget().Sized(Width, Height);

    /// <summary>
    /// The letter and the gem both sit inside priceDot. ShowPrice empties the letter or hides the
    /// gem, so that one of them is seen.
    /// </summary>
    readonly Label priceIcon = Text("", Theme.FontSizes.Tab, SKColors.White);
    readonly Icon gem = new("gem", Theme.FontSizes.Tab);
    readonly Shape priceDot = new(
        Theme.BadgeStyles.PriceIconSize,
        Theme.BadgeStyles.PriceIconSize,
        Theme.Gold,
        Shape.Round
    );
    /// <summary>
    /// Assigned in the constructor, because a field initializer cannot refer to other instance
    /// fields such as priceDot.
    /// </summary>
    readonly IconLabel price;
    readonly IconLabel free = FreeTag("GHOSTPVP_FREE".UiLocalize());

    public GhostPVPBattleListItemSlot() =>
        price = new(
            Theme.BadgeStyles.PillSize,
            Theme.BadgeStyles.PillColor,
            priceDot.With(priceIcon, gem),
            Text("", Theme.FontSizes.Body, SKColors.White)
        );

    /// <summary>
    /// Puts the fixed parts and the changing widgets into both cards. It sets no data; that is left
    /// to OnSetData, which may run many times for the same widgets.
    /// </summary>
    protected override void Build()
    {
        // With top = 320, the art is centred at 320 - 163 = 157 and ends at -6. The song box
        // reaches from -120 down to -212, and the button from -226 to -296, which leaves 24 below
        // it. A change to one height therefore requires checking the offsets of its neighbours.
        const float top = Height / 2;
        foreach (var card in (ReadOnlySpan<Widget>)[opponentCard, refreshCard])
            card.Object.Add<Trigger>().Clicked.Add(OnClick);
        opponentCard.With(
            frame,
            light.With(figures).At(0, top - ArtHeight / 2),
            tier.At(-Width / 2 + 16 + TierSize / 2, top - 14 - TierSize / 2),
            attempts.AnchoredInParent(top: 18, right: 16),
            Column(
                    0,
                    Row(0, name, level).Spread(Width - 2 * Side),
                    Row(0, rating, Row(8, new Icon("deck", 26, Theme.Controls.InputHintColor), power))
                        .Spread(Width - 2 * Side)
                )
                .At(0, top - 382),
            Row(0, songRow)
                .Sized(InnerWidth, BoxHeight)
                .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.Radius))
                .At(0, top - 440 - BoxHeight / 2),
            overlay,
            button.OnClick(OnClick).At(0, 24 + ButtonHeight / 2 - top),
            won.At(0, top - ArtHeight + OutcomeOffsetY),
            lost.At(0, top - ArtHeight + OutcomeOffsetY)
        );
        refreshCard.With(
            new Shape(Width, Height, Theme.Night.WithAlpha(0x70), Radius),
            new Shape { Path = DashedBorder.CreatePath(Width, Height, Radius), Fill = Theme.White(0x70) },
            Column(
                Theme.Gap,
                new Shape(RefreshIconSize, RefreshIconSize, Theme.SecondaryGradient, Shape.Round)
                {
                    Shadows = [new(8, 0, Theme.Rgb(0x3d2aa3)), new(0, 60, Theme.Rgb(0x8c7bff, 0x90))],
                }.With(new Icon("retry", 84)),
                Text("GHOSTPVP_NEW_RIVALS".UiLocalize(), 36, SKColors.White),
                price,
                free
            )
        );
        Object.With(opponentCard, refreshCard);
    }

    /// <summary>
    /// Moves both edges of the cut-out by the same amount, since SKRect stores edges and not a
    /// width; moving one alone would stretch the figure. A shift of -0.095 gives 0.045 to 0.765,
    /// still 0.72 wide, so the leader appears further right in the same frame.
    /// </summary>
    static Image CreateFigure(float shift, float alpha) =>
        new()
        {
            Width = Width,
            Height = ArtHeight,
            SourceRect = bust with { Left = bust.Left + shift, Right = bust.Right + shift },
            Radius = Radius,
            RoundedCorners = Corners.Top,
            Alpha = alpha,
        };

    /// <summary>
    /// Creates the word that is laid over the lower edge of the art. Both outcome words share one
    /// position, so at most one may be active.
    /// </summary>
    static Label CreateOutcomeLabel(string key, (SKColor, SKColor) fill, SKColor edge)
    {
        var word = new Label(key.UiLocalize())
        {
            Size = OutcomeSize,
            Italic = true,
            Gradient = fill,
            Outline = (edge, 11),
            Shadow = (Theme.Night, 0, 6, 0),
        };
        word.Object.EulerAngles = new(0, 0, OutcomeAngle);
        return word;
    }
}

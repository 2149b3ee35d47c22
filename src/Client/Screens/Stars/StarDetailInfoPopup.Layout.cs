using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarDetailInfoPopup
{
    const float StarX = 272;
    const float StarY = 470;
    const float FigureWidth = 456;
    const float FigureHeight = FigureWidth * StarPortrait.HeightToWidth;
    const float SideWidth = 400;
    const float CardWidth = 932;
    const float CardHeight = 984;
    const float CardPadding = 40;
    const float CardInnerWidth = CardWidth - 2 * CardPadding;
    const float PropertyBoxHeight = 96;
    const float PropertyBoxWidth = (CardInnerWidth - 18) / 2;
    const float ExpWidth = 440;
    const float BalloonPadding = 32;
    const float ButtonHeight = 96;
    const float MainButtonWidth = 292;
    const float LockButtonWidth = 116;
    const float TileSize = 112;
    const float CastingButtonWidth = 206;
    const int MaxFriends = 4;

    static readonly SKPath balloonTail = SKPath.ParseSvgPathData("M0 0 C26 26 52 34 90 36 V90 H54 C50 58 26 34 0 0 Z");

    /// <summary>Text color of a note value that is increased by the costume.</summary>
    public SKColor CostumeBuffedColor { get; set; } = Theme.Stars.GoodTextColor;

    // Image of the star, and the widgets next to it.
    readonly Widget page = new();
    readonly ElementBackdrop light = new(StarX, StarY);
    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        Halo = new(14, 26, Theme.Night.WithAlpha(0x66)),
    };
    readonly AlphaTween fadeIn;
    readonly IconLabel rarity = new(
        Theme.BadgeStyles.TagSize with
        {
            Left = Theme.BadgeStyles.TagSize.Right,
        },
        Theme.BadgeStyles.GoldGradient,
        null,
        Text("", Theme.FontSizes.Tab, Contrast.GetTextColor(Theme.BadgeStyles.GoldGradient))
    );
    readonly StarHeader headline;
    readonly Label line = Text("", Theme.FontSizes.Body);
    readonly Column balloon;
    readonly VL2ButtonDirection storyButton = TileButton("STAR_STORY".UiLocalize(), "book", TileSize, TileSize + 8);
    readonly VL2ButtonDirection likesButton = TileButton("STAR_LIKES".UiLocalize(), "heart", TileSize, TileSize + 8);
    readonly VL2ButtonDirection costumeButton = TileButton(
        "STAR_SKILL_COSTUME".UiLocalize(),
        "dress",
        TileSize,
        TileSize + 8
    );

    // Card with the properties of the star.
    readonly Label levelCaption = SmallText("STAR_LEVEL".UiLocalize());
    readonly StarLevelComponent level;
    readonly Label expCaption = SmallText("STAR_EXP".UiLocalize());
    readonly Label exp = Text("", Theme.FontSizes.Small);
    readonly Bar expBar = ProgressBar(ExpWidth, 0, Theme.Elements.Dance);
    readonly BoostBadge statUp = new();
    readonly StarStatComponent notes = new(PropertyBoxWidth, PropertyBoxHeight);
    readonly ElementBonusFrame elementBonus = new(PropertyBoxWidth, PropertyBoxHeight);
    readonly NormalSkillFrame normalSkill = new(CardInnerWidth, hasArrow: true);
    readonly LeaderSkillFrame leaderSkill = new(CardInnerWidth);
    readonly SpecialSkillFrame specialSkill = new(CardInnerWidth);
    readonly CostumeSkillFrame costumeSkill = new(CardInnerWidth);
    readonly StarRelationSlot[] friendSlots =
    [
        .. Enumerable.Range(0, MaxFriends).Select(static _ => new StarRelationSlot()),
    ];
    readonly Column friends;

    // Buttons, which depend on the mode.
    readonly VL2ButtonDirection lockButton = new(
        "",
        ButtonStyles.Plain,
        LockButtonWidth,
        ButtonHeight,
        "lock",
        Theme.Buttons.RoundIconSize,
        isVertical: true
    )
    {
        BlockClickTriggerWhenDisabled = false, // For a locked star, the button looks disabled, but unlocks her.
        Label = { Size = Theme.FontSizes.Smallest },
    };
    readonly VL2ButtonDirection mainButton = Button(
        "STAR_MAIN".UiLocalize(),
        ButtonStyles.Primary,
        MainButtonWidth,
        ButtonHeight,
        "crown"
    );
    readonly VL2ButtonDirection awakenButton = Button(
        "",
        ButtonStyles.Secondary,
        MainButtonWidth + LockButtonWidth,
        ButtonHeight,
        "wand"
    );
    readonly VL2ButtonDirection againButton = Button(
        "STAR_CAST_AGAIN".UiLocalize(),
        ButtonStyles.Secondary,
        CastingButtonWidth,
        ButtonHeight
    );
    readonly VL2ButtonDirection completeButton = Button(
        "STAR_CAST_DONE".UiLocalize(),
        ButtonStyles.Primary,
        CastingButtonWidth,
        ButtonHeight
    );
    readonly VL2ButtonDirection nextButton = Button(
        "STAR_CAST_NEXT".UiLocalize(),
        ButtonStyles.Primary,
        CastingButtonWidth,
        ButtonHeight
    );
    readonly VL2ButtonDirection skipButton = Button(
        "STAR_CAST_SKIP".UiLocalize(),
        null,
        CastingButtonWidth,
        ButtonHeight
    );
    readonly Image costIcon = new Image().Sized(Theme.BadgeStyles.PriceIconSize, Theme.BadgeStyles.PriceIconSize);
    readonly Label costAmount = Text("", Theme.FontSizes.Tab);
    readonly Row cost;
    readonly Row roomButtons;
    readonly Row castingButtons;

    // Story of the star, which slides over the card.
    readonly Label storyTitle = Title("");
    readonly Label storyText = Message("", CardInnerWidth);
    readonly Label age = SmallText("");
    readonly Label bloodType = SmallText("");
    readonly Column story;
    readonly PositionTween storySlide;

    public StarDetailInfoPopup()
    {
        storyButton.IconColor = Theme.SuccessColor;
        likesButton.IconColor = Theme.Pink;
        costumeButton.IconColor = Theme.Gem;
        fadeIn = figure.Object.Add<AlphaTween>();
        fadeIn.Seconds = 0.1;
        fadeIn.From = 0;
        fadeIn.To = 1;

        var levelLabel = Text("", 62);
        level = levelLabel.Object.Add<StarLevelComponent>();
        level.LevelLabel = levelLabel;
        level.UseMaxLevelColor = true;
        level.MaxLevelColor = Theme.SecondaryTextColor;

        headline = new(SideWidth - 20, rarity);
        friends = Column(4, SmallText("STAR_FRIENDS".UiLocalize()), Row(Theme.Buttons.IconGap, friendSlots))
            .AlignStart();
        cost = new Row { Height = Theme.BadgeStyles.PriceSize.Height, Gap = Theme.BadgeStyles.PriceSize.Gap }
            .Padded(Theme.BadgeStyles.PriceSize.Left, 0, Theme.BadgeStyles.PriceSize.Right, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, Shape.Round))
            .With(costIcon, costAmount);
        roomButtons = Row(Theme.Buttons.IconGap, lockButton, mainButton);
        castingButtons = Row(
                Theme.Buttons.IconGap,
                Column(Theme.ListGap, cost, againButton),
                completeButton,
                skipButton,
                nextButton
            )
            .Aligned(Align.End);

        line.Width = SideWidth - 2 * BalloonPadding - 20;
        line.Overflow = Overflow.GrowVertically;
        line.Align = TextAlign.Left;
        line.BalancesLines = true;
        balloon = new Column()
            .Padded(BalloonPadding, 30)
            .WithBackground(new(0, 0, SKColors.White, CardPadding) { Shadows = [Theme.Cards.Shadow] })
            .With(line);
        var pointer = new Shape(0, 0, SKColors.White) { Path = balloonTail }.AnchoredInParent(left: -54, top: -34);
        balloon.With(pointer);
        pointer.Object.Index = 1; // Behind the text.

        story = new Column
        {
            Gap = Theme.Gap,
            MainAlign = Align.Start,
            Align = Align.Start,
        }
            .Padded(CardPadding, CardPadding * 2)
            .Sized(CardWidth, CardHeight)
            .WithBackground(new(0, 0, SKColors.White, Theme.Popups.Radius))
            .With(storyTitle, Row(Theme.Gap * 2, age, bloodType), storyText);
        storyText.Align = TextAlign.Left;
        storySlide = story.Object.Add<PositionTween>();
        storySlide.From = new(CardWidth + Theme.Margin, 0, 0);
        storySlide.Curve = Ease.OutCubic;
    }

    protected override void Build()
    {
        var card = new Column
        {
            Gap = 22,
            MainAlign = Align.Start,
            Align = Align.Start,
        }
            .Padded(CardPadding, CardPadding)
            .Sized(CardWidth, CardHeight)
            .WithBackground(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Popups.SheetShadow] })
            .With(
                Row(
                        0,
                        Column(0, levelCaption, level).AlignStart(),
                        Column(10, Row(0, expCaption, exp).Spread(ExpWidth), expBar),
                        statUp
                    )
                    .Spread(CardInnerWidth - Theme.Popups.CloseButtonSize - CardPadding)
                    .Sized(CardInnerWidth - Theme.Popups.CloseButtonSize - CardPadding, 104),
                Row(18, notes, elementBonus).Spread(CardInnerWidth),
                Column(Theme.ListGap, normalSkill, leaderSkill, specialSkill, costumeSkill),
                friends.AnchoredInParent(left: CardPadding, bottom: CardPadding - 8),
                new Row()
                    .With(roomButtons, awakenButton, castingButtons)
                    .AnchoredInParent(right: CardPadding, bottom: CardPadding + 8),
                new Widget().AnchoredInParent(0, 0, 0, 0).With(story)
            );
        CloseButton(card).OnClick(OnClickFullScreenClose);

        page.With(
            light,
            new Shape(460, 48, Theme.Night.WithAlpha(0x59)) { IsEllipse = true }.AtTopLeft(StarX - 230, 1016),
            figure.AtTopLeft(44, 22),
            headline.AtTopLeft(520, 64),
            balloon.AtTopLeft(532, 440),
            Row(Theme.Buttons.IconGap, storyButton, likesButton, costumeButton).AtTopLeft(532, 906),
            card.AtTopLeft(940, 48)
        );
        SetPageContent(page);

        storyButton.Clicked.Add(OnClickStory);
        likesButton.Clicked.Add(OnClickSweet);
        costumeButton.Clicked.Add(OnClickCostume);
        normalSkill.OnClick(OnClickSkill);
        balloon.OnClick(() => balloon.Object.Active = false);
        lockButton.WithSound(eSoundList.SFX_Com_Btn).OnClick(OnClickLock);
        mainButton.Clicked.Add(OnClickSetRepresent);
        awakenButton.Clicked.Add(OnClickAwaken);
        againButton.Clicked.Add(() => ContinueCasting(Param.CastingAgainAction));
        completeButton.Clicked.Add(() => ContinueCasting(Param.CastingCompleteAction));
        nextButton.Clicked.Add(() => ContinueCasting(Param.CastingNextAction));
        skipButton.Clicked.Add(() => ContinueCasting(Param.CastingAllSkipAction));
    }
}

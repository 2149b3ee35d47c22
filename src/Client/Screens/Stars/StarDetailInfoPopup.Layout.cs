using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarDetailInfoPopup
{
    const float StarX = 272;
    const float StarY = 470;
    const float FigureWidth = 456;
    const float FigureHeight = FigureWidth * 1278 / 568;
    const float SideWidth = 400;
    const float CardWidth = 932;
    const float CardHeight = 984;
    const float CardPadding = 40;
    const float CardInner = CardWidth - 2 * CardPadding;
    const float FactHeight = 96;
    const float FactWidth = (CardInner - 18) / 2;
    const float ExpWidth = 440;
    const float ButtonHeight = 96;
    const float MainWidth = 292;
    const float LockWidth = 116;
    const float TileSize = 112;
    const float CastingWidth = 206;
    const int MostFriends = 4;

    static readonly SKPath tail = SKPath.ParseSvgPathData("M0 0 C26 26 52 34 90 36 V90 H54 C50 58 26 34 0 0 Z");

    /// <summary>What a costume makes better has another colour.</summary>
    public SKColor CostumeBuffedColor { get; set; } = Theme.Stars.GoodInk;

    // Beside her.
    readonly Widget page = new();
    readonly Limelight light = new(StarX, StarY);
    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        Halo = new(14, 26, Theme.Night.WithAlpha(0x66)),
    };
    readonly AlphaTween appear;
    readonly Mark rarity = new(
        Theme.Marks.TagSize with
        {
            Left = Theme.Marks.TagSize.Right,
        },
        Theme.Marks.Honour,
        null,
        Text("", Theme.Text.Tab, SKColors.White)
    );
    readonly StarHeadline headline;
    readonly Label saying = Text("");
    readonly Column balloon;
    readonly VL2ButtonDirection storyButton = TileButton("STAR_STORY".UiLocalize(), "book", TileSize, TileSize + 8);
    readonly VL2ButtonDirection likesButton = TileButton("STAR_LIKES".UiLocalize(), "heart", TileSize, TileSize + 8);
    readonly VL2ButtonDirection costumeButton = TileButton(
        "STAR_SKILL_COSTUME".UiLocalize(),
        "dress",
        TileSize,
        TileSize + 8
    );

    // On the card.
    readonly StarLevelComponent level;
    readonly Label exp = Text("", Theme.Text.Small);
    readonly Bar expBar = Progress(ExpWidth, 0, Theme.Elements.Dance);
    readonly BoostMark statUp = new();
    readonly StarStatComponent notes = new(FactWidth, FactHeight);
    readonly ElementBonusFrame elementBonus = new(FactWidth, FactHeight);
    readonly NormalSkillFrame normalSkill = new(CardInner, leadsOn: true);
    readonly LeaderSkillFrame leaderSkill = new(CardInner);
    readonly SpecialSkillFrame specialSkill = new(CardInner);
    readonly CostumeSkillFrame costumeSkill = new(CardInner);
    readonly StarRelationSlot[] friendSlots =
    [
        .. Enumerable.Range(0, MostFriends).Select(static _ => new StarRelationSlot()),
    ];
    readonly Column friends;

    // What can be done with her, by the mode.
    readonly VL2ButtonDirection lockButton = new(
        "",
        Look.Plain,
        LockWidth,
        ButtonHeight,
        "lock",
        Theme.Buttons.RoundIcon,
        upright: true
    )
    {
        BlockClickTriggerWhenDisabled = false,
        Label = { Size = Theme.Text.Smallest },
    };
    readonly VL2ButtonDirection mainButton = Button(
        "STAR_MAIN".UiLocalize(),
        Look.Go,
        MainWidth,
        ButtonHeight,
        "crown"
    );
    readonly VL2ButtonDirection awakenButton = Button("", Look.Cool, MainWidth + LockWidth, ButtonHeight, "wand");
    readonly VL2ButtonDirection againButton = Button(
        "STAR_CAST_AGAIN".UiLocalize(),
        Look.Cool,
        CastingWidth,
        ButtonHeight
    );
    readonly VL2ButtonDirection completeButton = Button(
        "STAR_CAST_DONE".UiLocalize(),
        Look.Go,
        CastingWidth,
        ButtonHeight
    );
    readonly VL2ButtonDirection nextButton = Button("STAR_CAST_NEXT".UiLocalize(), Look.Go, CastingWidth, ButtonHeight);
    readonly VL2ButtonDirection skipButton = Button("STAR_CAST_SKIP".UiLocalize(), null, CastingWidth, ButtonHeight);
    readonly Image costIcon = new Image().Sized(Theme.Marks.PriceDot, Theme.Marks.PriceDot);
    readonly Label costAmount = Text("", Theme.Text.Tab);
    readonly Row cost;
    readonly Row roomButtons;
    readonly Row castingButtons;

    // What there is to read about her.
    readonly Label storyTitle = Title("");
    readonly Label storyText = Message("", CardInner);
    readonly Label age = Small("");
    readonly Label bloodType = Small("");
    readonly Column story;
    readonly PositionTween slide;

    public StarDetailInfoPopup()
    {
        (storyButton.IconColor, likesButton.IconColor, costumeButton.IconColor) = (Theme.Good, Theme.Pink, Theme.Gem);
        appear = figure.Object.Add<AlphaTween>();
        (appear.Seconds, appear.From, appear.To) = (0.1, 0, 1);

        var levelLabel = Text("", 62);
        level = levelLabel.Object.Add<StarLevelComponent>();
        (level.LevelLabel, level.UseMaxLevelColor, level.MaxLevelColor) = (levelLabel, true, Theme.SoftInk);

        headline = new(SideWidth - 20, rarity);
        friends = Column(4, Small("STAR_FRIENDS".UiLocalize()), Row(Theme.Buttons.IconGap, friendSlots)).AlignStart();
        cost = new Row { Height = Theme.Marks.PriceSize.Height, Gap = Theme.Marks.PriceSize.Gap }
            .Padded(Theme.Marks.PriceSize.Left, 0, Theme.Marks.PriceSize.Right, 0)
            .On(new(0, 0, Theme.Box, Shape.Round))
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

        saying = Text("", Theme.Text.Body);
        (saying.Width, saying.Overflow, saying.Align, saying.EvenLines) = (
            SideWidth - 2 * 32 - 20,
            Overflow.GrowDown,
            TextAlign.Left,
            true
        );
        balloon = new Column()
            .Padded(32, 30)
            .On(new(0, 0, SKColors.White, CardPadding) { Shadows = [Theme.Cards.Shadow] })
            .With(saying);
        var pointer = new Shape(0, 0, SKColors.White) { Path = tail }.Inside(left: -54, top: -34);
        balloon.With(pointer);
        pointer.Object.Index = 1; // behind her words

        story = new Column
        {
            Gap = Theme.Gap,
            Along = Align.Start,
            Align = Align.Start,
        }
            .Padded(CardPadding, CardPadding * 2)
            .Sized(CardWidth, CardHeight)
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius))
            .With(storyTitle, Row(Theme.Gap * 2, age, bloodType), storyText);
        storyText.Align = TextAlign.Left;
        slide = story.Object.Add<PositionTween>();
        (slide.From, slide.Curve) = (new(CardWidth + Theme.Margin, 0, 0), Ease.OutCubic);
    }

    protected override void Build()
    {
        var card = new Column
        {
            Gap = 22,
            Along = Align.Start,
            Align = Align.Start,
        }
            .Padded(CardPadding, CardPadding)
            .Sized(CardWidth, CardHeight)
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Popups.SheetShadow] })
            .With(
                Row(
                        0,
                        Column(0, Small("STAR_LEVEL".UiLocalize()), level).AlignStart(),
                        Column(10, Row(0, Small("STAR_EXP".UiLocalize()), exp).Spread(ExpWidth), expBar),
                        statUp
                    )
                    .Spread(CardInner - Theme.Popups.Close - CardPadding)
                    .Sized(CardInner - Theme.Popups.Close - CardPadding, 104),
                Row(18, notes, elementBonus).Spread(CardInner),
                Column(Theme.ListGap, normalSkill, leaderSkill, specialSkill, costumeSkill),
                friends.Inside(left: CardPadding, bottom: CardPadding - 8),
                new Row()
                    .With(roomButtons, awakenButton, castingButtons)
                    .Inside(right: CardPadding, bottom: CardPadding + 8),
                new Widget().Inside(0, 0, 0, 0).With(story)
            );
        CloseButton(card).Then(OnClickFullScreenClose);

        page.With(
            light,
            new Shape(460, 48, Theme.Night.WithAlpha(0x59)) { Oval = true }.From(StarX - 230, 1016),
            figure.From(44, 22),
            headline.From(520, 64),
            balloon.From(532, 440),
            Row(Theme.Buttons.IconGap, storyButton, likesButton, costumeButton).From(532, 906),
            card.From(940, 48)
        );
        Fill(page);

        storyButton.Clicked.Add(OnClickStory);
        likesButton.Clicked.Add(OnClickSweet);
        costumeButton.Clicked.Add(OnClickCostume);
        normalSkill.Then(OnClickSkill);
        balloon.Then(() => balloon.Object.Active = false);
        lockButton.Sounding(eSoundList.SFX_Com_Btn).Then(OnClickLock);
        mainButton.Clicked.Add(OnClickSetRepresent);
        awakenButton.Clicked.Add(OnClickAwaken);
        againButton.Clicked.Add(() => Leave(static param => param.CastingAgainAction));
        completeButton.Clicked.Add(() => Leave(static param => param.CastingCompleteAction));
        nextButton.Clicked.Add(() => Leave(static param => param.CastingNextAction));
        skipButton.Clicked.Add(() => Leave(static param => param.CastingAllSkipAction));
    }
}

/*
 * Creates the controls of the screen and arranges them at fixed coordinates. The constructor
 * creates the objects that depend on other fields, Build puts the widgets together, and Created
 * connects clicks to the handlers in the rest of the class. Build goes by Mode and does not read
 * Key or Stage, which need SceneVL2. Labels that depend on the stage or the deck therefore start
 * empty, and are kept in fields so that OnStart and the handlers can fill them later.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StarDeckSettingSceneConfig
{
    const float Top = 310;
    const float SideLeft = 1416;
    const float SideWidth = 456;
    /// <summary>
    /// Width left for the contents of a side panel: 456 - 56 = 400.
    /// </summary>
    const float SideInner = SideWidth - 56;
    const float CardGap = 24;
    /// <summary>
    /// The tools end at 942 + 80 = 1022, level with the start button, which ends at 868 + 154 =
    /// 1022. Change these values together.
    /// </summary>
    const float ToolsTop = 942;
    const float ToolWidth = 424;
    const float ToolHeight = 80;
    const float SpeedWidth = 76;
    const float PowerSize = 60;
    const float HpSize = 34;
    const float StartSize = 58;
    const float StartHeight = 154;
    const float NoticeLeft = 430;
    const float NoticeTop = 54;
    const float StepButtonSize = 60;
    const float StepIconSize = 30;
    const float EffectSize = 150;

    readonly RankEstimateComponent estimate = new();
    /// <summary>
    /// Created in the constructor, because a field initializer cannot refer to another instance
    /// field such as estimate.
    /// </summary>
    readonly StageStrip stageStrip;
    readonly CountingLabel power = new() { Size = PowerSize, Color = Theme.TextColor };
    readonly Label hp = Text("", HpSize);
    readonly Label hpBonus = Text("", Theme.FontSizes.Small, Theme.Stars.GoodTextColor);
    readonly Label notice = Text("", Theme.FontSizes.Tab, Theme.White(0xcc));
    readonly Label skillName = Text("", Theme.FontSizes.Input);
    readonly Label skillDescription = new()
    {
        Size = Theme.FontSizes.Chip,
        Color = Theme.SecondaryTextColor,
        Align = TextAlign.Left,
    };
    readonly Label costLabel = Text("", Theme.FontSizes.Input, SKColors.White);
    readonly Label effectLabel = new()
    {
        Size = EffectSize,
        Italic = true,
        Color = SKColors.White,
        Outline = (Theme.Pink, 14),
    };
    readonly VL2Checkbox autoCheck = Switch();
    readonly VL2ButtonDirection startButton = new(
        "DECK_START".UiLocalize(),
        ButtonStyles.Primary,
        SideWidth,
        StartHeight,
        isVertical: true
    )
    {
        Label = { Size = StartSize, Italic = true },
    };
    /// <summary>
    /// Overlaps the upper right corner of the start button and begins 868 - 828 = 40 above it.
    /// OnStart hides it, and ShowSuddenMission shows it once there is a mission.
    /// </summary>
    readonly VL2ButtonDirection suddenMissionButton = RoundButton("bell", ButtonStyles.Primary);
    readonly StarDeckPresetPage presetPage = new();
    readonly StarDeckSetLeaderPage leaderPage = new();
    readonly Row cost = Row(6);
    readonly AnimationPlayer effect;
    /// <summary>
    /// Empty until the layout has been built. Loops over it do nothing until then, but
    /// SetDeckEditSlot looks up its slot with First, which throws on an empty array.
    /// </summary>
    StarDeckEditSlot[] slots = [];
    /// <summary>
    /// Stays null in the layout that BuildDeck creates, and InitDisplay then skips ShowOpponent.
    /// </summary>
    UserPVPDeckFrame? opponent;

    public StarDeckSettingSceneConfig()
    {
        timeout = new(this);
        stageStrip = new(Screen.Width - 2 * Theme.Margin, estimate);
        effect = effectLabel.Object.Add<AnimationPlayer>();
        // The text comes in from two screen widths to the right until 0.22, rests until 0.4, and
        // is two screen widths to the left when the clip ends at 0.6. ShowButtonEffect holds its
        // input lock until that end, so a longer clip also blocks the player for longer.
        effect.Add(
            new Clip("Cross", 0.6)
                .Slide(effectLabel, new(2 * Screen.Width, 0), default, Ease.OutCubic, (0, 0.22))
                .Slide(effectLabel, default, new(-2 * Screen.Width, 0), Ease.InCubic, (0.4, 0.6))
        );
        // Has to be set before OnStart calls Init with the key of the stage.
        autoCheck.UseUserPrefs = true;
    }

    /// <summary>Mode that the layout was created for.</summary>
    StageModeType Mode => (StageModeType)(Object.Template?.Variant ?? 0);

    protected override void Build()
    {
        // Rank and ghost play share one kind of stamina. Modes that are not named here fall back
        // to the ordinary one.
        var stamina = Mode switch
        {
            StageModeType.Rank or StageModeType.GhostPvp => TopBarItem.PvpStamina,
            StageModeType.Adventure => TopBarItem.ActionPoint,
            _ => TopBarItem.Stamina,
        };
        startButton.Contents!.With(cost.With(new Icon(RetryPayment.Get(Mode).Icon, Theme.Buttons.IconSize), costLabel));
        // Hidden until needed: the click handlers of the tools open the two pages, and
        // ShowButtonEffect activates the label only while it moves.
        presetPage.Object.Active = leaderPage.Object.Active = effectLabel.Object.Active = false;
        Object.With(new NightSky());
        if (Mode == StageModeType.GhostPvp)
            BuildDuel();
        else
            BuildDeck();
        Object.With(
            new TopFrameComponent("SCENE_STARDECKSETTING", stamina, TopBarItem.Gold, TopBarItem.Prism),
            notice.Anchored(NoticeLeft, NoticeTop),
            stageStrip.AtTopLeft(Theme.Margin, Theme.ContentTop),
            presetPage,
            leaderPage,
            effectLabel
        );
    }

    protected override void Created()
    {
        base.Created();
        BindChildren();
        startButton.Clicked.Add(EventGameStartButton);
        suddenMissionButton.Clicked.Add(ShowSuddenMission);
        autoCheck.DisabledClicked.Add(OnClickDisableAuto);
        // Only switching automatic play on leads to a notice or an effect. Switching it off does
        // neither.
        autoCheck.Changed.Add(() =>
        {
            if (autoCheck.GetCheck())
                OnChangeToAutoPlayCheck();
        });
    }

    /// <summary>
    /// The side panels are stacked by hand: 310 + 164 = 474, then 494 + 136 = 630, then 650 + 192 =
    /// 842, with the start button at 868. If a panel grows, the positions below it have to be moved
    /// as well.
    /// </summary>
    void BuildDeck()
    {
        slots = CreateSlots(DeckSlotStyle.Card);
        // The icon tile and the gap of 20 share the inner width with the texts, so this 20 has to
        // match the gap of the row that holds them.
        skillDescription.Width = SideInner - Theme.Lists.TileSize - 20;
        skillDescription.Overflow = Overflow.GrowVertically;
        // The panel has a fixed height of 136, so the description may only grow up to this limit.
        skillDescription.MaxLines = 3;
        skillName.MaxWidth = skillDescription.Width;
        Object.With(
            Row(CardGap, [.. slots]).AtTopLeft(Theme.Margin, Top),
            CreateTools(ToolWidth).AtTopLeft(Theme.Margin, ToolsTop),
            CreateSidePanel(
                    164,
                    Row(
                            0,
                            Column(0, SmallText("DECK_POWER".UiLocalize()), power).AlignStart(),
                            Column(
                                0,
                                Row(8, new Icon("heart", Theme.FontSizes.Tab, Theme.Pink), SmallText("HP")),
                                hp,
                                hpBonus
                            )
                        )
                        .Spread(SideInner)
                )
                .AtTopLeft(SideLeft, Top),
            CreateSidePanel(
                    136,
                    Row(
                        20,
                        IconTile("crown", Theme.Stars.GradeFill),
                        Column(2, skillName, skillDescription).AlignStart()
                    )
                )
                .AtTopLeft(SideLeft, 494),
            CreateSidePanel(
                    192,
                    Column(
                        14,
                        CreateSettingRow("DECK_SPEED", CreateSpeedPicker(Theme.TextColor)).Spread(SideInner),
                        new Shape(SideInner, 2, Theme.LineColor),
                        CreateSettingRow("DECK_AUTO", autoCheck).Spread(SideInner)
                    )
                )
                .AtTopLeft(SideLeft, 650),
            startButton.AtTopLeft(SideLeft, 868),
            suddenMissionButton.AtTopLeft(SideLeft + SideWidth - 60, 828)
        );
    }

    /// <summary>
    /// The height does not follow the contents, so the caller has to pass one that is large enough.
    /// </summary>
    static Column CreateSidePanel(float height, Widget contents) =>
        new Column()
            .Sized(SideWidth, height)
            .WithBackground(new(0, 0, Theme.CardColor, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(contents);

    /// <summary>
    /// The color also decides the font size: Body without a color, Tab with one.
    /// </summary>
    static Row CreateSettingRow(string key, Component control, SKColor? color = null) =>
        Row(0, Text(key.UiLocalize(), color == null ? Theme.FontSizes.Body : Theme.FontSizes.Tab, color), control);

    /// <summary>
    /// Types are numbered from 1, so the slot at index 0 has the type (StatType)1. SetDeckEditSlot
    /// finds a slot by its type and not by its index, so each type may occur only once.
    /// </summary>
    static StarDeckEditSlot[] CreateSlots(DeckSlotStyle style) =>
        [
            .. Enumerable
                .Range(1, StarDeckPresetData.Slots)
                .Select(statType => new StarDeckEditSlot((StatType)statType, style)),
        ];

    Row CreateTools(float width)
    {
        // Three buttons and two gaps take 3 * 424 + 2 * 24 = 1320. The first button has no sound
        // of its own, because OnClickAutoSet already plays one.
        return Row(
            CardGap,
            Tool("DECK_DEPLOY", "star", OnClickAutoSet).WithSound(eSoundList.None),
            Tool("DECK_PRESETS", "deck", OnClickPreset),
            Tool("DECK_LEADER", "crown", OnClickSetLeader)
        );

        VL2ButtonDirection Tool(string key, string icon, Action clicked) =>
            Button(key.UiLocalize(), style: null, width, ToolHeight, icon).OnClick(clicked);
    }

    Row CreateSpeedPicker(SKColor color)
    {
        var speed = new PlaySpeedComponent
        {
            SpeedLabel = new()
            {
                Size = HpSize,
                Color = color,
                Width = SpeedWidth + 20,
                Height = StepButtonSize,
            },
        };
        // The speed can change before the scene is attached. Stage reads its data through SceneVL2
        // and would fail then, so the strip is left alone.
        speed.changeEvent = () =>
        {
            if (SceneVL2 != null)
                stageStrip.ShowNoteSpeed(Stage);
        };
        // The component joins the row beside its own label, and the two buttons only call its
        // methods.
        return Row(
            6,
            CreateStepButton("minus", speed.OnPrevButtonClick),
            speed.SpeedLabel,
            CreateStepButton("plus", speed.OnNextButtonClick),
            speed
        );
    }

    static VL2ButtonDirection CreateStepButton(string icon, Action clicked) =>
        new VL2ButtonDirection("", ButtonStyles.Subtle, StepButtonSize, StepButtonSize, icon, StepIconSize)
            .WithSound(eSoundList.SFX_Com_Btn)
            .OnClick(clicked);
}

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
    const float SideInner = SideWidth - 56;
    const float CardGap = 24;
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
    const float Step = 60;
    const float StepIcon = 30;
    const float EffectSize = 150;

    readonly RankEstimateComponent estimate = new();
    readonly StageStrip strip;
    readonly RunningNumber power = new() { Size = PowerSize, Color = Theme.Ink };
    readonly Label hp = Text("", HpSize);
    readonly Label hpBonus = Text("", Theme.Text.Small, Theme.Stars.GoodInk);
    readonly Label notice = Text("", Theme.Text.Tab, Theme.White(0xcc));
    readonly Label skillName = Text("", Theme.Text.Input);
    readonly Label skillWords = new()
    {
        Size = Theme.Text.Chip,
        Color = Theme.SoftInk,
        Align = TextAlign.Left,
    };
    readonly Label costLabel = Text("", Theme.Text.Input, SKColors.White);
    readonly Label effectWord = new()
    {
        Size = EffectSize,
        Italic = true,
        Color = SKColors.White,
        Outline = (Theme.Pink, 14),
    };
    readonly VL2Checkbox autoCheck = Switch();
    readonly VL2ButtonDirection startButton = new(
        "DECK_START".UiLocalize(),
        Look.Go,
        SideWidth,
        StartHeight,
        upright: true
    )
    {
        Label = { Size = StartSize, Italic = true },
    };
    readonly VL2ButtonDirection suddenMissionButton = RoundButton("bell", Look.Go);
    readonly StarDeckPresetPage presetPage = new();
    readonly StarDeckSetLeaderPage leaderPage = new();
    readonly Row cost = Row(6);
    readonly ClipPlayer effect;
    StarDeckEditSlot[] slots = [];
    UserPVPDeckFrame? opponent;

    public StarDeckSettingSceneConfig()
    {
        end = new(this);
        strip = new(Screen.Width - 2 * Theme.Margin, estimate);
        effect = effectWord.Object.Add<ClipPlayer>();
        effect.Add(
            new Clip("Cross", 0.6)
                .Slide(effectWord, new(Screen.Width, 0), default, Ease.OutCubic, (0, 0.22))
                .Slide(effectWord, default, new(-Screen.Width, 0), Ease.InCubic, (0.4, 0.6))
        );
        autoCheck.UseUserPrefs = true;
    }

    /// <summary>Each mode has its own layout.</summary>
    StageModeType Mode => (StageModeType)(Object.Template?.Variant ?? 0);

    protected override void Build()
    {
        var part = Mode switch
        {
            StageModeType.Rank or StageModeType.GhostPvp => TopPart.PvpStamina,
            StageModeType.Adventure => TopPart.ActionPoint,
            _ => TopPart.Stamina,
        };
        startButton.Contents!.With(cost.With(new Icon(RetryRule.Of(Mode).Icon, Theme.Buttons.Icon), costLabel));
        presetPage.Object.Active = leaderPage.Object.Active = effectWord.Object.Active = false;
        Object.With(new NightSky());
        if (Mode == StageModeType.GhostPvp)
            BuildDuel();
        else
            BuildDeck();
        Object.With(
            new TopFrameComponent("SCENE_STARDECKSETTING", part, TopPart.Gold, TopPart.Prism),
            notice.Hung(NoticeLeft, NoticeTop),
            strip.From(Theme.Margin, Theme.ContentTop),
            presetPage,
            leaderPage,
            effectWord
        );
    }

    protected override void Created()
    {
        base.Created();
        BindChildren();
        startButton.Clicked.Add(EventGameStartButton);
        suddenMissionButton.Clicked.Add(ShowSuddenMission);
        autoCheck.Refused.Add(OnClickDisableAuto);
        autoCheck.Changed.Add(() =>
        {
            if (autoCheck.GetCheck())
                OnChangeToAutoPlayCheck();
        });
    }

    void BuildDeck()
    {
        slots = Places(DeckSlotLook.Card);
        (skillWords.Width, skillWords.Overflow, skillWords.MaxLines) = (
            SideInner - Theme.Lists.Tile - 20,
            Overflow.GrowDown,
            3
        );
        skillName.MaxWidth = skillWords.Width;
        Object.With(
            Row(CardGap, [.. slots]).From(Theme.Margin, Top),
            Tools(ToolWidth).From(Theme.Margin, ToolsTop),
            Side(
                    164,
                    Row(
                            0,
                            Column(0, Small("DECK_POWER".UiLocalize()), power).AlignStart(),
                            Column(0, Row(8, new Icon("heart", Theme.Text.Tab, Theme.Pink), Small("HP")), hp, hpBonus)
                        )
                        .Spread(SideInner)
                )
                .From(SideLeft, Top),
            Side(136, Row(20, Tile("crown", Theme.Stars.Grade), Column(2, skillName, skillWords).AlignStart()))
                .From(SideLeft, 494),
            Side(
                    192,
                    Column(
                        14,
                        Setting("DECK_SPEED", SpeedPicker(Theme.Ink)).Spread(SideInner),
                        new Shape(SideInner, 2, Theme.Line),
                        Setting("DECK_AUTO", autoCheck).Spread(SideInner)
                    )
                )
                .From(SideLeft, 650),
            startButton.From(SideLeft, 868),
            suddenMissionButton.From(SideLeft + SideWidth - 60, 828)
        );
    }

    static Column Side(float height, Widget contents) =>
        new Column()
            .Sized(SideWidth, height)
            .On(new(0, 0, Theme.Card, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(contents);

    static Row Setting(string key, Component end, SKColor? color = null) =>
        Row(0, Text(key.UiLocalize(), color == null ? Theme.Text.Body : Theme.Text.Tab, color), end);

    static StarDeckEditSlot[] Places(DeckSlotLook look) =>
        [.. Enumerable.Range(1, StarDeckPresetData.Slots).Select(place => new StarDeckEditSlot((StatType)place, look))];

    Row Tools(float width)
    {
        return Row(
            CardGap,
            Tool("DECK_DEPLOY", "star", OnClickAutoSet).Sounding(eSoundList.None),
            Tool("DECK_PRESETS", "deck", OnClickPreset),
            Tool("DECK_LEADER", "crown", OnClickSetLeader)
        );

        VL2ButtonDirection Tool(string key, string icon, Action clicked) =>
            Button(key.UiLocalize(), null, width, ToolHeight, icon).Then(clicked);
    }

    Row SpeedPicker(SKColor color)
    {
        var speed = new PlaySpeedComponent
        {
            SpeedLabel = new()
            {
                Size = HpSize,
                Color = color,
                Width = SpeedWidth + 20,
                Height = Step,
            },
        };
        speed.changeEvent = () =>
        {
            if (SceneVL2 != null)
                strip.ShowSetting(Stage);
        };
        return Row(
            6,
            StepButton("minus", speed.OnPrevButtonClick),
            speed.SpeedLabel,
            StepButton("plus", speed.OnNextButtonClick),
            speed
        );
    }

    static VL2ButtonDirection StepButton(string icon, Action clicked) =>
        new VL2ButtonDirection("", Look.Quiet, Step, Step, icon, StepIcon)
            .Sounding(eSoundList.SFX_Com_Btn)
            .Then(clicked);
}

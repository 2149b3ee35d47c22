using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class QuickPlaySceneConfig
{
    /// <summary>The list begins a little left of its rows: the ring around the chosen one needs room.</summary>
    const float ListLeft = 24;
    const float ListWidth = 1092;
    const float ListTop = 208;
    const float HeadTop = Theme.ContentTop;
    const float PillsLeft = 470;
    const float PillsTop = 40;
    const float ChoiceWidth = 250;
    const float DarkWidth = 166;
    const float HeadGap = 16;
    const float StageWidth = 750;
    const float StarWidth = 480;
    const float FeetDown = 200;
    const float LightReach = 560;
    const float LightUp = 40;

    readonly Label countLabel = Text("", Theme.Text.Tab, Theme.White(0xcc));
    readonly VL2ButtonDirection historyButton = DarkButton("QUICKPLAY_SORT_4", "clock");
    readonly VL2ButtonDirection storyButton = DarkButton("LOBBY_STORY", "book");
    readonly DropDown sortChoice = Choice(
        ChoiceWidth,
        [.. Enum.GetValues<SongList.Choice>().Select(static choice => $"QUICKPLAY_SORT_{(int)choice + 1}".UiLocalize())]
    );
    readonly VL2Checkbox orderCheckbox = OrderCheckbox();
    readonly Mark remainingTime = Pill("clock", Theme.Elements.Session, "");
    readonly Mark eventPoints = Pill("dice", Theme.Notes.Slide, "");
    readonly MissionRewardSlot nextSong = new();
    readonly Label nextSongCondition = Text("", Theme.Text.Input, SKColors.White);
    readonly Row nextSongPanel = new() { Gap = Theme.Gap };
    readonly BreathingStar favourite = new(StarWidth);

    /// <summary>The player's favourite waits where a chosen song will show its difficulties.</summary>
    readonly AlphaTween stage;

    readonly LongList list;

    public QuickPlaySceneConfig()
    {
        end = new(this);
        stage = new Panel()
            .With(
                new Widget()
                    .Sized(StageWidth, Screen.Height)
                    .Hung(right: Theme.Margin, bottom: 0)
                    .With(
                        new Spotlight(LightReach, Theme.Pink).At(0, LightUp),
                        favourite.Inside(bottom: -FeetDown),
                        nextSongPanel
                            .Padded(20, 16, 36, 16)
                            .On(new(0, 0, Theme.Marks.Toast, Theme.Cards.Radius))
                            .With(nextSong, nextSongCondition)
                            .Inside(bottom: Theme.Margin)
                    )
            )
            .Object.Add<AlphaTween>();
        list = new(ListWidth, Screen.Height - ListTop - Theme.Margin, Theme.Lists.SongHeight, CreateQuickPlayStageSlot)
        {
            ChosenExtra = Theme.Lists.ChosenSongHeight - Theme.Lists.SongHeight,
        };
    }

    protected override void Build() =>
        Object.With(
            new NightSky(),
            stage,
            new TopFrameComponent("SCENE_QUICKPLAY", TopPart.Stamina, TopPart.Gold, TopPart.Prism),
            Row(
                    HeadGap,
                    remainingTime,
                    eventPoints.Then(OnClick_PlayEvent),
                    storyButton.Sounding(eSoundList.SFX_Com_Ok).Then(OnClickNewMainQuest)
                )
                .Hung(PillsLeft, PillsTop),
            Row(HeadGap, countLabel, Row(HeadGap, historyButton, sortChoice, orderCheckbox))
                .Spread(QuickPlayStageSlot.Width)
                .Hung(Theme.Margin, HeadTop),
            list.Hung(ListLeft, ListTop, bottom: Theme.Margin)
        );

    UIReuseScrollViewCell CreateQuickPlayStageSlot()
    {
        var slot = new QuickPlayStageSlot(
            ListWidth - Theme.Lists.BarWidth - Theme.Lists.BarGap,
            Theme.Margin - ListLeft,
            ConditionOf
        );
        slot.SetClickAction((_, item) => OnClickQuickPlayStageSlot(item));
        slot.SetLongClickAction((_, item) => OnLongClickQuickPlayStageSlot(item));
        return slot;
    }

    static VL2ButtonDirection DarkButton(string key, string icon) =>
        new(key.UiLocalize(), Look.Dark, DarkWidth, Theme.Marks.PillSize.Height, icon)
        {
            Label = { Size = Theme.Text.Tab },
        };

    /// <summary>Down is the order of the tables.</summary>
    internal static VL2Checkbox OrderCheckbox()
    {
        Shape up = Round("up");
        Shape down = Round("down");
        Shape off = Round("down");
        off.Alpha = 0.4f;
        var check = new Widget().Sized(up.Width, up.Height).With(up, down, off).Object.Add<VL2Checkbox>();
        check.Checked.HostObjectList.Add(up.Object);
        check.Unchecked.HostObjectList.Add(down.Object);
        check.Disabled.HostObjectList.Add(off.Object);
        check.UseUserPrefs = true;
        return check;

        static Shape Round(string icon) =>
            new Shape(Theme.Marks.PillSize.Height, Theme.Marks.PillSize.Height, SKColors.White, Shape.Round).With(
                new Icon(icon, Theme.Controls.MenuArrow, Theme.Ink)
            );
    }
}

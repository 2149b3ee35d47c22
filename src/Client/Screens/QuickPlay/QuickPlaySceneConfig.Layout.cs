using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class QuickPlaySceneConfig
{
    /// <summary>The list starts to the left of its rows because the border of the selected row needs space.</summary>
    const float ListLeft = 24;
    const float ListWidth = 1092;
    const float ListTop = 194;
    const float ListBottom = 34;
    const float ListFadeHeight = 14;
    const float HeaderTop = Theme.ContentTop;
    const float PillsLeft = 470;
    const float PillsTop = 40;
    const float SortListWidth = 250;
    const float DarkButtonWidth = 166;
    const float HeaderGap = 16;
    const float StageWidth = 750;
    const float StarWidth = 480;
    const float StarOffset = 200;
    const float NextSongTextWidth = 520;
    const float SpotlightRadius = 560;
    const float SpotlightOffset = 40;

    readonly Label countLabel = Text("", Theme.FontSizes.Tab, Theme.White(0xcc));
    readonly VL2ButtonDirection historyButton = DarkButton("QUICKPLAY_SORT_4", "clock");
    readonly VL2ButtonDirection storyButton = DarkButton("LOBBY_STORY", "book");
    readonly DropDown sortList = DropDownList(
        SortListWidth,
        [
            .. Enum.GetValues<SongList.SortCriterion>()
                .Select(static choice => $"QUICKPLAY_SORT_{(int)choice + 1}".UiLocalize()),
        ]
    );
    readonly VL2Checkbox orderCheckbox = OrderCheckbox();
    readonly IconLabel remainingTime = Pill("clock", Theme.Elements.Session, "");
    readonly IconLabel eventPoints = Pill("star", Theme.Notes.Slide, "");
    readonly MissionRewardSlot nextSong = new();
    readonly Label nextSongCondition = new()
    {
        Size = Theme.FontSizes.Input,
        MaxWidth = NextSongTextWidth,
        Overflow = Overflow.GrowVertically,
        Align = TextAlign.Left,
    };

    /// <summary>Hidden until <see cref="SetNextMusicUI"/> shows it.</summary>
    readonly Row nextSongPanel = new() { Gap = Theme.Gap };
    readonly BreathingStar favoriteStar = new(StarWidth);

    /// <summary>Contains the player's main star, who is visible while no song is open.</summary>
    readonly Panel favoriteStarPanel = new();

    readonly VirtualList list;

    public QuickPlaySceneConfig()
    {
        timeout = new(this);
        list = new(ListWidth, Screen.Height - ListTop - ListBottom, Theme.Lists.SongHeight, CreateQuickPlayStageSlot)
        {
            FadeHeight = ListFadeHeight,
            SelectedExtraSize = Theme.Lists.SelectedSongHeight - Theme.Lists.SongHeight,
        };
    }

    protected override void Build() =>
        Object.With(
            new NightSky(),
            favoriteStarPanel.With(
                new Widget()
                    .Sized(StageWidth, Screen.Height)
                    .Anchored(right: Theme.Margin, bottom: 0)
                    .With(
                        new Spotlight(SpotlightRadius, Theme.Pink).At(0, SpotlightOffset),
                        favoriteStar.AnchoredInParent(bottom: -StarOffset),
                        nextSongPanel
                            .Padded(20, 16, 36, 16)
                            .WithBackground(new(0, 0, Theme.BadgeStyles.ToastColor, Theme.Cards.Radius))
                            .With(nextSong, nextSongCondition)
                            .AnchoredInParent(bottom: Theme.Margin)
                    )
            ),
            new TopFrameComponent("SCENE_QUICKPLAY", TopBarItem.Stamina, TopBarItem.Gold, TopBarItem.Prism),
            Row(
                    HeaderGap,
                    remainingTime,
                    eventPoints.OnClick(OnClick_PlayEvent),
                    storyButton.WithSound(eSoundList.SFX_Com_Ok).OnClick(OnClickNewMainQuest)
                )
                .Anchored(PillsLeft, PillsTop),
            Row(HeaderGap, countLabel, Row(HeaderGap, historyButton, sortList, orderCheckbox))
                .Spread(QuickPlayStageSlot.Width)
                .Anchored(Theme.Margin, HeaderTop),
            list.Anchored(ListLeft, ListTop, bottom: ListBottom)
        );

    UIReuseScrollViewCell CreateQuickPlayStageSlot()
    {
        var slot = new QuickPlayStageSlot(
            ListWidth - Theme.Lists.ScrollBarWidth - Theme.Lists.ScrollBarGap,
            Theme.Margin - ListLeft,
            GetUnlockText
        );
        slot.SetClickAction((_, item) => OnClickQuickPlayStageSlot(item));
        slot.SetLongClickAction((_, item) => OnLongClickQuickPlayStageSlot(item));
        return slot;
    }

    static VL2ButtonDirection DarkButton(string key, string icon) =>
        new(key.UiLocalize(), ButtonStyles.Dark, DarkButtonWidth, Theme.BadgeStyles.PillSize.Height, icon)
        {
            Label = { Size = Theme.FontSizes.Tab },
        };
}

using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class RankPlaySceneConfig
{
    const string GuideImage = "00352_dahlia_a";
    const float HeroLeft = 1363;
    const float HeroTop = 76;
    const float HeroWidth = 589;
    const float HeroHeight = HeroWidth * StarPortrait.HeightToWidth;
    const float LightRadius = 520;
    const float LightLeft = 1130;
    const float LightTop = -190;
    const float ListTop = 112;
    const float ListWidth = 830;
    const float ListHeight = 968;
    const float ListOffsetX = -17;
    const float HeaderLeft = 862;
    const float HeaderTop = 130;
    const float FactsTop = 298;
    const float DaySize = 104;
    const float FactSize = 50;
    const float FactGap = 48;
    const float CardLeft = 846;
    const float CardTop = 470;
    const float CardSlideDistance = 60;

    static readonly Gradient sky = new(
        180,
        (0, Theme.Rgb(0x1b0d4d)),
        (0.5f, Theme.Rgb(0x5a2fb8)),
        (1, Theme.Rgb(0xff7fb2))
    );

    readonly Label CurrentDayLabel = new()
    {
        Size = DaySize,
        Italic = true,
        Gradient = (SKColors.White, Theme.Rgb(0xffc4e0)),
        Outline = (Theme.Rgb(0x5a23c4), 20),
        Shadow = (Theme.Rgb(0x1a0a45), 0, 12, 0),
    };
    readonly Label CurrentTotalScoreLabel = Text("", FactSize, SKColors.White);
    readonly RankLabel CurrentRankLabel = new(FactSize, SKColors.White);
    readonly IconLabel CurrentSelectedDifficultyLabel = new(
        Theme.BadgeStyles.TextPillSize,
        Theme.Difficulties.Normal,
        image: null,
        Text("", Theme.FontSizes.Tab, SKColors.White)
    );

    readonly Column RankPlaySlotTable = new() { Gap = RankSongListItemSlot.Gap };
    readonly RankSongCard card = new();
    readonly AnimationPlayer cardClips = new();
    readonly Centering centering;
    readonly VL2RightVerticalStageSelector selector;

    public RankPlaySceneConfig()
    {
        timeout = new(this);
        centering = RankPlaySlotTable.Object.Add<Centering>();
        selector = new()
        {
            grid = RankPlaySlotTable,
            centerOnChild = centering,
            CurrentSongInfoObject = card.Object,
            CurrentSongInfoAnimation = cardClips,
        };
    }

    protected override void Build()
    {
        centering.Settled.Add(OnCenterFinished);
        var hero = new Image
        {
            Width = HeroWidth,
            Height = HeroHeight,
            Fade = (-20, -260),
        };
        VL2Util.SetCharacterFullImage(hero, GuideImage, costume: null);
        var time = new Countdown(() => Ranks.GetRemainTimeOfCurrentDay())
        {
            Size = Theme.FontSizes.Body,
            Color = SKColors.White,
        };
        Object.With(
            new Shape(Screen.Width, Screen.Height, sky).CoveringWindow(),
            new Mountains(),
            new Spotlight(LightRadius, Theme.Gold).AtTopLeft(LightLeft, LightTop),
            hero.AtTopLeft(HeroLeft, HeroTop),
            new TopFrameComponent("SCENE_RANKPLAY", TopBarItem.PvpStamina, TopBarItem.Gold, TopBarItem.Prism),
            CreateSongList(),
            Row(
                    Theme.Gap,
                    CurrentDayLabel,
                    new IconLabel(
                        Theme.BadgeStyles.PillSize with
                        {
                            Left = 14,
                        },
                        Theme.BadgeStyles.PillColor,
                        new Icon("clock", Theme.FontSizes.Message),
                        time
                    )
                )
                .AtTopLeft(HeaderLeft, HeaderTop),
            Row(
                    FactGap,
                    CreateFact("GP_RANK_TOTAL", CurrentTotalScoreLabel),
                    CreateFact("CONTESTS_PLACE", CurrentRankLabel),
                    CurrentSelectedDifficultyLabel
                )
                .AtTopLeft(HeaderLeft, FactsTop),
            CreateSongCard()
        );
    }

    /// <summary>Creates the list of songs, which is as high as the window.</summary>
    Widget CreateSongList()
    {
        var area = new Widget().Sized(ListWidth, ListHeight);
        var view = new ScrollView
        {
            Size = new(ListWidth, ListHeight),
            Softness = new(0, RankSongListItemSlot.FadeHeight),
        };
        area.Resized += () => view.Size = new(ListWidth, area.Height);
        return area.With(view.With(RankPlaySlotTable.At(ListOffsetX, 0)))
            .At((ListWidth - Screen.Width) / 2, 0)
            .Anchored(top: ListTop, bottom: 0);
    }

    /// <summary>
    /// Creates the card with the details of the selected song. It moves away with the previous song and appears again
    /// with the next one.
    /// </summary>
    Widget CreateSongCard()
    {
        card.Object.Active = false;
        card.BoardButton.OnClick(OnClickRankBoard);
        card.RewardsButton.OnClick(OnClickRankRewardList);
        card.StartButton.OnClick(() => SelectedSlot?.OnClick()); // Like a click on the song in the list.
        cardClips.Add(CreateExitClip("ani_rankplay_musicinfo_inactive_up", CardSlideDistance));
        cardClips.Add(CreateExitClip("ani_rankplay_musicinfo_inactive_dn", -CardSlideDistance));
        cardClips.Add(
            new Clip("ani_rankplay_musicinfo_enabled", 0.3, Repeat.Hold)
                .Fade(card, 0, 1, Ease.OutQuad, (0, 0.15))
                .Scale(card, 0.94f, 1, Ease.OutBack)
                .Slide(card, default, default)
        );
        return new Widget()
            .Sized(RankSongCard.CardWidth, RankSongCard.CardHeight)
            .With(card, cardClips, selector)
            .AtTopLeft(CardLeft, CardTop);

        Clip CreateExitClip(string name, float offsetY) =>
            new Clip(name, 0.16, Repeat.Hold)
                .Fade(card, 1, 0, Ease.InQuad)
                .Slide(card, default, new(0, offsetY), Ease.InCubic)
                .AtEnd("MusicInfoInactiveEnd", selector.Object);
    }

    void ShowStanding()
    {
        CurrentDayLabel.Text = "GP_RANK_DAY".UiLocalize(Ranks.GetCurrentDay());
        CurrentTotalScoreLabel.Text = $"{Ranks.GetTotalScore():N0}";
        CurrentRankLabel.Show(Ranks.GetCurrentRank());
        CurrentSelectedDifficultyLabel.Object.Active =
            selectedDifficulty is not (StageDifficulty.SD_NONE or StageDifficulty.MAX_STAGE_DIFFICULTY);
        CurrentSelectedDifficultyLabel.Text = new StageDifficultyConverter().DoConvertTo(selectedDifficulty);
        CurrentSelectedDifficultyLabel.SetPlateColor(selectedDifficulty.GetColor());
    }

    static Column CreateFact(string key, Widget value) =>
        Column(0, SmallText(key.UiLocalize(), Theme.White(0xd8)), value).AlignStart();
}

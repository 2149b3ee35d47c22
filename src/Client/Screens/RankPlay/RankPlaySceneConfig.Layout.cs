using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class RankPlaySceneConfig
{
    const string Guide = "00352_dahlia_a";
    const float HeroLeft = 1363;
    const float HeroTop = 76;
    const float HeroWidth = 589;
    const float HeroHeight = HeroWidth * 1278 / 568;
    const float LightReach = 520;
    const float LightLeft = 1130;
    const float LightTop = -190;
    const float ListTop = 112;
    const float ListWidth = 830;
    const float ListHeight = 968;
    const float ListShift = -17;
    const float HeadLeft = 862;
    const float HeadTop = 130;
    const float FactsTop = 298;
    const float DaySize = 104;
    const float FactSize = 50;
    const float CardLeft = 846;
    const float CardTop = 470;
    const float Away = 60;

    static readonly Gradient dawn = new(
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
    readonly PlaceLabel CurrentRankLabel = new(FactSize, SKColors.White);
    readonly Mark CurrentSelectedDifficultyLabel = new(
        Theme.Marks.PillSize with
        {
            Left = Theme.Marks.PillSize.Right,
        },
        Theme.Difficulties.Normal,
        null,
        Text("", Theme.Text.Tab, SKColors.White)
    );

    readonly Column RankPlaySlotTable = new() { Gap = RankSongListItemSlot.Gap };
    readonly RankSongCard card = new();
    readonly ClipPlayer cardClips = new();
    readonly Centering centering;
    readonly VL2RightVerticalStageSelector selector;

    public RankPlaySceneConfig()
    {
        end = new(this);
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
        centering.AtRest.Add(OnCenterFinished);
        var hero = new Image
        {
            Width = HeroWidth,
            Height = HeroHeight,
            Fade = (-20, -260),
        };
        VL2Util.SetCharacterFullImage(hero, Guide, null);
        var time = new Countdown(() => Ranks.GetRemainTimeOfCurrentDay())
        {
            Size = Theme.Text.Body,
            Color = SKColors.White,
        };
        Object.With(
            new Shape(Screen.Width, Screen.Height, dawn).Covering(),
            new Mountains(),
            new Spotlight(LightReach, Theme.Gold).From(LightLeft, LightTop),
            hero.From(HeroLeft, HeroTop),
            new TopFrameComponent("SCENE_RANKPLAY", TopPart.PvpStamina, TopPart.Gold, TopPart.Prism),
            SongList(),
            Row(
                    Theme.Gap,
                    CurrentDayLabel,
                    new Mark(
                        Theme.Marks.PillSize with
                        {
                            Left = 14,
                        },
                        Theme.Marks.Pill,
                        new Icon("clock", Theme.Text.Message),
                        time
                    )
                )
                .From(HeadLeft, HeadTop),
            Row(
                    Theme.Popups.SheetSide,
                    Fact("GP_RANK_TOTAL", CurrentTotalScoreLabel),
                    Fact("CONTESTS_PLACE", CurrentRankLabel),
                    CurrentSelectedDifficultyLabel
                )
                .From(HeadLeft, FactsTop),
            SongCard()
        );
    }

    /// <summary>As high as the window.</summary>
    Widget SongList()
    {
        var room = new Widget().Sized(ListWidth, ListHeight);
        var view = new ScrollView { Size = new(ListWidth, ListHeight) };
        room.Resized += () => view.Size = new(ListWidth, room.Height);
        return room.With(view.With(RankPlaySlotTable.At(ListShift, 0)))
            .At((ListWidth - Screen.Width) / 2, 0)
            .Hung(top: ListTop, bottom: 0);
    }

    /// <summary>It leaves up or down with the old song, and comes back with the new one.</summary>
    Widget SongCard()
    {
        card.Object.Active = false;
        card.BoardButton.Then(OnClickRankBoard);
        card.RewardsButton.Then(OnClickRankRewardList);
        card.StartButton.Then(() => Middle?.OnClick()); // as a touch on the song itself
        cardClips.Add(Leave("ani_rankplay_musicinfo_inactive_up", Away));
        cardClips.Add(Leave("ani_rankplay_musicinfo_inactive_dn", -Away));
        cardClips.Add(
            new Clip("ani_rankplay_musicinfo_enabled", 0.3, Repeat.Hold)
                .Fade(card, 0, 1, Ease.OutQuad, (0, 0.15))
                .Scale(card, 0.94f, 1, Ease.OutBack)
                .Slide(card, default, default)
        );
        return new Widget()
            .Sized(RankSongCard.CardWidth, RankSongCard.CardHeight)
            .With(card, cardClips, selector)
            .From(CardLeft, CardTop);

        Clip Leave(string name, float way) =>
            new Clip(name, 0.16, Repeat.Hold)
                .Fade(card, 1, 0, Ease.InQuad)
                .Slide(card, default, new(0, way), Ease.InCubic)
                .AtEnd("MusicInfoInactiveEnd", selector.Object);
    }

    void ShowStanding()
    {
        CurrentDayLabel.Text = "GP_RANK_DAY".UiLocalize(Ranks.GetCurrentDay());
        CurrentTotalScoreLabel.Text = $"{Ranks.GetTotalScore():N0}";
        CurrentRankLabel.Show(Ranks.GetCurrentRank());
        CurrentSelectedDifficultyLabel.Object.Active =
            selectedDifficulty is not (StageDifficulty.SD_NONE or StageDifficulty.MAX_STAGE_DIFFICULTY);
        (CurrentSelectedDifficultyLabel.Text, CurrentSelectedDifficultyLabel.Plate.Fill) = (
            new StageDifficultyConverter().DoConvertTo(selectedDifficulty),
            selectedDifficulty.Color()
        );
    }

    static Column Fact(string key, Widget value) =>
        Column(0, Small(key.UiLocalize(), Theme.White(0xd8)), value).AlignStart();
}

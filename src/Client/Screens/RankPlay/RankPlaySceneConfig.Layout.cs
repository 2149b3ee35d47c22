using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class RankPlaySceneConfig
{
    const string Guide = "00352_dahlia_a";
    const float ListTop = 112, ListWidth = 830, ListHeight = 968, ListShift = -17, HeadLeft = 862, HeadTop = 150, FactsTop = 298, DaySize = 104, FactSize = 50;
    const float CardLeft = 846, CardTop = 470, CardWidth = 1026, CardHeight = 562, CardRadius = 44, Side = 36, Jacket = 306, RecordSize = 282, RecordRight = 92, WordsWidth = CardWidth - 2 * Side - Jacket - 100;
    const float NameSize = 46, BoxHeight = 130, BoxRadius = 32, BoxSide = 26, BoxValue = 48, CostWidth = 226, BoxGap = 16, WayWidth = 236, ButtonHeight = 112, StartSize = 48;

    static readonly Gradient dawn = new(180, (0, Theme.Rgb(0x1b0d4d)), (0.5f, Theme.Rgb(0x5a2fb8)), (1, Theme.Rgb(0xff7fb2)));
    static readonly SKRect bust = SKRect.Create(0.13f, 0.012f, 0.74f, 0.74f * 568 / 1278 * 450 / 436);

    readonly Label CurrentDayLabel = new() { Size = DaySize, Italic = true, Gradient = (SKColors.White, Theme.Rgb(0xffc4e0)), Outline = (Theme.Rgb(0x5a23c4), 20), Shadow = (Theme.Rgb(0x1a0a45), 0, 12, 0) };
    readonly Label CurrentTotalScoreLabel = Text("", FactSize, SKColors.White);
    readonly PlaceLabel CurrentRankLabel = new(FactSize, SKColors.White);
    readonly Mark CurrentSelectedDifficultyLabel = new(Theme.Marks.PillSize with { Left = Theme.Marks.PillSize.Right }, Theme.Difficulties.Normal, null, Text("", Theme.Text.Tab, SKColors.White));

    readonly Column RankPlaySlotTable = new() { Gap = RankSongListItemSlot.Gap };
    readonly Centering centering;
    readonly VL2RightVerticalStageSelector selector;

    readonly Shape CurrentSongInfoObject = new(CardWidth, CardHeight, SKColors.White, CardRadius) { Shadows = [Theme.Popups.SheetShadow] };
    readonly ClipPlayer CurrentSongInfoAnimation = new();
    readonly QuickPlayStageSlotViewBase song;
    readonly Image jacket = new() { Width = Jacket, Height = Jacket, Radius = Side };
    readonly Mark songDifficulty = new(Theme.Marks.ChipSize with { Left = Theme.Marks.ChipSize.Right }, Theme.Difficulties.Normal, null, Text("", Theme.Text.Chip, SKColors.White));
    readonly Label CurrentSongStaminaDescLabel = Small(""), CurrentSongStaminaValueLabel = Text("", BoxValue), CurrentSongHighScoreLabel = Text("", BoxValue);

    public RankPlaySceneConfig()
    {
        end = new(this);
        centering = RankPlaySlotTable.Object.Add<Centering>();
        song = new() { ThumbnailTexture = jacket, SongNameLabel = new() { Size = NameSize, Color = Theme.Ink, MaxWidth = WordsWidth }, ArtistNameLabel = Small(""), ElementMark = Chip("vocal", "", Theme.Elements.None) };
        selector = new() { grid = RankPlaySlotTable, centerOnChild = centering, CurrentSongInfoObject = CurrentSongInfoObject.Object, CurrentSongInfoAnimation = CurrentSongInfoAnimation };
    }

    protected override void Build()
    {
        var listRoom = new Widget();
        var list = new ScrollView { Size = new(ListWidth, ListHeight) };
        listRoom.Resized += () => list.Size = new(ListWidth, listRoom.Height);
        centering.AtRest.Add(OnCenterFinished);
        var hero = new Image { Width = 436, Height = 450, Part = bust };
        VL2Util.SetCharacterFullImage(hero, Guide, null);
        Object.With(
            new Shape(Screen.Width, Screen.Height, dawn).Covering(), new Mountains(), new Spotlight(520, Theme.Gold).From(1130, -190), hero.From(1440, 92),
            new TopFrameComponent("SCENE_RANKPLAY", TopPart.PvpStamina, TopPart.Gold, TopPart.Prism),
            listRoom.Sized(ListWidth, ListHeight).With(list.With(RankPlaySlotTable.At(ListShift, 0))).At((ListWidth - Screen.Width) / 2, 0).Hung(top: ListTop, bottom: 0),
            Row(Theme.Gap, CurrentDayLabel, new Mark(Theme.Marks.PillSize with { Left = 14 }, Theme.Marks.Pill, new Icon("clock", Theme.Text.Message), new Countdown(() => Ranks.GetRemainTimeOfCurrentDay()) { Size = Theme.Text.Body, Color = SKColors.White })).From(HeadLeft, HeadTop - 20),
            Row(Theme.Popups.SheetSide, Fact("GP_RANK_TOTAL", CurrentTotalScoreLabel), Fact("CONTESTS_PLACE", CurrentRankLabel), CurrentSelectedDifficultyLabel).From(HeadLeft, FactsTop));
        BuildCard();
    }

    /// <summary>It leaves up or down with the old song, and comes back with the new one. The list hears of both from the clips of their object.</summary>
    void BuildCard()
    {
        var record = new TurningRecord(RecordSize);
        var words = new Column { Width = WordsWidth, Gap = Theme.ListGap, Align = Align.Start }.With(
            song.SongNameLabel!, Row(Theme.Buttons.IconGap, song.ElementMark!, songDifficulty, song.ArtistNameLabel!), new Widget().Sized(1, 4),
            Row(BoxGap, Box(WordsWidth - CostWidth - BoxGap, Small("GP_RANK_BEST_SCORE".UiLocalize()), CurrentSongHighScoreLabel),
                Box(CostWidth, CurrentSongStaminaDescLabel, Row(10, new Icon("ticket", BoxValue - 2, Theme.Notes.Flick), CurrentSongStaminaValueLabel))));
        CurrentSongInfoObject.With(
            record.At(Side + RecordRight + RecordSize / 2 - CardWidth / 2, CardHeight / 2 - Side - Jacket / 2), new Shape(Jacket, Jacket, Theme.Box, Side) { Shadows = [Theme.Cards.Shadow] }.With(jacket).Inside(left: Side, top: Side),
            words.Inside(top: Side + 10, right: Side),
            Row(Theme.Lists.LineGap, Way("CONTESTS_BOARD", "chart", OnClickRankBoard), Way("CONTESTS_REWARDS", "gift", OnClickRankRewardList),
                new VL2ButtonDirection("GP_RANK_START".UiLocalize(), Look.Go, CardWidth - 2 * (Side + WayWidth + Theme.Lists.LineGap), ButtonHeight) { Label = { Size = StartSize, Italic = true } }.Then(TapMiddle)).Inside(left: Side, bottom: 44));

        CurrentSongInfoAnimation.Add(Leave("ani_rankplay_musicinfo_inactive_up", 60));
        CurrentSongInfoAnimation.Add(Leave("ani_rankplay_musicinfo_inactive_dn", -60));
        CurrentSongInfoAnimation.Add(new Clip("ani_rankplay_musicinfo_enabled", 0.3, Repeat.Hold).Fade(CurrentSongInfoObject, 0, 1, Ease.OutQuad, (0, 0.15)).Scale(CurrentSongInfoObject, 0.94f, 1, Ease.OutBack).Slide(CurrentSongInfoObject, default, default));
        var place = new Widget().Sized(CardWidth, CardHeight);
        CurrentSongInfoObject.Object.Active = false;
        Object.With(place.With(CurrentSongInfoObject, CurrentSongInfoAnimation).From(CardLeft, CardTop));
        CurrentSongInfoAnimation.Object.With(selector);

        Clip Leave(string name, float way) => new Clip(name, 0.16, Repeat.Hold).Fade(CurrentSongInfoObject, 1, 0, Ease.InQuad).Slide(CurrentSongInfoObject, default, new(0, way), Ease.InCubic).AtEnd("MusicInfoInactiveEnd", selector.Object);
    }

    /// <summary>The same as a touch on the song in the middle.</summary>
    void TapMiddle() => centering.Centred?.Get<RankSongListItemSlot>()?.OnClick();

    void ShowStanding()
    {
        CurrentDayLabel.Text = "GP_RANK_DAY".UiLocalize(Ranks.GetCurrentDay());
        CurrentTotalScoreLabel.Text = $"{Ranks.GetTotalScore():N0}";
        CurrentRankLabel.Show(Ranks.GetCurrentRank());
        CurrentSelectedDifficultyLabel.Object.Active = selectedDifficulty is not (StageDifficulty.SD_NONE or StageDifficulty.MAX_STAGE_DIFFICULTY);
        (CurrentSelectedDifficultyLabel.Text, CurrentSelectedDifficultyLabel.Plate.Fill) = (new StageDifficultyConverter().DoConvertTo(selectedDifficulty), selectedDifficulty.Color());
    }

    void ShowSong(int stageId)
    {
        if (songList.FirstOrDefault(row => row.Data.StageBase.StageId == stageId) is not { } row) return;
        var stage = row.Data.StageBase;
        song.SongNameLabel!.Text = "-";
        jacket.Object.Active = stage.Song != null;
        if (stage.Song is { } known)
        {
            song.UpdateBaseUI(known);
            song.UpdateBaseThumbnailTexture(known);
        }
        songDifficulty.Object.Active = stage.CurrentPattern != null;
        (songDifficulty.Text, songDifficulty.Plate.Fill) = ($"{StageDifficultyConverter.ToDescriptionString(stage.Difficulty)} {stage.Level}", stage.Difficulty.Color());
        CurrentSongHighScoreLabel.ApplyBestScore(row.Data);
        CurrentSongStaminaDescLabel.Text = (row.IsToday ? "GP_RANK_LABEL_STAMINA_TODAY" : "GP_RANK_LABEL_STAMINA_PAST").UiLocalize();
        CurrentSongStaminaValueLabel.Text = $"{row.NeedsStamina}";
    }

    static Column Fact(string key, Widget value) => Column(0, Small(key.UiLocalize(), Theme.White(0xd8)), value).AlignStart();

    static Column Box(float width, params ReadOnlySpan<Component> contents) =>
        new Column { Gap = 2, Align = Align.Start }.Sized(width, BoxHeight).Padded(BoxSide, 0).On(new(0, 0, Theme.Box, BoxRadius)).With(contents);

    static VL2ButtonDirection Way(string key, string icon, Action clicked) => Button(key.UiLocalize(), width: WayWidth, height: ButtonHeight, icon: icon).Then(clicked);
}

using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

partial class RankUserDeckPopup
{
    const string ChangeDeck = "ChangeDeck";
    const float SideWidth = 790;
    const float CardGap = 14;
    const float ScoreSize = 84;
    const float RowsLeft = 24;

    readonly UserDeckSlot[] userDeckSlotList =
    [
        .. Enumerable
            .Range((int)StatType.TapNote, StarDeckPresetData.Slots)
            .Select(static type => new UserDeckSlot((StatType)type)),
    ];
    readonly Label Name = new()
    {
        Size = Theme.Text.Title,
        Color = Theme.Ink,
        MaxWidth = 300,
    };
    readonly Label Level = Small("");
    readonly Label weekScore = Text("", Theme.Text.Message);
    readonly Label SongScore = Text("", ScoreSize);
    readonly PlaceLabel Rank = new(Theme.Text.Message, Theme.Pink);
    readonly Label recordDisabled = Text("GP_RANK_NO_PLAY".UiLocalize(), Theme.Text.Message, Theme.SoftInk);
    readonly Row deck = Row(CardGap);
    readonly Column rows = new() { Gap = RankSongListItemSlot.Gap };
    readonly VL2RightVerticalStageSelector stageSelector;
    readonly ClipPlayer clips;

    public RankUserDeckPopup()
    {
        stageSelector = new() { grid = rows, centerOnChild = rows.Object.Add<Centering>() };
        clips = deck.Object.Add<ClipPlayer>();
        clips.Add(
            new Clip(ChangeDeck, 0.25, Repeat.Hold)
                .Fade(deck, 0.3f, 1, Ease.OutQuad)
                .Scale(deck, 0.95f, 1, Ease.OutBack)
        );
    }

    protected override void Build()
    {
        var side = new Shape(SideWidth, FigureSheet.SheetHeight, RankBoardPopup.Colors, Theme.Popups.SheetRadius)
        {
            Rounded = Corners.TopLeft | Corners.BottomLeft,
        };
        side.Lit()
            .With(
                new ScrollView { Size = new(SideWidth, FigureSheet.SheetHeight) }.With(
                    rows.At(RowsLeft - (SideWidth - RankSongListItemSlot.Width) / 2, 0)
                )
            );
        var sheet = new FigureSheet(side);
        sheet.Head.With(Row(Theme.Gap, Name, Level, Rank));
        sheet.Room.With(
            Column(
                Theme.Gap,
                Column(0, Small("GP_RANK_BEST_SCORE".UiLocalize()), SongScore),
                deck.With(userDeckSlotList),
                recordDisabled,
                Row(Theme.ListGap, Small("GP_RANK_WEEK_SCORE".UiLocalize()), weekScore)
            )
        );
        CloseButton(sheet).Then(Close);
        Dress(sheet);
        Object.With(stageSelector);
    }

    /// <param name="week">Null until it is there.</param>
    void ShowPlayer(GetRankUserDeckInfoListResponse? week)
    {
        (Name.Text, Level.Text, Rank.Object.Active) = (
            week?.Nickname ?? "",
            week == null ? "" : LevelText.Of(week.Level),
            week != null
        );
        Rank.Show(week?.Ranking ?? 0);
        weekScore.ApplyBestScore(TotalScore);
    }

    void ApplyRecordEnable(bool hasDeck)
    {
        deck.Object.Active = hasDeck;
        recordDisabled.Object.Active = !hasDeck;
        if (hasDeck)
            clips.Play(ChangeDeck);
    }
}

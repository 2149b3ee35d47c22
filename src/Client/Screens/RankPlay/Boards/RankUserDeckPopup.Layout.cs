/*
 * Lays out a player's week, with the days in a scrolling column on the left and the score and deck
 * of the centered day on the right. The constructor ties the stage selector to the column and
 * prepares the deck's animation, and Build arranges the controls. ShowPlayer fills what belongs to
 * the whole week, while ApplyRecordEnable switches the right side for each day that gets centered.
 */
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

    /// <summary>
    /// Slot n has the type TapNote + n. AddDeck numbers the stars of a deck in the same way, which
    /// is how each slot finds its star.
    /// </summary>
    readonly UserDeckSlot[] userDeckSlotList =
    [
        .. Enumerable
            .Range((int)StatType.TapNote, StarDeckPresetData.Slots)
            .Select(static type => new UserDeckSlot((StatType)type)),
    ];
    readonly Label Name = new()
    {
        Size = Theme.FontSizes.Title,
        Color = Theme.TextColor,
        MaxWidth = 300,
    };
    readonly Label Level = SmallText("");
    readonly Label weekScore = Text("", Theme.FontSizes.Message);
    readonly Label SongScore = Text("", ScoreSize);
    readonly RankLabel Rank = new(Theme.FontSizes.Message, Theme.TextColors.Pink);
    readonly Label recordDisabled = Text(
        "GP_RANK_NO_PLAY".UiLocalize(),
        Theme.FontSizes.Message,
        Theme.SecondaryTextColor
    );
    readonly Row deck = Row(CardGap);
    readonly Column rows = new() { Gap = RankSongListItemSlot.Gap };
    readonly VL2RightVerticalStageSelector stageSelector;
    readonly AnimationPlayer clips;

    public RankUserDeckPopup()
    {
        // The selector gets the column that Build puts into the scroll view, along with the
        // centering component on it, so both must refer to the same rows.
        stageSelector = new() { grid = rows, centerOnChild = rows.Object.Add<Centering>() };
        clips = deck.Object.Add<AnimationPlayer>();
        clips.Add(
            new Clip(ChangeDeck, 0.25, Repeat.Hold)
                .Fade(deck, 0.3f, 1, Ease.OutQuad)
                .Scale(deck, 0.95f, 1, Ease.OutBack)
        );
    }

    protected override void Build()
    {
        var side = new Shape(SideWidth, SplitSheet.SheetHeight, RankBoardPopup.SideGradient, Theme.Popups.SheetRadius)
        {
            RoundedCorners = Corners.TopLeft | Corners.BottomLeft,
        };
        var view = new ScrollView
        {
            Size = new(SideWidth, SplitSheet.SheetHeight),
            Softness = new(0, RankSongListItemSlot.FadeHeight),
        };
        // A centered column would have a left margin of half the spare width. The offset replaces
        // that margin by RowsLeft: a column 700 wide would have 45 and is moved by 24 - 45 = -21.
        side.WithGlow().With(view.With(rows.At(RowsLeft - (SideWidth - RankSongListItemSlot.Width) / 2, 0)));
        var sheet = new SplitSheet(side);
        sheet.Header.With(Row(Theme.Gap, Name, Level, Rank));
        sheet.ContentArea.With(
            Column(
                Theme.Gap,
                Column(0, SmallText("GP_RANK_BEST_SCORE".UiLocalize()), SongScore),
                deck.With(userDeckSlotList),
                recordDisabled,
                Row(Theme.ListGap, SmallText("GP_RANK_WEEK_SCORE".UiLocalize()), weekScore)
            )
        );
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
        Object.With(stageSelector);
    }

    /// <param name="week">The week of the player, or null while it is being requested.</param>
    void ShowPlayer(GetRankUserDeckInfoListResponse? week)
    {
        // Without a reply, the texts are empty and the rank is hidden, so the 0 passed to it is
        // not seen.
        Name.Text = week?.Nickname ?? "";
        Level.Text = week == null ? "" : LevelText.Format(week.Level);
        Rank.Object.Active = week != null;
        Rank.Show(week?.Ranking ?? 0);
        // TotalScore grows in AddDeck, so the decks of a reply must be added before this call.
        weekScore.ApplyBestScore(TotalScore);
    }

    /// <summary>
    /// Shows either the deck or the note that nothing was played. The clip runs for each centered
    /// day that has a deck.
    /// </summary>
    void ApplyRecordEnable(bool hasDeck)
    {
        deck.Object.Active = hasDeck;
        recordDisabled.Object.Active = !hasDeck;
        if (hasDeck)
            clips.Play(ChangeDeck);
    }
}

/*
 * Lays out the ranking popup and connects its controls to the handlers in the other half of the
 * class. Build places the difficulty buttons on the left and the tabs, dates and list on the
 * right, all without data. When the popup opens, SortDifficulties fills the column of buttons;
 * ApplyDifficulty then restyles buttons and tabs whenever the selection has been settled. The
 * selection lives in selectedDifficulty, playedDifficulty and myRanking, and the controls here
 * only mirror it.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class RankBoardPopup
{
    /// <summary>
    /// TopTab and AroundTab are indexes into tabs and must match the order in which its titles are
    /// passed.
    /// </summary>
    const int TopTab = 0;
    const int AroundTab = 1;
    const string GuideImage = "00352_dahlia_a";
    const float DifficultiesTop = 134;
    const float DifficultiesGap = 12;
    const float ListTop = 12;
    const float DatesRight = 120;
    const float DatesTop = 42;
    const float DisabledAlpha = 0.4f;

    /// <summary>Background of the left side of all rank play popups.</summary>
    public static readonly Gradient SideGradient = new(
        180,
        (0, Theme.Rgb(0xff7f3a)),
        (0.5f, Theme.Rgb(0xffc24d)),
        (1, Theme.Rgb(0xff8a3a))
    );

    readonly RankBoardDifficultyView[] RankBoardDifficulty =
    [
        .. ContestRules.Difficulties.Select(static difficulty => new RankBoardDifficultyView(difficulty)),
    ];
    /// <summary>
    /// Empty until SortDifficulties fills it. There, false sorts before true and OrderBy is stable,
    /// so the player's own difficulty moves to the front while the others keep their order.
    /// </summary>
    readonly Column difficulties = Column(DifficultiesGap);
    readonly TabBar tabs = Tabs("CONTESTS_BEST".UiLocalize(), "CONTESTS_AROUND".UiLocalize());
    readonly Label datesLabel = Text("", Theme.FontSizes.Tab, Theme.SecondaryTextColor);
    readonly Label emptyLabel = Text(
        "GP_RANK_BOARD_EMPTY".UiLocalize(),
        Theme.FontSizes.Message,
        Theme.SecondaryTextColor
    );
    /// <summary>
    /// Created in Build, because its height depends on the sheet. ShowRanking needs it.
    /// </summary>
    VirtualList list = null!;

    public static StarPortrait CreateSide(string title, params ReadOnlySpan<Component> contents) =>
        SplitSheet.CreatePortrait(GuideImage, SideGradient, title, top: 500, components: contents);

    protected override void Build()
    {
        // Four buttons and three gaps are 4 * 82 + 3 * 12 = 364 high. Half of that is 182, the 2
        // heights and 1.5 gaps below, so the center of the column lies 134 + 182 = 316 under the
        // upper edge of the sheet. Another number of difficulties needs other factors.
        var sheet = new SplitSheet(
            CreateSide(
                "GP_RANK_BOARD".UiLocalize(),
                // The column has four buttons and is positioned by its center.
                difficulties.At(
                    0,
                    SplitSheet.SheetHeight / 2
                        - DifficultiesTop
                        - 2 * RankBoardDifficultyView.ButtonHeight
                        - 1.5f * DifficultiesGap
                )
            )
        );
        list = RankingRow.CreateList(
            sheet.ContentArea.Height - ListTop,
            () =>
            {
                var slot = new RankBoardSlot();
                slot.SetClickAction((_, row) => OnClickRankBoardSlot(row));
                return slot;
            }
        );
        // Hidden until a reply arrives, so that a pending request does not look like an empty
        // ranking.
        emptyLabel.Object.Active = false;
        sheet.Header.With(tabs);
        // The list is ListTop shorter than the area. Moving it down by half of that leaves the
        // whole gap at the top and none at the bottom.
        sheet.ContentArea.With(list.At(RankingRow.RowGap / 2, -ListTop / 2), emptyLabel);
        sheet.With(datesLabel.AnchoredInParent(top: DatesTop, right: DatesRight));
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);

        // OnClickMyRank toggles myRanking, so it may run only if the tab disagrees with it. Code
        // that selects a tab itself sets myRanking first, which keeps such a change from sending a
        // second request.
        tabs.Changed.Add(() =>
        {
            bool isAroundPlayer = tabs.SelectedIndex == AroundTab;
            if (isAroundPlayer != myRanking)
                OnClickMyRank();
        });
        foreach (var button in RankBoardDifficulty)
            button.Object.GetOrAdd<Trigger>().Clicked.Add(() => OnClickDifficulty(button.Difficulty));
    }

    /// <summary>Lists the difficulties, with the player's own one first.</summary>
    void SortDifficulties(StageDifficulty own) =>
        difficulties.With([.. RankBoardDifficulty.OrderBy(button => button.Difficulty != own)]);

    void ApplyDifficulty()
    {
        foreach (var button in RankBoardDifficulty)
            button.ApplyDifficulty(selectedDifficulty, playedDifficulty);
        // The ranking around the player exists only at the played difficulty. If the dimmed tab is
        // selected anyway, OnClickMyRank shows a message and returns to the top tab.
        tabs[AroundTab].Alpha = selectedDifficulty == playedDifficulty ? 1 : DisabledAlpha;
    }
}

/// <summary>
/// Button for the ranking of a difficulty. The difficulty that the player plays is marked with a star.
/// </summary>
public sealed class RankBoardDifficultyView : Row
{
    public const float ButtonHeight = 82;
    const float ButtonWidth = 304;
    const float StarSize = 54;
    const float StarRight = 14;

    readonly Shape background = new(0, 0, null, Shape.Round);
    readonly Label name;
    readonly Shape playedIcon;

    public RankBoardDifficultyView(StageDifficulty difficulty)
    {
        Difficulty = difficulty;
        name = Text(StageDifficultyConverter.ToDescriptionString(difficulty), Theme.FontSizes.Body, SKColors.White);
        playedIcon = RoundIcon("star", difficulty.GetColor(), StarSize);
        this.Sized(ButtonWidth, ButtonHeight)
            .WithBackground(background)
            .With(name, playedIcon.AnchoredInParent(right: StarRight));
    }

    public StageDifficulty Difficulty { get; }

    /// <summary>
    /// Selection and star are independent: a button can have either, both or neither. Every call
    /// sets all properties for both states, so nothing remains from the previous selection.
    /// </summary>
    public void ApplyDifficulty(StageDifficulty selected, StageDifficulty played)
    {
        bool isSelected = Difficulty == selected;
        background.Fill = isSelected ? SKColors.White : Theme.White(0x80);
        name.Color = isSelected ? Difficulty.GetTextColor() : Theme.Stars.BrownTextColor;
        background.Shadows = isSelected
            ? [new(0, 0, SKColors.White) { Spread = 5 }, new(10, 24, Theme.Rgb(0x5a1a00, 0x70))]
            : [];
        playedIcon.Object.Active = Difficulty == played;
    }
}

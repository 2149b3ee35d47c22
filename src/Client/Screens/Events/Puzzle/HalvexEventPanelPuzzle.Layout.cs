using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class HalvexEventPanelPuzzle
{
    const float PuzzleWidth = 690;
    const float PuzzleHeight = 600;
    const float GaugeAreaWidth = 150;
    const float GaugeHeight = 540;
    const float RewardsOffset = 44;
    const float MissionsWidth = BodyWidth - PuzzleWidth - GaugeAreaWidth;
    const float ItemsHeight = 116;
    const float CountOffset = 30;
    const float CountPadding = 14;
    const float ItemSize = 88;
    const int RewardCount = 5;

    readonly Bar uiGauge = new()
    {
        IsVertical = true,
        Width = 22,
        Height = GaugeHeight,
        Track = new Shape(22, 0, Theme.BadgeStyles.TrackColor, Shape.Round),
        Fill = new Shape(22, 0, Theme.ProgressGradient, Shape.Round),
    };
    readonly RewardRow ownedItems = new(ItemSize);
    readonly Label puzzleCount = Text("", Theme.FontSizes.Tab);
    readonly Label piecePrice = SmallText("");
    readonly VL2ButtonDirection buyButton = RoundButton("plus");
    readonly UIPuzzleRewardBox puzzleRewardBox = new();
    UIPuzzle puzzle = null!;
    UIPuzzleRewardItem[] rewards = [];

    protected override (float X, float Y, float Width, float Height) ListArea =>
        (
            (BodyWidth - MissionsWidth) / 2 + 8,
            (ItemsHeight + Theme.Gap) / 2 - BodyOffset,
            MissionsWidth,
            BodyHeight - ItemsHeight - Theme.Gap
        );

    /// <summary>The rewards are shown next to the puzzle, so they need no page of their own.</summary>
    protected override bool HasBonusPage => false;

    protected override void Build()
    {
        base.Build();
        puzzle = new(PuzzleWidth, PuzzleHeight, OnClickPuzzle);
        rewards = [.. Enumerable.Range(0, RewardCount).Select(i => new UIPuzzleRewardItem(i, OnClickReward))];
        Object.With(
            new Shape(PuzzleWidth + 16, PuzzleHeight + 16, SKColors.White, Theme.Cards.Radius)
            {
                Shadows = [Theme.Cards.Shadow],
            }
                .With(puzzle)
                .At((PuzzleWidth - BodyWidth) / 2, -BodyOffset),
            new Widget()
                .With(
                    uiGauge.At(-RewardsOffset, 0),
                    Row(0, puzzleCount)
                        .Padded(CountPadding, 4)
                        .WithBackground(new(0, 0, SKColors.White, Shape.Round))
                        .At(RewardsOffset / 2, CountOffset - GaugeHeight / 2)
                )
                .With([.. rewards.Select(static reward => reward.At(RewardsOffset / 2, 0))])
                .At(PuzzleWidth + GaugeAreaWidth / 2 - BodyWidth / 2 + 10, -BodyOffset - 16),
            PageCard(MissionsWidth - 20, ItemsHeight)
                .With(
                    Row(20, ownedItems, Column(2, SmallText("EVENT_PIECES".UiLocalize()), piecePrice).AlignStart())
                        .AnchoredInParent(left: 18),
                    buyButton.AnchoredInParent(right: 20).OnClick(OnClickExchageItem)
                )
                .At((BodyWidth - MissionsWidth) / 2 + 8, (ItemsHeight - BodyHeight) / 2 - BodyOffset),
            puzzleRewardBox
        );
    }
}

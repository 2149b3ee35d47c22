using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class HalvexEventPanelPuzzle
{
    // From left to right: the puzzle in its frame, the progress bar with the rewards beside it, and the missions.
    const float PuzzleWidth = 600;
    const float FrameWidth = 8;
    const float PuzzleHeight = BodyHeight - 2 * FrameWidth;
    const float GaugeWidth = 22;
    const float GaugeX = PuzzleWidth + 2 * FrameWidth + 20 + GaugeWidth / 2 - BodyWidth / 2;
    const float RewardsX = GaugeX + 68;

    /// <summary>Height of the progress bar. The last reward is beside its upper end.</summary>
    const float GaugeHeight = BodyHeight - UIPuzzleRewardItem.Size / 2;
    const float GaugeY = (GaugeHeight - BodyHeight) / 2 - BodyOffset;
    const float MissionsX = (BodyWidth - DailyMissionSlotView.NarrowWidth) / 2;
    const float ItemsHeight = 116;
    const float CountOffset = 18;
    const float CountPadding = 14;
    const float ItemSize = 88;
    const int RewardCount = 5;

    readonly Bar uiGauge = new()
    {
        IsVertical = true,
        Width = GaugeWidth,
        Height = GaugeHeight,
        Track = new Shape(GaugeWidth, 0, Theme.BadgeStyles.TrackColor, Shape.Round),
        Fill = new Shape(GaugeWidth, 0, Theme.ProgressGradient, Shape.Round),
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
            MissionsX + VirtualList.BarSpace / 2,
            (ItemsHeight + Theme.Gap) / 2 - BodyOffset,
            DailyMissionSlotView.NarrowWidth + VirtualList.BarSpace,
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
            new Shape(PuzzleWidth + 2 * FrameWidth, BodyHeight, SKColors.White, Theme.Cards.Radius)
            {
                Shadows = [Theme.Cards.Shadow],
            }
                .With(puzzle)
                .At((PuzzleWidth - BodyWidth) / 2 + FrameWidth, -BodyOffset),
            new Widget()
                .With(
                    uiGauge,
                    Row(0, puzzleCount)
                        .Padded(CountPadding, 4)
                        .WithBackground(new(0, 0, SKColors.White, Shape.Round))
                        .At(RewardsX - GaugeX, CountOffset - GaugeHeight / 2)
                )
                .With([.. rewards.Select(static reward => reward.At(RewardsX - GaugeX, 0))])
                .At(GaugeX, GaugeY),
            PageCard(DailyMissionSlotView.NarrowWidth, ItemsHeight)
                .With(
                    Row(20, ownedItems, Column(2, SmallText("EVENT_PIECES".UiLocalize()), piecePrice).AlignStart())
                        .AnchoredInParent(left: 18),
                    buyButton.AnchoredInParent(right: 20).OnClick(OnClickExchageItem)
                )
                .At(MissionsX, (ItemsHeight - BodyHeight) / 2 - BodyOffset),
            puzzleRewardBox
        );
    }
}

using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class HalvexEventPanelPuzzle
{
    const float PuzzleWidth = 690;
    const float PuzzleHeight = 600;
    const float GaugeRoom = 150;
    const float GaugeHeight = 540;
    const float GiftsRight = 44;
    const float MissionsWidth = BodyWidth - PuzzleWidth - GaugeRoom;
    const float HeldHeight = 116;
    const float CountUp = 30;
    const float CountSide = 14;
    const float ItemSize = 88;
    const int Gifts = 5;

    readonly Bar uiGauge = new()
    {
        Upright = true,
        Width = 22,
        Height = GaugeHeight,
        Track = new Shape(22, 0, Theme.Marks.Track, Shape.Round),
        Fill = new Shape(22, 0, Theme.Progress, Shape.Round),
    };
    readonly GiftLine held = new(ItemSize);
    readonly Label puzzleCount = Text("", Theme.Text.Tab);
    readonly Label piecePrice = Small("");
    readonly VL2ButtonDirection more = RoundButton("plus");
    readonly UIPuzzleRewardBox puzzleRewardBox = new();
    UIPuzzle puzzle = null!;
    UIPuzzleRewardItem[] rewards = [];

    protected override (float X, float Y, float Width, float Height) Room =>
        (
            (BodyWidth - MissionsWidth) / 2 + 8,
            (HeldHeight + Theme.Gap) / 2 - BodyDown,
            MissionsWidth,
            BodyHeight - HeldHeight - Theme.Gap
        );

    /// <summary>Its gifts stand beside the picture.</summary>
    protected override bool HasBonusPage => false;

    protected override void Build()
    {
        base.Build();
        puzzle = new(PuzzleWidth, PuzzleHeight, OnClickPuzzle);
        rewards = [.. Enumerable.Range(0, Gifts).Select(i => new UIPuzzleRewardItem(i, OnClickReward))];
        Object.With(
            new Shape(PuzzleWidth + 16, PuzzleHeight + 16, SKColors.White, Theme.Cards.Radius)
            {
                Shadows = [Theme.Cards.Shadow],
            }
                .With(puzzle)
                .At((PuzzleWidth - BodyWidth) / 2, -BodyDown),
            new Widget()
                .With(
                    uiGauge.At(-GiftsRight, 0),
                    Row(0, puzzleCount)
                        .Padded(CountSide, 4)
                        .On(new(0, 0, SKColors.White, Shape.Round))
                        .At(GiftsRight / 2, CountUp - GaugeHeight / 2)
                )
                .With([.. rewards.Select(static gift => gift.At(GiftsRight / 2, 0))])
                .At(PuzzleWidth + GaugeRoom / 2 - BodyWidth / 2 + 10, -BodyDown - 16),
            Plate(MissionsWidth - 20, HeldHeight)
                .With(
                    Row(20, held, Column(2, Small("EVENT_PIECES".UiLocalize()), piecePrice).AlignStart())
                        .Inside(left: 18),
                    more.Inside(right: 20).Then(OnClickExchageItem)
                )
                .At((BodyWidth - MissionsWidth) / 2 + 8, (HeldHeight - BodyHeight) / 2 - BodyDown),
            puzzleRewardBox
        );
    }
}

using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

partial class HalvexEventPanelCharge
{
    const float DaysHeight = 224;
    const float CardsHeight = BodyHeight - DaysHeight - Theme.Gap;
    const float DayWidth = 560;
    const float TotalWidth = BodyWidth - DayWidth - Theme.Gap;
    const float BarWidth = 420;
    const float ButtonWidth = 230;
    const float CardPadding = 36;
    const float RewardSize = 104;

    readonly ScrollView dayView = new()
    {
        Size = new(Width, DaysHeight),
        Axes = Axes.X,
        Start = Pivot.Left,
    };
    readonly Row gridDay = new Row { Gap = 16 }.Padded(SideMargin + 14, 20);
    readonly RewardRow dayRewards = new(RewardSize);
    readonly Label dayTitle = Text("");
    readonly Label dayGoal = SmallText("");
    readonly Label goalChargeTitle = Text("");
    readonly Label goalChargeCount = Text("", Theme.FontSizes.Tab);
    readonly Label goalDailyCount = Text("", Theme.FontSizes.Tab);
    readonly Bar pbChargetCount = ProgressBar(BarWidth, 0);
    readonly UIPuzzleRewardBox finalRewardBox = new();
    VL2ButtonDirection btnReward = null!;
    VL2ButtonDirection btnFinalReward = null!;
    VL2ButtonDirection boxButton = null!;

    protected override void Build()
    {
        base.Build();
        btnReward = CreateClaimButton().OnClick(OnClickDayReward);
        btnFinalReward = CreateClaimButton().OnClick(OnClickFinalReward);
        boxButton = RoundButton("gift").OnClick(OnClicFinalRewardInfo);
        float cardsDown = BodyOffset + (BodyHeight - CardsHeight) / 2;
        Object.With(
            dayView.With(gridDay).At(0, (BodyHeight - DaysHeight) / 2 - BodyOffset),
            PageCard(DayWidth, CardsHeight)
                .With(
                    Column(6, dayTitle, dayGoal).AlignStart().AnchoredInParent(left: CardPadding, top: CardPadding),
                    dayRewards.At(0, 0),
                    btnReward.AnchoredInParent(right: CardPadding, bottom: CardPadding)
                )
                .At((DayWidth - BodyWidth) / 2, -cardsDown),
            PageCard(TotalWidth, CardsHeight)
                .With(
                    Column(6, Text("EVENT_ALL_DAYS".UiLocalize()), goalChargeTitle)
                        .AlignStart()
                        .AnchoredInParent(left: CardPadding, top: CardPadding),
                    Row(16, SmallText("EVENT_DAYS_DONE".UiLocalize()), goalDailyCount)
                        .AnchoredInParent(right: CardPadding, top: CardPadding),
                    Row(Theme.Gap, Column(12, goalChargeCount, pbChargetCount), boxButton).At(0, -10),
                    Row(
                            Theme.Gap,
                            Button("EVENT_SHOP".UiLocalize(), width: ButtonWidth, icon: "bag")
                                .OnClick(static () => Price.GoToShop(ShopTabType.Prism)),
                            btnFinalReward
                        )
                        .AnchoredInParent(right: CardPadding, bottom: CardPadding)
                )
                .At((BodyWidth - TotalWidth) / 2, -cardsDown),
            finalRewardBox
        );

        static VL2ButtonDirection CreateClaimButton() =>
            new VL2ButtonDirection(
                "MISSION_CLAIM".UiLocalize(),
                ButtonStyles.Primary with
                {
                    Locked = ButtonStyles.Primary.Disabled,
                },
                ButtonWidth,
                Theme.Buttons.Height
            )
            {
                LockedIcon = "check",
            }.WithSound(eSoundList.SFX_Com_Ok);
    }
}

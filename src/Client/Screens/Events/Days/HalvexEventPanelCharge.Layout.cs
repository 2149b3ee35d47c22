using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

partial class HalvexEventPanelCharge
{
    const float DaysHeight = 224;
    const float CardsHeight = BodyHeight - DaysHeight - Theme.Gap;
    const float DayWidth = 560;
    const float WholeWidth = BodyWidth - DayWidth - Theme.Gap;
    const float BarWidth = 420;
    const float ButtonWidth = 230;
    const float Inwards = 36;
    const float GiftSize = 104;

    readonly ScrollView dayView = new()
    {
        Size = new(BodyWidth, DaysHeight),
        Axes = Axes.X,
        Start = Pivot.Left,
    };
    readonly Row gridDay = new Row { Gap = 16 }.Padded(14, 20);
    readonly GiftLine dayGifts = new(GiftSize);
    readonly Label dayTitle = Text("");
    readonly Label dayGoal = Small("");
    readonly Label goalChargeTitle = Text("");
    readonly Label goalChargeCount = Text("", Theme.Text.Tab);
    readonly Label goalDailyCount = Text("", Theme.Text.Tab);
    readonly Bar pbChargetCount = Progress(BarWidth, 0);
    readonly UIPuzzleRewardBox finalRewardBox = new();
    VL2ButtonDirection btnReward = null!;
    VL2ButtonDirection btnFinalReward = null!;
    VL2ButtonDirection boxButton = null!;

    protected override void Build()
    {
        base.Build();
        btnReward = Claim().Then(OnClickDayReward);
        btnFinalReward = Claim().Then(OnClickFinalReward);
        boxButton = RoundButton("gift").Then(OnClicFinalRewardInfo);
        float cardsDown = BodyDown + (BodyHeight - CardsHeight) / 2;
        Object.With(
            dayView.With(gridDay).At(0, (BodyHeight - DaysHeight) / 2 - BodyDown),
            Plate(DayWidth, CardsHeight)
                .With(
                    Column(6, dayTitle, dayGoal).AlignStart().Inside(left: Inwards, top: Inwards),
                    dayGifts.At(0, 0),
                    btnReward.Inside(right: Inwards, bottom: Inwards)
                )
                .At((DayWidth - BodyWidth) / 2, -cardsDown),
            Plate(WholeWidth, CardsHeight)
                .With(
                    Column(6, Text("EVENT_ALL_DAYS".UiLocalize()), goalChargeTitle)
                        .AlignStart()
                        .Inside(left: Inwards, top: Inwards),
                    Row(16, Small("EVENT_DAYS_DONE".UiLocalize()), goalDailyCount).Inside(right: Inwards, top: Inwards),
                    Row(Theme.Gap, Column(12, goalChargeCount, pbChargetCount), boxButton).At(0, -10),
                    Row(
                            Theme.Gap,
                            Button("EVENT_SHOP".UiLocalize(), width: ButtonWidth, icon: "bag")
                                .Then(static () => Price.GoToShop(ShopTabType.Prism)),
                            btnFinalReward
                        )
                        .Inside(right: Inwards, bottom: Inwards)
                )
                .At((BodyWidth - WholeWidth) / 2, -cardsDown),
            finalRewardBox
        );

        static VL2ButtonDirection Claim() =>
            new VL2ButtonDirection(
                "MISSION_CLAIM".UiLocalize(),
                Look.Go with
                {
                    Locked = Look.Go.Off,
                },
                ButtonWidth,
                Theme.Buttons.Height
            )
            {
                LockedIcon = "check",
            }.Sounding(eSoundList.SFX_Com_Ok);
    }
}

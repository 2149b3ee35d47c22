using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class HalvexEventPanelTrade
{
    const float CoinsHeight = 142;
    const float ListsHeight = BodyHeight - CoinsHeight - Theme.Gap;
    const float ChangeWidth = 428;
    const float OfferWidth = BodyWidth - ChangeWidth - Theme.Gap;
    const float ListHeight = ListsHeight - 84;
    const float Inwards = 28;

    readonly List<TradeCoin> gridMyItem = [];
    readonly List<TradeEventSlot> gridMyItemExchage = [];
    readonly List<TradeEventSlot> gridRewardExchage = [];
    readonly Row coins = Row(48);
    readonly Column changes = Column(Theme.ListGap);
    readonly Grid offers = Grid(2, Theme.ListGap);
    readonly ScrollView changeView = new() { Size = new(ChangeWidth, ListHeight) };
    readonly ScrollView offerView = new() { Size = new(OfferWidth, ListHeight) };

    protected override void Build()
    {
        base.Build();
        Object.With(
            Plate(BodyWidth, CoinsHeight)
                .With(coins, Text("EVENT_MY_COINS".UiLocalize()).Inside(left: Inwards))
                .At(0, (BodyHeight - CoinsHeight) / 2 - BodyDown),
            List(ChangeWidth, "EVENT_CHANGE", changeView.With(changes))
                .At((ChangeWidth - BodyWidth) / 2, (ListsHeight - BodyHeight) / 2 - BodyDown),
            List(OfferWidth, "EVENT_GIFTS", offerView.With(offers))
                .At((BodyWidth - OfferWidth) / 2, (ListsHeight - BodyHeight) / 2 - BodyDown)
        );

        static Widget List(float width, string title, ScrollView view) =>
            Plate(width, ListsHeight)
                .With(
                    Text(title.UiLocalize()).Inside(left: Inwards, top: 20),
                    view.At(0, (ListHeight - ListsHeight) / 2 + 14)
                );
    }
}

using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class HalvexEventPanelTrade
{
    const float CoinsHeight = 142;
    const float ListsHeight = BodyHeight - CoinsHeight - Theme.Gap;
    const float ExchangesWidth = 428;
    const float OffersWidth = BodyWidth - ExchangesWidth - Theme.Gap;
    const float ListHeight = ListsHeight - 84;
    const float CardPadding = 28;
    const float CoinTitleWidth = 170;
    const float CoinPadding = 18;
    const float CoinWidth = 340;

    readonly List<TradeCoin> gridMyItem = [];
    readonly List<TradeEventSlot> gridMyItemExchage = [];
    readonly List<TradeEventSlot> gridRewardExchage = [];
    readonly Row coins = Row(Theme.ListGap);
    readonly Column exchanges = Column(Theme.ListGap);
    readonly Grid offers = Grid(2, Theme.ListGap);
    readonly ScrollView exchangeView = CreateView(ExchangesWidth);
    readonly ScrollView offerView = CreateView(OffersWidth);

    protected override void Build()
    {
        base.Build();
        Object.With(
            PageCard(BodyWidth, CoinsHeight)
                .With(
                    new Label("EVENT_MY_COINS".UiLocalize())
                    {
                        Color = Theme.TextColor,
                        MaxWidth = CoinTitleWidth,
                    }.AnchoredInParent(left: CardPadding),
                    coins.AnchoredInParent(right: CoinPadding)
                )
                .At(0, (BodyHeight - CoinsHeight) / 2 - BodyOffset),
            CreateList(ExchangesWidth, "EVENT_CHANGE", exchangeView.With(exchanges))
                .At((ExchangesWidth - BodyWidth) / 2, (ListsHeight - BodyHeight) / 2 - BodyOffset),
            CreateList(OffersWidth, "EVENT_GIFTS", offerView.With(offers))
                .At((BodyWidth - OffersWidth) / 2, (ListsHeight - BodyHeight) / 2 - BodyOffset)
        );

        static Widget CreateList(float width, string titleKey, ScrollView view) =>
            PageCard(width, ListsHeight)
                .With(
                    Text(titleKey.UiLocalize()).AnchoredInParent(left: CardPadding, top: 20),
                    view.At(0, (ListHeight - ListsHeight) / 2 + 14)
                );
    }

    /// <summary>Creates the view of a list, which fades out above and below its usual area.</summary>
    static ScrollView CreateView(float width) =>
        new() { Size = new(width, ListHeight + 2 * Theme.ListGap), Softness = new(0, Theme.ListGap) };
}

using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The page of an event with a market. Players exchange the event's coins for better ones, and those for rewards.
/// </summary>
public sealed partial class HalvexEventPanelTrade : HalvexEventBase
{
    protected override string RuleKey => "HX_EVENT_RULE_TRADE";

    protected override void Refresh()
    {
        UpdateSlots(
            coins,
            gridMyItem,
            Event.TradeItems,
            static () => new(CoinWidth),
            static (coin, item) => coin.Show(item.Id)
        );
        // Coins can be exchanged without limit. Each trade for a reward has a limit.
        ShowTrades(exchanges, gridMyItemExchage, Event.Trades.FindAll(static trade => trade.limitCount < 1));
        ShowTrades(offers, gridRewardExchage, Event.Trades.FindAll(static trade => trade.limitCount > 0));
    }

    protected override void Appeared()
    {
        exchangeView.ResetPosition();
        offerView.ResetPosition();
    }

    void ShowTrades(Container container, List<TradeEventSlot> slots, List<TradeList> trades) =>
        UpdateSlots(container, slots, trades, () => new(OnExchageEvent), (slot, trade) => slot.Show(trade, Event));

    void OnExchageEvent(TradeList trade)
    {
        if (!new Price(trade.FromItem.Type, trade.FromItem.Id, trade.FromItem.Value).IsEnough)
        {
            popupTrack.Show(NewCommonPopup.CreateOneEx("HX_EVENT_TRADE_NOTENOUGH"));
            return;
        }
        new WebRequest2()
            .setTradeEvent(Event.EventId, trade.TradeId)
            .getMailCount()
            .SendWithReply(
                this,
                isGranted =>
                {
                    Refresh();
                    if (!isGranted)
                        return;
                    if (trade.limitCount > 0)
                        popupTrack.ShowRewards([trade.ToItem]);
                    else
                        gridMyItem.Find(coin => coin.ItemId == trade.ToItem.Id)?.PlayEffectAnimation();
                }
            );
    }
}

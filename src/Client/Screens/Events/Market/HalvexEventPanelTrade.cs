using Orrik.Host;

namespace Velmora;

/// <summary>A market for the coins of an event: they are changed into better ones, and those into gifts.</summary>
public sealed partial class HalvexEventPanelTrade : HalvexEventBase
{
    protected override string RuleKey => "HX_EVENT_RULE_TRADE";

    protected override void Draw()
    {
        Fill(coins, gridMyItem, Event.TradeItems, static () => new(), static (coin, item) => coin.Show(item.Id));
        ShowTrades(gridMyItemExchage, changes, Event.Trades.FindAll(static trade => trade.limitCount < 1));
        ShowTrades(gridRewardExchage, offers, Event.Trades.FindAll(static trade => trade.limitCount > 0));
    }

    protected override void Appeared()
    {
        changeView.ResetPosition();
        offerView.ResetPosition();
    }

    void ShowTrades(List<TradeEventSlot> slots, Container place, List<TradeList> trades) =>
        Fill(place, slots, trades, () => new(OnExchageEvent), (slot, trade) => slot.Show(trade, Event));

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
            .Ask(
                this,
                isGranted =>
                {
                    Draw();
                    if (!isGranted)
                        return;
                    if (trade.limitCount > 0)
                        popupTrack.ShowGifts([trade.ToItem]);
                    else
                        gridMyItem.Find(coin => coin.ItemId == trade.ToItem.Id)?.PlayEffectAnimation();
                }
            );
    }
}

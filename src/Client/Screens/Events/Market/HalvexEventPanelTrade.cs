using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A market for the coins of an event: they are changed into better ones, and those into gifts.</summary>
public sealed partial class HalvexEventPanelTrade : HalvexEventBase
{
    protected override string RuleKey => "HX_EVENT_RULE_TRADE";

    protected override void Draw()
    {
        var coins = Event.TradeItems;
        while (gridMyItem.Count < coins.Count) gridMyItem.Add(AddCoin());
        foreach (var (i, coin) in gridMyItem.Index())
        {
            coin.Object.Active = i < coins.Count;
            if (i < coins.Count) coin.Show(coins[i].Id);
        }
        ShowTrades(gridMyItemExchage, changes, Event.Trades.FindAll(static trade => trade.limitCount < 1));
        ShowTrades(gridRewardExchage, offers, Event.Trades.FindAll(static trade => trade.limitCount > 0));
    }

    protected override void Appeared()
    {
        changeView.ResetPosition();
        offerView.ResetPosition();
    }

    void ShowTrades(List<TradeEventSlot> slots, Container place, List<TradeList> trades)
    {
        while (slots.Count < trades.Count)
        {
            var slot = new TradeEventSlot(OnExchageEvent);
            slots.Add(slot);
            place.With(slot);
        }
        foreach (var (i, slot) in slots.Index())
        {
            slot.Object.Active = i < trades.Count;
            if (i < trades.Count) slot.Show(trades[i], Event);
        }
    }

    void OnExchageEvent(TradeList trade)
    {
        if (!new Price(trade.FromItem.Type, trade.FromItem.Id, trade.FromItem.Value).IsEnough)
        {
            popupTrack.Show(NewCommonPopup.CreateOneEx("HX_EVENT_TRADE_NOTENOUGH"));
            return;
        }
        new WebRequest2().setTradeEvent(Event.EventId, trade.TradeId).getMailCount().Ask<StatusResponse>(this, WebProtocol.setTradeEvent, granted =>
        {
            Draw();
            if (granted == null) return;
            if (trade.limitCount > 0) popupTrack.ShowGifts([VL2Util.MakeRewardData(trade.ToItem)]);
            else gridMyItem.Find(coin => coin.ItemId == trade.ToItem.Id)?.PlayEffectAnimation();
        });
    }
}

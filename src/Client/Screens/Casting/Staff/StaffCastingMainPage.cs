using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The page for casting teachers. Their tickets can also be exchanged for better ones.</summary>
public sealed class StaffCastingMainPage : CastingListPage
{
    public StaffCastingMainPage()
        : base("casting_staff") => CurrentPageType = PageType.Staff;

    static IWebUI UI => WebRequest2.UI;

    protected override IEnumerable<GachaData> Castings =>
        initData!
            .UserGachaMapper.CreateStaffCastingList()
            .Where(static casting => casting.GetCurrentAssetCount() > 0 || casting.GachaBase.IsAlways)
            .OrderBy(static casting => casting.GachaUI.Id);

    protected override CastingSlot CreateSlot() => new(PerformGacha, ShowProbabilityPopup, ExchangeStaffTicket);

    /// <summary>Exchanges tickets after a confirmation, or tells the player what is missing for it.</summary>
    void ExchangeStaffTicket(GachaData casting)
    {
        var items = initData!.Tables.ItemManager;
        if (items.GetItemExchange(casting.GachaBase.Cost[0].Id) is not { } trade)
            return;
        if (!new Price(RewardType.RT_ITEM, trade.FromItemId, trade.FromItemCount).IsEnough)
            UI.ShowMessage("ITEM_EXCHANGE_NOT_ENOUGH_FROMITEM");
        else if (new Price(RewardType.RT_GOLD, 0, trade.Cost) is { IsEnough: false } gold)
            gold.ShowShortage("ITEM_EXCHANGE_NOT_ENOUGH_GOLD");
        else
            ConfirmExchange(trade, items);
    }

    void ConfirmExchange(ItemExchangeBase trade, IItemMapper items)
    {
        const string key = "ITEM_EXCHANGE_NOTICE_STAFFTICKET";
        string text = StringAccessor
            .Popup.GetPopupString(key)
            .Text.Fill(
                items.GetItem(trade.FromItemId)?.Name,
                trade.FromItemCount,
                items.GetItem(trade.ToItemId)?.Name,
                trade.ToItemCount,
                $"{trade.Cost:N0}"
            );
        UI.ShowChoice(key, text, () => Exchange(trade));
    }

    void Exchange(ItemExchangeBase trade) =>
        new WebRequest2()
            .exchangeItem(trade.Id, 1)
            .SendWithReply(
                this,
                isExchanged =>
                {
                    CreateList();
                    if (isExchanged)
                        UI.ShowToast("STAFFTICKET_EXCHANGE_COMPLETE_TOAST".UiLocalize());
                },
                rejectedPopupKey: "PURCHASE_REFUSED"
            );
}

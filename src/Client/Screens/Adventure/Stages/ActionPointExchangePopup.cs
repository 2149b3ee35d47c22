using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Exchanges tickets for action points. Each exchange requires tickets of a certain total value, and the number of
/// exchanges per day is limited.
/// </summary>
[LoadingBlockDefinition(typeof(ActionPointExchangePopupLoadingBlock))]
public sealed partial class ActionPointExchangePopup : DataPopup
{
    const string EndEvent = "EndEvent";

    IReadOnlyList<APExchangeData> dataList = [];

    ActionPointExchangePopupInitData Init => (ActionPointExchangePopupInitData)InitData!;
    int RemainCount => Math.Max(0, Init.MaxExchangeCount - Init.Player.User.Asset.ActionPointExchangeCount);

    protected override void OnOpen()
    {
        popupText.Text = "ADVENTURE_STAFF_EXCHANGE_TEXT".UiLocalize(Init.MaxExchangeCount, Init.TargetAPValue);
        RefreshList();
    }

    protected override void OnClose() { }

    public override void OnAnimationEventImpl(string text)
    {
        if (text == EndEvent)
            OnExchangeAnimationEnd();
        else
            base.OnAnimationEventImpl(text);
    }

    int GetCurrentAPValue() => dataList.Sum(static data => data.TotalAPValue);

    /// <summary>
    /// Whether the selected tickets are still worth less than an exchange requires. The last one may exceed that value.
    /// </summary>
    bool CanSelectMore() => GetCurrentAPValue() < Init.MaxAPValue;

    /// <summary>Lists the tickets for staff castings that can be exchanged, and selects none of them.</summary>
    void RefreshList()
    {
        var castings = Init.Player.GachaManager.CreateStaffCastingList();
        dataList =
        [
            .. from row in Init.Tables.AdventureManager.GetAdventureExchanges()
            let casting = castings.FirstOrDefault(casting => GetTicketId(casting) == row.ItemId)
            where casting != null && row.MatchAP != 0
            orderby row.Sequence
            select new APExchangeData
            {
                CurrentGachaData = casting,
                ExchangeData = row,
                CanSelectMoreFunc = CanSelectMore,
            },
        ];
        grid.ApplyList(dataList);
        UpdateProgress();
    }

    void OnClickAddStaffTicket(APExchangeData data, bool add)
    {
        bool canChange = add ? data.SelectedCount < data.Count && CanSelectMore() : data.SelectedCount > 0;
        if (!canChange)
            return;
        data.SelectedCount += add ? 1 : -1;
        grid.ForEach(static slot => slot.InvalidateData());
        UpdateProgress();
    }

    /// <summary>Exchanges the selected tickets. If the server rejects that, they stay selected.</summary>
    void OnClickExchange()
    {
        if (CanSelectMore())
            return;
        int[][] selectedTickets =
        [
            .. dataList
                .Where(static data => data.SelectedCount > 0)
                .Select(static data => new[] { data.ItemId, data.SelectedCount }),
        ];
        new WebRequest2()
            .setAdventureExchange(selectedTickets)
            .getAdventureInfo()
            .getGameAsset()
            .getStaminaInfo()
            .getItemInvenList()
            .SendWithReply(
                this,
                isExchanged =>
                {
                    if (isExchanged)
                        Run(PlayExchange());
                    else
                        UpdateProgress();
                }
            );
    }

    void OnExchangeAnimationEnd()
    {
        Toast.Instance.ShowMiddleToast("ADVENTURE_RECEIVE_AP".UiLocalize(Init.TargetAPValue));
        RefreshList();
    }

    /// <summary>Returns the item ID of the ticket that a casting costs, or 0 if it costs something else.</summary>
    static int GetTicketId(GachaData casting) =>
        casting.GachaBase.Cost.FirstOrDefault() is { Type: RewardType.RT_ITEM } cost ? cost.Id : 0;
}

/// <summary>A kind of ticket, and how many of them the player has selected for the exchange.</summary>
public sealed class APExchangeData
{
    public required GachaData CurrentGachaData { get; init; }
    public required AdventureExchange ExchangeData { get; init; }
    public required Func<bool> CanSelectMoreFunc { get; init; }
    public int SelectedCount { get; set; }

    public int ItemId => ExchangeData.ItemId;
    public int Count => CurrentGachaData.GetCurrentAssetCount();
    public int TotalAPValue => ExchangeData.MatchAP * SelectedCount;
}

public sealed class ActionPointExchangePopupInitData : PopupInitData
{
    /// <summary>Total value that the tickets of one exchange must have.</summary>
    public int MaxAPValue { get; init; }

    /// <summary>Action points that the player receives for one exchange.</summary>
    public int TargetAPValue { get; init; }

    /// <summary>Number of exchanges per day.</summary>
    public int MaxExchangeCount { get; init; }
}

public sealed class ActionPointExchangePopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var config = tableDataManager.ConfigManager;
        return new ActionPointExchangePopupInitData
        {
            MaxAPValue = config.GetConfigValue("ADVENTURE_EXCHANGE_ITEM2AP_VALUE", 0),
            TargetAPValue = config.GetConfigValue("ADVENTURE_EXCHANGE_AP_VALUE", 0),
            MaxExchangeCount = config.GetConfigValue("ADVENTURE_EXCHANGE_COUNT_LIMIT", 0),
        };
    }
}

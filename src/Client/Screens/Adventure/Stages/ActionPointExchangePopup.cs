using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Trades tickets for action points: a few times a day, and only for enough of them.</summary>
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

    /// <summary>The last ticket may be worth more than what is missing.</summary>
    bool CanSelectMore() => GetCurrentAPValue() < Init.MaxAPValue;

    /// <summary>Offers the tickets of staff castings that are worth something, with none chosen.</summary>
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
        if (add ? data.SelectedCount >= data.Count || !CanSelectMore() : data.SelectedCount < 1)
            return;
        data.SelectedCount += add ? 1 : -1;
        grid.ForEach(static slot => slot.InvalidateData());
        UpdateProgress();
    }

    /// <summary>When the server refuses, all stays as it was chosen.</summary>
    void OnClickExchange()
    {
        if (CanSelectMore())
            return;
        int[][] tickets =
        [
            .. dataList
                .Where(static data => data.SelectedCount > 0)
                .Select(static data => new[] { data.ItemId, data.SelectedCount }),
        ];
        new WebRequest2()
            .setAdventureExchange(tickets)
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
        grid.ForEach(static slot => slot.InvalidateData());
    }

    static int GetTicketId(GachaData casting) =>
        casting.GachaBase.Cost.FirstOrDefault() is { Type: RewardType.RT_ITEM } cost ? cost.Id : 0;
}

/// <summary>A kind of ticket, and how many of it the player wants to trade.</summary>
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
    /// <summary>What the tickets of one trade must be worth.</summary>
    public int MaxAPValue { get; init; }

    /// <summary>The action points for it.</summary>
    public int TargetAPValue { get; init; }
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

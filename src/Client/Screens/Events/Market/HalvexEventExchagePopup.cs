using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lets the player buy the items that open pieces of a puzzle. They cost gems and can be bought as often as needed.
/// </summary>
[LoadingBlockDefinition(typeof(HalvexEventExchagePopupLoadingBlock))]
public sealed class HalvexEventExchagePopup : DataPopup
{
    const float RewardSize = 136;

    readonly RewardRow ToItem = new(RewardSize);
    readonly IconLabel FromItem = PriceTag("gem", Theme.Gem, "");
    readonly VL2ButtonDirection buyButton = Button(
        "EVENT_BUY".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth
    );

    HalvexEventExchagePopupInitData Init => (HalvexEventExchagePopupInitData)InitData!;
    HalvexEventExchagePopupParam Data => Init.Param;

    /// <summary>The only trade of the puzzle, or null until the server has sent it.</summary>
    TradeList? Trade => Data.CurEvent.FindTrade(tradeId: 0);

    public void OnClickExchange()
    {
        if (Trade is not { } trade)
            return;
        if (GetPrice(trade) is { IsEnough: false } price)
        {
            price.ShowShortage();
            return;
        }
        new WebRequest2()
            .setTradeEvent(Data.CurEvent.EventId, trade.TradeId)
            .SendWithReply(
                this,
                isGranted =>
                {
                    Refresh();
                    if (!isGranted)
                        return;
                    Data.OnUpdateParent?.Invoke();
                    Toast.Instance.ShowBottomToast(
                        "HX_EVENT_PUZZLE_TOAST_TRADE_TITLE".UiLocalize(),
                        "HX_EVENT_PUZZLE_TOAST_TRADE_MSG".UiLocalize()
                    );
                }
            );
    }

    protected override void Build()
    {
        var card = PopupCard(
            "piece",
            Title("EVENT_BUY_PIECES".UiLocalize()),
            ToItem,
            FromItem,
            buyButton.OnClick(OnClickExchange)
        );
        card.Gap = Theme.Gap;
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        Refresh();
    }

    protected override void OnClose() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);

    void Refresh()
    {
        if (Trade is not { } trade)
            return;
        ToItem.Show([trade.ToItem]);
        FromItem.Text = $"{trade.FromItem.Value:N0}";
        FromItem.TextColor = GetPrice(trade).IsEnough ? Theme.TextColor : Theme.TextColors.Red;
        buyButton.SetEnabled(
            Data.CurEvent.NeedsMoreItems(Init.Player.ItemManager.GetItem(Data.CurEvent.GetPuzzleItemId).Count)
        );
    }

    static Price GetPrice(TradeList trade) => new(trade.FromItem.Type, trade.FromItem.Id, trade.FromItem.Value);
}

public sealed class HalvexEventExchagePopupParam : PopupParam
{
    public required HXEvent CurEvent { get; init; }

    /// <summary>Called after the player has bought an item.</summary>
    public Action? OnUpdateParent { get; init; }
}

public sealed class HalvexEventExchagePopupInitData : PopupInitData<HalvexEventExchagePopupParam>;

public sealed class HalvexEventExchagePopupLoadingBlock
    : PopupLoadingBlock<HalvexEventExchagePopupParam, HalvexEventExchagePopupInitData>;

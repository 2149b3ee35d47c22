using Orrik.Foundation;

namespace Velmora;

/// <summary>Sells pieces of a puzzle for gems, as many as the player likes.</summary>
[LoadingBlockDefinition(typeof(HalvexEventExchagePopupLoadingBlock))]
public sealed class HalvexEventExchagePopup : DataPopup
{
    const float GiftSize = 136;

    readonly GiftLine ToItem = new(GiftSize);
    readonly Mark FromItem = PriceTag("gem", Theme.Gem, "");
    readonly VL2ButtonDirection buy = Button("EVENT_BUY".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth);

    HalvexEventExchagePopupInitData Init => (HalvexEventExchagePopupInitData)InitData!;
    HalvexEventExchagePopupParam Data => Init.Param;

    /// <summary>The only trade of a puzzle; none until the server has told it.</summary>
    TradeList? Trade => Data.CurEvent.FindTrade(0);

    public void OnClickExchange()
    {
        if (Trade is not { } trade)
            return;
        if (PriceOf(trade) is { IsEnough: false } price)
        {
            price.TellShortage();
            return;
        }
        new WebRequest2()
            .setTradeEvent(Data.CurEvent.EventId, trade.TradeId)
            .Ask(
                this,
                isGranted =>
                {
                    Show();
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
            buy.Then(OnClickExchange)
        );
        card.Gap = Theme.Gap;
        CloseButton(card).Then(Close);
        Dress(card);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        Show();
    }

    protected override void OnClose() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);

    void Show()
    {
        if (Trade is not { } trade)
            return;
        ToItem.Show([trade.ToItem]);
        FromItem.Text = $"{trade.FromItem.Value:N0}";
        FromItem.Ink = PriceOf(trade).IsEnough ? Theme.Ink : Theme.Bad;
        buy.SetEnabled(Data.CurEvent.NeedsPieces(Init.Player.ItemManager.GetItem(Data.CurEvent.GetPuzzleItemId).Count));
    }

    static Price PriceOf(TradeList trade) => new(trade.FromItem.Type, trade.FromItem.Id, trade.FromItem.Value);
}

public sealed class HalvexEventExchagePopupParam : PopupParam
{
    public required HXEvent CurEvent { get; init; }

    /// <summary>The player has more pieces now.</summary>
    public Action? OnUpdateParent { get; init; }
}

public sealed class HalvexEventExchagePopupInitData : PopupInitData<HalvexEventExchagePopupParam>;

public sealed class HalvexEventExchagePopupLoadingBlock
    : PopupLoadingBlock<HalvexEventExchagePopupParam, HalvexEventExchagePopupInitData>;

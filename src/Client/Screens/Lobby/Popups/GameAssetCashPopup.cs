using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows how many of the player's gems were bought and how many were free.</summary>
[LoadingBlockDefinition(typeof(GameAssetCashPopupLoadingBlock))]
public sealed class GameAssetCashPopup : DataPopup
{
    readonly Label ChargedCashAmountLabel = Text("");
    readonly Label FreeCashAmountLabel = Text("");

    protected override void Build()
    {
        var card = PopupCard(
            "gem",
            Title("GAME_ASSET_CASH_TITLE".UiLocalize()),
            OptionRow(ContentWidth, "bag", Theme.Gem, "GAME_ASSET_CASH_CHARGED".UiLocalize(), ChargedCashAmountLabel),
            OptionRow(ContentWidth, "gift", Theme.Pink, "GAME_ASSET_CASH_FREE".UiLocalize(), FreeCashAmountLabel)
        );
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    protected override void OnOpen() => new WebRequest2().getGameAssetCash().LoadingRequest(_ => Show(), Close);

    protected override void OnClose() { }

    void Show()
    {
        if (!IsAlive)
            return;
        var gems = ((GameAssetCashPopupInitData)InitData!).PrismPointMapper;
        ChargedCashAmountLabel.Text = $"{gems.ChargedPrismPoint:N0}";
        FreeCashAmountLabel.Text = $"{gems.FreePrismPoint:N0}";
    }
}

public sealed class GameAssetCashPopupInitData : PopupInitData
{
    public required IUserPrismPointMapper PrismPointMapper { get; init; }
}

public sealed class GameAssetCashPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new GameAssetCashPopupInitData { PrismPointMapper = userDataManager.User };
}

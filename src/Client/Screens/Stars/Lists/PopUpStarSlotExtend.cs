using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Popup in which the player buys space for more stars with gems or gold. The price depends on how often they have
/// done so.
/// </summary>
[LoadingBlockDefinition(typeof(PopupStarSlotExtendLoadingBlock))]
public sealed partial class PopUpStarSlotExtend : DataPopup
{
    PopupStarSlotExtendInitData ExtensionData => (PopupStarSlotExtendInitData)InitData!;

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        if (ExtensionData.CurrentBuyInvenBase is not { } extension)
        {
            Close();
            return;
        }
        currentCount.Text = $"{ExtensionData.CurrentStarSlotCount}";
        newCount.Text = $"{ExtensionData.CurrentStarSlotCount + extension.Amount}";
        ShowPrice(prismPrice, AssetType.Cash);
        ShowPrice(goldPrice, AssetType.Gold);
    }

    protected override void OnClose() { }

    void ShowPrice(Label price, AssetType currency)
    {
        price.Text = $"{GetPrice(currency):N0}";
        price.Color = CheckAssetIsEnough(currency) ? Theme.TextColor : Theme.TextColors.Red;
    }

    int GetPrice(AssetType currency) =>
        currency == AssetType.Gold ? ExtensionData.CurrentBuyInvenBase!.Gold : ExtensionData.CurrentBuyInvenBase!.Cash;

    bool CheckAssetIsEnough(AssetType currency) => InitData!.Player.User.GetAssetCount(currency) >= GetPrice(currency);

    void Buy(AssetType currency)
    {
        if (CheckAssetIsEnough(currency))
            RequestExtendStarSlot(currency);
        else if (currency == AssetType.Gold)
            OpenAssetIsNotEnoughPopup("STARWAITINGROOM_GOLD_ERROR", ShopTabType.Gold);
        else
            OpenAssetIsNotEnoughPopup("STARWAITINGROOM_PRISM_ERROR", ShopTabType.Prism);
    }

    void RequestExtendStarSlot(AssetType currency) =>
        new WebRequest2()
            .buyInventory("CHARACTER", TableTexts<AssetType>.Format(currency))
            .SendWithReply(
                this,
                isBought =>
                {
                    if (!isBought)
                        return;
                    if (currency == AssetType.Cash)
                        AppsflyerInstance.OnBuyCharacterInventory(GetPrice(currency));
                    Close();
                    var texts = StringAccessor.Popup.GetPopupString("STARWAITINGROOM_EXTENSION_COMPLETE");
                    Toast.Instance.ShowBottomToast(texts.Title, texts.Text);
                    VL2AudioPlayer.Play(eSoundList.SFX_Buy_Cash);
                },
                rejectedPopupKey: "PURCHASE_REFUSED"
            );

    /// <summary>Closes this popup and asks the player whether to open the shop.</summary>
    void OpenAssetIsNotEnoughPopup(string popupKey, ShopTabType tab)
    {
        Close();
        WebRequest2.UI.ShowChoice(popupKey, () => WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: tab));
    }
}

public sealed class PopupStarSlotExtendInitData : PopupInitData
{
    /// <summary>The next extension with its prices, or null if the player has bought all of them.</summary>
    public BuyInvenBase? CurrentBuyInvenBase { get; init; }
    public int CurrentStarSlotCount { get; init; }
}

public sealed class PopupStarSlotExtendLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var asset = userDataManager.User.Asset;
        return new PopupStarSlotExtendInitData
        {
            CurrentBuyInvenBase = tableDataManager.ShopManager.GetBuyInvenBase(asset.CharacterInvenBuyCount),
            CurrentStarSlotCount = asset.CharacterInvenCount,
        };
    }
}

using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Sells more room for stars, for gems or for gold. Each time it costs more.</summary>
[LoadingBlockDefinition(typeof(PopupStarSlotExtendLoadingBlock))]
public sealed partial class PopUpStarSlotExtend : DataPopup
{
    PopupStarSlotExtendInitData Offer => (PopupStarSlotExtendInitData)InitData!;

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        if (Offer.CurrentBuyInvenBase is not { } offer)
        {
            Close();
            return;
        }
        (before.Text, after.Text) = ($"{Offer.CurrentStarSlotCount}", $"{Offer.CurrentStarSlotCount + offer.Amount}");
        Write(prismPrice, AssetType.Cash);
        Write(goldPrice, AssetType.Gold);
    }

    protected override void OnClose() { }

    void Write(Label price, AssetType currency) =>
        (price.Text, price.Color) = ($"{PriceIn(currency):N0}", CheckAssetIsEnough(currency) ? Theme.Ink : Theme.Bad);

    int PriceIn(AssetType currency) =>
        currency == AssetType.Gold ? Offer.CurrentBuyInvenBase!.Gold : Offer.CurrentBuyInvenBase!.Cash;

    bool CheckAssetIsEnough(AssetType currency) => InitData!.Player.User.GetAssetCount(currency) >= PriceIn(currency);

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
            .buyInventory("CHARACTER", TableTexts<AssetType>.TextOf(currency))
            .Ask(
                this,
                isBought =>
                {
                    if (!isBought)
                        return;
                    if (currency == AssetType.Cash)
                        AppsflyerInstance.OnBuyCharacterInventory(PriceIn(currency));
                    Close();
                    var words = StringAccessor.Popup.GetPopupString("STARWAITINGROOM_EXTENSION_COMPLETE");
                    Toast.Instance.ShowBottomToast(words.Title, words.Text);
                    VL2AudioPlayer.Play(eSoundList.SFX_Buy_Cash);
                },
                refusal: "PURCHASE_REFUSED"
            );

    /// <summary>The question comes in its place.</summary>
    void OpenAssetIsNotEnoughPopup(string popupKey, ShopTabType tab)
    {
        Close();
        WebRequest2.Front.ShowChoice(
            popupKey,
            () => WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: tab)
        );
    }
}

public sealed class PopupStarSlotExtendInitData : PopupInitData
{
    /// <summary>What the next rooms cost; null when all were bought.</summary>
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

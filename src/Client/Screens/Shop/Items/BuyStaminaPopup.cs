using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Offers stamina to a player who doesn't have enough for a play. The caller is notified when the popup closes, whether
/// or not the player has bought something.
/// </summary>
[LoadingBlockDefinition(typeof(BuyStaminaPopupLoadingBlock))]
public sealed class BuyStaminaPopup : DataPopup
{
    const float TileSize = Theme.Popups.PopupIconSize + 2 * Theme.Popups.PopupIconBorder;

    readonly MissionRewardSlot Slot = new();
    readonly Label title = Title("");
    readonly Label text = Message("", ContentWidth);
    readonly BuyButton buyButton = new(Theme.Popups.ButtonWidth, Theme.Buttons.Height);
    readonly VL2ButtonDirection cancelButton = Button("", width: Theme.Popups.ButtonWidth);

    BuyStaminaPopupInitData Data => (BuyStaminaPopupInitData)InitData!;

    protected override void Build()
    {
        var rewardTile = new Shape(TileSize, TileSize, SkiaSharp.SKColors.White, Theme.Cards.LargeRadius).With(Slot);
        var card = PopupCard(
            rewardTile,
            Column(TextGap, title, text),
            Row(Theme.Popups.ButtonGap, cancelButton.OnClick(Close), buyButton.OnClick(OnClickConfirm))
        );
        card.Gap = GapAboveButtons;
        SetContent(card);
    }

    protected override void OnOpen()
    {
        if (
            Data.Item
            is not {
                PackageBase.PaymentType: PaymentType.Cash,
                ProductBaseList: [{ GoodsType: GoodsType.Stamina or GoodsType.PvpStamina } stamina, ..]
            } item
        )
        {
            Close();
            return;
        }
        var texts = StringAccessor.Popup.GetPopupString(Data.PopupStringKey);
        title.Text = texts.Title;
        text.Text = texts.Text.UnescapeNewLines();
        cancelButton.Text = GetNegativeText(texts.NegativeButtonText);
        var rewardType = stamina.GoodsType == GoodsType.Stamina ? RewardType.RT_STAMINA : RewardType.RT_PVP_STAMINA;
        Slot.OnPropertyChanged(VL2Util.MakeRewardData(rewardType, 0, stamina.GoodsValue));
        buyButton.Show(item);
    }

    protected override void OnClose() => Data.ResultCallback?.Invoke();

    /// <summary>
    /// Buys the stamina. If the player has too few gems, the message doesn't offer to open the shop, because a play may
    /// be running.
    /// </summary>
    void OnClickConfirm()
    {
        if (!Price.Create(Data.Item!.PackageBase!).IsEnough)
        {
            WebRequest2.UI.ShowMessage("NOT_ENOUGH_PRISMPOINT", Close);
            return;
        }
        new Checkout(Data.Item)
        {
            NeedsConfirmation = false,
            Finished = isBought =>
            {
                if (isBought)
                    Close();
            },
        }.Begin();
    }
}

public sealed class BuyStaminaPopupInitData : PopupInitData
{
    public string PopupStringKey { get; init; } = "";
    public Action? ResultCallback { get; init; }

    /// <summary>The offer, or null if no table contains the package.</summary>
    public ShopItemData? Item { get; init; }
}

public sealed class BuyStaminaPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var popupParam = (BuyStaminaPopupParam)param!;
        return new BuyStaminaPopupInitData
        {
            PopupStringKey = popupParam.PopupStringKey,
            ResultCallback = popupParam.ResultCallback,
            Item = userDataManager.ShopManager.CreateShopItemData(popupParam.StaminaPackageId),
        };
    }
}

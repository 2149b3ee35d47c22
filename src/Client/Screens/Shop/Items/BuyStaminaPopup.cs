using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Offers stamina where a play needs more than the player has. Whoever opened it looks again once it is gone.
/// </summary>
[LoadingBlockDefinition(typeof(BuyStaminaPopupLoadingBlock))]
public sealed class BuyStaminaPopup : DataPopup
{
    const float Plate = Theme.Popups.Disc + 2 * Theme.Popups.DiscRing;

    readonly MissionRewardSlot Slot = new();
    readonly Label title = Title("");
    readonly Label text = Message("", InnerWidth);
    readonly BuyButton buyButton = new(Theme.Popups.ButtonWidth, Theme.Buttons.Height);
    readonly VL2ButtonDirection cancelButton = Button("", width: Theme.Popups.ButtonWidth);

    BuyStaminaPopupInitData Offer => (BuyStaminaPopupInitData)InitData!;

    protected override void Build()
    {
        var gift = new Shape(Plate, Plate, SkiaSharp.SKColors.White, Theme.Cards.LargeRadius).With(Slot);
        var card = PopupCard(
            gift,
            Column(TextDown, title, text),
            Row(Theme.Popups.ButtonGap, cancelButton.Then(Close), buyButton.Then(OnClickConfirm))
        );
        card.Gap = ButtonsDown;
        Dress(card);
    }

    protected override void OnOpen()
    {
        if (
            Offer.Item
            is not {
                PackageBase.PaymentType: PaymentType.Cash,
                ProductBaseList: [{ GoodsType: GoodsType.Stamina or GoodsType.PvpStamina } stamina, ..]
            } item
        )
        {
            Close();
            return;
        }
        var words = StringAccessor.Popup.GetPopupString(Offer.PopupStringKey);
        (title.Text, text.Text, cancelButton.Text) = (
            words.Title,
            words.Text.WithLines(),
            Negative(words.NegativeButtonText)
        );
        Slot.OnPropertyChanged(
            VL2Util.MakeRewardData(
                stamina.GoodsType == GoodsType.Stamina ? RewardType.RT_STAMINA : RewardType.RT_PVP_STAMINA,
                0,
                stamina.GoodsValue
            )
        );
        buyButton.Show(item);
    }

    protected override void OnClose() => Offer.ResultCallback?.Invoke();

    /// <summary>In the middle of a play there is no way to the shop.</summary>
    void OnClickConfirm()
    {
        if (!Price.Of(Offer.Item!.PackageBase!).IsEnough)
        {
            WebRequest2.Front.ShowMessage("NOT_ENOUGH_PRISMPOINT", Close);
            return;
        }
        new Checkout(Offer.Item)
        {
            Asks = false,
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

    /// <summary>Null for a package that nobody sells.</summary>
    public ShopItemData? Item { get; init; }
}

public sealed class BuyStaminaPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var wish = (BuyStaminaPopupParam)param!;
        return new BuyStaminaPopupInitData
        {
            PopupStringKey = wish.PopupStringKey,
            ResultCallback = wish.ResultCallback,
            Item = userDataManager.ShopManager.CreateShopItemData(wish.StaminaPackageId),
        };
    }
}

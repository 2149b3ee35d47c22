using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Button that buys an offer and shows its price. It also handles clicks while the player can't buy the offer, so that
/// the screen can explain why.
/// </summary>
public class BuyButton : VL2ButtonDirection
{
    readonly string caption;

    /// <param name="caption">Text before the price, or an empty string for the price alone.</param>
    public BuyButton(float width, float height = Theme.Buttons.MainHeight, string caption = "")
        : base(caption, Theme.Buttons.Primary, width, height)
    {
        this.caption = caption;
        BlockClickTriggerWhenDisabled = false;
        Label.Size = Theme.FontSizes.Message;
        Contents!.With(Payment);
        Contents!.Resized += FitContents;
        this.WithSound(eSoundList.SFX_Com_Btn);
    }

    public PaymentComponent Payment { get; } = new(isOnButton: true);

    public BuyButton OnClick(Action clicked)
    {
        Clicked.Add(clicked);
        return this;
    }

    /// <summary>Scales the text and the price down together if they are wider than the button.</summary>
    void FitContents()
    {
        float scale = Math.Min(1, (Width - 2 * Theme.Buttons.MinPadding) / Contents!.Width);
        Contents.Object.Scale = new(scale, scale, 1);
    }

    /// <summary>
    /// Shows the price of an offer, or why it can't be bought. The button is disabled if the player has reached the
    /// limit or has no space for the contents, and locked while the offer is not on sale.
    /// </summary>
    public void Show(ShopItemData item)
    {
        if (item.PackageBase is not { } package)
            return;
        bool isSoldOut = item.IsSoldOut;
        bool isOffSale = !isSoldOut && item.PackageCycleBase is { IsOpen: false };
        bool hasSpace = Checkout.HasSpaceFor(item);

        // Prices in real money are texts. All other prices are shown by the payment component.
        string priceOrReason = "";
        if (!isOffSale)
            priceOrReason = isSoldOut || hasSpace ? item.GetBuyButtonText() : "PURCHASE_NO_ROOM".UiLocalize();
        Payment.Object.Active = priceOrReason == "";
        Payment.UpdatePaymentInfo(package, item.PackageCycleBase);
        string text = priceOrReason == "" ? caption : priceOrReason;
        if (Text != text)
            Text = text;

        bool canBuy = !isSoldOut && hasSpace;
        if (isOffSale && !LockedFlag)
            SetLock();
        else if (!isOffSale && (LockedFlag || EnabledFlag != canBuy))
            SetEnabled(canBuy);
    }
}

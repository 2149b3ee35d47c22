using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Buys something, and says what that costs. It takes clicks also while it can't be bought: then they tell why.
/// </summary>
public class BuyButton : VL2ButtonDirection
{
    readonly string caption;

    /// <param name="caption">Stands before the price, if there is more to say.</param>
    public BuyButton(float width, float height = Theme.Buttons.MainHeight, string caption = "")
        : base(caption, Theme.Buttons.Primary, width, height)
    {
        this.caption = caption;
        (BlockClickTriggerWhenDisabled, Label.Size) = (false, Theme.FontSizes.Message);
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

    /// <summary>Words and price that are too wide together get smaller together.</summary>
    void FitContents()
    {
        float scale = Math.Min(1, (Width - 2 * Theme.Buttons.MinPadding) / Contents!.Width);
        Contents.Object.Scale = new(scale, scale, 1);
    }

    /// <summary>Real money has a price in words; a sale that is over locks the button.</summary>
    public void Show(ShopItemData item)
    {
        if (item.PackageBase is not { } package)
            return;
        bool isSoldOut = item.IsSoldOut;
        bool isOffSale = !isSoldOut && item.PackageCycleBase is { IsOpen: false };
        bool hasSpace = Checkout.HasSpaceFor(item);
        bool priceOrReason = !isSoldOut && hasSpace;
        string words =
            isOffSale ? ""
            : isSoldOut || hasSpace ? item.GetBuyButtonText()
            : "PURCHASE_NO_ROOM".UiLocalize();
        string text = words == "" ? caption : words;
        Payment.Object.Active = words == "";
        Payment.UpdatePaymentInfo(package, item.PackageCycleBase);
        if (Text != text)
            Text = text;
        if (isOffSale && !LockedFlag)
            SetLock();
        else if (!isOffSale && (LockedFlag || EnabledFlag != priceOrReason))
            SetEnabled(priceOrReason);
    }
}

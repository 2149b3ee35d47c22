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
        : base(caption, Theme.Buttons.Go, width, height)
    {
        this.caption = caption;
        (BlockClickTriggerWhenDisabled, Label.Size) = (false, Theme.Text.Message);
        Contents!.With(Payment);
        Contents!.Resized += Shrink;
        this.Sounding(eSoundList.SFX_Com_Btn);
    }

    public PaymentComponent Payment { get; } = new(isOnButton: true);

    public BuyButton Then(Action clicked)
    {
        Clicked.Add(clicked);
        return this;
    }

    /// <summary>Words and price that are too wide together get smaller together.</summary>
    void Shrink()
    {
        float scale = Math.Min(1, (Width - 2 * Theme.Buttons.LeastPadding) / Contents!.Width);
        Contents.Object.Scale = new(scale, scale, 1);
    }

    /// <summary>Real money has a price in words; a sale that is over locks the button.</summary>
    public void Show(ShopItemData item)
    {
        if (item.PackageBase is not { } package)
            return;
        bool isSoldOut = item.IsSoldOut;
        bool isClosed = !isSoldOut && item.PackageCycleBase is { IsOpen: false };
        bool hasRoom = Checkout.HasRoomFor(item);
        bool canBuy = !isSoldOut && hasRoom;
        string words =
            isClosed ? ""
            : isSoldOut || hasRoom ? item.GetBuyButtonText()
            : "PURCHASE_NO_ROOM".UiLocalize();
        string text = words == "" ? caption : words;
        Payment.Object.Active = words == "";
        Payment.UpdatePaymentInfo(package, item.PackageCycleBase);
        if (Text != text)
            Text = text;
        if (isClosed && !LockedFlag)
            SetLock();
        else if (!isClosed && (LockedFlag || EnabledFlag != canBuy))
            SetEnabled(canBuy);
    }
}

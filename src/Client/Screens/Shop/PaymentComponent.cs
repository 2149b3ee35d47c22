using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// What something costs, with the picture of its currency. It goes red while the player has too little.
/// </summary>
public sealed class PaymentComponent : Mark
{
    const float Picture = Theme.Marks.PriceDot;

    readonly Widget picture;
    readonly bool isOnButton;
    (Price? Price, bool IsEnough)? shown;

    /// <param name="isOnButton">White words on a bright button; there, what is too much stands on a plate.</param>
    public PaymentComponent(bool isOnButton = false)
        : this(new Widget().Sized(Picture, Picture), isOnButton) { }

    PaymentComponent(Widget picture, bool isOnButton)
        : base(Theme.Marks.PriceSize, Theme.Box, picture, Text("", isOnButton ? Theme.Text.Message : Theme.Text.Tab)) =>
        (this.picture, this.isOnButton) = (picture, isOnButton);

    /// <summary>How the amount is written: with thousands apart, unless somebody wants it otherwise.</summary>
    public string AmountFormat { get; set; } = "N0";

    /// <summary>Whether the player can pay it. False as well while the package isn't on sale, which it says.</summary>
    public bool UpdatePaymentInfo(PackageBase package, PackageCycleBase? sale)
    {
        if (sale is not { IsOpen: false })
            return UpdatePaymentInfo(package.PaymentType, package.Cost);
        if (shown != (null, false))
            Write("PAYMENT_NOT_FOR_SALE".UiLocalize(), null, Theme.SoftInk, Theme.Box);
        shown = (null, false);
        return false;
    }

    /// <summary>Money, and what nobody sells for, can't be paid here.</summary>
    public bool UpdatePaymentInfo(PaymentType type, int cost) =>
        type switch
        {
            PaymentType.Free => Show(new(RewardType.RT_NONE, 0, 0)),
            PaymentType.Cash or PaymentType.ChargedCash or PaymentType.PeakPoint or PaymentType.Gold => Show(
                Price.Of(type, cost)
            ),
            _ => Show(new(RewardType.RT_NONE, 0, Math.Max(cost, 1))),
        };

    /// <summary>Any price; one without an amount is free. It is drawn anew only when something has changed.</summary>
    public bool Show(Price price)
    {
        bool isEnough = price.IsEnough;
        if (shown == (price, isEnough))
            return isEnough;
        shown = (price, isEnough);
        if (price.Amount == 0)
            Write("PAYMENT_FREE".UiLocalize(), null, Theme.Marks.FreeInk, Theme.Marks.Free);
        else
        {
            string amount = price.Amount.ToString(AmountFormat);
            Write(
                price.Currency == AssetType.ChargedCash ? "PAYMENT_CHARGED".UiLocalize(amount) : amount,
                PictureOf(price),
                isEnough ? Theme.Ink : Theme.Bad,
                Theme.Box
            );
        }
        if (isOnButton && isEnough)
            (Ink, Plate.Fill) = (SKColors.White, null);
        return isEnough;
    }

    static Widget PictureOf(Price price)
    {
        if (price.Type != RewardType.RT_ITEM)
        {
            var (icon, color) = price.Currency.Look();
            return Dot(icon, color, Picture);
        }
        var item = new Image { Width = Picture, Height = Picture };
        if (ScreenMappers.IconPathMapper?.GetIconPath(IconType.Item, price.Id, IconSizeType.Normal) is { } path)
            item.ApplySprite(path.AtlasName, path.SpriteName);
        return item;
    }

    void Write(string text, Widget? icon, SKColor ink, SKColor plate)
    {
        foreach (var old in picture.Object.Children.ToArray())
            old.Destroy();
        if (icon != null)
            picture.With(icon);
        picture.Object.Active = icon != null;
        (Text, Ink, Plate.Fill) = (text, ink, plate);
        var room = icon == null ? Theme.Marks.FreeSize : Theme.Marks.PriceSize;
        Padding = new(room.Left, 0, room.Right, 0);
    }
}

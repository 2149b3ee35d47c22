using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a price with the icon of its currency. The amount is red if the player doesn't have enough.
/// </summary>
public sealed class PaymentComponent : IconLabel
{
    const float IconSize = Theme.BadgeStyles.PriceIconSize;

    readonly Widget iconSlot;
    readonly bool isOnButton;
    (Price? Price, bool IsEnough)? lastShown;

    /// <param name="isOnButton">
    /// Whether the price is on a colored button. It is then white and has no background, unless the player doesn't
    /// have enough.
    /// </param>
    public PaymentComponent(bool isOnButton = false)
        : this(new Widget().Sized(IconSize, IconSize), isOnButton) { }

    PaymentComponent(Widget iconSlot, bool isOnButton)
        : base(
            Theme.BadgeStyles.PriceSize,
            Theme.BoxColor,
            iconSlot,
            Text("", isOnButton ? Theme.FontSizes.Message : Theme.FontSizes.Tab)
        )
    {
        this.iconSlot = iconSlot;
        this.isOnButton = isOnButton;
    }

    /// <summary>Format of the amount. By default, it has thousands separators.</summary>
    public string AmountFormat { get; set; } = "N0";

    /// <summary>
    /// Shows the price of a package, or that it is not on sale. Returns whether the player can pay it now.
    /// </summary>
    public bool UpdatePaymentInfo(PackageBase package, PackageCycleBase? sale)
    {
        if (sale is not { IsOpen: false })
            return UpdatePaymentInfo(package.PaymentType, package.Cost);
        if (lastShown != (null, false))
            ShowContents("PAYMENT_NOT_FOR_SALE".UiLocalize(), null, Theme.SecondaryTextColor, Theme.BoxColor);
        lastShown = (null, false);
        return false;
    }

    /// <summary>
    /// Shows a price and returns whether the player can pay it. Real money and unknown types always count as too
    /// expensive.
    /// </summary>
    public bool UpdatePaymentInfo(PaymentType type, int cost) =>
        type switch
        {
            PaymentType.Free => Show(new(RewardType.RT_NONE, 0, 0)),
            PaymentType.Cash or PaymentType.ChargedCash or PaymentType.PeakPoint or PaymentType.Gold => Show(
                Price.Create(type, cost)
            ),
            _ => Show(new(RewardType.RT_NONE, 0, Math.Max(cost, 1))),
        };

    /// <summary>
    /// Shows a price and returns whether the player can pay it. An amount of 0 is displayed as free. Does nothing if
    /// the price is already shown and the player can still, or still can't, pay it.
    /// </summary>
    public bool Show(Price price)
    {
        bool isEnough = price.IsEnough;
        if (lastShown == (price, isEnough))
            return isEnough;
        lastShown = (price, isEnough);
        if (price.Amount == 0)
            ShowContents(
                "PAYMENT_FREE".UiLocalize(),
                null,
                Theme.BadgeStyles.FreeTextColor,
                Theme.BadgeStyles.FreeColor
            );
        else
        {
            string amount = price.Amount.ToString(AmountFormat);
            ShowContents(
                price.Currency == AssetType.ChargedCash ? "PAYMENT_CHARGED".UiLocalize(amount) : amount,
                CreateIcon(price),
                isEnough ? Theme.TextColor : Theme.TextColors.Red,
                Theme.BoxColor
            );
        }
        if (isOnButton && isEnough)
        {
            TextColor = SKColors.White;
            Background.Fill = null;
        }
        return isEnough;
    }

    static Widget CreateIcon(Price price)
    {
        if (price.Type != RewardType.RT_ITEM)
        {
            var (icon, color) = price.Currency.GetIconAndColor();
            return RoundIcon(icon, color, IconSize);
        }
        var itemIcon = new Image { Width = IconSize, Height = IconSize };
        if (ScreenMappers.IconPathMapper?.GetIconPath(IconType.Item, price.Id, IconSizeType.Normal) is { } path)
            itemIcon.ApplySprite(path.AtlasName, path.SpriteName);
        return itemIcon;
    }

    void ShowContents(string text, Widget? icon, SKColor textColor, SKColor background)
    {
        foreach (var oldIcon in iconSlot.Object.Children.ToArray())
            oldIcon.Destroy();
        if (icon != null)
            iconSlot.With(icon);
        iconSlot.Object.Active = icon != null;
        Text = text;
        TextColor = textColor;
        Background.Fill = background;
        var size = icon == null ? Theme.BadgeStyles.FreeSize : Theme.BadgeStyles.PriceSize;
        Padding = new(size.Left, 0, size.Right, 0);
    }
}

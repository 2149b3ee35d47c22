using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows items of the shop in widgets. Most widgets stay unchanged if the tables have no package or no texts for the
/// item.
/// </summary>
public static class ShopItemDataExtension
{
    public static void ApplyIcon(this Image sprite, ShopItemData? item)
    {
        if (item is { PackageBase: not null, ShopUI: { } ui })
            sprite.ApplySprite($"Atlases/{ui.AtlasName}", ui.SpriteName);
    }

    public static void ApplyName(this Label? label, ShopItemData? item) =>
        label.ApplyText(item, static (ui, _) => ui.Name);

    public static void ApplySubName(this Label? label, ShopItemData? item) =>
        label.ApplyText(item, static (ui, _) => ui.SubName);

    public static void ApplyEventText(this Label? label, ShopItemData? item) =>
        label.ApplyText(item, static (ui, _) => ui.EventText);

    public static void ApplySubText(this Label? label, ShopItemData? item) =>
        label.ApplyText(item, (ui, package) => FormatSubText(item!, ui, package));

    /// <summary>Shows the name of the item and, on a second line, its sub-text if there is one.</summary>
    public static void ApplyNameWithSubText(this Label? label, ShopItemData? item) =>
        label.ApplyText(
            item,
            // Both texts are formats, in which braces are doubled.
            (ui, package) =>
                string.IsNullOrEmpty(ui.SubText)
                    ? ui.Name
                    : $"{ui.Name.Fill()}\n{FormatSubText(item!, ui, package).Fill()}"
        );

    /// <summary>
    /// Returns the text of the buy button: that the item is sold out, or its price in real money. Empty for prices in
    /// currencies of the game, which a <see cref="PaymentComponent"/> shows.
    /// </summary>
    public static string GetBuyButtonText(this ShopItemData item)
    {
        if (item.IsSoldOut)
        {
            bool isDailyGift = item.PackageBase is { PaymentType: PaymentType.Free, LimitType: LimitType.Day };
            return (isDailyGift ? "PURCHASE_COME_BACK_TOMORROW" : "PURCHASE_COMPLETE").UiLocalize();
        }
        bool costsMoney = item.PackageBase?.PaymentType == PaymentType.Money;
        return costsMoney ? item.SkuDetailRecored?.Price ?? "" : "";
    }

    public static void ApplyShopCycleRecord(this Label? label, ShopItemData item)
    {
        var (count, limit) = item.UserPackageCycleRecord is { } cycle
            ? (cycle.CurrentCount, cycle.LimitCount)
            : (0, item.PackageBase?.LimitCount ?? 0);
        label?.Text = $"{count}/{limit}";
    }

    static string FormatSubText(ShopItemData item, ShopUI ui, PackageBase package)
    {
        if (package.LimitType == LimitType.Free)
            return ui.SubText;
        var (count, limit) = item.Limit is { } cycle ? (cycle.CurrentCount, cycle.LimitCount) : (0, package.LimitCount);
        return ui.SubText.Fill(count, limit);
    }

    static void ApplyText(this Label? label, ShopItemData? item, Func<ShopUI, PackageBase, string> getText)
    {
        if (item is { ShopUI: { } ui, PackageBase: { } package })
            label?.Text = getText(ui, package);
    }
}

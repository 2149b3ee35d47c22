using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Writes something that the shop sells into widgets. Without its rows nothing is written.</summary>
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
        label.ApplyText(item, (ui, package) => SubText(item!, ui, package));

    /// <summary>The sub-text, if there is one, stands on a second line.</summary>
    public static void ApplyNameWithSubText(this Label? label, ShopItemData? item) =>
        label.ApplyText(
            item,
            (ui, package) =>
                string.IsNullOrEmpty(ui.SubText) ? ui.Name : $"{ui.Name.Fill()}\n{SubText(item!, ui, package).Fill()}"
        );

    /// <summary>
    /// What stands on the button in words: that there is no more, or a price in real money. All other prices are a
    /// <see cref="PaymentComponent"/>.
    /// </summary>
    public static string GetBuyButtonText(this ShopItemData item) =>
        item.IsSoldOut ? "PURCHASE_COMPLETE".UiLocalize()
        : item.PackageBase?.PaymentType == PaymentType.Money ? item.SkuDetailRecored?.Price ?? ""
        : "";

    public static void ApplyShopCycleRecord(this Label? label, ShopItemData item)
    {
        var (count, limit) = item.UserPackageCycleRecord is { } cycle
            ? (cycle.Count, cycle.LimitCount)
            : (0, item.PackageBase?.LimitCount ?? 0);
        label?.Text = $"{count}/{limit}";
    }

    static string SubText(ShopItemData item, ShopUI ui, PackageBase package)
    {
        if (package.LimitType == LimitType.Free)
            return ui.SubText;
        var (count, limit) = item.Limit is { } cycle ? (cycle.Count, cycle.LimitCount) : (0, package.LimitCount);
        return ui.SubText.Fill(count, limit);
    }

    static void ApplyText(this Label? label, ShopItemData? item, Func<ShopUI, PackageBase, string> getText)
    {
        if (item is { ShopUI: { } ui, PackageBase: { } package })
            label?.Text = getText(ui, package);
    }
}

using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Writes something that the shop sells into widgets. Without its rows nothing is written.</summary>
public static class ShopItemDataExtension
{
    public static void ApplyIcon(this Image sprite, ShopItemData? item)
    {
        if (item is { PackageBase: not null, ShopUI: { } ui }) sprite.ApplySprite($"Atlases/{ui.AtlasName}", ui.SpriteName);
    }

    public static void ApplyName(this Label? label, ShopItemData? item) => label.Write(item, static (ui, _) => ui.Name);
    public static void ApplySubName(this Label? label, ShopItemData? item) => label.Write(item, static (ui, _) => ui.SubName);
    public static void ApplyEventText(this Label? label, ShopItemData? item) => label.Write(item, static (ui, _) => ui.EventText);
    public static void ApplySubText(this Label? label, ShopItemData? item) => label.Write(item, (ui, package) => SubText(item!, ui, package));

    /// <summary>The sub-text, if there is one, stands on a second line.</summary>
    public static void ApplyNameWithSubText(this Label? label, ShopItemData? item) =>
        label.Write(item, (ui, package) => string.IsNullOrEmpty(ui.SubText) ? ui.Name : $"{ui.Name.Fill()}\n{SubText(item!, ui, package).Fill()}");

    /// <summary>The price, or that it is bought. A package that is paid in another way leaves the label as it is.</summary>
    public static void ApplyBuyButtonText(this Label? label, ShopItemData item)
    {
        if (item.PackageBase is not { } package) return;
        string? text = package.PaymentType switch
        {
            PaymentType.Money or PaymentType.Cash when item.IsSoldOut => "PURCHASE_COMPLETE".UiLocalize(),
            PaymentType.Money => item.SkuDetailRecored?.Price ?? "",
            PaymentType.Cash => "SHOP_BUTTON_PRISMPOINT".UiLocalize($"{package.Cost:N0}"),
            PaymentType.PeakPoint => package.Cost.ToString(),
            PaymentType.Gold => "MAIL_GOLD".UiLocalize($"{package.Cost:N0}"),
            _ => null,
        };
        if (text != null) label?.Text = text;
    }

    public static void ApplyShopCycleRecord(this Label? label, ShopItemData item)
    {
        var (count, limit) = item.UserPackageCycleRecord is { } cycle ? (cycle.Count, cycle.LimitCount) : (0, item.PackageBase?.LimitCount ?? 0);
        label?.Text = $"{count}/{limit}";
    }

    static string SubText(ShopItemData item, ShopUI ui, PackageBase package)
    {
        if (package.LimitType == LimitType.Free) return ui.SubText;
        var (count, limit) = item.Limit is { } cycle ? (cycle.Count, cycle.LimitCount) : (0, package.LimitCount);
        return ui.SubText.Fill(count, limit);
    }

    static void Write(this Label? label, ShopItemData? item, Func<ShopUI, PackageBase, string> text)
    {
        if (item is { ShopUI: { } ui, PackageBase: { } package }) label?.Text = text(ui, package);
    }
}

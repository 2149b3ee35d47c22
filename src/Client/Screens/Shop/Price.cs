using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// So much of a currency or of an item. Whoever asks for it looks first whether the player has it, and else tells her
/// where there is more.
/// </summary>
/// <example><code>
/// var price = Price.Of(casting.Cost[0], casting.GetGachaMainCostValue(10));
/// if (price.IsEnough) Cast();
/// else price.TellShortage();
/// </code></example>
public readonly record struct Price(RewardType Type, int Id, int Amount)
{
    static IWebUI UI => WebRequest2.UI;

    public static Price Create(PackageBase package) => Create(package.PaymentType, package.Cost);

    public static Price Create(PaymentType type, int amount) =>
        new(TableTexts<RewardType>.Parse(TableTexts<PaymentType>.Format(type)), 0, amount);

    public static Price Create(GachaCost cost, int amount) => new(cost.Type, cost.Id, amount);

    /// <summary><see cref="AssetType.MaxAssetType"/> for items, and for what nobody pays with.</summary>
    public AssetType Currency =>
        Type == RewardType.RT_ASSET
            ? ScreenMappers.AssetMapper?.GetAssetBase(Id)?.Type ?? AssetType.MaxAssetType
            : RewardTypeConverter.ToAssetType(Type);

    /// <summary>How much of it the player has.</summary>
    public int Owned =>
        Currency is not AssetType.MaxAssetType and var currency
            ? ScreenMappers.UserStatusMapper?.GetAssetCount(currency) ?? 0
        : Type == RewardType.RT_ITEM ? ScreenMappers.UserItemMapper?.GetItem(Id).Count ?? 0
        : 0;

    public bool IsEnough => Owned >= Amount;

    /// <summary>A message; where the shop sells some, it leads to the right tab.</summary>
    /// <param name="goldKey">The words for too little gold where the player may buy some at once.</param>
    public void ShowShortage(string goldKey = "")
    {
        var (key, tab) = Currency switch
        {
            AssetType.Cash or AssetType.ChargedCash => ("LACK_POINT_PRISMPOINT", ShopTabType.Prism),
            AssetType.Gold when goldKey != "" => (goldKey, ShopTabType.Gold),
            AssetType.Gold => ("NOT_ENOUGH_GOLD", ShopTabType.None),
            AssetType.PeakPoint => ("NOT_ENOUGH_PEAKPOINT", ShopTabType.None),
            AssetType.SocialPoint => ("NOT_ENOUGH_FRIENDSHIPPOINT", ShopTabType.None),
            _ when Type == RewardType.RT_CHARACTER_PIECE => ("NOT_ENOUGH_CHARACTER_PIECE", ShopTabType.None),
            _ when IsSuperTicket => ("NOT_ENOUGH_SUPERTICKET", ShopTabType.Special),
            _ => ("NOT_ENOUGH_ITEM", ShopTabType.None),
        };
        if (tab == ShopTabType.None)
            UI.ShowMessage(key);
        else
            UI.ShowChoice(key, () => GoToShop(tab));
    }

    /// <summary>Who stands in the shop already only has to look at another tab.</summary>
    public static void GoToShop(ShopTabType tab)
    {
        if ((SceneManager.GetCurrentScene() as ShopScene)?.GetSceneConfigComponent<ShopSceneConfigN>() is { } shop)
        {
            shop.ScenePopupTrack.CloseAll();
            shop.OnClickSetTab(tab);
        }
        else
            UI.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: tab);
    }

    bool IsSuperTicket =>
        Type == RewardType.RT_ITEM
        && ScreenMappers.ItemMapper?.GetItem(Id) is { Type: ItemType.IMT_TICKET, SubType: ItemSubType.IST_SUPER };
}

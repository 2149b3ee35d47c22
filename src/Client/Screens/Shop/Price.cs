using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// An amount of a currency or an item that something costs. Check <see cref="IsEnough"/> before you send the request,
/// and call <see cref="ShowShortage"/> if the player doesn't have enough.
/// </summary>
/// <example><code>
/// var price = Price.Create(casting.Cost[0], casting.GetGachaMainCostValue(10));
/// if (price.IsEnough) Cast();
/// else price.ShowShortage();
/// </code></example>
public readonly record struct Price(RewardType Type, int Id, int Amount)
{
    static IWebUI UI => WebRequest2.UI;

    public static Price Create(PackageBase package) => Create(package.PaymentType, package.Cost);

    public static Price Create(PaymentType type, int amount) =>
        new(TableTexts<RewardType>.Parse(TableTexts<PaymentType>.Format(type)), 0, amount);

    public static Price Create(GachaCost cost, int amount) => new(cost.Type, cost.Id, amount);

    /// <summary>
    /// The currency, or <see cref="AssetType.MaxAssetType"/> for items and for everything else that is not a currency.
    /// </summary>
    public AssetType Currency =>
        Type == RewardType.RT_ASSET
            ? ScreenMappers.AssetMapper?.GetAssetBase(Id)?.Type ?? AssetType.MaxAssetType
            : RewardTypeConverter.ToAssetType(Type);

    /// <summary>The amount that the player owns.</summary>
    public int Owned
    {
        get
        {
            var currency = Currency;
            if (currency != AssetType.MaxAssetType)
                return ScreenMappers.UserStatusMapper?.GetAssetCount(currency) ?? 0;
            return Type == RewardType.RT_ITEM ? ScreenMappers.UserItemMapper?.GetItem(Id).Count ?? 0 : 0;
        }
    }

    public bool IsEnough => Owned >= Amount;

    /// <summary>
    /// Tells the player that they don't have enough. If the shop sells more, the message offers to open it.
    /// </summary>
    /// <param name="goldKey">
    /// The key of the message for too little gold, which offers to open the shop. If it is empty, a message without
    /// this offer appears.
    /// </param>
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

    /// <summary>
    /// Opens the shop with a tab. If the shop is already open, this closes its popups and selects the tab.
    /// </summary>
    public static void GoToShop(ShopTabType tab)
    {
        var openShop = SceneManager.GetCurrentScene() as ShopScene;
        if (openShop?.GetSceneConfigComponent<ShopSceneConfigN>() is { } shop)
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

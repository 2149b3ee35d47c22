using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The goods on each of its tabs. Packages show what is in them before they are bought.</summary>
public sealed partial class ShopSceneConfigN : ShopConfig
{
    SceneHostDynamicSlot<ShopItemData, ShopItemSlotN>.Grid grid = null!;
    ShopTabType currentTabType;

    ShopSceneInitData Data => (ShopSceneInitData)SceneVL2!.InitData!;
    IUserShopMapper Shops => Data.Player.ShopManager;

    public override void OnAwake()
    {
        base.OnAwake();
        grid = new(CreateShopItemSlot, static slot => slot.Object.Destroy());
    }

    public override void OnStart()
    {
        base.OnStart();
        ShowTabs();
        SetTab(Data.InitialTab);
        tabs.Changed.Add(() => OnClickSetTab(shelves[tabs.Chosen].Tab));
        Data.Player.CharacterManager.CheckTrainingComplete(true);
        Data.Player.TourManager.CheckTourComplete(true);
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_SHOP);
    }

    public void OnClickSetTab(ShopTabType tab)
    {
        if (tab != currentTabType)
            SetTab(tab);
    }

    /// <summary>Whoever comes back finds the tab where she was.</summary>
    public void SetTab(ShopTabType type)
    {
        currentTabType = Data.InitialTab = type;
        if (Array.FindIndex(shelves, shelf => shelf.Tab == type) is >= 0 and var place)
            tabs.Chosen = place;
        List<ShopItemData> offers = [.. Offers(type)];
        grid.ApplyList(offers);
        empty.Object.Active = offers.Count == 0;
        shelf.Reset();
    }

    protected override void ShowPrices() => grid.ForEach(slot => slot.ShowPrice(Shops));

    /// <summary>Only what is on sale now, in the order of the shop.</summary>
    IEnumerable<ShopItemData> Offers(ShopTabType type)
    {
        var known = Shops
            .CreateShopItemDataList(type)
            .ToLookup(static item => item is { PackageBase: not null, ProductBaseList.Count: > 0 });
        if (known[false].Any())
            Debug.LogWarning(
                $"These packages hold nothing: {string.Join(", ", known[false].Select(static item => item.ShopUI!.PackageId))}"
            );
        return known[true]
            .Where(static item =>
                item.PackageCycleBase is not { IsOpen: false }
                && !(PurchaseProcess.IsIosPurchaseBlock && item.PackageBase!.PaymentType == PaymentType.Money)
            )
            .OrderBy(static item => item.ShopUI!.Sequence);
    }

    /// <summary>The server says which there are, and this shop in which order they stand.</summary>
    void ShowTabs()
    {
        var open = Shops.GetUserShopCategoryList().Select(static category => category.ShopTabType).ToList();
        var strange = open.Where(
                (tab, i) => tab is < ShopTabType.Prism or > ShopTabType.Special || open.IndexOf(tab) != i
            )
            .ToList();
        if (strange.Count > 0)
            Debug.LogWarning($"The server names tabs that are unknown, or there already: {string.Join(", ", strange)}");
        for (int i = 0; i < shelves.Length; i++)
            tabs[i].Object.Active =
                open.Contains(shelves[i].Tab)
                && !(PurchaseProcess.IsIosPurchaseBlock && shelves[i].Tab is ShopTabType.Prism or ShopTabType.Special);
    }

    ShopItemSlotN CreateShopItemSlot(ShopItemData data)
    {
        var slot = new ShopItemSlotN { OnClickBuyItemCallback = (_, item) => OnClickBuyItemOnShopSlot(item) };
        slot.SetData(data);
        shelf.Add(slot);
        return slot;
    }

    void OnClickBuyItemOnShopSlot(ShopItemData item)
    {
        var checkout = new Checkout(item) { Finished = _ => ShowIfOpen() };
        if (item.Tab != ShopTabType.Package)
            checkout.Begin();
        else if (checkout.CanBegin())
            WebRequest2.Front.OpenPopup(
                nameof(MultiPackagePopup),
                new MultiPackagePopupParam { PackageIdList = [item.PackageBase!.PackageId] },
                ShowIfOpen
            );
    }

    /// <summary>Paid orders may come when the player is somewhere else.</summary>
    void ShowIfOpen()
    {
        if (Alive)
            ShowPrices();
    }

    static void OnClickTerm() => Machine.Device.Open(Terms);
}

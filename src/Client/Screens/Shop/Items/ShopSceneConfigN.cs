using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the offers of each tab. Packages open a popup with their contents before the player buys them.
/// </summary>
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
        tabs.Changed.Add(() => OnClickSetTab(tabTypes[tabs.SelectedIndex].Tab));
        Data.Player.CharacterManager.CheckTrainingComplete(showToast: true);
        Data.Player.TourManager.CheckTourComplete(showToast: true);
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_SHOP);
    }

    public void OnClickSetTab(ShopTabType tab)
    {
        if (tab != currentTabType)
            SetTab(tab);
    }

    /// <summary>
    /// Selects a tab and shows its offers. The init data stores the tab for when the player returns to the scene.
    /// </summary>
    public void SetTab(ShopTabType type)
    {
        currentTabType = Data.InitialTab = type;
        if (Array.FindIndex(tabTypes, entry => entry.Tab == type) is >= 0 and var index)
            tabs.SelectedIndex = index;
        List<ShopItemData> offers = [.. GetOffers(type)];
        grid.ApplyList(offers);
        emptyLabel.Object.Active = offers.Count == 0;
        carousel.Reset();
    }

    protected override void ShowPrices() => grid.ForEach(slot => slot.ShowPrice(Shops));

    /// <summary>Returns the offers of a tab that are on sale now, in the order of the tables.</summary>
    IEnumerable<ShopItemData> GetOffers(ShopTabType type)
    {
        var offersByValidity = Shops
            .CreateShopItemDataList(type)
            .ToLookup(static item => item is { PackageBase: not null, ProductBaseList.Count: > 0 });
        if (offersByValidity[false].Any())
        {
            var emptyIds = offersByValidity[false].Select(static item => item.ShopUI!.PackageId);
            Debug.LogWarning(
                $"The shop leaves out packages that are unknown or have no products. Complete them in the tables: {string.Join(", ", emptyIds)}"
            );
        }
        return offersByValidity[true].Where(IsOnSale).OrderBy(static item => item.ShopUI!.Sequence);
    }

    static bool IsOnSale(ShopItemData item)
    {
        bool isBlocked = PurchaseProcess.IsIosPurchaseBlock && item.PackageBase!.PaymentType == PaymentType.Money;
        return !isBlocked && item.PackageCycleBase is not { IsOpen: false };
    }

    /// <summary>Shows the tabs that the server has opened, and hides the others.</summary>
    void ShowTabs()
    {
        var openTabs = Shops.GetUserShopCategoryList().Select(static category => category.ShopTabType).ToList();
        var invalidTabs = openTabs
            .Where(
                (tab, index) => tab is < ShopTabType.Prism or > ShopTabType.Special || openTabs.IndexOf(tab) != index
            )
            .ToList();
        if (invalidTabs.Count > 0)
            Debug.LogWarning(
                $"The shop ignores unknown or repeated tabs in the reply of the server: {string.Join(", ", invalidTabs)}"
            );
        for (int i = 0; i < tabTypes.Length; i++)
        {
            var tab = tabTypes[i].Tab;
            bool isBlocked = PurchaseProcess.IsIosPurchaseBlock && tab is ShopTabType.Prism or ShopTabType.Special;
            tabs[i].Object.Active = openTabs.Contains(tab) && !isBlocked;
        }
    }

    ShopItemSlotN CreateShopItemSlot(ShopItemData data)
    {
        var slot = new ShopItemSlotN { OnClickBuyItemCallback = (_, item) => OnClickBuyItemOnShopSlot(item) };
        slot.SetData(data);
        carousel.Add(slot);
        return slot;
    }

    void OnClickBuyItemOnShopSlot(ShopItemData item)
    {
        var checkout = new Checkout(item) { Finished = _ => UpdatePricesIfOpen() };
        if (item.Tab != ShopTabType.Package)
            checkout.Begin();
        else if (checkout.CanBegin())
            WebRequest2.UI.OpenPopup(
                nameof(MultiPackagePopup),
                new MultiPackagePopupParam { PackageIdList = [item.PackageBase!.PackageId] },
                UpdatePricesIfOpen
            );
    }

    /// <summary>
    /// Updates the prices, unless the player has left the shop: purchases for real money can take a while.
    /// </summary>
    void UpdatePricesIfOpen()
    {
        if (IsAlive)
            ShowPrices();
    }

    static void OnClickTerm() => Platform.Device.OpenUrl(TermsUrl);
}

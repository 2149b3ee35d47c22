/*
 * Turns a list of package IDs into cards that the player can buy from. The loading block looks up
 * the offers, OnInitialize creates the cards, Build puts their window into the popup and OnOpen
 * starts updating the prices. A card reports a click on its buy button to OnClickPurchaseButton,
 * which starts a checkout and updates all cards when it finishes.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows one or more packages with their contents, and sells them.</summary>
[LoadingBlockDefinition(typeof(MultiPackagePopupLoadingBlock))]
public sealed class MultiPackagePopup : DataPopup
{
    readonly Column window = new();
    PackageSlot[] slots = [];

    MultiPackagePopupInitData Data => (MultiPackagePopupInitData)InitData!;

    /// <summary>Creates a card for each package. If there are several, the player can turn them like pages.</summary>
    public override void OnInitialize()
    {
        slots = [.. Data.Items.Select(item => new PackageSlot(item, OnClickPurchaseButton, Close))];
        if (slots is [var singleSlot])
            window.With(singleSlot);
        else if (slots.Length > 1)
            window.With(
                new PageView(
                    PackageSlot.CardWidth + 2 * CardCarousel.ShadowMargin,
                    PackageSlot.CardHeight + 2 * CardCarousel.ShadowMargin,
                    [.. slots.Select(static slot => slot.CreatePage())]
                )
            );
    }

    protected override void Build() => SetContent(window);

    protected override void OnOpen()
    {
        // Happens when none of the requested packages was found. It returns before the opening
        // sound and the price updates, as there is no card to show.
        if (slots.Length == 0)
        {
            Close();
            return;
        }
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        // Keeps the prices current while the popup is open, for example when a sale starts or
        // ends.
        Run(ShopConfig.RunEverySecond(ShowPrices));
    }

    protected override void OnClose() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Cancel);

    /// <summary>Buys a package. Prices in gold need no confirmation, because the button shows them.</summary>
    void OnClickPurchaseButton(ShopItemData item) =>
        new Checkout(item)
        {
            NeedsConfirmation = item.PackageBase!.PaymentType != PaymentType.Gold,
            GoldMessageKey = "",
            Finished = _ =>
            {
                // The player may have closed the popup before the checkout finishes.
                if (IsAlive)
                    ShowPrices();
            },
        }.Begin();

    void ShowPrices()
    {
        foreach (var slot in slots)
            slot.ShowPrice(InitData!.Player.ShopManager);
    }
}

public sealed class MultiPackagePopupInitData : PopupInitData
{
    /// <summary>The offers, without the packages that no table contains.</summary>
    public IReadOnlyList<ShopItemData> Items { get; init; } = [];
}

public sealed class MultiPackagePopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var packageIds = ((MultiPackagePopupParam)param!).PackageIdList;
        foreach (int id in packageIds)
            Debug.Log($"Loaded package id : {id}");
        // CreateShopItemData returns null for a package that no table contains, and OfType drops
        // those nulls. If one of two IDs is unknown, one offer remains and OnInitialize shows a
        // single card without pages.
        return new MultiPackagePopupInitData
        {
            Items = [.. packageIds.Select(userDataManager.ShopManager.CreateShopItemData).OfType<ShopItemData>()],
        };
    }
}

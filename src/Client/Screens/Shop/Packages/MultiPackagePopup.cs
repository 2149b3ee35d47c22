using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows packages with all that is in them, one after another, and sells them.</summary>
[LoadingBlockDefinition(typeof(MultiPackagePopupLoadingBlock))]
public sealed class MultiPackagePopup : DataPopup
{
    readonly Column window = new();
    PackageSlot[] slots = [];

    MultiPackagePopupInitData Offer => (MultiPackagePopupInitData)InitData!;

    /// <summary>Several stand on pages; a single one needs none.</summary>
    public override void OnInitialize()
    {
        slots = [.. Offer.Items.Select(item => new PackageSlot(item, OnClickPurchaseButton, Close))];
        if (slots is [var only])
            window.With(only);
        else if (slots.Length > 1)
            window.With(
                new PageView(
                    PackageSlot.CardWidth + 2 * Shelf.Edge,
                    PackageSlot.CardHeight + 2 * Shelf.Edge,
                    [.. slots.Select(static slot => slot.Framed())]
                )
            );
    }

    protected override void Build() => Dress(window);

    protected override void OnOpen()
    {
        if (slots.Length == 0)
        {
            Close();
            return;
        }
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        Run(ShopConfig.Watch(ShowPrices));
    }

    protected override void OnClose() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Cancel);

    /// <summary>Gold is spent at once: the price stands on the button.</summary>
    void OnClickPurchaseButton(ShopItemData item) =>
        new Checkout(item)
        {
            Asks = item.PackageBase!.PaymentType != PaymentType.Gold,
            GoldKey = "",
            Finished = _ =>
            {
                if (Alive)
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
    /// <summary>Packages that the tables don't know are left out.</summary>
    public IReadOnlyList<ShopItemData> Items { get; init; } = [];
}

public sealed class MultiPackagePopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var packages = ((MultiPackagePopupParam)param!).PackageIdList;
        foreach (int package in packages)
            Debug.Log($"Loaded package id : {package}");
        return new MultiPackagePopupInitData
        {
            Items = [.. packages.Select(userDataManager.ShopManager.CreateShopItemData).OfType<ShopItemData>()],
        };
    }
}

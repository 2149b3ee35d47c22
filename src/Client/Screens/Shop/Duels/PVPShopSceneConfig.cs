/*
 * Fills a carousel with a card for each offer of the Pvp tab and starts a checkout when a card is
 * clicked. OnAwake creates the grid that OnStart fills, so OnAwake has to run first. The grid
 * makes its cards through CreateSlot, which also puts them into the carousel. When a checkout
 * finishes, ShowPrices lets each card update its offer and then redraw its price and dark cover.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows all packages that cost Peak Points, and how often the player has bought each of them.</summary>
public sealed class PVPShopSceneConfig : ShopConfig
{
    readonly CardCarousel carousel = new(ShopCard.CardHeight);
    SceneHostDynamicSlot<ShopItemData, PVPShopItemSlot>.Grid grid = null!;

    VL2UserManager Player => SceneVL2!.InitData!.Player;

    public override void OnAwake()
    {
        base.OnAwake();
        grid = new(CreateSlot, static slot => slot.Object.Destroy());
    }

    public override void OnStart()
    {
        base.OnStart();
        // Offers without a package are dropped here because OnClickItem reads PackageBase without
        // a null check.
        grid.ApplyList(
            Player
                .ShopManager.CreateShopItemDataList(ShopTabType.Pvp)
                .Where(static item => item.PackageBase != null)
                .OrderBy(static item => item.ShopUI!.Sequence)
        );
        carousel.Reset();
    }

    protected override void Build()
    {
        Object.With(
            new NightSky(),
            SceneBackground("Stage/Gold"),
            carousel.Anchored(left: Theme.Margin - CardCarousel.ShadowMargin, right: 0, screenTop: 220),
            new TopFrameComponent("SCENE_PVPSHOP", TopBarItem.PeakPoint, TopBarItem.Gold, TopBarItem.Prism)
        );
    }

    protected override void ShowPrices() => grid.ForEach(slot => slot.ShowPrice(Player.ShopManager));

    PVPShopItemSlot CreateSlot(ShopItemData data)
    {
        var slot = new PVPShopItemSlot();
        slot.SetData(data, (_, item) => OnClickItem(item));
        carousel.Add(slot);
        return slot;
    }

    void OnClickItem(ShopItemData item)
    {
        Debug.Log($"Clicked Item {item.PackageBase!.PackageId}");
        new Checkout(item)
        {
            LimitMessageKey = "OVER_PURCHASE_LIMIT",
            RewardTrack = ScenePopupTrack,
            Finished = _ =>
            {
                // The checkout may finish after the player has left the scene, so the cards are
                // updated only while it is alive.
                if (IsAlive)
                    ShowPrices();
            },
        }.Begin();
    }
}

/// <summary>Card of a package that costs Peak Points. It is dark once the player has reached the limit.</summary>
public sealed class PVPShopItemSlot : SceneHostDynamicSlot<ShopItemData, PVPShopItemSlot>
{
    readonly PackageContents contents = new(ShopCard.CardWidth - 2 * Theme.ListGap);
    readonly Label itemCount = Text("", Theme.FontSizes.Title, Theme.TextColors.Pink);
    /// <summary>
    /// Darkens the card while CanBuyPackage is false. It takes no touches itself, so a click on a
    /// dark card still reaches OnClick and the checkout handles the limit.
    /// </summary>
    readonly Widget CycleBlockObj = new Shape(
        ShopCard.CardWidth,
        ShopCard.CardHeight,
        Theme.Popups.OverlayColor,
        Theme.Popups.Radius
    )
    {
        IsTouchable = false,
    };
    readonly ShopCard card;

    public PVPShopItemSlot()
    {
        card = new(Row(Theme.ListGap, contents, itemCount));
        card.Button.Clicked.Add(OnClick);
        card.Button.Payment.AmountFormat = "D"; // The text of the confirmation has no thousands separators either.
        Object.Add<Widget>().Sized(card.Width, card.Height).With(card.OnClick(OnClick), CycleBlockObj);
    }

    public override void OnSetData(ShopItemData data)
    {
        card.Show(data);
        contents.Show(data);
        // Only the first product counts. A GoodsValue of 1200 gives "x1,200" where commas separate
        // thousands, while a value of 1 or an empty list gives no text, which hides the label.
        itemCount.Text = data.ProductBaseList is [{ GoodsValue: > 1 and var count }, ..] ? $"x{count:N0}" : "";
        itemCount.Object.Active = itemCount.Text != "";
        CycleBlockObj.Object.Active = !data.CanBuyPackage();
    }

    public void ShowPrice(IUserShopMapper shops)
    {
        // This has to come first, because the price and the cover are both read from the data that
        // it updates.
        shops.AssignShopItemDataRecored(GetData());
        card.ShowPrice(GetData());
        CycleBlockObj.Object.Active = !GetData().CanBuyPackage();
    }
}

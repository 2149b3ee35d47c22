/*
 * Draws one package as a card with its contents, price, purchase count and picture. The
 * constructor builds the card from the offer and the tables, and shows the first price. Started
 * then requests the picture from the server. For later updates, the popup calls ShowPrice with the
 * player's shop data, which refreshes the offer before the card is redrawn.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Wide card of a package, with an image at the top and the contents and the price below it.</summary>
public sealed class PackageSlot : Widget
{
    public const float CardWidth = 1000;
    public const float CardHeight = 836;

    const float ImageHeight = 520;
    const float SideMargin = 44;
    const float ButtonWidth = 360;
    const float NameSize = 40;
    const float IconSize = 260;

    static readonly Gradient placeholder = new(160, (0, Theme.Rgb(0xffd75e)), (1, Theme.Rgb(0xff7f4d)));

    readonly ShopItemData item;
    readonly Image image = new()
    {
        Width = CardWidth,
        Height = ImageHeight,
        Radius = Theme.Popups.Radius,
        RoundedCorners = Corners.Top,
    };
    readonly Label cycleLabel = Text("", Theme.FontSizes.Small, Theme.SecondaryTextColor);
    readonly BuyButton buyButton = new(ButtonWidth);
    /// <summary>
    /// Null until the download succeeds. The card owns this texture and disposes of it in
    /// Destroyed.
    /// </summary>
    Texture? downloadedTexture;

    /// <summary>
    /// The item must have a PackageBase, because the constructor, Started and ShowPrice read it
    /// without a null check. The card passes the item to buyAction when the player clicks the buy
    /// button, and leaves the checkout to the caller.
    /// </summary>
    public PackageSlot(ShopItemData item, Action<ShopItemData> buyAction, Action closed)
    {
        this.item = item;
        SetSize(CardWidth, CardHeight);
        var contents = VL2Util
            .Tables.ShopManager.GetPackageUIList()
            .Where(packageItem => packageItem.PackageId == item.PackageBase!.PackageId)
            .ToList();
        var itemRow = new Row { Gap = Theme.ListGap };
        foreach (var packageItem in contents)
        {
            var slot = new PackageItemSlot();
            slot.SetData(packageItem);
            itemRow.With(slot);
        }
        // The icon is visible until the image has been downloaded.
        var icon = new Image { Width = IconSize, Height = IconSize };
        // The first content stands for the whole package. If the tables list none, only the
        // gradient is visible behind the picture.
        if (contents is [var first, ..])
            icon.ApplySprite($"Atlases/{first.AtlasName}", first.SpriteName);
        // Positions set with At count from the center of the card. Moving the image area up by
        // (836 - 520) / 2 = 158 puts its top edge at 158 + 260 = 418, which is the top edge of the
        // card.
        this.With(
            new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] },
            new Shape(CardWidth, ImageHeight, placeholder, Theme.Popups.Radius) { RoundedCorners = Corners.Top }
                .WithGlow()
                .With(icon, image)
                .At(0, (CardHeight - ImageHeight) / 2),
            Column(
                    4,
                    Text(item.ShopUI?.Name ?? item.PackageBase!.Name, NameSize),
                    Text(item.ShopUI?.SubName ?? "", Theme.FontSizes.Small, Theme.SecondaryTextColor)
                )
                .AlignStart()
                .AnchoredInParent(left: SideMargin, top: ImageHeight + 28),
            itemRow.AnchoredInParent(left: SideMargin, bottom: SideMargin),
            Column(Theme.ListGap, cycleLabel, buyButton.OnClick(() => buyAction(item)))
                .AnchoredInParent(right: SideMargin, bottom: SideMargin + 8)
        );
        CloseButton(this).OnClick(closed);
        ShowPrice();
    }

    /// <summary>Returns a page that contains the card, with space for its shadow.</summary>
    public Widget CreatePage() =>
        new Widget()
            .Sized(CardWidth + 2 * CardCarousel.ShadowMargin, CardHeight + 2 * CardCarousel.ShadowMargin)
            .With(this);

    public void ShowPrice(IUserShopMapper shops)
    {
        shops.AssignShopItemDataRecored(item);
        ShowPrice();
    }

    protected override void Started()
    {
        // Without a valid server address or a download manager, the card simply keeps its gradient
        // and icon.
        if (!Uri.TryCreate(ClientAuthInfo.Instance.URL, UriKind.Absolute, out var server))
            return;
        if (DownloadManager.Inst is not { } downloads)
            return;
        // The leading slash makes the path start at the root of the host, so a path within the
        // server's URL is dropped. Package 401 requests package_401.jpg.
        downloads.LoadTextureFromUrl(
            new Uri(server, $"/images/common/shop/package_{item.PackageBase!.PackageId}.jpg").AbsoluteUri,
            loaded =>
            {
                // If the card is destroyed during the download, Destroyed has found no texture to
                // dispose of, so the late one has to be released here.
                if (!IsAlive)
                {
                    loaded.Dispose();
                    return;
                }
                downloadedTexture = loaded;
                image.Texture = loaded;
            }
        );
    }

    protected override void Destroyed() => downloadedTexture?.Dispose();

    /// <summary>
    /// Shows purchases against the limit. A Limit record supplies both numbers, for example "(1 /
    /// 3)". Without one, the count stays 0 and the package's own LimitCount is used, giving "(0 /
    /// 3)". Packages with LimitType.DayLeft and no record keep a limit of 0, which hides the label.
    /// </summary>
    void ShowPrice()
    {
        int count = 0;
        int limit = 0;
        if (item.Limit is { } cycle)
        {
            count = cycle.CurrentCount;
            limit = cycle.LimitCount;
        }
        else if (item.PackageBase!.LimitType != LimitType.DayLeft)
            limit = item.PackageBase.LimitCount;
        cycleLabel.Text = limit > 0 ? $"({count} / {limit})" : "";
        cycleLabel.Object.Active = limit > 0;
        buyButton.Show(item);
    }
}

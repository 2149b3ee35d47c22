using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A package as a wide card: its picture on top, below all that is in it, and the price.</summary>
public sealed class PackageSlot : Widget
{
    public const float CardWidth = 1000;
    public const float CardHeight = 836;

    const float PictureHeight = 520;
    const float Side = 44;
    const float ButtonWidth = 360;
    const float NameSize = 40;
    const float IconSize = 260;

    static readonly Gradient placeholder = new(160, (0, Theme.Rgb(0xffd75e)), (1, Theme.Rgb(0xff7f4d)));

    readonly ShopItemData item;
    readonly Image texture = new()
    {
        Width = CardWidth,
        Height = PictureHeight,
        Radius = Theme.Popups.Radius,
        Rounded = Corners.Top,
    };
    readonly Label cycleLabel = Text("", Theme.Text.Small, Theme.SoftInk);
    readonly BuyButton buyButton = new(ButtonWidth);
    Picture? downloaded;

    public PackageSlot(ShopItemData item, Action<ShopItemData> buyAction, Action closed)
    {
        this.item = item;
        SetSize(CardWidth, CardHeight);
        var lines = VL2Util
            .Tables.ShopManager.GetPackageUIList()
            .Where(line => line.PackageId == item.PackageBase!.PackageId)
            .ToList();
        var gifts = new Row { Gap = Theme.ListGap };
        foreach (var line in lines)
        {
            var gift = new PackageItemSlot();
            gift.SetData(line);
            gifts.With(gift);
        }
        // The icon stands there until the picture comes.
        var icon = new Image { Width = IconSize, Height = IconSize };
        if (lines is [var first, ..])
            icon.ApplySprite($"Atlases/{first.AtlasName}", first.SpriteName);
        this.With(
            new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] },
            new Shape(CardWidth, PictureHeight, placeholder, Theme.Popups.Radius) { Rounded = Corners.Top }
                .Lit()
                .With(icon, texture)
                .At(0, (CardHeight - PictureHeight) / 2),
            Column(
                    4,
                    Text(item.ShopUI?.Name ?? item.PackageBase!.Name, NameSize),
                    Text(item.ShopUI?.SubName ?? "", Theme.Text.Small, Theme.SoftInk)
                )
                .AlignStart()
                .Inside(left: Side, top: PictureHeight + 28),
            gifts.Inside(left: Side, bottom: Side),
            Column(Theme.ListGap, cycleLabel, buyButton.Then(() => buyAction(item)))
                .Inside(right: Side, bottom: Side + 8)
        );
        CloseButton(this).Then(closed);
        ShowPrice();
    }

    /// <summary>With room for its shadow, as a page.</summary>
    public Widget Framed() => new Widget().Sized(CardWidth + 2 * Shelf.Edge, CardHeight + 2 * Shelf.Edge).With(this);

    public void ShowPrice(IUserShopMapper shops)
    {
        shops.AssignShopItemDataRecored(item);
        ShowPrice();
    }

    protected override void Started()
    {
        if (
            !Uri.TryCreate(ClientAuthInfo.Instance.URL, UriKind.Absolute, out var server)
            || DownloadManager.Inst is not { } downloads
        )
            return;
        downloads.LoadTextureFromUrl(
            new Uri(server, $"/images/common/shop/package_{item.PackageBase!.PackageId}.jpg").AbsoluteUri,
            picture =>
            {
                if (Alive)
                    texture.Picture = downloaded = picture;
                else
                    picture.Dispose();
            }
        );
    }

    protected override void Destroyed() => downloaded?.Dispose();

    void ShowPrice()
    {
        var (count, limit) = item.Limit is { } cycle
            ? (cycle.Count, cycle.LimitCount)
            : (0, item.PackageBase!.LimitType == LimitType.DayLeft ? 0 : item.PackageBase.LimitCount);
        cycleLabel.Text = limit > 0 ? $"({count} / {limit})" : "";
        cycleLabel.Object.Active = limit > 0;
        buyButton.Show(item);
    }
}

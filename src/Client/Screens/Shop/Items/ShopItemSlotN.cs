using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>An offer of the shop, with what is in it.</summary>
public sealed class ShopItemSlotN : SceneHostDynamicSlot<ShopItemData, ShopItemSlotN>
{
    const float Gap = 14;
    const float RowWidth = ShopCard.CardWidth - 2 * Gap;

    readonly Row gifts = new() { Gap = Gap };
    readonly Widget giftRow = new Widget().Sized(RowWidth, PackageItemSlot.Size);
    readonly ShopCard card;
    readonly SceneHostDynamicSlot<PackageUI, PackageItemSlot>.Grid gridItems;

    public ShopItemSlotN()
    {
        gridItems = new(CreateItemSlot, static slot => slot.Object.Destroy());
        card = new(
            giftRow.With(
                new ScrollView
                {
                    Size = new(RowWidth, PackageItemSlot.Size),
                    Axes = Axes.X,
                    Start = Pivot.Center,
                }.With(gifts)
            )
        );
        card.Button.Clicked.Add(() => OnClickBuyItemCallback?.Invoke(this, GetData()));
        Object.Add<Widget>().Sized(card.Width, card.Height).With(card);
    }

    public Action<ShopItemSlotN, ShopItemData>? OnClickBuyItemCallback { get; set; }

    public override void OnSetData(ShopItemData data)
    {
        card.Show(data);
        gridItems.ApplyList(
            VL2Util.Tables.ShopManager.GetPackageUIList().Where(line => line.PackageId == data.PackageBase?.PackageId)
        );
        giftRow.Object.Active = gridItems.Count() > 0;
    }

    /// <summary>What was bought meanwhile counts, and so does the time.</summary>
    public void ShowPrice(IUserShopMapper shops)
    {
        shops.AssignShopItemDataRecored(GetData());
        card.ShowPrice(GetData());
    }

    PackageItemSlot CreateItemSlot(PackageUI line)
    {
        var slot = new PackageItemSlot();
        slot.SetData(line);
        gifts.With(slot);
        return slot;
    }
}

/// <summary>One of the things in a package.</summary>
public sealed class PackageItemSlot : SceneHostDynamicSlot<PackageUI, PackageItemSlot>
{
    public const float Size = 92;

    readonly Image ItemIcon = new() { Width = Theme.Marks.GiftIcon, Height = Theme.Marks.GiftIcon };
    readonly Label ItemValue = Text("", Theme.Text.Chip);

    public PackageItemSlot()
    {
        var gift = new Shape(Theme.Marks.Gift, Theme.Marks.Gift, Theme.Box, Theme.Marks.GiftRadius).With(
            ItemIcon.At(0, Theme.Marks.GiftPictureUp),
            ItemValue.At(0, -Theme.Marks.GiftCountDown)
        );
        gift.Object.Scale = new(Size / Theme.Marks.Gift);
        Object.Add<Widget>().Sized(Size, Size).With(gift);
    }

    public override void OnSetData(PackageUI data)
    {
        ItemIcon.ApplySprite($"Atlases/{data.AtlasName}", data.SpriteName);
        ItemValue.Text = data.Value;
    }
}

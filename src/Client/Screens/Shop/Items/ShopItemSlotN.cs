using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Card of an offer, with the contents of its package.</summary>
public sealed class ShopItemSlotN : SceneHostDynamicSlot<ShopItemData, ShopItemSlotN>
{
    const float Gap = 14;
    const float RowWidth = ShopCard.CardWidth - 2 * Gap;

    readonly Row items = new() { Gap = Gap };
    readonly Widget itemArea = new Widget().Sized(RowWidth, PackageItemSlot.Size);
    readonly ShopCard card;
    readonly SceneHostDynamicSlot<PackageUI, PackageItemSlot>.Grid gridItems;

    public ShopItemSlotN()
    {
        gridItems = new(CreateItemSlot, static slot => slot.Object.Destroy());
        var scrollView = new ScrollView
        {
            Size = new(RowWidth, PackageItemSlot.Size),
            Axes = Axes.X,
            Start = Pivot.Center,
        }.With(items);
        card = new(itemArea.With(scrollView));
        card.Button.Clicked.Add(() => OnClickBuyItemCallback?.Invoke(this, GetData()));
        Object.Add<Widget>().Sized(card.Width, card.Height).With(card);
    }

    public Action<ShopItemSlotN, ShopItemData>? OnClickBuyItemCallback { get; set; }

    public override void OnSetData(ShopItemData data)
    {
        card.Show(data);
        gridItems.ApplyList(
            VL2Util.Tables.ShopManager.GetPackageUIList().Where(item => item.PackageId == data.PackageBase?.PackageId)
        );
        itemArea.Object.Active = gridItems.Count() > 0;
    }

    /// <summary>Updates the price and the button after purchases and when a sale starts or ends.</summary>
    public void ShowPrice(IUserShopMapper shops)
    {
        shops.AssignShopItemDataRecored(GetData());
        card.ShowPrice(GetData());
    }

    PackageItemSlot CreateItemSlot(PackageUI item)
    {
        var slot = new PackageItemSlot();
        slot.SetData(item);
        items.With(slot);
        return slot;
    }
}

/// <summary>Icon and amount of one item in a package.</summary>
public sealed class PackageItemSlot : SceneHostDynamicSlot<PackageUI, PackageItemSlot>
{
    public const float Size = 92;

    readonly Image ItemIcon = new()
    {
        Width = Theme.BadgeStyles.RewardIconSize,
        Height = Theme.BadgeStyles.RewardIconSize,
    };
    readonly Label ItemValue = Text("", Theme.FontSizes.Chip);

    public PackageItemSlot()
    {
        var tile = new Shape(
            Theme.BadgeStyles.RewardSize,
            Theme.BadgeStyles.RewardSize,
            Theme.BoxColor,
            Theme.BadgeStyles.RewardRadius
        ).With(
            ItemIcon.At(0, Theme.BadgeStyles.RewardImageOffsetY),
            ItemValue.At(0, -Theme.BadgeStyles.RewardCountOffsetY)
        );
        tile.Object.Scale = new(Size / Theme.BadgeStyles.RewardSize);
        Object.Add<Widget>().Sized(Size, Size).With(tile);
    }

    public override void OnSetData(PackageUI data)
    {
        ItemIcon.ApplySprite($"Atlases/{data.AtlasName}", data.SpriteName);
        ItemValue.Text = data.Value;
    }
}

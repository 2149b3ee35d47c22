using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Card of an offer, with the contents of its package.</summary>
public sealed class ShopItemSlotN : SceneHostDynamicSlot<ShopItemData, ShopItemSlotN>
{
    readonly PackageContents contents = new(ShopCard.CardWidth - 2 * Theme.ListGap);
    readonly ShopCard card;

    public ShopItemSlotN()
    {
        card = new(contents);
        card.Button.Clicked.Add(() => OnClickBuyItemCallback?.Invoke(this, GetData()));
        Object.Add<Widget>().Sized(card.Width, card.Height).With(card);
    }

    public Action<ShopItemSlotN, ShopItemData>? OnClickBuyItemCallback { get; set; }

    public override void OnSetData(ShopItemData data)
    {
        card.Show(data);
        contents.Show(data);
    }

    /// <summary>Updates the price and the button after purchases and when a sale starts or ends.</summary>
    public void ShowPrice(IUserShopMapper shops)
    {
        shops.AssignShopItemDataRecored(GetData());
        card.ShowPrice(GetData());
    }
}

/// <summary>Icon of one item in a package and, if the tables have it, the amount.</summary>
public sealed class PackageItemSlot : SceneHostDynamicSlot<PackageUI, PackageItemSlot>
{
    public const float Size = Theme.BadgeStyles.RewardSize;

    readonly Image ItemIcon = new()
    {
        Width = Theme.BadgeStyles.RewardIconSize,
        Height = Theme.BadgeStyles.RewardIconSize,
    };
    readonly Label ItemValue = Text("", Theme.FontSizes.Chip);

    public PackageItemSlot()
    {
        var tile = new Shape(Size, Size, Theme.BoxColor, Theme.BadgeStyles.RewardRadius).With(
            ItemIcon,
            ItemValue.At(0, -Theme.BadgeStyles.RewardCountOffsetY)
        );
        Object.Add<Widget>().Sized(Size, Size).With(tile);
    }

    public override void OnSetData(PackageUI data)
    {
        ItemIcon.ApplySprite($"Atlases/{data.AtlasName}", data.SpriteName);
        ItemIcon.Object.Y = data.Value == "" ? 0 : Theme.BadgeStyles.RewardImageOffsetY;
        ItemValue.Text = data.Value;
    }
}

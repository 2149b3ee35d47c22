using Velmora.Data;

namespace Velmora;

/// <summary>What can be done with a costume, as its button says it.</summary>
public enum CostumeButton
{
    None,
    Buy,
    NeedAwake,
    Own,
    Wearing,
    PutOn,
    NotForSale,
    Expired,
}

/// <summary>A costume in a list: for sale, or in the wardrobe of one star.</summary>
public sealed class CostumeShopItemData
{
    /// <summary>Who wears it; she may be nobody's. Null where it is only looked at.</summary>
    public CharacterData? CharacterData { get; init; }
    public required CostumeBase CostumeBase { get; init; }

    /// <summary>Null for what the shop doesn't have.</summary>
    public ShopItemData? ShopItemData { get; init; }

    /// <summary>The list is the wardrobe of one real star.</summary>
    public bool StarRoomMode { get; init; }
    public bool ForceHideButton { get; init; }
    public Func<int, bool> HaveCostumeId { get; init; } = static _ => false;
    public bool Select { get; set; }

    /// <summary>Every star has the other two from the beginning.</summary>
    public bool IsProduct => !CostumeBase.IsForAll;
    public bool IsWearing => CharacterData?.CostumeBase?.CostumeId == CostumeBase.CostumeId;

    public bool Own =>
        CostumeBase.CostumeId switch
        {
            1 => IsStarOwned,
            2 => StarRoomMode && IsStarOwned && CharacterData!.UserCharacter.IsAwaken,
            _ => ShopItemData?.CanBuyPackage() == false || HaveCostumeId(CostumeBase.CostumeId),
        };

    public bool IsOpen =>
        ShopItemData is { } offer
            ? !offer.IsNotForSale() && offer.PackageCycleBase is not { IsOpen: false }
            : !IsProduct;

    public CostumeButton Button =>
        Own && !StarRoomMode ? CostumeButton.Own
        : ForceHideButton ? CostumeButton.None
        : StarRoomMode && IsWearing ? CostumeButton.Wearing
        : Own ? CostumeButton.PutOn
        : !IsProduct
            ? StarRoomMode ? CostumeButton.NeedAwake
                : CostumeButton.None
        : IsOpen ? CostumeButton.Buy
        : ShopItemData?.IsNotForSale() != false ? CostumeButton.NotForSale
        : CostumeButton.Expired;

    bool IsStarOwned => CharacterData is { UserCharacter.CharacterInvenId: not CharacterDataFactory.NoInvenId };

    /// <summary>The offers of the shop, by their costumes.</summary>
    public static Dictionary<int, ShopItemData> GetOffers(IUserShopMapper shops)
    {
        Dictionary<int, ShopItemData> offers = [];
        foreach (var item in shops.CreateShopItemDataList(ShopTabType.Costume))
            if (item.ProductBaseList is [{ GoodsType: GoodsType.Costume } costume, ..])
                offers.TryAdd(costume.GoodsId, item);
        return offers;
    }
}

/// <summary>A theme of the shop with all of it that is sold.</summary>
public sealed class CostumeThemeItemData(CostumeThemeBase theme, IReadOnlyList<CostumeShopItemData> costumes)
{
    public CostumeThemeBase CostumeThemeBase => theme;
    public IReadOnlyList<CostumeShopItemData> CostumeBases => costumes;

    /// <summary>Nothing of it can be bought now.</summary>
    public bool IsClose => !costumes.Any(static costume => costume.IsOpen);

    /// <summary>When its last costume goes; the beginning of time where none has an end.</summary>
    public DateTime SaleEnd { get; } =
        costumes
            .Select(static costume => costume.ShopItemData?.PackageCycleBase?.EndDate.DateTime ?? default)
            .DefaultIfEmpty()
            .Max();
}

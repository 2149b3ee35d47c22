using Velmora.Data;

namespace Velmora;

/// <summary>The state of the button below a costume, which determines its text and its action.</summary>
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

/// <summary>A costume in a list, either in the shop or among the costumes of one of the player's stars.</summary>
public sealed class CostumeShopItemData
{
    /// <summary>The star of the costume, whom the player may not own. Null if the costume is only shown.</summary>
    public CharacterData? CharacterData { get; init; }
    public required CostumeBase CostumeBase { get; init; }

    /// <summary>The offer of the shop, or null if the shop doesn't have the costume.</summary>
    public ShopItemData? ShopItemData { get; init; }

    /// <summary>
    /// Whether the list belongs to one of the player's stars, or to one whom a story has lent. Only the player's own
    /// stars can put the costumes on.
    /// </summary>
    public bool StarRoomMode { get; init; }
    public bool ForceHideButton { get; init; }
    public Func<int, bool> HaveCostumeId { get; init; } = static _ => false;
    public bool Select { get; set; }

    /// <summary>Whether the costume can be sold. This is not so for the two costumes that every star has.</summary>
    public bool IsProduct => !CostumeBase.IsForAll;
    public bool IsWearing => CharacterData?.CostumeBase?.CostumeId == CostumeBase.CostumeId;

    public bool Own =>
        CostumeBase.CostumeId switch
        {
            CharacterDataFactory.DefaultCostumeId => IsStarOwned,
            CharacterDataFactory.AwakenedCostumeId => StarRoomMode
                && IsStarOwned
                && CharacterData!.UserCharacter.IsAwaken,
            _ => ShopItemData?.CanBuyPackage() == false || HaveCostumeId(CostumeBase.CostumeId),
        };

    /// <summary>Whether the costume is on sale now. Always true for the two costumes that every star has.</summary>
    public bool IsOpen =>
        ShopItemData is { } offer
            ? !offer.IsNotForSale() && offer.PackageCycleBase is not { IsOpen: false }
            : !IsProduct;

    public CostumeButton Button
    {
        get
        {
            if (Own && !StarRoomMode)
                return CostumeButton.Own;
            if (ForceHideButton)
                return CostumeButton.None;
            if (StarRoomMode && IsWearing)
                return CostumeButton.Wearing;
            if (Own)
                return IsStarOwned ? CostumeButton.PutOn : CostumeButton.Own;
            if (!IsProduct)
                return StarRoomMode && IsStarOwned ? CostumeButton.NeedAwake : CostumeButton.None;
            if (IsOpen)
                return CostumeButton.Buy;
            bool hasOffer = ShopItemData?.IsNotForSale() == false;
            return hasOffer ? CostumeButton.Expired : CostumeButton.NotForSale;
        }
    }

    bool IsStarOwned => CharacterData is { UserCharacter.CharacterInvenId: not CharacterDataFactory.NoInvenId };

    /// <summary>Returns the shop's offers of costumes, by costume ID.</summary>
    public static Dictionary<int, ShopItemData> GetOffers(IUserShopMapper shops)
    {
        Dictionary<int, ShopItemData> offers = [];
        foreach (var item in shops.CreateShopItemDataList(ShopTabType.Costume))
            if (item.ProductBaseList is [{ GoodsType: GoodsType.Costume } costume, ..])
                offers.TryAdd(costume.GoodsId, item);
        return offers;
    }
}

/// <summary>A theme of the costume shop with all of its costumes that the shop sells.</summary>
public sealed class CostumeThemeItemData(CostumeThemeBase theme, IReadOnlyList<CostumeShopItemData> costumes)
{
    public CostumeThemeBase CostumeThemeBase => theme;
    public IReadOnlyList<CostumeShopItemData> CostumeBases => costumes;

    /// <summary>Whether none of the costumes is on sale now.</summary>
    public bool IsClose => !costumes.Any(static costume => costume.IsOpen);

    /// <summary>When the last costume goes off sale, or the default value if none of the sales has an end.</summary>
    public DateTime SaleEnd { get; } =
        costumes
            .Select(static costume => costume.ShopItemData?.PackageCycleBase?.EndDate.DateTime ?? default)
            .DefaultIfEmpty()
            .Max();
}

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A song on sale.</summary>
public sealed class MusicShopItemData(ShopItemData offer, SongBase song, IUserQuickPlayMapper songs) : IReuseCellData
{
    public int Index { get; set; }
    public ShopItemData ShopItemData => offer;
    public SongBase SongBase => song;

    /// <summary>Looked up each time: she may have just got it.</summary>
    public bool AlreadyPurchased =>
        songs.GetUserSong(song.SongId) is { State: not StageState.ST_LOCKED } || !offer.CanBuyPackage();

    public bool IsNew => !AlreadyPurchased && offer.ShopUI?.IsNew == true;
}

/// <summary>The songs of the shop, as each of its tabs shows them.</summary>
public sealed class MusicShopList
{
    readonly List<MusicShopItemData> items = [];
    readonly SortMusicShop<Entry> sorter = new()
    {
        GetMusicIsNew = static entry => entry.IsNew,
        GetMusicIsPurchased = static entry => entry.IsOwned,
        GetShopSequence = static entry => entry.Item.ShopItemData.ShopUI?.Sequence ?? 0,
        GetSongSequence = static entry => entry.Item.SongBase.Sequence,
    };

    /// <summary>
    /// What isn't for this player is left out: packages without a song, songs of other countries, and sales that are
    /// over.
    /// </summary>
    public MusicShopList(
        IEnumerable<ShopItemData> offers,
        ISongMapper songs,
        ISongCountryMapper countries,
        IUserQuickPlayMapper userSongs
    )
    {
        foreach (var offer in offers)
        {
            var product = offer.ProductBaseList.FirstOrDefault(static product => product.GoodsType == GoodsType.Song);
            if (product == null)
                Debug.LogWarning($"There is no music product in package id : {offer.ShopUI?.PackageId}");
            else if (songs.GetSongBase(product.GoodsId) is not { } song)
                Debug.LogWarning($"There is no song id : {product.GoodsId}");
            else if (!IsAvailableIn(countries.GetCountryCodeListBySongId(song.SongId)))
                Debug.LogWarning($"Cannot purchase this song {song.SongId} in your country!");
            else if (
                new MusicShopItemData(offer, song, userSongs) is var item
                && (item.AlreadyPurchased || offer.PackageCycleBase is not { IsOpen: false })
            )
                items.Add(item);
        }
    }

    public SortOrder.OrderType Order
    {
        get => sorter.order;
        set => sorter.order = value;
    }

    /// <summary>Bought ones last.</summary>
    public IReadOnlyList<MusicShopItemData> GetSongs(MusicShopTap tap)
    {
        if (tap is not (MusicShopTap.All or MusicShopTap.Latest or MusicShopTap.Purchased))
            return [];
        List<Entry> entries =
        [
            .. items
                .Select(static item => new Entry(item, item.AlreadyPurchased, item.IsNew))
                .Where(entry => entry.IsOwned || tap != MusicShopTap.Purchased),
        ];
        sorter.CreateComparisonOrderBySongSequence().Sort(entries);
        return [.. entries.Select(static entry => entry.Item)];
    }

    static bool IsAvailableIn(IReadOnlyList<SongCountryCode> countries) =>
        countries.Contains(SongCountryCode.Common)
        || countries.Contains(TableTexts<SongCountryCode>.Parse(ClientAuthInfo.Instance.RegNation));

    /// <summary>What is asked once for a whole sorting.</summary>
    readonly record struct Entry(MusicShopItemData Item, bool IsOwned, bool IsNew);
}

public enum MusicShopTap
{
    Latest,
    Package,
    GpOnly,
    Purchased,
    All,
    Max,
}

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A song in the shop.</summary>
public sealed class MusicShopItemData(ShopItemData offer, SongBase song, IUserQuickPlayMapper songs) : IReuseCellData
{
    public int Index { get; set; }
    public ShopItemData ShopItemData => offer;
    public SongBase SongBase => song;

    /// <summary>Whether the player has the song. This can change while the shop is open, so it is not stored.</summary>
    public bool AlreadyPurchased =>
        songs.GetUserSong(song.SongId) is { State: not StageState.ST_LOCKED } || !offer.CanBuyPackage();

    public bool IsNew => !AlreadyPurchased && offer.ShopUI?.IsNew == true;
}

/// <summary>The songs of the shop, filtered and sorted for each tab.</summary>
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
    /// Creates the list from the shop's offers. It leaves out packages without a song, songs that are not available in
    /// the player's country, and songs that are not on sale, unless the player has them already.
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
            else
            {
                var item = new MusicShopItemData(offer, song, userSongs);
                if (item.AlreadyPurchased || offer.PackageCycleBase is not { IsOpen: false })
                    items.Add(item);
            }
        }
    }

    public SortOrder.OrderType Order
    {
        get => sorter.order;
        set => sorter.order = value;
    }

    /// <summary>Returns the songs of a tab. Those that the player has already are at the end.</summary>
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

    /// <summary>
    /// A song with the state that it is sorted by, so that the state is only determined once per song.
    /// </summary>
    readonly record struct Entry(MusicShopItemData Item, bool IsOwned, bool IsNew);
}

/// <summary>Tabs of the song shop. Only the latest, the purchased and all songs have a tab on the screen.</summary>
public enum MusicShopTap
{
    Latest,
    Package,
    GpOnly,
    Purchased,
    All,
    Max,
}

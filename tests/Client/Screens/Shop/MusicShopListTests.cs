using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The songs that the shop shows, and their order.</summary>
public sealed class MusicShopListTests : IDisposable
{
    // IDs of songs.
    const int OldSong = 3;
    const int NewSong = 4;
    const int Bought = 5;
    const int Owned = 6; // Unlocked without a purchase.

    readonly PlayerFixture fixture = new();
    readonly VLUQuickPlayManager songs;

    public MusicShopListTests()
    {
        songs = fixture.Player.QuickPlayManager;
        songs.UnlockSong(Owned);
    }

    public void Dispose()
    {
        ClientAuthInfo.Instance.RegNation = "";
        fixture.Dispose();
    }

    /// <summary>
    /// The new song is at the front or after the other one, depending on the order. The player's own songs are always
    /// at the end.
    /// </summary>
    [Theory]
    [InlineData(SortOrder.OrderType.ASC, new[] { NewSong, OldSong }, new[] { Owned, Bought })]
    [InlineData(SortOrder.OrderType.DESC, new[] { OldSong, NewSong }, new[] { Bought, Owned })]
    public void Purchased_songs_are_last_in_both_orders(SortOrder.OrderType order, int[] onSale, int[] owned)
    {
        MusicShopList list = CreateList(
            order,
            CreateOffer(NewSong, 1, isNew: true),
            CreateOffer(OldSong, 9),
            CreateOffer(Bought, 2, bought: 1),
            CreateOffer(Owned, 3)
        );
        Assert.Equal([.. onSale, .. owned], GetSongIds(list, MusicShopTap.All));
        Assert.Equal(owned, GetSongIds(list, MusicShopTap.Purchased));
        Assert.Empty(list.GetSongs(MusicShopTap.Package));
    }

    /// <summary>An existing list notices that a song was unlocked.</summary>
    [Fact]
    public void A_song_counts_as_purchased_as_soon_as_it_is_unlocked()
    {
        var list = CreateList(SortOrder.OrderType.ASC, CreateOffer(OldSong, 1), CreateOffer(NewSong, 2));
        Assert.Empty(list.GetSongs(MusicShopTap.Purchased));
        songs.UnlockSong(OldSong);
        Assert.Equal([OldSong], GetSongIds(list, MusicShopTap.Purchased));
        Assert.Equal([NewSong, OldSong], GetSongIds(list, MusicShopTap.All));
    }

    [Theory]
    [InlineData("COMMON", "", true)]
    [InlineData("KR", "kr", true)]
    [InlineData("KR", "cn", false)]
    [InlineData("KR", "elsewhere", false)]
    public void Songs_for_other_countries_are_hidden(string soldIn, string nation, bool isShown)
    {
        ClientAuthInfo.Instance.RegNation = nation;
        var list = new MusicShopList(
            [CreateOffer(OldSong, 1)],
            PlayerFixture.Tables.SongManager,
            new SingleCountry(TableTexts<SongCountryCode>.Parse(soldIn)),
            songs
        );
        Assert.Equal(isShown ? 1 : 0, list.GetSongs(MusicShopTap.All).Count);
    }

    /// <summary>A song that the player owns stays in the list after its sale has ended.</summary>
    [Fact]
    public void Offers_without_a_known_song_or_an_open_sale_are_hidden()
    {
        ShopItemData CreateClosedOffer(int song) => CreateOffer(song, 1, closed: true);
        var list = CreateList(
            SortOrder.OrderType.ASC,
            new() { ShopUI = new() { PackageId = 7 } },
            CreateOffer(999, 1),
            CreateClosedOffer(OldSong),
            CreateClosedOffer(Owned)
        );
        Assert.Equal([Owned], GetSongIds(list, MusicShopTap.All));
        Assert.Equal(
            ["There is no music product in package id : 7", "There is no song id : 999"],
            fixture.LogMessages.Where(static text => text.StartsWith("There is no"))
        );
    }

    [Fact]
    public void A_thousand_songs_are_sorted_within_five_milliseconds()
    {
        var list = CreateList(
            SortOrder.OrderType.ASC,
            [.. Enumerable.Range(0, 1000).Select(static i => CreateOffer(1 + i % 9, i * 37 % 1000))]
        );
        Assert.Equal(1000, list.GetSongs(MusicShopTap.All).Count);
        Assert.InRange(ProcessorTime.Measure(() => list.GetSongs(MusicShopTap.All)).TotalMilliseconds, 0, 5);
    }

    MusicShopList CreateList(SortOrder.OrderType order, params ShopItemData[] offers) =>
        new(offers, PlayerFixture.Tables.SongManager, PlayerFixture.Tables.SongManager, songs) { Order = order };

    static int[] GetSongIds(MusicShopList list, MusicShopTap tab) =>
        [.. list.GetSongs(tab).Select(static item => item.SongBase.SongId)];

    static ShopItemData CreateOffer(int song, int sequence, bool isNew = false, int bought = 0, bool closed = false) =>
        new()
        {
            ShopUI = new() { Sequence = sequence, IsNew = isNew },
            PackageBase = new() { PaymentType = PaymentType.Gold },
            ProductBaseList = [new() { GoodsType = GoodsType.Song, GoodsId = song }],
            UserPackageCycleRecord = new() { LimitCount = 1, Count = bought },
            PackageCycleBase = closed ? new() { DayOfWeek = "NNNNNNN" } : null,
        };

    sealed class SingleCountry(SongCountryCode only) : ISongCountryMapper
    {
        public IReadOnlyList<int> GetSongIdListBySongCountryCode(SongCountryCode countryCode) => [];

        public IReadOnlyList<SongCountryCode> GetCountryCodeListBySongId(int songId) => [only];
    }
}

using System.Diagnostics;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Which songs the shop shows, and in which order.</summary>
public sealed class MusicShopListTests : IDisposable
{
    const int OldSong = 3;
    const int NewSong = 4;
    const int Bought = 5;
    const int Owned = 6;

    readonly PlayerWorld world = new();
    readonly VLUQuickPlayManager songs;

    public MusicShopListTests()
    {
        songs = world.Player.QuickPlayManager;
        songs.UnlockSong(Owned);
    }

    public void Dispose()
    {
        ClientAuthInfo.Instance.RegNation = "";
        world.Dispose();
    }

    /// <summary>
    /// The first one is new, though its place in the shop is the last; what she has stands at the end in either order.
    /// </summary>
    [Theory]
    [InlineData(SortOrder.OrderType.ASC, new[] { NewSong, OldSong }, new[] { Owned, Bought })]
    [InlineData(SortOrder.OrderType.DESC, new[] { OldSong, NewSong }, new[] { Bought, Owned })]
    public void New_songs_come_first_and_bought_ones_last(SortOrder.OrderType order, int[] onSale, int[] owned)
    {
        MusicShopList list = List(
            order,
            Offer(NewSong, 1, isNew: true),
            Offer(OldSong, 9),
            Offer(Bought, 2, bought: 1),
            Offer(Owned, 3)
        );
        Assert.Equal([.. onSale, .. owned], Numbers(list, MusicShopTap.All));
        Assert.Equal(owned, Numbers(list, MusicShopTap.Purchased));
        Assert.Empty(list.Of(MusicShopTap.Package));
    }

    /// <summary>Nobody has to open the shop anew to see it.</summary>
    [Fact]
    public void A_song_that_has_just_come_is_owned()
    {
        var list = List(SortOrder.OrderType.ASC, Offer(OldSong, 1), Offer(NewSong, 2));
        Assert.Empty(list.Of(MusicShopTap.Purchased));
        songs.UnlockSong(OldSong);
        Assert.Equal([OldSong], Numbers(list, MusicShopTap.Purchased));
        Assert.Equal([NewSong, OldSong], Numbers(list, MusicShopTap.All));
    }

    [Theory]
    [InlineData("COMMON", "", true)]
    [InlineData("KR", "kr", true)]
    [InlineData("KR", "cn", false)]
    [InlineData("KR", "elsewhere", false)]
    public void Some_songs_are_for_some_countries(string soldIn, string nation, bool isShown)
    {
        ClientAuthInfo.Instance.RegNation = nation;
        var list = new MusicShopList(
            [Offer(OldSong, 1)],
            PlayerWorld.Tables.SongManager,
            new Countries(TableTexts<SongCountryCode>.ValueOf(soldIn)),
            songs
        );
        Assert.Equal(isShown ? 1 : 0, list.Of(MusicShopTap.All).Count);
    }

    /// <summary>All but the owned one, which she may still want to find.</summary>
    [Fact]
    public void What_cannot_be_sold_is_left_out()
    {
        ShopItemData Closed(int song) => Offer(song, 1, closed: true);
        var list = List(
            SortOrder.OrderType.ASC,
            new() { ShopUI = new() { PackageId = 7 } },
            Offer(999, 1),
            Closed(OldSong),
            Closed(Owned)
        );
        Assert.Equal([Owned], Numbers(list, MusicShopTap.All));
        Assert.Equal(
            ["There is no music product in package id : 7", "There is no song id : 999"],
            world.Logged.Where(static text => text.StartsWith("There is no"))
        );
    }

    [Fact]
    public void A_thousand_songs_are_sorted_at_once()
    {
        var list = List(
            SortOrder.OrderType.ASC,
            [.. Enumerable.Range(0, 1000).Select(static i => Offer(1 + i % 9, i * 37 % 1000))]
        );
        list.Of(MusicShopTap.All);
        double best = double.MaxValue;
        for (int i = 0; i < 20; i++)
        {
            long begun = Stopwatch.GetTimestamp();
            Assert.Equal(1000, list.Of(MusicShopTap.All).Count);
            best = Math.Min(best, Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
        }
        Assert.InRange(best, 0, 5);
    }

    MusicShopList List(SortOrder.OrderType order, params ShopItemData[] offers) =>
        new(offers, PlayerWorld.Tables.SongManager, PlayerWorld.Tables.SongManager, songs) { Order = order };

    static int[] Numbers(MusicShopList list, MusicShopTap tap) =>
        [.. list.Of(tap).Select(static item => item.SongBase.SongId)];

    static ShopItemData Offer(int song, int sequence, bool isNew = false, int bought = 0, bool closed = false) =>
        new()
        {
            ShopUI = new() { Sequence = sequence, IsNew = isNew },
            PackageBase = new() { PaymentType = PaymentType.Gold },
            ProductBaseList = [new() { GoodsType = GoodsType.Song, GoodsId = song }],
            UserPackageCycleRecord = new() { LimitCount = 1, Count = bought },
            PackageCycleBase = closed ? new() { DayOfWeek = "NNNNNNN" } : null,
        };

    sealed class Countries(SongCountryCode only) : ISongCountryMapper
    {
        public IReadOnlyList<int> GetSongIdListBySongCountryCode(SongCountryCode countryCode) => [];

        public IReadOnlyList<SongCountryCode> GetCountryCodeListBySongId(int songId) => [only];
    }
}

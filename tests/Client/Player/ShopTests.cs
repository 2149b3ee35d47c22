/*
 * Tests the shop with small tables written as CSV in the constructor, so that prices, limits and
 * badges are known. The tests give the manager the purchase records a server would send and check
 * the items it creates. Song ownership comes from the fixture's player, and the time for expiring
 * limits from the fixture's clock.
 */
using Velmora.Data;
using static Velmora.Tests.PlayerFixture;

namespace Velmora.Tests;

public sealed class ShopTests : IDisposable
{
    // Package IDs.
    const int Prism = 101;
    const int ByGold = 301;
    const int NewSong = 901;

    readonly PlayerFixture fixture = new();
    readonly TestMenuContents menu = new();
    readonly VLUShopManager shop = new();
    /// <summary>
    /// Real IDs from the sample tables, because the player's song manager has to know the songs
    /// that packages 901 and 902 contain.
    /// </summary>
    readonly int[] songs = [.. Tables.SongManager.GetAllSongBaseList().Take(2).Select(static song => song.SongId)];

    /// <summary>
    /// Packages 901 and 903 are marked as new, but 903 has no product and so doesn't light the
    /// badge. 902 sells a song that isn't marked.
    /// </summary>
    public ShopTests() =>
        shop.Initialize(
            fixture.Player.QuickPlayManager,
            menu,
            new VLMShopManager().With(
                (
                    "Shop/vl2_bt_package",
                    "package_id,shop_id,type,cost\n101,1,MONEY,6\n301,3,GOLD,500\n901,9,CASH,30\n902,9,CASH,30\n903,9,CASH,30\n"
                ),
                ("Shop/vl2_bt_package_store", "package_id,store_product_id_and,price_and\n101,gems,600\n"),
                ("Shop/vl2_bt_package_product", "package_product_id,package_id,product_id\n1,901,1\n2,902,2\n"),
                ("Shop/vl2_bt_product", $"product_id,goods_type,goods_id\n1,SONG,{songs[0]}\n2,SONG,{songs[1]}\n"),
                (
                    "Shop/shopUI_cn",
                    "package_id,shop_tab_type,is_new\n101,PRISM,N\n301,ITEM,N\n901,MUSIC,Y\n902,MUSIC,N\n903,MUSIC,Y\n"
                )
            )
        );

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData(ByGold, AssetType.Gold, 500)]
    [InlineData(NewSong, AssetType.Cash, 30)]
    [InlineData(Prism, AssetType.Cash, 0)]
    public void A_purchase_returns_its_price_and_is_counted(int package, AssetType currency, int price)
    {
        UserPackageCycleRecord packageCycle = new()
        {
            PackageId = package,
            Count = 1,
            LimitCount = 2,
        };
        // The shop ID is the package ID divided by 100, as in the table above: 301 belongs to shop
        // 3.
        UserShopCycleRecord shopCycle = new() { ShopId = package / 100 };
        UserShopCycleRecord duplicate = new() { ShopId = package / 100 };
        shop.ApplyUserPackageCycleList([packageCycle]);
        shop.ApplyUserShopCycleList([shopCycle, duplicate]);
        Assert.Equal((currency, price), shop.GetShopBuyPackageApplicationResult(package));
        // The purchase raises the package count from 1 to 2 and the first record of the shop from
        // 0 to 1. A second record of the same shop isn't counted.
        Assert.Equal((2, 1, 0), (packageCycle.Count, shopCycle.Count, duplicate.Count));
        Assert.Null(shop.GetShopBuyPackageApplicationResult(7));
    }

    /// <summary>
    /// A limit of 0 means no limit, so 9 purchases are fine. With a limit of 3, the third purchase
    /// is the last.
    /// </summary>
    [Theory]
    [InlineData(0, 9, true)]
    [InlineData(3, 2, true)]
    [InlineData(3, 3, false)]
    public void A_package_cannot_be_bought_beyond_its_limit(int limit, int count, bool canBuy)
    {
        var item = shop.CreateShopItemDataList(ShopTabType.Item).Single();
        Assert.True(item.CanBuyPackage());
        shop.ApplyUserPackageCycleList([
            new()
            {
                PackageId = ByGold,
                LimitCount = limit,
                Count = count,
            },
        ]);
        // The item was created before the record existed, so the record has to be assigned to it.
        shop.AssignShopItemDataRecored(item);
        Assert.Equal(canBuy, item.CanBuyPackage());
    }

    /// <summary>
    /// The limit also expires if the game stays open past midnight. A permanent limit has no remaining time.
    /// </summary>
    [Theory]
    [InlineData(60, true)]
    [InlineData(0, false)]
    public void A_package_can_be_bought_again_when_its_limit_expires(int secondsLeft, bool canBuy)
    {
        shop.ApplyUserPackageCycleList([
            new()
            {
                PackageId = ByGold,
                LimitCount = 1,
                Count = 1,
                RemainTime = secondsLeft,
            },
        ]);
        shop.ApplyUserFlatRateRecordList([new() { PackageId = Prism, RemainDay = 1 }]);
        var item = shop.CreateShopItemData(ByGold)!;
        var pass = shop.CreateShopItemData(Prism)!;
        fixture.Advance(59);
        Assert.True(item.IsSoldOut && pass.IsSoldOut);

        // The records aren't applied again; the existing items follow the clock. The limit with 60
        // seconds left is now over, and so is the pass with one day left.
        fixture.Advance(24 * 3600);

        Assert.Equal((canBuy, false), (item.CanBuyPackage(), pass.IsSoldOut));
    }

    [Fact]
    public void Only_packages_for_real_money_have_a_store_price()
    {
        // Package 101 is the only one with a row in the store table.
        Assert.Equal("¥ 6.00", shop.CreateShopItemDataList(ShopTabType.Prism).Single().SkuDetailRecored?.Price);
        Assert.Null(shop.CreateShopItemDataList(ShopTabType.Item).Single().SkuDetailRecored);
    }

    /// <summary>The next new song shows it again.</summary>
    [Fact]
    public void A_new_song_shows_a_badge_until_the_player_has_seen_it()
    {
        fixture.Player.QuickPlayManager.UnlockSong(songs[0]);
        // The song is owned here, so it isn't recorded as seen. That's why it lights the badge
        // after the reset.
        shop.MarkSongsSeen();
        Assert.False(IsBadgeVisible("SHOP_NEW"));
        fixture.Player.QuickPlayManager.ResetAllSongState();
        shop.EvaluateTicker();
        Assert.True(IsBadgeVisible("SHOP_NEW"));
        shop.MarkSongsSeen();
        Assert.False(IsBadgeVisible("SHOP_NEW"));
    }

    [Fact]
    public void A_new_song_shows_a_badge_until_the_player_owns_it()
    {
        shop.EvaluateTicker();
        Assert.True(IsBadgeVisible("SHOP_NEW"));
        fixture.Player.QuickPlayManager.UnlockSong(songs[0]);
        shop.EvaluateTicker();
        Assert.False(IsBadgeVisible("SHOP_NEW"));
    }
}

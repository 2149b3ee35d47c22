using Velmora.Data;
using static Velmora.Tests.PlayerWorld;

namespace Velmora.Tests;

public sealed class ShopTests : IDisposable
{
    const int Prism = 101;
    const int ByGold = 301;
    const int NewSong = 901;

    readonly PlayerWorld world = new();
    readonly OpenMenu menu = new();
    readonly VLUShopManager shop = new();
    readonly int[] songs = [.. Tables.SongManager.GetAllSongBaseList().Take(2).Select(static song => song.SongId)];

    public ShopTests() =>
        shop.Initialize(
            world.Player.QuickPlayManager,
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

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(ByGold, AssetType.Gold, 500)]
    [InlineData(NewSong, AssetType.Cash, 30)]
    [InlineData(Prism, AssetType.Cash, 0)]
    public void A_purchase_takes_its_price_and_counts(int package, AssetType currency, int price)
    {
        UserPackageCycleRecord cycle = new()
        {
            PackageId = package,
            Count = 1,
            LimitCount = 2,
        };
        UserShopCycleRecord ofShop = new() { ShopId = package / 100 };
        UserShopCycleRecord again = new() { ShopId = package / 100 };
        shop.ApplyUserPackageCycleList([cycle]);
        shop.ApplyUserShopCycleList([ofShop, again]);
        shop.ApplyUserPackageCycleList(null);
        Assert.Equal((currency, price), shop.GetShopBuyPackageApplicationResult(package));
        Assert.Equal((2, 1, 0), (cycle.Count, ofShop.Count, again.Count));
        Assert.Null(shop.GetShopBuyPackageApplicationResult(7));
    }

    [Theory]
    [InlineData(0, 9, true)]
    [InlineData(3, 2, true)]
    [InlineData(3, 3, false)]
    public void A_limit_ends_the_sale(int limit, int count, bool canBuy)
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
        shop.AssignShopItemDataRecored(item);
        Assert.Equal(canBuy, item.CanBuyPackage());
    }

    /// <summary>The game may stay open past midnight; a limit for life has no end.</summary>
    [Theory]
    [InlineData(60, true)]
    [InlineData(0, false)]
    public void Another_day_begins_the_sale_anew(int secondsLeft, bool canBuy)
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
        var (item, pass) = (shop.CreateShopItemData(ByGold)!, shop.CreateShopItemData(Prism)!);
        world.Pass(59);
        Assert.True(item.IsSoldOut && pass.IsSoldOut);

        world.Pass(24 * 3600);

        Assert.Equal((canBuy, false), (item.CanBuyPackage(), pass.IsSoldOut));
    }

    [Fact]
    public void Only_what_costs_real_money_has_a_price_of_the_store()
    {
        Assert.Equal("¥ 6.00", shop.CreateShopItemDataList(ShopTabType.Prism).Single().SkuDetailRecored?.Price);
        Assert.Null(shop.CreateShopItemDataList(ShopTabType.Item).Single().SkuDetailRecored);
    }

    [Fact]
    public void A_new_song_is_news_until_the_player_has_it()
    {
        shop.EvaluateTicker();
        Assert.True(IsLit("SHOP_NEW"));
        world.Player.QuickPlayManager.UnlockSong(songs[0]);
        shop.EvaluateTicker();
        Assert.False(IsLit("SHOP_NEW"));
    }
}

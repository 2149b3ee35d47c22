using System.Globalization;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public class ShopTests
{
    /// <summary>January 1, 2020 was a Wednesday.</summary>
    [Theory]
    [InlineData("20200101000000,20200102000000,", "2020-01-01 23:59:59", true)]
    [InlineData("20200101000000,20200102000000,", "2020-01-02 00:00:00", false)]
    [InlineData(",20200102000000,", "2019-01-01 00:00:00", true)]
    [InlineData("20200101000000,,", "2020-01-01 12:00:00", false)]
    [InlineData(",,NNNNNNY", "2020-01-05 12:00:00", true)]
    [InlineData(",,NNNNNNY", "2020-01-06 00:00:00", false)]
    [InlineData(",,YNNNNNN", "2020-01-06 00:00:00", true)]
    [InlineData(",,YYYYYY", "2020-01-06 12:00:00", false)]
    [InlineData("20200101000000,20200102000000,YYNYYYY", "2020-01-01 12:00:00", false)]
    public void Packages_are_on_sale_only_in_their_period_and_on_their_weekdays(string cycle, string now, bool isOpen)
    {
        var shop = new VLMShopManager().With(
            ("Shop/vl2_bt_package_cycle", "package_id,start_date,end_date,day_of_week\n5," + cycle)
        );
        // The server uses the local time of its country, UTC+8.
        Clock.Reset(
            new ManualClock { UtcNow = DateTime.Parse(now, CultureInfo.InvariantCulture) - TimeSpan.FromHours(8) }
        );
        try
        {
            Assert.Equal(isOpen, shop.GetPackageCycleListFromPackageId(5)!.IsOpen);
            Assert.Null(shop.GetPackageCycleListFromPackageId(6));
        }
        finally
        {
            Clock.Reset(Clock.SystemSource);
        }
    }

    [Fact]
    public void Packages_have_products_and_prices()
    {
        var shop = new VLMShopManager().With(
            ("Shop/vl2_bt_package", "package_id,cost\n5,10\n5,20\n"),
            ("Shop/vl2_bt_package_product", "package_id,product_id\n5,11\n6,9\n5,10\n"),
            (
                "Shop/vl2_bt_package_store",
                "package_id,store_product_id_and,price_and,store_product_id_ios,price_ios\n5,a,6,b,0.99\n"
            ),
            ("Shop/vl2_bt_buy_inven", "buy_inven_id,cash\n7,30\n8,60\n")
        );
        Assert.Equal(10, shop.GetPackageBase(5)!.Cost);
        Assert.Equal([11, 10], shop.GetProductIdList(5));
        Assert.Empty(shop.GetProductIdList(7));
        var store = shop.GetPackageStoreBase(5)!;
        Assert.Equal(("a", 6f, 0.99f), (store.StoreProductIdCurrent, store.HalvexPrice, store.DefaultPriceUSD));
        Assert.Equal([null, 30, 60, null], new[] { -1, 0, 1, 2 }.Select(bought => shop.GetBuyInvenBase(bought)?.Cash));
    }

    [Fact]
    public void Exchanges_of_an_item_have_descriptions()
    {
        new VLMStringManager().With(("String/ui_strings_cn", "id,text_KR\nSWAP,Two for one\n"));
        var items = new VLMItemManager().With(
            ("Item/vl2_bt_item_cn", "item_id,name\n100,Ticket\n"),
            ("Item/vl2_bt_item_exchange", "item_exchange_id,from_item_id,description\n1,100,SWAP\n2,100,\n3,101,\n")
        );
        Assert.Equal((1, "Two for one"), (items.GetItemExchange(100)!.Id, items.GetItemExchange(100)!.Description));
        Assert.Equal([1, 2], items.GetItemExchangeAll(100).Select(rule => rule.Id));
        Assert.Null(items.GetItemExchange(999));
        Assert.Equal("Ticket", items.GetItem(100)!.Name);
    }
}

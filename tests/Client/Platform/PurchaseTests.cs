using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What the player sees of a purchase, whatever the publisher and the server say.</summary>
public sealed class PurchaseTests : IDisposable
{
    const string Done = """{"status":true,"reward_list":[]}""";
    const string NotYet = "SVC.06001";

    readonly ScriptedPublisher publisher = new();
    readonly ServerWorld world = ServerWorld.WithTables();
    readonly List<double> tries = [];
    readonly List<int> results = [];

    public PurchaseTests()
    {
        Machine.Publisher = publisher;
        world.Whole = request =>
        {
            if (System.Text.Encoding.ASCII.GetString(request.Body!).Contains("shop.buyPackage"))
                tries.Add(Clock.Time);
            return null;
        };
    }

    static VLMShopManager Shops => PlayerWorld.Tables.ShopManager;

    public void Dispose()
    {
        world.Dispose();
        (Machine.Publisher, Machine.Device) = (new LocalPublisher(), new MemoryDevice());
        ServiceInfo.Instance.ABTestInfoDic.Clear();
    }

    [Fact]
    public void The_server_is_asked_until_it_knows_of_the_payment()
    {
        world.Answers[WebProtocol.buyPackage] = NotYet;
        Pay(101);
        Pass(8);
        Assert.Equal(2, tries.Count);
        Assert.Equal(1, world.Front.Waiting);
        world.Answers[WebProtocol.buyPackage] = Done;
        Pass(20);
        Assert.Equal(3, tries.Count);
        Assert.Equal([PurchaseProcess.Delivered], results);
        Assert.Equal(
            [$"{Words("PURCHASE_COMPLETE").Title}: {Words("PURCHASE_COMPLETE").Text}", "SFX_Buy_Cash"],
            world.Front.Shown
        );
        Assert.Single(publisher.Told, static told => told.StartsWith("submitPayment"));
        Assert.Equal(0, world.Front.Waiting);
    }

    [Fact]
    public void After_six_tries_the_player_decides()
    {
        world.Answers[WebProtocol.buyPackage] = NotYet;
        Pay(401);
        Pass(40);
        Assert.Equal(
            [3, 4, 5, 5, 5, 5],
            tries.Select((time, at) => (int)Math.Round(time - (at > 0 ? tries[at - 1] : 0)))
        );
        Assert.Equal(("HX_PURCHASE_FAIL_RETRY", 0), (Assert.Single(world.Front.Shown), world.Front.Waiting));
        world.Front.Press();
        Pass(4);
        Assert.Equal(7, tries.Count);
        Pass(40);
        world.Front.Refuse();
        Pass(40);
        Assert.Equal((12, 0), (tries.Count, world.Front.Waiting));
        Assert.Empty(results);
    }

    /// <summary>It is told once, though the server is asked again.</summary>
    [Fact]
    public void Another_error_is_a_try_that_failed()
    {
        world.Answers[WebProtocol.buyPackage] = "SVC.09999";
        Pay(101);
        Pass(8);
        Assert.Equal(2, tries.Count);
        Assert.Single(world.Front.Shown, static text => text.StartsWith("Network Error"));
        world.Answers[WebProtocol.buyPackage] = Done;
        Pass(5);
        Assert.Equal([PurchaseProcess.Delivered], results);
    }

    [Theory]
    [InlineData("errorCode=2.error message=No", PurchaseProcess.Cancelled, 0)]
    [InlineData("errorCode=1.error message=No", PurchaseProcess.Failed, 1)]
    public void A_payment_that_failed_is_never_told_as_a_success(string why, int result, int messages)
    {
        Buy(101);
        publisher.PayListener!(Json.Write(new { result = "1", data = why }));
        Pass(5);
        Assert.Equal([result], results);
        Assert.Equal((messages, 0, 0), (world.Front.Shown.Count, tries.Count, world.Front.Waiting));
    }

    /// <summary>One is delivered, the other isn't paid yet.</summary>
    [Theory]
    [InlineData(
        """{"unpaid_cp_list":[{"productid":"101","orderid":"a"},{"productid":"102","orderid":"b"}]}""",
        -1,
        "0,0"
    )]
    [InlineData(
        """{"unpaid_cp_list":[{"productid":"101","orderid":"a"},{"productid":"102","orderid":"b"}]}""",
        102,
        "0"
    )]
    [InlineData("""{"unpaid_cp_list":[]}""", -1, "-1")]
    public void What_was_paid_and_never_came_is_fetched(string unpaid, int package, string heard)
    {
        world.Answers[WebProtocol.getUnpaidUserCpList] = unpaid;
        world.Answers[WebProtocol.buyPackage] = NotYet;
        PurchaseProcess.RetryUnfinishedPurchase(Shops, package, results.Add);
        Pass(1);
        Assert.DoesNotContain(PurchaseProcess.Delivered, results);
        Assert.Empty(publisher.Told);
        results.Clear();
        world.Answers[WebProtocol.buyPackage] = Done;
        PurchaseProcess.RetryUnfinishedPurchase(Shops, package, results.Add);
        Pass(1);
        Assert.Equal(heard, string.Join(',', results));
    }

    [Fact]
    public void Some_phones_sell_nothing()
    {
        ServiceInfo.Instance.ABTestInfoDic["BLOCK_IOS_PURCHASE"] = "1";
        Assert.False(PurchaseProcess.IsIosPurchaseBlock);
        Machine.Device = new MemoryDevice { Kind = "iphone" };
        Buy(101);
        Assert.Equal(": 消息内容：该游戏无法充值", Assert.Single(world.Front.Shown));
        Assert.Null(publisher.Order);
    }

    void Buy(int package) =>
        PurchaseProcess.Purchase(
            Shops,
            Shops.GetPackageStoreBase(package),
            Shops.GetShopUI(package),
            Shops.GetShopUI(package)!.ShopTabType,
            results.Add
        );

    void Pay(int package)
    {
        Buy(package);
        publisher.PayListener!("""{"result":"0","data":""}""");
    }

    void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
            world.Pass(0.05);
    }

    static IPopupString Words(string key) => StringAccessor.Popup.GetPopupString(key);
}

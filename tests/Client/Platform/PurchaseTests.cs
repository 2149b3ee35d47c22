/*
 * Follows PurchaseProcess from the order to the delivery. Pay starts a purchase and reports a
 * successful payment through the publisher's listener; the process then sends shop.buyPackage
 * requests, which the ServerFixture answers from Replies. The tests move the clock with Advance
 * and compare the request times, the results passed to the callback, and the messages and busy
 * count of the UI. Changing an entry of Replies between two calls of Advance lets the server
 * change its mind during one purchase.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Buys packages for real money, with a simulated publisher and a simulated game server.</summary>
public sealed class PurchaseTests : IDisposable
{
    const string Delivered = """{"status":true,"reward_list":[]}""";

    readonly ScriptedPublisher publisher = new();
    readonly ServerFixture fixture = ServerFixture.WithTables();

    /// <summary>The times at which the game has requested a delivery.</summary>
    readonly List<double> requestTimes = [];
    readonly List<int> results = [];

    public PurchaseTests()
    {
        Platform.Publisher = publisher;
        // Only notes the time of delivery requests; returning null leaves the answer to Replies.
        fixture.ReplyOverride = request =>
        {
            if (System.Text.Encoding.ASCII.GetString(request.Body!).Contains("shop.buyPackage"))
                requestTimes.Add(Clock.Time);
            return null;
        };
    }

    static VLMShopManager Shops => PlayerFixture.Tables.ShopManager;

    public void Dispose()
    {
        fixture.Dispose();
        Platform.Publisher = new LocalPublisher();
        Platform.Device = new MemoryDevice();
        // The test for iPhones adds an entry here that would block purchases elsewhere.
        ServiceInfo.Instance.ABTestInfoDic.Clear();
    }

    [Fact]
    public void The_delivery_is_requested_until_the_server_knows_of_the_payment()
    {
        fixture.Replies[WebProtocol.buyPackage] = ErrorCodes.NotPaid;
        Pay(101);
        // Requests come about 3, 7 and 12 seconds after the payment, so 8 seconds cover exactly
        // two.
        Advance(8);
        Assert.Equal(2, requestTimes.Count);
        Assert.Equal(1, fixture.UI.BusyCount);
        fixture.Replies[WebProtocol.buyPackage] = Delivered;
        Advance(20);
        // The next 20 seconds bring only the third request, because a delivery ends the series.
        Assert.Equal(3, requestTimes.Count);
        Assert.Equal([PurchaseProcess.Delivered], results);
        Assert.Equal(
            [$"{GetTexts("PURCHASE_COMPLETE").Title}: {GetTexts("PURCHASE_COMPLETE").Text}", "SFX_Buy_Cash"],
            fixture.UI.Shown
        );
        // The payment is reported to the publisher once, although the delivery was requested three
        // times.
        Assert.Single(publisher.ReportedData, static data => data.StartsWith("submitPayment"));
        Assert.Equal(0, fixture.UI.BusyCount);
    }

    /// <summary>The stones of a package of the month are sent by mail, but its tab isn't the one for packages.</summary>
    [Theory]
    [InlineData(101, "PURCHASE_COMPLETE")]
    [InlineData(401, "PURCHASE_COMPLETE_PACKAGE")]
    [InlineData(701, "PURCHASE_COMPLETE_PACKAGE")]
    public void Players_are_told_if_their_purchase_is_in_the_mailbox(int package, string key)
    {
        fixture.Replies[WebProtocol.buyPackage] = Delivered;
        Pay(package);
        // Enough for the first request, which comes after about 3 seconds.
        Advance(4);
        Assert.Equal($"{GetTexts(key).Title}: {GetTexts(key).Text}", fixture.UI.Shown[0]);
    }

    [Fact]
    public void After_six_requests_the_player_decides_whether_to_go_on()
    {
        fixture.Replies[WebProtocol.buyPackage] = ErrorCodes.NotPaid;
        Pay(401);
        Advance(40);
        // Pairs each time with the one before it, starting from 0, so times of 3, 7 and 12 give 3,
        // 4 and 5. Rounding absorbs the small steps of Advance.
        var intervals = requestTimes.Zip(
            requestTimes.Prepend(0),
            static (time, previous) => (int)Math.Round(time - previous)
        );
        Assert.Equal([3, 4, 5, 5, 5, 5], intervals);
        // While the question is on screen the UI is no longer busy, and no further request is
        // sent.
        Assert.Equal(("HX_PURCHASE_FAIL_RETRY", 0), (Assert.Single(fixture.UI.Shown), fixture.UI.BusyCount));
        fixture.UI.Accept();
        // Accepting starts a new series, whose first request falls within these 4 seconds.
        Advance(4);
        Assert.Equal(7, requestTimes.Count);
        Advance(40);
        fixture.UI.Decline();
        Advance(40);
        // Two series of six make 12. After declining, no request follows, and the callback has
        // received no result at all, neither delivered nor failed.
        Assert.Equal((12, 0), (requestTimes.Count, fixture.UI.BusyCount));
        Assert.Empty(results);
    }

    /// <summary>The error is only shown once.</summary>
    [Fact]
    public void The_delivery_is_requested_again_after_another_error()
    {
        fixture.Replies[WebProtocol.buyPackage] = "SVC.09999";
        Pay(101);
        Advance(8);
        Assert.Equal(2, requestTimes.Count);
        Assert.Single(fixture.UI.Shown, static text => text.StartsWith("Network Error"));
        fixture.Replies[WebProtocol.buyPackage] = Delivered;
        // Reaches 13 seconds in total, just past the third request at about 12.
        Advance(5);
        Assert.Equal([PurchaseProcess.Delivered], results);
    }

    /// <summary>
    /// A cancellation shows no message, another failure shows one. Both leave the UI free and send
    /// no delivery request.
    /// </summary>
    [Theory]
    [InlineData("errorCode=2.error message=No", PurchaseProcess.Canceled, 0)]
    [InlineData("errorCode=1.error message=No", PurchaseProcess.Failed, 1)]
    public void A_failed_payment_is_never_reported_as_delivered(string reason, int result, int messages)
    {
        Buy(101);
        publisher.PayListener!(Json.Write(new { result = "1", data = reason }));
        Advance(5);
        Assert.Equal([result], results);
        Assert.Equal((messages, 0, 0), (fixture.UI.Shown.Count, requestTimes.Count, fixture.UI.BusyCount));
    }

    /// <summary>The server doesn't know of the payments at first, so nothing is delivered.</summary>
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
    public void Packages_that_were_paid_but_not_delivered_are_requested_later(
        string unpaid,
        int package,
        string expected
    )
    {
        fixture.Replies[WebProtocol.getUnpaidUserCpList] = unpaid;
        fixture.Replies[WebProtocol.buyPackage] = ErrorCodes.NotPaid;
        PurchaseProcess.RetryUnfinishedPurchase(Shops, package, results.Add);
        // One second is enough here: unlike after a payment, the request doesn't wait 3 seconds.
        Advance(1);
        Assert.DoesNotContain(PurchaseProcess.Delivered, results);
        Assert.Empty(publisher.ReportedData);
        // The refused first attempt may have left results, which must not mix with those of the
        // second.
        results.Clear();
        fixture.Replies[WebProtocol.buyPackage] = Delivered;
        PurchaseProcess.RetryUnfinishedPurchase(Shops, package, results.Add);
        Advance(1);
        Assert.Equal(expected, string.Join(',', results));
    }

    [Fact]
    public void Purchases_can_be_disabled_for_iPhones()
    {
        ServiceInfo.Instance.ABTestInfoDic["BLOCK_IOS_PURCHASE"] = "1";
        // The setting alone doesn't block; the device must be an iPhone as well.
        Assert.False(PurchaseProcess.IsIosPurchaseBlock);
        Platform.Device = new MemoryDevice { Kind = "iphone" };
        Buy(101);
        // "Message: This game doesn't support purchases."
        Assert.Equal(": 消息内容：该游戏无法充值", Assert.Single(fixture.UI.Shown));
        // The purchase stops before the publisher receives an order.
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

    /// <summary>Buys a package, and reports a successful payment.</summary>
    void Pay(int package)
    {
        Buy(package);
        // Must follow Buy, since the result belongs to the purchase that is open.
        publisher.PayListener!("""{"result":"0","data":""}""");
    }

    void Advance(double seconds)
    {
        // Small steps let timed requests fall close to their due times; a single big step would
        // blur the intervals.
        for (double passed = 0; passed < seconds; passed += 0.05)
            fixture.Advance(0.05);
    }

    static IPopupString GetTexts(string key) => StringAccessor.Popup.GetPopupString(key);
}

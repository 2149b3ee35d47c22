/*
 * Runs paid purchases through the client's shop code, the publisher's payment notification and the
 * real server. The constructor logs in to the sample account. Buy starts a purchase as the player
 * would, while NotifyPayment posts the message with which a publisher reports a payment. Outcomes
 * reach the tests through a callback that appends to a shared list, so a test starts something,
 * waits with Online.Wait and then compares gems, mails or orders. The publisher and the token
 * belong to the static Platform, not to one test.
 */
using System.Text;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests purchases with the publisher and the real server: everything paid is delivered exactly once.
/// </summary>
public sealed class PaidOrderTests : IDisposable
{
    /// <summary>
    /// The gems in package 101, the one that the delivery test buys.
    /// </summary>
    const int Gems = 60;

    readonly AccountGame game = new();
    /// <summary>
    /// Codes of finished purchase attempts in the order of their arrival. Tests wait for its length
    /// to grow, so the second attempt of a test is at index 1.
    /// </summary>
    readonly List<int> results = [];

    public PaidOrderTests()
    {
        Platform.Publisher = new LocalPublisher();
        // This is the default token of NotifyPayment, so a test gets a wrong one only by passing
        // it.
        Platform.Secrets.SetString("publisher_token", SampleAccount.Token);
        Enter();
    }

    OnlineGame Online => game.Online;
    /// <summary>
    /// Reads the client's copy of the balance. What the server has stored shows up here only once
    /// the client has loaded it.
    /// </summary>
    int OwnedGems => game.Player.User.Asset.PrismPoint;
    static VLMShopManager Shops => PlayerFixture.Tables.ShopManager;

    public void Dispose()
    {
        game.Dispose();
        Platform.Publisher = new LocalPublisher();
    }

    /// <summary>
    /// The reply may get lost after the server has delivered the gems. Then the player chooses to try again.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Purchased_gems_are_delivered_once(bool isReplyLost)
    {
        int before = OwnedGems;
        if (isReplyLost)
            Online.Connection.ChangeRequest = request =>
            {
                // The hook sees every request of the client, including those without a body, but
                // acts only on the purchase command.
                if (Encoding.ASCII.GetString(request.Body ?? []).Contains("shop.buyPackage"))
                {
                    Online.Connection.LosesNextReply = true;
                    // The hook removes itself. Otherwise the reply to the second attempt would be
                    // lost too, and the purchase could not finish.
                    Online.Connection.ChangeRequest = static same => same;
                }
                return request;
            };
        Buy(101);
        Online.Wait(() =>
        {
            // The purchase waits for the player's answer, so the dialog has to be accepted while
            // polling. The pattern matches only if it is the latest one shown.
            if (Online.UI.Shown is [.., "DISCONNECT_NETWORK"])
                Online.UI.Accept();
            return results.Count > 0;
        });

        Assert.Equal([PurchaseProcess.Delivered], results);
        Assert.Equal(isReplyLost, Online.UI.Shown.Contains("DISCONNECT_NETWORK"));
        Assert.Equal(before + Gems, OwnedGems);
        // A new login loads the balance from the server, which would reveal a second delivery that
        // the client has not noticed.
        Enter();
        Assert.Equal(before + Gems, OwnedGems);
        PurchaseProcess.RetryUnfinishedPurchase(Shops, -1, results.Add);
        Online.Wait(() => results.Count > 1);
        Assert.Equal(PurchaseProcess.NoUnfinishedOrder, results[1]);
    }

    /// <summary>
    /// The game was closed before it could request the delivery. The package contains gems, which are added at once,
    /// and items, which arrive by mail.
    /// </summary>
    [Fact]
    public void Paid_packages_can_be_delivered_after_the_next_login()
    {
        int before = OwnedGems;
        int mails = MailCount;
        Assert.Equal(200, NotifyPayment(order: "a", 704, 12800));
        // The publisher sends the notification again if it has not received the first reply.
        Assert.Equal(200, NotifyPayment(order: "a", 704, 12800));
        Online.Restart();
        Enter();
        // Buy is never called in this test, so the retry has to find the order that the
        // notification left on the server.
        PurchaseProcess.RetryUnfinishedPurchase(Shops, -1, results.Add);
        Online.Wait(() => results.Count > 0);
        Assert.Equal(before + 1000, OwnedGems);
        Assert.Equal(mails + 1, MailCount);

        // Requesting a delivered order again succeeds but adds nothing. This lets a client repeat
        // the command after a lost reply.
        var repeated = Online.Send(static request => request.buyPackage(704, "a", "a", 12800).getGameAssetCash());
        Assert.Empty(repeated.ErrorCodes);
        Assert.Equal(before + 1000, OwnedGems);
        // The order belongs to another package.
        Assert.Equal(
            [ErrorCodes.NotPaid],
            Online.Send(static request => request.buyPackage(101, "a", "a", 600)).ErrorCodes
        );
    }

    /// <summary>Another server writes to the same database while the notification arrives.</summary>
    [Fact]
    public void No_order_is_lost_between_two_servers()
    {
        HttpResponse? notification = null;
        Online.Server.UpdateAccounts(player =>
        {
            notification = SendPayment("a", 101, 600);
            // Keeps the update open while the notification arrives, so that both writers overlap.
            // Without the pause, they might simply run one after the other.
            Thread.Sleep(500);
            player.SaveOrder(
                new()
                {
                    Name = "b",
                    PackageId = 101,
                    Amount = 600,
                }
            );
        });
        Online.Wait(() => notification!.IsDone);
        // The notification was sent first, but its order is expected after the one saved in the
        // open update. Both must exist.
        Online.Server.UpdateAccounts(static player =>
            Assert.Equal(["b", "a"], player.GetAll<Server.Order>().Select(static order => order.Name))
        );
    }

    [Fact]
    public void Invalid_payments_are_rejected()
    {
        // Package 101 costs 600. The wrong amount, the unknown account, the wrong token and the
        // empty order ID each spoil one part of that payment; only the wrong content type gives
        // 415.
        Assert.Equal(
            [400, 400, 400, 400, 400, 415],
            [
                NotifyPayment("a", 101, 1),
                NotifyPayment("a", 201, 50),
                NotifyPayment("a", 101, 600, guid: 999),
                NotifyPayment("a", 101, 600, token: "unknown"),
                NotifyPayment("", 101, 600),
                NotifyPayment("a", 101, 600, type: "text/plain"),
            ]
        );
        // The status codes alone would not show whether a rejected payment still left an order
        // behind.
        PurchaseProcess.RetryUnfinishedPurchase(Shops, -1, results.Add);
        Online.Wait(() => results.Count > 0);
        Assert.Equal([PurchaseProcess.NoUnfinishedOrder], results);
    }

    int MailCount =>
        Online.Send(static request => request.getMailCount())[WebProtocol.getMailCount].GetProperty("count").GetInt32();

    void Enter() => game.Enter(SampleAccount.Login);

    void Buy(int package) =>
        PurchaseProcess.Purchase(
            Shops,
            Shops.GetPackageStoreBase(package),
            Shops.GetShopUI(package),
            ShopTabType.Prism,
            results.Add
        );

    /// <summary>
    /// Sends the notification of a publisher about a payment, and returns the HTTP status of the reply.
    /// </summary>
    int NotifyPayment(
        string order,
        int package,
        int amount,
        int? guid = null,
        string type = "application/json",
        string token = SampleAccount.Token
    )
    {
        // Waits for the reply, unlike SendPayment, which returns at once so that a test can act
        // while the request is under way.
        var reply = SendPayment(order, package, amount, guid, type, token);
        Online.Wait(() => reply.IsDone);
        return reply.Status;
    }

    static HttpResponse SendPayment(
        string order,
        int package,
        int amount,
        int? guid = null,
        string type = "application/json",
        string token = SampleAccount.Token
    )
    {
        // Without an explicit account, the payment is for the one that is logged in.
        int account = guid ?? ClientAuthInfo.Instance.Guid;
        // The values are inserted without escaping, so an order name must not contain quotes or
        // backslashes.
        string payment =
            $$"""{"orderId":"{{order}}","productId":"{{package}}","guid":"{{account}}","amount":{{amount}}}""";
        return Platform.Http.Send(
            new(HalvexSDK.GetPaySyncURL(), "POST")
            {
                Body = Encoding.UTF8.GetBytes($$"""{"value":{{payment}}}"""),
                Headers = [new("Content-Type", type), new("Payer", $"{Platform.Device.Id}|||{token}")],
            }
        );
    }
}

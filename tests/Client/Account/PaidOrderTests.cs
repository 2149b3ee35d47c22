using System.Text;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Money, publisher, server and account together: what was paid arrives once.</summary>
public sealed class PaidOrderTests : IDisposable
{
    const int Gems = 60;

    readonly AccountGame game = new();
    readonly List<int> results = [];

    public PaidOrderTests()
    {
        Machine.Publisher = new LocalPublisher();
        Machine.Secrets.SetString("publisher_token", SampleAccount.Token);
        Enter();
    }

    OnlineGame Online => game.Online;
    int Owned => game.Player.User.Asset.PrismPoint;
    static VLMShopManager Shops => PlayerWorld.Tables.ShopManager;

    public void Dispose()
    {
        game.Dispose();
        Machine.Publisher = new LocalPublisher();
    }

    /// <summary>The line breaks when the server has paid out already; the player presses "again".</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Bought_gems_come_once(bool isReplyLost)
    {
        int before = Owned;
        if (isReplyLost)
            Online.Line.Change = request =>
            {
                if (Encoding.ASCII.GetString(request.Body ?? []).Contains("shop.buyPackage"))
                    (Online.Line.LosesNext, Online.Line.Change) = (true, static same => same);
                return request;
            };
        Buy(101);
        Online.Wait(() =>
        {
            if (Online.Front.Shown is [.., "DISCONNECT_NETWORK"])
                Online.Front.Press();
            return results.Count > 0;
        });

        Assert.Equal([PurchaseProcess.Delivered], results);
        Assert.Equal(isReplyLost, Online.Front.Shown.Contains("DISCONNECT_NETWORK"));
        Assert.Equal(before + Gems, Owned);
        Enter();
        Assert.Equal(before + Gems, Owned);
        PurchaseProcess.RetryUnfinishedPurchase(Shops, -1, results.Add);
        Online.Wait(() => results.Count > 1);
        Assert.Equal(PurchaseProcess.NothingUnpaid, results[1]);
    }

    /// <summary>The game went away before it could fetch them. Stones come by mail, gems at once.</summary>
    [Fact]
    public void What_was_paid_waits_for_the_next_visit()
    {
        int before = Owned;
        int mails = Mails;
        Assert.Equal(200, Tell(order: "a", 704, 12800));
        Assert.Equal(200, Tell(order: "a", 704, 12800)); // the publisher heard nothing the first time
        Online.Restart();
        Enter();
        PurchaseProcess.RetryUnfinishedPurchase(Shops, -1, results.Add);
        Online.Wait(() => results.Count > 0);
        Assert.Equal(before + 1000, Owned);
        Assert.Equal(mails + 1, Mails);

        var again = Online.Ask(static request => request.buyPackage(704, "a", "a", 12800).getGameAssetCash());
        Assert.Empty(again.Refused);
        Assert.Equal(before + 1000, Owned);
        Assert.Equal(["SVC.06001"], Online.Ask(static request => request.buyPackage(101, "a", "a", 600)).Refused); // another package's order
    }

    /// <summary>Another server has the same accounts, and is writing there.</summary>
    [Fact]
    public void Nothing_that_was_paid_is_lost_between_two_servers()
    {
        HttpReply? told = null;
        Online.Server.Change(player =>
        {
            told = Send("a", 101, 600);
            Thread.Sleep(500);
            player.Keep(
                new()
                {
                    Name = "b",
                    PackageId = 101,
                    Amount = 600,
                }
            );
        });
        Online.Wait(() => told!.Done);
        Online.Server.Change(static player =>
            Assert.Equal(["b", "a"], player.All<Server.Order>().Select(static order => order.Name))
        );
    }

    [Fact]
    public void What_nobody_can_have_paid_is_not_kept()
    {
        Assert.Equal(
            [400, 400, 400, 400, 400, 415],
            [
                Tell("a", 101, 1),
                Tell("a", 201, 50),
                Tell("a", 101, 600, guid: 999),
                Tell("a", 101, 600, token: "a stranger's"),
                Tell("", 101, 600),
                Tell("a", 101, 600, type: "text/plain"),
            ]
        );
        PurchaseProcess.RetryUnfinishedPurchase(Shops, -1, results.Add);
        Online.Wait(() => results.Count > 0);
        Assert.Equal([PurchaseProcess.NothingUnpaid], results);
    }

    int Mails =>
        Online.Ask(static request => request.getMailCount())[WebProtocol.getMailCount].GetProperty("count").GetInt32();

    void Enter() => game.Enter(SampleAccount.Login);

    void Buy(int package) =>
        PurchaseProcess.Purchase(
            Shops,
            Shops.GetPackageStoreBase(package),
            Shops.GetShopUI(package),
            ShopTabType.Prism,
            results.Add
        );

    /// <summary>As a publisher does it.</summary>
    int Tell(
        string order,
        int package,
        int amount,
        int? guid = null,
        string type = "application/json",
        string token = SampleAccount.Token
    )
    {
        var reply = Send(order, package, amount, guid, type, token);
        Online.Wait(() => reply.Done);
        return reply.Status;
    }

    static HttpReply Send(
        string order,
        int package,
        int amount,
        int? guid = null,
        string type = "application/json",
        string token = SampleAccount.Token
    ) =>
        Machine.Http.Send(
            new(HalvexSDK.GetPaySyncURL(), "POST")
            {
                Body = Encoding.UTF8.GetBytes(
                    $$$"""{"value":{"orderId":"{{{order}}}","productId":"{{{package}}}","guid":"{{{guid ?? ClientAuthInfo.Instance.Guid}}}","amount":{{{amount}}}}}"""
                ),
                Headers = [new("Content-Type", type), new("Payer", $"{Machine.Device.Id}|||{token}")],
            }
        );
}

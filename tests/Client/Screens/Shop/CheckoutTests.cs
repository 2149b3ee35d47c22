using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What the player sees on her way through a purchase. Whatever happens, the screen is free again.</summary>
public sealed class CheckoutTests : IDisposable
{
    const string Done = """{"status":true,"reward_list":[]}""";
    const string Refused = """{"status":false,"reward_list":[]}""";
    const int Snack = 203;
    const int Refill = 201;
    const int Weekend = 411;
    const int Gift = 412;
    const int Crystals = 801;
    const int Study = 502;

    readonly ServerWorld world = ServerWorld.WithTables();
    readonly List<bool> results = [];

    public CheckoutTests()
    {
        GameWiring.Connect(PlayerWorld.Tables, world.Player);
        (StringAccessor.UI, StringAccessor.Popup) = PlayerWorld.Texts;
        world.Answers[WebProtocol.buyPackage] = Done;
    }

    public void Dispose()
    {
        GameWiring.Disconnect();
        StringAccessor.Close();
        world.Dispose();
    }

    /// <summary>Each price as it stands in the tables, and one below it.</summary>
    [Theory]
    [InlineData(Snack, 3000, "PURCHASE_QUESTION_GOLD", "TRAINING_ERROR_GOLD", ShopTabType.Gold)]
    [InlineData(Refill, 50, "PURCHASE_QUESTION_PRISMPOINT", "LACK_POINT_PRISMPOINT", ShopTabType.Prism)]
    [InlineData(Weekend, 200, "PURCHASE_QUESTION_PRISMPOINT", "LACK_POINT_PRISMPOINT", ShopTabType.Prism)]
    [InlineData(Crystals, 800, "PURCHASE_QUESTION_PEAKPOINT", "NOT_ENOUGH_PEAKPOINT", ShopTabType.None)]
    public void Who_has_enough_is_asked_and_who_has_not_is_shown_the_way(
        int package,
        int price,
        string question,
        string shortage,
        ShopTabType way
    )
    {
        Own(package, price - 1);
        Buy(package);
        Assert.Equal([shortage], Shown);
        world.Press();
        Assert.Equal(way, world.Front.SceneParam is [ShopTabType tab] ? tab : ShopTabType.None);
        Assert.Empty(world.Sent);

        world.Front.Shown.Clear();
        Own(package, price);
        Buy(package);
        Assert.Equal([question], Shown);
        world.Press();
        Assert.Equal([question, Title("PURCHASE_COMPLETE"), "SFX_Buy_Cash"], Shown);
        Assert.Equal([true], results);
        Assert.Equal(0, world.Front.Waiting);
    }

    [Fact]
    public void A_gift_comes_without_a_question()
    {
        Buy(Gift);
        Assert.Equal([Title("PURCHASE_COMPLETE"), "SFX_Buy_Cash"], Shown);
        Assert.Equal([true], results);
    }

    [Theory]
    [InlineData(Refused, "PURCHASE_REFUSED")]
    [InlineData("SVC.00001", null)] // the link has told it
    public void A_refusal_is_never_called_a_success(string answer, string? told)
    {
        world.Answers[WebProtocol.buyPackage] = answer;
        Own(Study, 8000);
        Buy(Study);
        world.Press();
        Assert.Equal([false], results);
        Assert.Equal(0, world.Front.Waiting);
        Assert.DoesNotContain("SFX_Buy_Cash", Shown);
        if (told != null)
            Assert.Equal(told, Shown[^1]);
    }

    /// <summary>Nothing is asked of the server, and the player reads when she can buy it again.</summary>
    [Theory]
    [InlineData(3, 3, 0, "OVER_PURCHASE_COUNT")]
    [InlineData(3, 2, 0, null)]
    [InlineData(0, 5, 0, null)] // no limit at all
    [InlineData(null, 0, 1, "OVER_PURCHASE_COUNT")]
    [InlineData(null, 0, 0, null)]
    public void A_limit_ends_it_before_it_begins(int? limit, int count, int daysOfPass, string? told)
    {
        Own(Snack, 3000);
        var item = Item(Snack);
        item.UserPackageCycleRecord = limit == null ? null : new() { LimitCount = limit.Value, Count = count };
        item.UserFlatRateRecord = new() { RemainDay = daysOfPass };
        new Checkout(item).Begin();
        Assert.Equal(told == null ? "PURCHASE_QUESTION_GOLD" : Title(told), Assert.Single(Shown));
    }

    [Fact]
    public void A_sale_that_has_just_closed_sells_nothing()
    {
        Own(Refill, 50);
        var item = Item(Refill);
        item.PackageCycleBase = new() { DayOfWeek = "NNNNNNN" };
        new Checkout(item).Begin();
        Assert.Equal(["OVER_PURCHASE_LIMIT"], Shown);
    }

    /// <summary>Keys, and titles as far as they were shown as words.</summary>
    List<string> Shown => [.. world.Front.Shown.Select(static text => text.Split(':')[0])];

    static string Title(string key) => StringAccessor.Popup.GetPopupString(key).Title;

    ShopItemData Item(int package)
    {
        var item = world.Player.ShopManager.CreateShopItemData(package)!;
        item.PackageCycleBase = null; // on every day of the week
        return item;
    }

    void Buy(int package)
    {
        new Checkout(Item(package)) { Finished = results.Add }.Begin();
        world.Step();
    }

    void Own(int package, int amount)
    {
        var type = Item(package).PackageBase!.PaymentType;
        world.Player.User.SetUserAsset(
            new()
            {
                Gold = type == PaymentType.Gold ? amount : 0,
                PeakPoint = type == PaymentType.PeakPoint ? amount : 0,
            }
        );
        world.Player.User.SetCashInfo(
            new()
            {
                Cash = type == PaymentType.Cash ? amount : 99_999,
                ChargedCash = type == PaymentType.ChargedCash ? amount : 0,
            }
        );
    }
}

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// The messages of a purchase, and its result. The input must be free again at the end, whatever happens.
/// </summary>
public sealed class CheckoutTests : IDisposable
{
    const string SuccessReply = """{"status":true,"reward_list":[]}""";
    const string RejectedReply = """{"status":false,"reward_list":[]}""";

    // IDs of packages.
    const int Snack = 203;
    const int Refill = 201;
    const int Weekend = 411;
    const int Gift = 412;
    const int Crystals = 801;
    const int Study = 502;

    readonly ServerFixture fixture = ServerFixture.WithTables();
    readonly List<bool> results = [];

    public CheckoutTests()
    {
        DependencySetup.Connect(PlayerFixture.Tables, fixture.Player);
        (StringAccessor.UI, StringAccessor.Popup) = PlayerFixture.Texts;
        fixture.Replies[WebProtocol.buyPackage] = SuccessReply;
    }

    public void Dispose()
    {
        DependencySetup.Disconnect();
        StringAccessor.Close();
        fixture.Dispose();
    }

    /// <summary>
    /// Tries each purchase with one unit less than the price in the tables, and then with the exact price.
    /// </summary>
    [Theory]
    [InlineData(Snack, 3000, "PURCHASE_QUESTION_GOLD", "TRAINING_ERROR_GOLD", ShopTabType.Gold)]
    [InlineData(Refill, 50, "PURCHASE_QUESTION_PRISMPOINT", "LACK_POINT_PRISMPOINT", ShopTabType.Prism)]
    [InlineData(Weekend, 200, "PURCHASE_QUESTION_PRISMPOINT", "LACK_POINT_PRISMPOINT", ShopTabType.Prism)]
    [InlineData(Crystals, 800, "PURCHASE_QUESTION_PEAKPOINT", "NOT_ENOUGH_PEAKPOINT", ShopTabType.None)]
    public void The_price_is_confirmed_or_a_message_says_that_the_balance_is_too_low(
        int package,
        int price,
        string confirmationKey,
        string shortageKey,
        ShopTabType openedTab
    )
    {
        SetBalance(package, price - 1);
        Buy(package);
        Assert.Equal([shortageKey], Shown);
        fixture.PressButton();
        Assert.Equal(openedTab, fixture.UI.SceneParam is [ShopTabType tab] ? tab : ShopTabType.None);
        Assert.Empty(fixture.Sent);

        fixture.UI.Shown.Clear();
        SetBalance(package, price);
        Buy(package);
        Assert.Equal([confirmationKey], Shown);
        fixture.PressButton();
        Assert.Equal([confirmationKey, GetTitle("PURCHASE_COMPLETE"), "SFX_Buy_Cash"], Shown);
        Assert.Equal([true], results);
        Assert.Equal(0, fixture.UI.BusyCount);
    }

    [Fact]
    public void A_free_package_needs_no_confirmation()
    {
        Buy(Gift);
        Assert.Equal([GetTitle("PURCHASE_COMPLETE"), "SFX_Buy_Cash"], Shown);
        Assert.Equal([true], results);
    }

    [Theory]
    [InlineData(RejectedReply, "PURCHASE_REFUSED")]
    [InlineData(ErrorCodes.ServerError, null)] // The web client has already shown the error.
    public void A_failed_purchase_is_not_reported_as_a_success(string reply, string? messageKey)
    {
        fixture.Replies[WebProtocol.buyPackage] = reply;
        SetBalance(Study, 8000);
        Buy(Study);
        fixture.PressButton();
        Assert.Equal([false], results);
        Assert.Equal(0, fixture.UI.BusyCount);
        Assert.DoesNotContain("SFX_Buy_Cash", Shown);
        if (messageKey != null)
            Assert.Equal(messageKey, Shown[^1]);
    }

    /// <summary>If the limit is reached, the player sees a message instead of the confirmation.</summary>
    [Theory]
    [InlineData(3, 3, 0, "OVER_PURCHASE_COUNT")]
    [InlineData(3, 2, 0, null)]
    [InlineData(0, 5, 0, null)] // There is no limit.
    [InlineData(null, 0, 1, "OVER_PURCHASE_COUNT")]
    [InlineData(null, 0, 0, null)]
    public void An_offer_that_is_sold_out_cannot_be_bought(
        int? limit,
        int count,
        int remainingPassDays,
        string? messageKey
    )
    {
        SetBalance(Snack, 3000);
        var item = CreateOffer(Snack);
        item.UserPackageCycleRecord = limit == null ? null : new() { LimitCount = limit.Value, Count = count };
        item.UserFlatRateRecord = new() { RemainDay = remainingPassDays };
        new Checkout(item).Begin();
        Assert.Equal(messageKey == null ? "PURCHASE_QUESTION_GOLD" : GetTitle(messageKey), Assert.Single(Shown));
    }

    [Fact]
    public void A_package_cannot_be_bought_after_its_sale_has_ended()
    {
        SetBalance(Refill, 50);
        var item = CreateOffer(Refill);
        item.PackageCycleBase = new() { DayOfWeek = "NNNNNNN" };
        new Checkout(item).Begin();
        Assert.Equal(["OVER_PURCHASE_LIMIT"], Shown);
    }

    /// <summary>
    /// The messages and sounds so far: the key of a message, or its title if it was not shown by its key.
    /// </summary>
    List<string> Shown => [.. fixture.UI.Shown.Select(static text => text.Split(':')[0])];

    static string GetTitle(string key) => StringAccessor.Popup.GetPopupString(key).Title;

    ShopItemData CreateOffer(int package)
    {
        var item = fixture.Player.ShopManager.CreateShopItemData(package)!;
        item.PackageCycleBase = null; // On sale every day.
        return item;
    }

    void Buy(int package)
    {
        new Checkout(CreateOffer(package)) { Finished = results.Add }.Begin();
        fixture.Step();
    }

    void SetBalance(int package, int amount)
    {
        var type = CreateOffer(package).PackageBase!.PaymentType;
        fixture.Player.User.SetUserAsset(
            new()
            {
                Gold = type == PaymentType.Gold ? amount : 0,
                PeakPoint = type == PaymentType.PeakPoint ? amount : 0,
            }
        );
        fixture.Player.User.SetCashInfo(
            new()
            {
                Cash = type == PaymentType.Cash ? amount : 99_999,
                ChargedCash = type == PaymentType.ChargedCash ? amount : 0,
            }
        );
    }
}

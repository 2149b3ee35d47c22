/*
 * Drives SDKManager against a ScriptedPublisher, which records orders and reported data but
 * answers nothing by itself. A test starts a login or purchase and then plays the publisher by
 * passing JSON text to LoginListener or PayListener; the callbacks of the game write to the list
 * events. SDKManager, Platform, RawUserDataManager and ClientAuthInfo hold state that outlives a
 * test, so the constructor prepares it, with the publisher in place before Sdk.Init, and Dispose
 * resets it.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class PublisherTests : IDisposable
{
    /// <summary>
    /// The name ends in an emoji, which is missing from the access token expected below. The id 7
    /// is not in that token either: it carries the channeluserid u1.
    /// </summary>
    const string LoginResult =
        """{"result":"1","userinfo":{"id":7,"channelid":"c","channeluserid":"u1","username":"n😀","token":"t"}}""";

    readonly ScriptedPublisher publisher = new();
    readonly HeadlessWebUI ui = new();
    readonly List<string> events = [];

    public PublisherTests()
    {
        Platform.Publisher = publisher;
        Platform.Secrets = new MemoryPreferences();
        WebRequest2.UI = ui;
        RawUserDataManager.Instance.InitializeLoginData();
        Sdk.ClearSDKInfolist();
        Sdk.Init();
    }

    static SDKManager Sdk => SDKManager.GetInstance();

    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        Platform.Publisher = new LocalPublisher();
        Platform.Secrets = new MemoryPreferences();
        WebRequest2.UI = new HeadlessWebUI();
        RawUserDataManager.Instance.Reset();
        Sdk.ClearSDKInfolist();
        // These values are static state too: a token left by the session test would otherwise be
        // visible to the next test.
        ClientAuthInfo.Instance.ApiToken = "";
        ClientAuthInfo.Instance.SecretKey = "";
        ClientAuthInfo.Instance.Guid = 0;
    }

    /// <summary>
    /// Result 1 without userinfo counts as a failure, like result 2. Text that isn't JSON calls
    /// neither callback, so the expected string is empty.
    /// </summary>
    [Theory]
    [InlineData(LoginResult, true, "ok")]
    [InlineData("""{"result":"1"}""", false, "fail")]
    [InlineData("""{"result":"2","customParams":"Login"}""", false, "fail")]
    [InlineData("not JSON", false, "")]
    public void A_login_succeeds_or_fails_as_the_publisher_reports(string result, bool isLogin, string expected)
    {
        Login(result);
        Assert.Equal(expected, string.Join(",", events));
        Assert.Equal(isLogin, Sdk.IsLogin);
        Assert.Equal(
            isLogin ? ["DESKTOP|||u1|||n|||t|||c"] : [],
            Enumerable.Range(0, Sdk.GetSDKInfolistCount()).Select(static index => Sdk.GetSDKInfo(index).Accesstoken)
        );
    }

    [Fact]
    public void The_session_of_another_user_is_deleted()
    {
        Login(LoginResult);
        RawUserDataManager.Instance.GetObject<AuthData>().Set("token", "key", 12);
        // The same user logs in again and keeps the session; only the change from u1 to u2 empties
        // it.
        Login(LoginResult);
        Assert.Equal("token", ClientAuthInfo.Instance.ApiToken);
        Login(LoginResult.Replace("u1", "u2"));
        Assert.Equal("", ClientAuthInfo.Instance.ApiToken);
        // Loading the login data again shows that the stored session is gone as well, not just the
        // copy in ClientAuthInfo.
        RawUserDataManager.Instance.InitializeLoginData(); // Happens at the next start of the game.
        Assert.Equal("", ClientAuthInfo.Instance.ApiToken);
    }

    [Fact]
    public void A_payment_returns_its_order_with_the_number_of_the_publisher()
    {
        Login(LoginResult);
        // Drops the "ok" of the login, so that events holds only what the payment reports.
        events.Clear();
        Buy();
        var order = publisher.Order!;
        // The publisher gets the store's id store.1 and the price 600.9 cut to 600, while the
        // game's own id 7 comes back in the result.
        Assert.Equal(
            (600, "store.1", "CNY", "Gems", 1),
            (order.UnitPrice, order.ProductId, order.Currency, order.UnitName, order.Count)
        );
        // Result 2 delivers an order number without ending the payment. The first number is kept,
        // and a second one or unreadable text changes nothing.
        publisher.PayListener!("""{"result":"2","data":"first"}""");
        publisher.PayListener!("""{"result":"2","data":"second"}""");
        publisher.PayListener!("unreadable");
        Assert.Empty(events);
        publisher.PayListener!("""{"result":"0","data":"store.1"}""");
        var text = Assert.Single(events);
        Assert.Contains("\"amount\":600", text);
        Assert.Contains("\"productId\":\"7\"", text);
        Assert.Contains("\"orderId_sdk\":\"first\"", text);
    }

    /// <summary>
    /// Error code 2 becomes 20000 and any other code here becomes 0. Text without the errorCode
    /// pattern gives 0 and an empty message.
    /// </summary>
    [Theory]
    [InlineData("errorCode=2.error message=Canceled", 20000, "Canceled")]
    [InlineData("errorCode=7.error message=Broken", 0, "Broken")]
    [InlineData("no reason", 0, "")]
    public void A_failed_payment_reports_the_reason(string data, int code, string message)
    {
        Buy();
        publisher.PayListener!(Json.Write(new { result = "1", data }));
        Assert.Equal([Json.Write(new { value = new { result_code = code, result_msg = message } })], events);
    }

    [Fact]
    public void A_second_payment_fails_while_another_one_is_open()
    {
        Buy();
        Buy();
        // The second purchase fails at once, with the same 20000 as a canceled payment. The first
        // one stays open and can still succeed, which the next event shows.
        Assert.Contains("20000", Assert.Single(events));
        publisher.PayListener!("""{"result":"0","data":""}""");
        Assert.Contains("orderId", events[1]);
    }

    [Fact]
    public void Only_new_levels_and_purchases_are_reported_to_the_publisher()
    {
        var player = new VL2UserManager();
        player.User.SetUserAsset(
            new()
            {
                Guid = 9,
                NickName = "Lumi",
                Level = 3,
            }
        );
        Sdk.SetGameInfo(player);
        // Removes whatever SetGameInfo reported, so that index 0 is the level-up and index 1 the
        // purchase.
        publisher.ReportedData.Clear();
        // Level 3 is the level the player already has, so nothing is sent; 4 is new.
        Sdk.LevelUp(3);
        Assert.Empty(publisher.ReportedData);
        Sdk.LevelUp(4);
        Sdk.FinishPurchase("T", "", 648, null, null);
        Assert.StartsWith(
            "levelup {\"roleId\":\"9\",\"roleName\":\"Lumi\",\"roleLevel\":\"4\"",
            publisher.ReportedData[0]
        );
        // The price 648 is reported as 6.48, divided by 100.
        Assert.Contains("\"currencyAmount\":\"6.48\"", publisher.ReportedData[1]);
    }

    [Fact]
    public void Permissions_can_be_requested_again_after_they_were_denied()
    {
        // Only the camera is denied at first, and one denied permission is enough for the whole
        // request to fail.
        var device = new MemoryDevice { DeniedPermissions = { "android.permission.CAMERA" }, PermissionAnswer = false };
        Platform.Device = device;
        Constants.Android.Permission[] permissions =
        [
            Constants.Android.Permission.CAMERA,
            Constants.Android.Permission.READ_SMS,
        ];
        Sdk.GrantPermissions(permissions, Record("ok"), Record("fail"));
        device.PermissionAnswer = true;
        Sdk.GrantPermissions(permissions, Record("ok"), Record("fail"));
        Assert.Equal(["fail", "ok"], events);
        Assert.True(Sdk.CheckPermissions(permissions));
        // Dispose doesn't reset the device, so the test does it here.
        Platform.Device = new MemoryDevice();
    }

    /// <summary>
    /// The parser accepts more than strict JSON: single quotes, =&gt; or = for the colon,
    /// semicolons and comments. A number as value, a repeated key, or an unclosed comment or string
    /// makes it reject the text.
    /// </summary>
    [Theory]
    [InlineData("""{"result":"0","data":"x"}""", "0", "x")]
    [InlineData("""{ 'result' => "0"; /* why */ "data"="a\"b\u0041" # end""" + "\n}", "0", "a\"bA")]
    [InlineData("""{"result":"0","data":12}""", null, null)]
    [InlineData("""{"result":"0","result":"1"}""", null, null)]
    [InlineData("""{"result":"0" /* open""", null, null)]
    [InlineData("""{"result":"0""", null, null)]
    [InlineData("{}", null, null)]
    public void Invalid_objects_of_the_publisher_are_empty(string text, string? result, string? data)
    {
        var parsed = new HXJSONObject(text);
        Assert.Equal((result, data), (parsed.Get("result"), parsed.Get("data")));
        // One bad member empties the whole object: with "data":12 even the valid result is gone.
        if (result == null)
            Assert.Equal("{}", parsed.ToString());
    }

    /// <summary>
    /// The callbacks must be registered before the listener is called with the result.
    /// </summary>
    void Login(string result)
    {
        Sdk.AutoLoginWithSNS(Record("ok"), Record("fail"));
        publisher.LoginListener!(result);
    }

    /// <summary>
    /// Success and failure go to the same list, so tests tell them apart by the text.
    /// </summary>
    void Buy() => Sdk.Purchase("store.1", "7", "Gems", 600.9f, events.Add, events.Add);

    /// <summary>Creates a callback that records its name.</summary>
    Action<string> Record(string name) => _ => events.Add(name);
}

/// <summary>A publisher that records requests. Tests report the results by calling its listeners.</summary>
sealed class ScriptedPublisher : IPublisher
{
    public Action<string>? LoginListener { get; set; }
    public Action<string>? ExitListener { get; set; }
    public Action<string>? PayListener { get; set; }
    public PublisherOrder? Order { get; private set; }

    /// <summary>The data that the game has reported, each as its kind and its value.</summary>
    public List<string> ReportedData { get; } = [];

    public void Login(string customParams) { }

    public void Logout(string customParams) { }

    public void Exit() { }

    public void Purchase(PublisherOrder order) => Order = order;

    public void SetRoleData(string roleId, string roleName, string roleLevel, string zoneId, string zoneName) { }

    public void SetData(string key, string value) => ReportedData.Add($"{key} {value}");

    /// <summary>
    /// Gives the same answer for any key and ignores the value passed in.
    /// </summary>
    public string GetData(string key, string value) => "NO";
}

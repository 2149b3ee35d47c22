using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class PublisherTests : IDisposable
{
    const string Somebody =
        """{"result":"1","userinfo":{"id":7,"channelid":"c","channeluserid":"u1","username":"n😀","token":"t"}}""";

    readonly ScriptedPublisher publisher = new();
    readonly HeadlessFront front = new();
    readonly List<string> heard = [];

    public PublisherTests()
    {
        (Machine.Publisher, Machine.Secrets, WebRequest2.Front) = (publisher, new MemoryPreferences(), front);
        RawUserDataManager.Instance.InitializeLoginData();
        Sdk.ClearSDKInfolist();
        Sdk.Init();
    }

    static SDKManager Sdk => SDKManager.GetInstance();

    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        (Machine.Publisher, Machine.Secrets, WebRequest2.Front) = (
            new LocalPublisher(),
            new MemoryPreferences(),
            new HeadlessFront()
        );
        RawUserDataManager.Instance.Reset();
        Sdk.ClearSDKInfolist();
        (ClientAuthInfo.Instance.ApiToken, ClientAuthInfo.Instance.SecretKey, ClientAuthInfo.Instance.Guid) = (
            "",
            "",
            0
        );
    }

    [Theory]
    [InlineData(Somebody, true, "ok")]
    [InlineData("""{"result":"1"}""", false, "fail")]
    [InlineData("""{"result":"2","customParams":"Login"}""", false, "fail")]
    [InlineData("no answer at all", false, "")]
    public void ALoginEndsAsThePublisherSays(string answer, bool isLogin, string told)
    {
        Login(answer);
        Assert.Equal(told, string.Join(",", heard));
        Assert.Equal(isLogin, Sdk.IsLogin);
        Assert.Equal(
            isLogin ? ["DESKTOP|||u1|||n|||t|||c"] : [],
            Enumerable.Range(0, Sdk.GetSDKInfolistCount()).Select(static at => Sdk.GetSDKInfo(at).Accesstoken)
        );
    }

    [Fact]
    public void TheKeysOfAnotherMemberAreForgotten()
    {
        Login(Somebody);
        RawUserDataManager.Instance.GetObject<AuthData>().Set("token", "key", 12);
        Login(Somebody);
        Assert.Equal("token", ClientAuthInfo.Instance.ApiToken);
        Login(Somebody.Replace("u1", "u2"));
        Assert.Equal("", ClientAuthInfo.Instance.ApiToken);
        RawUserDataManager.Instance.InitializeLoginData(); // as the next start does
        Assert.Equal("", ClientAuthInfo.Instance.ApiToken);
    }

    [Fact]
    public void APaymentBringsItsOrderAndThePublishersNumber()
    {
        Login(Somebody);
        heard.Clear();
        Buy();
        var order = publisher.Order!;
        Assert.Equal(
            (600, "store.1", "CNY", "Gems", 1),
            (order.UnitPrice, order.ProductId, order.Currency, order.UnitName, order.Count)
        );
        publisher.PayListener!("""{"result":"2","data":"first"}""");
        publisher.PayListener!("""{"result":"2","data":"second"}""");
        publisher.PayListener!("unreadable");
        Assert.Empty(heard);
        publisher.PayListener!("""{"result":"0","data":"store.1"}""");
        var text = Assert.Single(heard);
        Assert.Contains("\"amount\":600", text);
        Assert.Contains("\"productId\":\"7\"", text);
        Assert.Contains("\"orderId_sdk\":\"first\"", text);
    }

    [Theory]
    [InlineData("errorCode=2.error message=Cancelled", 20000, "Cancelled")]
    [InlineData("errorCode=7.error message=Broken", 0, "Broken")]
    [InlineData("no reason", 0, "")]
    public void AFailedPaymentTellsWhy(string data, int code, string message)
    {
        Buy();
        publisher.PayListener!(Json.Write(new { result = "1", data }));
        Assert.Equal([Json.Write(new { value = new { result_code = code, result_msg = message } })], heard);
    }

    [Fact]
    public void ASecondPaymentIsRefusedWhileOneIsOpen()
    {
        Buy();
        Buy();
        Assert.Contains("20000", Assert.Single(heard));
        publisher.PayListener!("""{"result":"0","data":""}""");
        Assert.Contains("orderId", heard[1]);
    }

    [Fact]
    public void ThePublisherHearsOfTheRoleOnlyWhatChanged()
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
        publisher.Told.Clear();
        Sdk.LevelUp(3);
        Assert.Empty(publisher.Told);
        Sdk.LevelUp(4);
        Sdk.FinishPurchase("T", "", 648, null, null);
        Assert.StartsWith("levelup {\"roleId\":\"9\",\"roleName\":\"Lumi\",\"roleLevel\":\"4\"", publisher.Told[0]);
        Assert.Contains("\"currencyAmount\":\"6.48\"", publisher.Told[1]);
    }

    [Fact]
    public void PermissionsAreAskedForOnlyWhereTheyAreMissing()
    {
        var device = new MemoryDevice { Refused = { "android.permission.CAMERA" }, Allows = false };
        Machine.Device = device;
        Constants.Android.Permission[] wanted =
        [
            Constants.Android.Permission.CAMERA,
            Constants.Android.Permission.READ_SMS,
        ];
        Sdk.GrantPermissions(wanted, Hear("ok"), Hear("fail"));
        device.Allows = true;
        Sdk.GrantPermissions(wanted, Hear("ok"), Hear("fail"));
        Assert.Equal(["fail", "ok"], heard);
        Assert.True(Sdk.CheckPermissions(wanted));
        Machine.Device = new MemoryDevice();
    }

    [Theory]
    [InlineData("""{"result":"0","data":"x"}""", "0", "x")]
    [InlineData("""{ 'result' => "0"; /* why */ "data"="a\"b\u0041" # end""" + "\n}", "0", "a\"bA")]
    [InlineData("""{"result":"0","data":12}""", null, null)]
    [InlineData("""{"result":"0","result":"1"}""", null, null)]
    [InlineData("""{"result":"0" /* open""", null, null)]
    [InlineData("""{"result":"0""", null, null)]
    [InlineData("{}", null, null)]
    public void ThePublishersObjectsAreReadOrEmpty(string text, string? result, string? data)
    {
        var read = new HXJSONObject(text);
        Assert.Equal((result, data), (read.Get("result"), read.Get("data")));
        if (result == null)
            Assert.Equal("{}", read.ToString());
    }

    void Login(string answer)
    {
        Sdk.AutoLoginWithSNS(Hear("ok"), Hear("fail"));
        publisher.LoginListener!(answer);
    }

    void Buy() => Sdk.Purchase("store.1", "7", "Gems", 600.9f, heard.Add, heard.Add);

    Action<string> Hear(string word) => _ => heard.Add(word);
}

/// <summary>A publisher that only answers when a test does it.</summary>
sealed class ScriptedPublisher : IPublisher
{
    public Action<string>? LoginListener { get; set; }
    public Action<string>? ExitListener { get; set; }
    public Action<string>? PayListener { get; set; }
    public PublisherOrder? Order { get; private set; }
    public List<string> Told { get; } = [];

    public void Login(string customParams) { }

    public void Logout(string customParams) { }

    public void Exit() { }

    public void Purchase(PublisherOrder order) => Order = order;

    public void SetRoleData(string roleId, string roleName, string roleLevel, string zoneId, string zoneName) { }

    public void SetData(string key, string value) => Told.Add($"{key} {value}");

    public string GetData(string key, string value) => "NO";
}

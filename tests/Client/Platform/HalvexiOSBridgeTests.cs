/*
 * Feeds event texts to HalvexiOSBridge as the plug-in would and checks which callbacks they reach.
 * An event is a name and its values, separated by three vertical bars. Callbacks made by Record
 * append their name and text to one list, so a test sees the calls, their order and their
 * arguments together. Two further tests cover the conversion of logins and the JSON text of an
 * order record.
 */
using System.Text.Json;

namespace Velmora.Tests;

/// <summary>Handles events of the publisher's plug-in for iOS.</summary>
public sealed class HalvexiOSBridgeTests
{
    const string AgreementRejected = "LOGINFAILED|||用户拒绝协议"; // "The user has rejected the agreement."
    const string Login = "LOGINSUCCESS|||7|||Lumi|||key";

    /// <summary>The data of a purchase, which don't matter for the events.</summary>
    static readonly PartnerPayInfoHelper payInfo = new(
        RoleId: "",
        RoleName: "",
        ServerId: "",
        ServerName: "",
        OrderId: "",
        ProductId: "",
        ProductName: "",
        CurrencyType: "CNY",
        ProductPrice: 600,
        ProductCount: 1,
        CallbackInfo: "",
        CallbackURL: "",
        OrderType: 0
    );

    readonly HalvexiOSBridge bridge = new(new NullHalvexiOSPlugin());
    readonly List<string> events = [];

    /// <summary>
    /// The first argument is the expected list of calls, joined by commas, and the others are the
    /// events. A login without its third value calls nothing. A failure without a reason, or with
    /// that of the unfinished initialization, answers the request, so a login after it is ignored.
    /// After another reason, a rejected agreement or a closed window the request stays open, and a
    /// following login still succeeds. Logout and payment callbacks stay registered and answer
    /// repeated events.
    /// </summary>
    [Theory]
    [InlineData("login 7|||Lumi|||key", Login)]
    [InlineData("", "LOGINSUCCESS|||7|||Lumi")]
    [InlineData("failure LOGINFAILED", "LOGINFAILED", Login)]
    [InlineData("failure LOGINFAILED", "LOGINFAILED|||初始化未完成")] // "The initialization is not complete."
    [InlineData("login 7|||Lumi|||key", "LOGINFAILED|||another reason", Login)]
    [InlineData("", AgreementRejected, Login)]
    [InlineData("", "LOGINUICLOSED", Login)]
    [InlineData("logout a,logout b", "LOGOUT|||a", "LOGOUT|||b")]
    [InlineData("paid PAYSUCCESS", "PAYSUCCESS", "PAYSUCCESS")]
    [InlineData("unpaid NONE ''", "PAYFAILED")]
    // "The user's real name is not verified yet."
    [InlineData("unpaid PAY_FAIL_AUTHERROR '用户还未实名认证'", "PAYFAILED|||用户还未实名认证")]
    [InlineData("", "SOMETHING|||else")]
    public void Each_event_calls_the_callback_of_its_request(string expected, params string[] pluginEvents)
    {
        // The callbacks have to be registered before the first event, because the bridge passes an
        // event on to whatever is registered at that time.
        bridge.Login(Record("login"), Record("failure"));
        bridge.LogoutListener(Record("logout"));
        // The callback for failure gets an event that HalvexController splits into a code and a
        // message. Without a reason these are NONE and an empty text.
        bridge.Purchase(
            payInfo,
            Record("paid"),
            pluginEvent =>
                events.Add(
                    $"unpaid {HalvexController.GetResultCode(pluginEvent)} '{HalvexController.GetMessage(pluginEvent)}'"
                )
        );
        foreach (string pluginEvent in pluginEvents)
            bridge.OnEvent(pluginEvent);
        Assert.Equal(expected, string.Join(",", events));
    }

    [Fact]
    public void The_player_can_log_in_again_after_rejecting_the_agreement()
    {
        bridge.Login(Record("first"), Record("first"));
        bridge.OnEvent(AgreementRejected);
        // The rejected request is still open here, so the second one has to replace its callbacks.
        // Otherwise the login would reach "first", which is recorded for success and failure
        // alike.
        bridge.Login(Record("second"), Record("second"));
        bridge.OnEvent(Login);
        Assert.Equal(["second 7|||Lumi|||key"], events);
    }

    /// <summary>
    /// Three values convert to the result 1 with the key as the token. With the key missing the
    /// result is 2, and no token can be read.
    /// </summary>
    [Theory]
    [InlineData("7|||Lumi|||key", "1")]
    [InlineData("7|||Lumi", "2")]
    public void A_login_is_converted_to_the_format_of_the_other_platforms(string text, string result)
    {
        // The elements belong to the document, so it must stay open until both checks are done.
        using var reply = JsonDocument.Parse(HalvexController.ParseIOSLogin(text));
        Assert.Equal(result, HXOnlineUser.GetText(reply.RootElement, "result"));
        Assert.Equal(result == "1" ? "key" : null, HXOnlineUser.Read(reply.RootElement)?.Token);
    }

    [Fact]
    public void Records_are_sent_with_the_names_of_their_members() =>
        Assert.Equal(
            """{"OrderNo":"A","CurrencyType":"CNY","Amount":6.5}""",
            new OrderCreatingDataForUpload("A", "CNY", 6.5f).ToString()
        );

    /// <summary>Creates a callback that records its name and the text that it receives.</summary>
    Action<string> Record(string name) => text => events.Add($"{name} {text}");
}

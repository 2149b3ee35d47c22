/*
 * Sends events such as LOGINSUCCESS|||7|||Lumi|||key into a HalvexiOSBridge and checks which
 * registered callbacks run and with what text. Callbacks made by Hear add their word and the text
 * to the shared list heard, so one joined string shows order and arguments together. Two more
 * tests check the JSON made from a login text and the JSON of an order record.
 */
using System.Text.Json;

namespace Velmora.Tests;

/// <summary>What the publisher's plug-in of the other phones tells.</summary>
public sealed class OtherPhoneTests
{
    const string Refused = "LOGINFAILED|||用户拒绝协议";
    const string Login = "LOGINSUCCESS|||7|||Lumi|||key";

    readonly HalvexiOSBridge bridge = new(new NoHalvexiOSPlugin());
    readonly List<string> heard = [];

    /// <summary>
    /// A login or payment callback is used up by its first result: a Login after LOGINFAILED, or a
    /// second PAYSUCCESS, is not heard. The logout listener stays, so both logouts are heard. A
    /// LOGINFAILED with another reason leaves the login waiting.
    /// </summary>
    [Theory]
    [InlineData("in 7|||Lumi|||key", Login)]
    [InlineData("", "LOGINSUCCESS|||7|||Lumi")]
    [InlineData("no LOGINFAILED", "LOGINFAILED", Login)]
    [InlineData("no LOGINFAILED", "LOGINFAILED|||初始化未完成")]
    [InlineData("in 7|||Lumi|||key", "LOGINFAILED|||another reason", Login)]
    [InlineData("", Refused, Login)]
    [InlineData("", "LOGINUICLOSED", Login)]
    [InlineData("out a,out b", "LOGOUT|||a", "LOGOUT|||b")]
    [InlineData("paid PAYSUCCESS", "PAYSUCCESS", "PAYSUCCESS")]
    [InlineData("""unpaid {"value":{"result_code":0,"result_msg":""}}""", "PAYFAILED")]
    [InlineData("unpaid 1", "PAYFAILED|||用户还未实名认证")]
    [InlineData("", "SOMETHING|||else")]
    public void EachEventReachesWhoWaitsForIt(string told, params string[] events)
    {
        bridge.Login(Hear("in"), Hear("no"));
        bridge.LogoutListener(Hear("out"));
        // A failure whose code starts with 1 is shortened to "1"; code 0 is compared as the whole
        // JSON text.
        bridge.Purchase(
            new("", "", "", "", "", "", "", "CNY", 600, 1, "", "", 0),
            Hear("paid"),
            text => heard.Add($"unpaid {(text.Contains("code\":1") ? "1" : text)}")
        );
        foreach (string text in events)
            bridge.OnEvent(text);
        Assert.Equal(told, string.Join(",", heard));
    }

    [Fact]
    public void ARefusedAgreementLeavesTheNextLoginFree()
    {
        // Success and failure share one word, so any late call to the first pair would show up.
        bridge.Login(Hear("first"), Hear("first"));
        bridge.OnEvent(Refused);
        bridge.Login(Hear("second"), Hear("second"));
        bridge.OnEvent(Login);
        Assert.Equal(["second 7|||Lumi|||key"], heard);
    }

    [Theory]
    [InlineData("7|||Lumi|||key", "1")]
    [InlineData("7|||Lumi", "2")]
    public void ItsLoginCountsAsOneFromHere(string text, string result)
    {
        using var answer = JsonDocument.Parse(HalvexController.IOSLoginOf(text));
        Assert.Equal(result, HXOnlineUser.Text(answer.RootElement, "result"));
        Assert.Equal(result == "1" ? "key" : null, HXOnlineUser.Read(answer.RootElement)?.Token);
    }

    [Fact]
    public void RecordsTravelUnderTheirOwnNames() =>
        Assert.Equal(
            """{"OrderNo":"A","CurrencyType":"CNY","Amount":6.5}""",
            new OrderCreatingDataForUpload("A", "CNY", 6.5f).ToString()
        );

    Action<string> Hear(string word) => text => heard.Add($"{word} {text}");
}

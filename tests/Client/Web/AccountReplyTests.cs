using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class AccountReplyTests : IDisposable
{
    readonly ServerWorld world = new();

    public void Dispose()
    {
        SDKManager.GetInstance().ClearSDKInfolist();
        var session = ClientAuthInfo.Instance;
        (session.RegNation, session.BlockType, session.BlockEndDate, session.TransferCode, session.IsNew) = (
            "",
            "",
            "",
            "",
            false
        );
        (IngameBridgeData.m_GameToken, IngameBridgeData.m_OnetimeURL) = (null, null);
        Machine.Secrets = new MemoryPreferences();
        world.Dispose();
    }

    [Fact]
    public void ALoginIsKeptUntilTheAccountIsBlocked()
    {
        var session = ClientAuthInfo.Instance;
        SDKManager.GetInstance().SetSDKInfo("access");
        world.Answers[WebProtocol.authLogin] =
            """{"API_TOKEN":"t","SECRET_KEY":"s","guid":12,"reg_nation":"JP","isNewYN":"Y"}""";
        world.Send(new WebRequest2().authLogin());
        Assert.Equal(
            ("t", "s", 12, "JP", true, "t"),
            (
                session.ApiToken,
                session.SecretKey,
                session.Guid,
                session.RegNation,
                session.IsNew,
                Machine.Secrets.GetString("api_token")
            )
        );

        world.Answers[WebProtocol.authLogin] =
            """{"type":"T","end_date":"20300101000000","API_TOKEN":"x","guid":13,"reg_nation":"KR"}""";
        world.Send(new WebRequest2().authLogin());

        Assert.Equal(
            ("T", "20300101000000", "t", 12, "JP", true),
            (session.BlockType, session.BlockEndDate, session.ApiToken, session.Guid, session.RegNation, session.IsNew)
        );
    }

    [Fact]
    public void ARefusedCodeLeavesTheOldOne()
    {
        world.Answers[WebProtocol.getTransferCode] = """{"status":true,"transfer_code":"one"}""";
        world.Send(new WebRequest2().getTransferCode());
        world.Answers[WebProtocol.getTransferCode] = """{"status":false,"transfer_code":"two"}""";
        world.Send(new WebRequest2().getTransferCode());

        Assert.Equal("one", ClientAuthInfo.Instance.TransferCode);
    }

    [Fact]
    public void TheServerNamesItsAddressesAndTests()
    {
        var service = ServiceInfo.Instance;
        (service.ChatServerIp, service.ChatServerPort) = ("127.0.0.1", 38275); // what isn't named stays
        world.Answers[WebProtocol.getServiceInfo] =
            """{"api_url":"http://other/rpc","event_url":"http://events","coupon_yn":true}""";
        world.Answers[WebProtocol.getAbTestList] =
            """{"ab_test_list":[{"type":"A","value":"1"},{"type":"A","value":"2"},{"value":"3"}]}""";

        world.Send(new WebRequest2().getServiceInfo());
        world.Send(new WebRequest2().getAbTestList().setAbTestUserData("SURVEY", "x"));
        world.Send(new WebRequest2().setAbTestUserData("SURVEY", "y"));

        Assert.Equal(
            ("http://events", true, "127.0.0.1", 38275),
            (service.EventUrl, service.Coupon, service.ChatServerIp, service.ChatServerPort)
        );
        Assert.Equal(
            [ServerWorld.Address, "http://other/rpc", "http://other/rpc"],
            world.Sent.Select(static sent => sent.Url)
        );
        Assert.Equal(
            ("2", 1, "y"),
            (service.GetABTestInfoValue("A", ""), service.ABTestInfoDic.Count, service.GetABTestUserDataValue("SURVEY"))
        );
        service.ABTestInfoDic.Clear();
        service.ABTestUserDataDic.Clear();
        (service.EventUrl, service.Coupon) = (null, false);
    }

    [Fact]
    public void APreviewOpensThePlay()
    {
        world.Answers[WebProtocol.quickPreview] =
            """{"game_token":"one","pattern_url":["http://chart/1","http://chart/2"]}""";
        world.Send(new WebRequest2().quickPreview(1, "easy", 0, auto: false, retry: false));
        world.Answers[WebProtocol.quickPreview] = """{"game_token":"two","pattern_url":[]}""";
        world.Send(new WebRequest2().quickPreview(1, "easy", 0, auto: false, retry: true));

        Assert.Equal(("two", "http://chart/1"), (IngameBridgeData.m_GameToken, IngameBridgeData.m_OnetimeURL));
    }

    [Fact]
    public void ItemsAndMissionsAreThoseOfTheReply()
    {
        world.Answers[WebProtocol.getItemInvenList] = """{"itemInvenList":[{"item_id":9,"count":2}]}""";
        world.Answers[WebProtocol.getSuddenMission] = """{"sudden_mission_id":4,"target_nickname":"Rival"}""";

        world.Send(new WebRequest2().getItemInvenList().getSuddenMission());

        Assert.Equal((9, 2), world.Player.ItemManager.ItemList.Select(static item => (item.Id, item.Count)).Single());
        Assert.Equal("Rival", world.Player.QuestManager.CurrentSuddenMissionInfo?.TargetNickname);
    }
}

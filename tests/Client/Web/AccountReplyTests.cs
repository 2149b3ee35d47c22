using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class AccountReplyTests : IDisposable
{
    readonly ServerFixture fixture = new();

    public void Dispose()
    {
        SDKManager.GetInstance().ClearSDKInfolist();
        var session = ClientAuthInfo.Instance;
        session.RegNation = "";
        session.BlockType = "";
        session.BlockEndDate = "";
        session.TransferCode = "";
        session.IsNew = false;
        IngameBridgeData.m_GameToken = null;
        IngameBridgeData.m_OnetimeURL = null;
        Platform.Secrets = new MemoryPreferences();
        fixture.Dispose();
    }

    [Fact]
    public void A_login_replaces_the_session_unless_the_account_is_blocked()
    {
        var session = ClientAuthInfo.Instance;
        SDKManager.GetInstance().SetSDKInfo("access");
        fixture.Replies[WebProtocol.authLogin] =
            """{"API_TOKEN":"t","SECRET_KEY":"s","guid":12,"reg_nation":"JP","isNewYN":"Y"}""";
        fixture.Send(new WebRequest2().authLogin());
        Assert.Equal(
            ("t", "s", 12, "JP", true, "t"),
            (
                session.ApiToken,
                session.SecretKey,
                session.Guid,
                session.RegNation,
                session.IsNew,
                Platform.Secrets.GetString("api_token")
            )
        );

        // The account is blocked until 2030.
        fixture.Replies[WebProtocol.authLogin] =
            """{"type":"T","end_date":"20300101000000","API_TOKEN":"x","guid":13,"reg_nation":"KR"}""";
        fixture.Send(new WebRequest2().authLogin());

        Assert.Equal(
            ("T", "20300101000000", "t", 12, "JP", true),
            (session.BlockType, session.BlockEndDate, session.ApiToken, session.Guid, session.RegNation, session.IsNew)
        );
    }

    [Fact]
    public void A_failed_request_for_a_transfer_code_keeps_the_old_code()
    {
        fixture.Replies[WebProtocol.getTransferCode] = """{"status":true,"transfer_code":"one"}""";
        fixture.Send(new WebRequest2().getTransferCode());
        fixture.Replies[WebProtocol.getTransferCode] = """{"status":false,"transfer_code":"two"}""";
        fixture.Send(new WebRequest2().getTransferCode());

        Assert.Equal("one", ClientAuthInfo.Instance.TransferCode);
    }

    [Fact]
    public void The_server_sets_its_addresses_and_the_AB_tests()
    {
        var service = ServiceInfo.Instance;
        fixture.Replies[WebProtocol.getServiceInfo] =
            """{"api_url":"http://other/rpc","event_url":"http://events","chat_server_ip":"chat","chat_server_port":7001,"coupon_yn":true}""";
        fixture.Replies[WebProtocol.getAbTestList] =
            """{"ab_test_list":[{"type":"A","value":"1"},{"type":"A","value":"2"}]}""";

        fixture.Send(new WebRequest2().getServiceInfo());
        fixture.Send(new WebRequest2().getAbTestList().setAbTestUserData("SURVEY", "x"));
        fixture.Send(new WebRequest2().setAbTestUserData("SURVEY", "y"));

        Assert.Equal(
            ("http://events", true, "chat", 7001),
            (service.EventUrl, service.Coupon, service.ChatServerIp, service.ChatServerPort)
        );
        Assert.Equal(
            [ServerFixture.Address, "http://other/rpc", "http://other/rpc"],
            fixture.Sent.Select(static sent => sent.Url)
        );
        Assert.Equal(
            ("2", 1, "y"),
            (service.GetABTestInfoValue("A", ""), service.ABTestInfoDic.Count, service.GetABTestUserDataValue("SURVEY"))
        );
        service.ABTestInfoDic.Clear();
        service.ABTestUserDataDic.Clear();
        (service.EventUrl, service.Coupon) = (null, false);
        (service.ChatServerIp, service.ChatServerPort) = ("127.0.0.1", 38275);
    }

    [Fact]
    public void A_preview_sets_the_token_and_the_chart_address_of_a_play()
    {
        fixture.Replies[WebProtocol.quickPreview] =
            """{"game_token":"one","pattern_url":["http://chart/1","http://chart/2"]}""";
        fixture.Send(new WebRequest2().quickPreview(1, "easy", 0, auto: false, retry: false));
        fixture.Replies[WebProtocol.quickPreview] = """{"game_token":"two","pattern_url":[]}""";
        fixture.Send(new WebRequest2().quickPreview(1, "easy", 0, auto: false, retry: true));

        Assert.Equal(("two", "http://chart/1"), (IngameBridgeData.m_GameToken, IngameBridgeData.m_OnetimeURL));
    }

    [Fact]
    public void Replies_without_a_list_or_a_balance_change_nothing()
    {
        Send(
            """{"cashInfo":{"cash":7}}""",
            """{"chatBlockList":[{"guid":5}]}""",
            """{"package_cycle_record_status":[{"package_id":1}]}""",
            """{"flat_rate_record":[{"package_id":1}]}""",
            """{"collectionGroupRewardRecord":[{"group_id":1}]}"""
        );
        Assert.Equal((7, 1, 1, 1, 1), GetCounts());
        Send("{}", "{}", "{}", "{}", "{}");
        Assert.Equal((7, 1, 1, 1, 1), GetCounts());

        void Send(string cash, string blockedPlayers, string packages, string passes, string collection)
        {
            fixture.Replies[WebProtocol.getGameAssetCash] = cash;
            fixture.Replies[WebProtocol.getChatBlockList] = blockedPlayers;
            fixture.Replies[WebProtocol.getPackageCycleStatus] = packages;
            fixture.Replies[WebProtocol.getFlatRateRecord] = passes;
            fixture.Replies[WebProtocol.getCollectionGroupRewardRecord] = collection;
            fixture.Send(
                new WebRequest2()
                    .getGameAssetCash()
                    .getChatBlockList()
                    .getPackageCycleStatus()
                    .getFlatRateRecord()
                    .getCollectionGroupRewardRecord()
            );
        }

        (int, int, int, int, int) GetCounts()
        {
            var player = fixture.Player;
            return (
                player.User.PrismPoint,
                player.ChatManager.GetBlockList().Count,
                player.ShopManager.GetUserPackageCycleRecordList().Count,
                player.ShopManager.GetUserFlatRateRecordList().Count,
                player.QuestManager.GetCollectionGroupQuestRewardRecordList(0).Count
            );
        }
    }

    [Fact]
    public void Replies_update_the_items_and_the_sudden_mission()
    {
        fixture.Replies[WebProtocol.getItemInvenList] = """{"itemInvenList":[{"item_id":9,"count":2}]}""";
        fixture.Replies[WebProtocol.getSuddenMission] = """{"sudden_mission_id":4,"target_nickname":"Rival"}""";

        fixture.Send(new WebRequest2().getItemInvenList().getSuddenMission());

        Assert.Equal((9, 2), fixture.Player.ItemManager.ItemList.Select(static item => (item.Id, item.Count)).Single());
        Assert.Equal("Rival", fixture.Player.QuestManager.CurrentSuddenMissionInfo?.TargetNickname);
    }
}

using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class GhostPvpEntryTests : IDisposable
{
    const string Open = """{"openYN":"Y","cal_time":1000,"end_time":2000}""";

    readonly ServerWorld world = ServerWorld.WithTables();

    /// <summary>A whole game that ran before has put its own question here.</summary>
    public GhostPvpEntryTests() => GhostPVPEnterProcessor.CheckOpenContents = static _ => true;

    public void Dispose() => world.Dispose();

    GhostPVPEnterProcessor Entry => new(world.Player.GhostPVPManager);

    void Answers(string info, int rehearsals, string reward = "{}")
    {
        world.Answers[WebProtocol.getPvpInfo] = info;
        world.Answers[WebProtocol.getPvpRankingReward] = reward;
        world.Answers[WebProtocol.getRehearsalInfo] =
            """{"rehearsalInfo":{"assetInfo":{"play_count":""" + rehearsals + "}}}";
    }

    /// <summary>Three requests may follow one another.</summary>
    void Go(Action enter)
    {
        enter();
        for (var request = 0; request < 3; request++)
            world.Step();
    }

    [Theory]
    [InlineData(Open, 0, false, "scene 28")]
    [InlineData(Open, 1, false, "scene 26")]
    [InlineData(Open, 1, true, "scene 28")]
    [InlineData("""{"openYN":"Y","cal_time":0,"end_time":2000}""", 1, false, "GhostPVPDeterminePopup")]
    [InlineData("""{"openYN":"N","cal_time":1000}""", 1, false, "SVC_NOT_OPEN_PVP")]
    public void Players_come_where_the_week_stands(string info, int rehearsals, bool rehearsalOnly, string shown)
    {
        Answers(info, rehearsals);
        Go(rehearsalOnly ? Entry.EnterRehearsal : () => Entry.Enter(fromMainLobby: true));
        Assert.Equal([shown], world.Front.Shown);
        Assert.Equal(!rehearsalOnly, GameStateManager.Instance.GetState<RehearsalFromMainLobbyState>().FromMainLobby);
        Assert.Equal(shown == "scene 26" ? 3 : 2, world.Sent.Count);
    }

    [Fact]
    public void What_the_last_week_earned_comes_first()
    {
        Answers(Open, rehearsals: 0, """{"status":true,"ranking":3,"ranking_grade":2}""");
        Go(() => Entry.Enter(fromMainLobby: false));
        Assert.Equal(["GhostPVPGetRewardPopup"], world.Front.Shown);
        world.Press();
        Assert.Equal("scene 28", world.Front.Shown[^1]);
    }

    [Theory]
    [InlineData("""{"shopList":[{"name":"X","openYN":"Y"},{"name":"GPSHOP","openYN":"Y"}]}""", "scene 47")]
    [InlineData("""{"shopList":[{"name":"GPSHOP","openYN":"N"}]}""", "SVC_NOT_OPEN_PVP")]
    [InlineData("{}", "SVC_NOT_OPEN_PVP")]
    public void The_shop_opens_when_the_server_says_so(string reply, string shown)
    {
        world.Answers[WebProtocol.getShopInfo] = reply;
        Go(Entry.EnterPvpShop);
        Assert.Equal([shown], world.Front.Shown);
    }

    [Fact]
    public void New_opponents_are_paid_by_the_refreshes_so_far()
    {
        var (player, heard) = (world.Player, new List<object?>());
        player.User.SetUserAsset(new() { PrismPoint = 100 });
        player.GhostPVPManager.ReceivePvpMatchList(new() { RefreshCount = 1 });
        player.GhostPVPManager.OnChangeGhostPvpRankingInfoEvent += ranking => heard.Add(ranking?.Elo);
        world.Answers[WebProtocol.refreshPvpMatchList] = """{"status":true}""";
        world.Answers[WebProtocol.getPvpMatchList] = """{"refresh_count":9}""";
        world.Answers[WebProtocol.getMyPvpRanking] = """{"elo":1500}""";
        Go(() => player.GhostPVPManager.RequestRefreshPvpMatchList(isNew => heard.Add(isNew)));
        world.Answers[WebProtocol.refreshPvpMatchList] = """{"status":false}""";
        Go(() => player.GhostPVPManager.RequestRefreshPvpMatchList(isNew => heard.Add(isNew)));
        Assert.Equal([1500, true, 1500, false], heard);
        Assert.Equal(90, player.User.PrismPoint);
    }
}

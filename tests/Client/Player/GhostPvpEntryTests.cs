/*
 * Checks which screen or message the duel mode opens for given server replies. SetReplies prepares
 * the answers for the week, the rehearsals and the ranking reward; Run performs an entry action
 * and steps the fixture until its chain of requests has been answered. The tests then compare the
 * names of the opened screens, the number of requests and the player's balance.
 */
using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class GhostPvpEntryTests : IDisposable
{
    // The screens that can open: 26 shows the opponents, 28 the rehearsals, and 47 the shop.

    const string OpenWeek = """{"openYN":"Y","cal_time":1000,"end_time":2000}""";

    readonly ServerFixture fixture = ServerFixture.WithTables();

    /// <summary>
    /// Restores the default condition, because an earlier test of the whole game may have replaced it.
    /// </summary>
    public GhostPvpEntryTests() => GhostPVPEnterProcessor.CheckOpenContents = static _ => true;

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// A new processor is made for each access, while the duel manager behind it stays the same for
    /// the whole test.
    /// </summary>
    GhostPVPEnterProcessor Entry => new(fixture.Player.GhostPVPManager);

    void SetReplies(string info, int rehearsals, string reward = "{}")
    {
        fixture.Replies[WebProtocol.getPvpInfo] = info;
        fixture.Replies[WebProtocol.getPvpRankingReward] = reward;
        fixture.Replies[WebProtocol.getRehearsalInfo] =
            """{"rehearsalInfo":{"assetInfo":{"play_count":""" + rehearsals + "}}}";
    }

    /// <summary>Runs an action and waits for its requests. There can be up to three, one after another.</summary>
    void Run(Action action)
    {
        action();
        for (var request = 0; request < 3; request++)
            fixture.Step();
    }

    /// <summary>
    /// In an open week a play count of 0 leads to the rehearsals and 1 to the opponents, unless the
    /// rehearsals were asked for directly. A remaining time of 0 opens the popup for the time after
    /// closing, and N gives a notice.
    /// </summary>
    [Theory]
    [InlineData(OpenWeek, 0, false, "scene 28")]
    [InlineData(OpenWeek, 1, false, "scene 26")]
    [InlineData(OpenWeek, 1, true, "scene 28")]
    [InlineData("""{"openYN":"Y","cal_time":0,"end_time":2000}""", 1, false, "GhostPVPDeterminePopup")]
    [InlineData("""{"openYN":"N","cal_time":1000}""", 1, false, "SVC_NOT_OPEN_PVP")]
    public void The_state_of_the_week_decides_which_screen_opens(
        string info,
        int rehearsals,
        bool rehearsalOnly,
        string expected
    )
    {
        SetReplies(info, rehearsals);
        Run(rehearsalOnly ? Entry.EnterRehearsal : () => Entry.Enter(fromMainLobby: true));
        Assert.Equal([expected], fixture.UI.Shown);
        Assert.Equal(!rehearsalOnly, GameStateManager.Instance.GetState<RehearsalFromMainLobbyState>().FromMainLobby);
        // Only the way to the opponents needs a third request; the other outcomes are settled
        // after two.
        Assert.Equal(expected == "scene 26" ? 3 : 2, fixture.Sent.Count);
    }

    [Fact]
    public void The_reward_for_the_previous_week_is_shown_first()
    {
        SetReplies(OpenWeek, rehearsals: 0, """{"status":true,"ranking":3,"ranking_grade":2}""");
        Run(() => Entry.Enter(fromMainLobby: false));
        Assert.Equal(["GhostPVPGetRewardPopup"], fixture.UI.Shown);
        // The reward popup holds back the entry. Its button lets it continue, and with no
        // rehearsals played that leads to scene 28.
        fixture.PressButton();
        Assert.Equal("scene 28", fixture.UI.Shown[^1]);
    }

    /// <summary>
    /// The entry named GPSHOP decides, wherever it stands in the list. A reply without a list
    /// counts as closed.
    /// </summary>
    [Theory]
    [InlineData("""{"shopList":[{"name":"X","openYN":"Y"},{"name":"GPSHOP","openYN":"Y"}]}""", "scene 47")]
    [InlineData("""{"shopList":[{"name":"GPSHOP","openYN":"N"}]}""", "SVC_NOT_OPEN_PVP")]
    [InlineData("{}", "SVC_NOT_OPEN_PVP")]
    public void The_shop_opens_only_if_the_server_reports_it_as_open(string reply, string expected)
    {
        fixture.Replies[WebProtocol.getShopInfo] = reply;
        Run(Entry.EnterPvpShop);
        Assert.Equal([expected], fixture.UI.Shown);
    }

    [Fact]
    public void The_price_of_new_opponents_depends_on_the_previous_refreshes()
    {
        var player = fixture.Player;
        List<object?> notifications = [];
        player.User.SetUserAsset(new() { PrismPoint = 100 });
        player.GhostPVPManager.ReceivePvpMatchList(new() { RefreshCount = 1 });
        player.GhostPVPManager.OnChangeGhostPvpRankingInfoEvent += ranking => notifications.Add(ranking?.Elo);
        fixture.Replies[WebProtocol.refreshPvpMatchList] = """{"status":true}""";
        fixture.Replies[WebProtocol.getPvpMatchList] = """{"refresh_count":9}""";
        fixture.Replies[WebProtocol.getMyPvpRanking] = """{"elo":1500}""";
        Run(() => player.GhostPVPManager.RequestRefreshPvpMatchList(isNew => notifications.Add(isNew)));
        fixture.Replies[WebProtocol.refreshPvpMatchList] = """{"status":false}""";
        Run(() => player.GhostPVPManager.RequestRefreshPvpMatchList(isNew => notifications.Add(isNew)));
        // The ranking event comes before the callback in both runs, even when the refresh is
        // refused. The accepted refresh costs 10 of the 100 points, and the refused one costs
        // nothing.
        Assert.Equal([1500, true, 1500, false], notifications);
        Assert.Equal(90, player.User.PrismPoint);
    }
}

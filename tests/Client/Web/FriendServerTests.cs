using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Friends, their gifts, and whoever can be found: the server's rules, with two players and those who were invented.
/// </summary>
public sealed class FriendServerTests : IDisposable
{
    const int Friend = 1_000_000_001;
    const int Asking = 1_000_000_004;
    const int Eager = 1_000_000_002;
    const int Slow = 1_000_000_007;
    const int Shy = 1_000_000_008;
    const int LateFriend = 1_000_000_005;

    readonly OnlineGame game = new();
    readonly int one;
    readonly int two;

    public FriendServerTests()
    {
        two = Enter("two", "Lumi");
        one = Enter("one", "Noa8");
    }

    VLUSocialManager Social => game.Player.SocialManager;

    public void Dispose() => game.Dispose();

    int Enter(string player, string? name = null)
    {
        game.Forget();
        game.Login(player);
        if (name != null)
            game.Ask(request => request.setUserNickname(name, 0));
        Look();
        return ClientAuthInfo.Instance.Guid;
    }

    void Look() =>
        game.Ask(static request =>
            request
                .getGameAsset()
                .getStaminaInfo()
                .getFriendList()
                .getFriendMyRequestList()
                .getFriendRequestList()
                .sendReceiveStaminaList()
                .getChatBlockList()
        );

    /// <summary>The code of the refusal, or none; and the game knows what the server does.</summary>
    string Do(Action<WebRequest2> act)
    {
        var refused = game.Ask(act).Refused;
        Look();
        return refused.SingleOrDefault() ?? "";
    }

    string Ask(int other) => Do(request => request.sendFriendRequest(other));

    bool Status(WebProtocol command, Action<WebRequest2> add) =>
        game.Ask(add)[command].GetProperty("status").GetBoolean();

    bool Give(int friend) => Status(WebProtocol.sendStaminaUser, request => request.sendStaminaUser(friend));

    bool Take(int friend) => Status(WebProtocol.receiveStaminaUser, request => request.receiveStaminaUser(friend));

    [Fact]
    public void Who_asks_back_is_a_friend_on_both_sides()
    {
        Assert.Equal(("", ""), (Ask(two), Ask(two)));
        Assert.Equal(FriendStatus.WaitingAllow, Social.GetFriendStatus(two));
        Enter("two");
        Assert.Equal(
            ("Noa8", FriendStatus.ReceiveRequest),
            (Social.GetCachedGameUserInfo(one)!.Nickname, Social.GetFriendStatus(one))
        );
        Assert.Equal("", Ask(one));
        Assert.Equal(FriendStatus.Friend, Social.GetFriendStatus(one));
        Assert.Equal("SVC.05008", Ask(one));
        game.Restart();
        Enter("one");
        Assert.Equal(FriendStatus.Friend, Social.GetFriendStatus(two));

        Assert.Equal("", Do(request => request.setFriendBreak(two)));
        Assert.Equal("", Do(request => request.setFriendBreak(two))); // it is over in any case
        Assert.Equal(("", FriendStatus.WaitingAllow), (Ask(two), Social.GetFriendStatus(two)));
    }

    [Theory]
    [InlineData("taken back")]
    [InlineData("declined")]
    [InlineData("account gone")]
    public void A_request_that_is_gone_can_not_be_accepted(string how)
    {
        Ask(two);
        if (how == "taken back")
            Do(request => request.cancelFriendRequest(two));
        if (how == "account gone")
            game.Ask(static request => request.signOutUser());
        Enter("two");
        if (how == "declined")
            Do(request => request.setFriendDeny(one));
        Assert.Equal("SVC.05009", Do(request => request.setFriendAllow(one)));
        Assert.Equal(FriendStatus.Morununsai, Social.GetFriendStatus(one));
        Assert.Equal("SVC.05009", Do(request => request.setFriendDeny(one)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_has_more_friends_than_there_is_room_for(bool isOtherFull)
    {
        int full = isOtherFull ? two : one;
        game.Server.Change(player =>
        {
            for (int i = 0; i < 98 && player.Guid == full; i++)
                player.Put(new Velmora.Server.Relation { Other = 5000 + i, Standing = Velmora.Server.Standing.Friend });
        });
        Assert.Equal(("SVC.05001", FriendStatus.Morununsai), (Ask(two), Social.GetFriendStatus(two)));
    }

    [Fact]
    public void Who_has_gone_takes_no_room()
    {
        Ask(two);
        Enter("two");
        Ask(one);
        game.Ask(static request => request.signOutUser());
        game.Server.Change(player => Assert.DoesNotContain(player.Relations(), relation => relation.Other == two));
    }

    /// <summary>A new player has company at once, and each invented one takes her own time.</summary>
    [Fact]
    public void Invented_players_answer_at_once_later_or_never()
    {
        Assert.Equal(
            (FriendStatus.Friend, FriendStatus.ReceiveRequest),
            (Social.GetFriendStatus(Friend), Social.GetFriendStatus(Asking))
        );
        foreach (int somebody in (int[])[Eager, Slow, Shy])
            Assert.Equal("", Ask(somebody));
        FriendStatus[] Answers() =>
            [Social.GetFriendStatus(Eager), Social.GetFriendStatus(Slow), Social.GetFriendStatus(Shy)];
        Assert.Equal([FriendStatus.Friend, FriendStatus.WaitingAllow, FriendStatus.WaitingAllow], Answers());
        game.Clock.Time += TimeSpan.FromMinutes(1);
        Look();
        Assert.Equal([FriendStatus.Friend, FriendStatus.Friend, FriendStatus.WaitingAllow], Answers());
        Assert.Equal(
            ("", ""),
            (Do(static request => request.setFriendAllow(Asking)), Do(static request => request.setFriendBreak(Friend)))
        );
        Assert.Equal(
            (FriendStatus.Friend, FriendStatus.Morununsai),
            (Social.GetFriendStatus(Asking), Social.GetFriendStatus(Friend))
        );
    }

    [Fact]
    public void A_gift_a_day_goes_from_friend_to_friend()
    {
        Assert.False(Give(two)); // a stranger
        Ask(two);
        Enter("two");
        Ask(one);
        Assert.Equal((true, false), (Give(one), Give(one)));
        Enter("one");
        Assert.Equal([two, Friend], Social.GetCachedGuidFromGiftFriends().Order());
        game.Server.Change(static player => player.Account.Stamina.Value = 997);
        Assert.False(Take(two)); // there is no room for it
        game.Server.Change(static player => player.Account.Stamina.Value = 900);
        Look();
        int before = game.Player.User.Stamina;
        Assert.Equal((true, false, false), (Take(two), Take(two), Take(LateFriend)));
        Look();
        Assert.Equal(before + GiftRules.Stamina, game.Player.User.Stamina);
        Assert.Equal([Friend], Social.GetCachedGuidFromGiftFriends());

        game.Clock.Time += TimeSpan.FromHours(12); // over midnight
        Assert.Equal((false, true), (Take(two), Take(Friend)));
        Assert.True(Give(two));
    }

    /// <summary>Her star helps on one tour at a time, and her row tells how long.</summary>
    [Fact]
    public void A_friend_comes_along_on_a_tour()
    {
        game.Server.Change(static player => player.Account.Gold = 1_000_000);
        Assert.Equal(
            (false, true, false, true),
            (Tour(1, 1, two), Tour(1, 1, Friend), Tour(2, 2, Friend), Tour(2, 2, 0))
        );
        Look();
        var friends = Social.GetMyFriendList();
        Assert.Equal(
            [Friend],
            friends.Where(static friend => friend.IsTourUnavailable).Select(static friend => friend.Guid)
        );
        int away = Social.GetCachedGameUserInfo(Friend)!.CooltimeSeconds;
        game.Clock.Time += TimeSpan.FromSeconds(away);
        Look();
        Assert.False(Social.GetCachedGameUserInfo(Friend)!.IsTourUnavailable);

        bool Tour(int tour, int star, int friend) =>
            Status(WebProtocol.startTour, request => request.startTour(tour, [star, 0, 0, 0], friend, 0, 0));
    }

    [Theory]
    [InlineData("UMi", "Lumi")]
    [InlineData("noa", "")] // herself
    [InlineData("%%", "")]
    [InlineData("a_", "")]
    [InlineData("mari", "Marigold Marisol")]
    public void Players_are_found_by_any_part_of_their_name(string text, string names)
    {
        var found = WebResponseProcessor.FindResult<SearchNicknameResponse>(
            WebProtocol.searchNickname,
            game.Ask(request => request.searchNickname(text, 0, 100)).Text
        )!;
        Assert.Equal(names, string.Join(' ', found.UserList!.Select(static player => player.Nickname)));
    }

    [Fact]
    public void Pages_of_players_follow_each_other()
    {
        string[] Page(int start) =>
            [
                .. WebResponseProcessor
                    .FindResult<SearchNicknameResponse>(
                        WebProtocol.searchNickname,
                        game.Ask(request => request.searchNickname("ar", start, 2)).Text
                    )!
                    .UserList!.Select(static player => player.Nickname),
            ];
        Assert.Equal(
            [
                ["Barnaby", "Marigold"],
                ["Marisol"],
            ],
            [Page(0), Page(2)]
        );
        var others = WebResponseProcessor
            .FindResult<GetFriendListResponse>(
                WebProtocol.getRecommendFriend,
                game.Ask(static request => request.getRecommendFriend()).Text
            )!
            .FriendList!;
        Assert.Equal((10, two), (others.Count, others[0].Guid));
        Assert.DoesNotContain(others, static player => player.Guid is Friend or Asking);
    }

    [Fact]
    public void Whom_the_player_blocks_stays_blocked()
    {
        Assert.Equal((true, true, false), (Block(two), Block(Shy), Block(two)));
        game.Restart();
        Enter("one");
        Assert.Equal([two, Shy], game.Player.ChatManager.GetBlockList().Select(static entry => entry.Guid));
        Assert.Equal("Lumi", game.Player.ChatManager.GetBlockList()[0].Nickname);
        Assert.True(Status(WebProtocol.delChatBlockList, request => request.delChatBlockList(two)));
        Assert.True(Status(WebProtocol.addPolice, request => request.addPolice(two, 4, new('x', 200))));

        bool Block(int other) => Status(WebProtocol.addChatBlockList, request => request.addChatBlockList(other, ""));
    }

    /// <summary>Each new one is written beside the older ones, so there is an end to them.</summary>
    [Fact]
    public void The_newest_reports_are_kept()
    {
        game.Ask(request =>
        {
            for (int i = 1; i <= 120; i++)
                request.addPolice(two, 1, $"{i}");
        });
        game.Server.Change(player =>
        {
            if (player.Guid == one)
                Assert.Equal(
                    Enumerable.Range(21, 100).Select(static i => $"{i}"),
                    player.All<Server.ReportedLine>().Select(static report => report.Line)
                );
        });
    }

    /// <summary>No honest game sends any of these.</summary>
    [Fact]
    public void What_nobody_can_want_is_refused()
    {
        Action<WebRequest2>[] wishes =
        [
            static request => request.searchNickname("a", 0, 100),
            static request => request.searchNickname(new('a', 17), 0, 100),
            static request => request.searchNickname("aa", 0, 101),
            static request => request.searchNickname("aa", -1, 100),
            request => request.addPolice(two, 0, ""),
            request => request.addPolice(two, 5, ""),
            request => request.addPolice(two, 1, new('x', 201)),
            request => request.addPolice(one, 1, ""),
            request => request.addChatBlockList(one, ""),
            request => request.sendFriendRequest(one),
        ];
        Assert.All(wishes, wish => Assert.Equal("SVC.00005", Do(wish)));
        Assert.Equal("SVC.00007", Do(static request => request.getGameUserInfo(999)));
    }
}

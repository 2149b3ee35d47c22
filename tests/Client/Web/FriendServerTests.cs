/*
 * Sends client commands for friend requests, gifts, tours, name search, blocking and reports to
 * the server, then checks the replies and the player data that the client has cached. The
 * constructor creates two accounts and leaves the first logged in, and a test changes sides by
 * calling Login again. Cached data changes only with a reload: Send reloads after its command,
 * while GetStatus does not, so tests that use it or change the server's accounts or clock call
 * Refresh before they read Social. UpdateAccounts reaches into the stored accounts to set up or
 * inspect what commands cannot.
 */
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Makes friends and sends gifts with the real game server. There are two accounts, and the players that the server
/// invents.
/// </summary>
public sealed class FriendServerTests : IDisposable
{
    // IDs of invented players: a friend of each new player, one who has sent a friend request, and some who accept
    // friend requests at once, after a minute, or never. The last one is a friend who only plays in the evening.
    const int Friend = 1_000_000_001;
    const int Requester = 1_000_000_004;
    const int QuickAccepter = 1_000_000_002;
    const int SlowAccepter = 1_000_000_007;
    const int NonAccepter = 1_000_000_008;
    const int EveningFriend = 1_000_000_005;

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each case has its own game
    /// and accounts, and changes to the clock or to stamina do not leak into another case.
    /// </summary>
    readonly OnlineGame game = new();
    readonly int firstGuid;
    readonly int secondGuid;

    public FriendServerTests()
    {
        // The order matters: the last login stays active, so each test starts as the first
        // account.
        secondGuid = Login("two", "Lumi");
        firstGuid = Login("one", "Noa8");
    }

    /// <summary>
    /// Looked up on each use instead of being stored, because Login resets the player and tests
    /// switch accounts midway.
    /// </summary>
    VLUSocialManager Social => game.Player.SocialManager;

    public void Dispose() => game.Dispose();

    /// <summary>Logs in, sets the name of a new account, and returns the ID of the account.</summary>
    int Login(string accessToken, string? name = null)
    {
        game.ResetPlayer();
        game.Login(accessToken);
        // Only the constructor passes a name. Later logins to the same account leave it out and
        // keep the name.
        if (name != null)
            game.Send(request => request.setUserNickname(name, 0));
        Refresh();
        return ClientAuthInfo.Instance.Guid;
    }

    /// <summary>Reloads the player's data from the server.</summary>
    void Refresh() =>
        game.Send(static request =>
            request
                .getGameAsset()
                .getStaminaInfo()
                .getFriendList()
                .getFriendMyRequestList()
                .getFriendRequestList()
                .sendReceiveStaminaList()
                .getChatBlockList()
        );

    /// <summary>
    /// Sends a command and reloads the player's data. Returns the error code if the server rejects the command,
    /// otherwise an empty text.
    /// </summary>
    string Send(Action<WebRequest2> addCommand)
    {
        // The codes are taken from the command's own reply, before the reload sends another
        // request. SingleOrDefault gives null for no error, which becomes an empty text, and
        // throws if there are several, so send only one command that can fail at a time.
        var errorCodes = game.Send(addCommand).ErrorCodes;
        Refresh();
        return errorCodes.SingleOrDefault() ?? "";
    }

    string SendFriendRequest(int other) => Send(request => request.sendFriendRequest(other));

    /// <summary>Sends a command and returns the status of its result.</summary>
    bool GetStatus(WebProtocol command, Action<WebRequest2> addCommand) =>
        game.Send(addCommand)[command].GetProperty("status").GetBoolean();

    bool SendGift(int friend) => GetStatus(WebProtocol.sendStaminaUser, request => request.sendStaminaUser(friend));

    bool ReceiveGift(int friend) =>
        GetStatus(WebProtocol.receiveStaminaUser, request => request.receiveStaminaUser(friend));

    [Fact]
    public void Players_become_friends_if_both_send_a_request()
    {
        // Tuple items are evaluated from left to right, so this sends the same request twice. The
        // repetition is accepted and changes nothing.
        Assert.Equal(("", ""), (SendFriendRequest(secondGuid), SendFriendRequest(secondGuid)));
        Assert.Equal(FriendStatus.WaitingAllow, Social.GetFriendStatus(secondGuid));
        Login("two");
        Assert.Equal(
            ("Noa8", FriendStatus.ReceiveRequest),
            (Social.GetCachedGameUserInfo(firstGuid)!.Nickname, Social.GetFriendStatus(firstGuid))
        );
        // A request in the opposite direction completes the friendship, without setFriendAllow.
        Assert.Equal("", SendFriendRequest(firstGuid));
        Assert.Equal(FriendStatus.Friend, Social.GetFriendStatus(firstGuid));
        Assert.Equal(ErrorCodes.AlreadyFriends, SendFriendRequest(firstGuid));
        // Logging in again after the restart shows that the friendship was stored.
        game.Restart();
        Login("one");
        Assert.Equal(FriendStatus.Friend, Social.GetFriendStatus(secondGuid));

        Assert.Equal("", Send(request => request.setFriendBreak(secondGuid)));
        // Ending the friendship again is not an error.
        Assert.Equal("", Send(request => request.setFriendBreak(secondGuid)));
        // The requests from before the breakup no longer count: a new one has to wait for an
        // answer again, instead of restoring the friendship at once.
        Assert.Equal(
            ("", FriendStatus.WaitingAllow),
            (SendFriendRequest(secondGuid), Social.GetFriendStatus(secondGuid))
        );
    }

    [Theory]
    [InlineData("canceled")]
    [InlineData("declined")]
    [InlineData("account deleted")]
    public void A_friend_request_that_has_ended_cannot_be_accepted(string reason)
    {
        SendFriendRequest(secondGuid);
        if (reason == "canceled")
            Send(request => request.cancelFriendRequest(secondGuid));
        // Canceling and deleting must happen before the next login, since they act on the account
        // that sent the request. Declining is done after it, by the receiver.
        if (reason == "account deleted")
            game.Send(static request => request.signOutUser());
        Login("two");
        if (reason == "declined")
            Send(request => request.setFriendDeny(firstGuid));
        Assert.Equal(ErrorCodes.FriendRequestNotFound, Send(request => request.setFriendAllow(firstGuid)));
        Assert.Equal(FriendStatus.Morununsai, Social.GetFriendStatus(firstGuid));
        // Declining fails in the same way as accepting, even in the case where the request was
        // already declined.
        Assert.Equal(ErrorCodes.FriendRequestNotFound, Send(request => request.setFriendDeny(firstGuid)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_number_of_friends_is_limited_on_both_sides(bool isOtherFull)
    {
        // A player can have 100 friends, of whom each new account already has two.
        const int missingFriends = 98;
        int fullGuid = isOtherFull ? secondGuid : firstGuid;
        game.Server.UpdateAccounts(player =>
        {
            // The check of the ID is part of the loop condition, so the loop ends at once for
            // other accounts. The full one gets the IDs 5000 to 5097, which makes 2 + 98 = 100
            // friends.
            for (int i = 0; i < missingFriends && player.Guid == fullGuid; i++)
                player.Put(new Velmora.Server.Relation { Other = 5000 + i, Standing = Velmora.Server.Standing.Friend });
        });
        // The sender gets the same error whichever side is full, and no request is left behind.
        Assert.Equal(
            (ErrorCodes.LimitReached, FriendStatus.Morununsai),
            (SendFriendRequest(secondGuid), Social.GetFriendStatus(secondGuid))
        );
    }

    [Fact]
    public void Deleted_accounts_do_not_count_towards_the_limit_of_friends()
    {
        SendFriendRequest(secondGuid);
        Login("two");
        SendFriendRequest(firstGuid);
        game.Send(static request => request.signOutUser());
        // Used only to look at the stored accounts: none may still have a relation with the
        // deleted one.
        game.Server.UpdateAccounts(player =>
            Assert.DoesNotContain(player.GetRelations(), relation => relation.Other == secondGuid)
        );
    }

    /// <summary>A new player also has a friend and a friend request from the start.</summary>
    [Fact]
    public void Invented_players_accept_friend_requests_at_once_later_or_never()
    {
        Assert.Equal(
            (FriendStatus.Friend, FriendStatus.ReceiveRequest),
            (Social.GetFriendStatus(Friend), Social.GetFriendStatus(Requester))
        );
        foreach (int guid in (int[])[QuickAccepter, SlowAccepter, NonAccepter])
            Assert.Equal("", SendFriendRequest(guid));
        FriendStatus[] GetStatuses() =>
            [
                Social.GetFriendStatus(QuickAccepter),
                Social.GetFriendStatus(SlowAccepter),
                Social.GetFriendStatus(NonAccepter),
            ];
        Assert.Equal([FriendStatus.Friend, FriendStatus.WaitingAllow, FriendStatus.WaitingAllow], GetStatuses());
        // Moving the clock does not change the cached statuses. The acceptance shows up after the
        // reload.
        game.Clock.Time += TimeSpan.FromMinutes(1);
        Refresh();
        Assert.Equal([FriendStatus.Friend, FriendStatus.Friend, FriendStatus.WaitingAllow], GetStatuses());
        Assert.Equal(
            ("", ""),
            (
                Send(static request => request.setFriendAllow(Requester)),
                Send(static request => request.setFriendBreak(Friend))
            )
        );
        Assert.Equal(
            (FriendStatus.Friend, FriendStatus.Morununsai),
            (Social.GetFriendStatus(Requester), Social.GetFriendStatus(Friend))
        );
    }

    [Fact]
    public void Each_friend_can_receive_one_gift_a_day()
    {
        Assert.False(SendGift(secondGuid)); // They are not friends yet.
        SendFriendRequest(secondGuid);
        Login("two");
        SendFriendRequest(firstGuid);
        Assert.Equal((true, false), (SendGift(firstGuid), SendGift(firstGuid)));
        Login("one");
        // Sorted so that the order of the cache does not matter. The expected IDs must therefore
        // be ascending. EveningFriend is missing because no gift has come from there at this time.
        Assert.Equal([secondGuid, Friend], Social.GetCachedGuidFromGiftFriends().Order());
        game.Server.UpdateAccounts(static player => player.Account.Stamina.Value = 9997);
        Assert.False(ReceiveGift(secondGuid)); // The player would have too much stamina.
        // The refused gift is not used up: with room for the stamina, the same gift can be
        // received below.
        game.Server.UpdateAccounts(static player => player.Account.Stamina.Value = 9900);
        Refresh();
        int before = game.Player.User.Stamina;
        // The second attempt fails because the gift has been taken, the third because
        // EveningFriend has sent none.
        Assert.Equal(
            (true, false, false),
            (ReceiveGift(secondGuid), ReceiveGift(secondGuid), ReceiveGift(EveningFriend))
        );
        Refresh();
        Assert.Equal(before + GiftRules.StaminaPerGift, game.Player.User.Stamina);
        Assert.Equal([Friend], Social.GetCachedGuidFromGiftFriends());

        game.Clock.Time += TimeSpan.FromHours(12); // After midnight.
        // The second account has sent nothing on the new day, but Friend has a gift to receive.
        Assert.Equal((false, true), (ReceiveGift(secondGuid), ReceiveGift(Friend)));
        Assert.True(SendGift(secondGuid));
    }

    /// <summary>The list of friends shows how long the friend's star is away.</summary>
    [Fact]
    public void A_friend_can_help_on_one_tour_at_a_time()
    {
        const int friday = 5;
        const int saturday = 6;
        // Plenty of gold, so that a lack of it cannot be the reason for a refused tour.
        game.Server.UpdateAccounts(static player => player.Account.Gold = 1_000_000);
        // This is a Friday, ten seconds before midnight at UTC+8. Adding 20 seconds gives 00:00:10
        // on Saturday, when the other tour is used.
        game.Clock.Time = new(2026, 5, 1, 23, 59, 50, TimeSpan.FromHours(8));
        // The second account is not a friend in this test, so it cannot help. The refused attempt
        // leaves star 1 free for the next one.
        Assert.Equal((false, true), (StartTour(friday, 1, secondGuid), StartTour(friday, 1, Friend)));
        game.Clock.Time += TimeSpan.FromSeconds(20);
        // Friend is still away on the Friday tour. The same star can leave without a helper (0),
        // so the friend was the only obstacle.
        Assert.Equal((false, true), (StartTour(saturday, 2, Friend), StartTour(saturday, 2, 0)));
        Refresh();
        var friends = Social.GetMyFriendList();
        Assert.Equal(
            [Friend],
            friends.Where(static friend => friend.IsTourUnavailable).Select(static friend => friend.Guid)
        );
        int remainingSeconds = Social.GetCachedGameUserInfo(Friend)!.CooltimeSeconds;
        // Moves on by exactly the remaining time, so the friend must be available at that very
        // second, not one later.
        game.Clock.Time += TimeSpan.FromSeconds(remainingSeconds);
        Refresh();
        Assert.False(Social.GetCachedGameUserInfo(Friend)!.IsTourUnavailable);

        bool StartTour(int tour, int star, int friend) =>
            GetStatus(WebProtocol.startTour, request => request.startTour(tour, [star, 0, 0, 0], friend, 0, 0));
    }

    /// <summary>
    /// Case is ignored, and % and _ are plain characters. As a wildcard, the _ in "a_" would match
    /// the "ar" in Marigold.
    /// </summary>
    [Theory]
    [InlineData("UMi", "Lumi")]
    [InlineData("noa", "")] // The player's own name.
    [InlineData("%%", "")]
    [InlineData("a_", "")]
    [InlineData("mari", "Marigold Marisol")]
    public void Players_are_found_by_any_part_of_their_name(string text, string names)
    {
        var result = WebResponseProcessor.FindResult<SearchNicknameResponse>(
            WebProtocol.searchNickname,
            game.Send(request => request.searchNickname(text, 0, 100)).Text
        )!;
        // Joining the names checks their order too, and an empty text means that nobody was found.
        Assert.Equal(names, string.Join(' ', result.UserList!.Select(static player => player.Nickname)));
    }

    [Fact]
    public void Players_are_listed_in_pages_and_friends_and_blocked_players_are_not_recommended()
    {
        // The start is the number of players to skip, not a page number: with two per page, the
        // second page starts at 2.
        string[] GetPage(int start)
        {
            var reply = game.Send(request => request.searchNickname("ar", start, 2));
            var page = WebResponseProcessor.FindResult<SearchNicknameResponse>(WebProtocol.searchNickname, reply.Text)!;
            return [.. page.UserList!.Select(static player => player.Nickname)];
        }

        Assert.Equal(
            [
                ["Barnaby", "Marigold"],
                ["Marisol"],
            ],
            [GetPage(0), GetPage(2)]
        );
        var recommended = GetRecommended();
        Assert.Equal((10, secondGuid), (recommended.Count, recommended[0].Guid));
        // An open friend request is enough to keep a player out of the recommendations.
        Assert.DoesNotContain(recommended, static player => player.Guid is Friend or Requester);
        int blocked = recommended[1].Guid;
        game.Send(request => request.addChatBlockList(secondGuid, "").addChatBlockList(blocked, ""));
        recommended = GetRecommended();
        // Other players fill the places of the blocked ones, so the list keeps its length.
        Assert.Equal(10, recommended.Count);
        Assert.DoesNotContain(recommended, player => player.Guid == secondGuid || player.Guid == blocked);

        List<FriendInfo> GetRecommended() =>
            WebResponseProcessor
                .FindResult<GetFriendListResponse>(
                    WebProtocol.getRecommendFriend,
                    game.Send(static request => request.getRecommendFriend()).Text
                )!
                .FriendList!;
    }

    [Fact]
    public void Blocked_players_stay_blocked_and_in_order()
    {
        // Blocking someone twice gives false and does not add a second entry.
        Assert.Equal((true, true, false), (Block(secondGuid), Block(NonAccepter), Block(secondGuid)));
        game.Restart();
        Login("one");
        Assert.Equal([secondGuid, NonAccepter], GetBlockedPlayers());
        Assert.Equal("Lumi", game.Player.ChatManager.GetBlockList()[0].Nickname);
        Assert.True(GetStatus(WebProtocol.delChatBlockList, request => request.delChatBlockList(secondGuid)));
        Assert.True(Block(secondGuid));
        // The list is in order of blocking, so a player who is unblocked and blocked again moves
        // to the end.
        Assert.Equal([NonAccepter, secondGuid], GetBlockedPlayers());
        // Reason 4 and a text of 200 characters are the highest values accepted; 5 and 201 are
        // rejected in the last test.
        Assert.True(GetStatus(WebProtocol.addPolice, request => request.addPolice(secondGuid, 4, new('x', 200))));

        bool Block(int other) =>
            GetStatus(WebProtocol.addChatBlockList, request => request.addChatBlockList(other, ""));

        IEnumerable<int> GetBlockedPlayers() =>
            game.Player.ChatManager.GetBlockList().Select(static entry => entry.Guid);
    }

    /// <summary>The account would grow without limit if it kept all reports.</summary>
    [Fact]
    public void Only_the_newest_reports_are_kept()
    {
        game.Send(request =>
        {
            for (int i = 1; i <= 120; i++)
                request.addPolice(secondGuid, 1, $"{i}");
        });
        game.Server.UpdateAccounts(player =>
        {
            // Reports are stored with the player who made them, so only the first account has any.
            // Of 120 reports, the first 20 are dropped, and 21 to 120 remain, oldest first.
            if (player.Guid == firstGuid)
                Assert.Equal(
                    Enumerable.Range(21, 100).Select(static i => $"{i}"),
                    player.GetAll<Server.ReportedMessage>().Select(static report => report.Line)
                );
        });
    }

    /// <summary>The game checks all of this itself, so only a manipulated one sends such commands.</summary>
    [Fact]
    public void Commands_with_impossible_values_are_rejected()
    {
        Action<WebRequest2>[] commands =
        [
            static request => request.searchNickname("a", 0, 100), // Too short.
            static request => request.searchNickname(new('a', 17), 0, 100),
            static request => request.searchNickname("aa", 0, 101), // Too many results.
            static request => request.searchNickname("aa", -1, 100),
            request => request.addPolice(secondGuid, 0, ""), // There are four reasons for a report, from 1.
            request => request.addPolice(secondGuid, 5, ""),
            request => request.addPolice(secondGuid, 1, new('x', 201)),
            request => request.addPolice(firstGuid, 1, ""), // The player's own account, also in the next two.
            request => request.addChatBlockList(firstGuid, ""),
            request => request.sendFriendRequest(firstGuid),
        ];
        // Each command is sent on its own, so each must be rejected by itself.
        Assert.All(commands, command => Assert.Equal(ErrorCodes.InvalidValues, Send(command)));
        // An ID that belongs to no player is a valid value, so it gets a different error.
        Assert.Equal(ErrorCodes.NotAvailable, Send(static request => request.getGameUserInfo(999)));
    }
}

/*
 * Tests the friends popup against prepared server replies. A test opens it through the shared
 * fixture, stores the reply for a command in Game.Connection.Replies, presses a button or calls a
 * handler, and compares names, button texts, toasts or sent commands. A reply has to be in place
 * before the action that sends its request. The online status takes another path: the fixture
 * collects the requests, and the test answers them when it wants. Game and user data outlive a
 * single test, so recorded commands are cleared before a test relies on them.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the list of friends, gifts, requests, and the search for players.</summary>
public sealed class FriendsPopupTests(FriendsFixture fixture) : IClassFixture<FriendsFixture>
{
    /// <summary>
    /// The server answers, but refuses the command. A null reply stands for a connection error
    /// instead.
    /// </summary>
    const string Rejected = """{"result":{"status":false}}""";
    const string Accepted = """{"result":{"status":true}}""";
    const int Juniper = 1_000_000_012;

    PopupGame Game => fixture.Game;

    [Fact]
    public void Friends_are_sorted_by_gifts_and_online_status()
    {
        // Friend 1 leads because of the gift that can be received. 4 and 3 follow, the later login
        // first. 2 comes last although online, because this friend has already got a gift.
        fixture.Open([1, 2, 3, 4], gifts: [1], given: [2]);
        fixture.StatusRequests.Last(static request => request.Players.Contains(1)).Reply([1, 2]);
        Game.Advance();
        Assert.Equal("1 4 3 2", fixture.Names);
    }

    [Theory]
    [InlineData("Receive", "receiveStaminaUser", Rejected)]
    [InlineData("Receive", "receiveStaminaUser", null)]
    [InlineData("Give", "sendStaminaUser", Rejected)]
    [InlineData("Give", "sendStaminaUser", null)]
    public void A_failed_gift_can_be_repeated(string button, string command, string? reply)
    {
        fixture.Open([5], gifts: [5]);
        Game.Connection.Replies[command] = reply;
        Game.Press(button);
        // Without a reply, a popup about the error lies over the list and has to be closed.
        if (reply == null)
            Game.PressBack();
        // Both buttons are still enabled and no toast claims a success, so the same press can be
        // tried again.
        Assert.Equal(("Receive, Give", ""), (FriendsFixture.Buttons, FriendsFixture.Toasts));
        Game.Connection.Replies[command] = Accepted;
        Game.Press(button);
        Assert.Equal(button == "Give" ? "Receive, (Given)" : "(Receive), Give", FriendsFixture.Buttons);
        Assert.Contains("3 stamina", FriendsFixture.Toasts);
    }

    [Fact]
    public void A_gift_stays_available_if_the_player_has_too_much_stamina()
    {
        fixture.Open([5], gifts: [5]);
        // A gift brings 3 stamina, which would make 10,000. The game shows a popup instead of
        // receiving it.
        VL2Util.User.User.SetUserStamina(new() { Stamina = 9997 });
        Game.Press("Receive");
        Assert.Contains("So much stamina!", BootedGame.Popups[^1].GetTexts());
        Game.PressBack();
        Assert.Equal("Receive, Give", FriendsFixture.Buttons);
        // The user data is shared with the other tests, so the high value must not stay.
        VL2Util.User.User.SetUserStamina(new());
    }

    /// <summary>
    /// A friend who has got a gift moves down in the list, so the next press hits another friend's button.
    /// </summary>
    [Theory]
    [InlineData(0.35, 3)]
    [InlineData(0.1, 1)]
    public void Quick_presses_reach_several_friends_but_accidental_double_clicks_only_one(double seconds, int reached)
    {
        fixture.Open([1, 2, 3, 4]);
        // The topmost button is chosen, because a friend who has got a gift moves down and another
        // one takes this place.
        var button = fixture
            .Popup.Object.FindAllInChildren<VL2ButtonDirection>()
            .Where(static button => button.Text == "Give")
            .MaxBy(static button => button.Object.ToWorld(default).Y)!;
        // Calculated once, so that all presses hit the same point of the screen even after the
        // rows have changed.
        var position = Camera.FindFor(button.Object)!.ToScreen(button.Object.ToWorld(default));
        for (int i = 0; i < 3; i++)
        {
            Game.Connection.Replies["sendStaminaUser"] = Accepted;
            int finger = Touches.Press(new(position.X, position.Y));
            Game.Advance(0.05);
            Touches.Release(finger);
            Game.Advance(0.05);
            Game.Await(static () => !WebRequest2.webNetwork.IsActive);
            // Together with the two steps of 0.05 s, a round lasts at least the given time: 0.05 +
            // 0.05 + 0.25 = 0.35 s.
            Game.Advance(seconds - 0.1);
        }
        fixture.Settle();
        // Splitting at n occurrences gives n + 1 parts, so three given gifts yield four parts.
        Assert.Equal(reached, FriendsFixture.Buttons.Split("(Given)").Length - 1);
    }

    [Fact]
    public void After_the_last_gift_of_the_day_no_other_can_be_received()
    {
        // Friend 7 has sent no gift, so the third Receive is disabled from the start. With 29 of
        // 30 gifts taken, only one of the other two can still be received.
        fixture.Open([5, 6, 7], gifts: [5, 6], taken: 29);
        Assert.Equal("Receive, Give, Receive, Give, (Receive), Give", FriendsFixture.Buttons);
        Game.Connection.Replies["receiveStaminaUser"] = Accepted;
        Game.Press("Receive");
        // Receiving the gift of one friend also disables the button of the other friend whose gift
        // is still waiting.
        Assert.Equal("(Receive), Give, (Receive), Give, (Receive), Give", FriendsFixture.Buttons);
        Assert.Contains("30 / 30", ReadTexts());
    }

    /// <summary>
    /// If the server sends no remaining time, the game must not repeat the request in every frame. The request must not
    /// block input.
    /// </summary>
    [Fact]
    public void Gifts_are_requested_again_at_midnight()
    {
        fixture.Open([5]);
        // This answer without remaining time must be ready before the changed list of friends
        // triggers a request.
        Game.Connection.Replies["sendReceiveStaminaList"] = FriendsFixture.CreateGiftsReply([], 0, remaining: 0);
        FriendsFixture.SetFriendStatus(FriendStatus.Friend, 5, 6);
        fixture.Settle();
        Game.Connection.SentCommands.Clear();
        // The popup stays silent for 29 seconds although no time remains. Then it loads the
        // friends again, and friend 7 in the new reply is the sign that this has happened.
        Game.Advance(29);
        Assert.Empty(Game.Connection.SentCommands);
        fixture.SetFriendsReply([5, 6, 7]);
        Game.Advance(3);
        Assert.False(InputLock.LockInputState);
        Game.Await(() => fixture.Names.Contains('7'));
        // Exactly one command may have been recorded since the list was cleared.
        Assert.Equal(["getFriendList"], Game.Connection.SentCommands);
    }

    /// <summary>The chat server may answer for a list that has been replaced.</summary>
    [Fact]
    public void The_online_status_is_only_applied_to_the_list_that_requested_it()
    {
        fixture.Open([5, 6]);
        // This request was made for friends 5 and 6 when the popup opened. It stays unanswered
        // until the list has changed.
        var outdatedRequest = fixture.StatusRequests.First(static request => request.Players.Contains(5));
        Game.Connection.Replies["sendReceiveStaminaList"] = FriendsFixture.CreateGiftsReply([], 0);
        FriendsFixture.SetFriendStatus(FriendStatus.Friend, 6, 7);
        fixture.Settle();
        Assert.Equal("6 7", fixture.Names);
        // Friend 6 is in both lists, so a wrongly applied answer would show up as Online.
        outdatedRequest.Reply([5, 6]);
        Assert.DoesNotContain("Online", ReadTexts());
        // The answer to the newest request moves 7 to the top and marks only this friend as
        // online.
        fixture.StatusRequests[^1].Reply([7]);
        Game.Advance();
        Assert.Equal(("7 6", 1), (fixture.Names, ReadTexts().Count(static text => text == "Online")));
        Game.PressBack();
        // The popup is closed, so this must not fail.
        fixture.StatusRequests[^1].Reply([6]);
    }

    /// <summary>While a friend is on a tour, the friendship can't be ended.</summary>
    [Fact]
    public void A_friend_becomes_available_when_their_tour_ends()
    {
        fixture.Open([5]);
        var friend = fixture.Popup.Object.FindInChildren<FriendSlot>()!.GetData()!;
        friend.IsUnavailable = true;
        friend.Cooltimer = new();
        // The timer runs for 2 seconds, so the flag has to be cleared within the 4 seconds that
        // pass next.
        friend.Cooltimer.Initialize("test", 2);
        Game.Advance(4);
        Assert.False(friend.IsUnavailable);
    }

    [Fact]
    public void The_list_scrolls_to_a_friend()
    {
        // Later logins come first, so 5 is far down among 30 friends and has no visible row yet.
        fixture.Open([.. Enumerable.Range(1, 30)]);
        Assert.DoesNotContain("5", fixture.Names.Split(' '));
        // Starts from another tab, so the move also has to return to the list of friends.
        fixture.Popup.ShowTab(FriendsPageType.SearchAndRecommend);
        // Prepared before the move, so that a request for the list sent by it finds this reply.
        fixture.SetFriendsReply([.. Enumerable.Range(1, 30)]);
        fixture.Popup.MoveToFriendSlot(5);
        fixture.Settle();
        Assert.Contains("5", fixture.Names.Split(' '));
    }

    /// <summary>
    /// If accepting fails, the request stays in the list. If sending a request fails, the player stays in the search
    /// results.
    /// </summary>
    [Theory]
    [InlineData("setFriendAllow", Rejected, "8")]
    [InlineData("setFriendAllow", ErrorCodes.FriendRequestNotFound, "8")]
    [InlineData("setFriendAllow", null, "8")]
    [InlineData("setFriendAllow", Accepted, "")]
    [InlineData("sendFriendRequest", Rejected, "8")]
    [InlineData("sendFriendRequest", ErrorCodes.FriendRequestNotFound, "8")]
    [InlineData("sendFriendRequest", null, "8")]
    [InlineData("sendFriendRequest", Accepted, "")]
    public void A_player_only_leaves_the_list_if_the_server_accepts_the_request(
        string command,
        string? reply,
        string remainingPlayers
    )
    {
        bool isReceived = command == "setFriendAllow";
        fixture.Open([5]);
        // If no request was received, the status used here leaves all three lists of relations
        // empty, so player 8 is a stranger who can be asked.
        FriendsFixture.SetFriendStatus(isReceived ? FriendStatus.ReceiveRequest : FriendStatus.Morununsai, 8);
        Game.Connection.Replies["getFriendRequestList"] = FriendsFixture.CreateFriendListReply(8);
        fixture.Popup.ShowTab(isReceived ? FriendsPageType.MyRequestList : FriendsPageType.SearchAndRecommend);
        fixture.Settle();
        if (!isReceived)
            Search("ab", FriendsFixture.CreateSearchReply([8], 0, 1));
        // Player 8 must be listed at first, otherwise an empty list at the end would prove
        // nothing.
        Assert.Equal("8", FirstColumnNames);

        if (reply == Accepted)
        {
            // The game reloads both lists in the same request.
            string noPlayers = FriendsFixture.CreateFriendListReply();
            // Accepting makes 8 a friend, while asking only adds 8 to the requests that the player
            // has sent. The two batches differ accordingly.
            string onePlayer = FriendsFixture.CreateFriendListReply(8);
            reply = isReceived
                ? FriendsFixture.CreateBatchReply(
                    Accepted,
                    (WebProtocol.getFriendRequestList, noPlayers),
                    (WebProtocol.getFriendList, onePlayer)
                )
                : FriendsFixture.CreateBatchReply(
                    Accepted,
                    (WebProtocol.getFriendMyRequestList, onePlayer),
                    (WebProtocol.getFriendList, noPlayers)
                );
        }
        Game.Connection.Replies[command] = reply;
        var player = new FriendInfo { Guid = 8, Nickname = "8" };
        if (isReceived)
            fixture.Popup.OnClickAllow(player);
        else
            fixture.Popup.OnClickAddFriend(player);
        // The handler asks for confirmation first, and this gives the question time to appear.
        Game.Advance();
        Game.Press(isReceived ? "Yes, please" : "Ask");
        // After a connection error, the game repeats the request once.
        Game.Connection.Replies[command] = ErrorCodes.FriendRequestNotFound;
        // Closes notices about a failure until only the friends popup is left.
        while (BootedGame.Popups.Length > 1)
            Game.PressBack();
        Assert.Equal(remainingPlayers, FirstColumnNames);
    }

    /// <summary>Adding a player who has sent a friend request accepts it.</summary>
    [Fact]
    public void A_found_player_stays_in_the_list_if_the_server_rejects_the_friendship()
    {
        OpenSearch();
        // Player 8 has already asked, so Add accepts this request with setFriendAllow.
        FriendsFixture.SetFriendStatus(FriendStatus.ReceiveRequest, 8);
        Search("ab", FriendsFixture.CreateSearchReply([8], 0, 1));
        Game.Connection.Replies["setFriendAllow"] = Rejected;
        Game.Press("Add");
        Game.Press("Yes, please");
        // The command is checked too, because 8 would also stay in the list if the press had sent
        // nothing.
        Assert.Equal(("8", true), (FirstColumnNames, Game.Connection.SentCommands.Contains("setFriendAllow")));
    }

    /// <summary>
    /// Surrounding spaces don't make a name long enough, and a! is refused despite its two
    /// characters. Of the 18 characters in seventeenletters17, the field keeps 16.
    /// </summary>
    [Theory]
    [InlineData("a", null)]
    [InlineData(" a ", null)]
    [InlineData("a!", null)]
    [InlineData("ab", "ab")]
    [InlineData("sixteenletters16", "sixteenletters16")]
    // The field does not accept the last characters.
    [InlineData("seventeenletters17", "seventeenletters")]
    public void A_search_needs_two_to_sixteen_letters(string typed, string? expectedName)
    {
        OpenSearch();
        Search(typed, FriendsFixture.CreateSearchReply([8], 0, 1));
        // A refused name opens a second popup and sends nothing. An accepted one is sent and
        // leaves only the friends popup.
        Assert.Equal(
            (expectedName == null ? 2 : 1, expectedName != null),
            (BootedGame.Popups.Length, Game.Connection.SentCommands.Contains("searchNickname"))
        );
        if (expectedName != null)
            Assert.Equal(
                (expectedName, "8"),
                (fixture.Popup.Object.FindInChildren<TextInput>()!.Text, FirstColumnNames)
            );
    }

    [Theory]
    [InlineData(FriendStatus.Friend, "Your friend")]
    [InlineData(FriendStatus.WaitingAllow, "You asked")]
    [InlineData(FriendStatus.ReceiveRequest, "Add")]
    [InlineData(FriendStatus.Morununsai, "Add")]
    public void Found_players_show_their_relation_to_the_player(FriendStatus status, string shown)
    {
        OpenSearch();
        FriendsFixture.SetFriendStatus(status, 8);
        Search("ab", FriendsFixture.CreateSearchReply([8], 0, 1));
        // The last label of a row tells the relation or offers to add the player.
        Assert.Equal(
            shown,
            fixture.Popup.Object.FindAllInChildren<FriendRow>()[0].Object.FindAllInChildren<Label>()[^1].Text
        );
    }

    /// <summary>
    /// Between the two requests, a new player may have moved another one from the first page to the second.
    /// </summary>
    [Fact]
    public void A_full_page_of_results_offers_more_players()
    {
        OpenSearch();
        // A hundred players fill a page, so the list gets a 101st entry that offers more.
        Search("ab", FriendsFixture.CreateSearchReply(Enumerable.Range(100, 100), 0, 100));
        var list = fixture.Popup.Object.FindAllInChildren<VirtualList>()[0];
        Assert.Equal(101, list.Grid.m_listData!.Count);
        // The additional entry has index 100 and is scrolled into view so that its button can be
        // pressed.
        list.Center(100);
        Game.Advance();
        // Player 199 is sent a second time and must not be listed twice. The result is 100 to 200,
        // which are 101 players, without the entry that offers more.
        Game.Connection.Replies["searchNickname"] = FriendsFixture.CreateSearchReply([199, 200], 100, 2);
        Game.Press("More");
        Assert.Equal(
            Enumerable.Range(100, 101),
            list.Grid.m_listData!.Select(static player => ((FriendData)player).FriendInfo.Guid)
        );
    }

    /// <summary>A request only contains the profiles of a hundred players.</summary>
    [Fact]
    public void The_profiles_of_many_blocked_players_are_all_loaded()
    {
        fixture.Open([5]);
        // 210 players and Juniper are 211, so at least three requests are needed.
        VL2Util.userDataManager!.ChatManager.ReceiveChatBlockList([
            .. Enumerable
                .Range(2, 210)
                .Append(Juniper)
                .Select(static guid => new ChatBlockEntry { Guid = guid, Nickname = $"{guid}" }),
        ]);
        fixture.Popup.ShowTab(FriendsPageType.MyBlockedList);
        fixture.Settle();
        var list = fixture
            .Popup.Object.FindInChildren<FriendsPopupPageBlocked>()!
            .Object.FindInChildren<VirtualList>()!;
        // The last entry would lack its profile if only the first hundred players were requested.
        Assert.NotNull(((FriendData)list.Grid.m_listData![^1]).RepresentCharData);
    }

    /// <summary>
    /// The online status of a blocked player stays unknown (null), while the other two tabs report
    /// false.
    /// </summary>
    [Theory]
    [InlineData(FriendsPageType.MyBlockedList, null)]
    [InlineData(FriendsPageType.MyRequestList, false)]
    [InlineData(FriendsPageType.SearchAndRecommend, false)]
    public void The_last_login_is_shown_without_a_chat_connection(FriendsPageType tab, bool? isOnline)
    {
        fixture.Open([5]);
        var chat = VL2Util.userDataManager!.ChatManager;
        // Has to follow Open, which connects the chat.
        chat.OnDisconnected();
        chat.ReceiveChatBlockList([new() { Guid = Juniper, Nickname = "Juniper" }]);
        FriendsFixture.SetFriendStatus(FriendStatus.ReceiveRequest, 8);
        Game.Connection.Replies["getFriendRequestList"] = FriendsFixture.CreateFriendListReply(8);
        fixture.Popup.ShowTab(tab);
        fixture.Settle();
        if (tab == FriendsPageType.SearchAndRecommend)
            Search("ab", FriendsFixture.CreateSearchReply([8], 0, 1));

        var row = fixture.Popup.Object.FindAllInChildren<FriendRow>()[0];
        // Only a digit is required, so the test doesn't depend on the exact wording of the time.
        Assert.Matches("[0-9]", row.Object.FindAllInChildren<Label>()[2].Text);
        // The tabs wrap their rows in different slots, so the second type is tried if the first
        // one isn't found.
        var player =
            row.Object.FindInParents<FriendSlot>()?.GetData()
            ?? row.Object.FindInParents<FriendRequestSlot>()!.GetData();
        Assert.Equal(isOnline, player!.IsOnline);
    }

    [Fact]
    public void Closing_the_popup_during_the_search_animation_unlocks_input()
    {
        OpenSearch();
        Game.Connection.Replies["searchNickname"] = FriendsFixture.CreateSearchReply([8], 0, 1);
        Game.Type("ab");
        BootedGame.Press("Search");
        // Input that is locked although no request is active means that the results are being
        // animated. The popup has to be closed at this moment.
        Game.Await(static () => InputLock.LockInputState && !WebRequest2.webNetwork.IsActive);
        fixture.Popup.Close();
        Game.Advance(1);
        Assert.Equal((0, false), (BootedGame.Popups.Length, InputLock.LockInputState));
    }

    /// <summary>The names in the first column, which contains the found players or the received requests.</summary>
    string FirstColumnNames =>
        string.Join(
            ' ',
            fixture
                .Popup.Object.FindAllInChildren<FriendColumn>()[0]
                .Object.FindAllInChildren<FriendRow>()
                .Select(static row => row.Object.FindAllInChildren<Label>()[0].Text)
        );

    void OpenSearch()
    {
        fixture.Open([5], param: new() { InitTab = FriendsPageType.SearchAndRecommend });
        // Removes the commands sent by opening the popup, so that tests only see those that
        // follow.
        Game.Connection.SentCommands.Clear();
    }

    /// <summary>
    /// The reply is stored before the press that requests it. The second at the end gives the
    /// animation of the results time to finish.
    /// </summary>
    void Search(string name, string reply)
    {
        Game.Connection.Replies["searchNickname"] = reply;
        Game.Type(name);
        Game.Press("Search");
        Game.Advance(1);
    }

    string[] ReadTexts() => [.. fixture.Popup.Object.FindAllInChildren<Label>().Select(static label => label.Text)];
}

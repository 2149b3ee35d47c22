using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Friends and their gifts, requests, and the search, as a player uses them.</summary>
public sealed class FriendsPopupTests(FriendsScreen screen) : IClassFixture<FriendsScreen>
{
    const string Refused = """{"result":{"status":false}}""";
    const string Done = """{"result":{"status":true}}""";
    const string Error = """{"error":{"code":"SVC.05009","message":"gone"}}""";

    PopupGame Game => screen.Game;

    [Fact]
    public void Friends_with_something_to_do_come_first()
    {
        screen.Open([1, 2, 3, 4], gifts: [1], given: [2]);
        screen.Asked.Last(static asked => asked.Players.Contains(1)).Tell([1, 2]);
        Game.Pass();
        Assert.Equal("1 4 3 2", screen.Names);
    }

    [Theory]
    [InlineData("Receive", "receiveStaminaUser", Refused)]
    [InlineData("Receive", "receiveStaminaUser", null)]
    [InlineData("Give", "sendStaminaUser", Refused)]
    [InlineData("Give", "sendStaminaUser", null)]
    public void A_gift_that_fails_can_be_tried_again(string button, string command, string? answer)
    {
        screen.Open([5], gifts: [5]);
        Game.Line.Answers[command] = answer;
        Game.Press(button);
        if (answer == null)
            Game.PressBack();
        Assert.Equal(("Receive, Give", ""), (FriendsScreen.Buttons, FriendsScreen.Toasts));
        Game.Line.Answers[command] = Done;
        Game.Press(button);
        Assert.Equal(button == "Give" ? "Receive, (Given)" : "(Receive), Give", FriendsScreen.Buttons);
        Assert.Contains("3 stamina", FriendsScreen.Toasts);
    }

    [Fact]
    public void A_gift_without_room_waits()
    {
        screen.Open([5], gifts: [5]);
        VL2Util.User.User.SetUserStamina(new() { Stamina = 997 });
        Game.Press("Receive");
        Assert.Contains("So much stamina!", BootedGame.Popups[^1].Words());
        Game.PressBack();
        Assert.Equal("Receive, Give", FriendsScreen.Buttons);
        VL2Util.User.User.SetUserStamina(new());
    }

    /// <summary>The friend who got hers makes way for the next one, on whom the same finger comes down.</summary>
    [Theory]
    [InlineData(0.35, 3)]
    [InlineData(0.1, 1)]
    public void Three_quick_presses_reach_three_friends_and_hurried_ones_only_the_first(double seconds, int reached)
    {
        screen.Open([1, 2, 3, 4]);
        var button = screen
            .Popup.Object.AllBelow<VL2ButtonDirection>()
            .Where(static button => button.Text == "Give")
            .MaxBy(static button => button.Object.ToWorld(default).Y)!;
        var place = Camera.Of(button.Object)!.ToScreen(button.Object.ToWorld(default));
        for (int i = 0; i < 3; i++)
        {
            Game.Line.Answers["sendStaminaUser"] = Done;
            int finger = Touches.Press(new(place.X, place.Y));
            Game.Pass(0.05);
            Touches.Release(finger);
            Game.Pass(0.05);
            Game.Await(static () => !WebRequest2.webNetwork.IsActive);
            Game.Pass(seconds - 0.1);
        }
        screen.Settle();
        Assert.Equal(reached, FriendsScreen.Buttons.Split("(Given)").Length - 1);
    }

    [Fact]
    public void The_last_gift_of_a_day_closes_all_others()
    {
        screen.Open([5, 6, 7], gifts: [5, 6], taken: 29);
        Assert.Equal("Receive, Give, Receive, Give, (Receive), Give", FriendsScreen.Buttons);
        Game.Line.Answers["receiveStaminaUser"] = Done;
        Game.Press("Receive");
        Assert.Equal("(Receive), Give, (Receive), Give, (Receive), Give", FriendsScreen.Buttons);
        Assert.Contains("30 / 30", Read());
    }

    /// <summary>A server that tells no time isn't asked in every frame, and the player goes on meanwhile.</summary>
    [Fact]
    public void At_midnight_the_gifts_are_asked_for_anew()
    {
        screen.Open([5]);
        Game.Line.Answers["sendReceiveStaminaList"] = FriendsScreen.Gifts([], 0, remaining: 0);
        FriendsScreen.Know(FriendStatus.Friend, 5, 6);
        screen.Settle();
        Game.Line.Asked.Clear();
        Game.Pass(29);
        Assert.Empty(Game.Line.Asked);
        screen.AnswerFriends([5, 6, 7]);
        Game.Pass(3);
        Assert.False(InputLock.LockInputState);
        Game.Await(() => screen.Names.Contains('7'));
        Assert.Equal(["getFriendList"], Game.Line.Asked);
    }

    /// <summary>The chat answers about a list that isn't shown any more.</summary>
    [Fact]
    public void Who_is_there_counts_for_the_list_that_asked()
    {
        screen.Open([5, 6]);
        var late = screen.Asked.First(static asked => asked.Players.Contains(5));
        Game.Line.Answers["sendReceiveStaminaList"] = FriendsScreen.Gifts([], 0);
        FriendsScreen.Know(FriendStatus.Friend, 6, 7);
        screen.Settle();
        Assert.Equal("6 7", screen.Names);
        late.Tell([5, 6]);
        Assert.DoesNotContain("Online", Read());
        screen.Asked[^1].Tell([7]);
        Game.Pass();
        Assert.Equal(("7 6", 1), (screen.Names, Read().Count(static text => text == "Online")));
        Game.PressBack();
        screen.Asked[^1].Tell([6]); // nobody is shown any more
    }

    /// <summary>Until then the friendship can't end.</summary>
    [Fact]
    public void A_friend_comes_back_from_a_tour_wherever_she_is_listed()
    {
        screen.Open([5]);
        var friend = screen.Popup.Object.Below<FriendSlot>()!.GetData()!;
        (friend.IsUnavailable, friend.Cooltimer) = (true, new());
        friend.Cooltimer.Initialize("test", 2);
        Game.Pass(4);
        Assert.False(friend.IsUnavailable);
    }

    [Fact]
    public void A_friend_is_brought_into_view()
    {
        screen.Open([.. Enumerable.Range(1, 30)]);
        Assert.DoesNotContain("5", screen.Names.Split(' '));
        screen.Popup.ShowTab(FriendsPageType.SearchAndRecommend);
        screen.AnswerFriends([.. Enumerable.Range(1, 30)]);
        screen.Popup.MoveToFriendSlot(5);
        screen.Settle();
        Assert.Contains("5", screen.Names.Split(' '));
    }

    /// <summary>Who couldn't be accepted still asks, and who couldn't be asked is still found.</summary>
    [Theory]
    [InlineData("setFriendAllow", Refused, "8")]
    [InlineData("setFriendAllow", Error, "8")]
    [InlineData("setFriendAllow", null, "8")]
    [InlineData("setFriendAllow", Done, "")]
    [InlineData("sendFriendRequest", Refused, "8")]
    [InlineData("sendFriendRequest", Error, "8")]
    [InlineData("sendFriendRequest", null, "8")]
    [InlineData("sendFriendRequest", Done, "")]
    public void Only_what_the_server_does_moves_a_player(string command, string? answer, string left)
    {
        bool asks = command == "setFriendAllow";
        screen.Open([5]);
        FriendsScreen.Know(asks ? FriendStatus.ReceiveRequest : FriendStatus.Morununsai, 8);
        Game.Line.Answers["getFriendRequestList"] = FriendsScreen.List(8);
        screen.Popup.ShowTab(asks ? FriendsPageType.MyRequestList : FriendsPageType.SearchAndRecommend);
        screen.Settle();
        if (!asks)
            Search("ab", FriendsScreen.Page([8], 0, 1));
        Assert.Equal("8", Found);

        Game.Line.Answers[command] =
            answer != Done ? answer
            : asks
                ? FriendsScreen.Batch(
                    Done,
                    (WebProtocol.getFriendRequestList, FriendsScreen.List()),
                    (WebProtocol.getFriendList, FriendsScreen.List(8))
                )
            : FriendsScreen.Batch(
                Done,
                (WebProtocol.getFriendMyRequestList, FriendsScreen.List(8)),
                (WebProtocol.getFriendList, FriendsScreen.List())
            );
        var player = new FriendInfo { Guid = 8, Nickname = "8" };
        if (asks)
            screen.Popup.OnClickAllow(player);
        else
            screen.Popup.OnClickAddFriend(player);
        Game.Pass();
        Game.Press(asks ? "Yes, please" : "Ask");
        Game.Line.Answers[command] = Error; // a line that broke is tried once more
        while (BootedGame.Popups.Length > 1)
            Game.PressBack();
        Assert.Equal(left, Found);
    }

    [Theory]
    [InlineData("a", null)]
    [InlineData(" a ", null)]
    [InlineData("a!", null)]
    [InlineData("ab", "ab")]
    [InlineData("sixteenletters16", "sixteenletters16")]
    [InlineData("seventeenletters17", "seventeenletters")] // the last ones aren't taken
    public void A_name_has_two_to_sixteen_letters(string typed, string? sought)
    {
        OpenSearch();
        Search(typed, FriendsScreen.Page([8], 0, 1));
        Assert.Equal(
            (sought == null ? 2 : 1, sought != null),
            (BootedGame.Popups.Length, Game.Line.Asked.Contains("searchNickname"))
        );
        if (sought != null)
            Assert.Equal((sought, "8"), (screen.Popup.Object.Below<TextInput>()!.Text, Found));
    }

    [Theory]
    [InlineData(FriendStatus.Friend, "Your friend")]
    [InlineData(FriendStatus.WaitingAllow, "You asked")]
    [InlineData(FriendStatus.ReceiveRequest, "Add")]
    [InlineData(FriendStatus.Morununsai, "Add")]
    public void Who_was_found_shows_how_she_stands_to_the_player(FriendStatus status, string shown)
    {
        OpenSearch();
        FriendsScreen.Know(status, 8);
        Search("ab", FriendsScreen.Page([8], 0, 1));
        Assert.Equal(shown, screen.Popup.Object.AllBelow<FriendLine>()[0].Object.AllBelow<Label>()[^1].Text);
    }

    /// <summary>Somebody may have come to the first page meanwhile, and pushed another to the second.</summary>
    [Fact]
    public void More_players_follow_a_full_page()
    {
        OpenSearch();
        Search("ab", FriendsScreen.Page(Enumerable.Range(100, 100), 0, 100));
        var list = screen.Popup.Object.AllBelow<LongList>()[0];
        Assert.Equal(101, list.Grid.m_listData!.Count);
        list.Center(100);
        Game.Pass();
        Game.Line.Answers["searchNickname"] = FriendsScreen.Page([199, 200], 100, 2);
        Game.Press("More");
        Assert.Equal(
            Enumerable.Range(100, 101),
            list.Grid.m_listData!.Select(static player => ((FriendData)player).FriendInfo.Guid)
        );
    }

    /// <summary>The server answers about a hundred at once.</summary>
    [Fact]
    public void The_last_of_many_blocked_players_has_a_face()
    {
        const int juniper = 1000000012;
        screen.Open([5]);
        VL2Util.userDataManager!.ChatManager.ReceiveChatBlockList([
            .. Enumerable
                .Range(2, 210)
                .Append(juniper)
                .Select(static guid => new ChatBlockEntry { Guid = guid, Nickname = $"{guid}" }),
        ]);
        screen.Popup.ShowTab(FriendsPageType.MyBlockedList);
        screen.Settle();
        var list = screen.Popup.Object.Below<FriendsPopupPageBlocked>()!.Object.Below<LongList>()!;
        Assert.NotNull(((FriendData)list.Grid.m_listData![^1]).RepresentCharData);
    }

    [Theory]
    [InlineData(FriendsPageType.MyBlockedList, null)]
    [InlineData(FriendsPageType.MyRequestList, false)]
    [InlineData(FriendsPageType.SearchAndRecommend, false)]
    public void Without_a_chat_a_row_still_says_when_its_player_was_here(FriendsPageType tab, bool? isOnline)
    {
        const int juniper = 1000000012;
        screen.Open([5]);
        var chat = VL2Util.userDataManager!.ChatManager;
        chat.OnDisconnected();
        chat.ReceiveChatBlockList([new() { Guid = juniper, Nickname = "Juniper" }]);
        FriendsScreen.Know(FriendStatus.ReceiveRequest, 8);
        Game.Line.Answers["getFriendRequestList"] = FriendsScreen.List(8);
        screen.Popup.ShowTab(tab);
        screen.Settle();
        if (tab == FriendsPageType.SearchAndRecommend)
            Search("ab", FriendsScreen.Page([8], 0, 1));

        var line = screen.Popup.Object.AllBelow<FriendLine>()[0];
        Assert.Matches("[0-9]", line.Object.AllBelow<Label>()[2].Text);
        var player = line.Object.Above<FriendSlot>()?.GetData() ?? line.Object.Above<FriendRequestSlot>()!.GetData();
        Assert.Equal(isOnline, player!.IsOnline);
    }

    [Fact]
    public void Who_leaves_while_the_field_moves_can_go_on()
    {
        OpenSearch();
        Game.Line.Answers["searchNickname"] = FriendsScreen.Page([8], 0, 1);
        Game.Type("ab");
        BootedGame.Press("Search");
        Game.Await(static () => InputLock.LockInputState && !WebRequest2.webNetwork.IsActive);
        screen.Popup.Close();
        Game.Pass(1);
        Assert.Equal((0, false), (BootedGame.Popups.Length, InputLock.LockInputState));
    }

    /// <summary>Names in the column of those who were found, or who ask.</summary>
    string Found =>
        string.Join(
            ' ',
            screen
                .Popup.Object.AllBelow<FriendColumn>()[0]
                .Object.AllBelow<FriendLine>()
                .Select(static line => line.Object.AllBelow<Label>()[0].Text)
        );

    void OpenSearch()
    {
        screen.Open([5], param: new() { InitTab = FriendsPageType.SearchAndRecommend });
        Game.Line.Asked.Clear();
    }

    void Search(string name, string answer)
    {
        Game.Line.Answers["searchNickname"] = answer;
        Game.Type(name);
        Game.Press("Search");
        Game.Pass(1);
    }

    string[] Read() => [.. screen.Popup.Object.AllBelow<Label>().Select(static label => label.Text)];
}

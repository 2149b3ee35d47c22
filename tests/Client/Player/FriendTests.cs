/*
 * Checks the friend list, friend requests, stamina gifts and blocking against a fake server.
 * Helpers fill the social manager directly with list replies, while the processors ask for
 * confirmation and send their commands once a button is pressed. Tests then read the sent
 * commands, the shown messages and the number of completion callbacks.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class FriendTests : IDisposable
{
    readonly ServerFixture fixture = ServerFixture.WithTables();
    readonly QuestConditionRecorder goals = [];
    int doneCount;

    VLUSocialManager Social => fixture.Player.SocialManager;
    VLUChatManager Chat => fixture.Player.ChatManager;
    /// <summary>
    /// Each access creates a new processor, so whatever must last between two calls lives in the
    /// social and chat managers.
    /// </summary>
    FriendProcessor Friends => new(Social, Chat);

    /// <summary>
    /// The limit of 3 friends is what makes the list 1, 2, 3 full in a later test.
    /// </summary>
    public FriendTests() => Social.Initialize(goals, 3);

    public void Dispose()
    {
        // The test settings belong to a shared instance, so a gift limit of 10 would otherwise
        // carry over to other tests.
        ServiceInfo.Instance.ABTestInfoDic.Clear();
        fixture.Dispose();
    }

    void SetFriends(params int[] guids) =>
        Social.ApplyFriendList(
            new() { FriendList = [.. guids.Select(static guid => new FriendInfo { Guid = guid, Nickname = "Ivy" })] }
        );

    void OnDone() => doneCount++;

    [Fact]
    public void Missions_count_only_new_friends()
    {
        SetFriends(1, 2, 2);
        // The duplicate 2 counts once, so the first list reports 2 friends. The shorter lists
        // report nothing, and player 2 stays in the cache of user information after leaving the
        // list.
        SetFriends(1);
        SetFriends(1);
        Assert.Equal([(GoalType.GT_FRIEND_COUNT, 2)], goals.Select(static goal => (goal.GoalType, goal.GoalCount)));
        Assert.Equal("Ivy", Social.GetCachedGameUserInfo(2)!.Nickname);
    }

    [Theory]
    [InlineData(29, null, new[] { 1 })]
    [InlineData(30, null, new int[0])]
    [InlineData(29, "10", new int[0])]
    public void Gifts_can_be_received_only_from_friends_and_up_to_the_daily_limit(
        int receivedToday,
        string? limit,
        int[] gifts
    )
    {
        if (limit != null)
            ServiceInfo.Instance.ABTestInfoDic["SEND_STAMINA_MAX_COUNT_PER_DAY"] = limit;
        SetFriends(1);
        // Player 9 is not a friend and is dropped. With 29 gifts received player 1 remains, with
        // 30 nobody does, and a configured limit of 10 already excludes everyone at 29.
        Social.ApplyGuidFromGiftFriends(new() { ReceivedCount = receivedToday, CanReceiveGuidList = [1, 9] });
        Assert.Equal(gifts, Social.GetCachedGuidFromGiftFriends());
        Assert.Equal(gifts.Length > 0, PlayerFixture.IsBadgeVisible("SOCIAL_NEW"));
        Social.RemoveGuidFromGiftFriends(1);
        Assert.False(PlayerFixture.IsBadgeVisible("SOCIAL_NEW"));
    }

    [Fact]
    public void A_player_with_a_full_friend_list_sends_no_requests()
    {
        SetFriends(1, 2, 3);
        // The first call returns false, so the second one runs too, which gives the two messages
        // expected below.
        Assert.False(Friends.RequestSendFriendRequest(4, "Rue") || Friends.RequestSetFriendAllow(4, "Rue"));
        Assert.Equal(2, fixture.UI.Shown.Count);
        fixture.PressButton();
        Assert.Empty(fixture.Sent);
    }

    [Fact]
    public void A_request_to_a_player_who_has_sent_one_accepts_it_and_accepting_unblocks_them()
    {
        Social.ApplyReceivedRequestList(new() { FriendList = [new() { Guid = 4 }] });
        Assert.True(Friends.RequestSendFriendRequest(4, "Rue", OnDone));
        fixture.PressButton();
        Assert.Equal(["user.setFriendAllow", "user.getFriendRequestList", "user.getFriendList"], GetCommandNames());

        // The block stops a new request, but accepting removes it first and then reloads the block
        // list as well. The refused call does not run the callback, so the count ends at 2.
        Chat.AddChatBlockList(4, "Rue");
        Assert.False(Friends.RequestSendFriendRequest(4, "Rue", OnDone));
        Assert.True(Friends.RequestSetFriendAllow(4, "Rue", OnDone));
        fixture.PressButton();
        Assert.Equal(
            [
                "user.delChatBlockList",
                "user.setFriendAllow",
                "user.getChatBlockList",
                "user.getFriendRequestList",
                "user.getFriendList",
            ],
            GetCommandNames(1)
        );
        Assert.Equal((2, false), (doneCount, Chat.IsUserBlocked(4)));
    }

    [Fact]
    public void A_rejected_request_calls_the_screen_back_without_a_success_message()
    {
        fixture.Replies[WebProtocol.setFriendBreak] = ErrorCodes.LimitReached;
        Friends.RequestSetFriendBreak(1, "Ivy", OnDone);
        fixture.PressButton();
        // The callback runs although the server refused, and the error is the last message shown.
        Assert.Equal((1, "SOCIAL_ALERT_FRIEND_BREAK_EXCEED"), (doneCount, fixture.UI.Shown[^1]));
    }

    /// <summary>
    /// Both answers leave the player in the local block list and run the callback once; only the
    /// message differs.
    /// </summary>
    [Theory]
    [InlineData("""{"status":true}""", "CHAT_POPUP_BLOCK_COMPLETE")]
    [InlineData("""{"status":false}""", "CHAT_POPUP_ALREADY_BLOCKED")]
    public void Friends_cannot_be_blocked_but_other_players_can(string answer, string expectedMessage)
    {
        SetFriends(1);
        UserBlockProcessor block = new(Social);
        Assert.False(block.BlockUser(1, "Ivy", OnDone));
        fixture.Replies[WebProtocol.addChatBlockList] = answer;
        Assert.True(block.BlockUser(2, "Rue", OnDone));
        fixture.PressButton();
        Assert.Equal((expectedMessage, 1), (fixture.UI.Shown[^1], doneCount));
        Assert.Equal("Rue", Chat.GetBlockList().Single().Nickname);
    }

    IEnumerable<string> GetCommandNames(int request = 0) =>
        fixture.GetCommands(request).Select(static command => command[..command.IndexOf('[')]);
}

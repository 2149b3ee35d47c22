using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class FriendTests : IDisposable
{
    readonly ServerWorld world = ServerWorld.WithTables();
    readonly GoalList goals = [];
    int done;

    VLUSocialManager Social => world.Player.SocialManager;
    VLUChatManager Chat => world.Player.ChatManager;
    FriendProcessor Friends => new(Social, Chat);

    public FriendTests() => Social.Initialize(goals, 3);

    public void Dispose()
    {
        ServiceInfo.Instance.ABTestInfoDic.Clear();
        world.Dispose();
    }

    void Know(params int[] guids) =>
        Social.ApplyFriendList(
            new()
            {
                FriendList = [.. guids.Select(static guid => new FriendInfo { Guid = guid, Nickname = "[FF0000]Ivy" })],
            }
        );

    void Done() => done++;

    [Fact]
    public void Only_a_new_friend_counts_for_missions()
    {
        Know(1, 2, 2);
        Know(1);
        Know(1);
        Assert.Equal([(GoalType.GT_FRIEND_COUNT, 2)], goals.Select(static goal => (goal.GoalType, goal.GoalCount)));
        Assert.Equal("Ivy", Social.GetCachedGameUserInfo(2)!.Nickname);
    }

    [Theory]
    [InlineData(29, null, new[] { 1 })]
    [InlineData(30, null, new int[0])]
    [InlineData(29, "10", new int[0])]
    public void Gifts_come_from_friends_and_end_with_the_day(int taken, string? limit, int[] gifts)
    {
        if (limit != null)
            ServiceInfo.Instance.ABTestInfoDic["SEND_STAMINA_MAX_COUNT_PER_DAY"] = limit;
        Know(1);
        Social.ApplyGuidFromGiftFriends(new() { ReceivedCount = taken, CanReceiveGuidList = [1, 9] });
        Assert.Equal(gifts, Social.GetCachedGuidFromGiftFriends());
        Assert.Equal(gifts.Length > 0, PlayerWorld.IsLit("SOCIAL_NEW"));
        Social.RemoveGuidFromGiftFriends(1);
        Assert.False(PlayerWorld.IsLit("SOCIAL_NEW"));
    }

    [Fact]
    public void Who_is_full_of_friends_asks_nobody()
    {
        Know(1, 2, 3);
        Assert.False(Friends.RequestSendFriendRequest(4, "Rue") || Friends.RequestSetFriendAllow(4, "Rue"));
        Assert.Equal(2, world.Front.Shown.Count);
        world.Press();
        Assert.Empty(world.Sent);
    }

    [Fact]
    public void Asking_somebody_who_has_asked_accepts_her_and_lifts_the_block()
    {
        Social.ApplyReceivedRequestList(new() { FriendList = [new() { Guid = 4 }] });
        Assert.True(Friends.RequestSendFriendRequest(4, "Rue", Done));
        world.Press();
        Assert.Equal(["user.setFriendAllow", "user.getFriendRequestList", "user.getFriendList"], Names());

        Chat.AddChatBlockList(4, "Rue");
        Assert.False(Friends.RequestSendFriendRequest(4, "Rue", Done));
        Assert.True(Friends.RequestSetFriendAllow(4, "Rue", Done));
        world.Press();
        Assert.Equal(
            [
                "user.delChatBlockList",
                "user.setFriendAllow",
                "user.getChatBlockList",
                "user.getFriendRequestList",
                "user.getFriendList",
            ],
            Names(1)
        );
        Assert.Equal((2, false), (done, Chat.IsUserBlocked(4)));
    }

    [Fact]
    public void A_refusal_is_no_success_but_the_screen_goes_on()
    {
        world.Answers[WebProtocol.setFriendBreak] = "SVC.05001";
        Friends.RequestSetFriendBreak(1, "Ivy", Done);
        world.Press();
        Assert.Equal((1, "SOCIAL_ALERT_FRIEND_BREAK_EXCEED"), (done, world.Front.Shown[^1]));
    }

    [Theory]
    [InlineData("""{"status":true}""", "CHAT_POPUP_BLOCK_COMPLETE")]
    [InlineData("""{"status":false}""", "CHAT_POPUP_ALREADY_BLOCKED")]
    public void Players_can_be_blocked_but_not_friends(string answer, string told)
    {
        Know(1);
        UserBlockProcessor block = new(Social);
        Assert.False(block.BlockUser(1, "Ivy", Done));
        world.Answers[WebProtocol.addChatBlockList] = answer;
        Assert.True(block.BlockUser(2, "Rue", Done));
        world.Press();
        Assert.Equal((told, 1), (world.Front.Shown[^1], done));
        Assert.Equal("Rue", Chat.GetBlockList().Single().Nickname);
    }

    IEnumerable<string> Names(int request = 0) =>
        world.Commands(request).Select(static command => command[..command.IndexOf('[')]);
}

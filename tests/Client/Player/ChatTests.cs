using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class ChatTests : IChatSender, IDisposable
{
    readonly PlayerWorld world = new();
    readonly List<string> sent = [];

    VLUChatManager Chat => world.Player.ChatManager;
    string LastNotice => ((ChattingNoticeContext)Chat.GetChatPreviewContext()).Text;

    public ChatTests()
    {
        Chat.SetChatSender(this);
        Chat.OnChannelConnected(true, 13);
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("[FF0000]Hi[-]\nyou", "Hi you")]
    [InlineData("[FF0000][-]", null)]
    [InlineData("1234567890123456789012345678901234567890 and more", "1234567890123456789012345678901234567890")]
    public void Messages_go_out_plain_and_short(string written, string? arrives)
    {
        Chat.Chat(written);
        Assert.Equal(arrives, sent.SingleOrDefault());
    }

    [Fact]
    public void Nobody_fills_the_chat()
    {
        Chat.Chat("a");
        Chat.Chat("a");
        Assert.Equal("CHAT_BLOCK_SAME_INPUT".UiLocalize(), LastNotice);
        foreach (string text in (string[])["b", "c", "d", "e"])
            Chat.Chat(text);
        Assert.Equal("CHAT_BLOCK_CONTINUAL_INPUT".UiLocalize(), LastNotice);
        world.Pass(29);
        Chat.Chat("f");
        world.Pass(2);
        Chat.Chat("g");
        Assert.Equal(["a", "b", "c", "d", "g"], sent);
    }

    [Fact]
    public void Channels_are_counted_through_the_nations()
    {
        List<(int, int)> heard = [];
        Chat.RegisterChannelSubscriber((nation, channel) => heard.Add((nation, channel)));
        Chat.OnChannelConnected(true, 10);
        Chat.OnDisconnected();
        Chat.OnDisconnected();
        Assert.Equal([(1, 3), (0, 10), (0, 0)], heard);
        Chat.Chat("a");
        Assert.Empty(sent);
        Assert.Equal("CHAT_NOTICE_NOT_CONNECTED_SERVER".UiLocalize(), LastNotice);
    }

    [Fact]
    public void Blocked_players_are_neither_heard_nor_told()
    {
        Chat.AddChatBlockList(5, "Ivy");
        int lines = Chat.DumpCurrentChat().Count;
        Chat.ReceiveChat("Ivy", 5, "a");
        Chat.ReceivePrivateChat("Ivy", 5, "a");
        Chat.PrivateChat(5, "Ivy", "a");
        Assert.Equal((lines, 0), (Chat.DumpCurrentChat().Count, sent.Count));
        Chat.DeleteChatBlockList(5);
        Chat.ReceivePrivateChat("[b]Ivy", 5, "[url=x]a[/url]");
        Assert.Equal(new ChattingPrivateReceiveContext("[b]Ivy", 5, "a"), Chat.GetChatPreviewContext());
    }

    [Fact]
    public void Only_stars_that_exist_are_news()
    {
        int lines = Chat.DumpCurrentChat().Count;
        int star = PlayerWorld.Tables.CharacterManager.GetReadOnlyCharacterBaseList()[0].Id;
        Chat.ReceiveNotifyGetCharacter(5, "Ivy", -7);
        Chat.ReceiveNotifyRaiseCharacter(5, "Ivy", star, VLUChatManager.StarNews.None, 5, false, 0, 1, 1, 0, 0, 0);
        Assert.Equal(lines, Chat.DumpCurrentChat().Count);
        Chat.ReceiveNotifyRaiseCharacter(5, "Ivy", star, VLUChatManager.StarNews.GradeUp, 5, false, 0, 30, 1, 0, 0, 0);
        var news = Assert.IsType<GetGrade6CharacterContext>(Chat.GetChatPreviewContext());
        Assert.Equal((6, 1), (news.Star.UserCharacter!.Grade, news.Star.UserCharacter.Level));
    }

    void IChatSender.Chat(string message) => sent.Add(message);

    void IChatSender.PrivateChat(int targetGuid, string message) => sent.Add(message);

    void IChatSender.ChangeChannel(int nation, int channel) { }

    void IChatSender.ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed) { }
}

/*
 * Drives a VLUChatManager with the test class itself as its IChatSender, so messages that would go
 * to the server end up in sentMessages. The constructor registers the sender and reports a
 * connected channel, because the manager sends nothing while it is disconnected. The tests then
 * look at the sent messages, at the newest line from GetChatPreviewContext, or at the number of
 * lines in DumpCurrentChat.
 */
using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class ChatTests : IChatSender, IDisposable
{
    readonly PlayerFixture fixture = new();
    readonly List<string> sentMessages = [];

    VLUChatManager Chat => fixture.Player.ChatManager;
    /// <summary>
    /// The cast throws if the newest line is not a notice, which fails the test as well.
    /// </summary>
    string LastNotice => ((ChattingNoticeContext)Chat.GetChatPreviewContext()).Text;

    public ChatTests()
    {
        Chat.SetChatSender(this);
        // With ten channels for each nation, 13 is channel 3 of nation 1.
        Chat.OnChannelConnected(success: true, 13);
    }

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData("[FF0000]Hi[-]\nyou", "Hi you")]
    [InlineData("[FF0000][-]", null)]
    [InlineData("1234567890123456789012345678901234567890 and more", "1234567890123456789012345678901234567890")]
    public void Messages_are_sent_without_markup_and_with_limited_length(string text, string? expected)
    {
        Chat.Chat(text);
        // SingleOrDefault returns null if nothing was sent, as for a text that consists of tags
        // alone, and throws if a message was sent twice. The long text is cut after 40 characters.
        Assert.Equal(expected, sentMessages.SingleOrDefault());
    }

    [Fact]
    public void Repeated_and_rapid_messages_are_blocked()
    {
        Chat.Chat("a");
        Chat.Chat("a");
        Assert.Equal("CHAT_BLOCK_SAME_INPUT".UiLocalize(), LastNotice);
        // Together with the first "a" these are five different messages in a row, and "e" is the
        // one refused.
        foreach (string text in (string[])["b", "c", "d", "e"])
            Chat.Chat(text);
        Assert.Equal("CHAT_BLOCK_CONTINUAL_INPUT".UiLocalize(), LastNotice);
        // At 29 "f" is still refused, at 31 "g" passes, so a refused message does not start the
        // wait again.
        fixture.Advance(29);
        Chat.Chat("f");
        fixture.Advance(2);
        Chat.Chat("g");
        Assert.Equal(["a", "b", "c", "d", "g"], sentMessages);
    }

    /// <summary>Each nation has ten channels. The server counts the channels of all nations.</summary>
    [Fact]
    public void Channel_numbers_continue_from_nation_to_nation()
    {
        List<(int, int)> channels = [];
        // The subscriber is called at once with the current channel, hence the first entry (1, 3).
        Chat.RegisterChannelSubscriber((nation, channel) => channels.Add((nation, channel)));
        Chat.OnChannelConnected(success: true, 10);
        Chat.OnDisconnected();
        // The second call reports no change, so (0, 0) is listed once.
        Chat.OnDisconnected();
        Assert.Equal([(1, 3), (0, 10), (0, 0)], channels);
        Chat.Chat("a");
        Assert.Empty(sentMessages);
        Assert.Equal("CHAT_NOTICE_NOT_CONNECTED_SERVER".UiLocalize(), LastNotice);
    }

    [Fact]
    public void Messages_from_and_to_blocked_players_are_discarded()
    {
        Chat.AddChatBlockList(5, "Ivy");
        // Counted after blocking, so a line added by the blocking itself would not matter.
        int lines = Chat.DumpCurrentChat().Count;
        Chat.ReceiveChat("Ivy", 5, "a");
        Chat.ReceivePrivateChat("Ivy", 5, "a");
        Chat.PrivateChat(5, "Ivy", "a");
        Assert.Equal((lines, 0), (Chat.DumpCurrentChat().Count, sentMessages.Count));
        Chat.DeleteChatBlockList(5);
        // Tags are removed from the message, but the nickname keeps them.
        Chat.ReceivePrivateChat("[b]Ivy", 5, "[url=x]a[/url]");
        Assert.Equal(new ChattingPrivateReceiveContext("[b]Ivy", 5, "a"), Chat.GetChatPreviewContext());
    }

    [Fact]
    public void News_about_unknown_stars_or_changes_are_discarded()
    {
        int lines = Chat.DumpCurrentChat().Count;
        // A star that exists, so the first raise can only be discarded because of the achievement
        // None.
        int star = PlayerFixture.Tables.CharacterManager.GetReadOnlyCharacterBaseList()[0].Id;
        Chat.ReceiveNotifyGetCharacter(5, "Ivy", -7);
        Chat.ReceiveNotifyRaiseCharacter(
            5,
            "Ivy",
            star,
            VLUChatManager.StarAchievement.None,
            grade: 5,
            awaken: false,
            costumeId: 0,
            level: 1,
            skillLevel: 1,
            statUpLevel: 0,
            typeLevel: 0,
            superStatUpLevel: 0
        );
        Assert.Equal(lines, Chat.DumpCurrentChat().Count);
        Chat.ReceiveNotifyRaiseCharacter(
            5,
            "Ivy",
            star,
            VLUChatManager.StarAchievement.GradeUp,
            grade: 5,
            awaken: false,
            costumeId: 0,
            level: 30,
            skillLevel: 1,
            statUpLevel: 0,
            typeLevel: 0,
            superStatUpLevel: 0
        );
        var news = Assert.IsType<GetGrade6CharacterContext>(Chat.GetChatPreviewContext());
        // The call passes grade 5 and level 30, the state before the raise. The news shows the
        // state after it: grade 6 and level 1.
        Assert.Equal((6, 1), (news.Star.UserCharacter!.Grade, news.Star.UserCharacter.Level));
    }

    void IChatSender.Chat(string message) => sentMessages.Add(message);

    void IChatSender.PrivateChat(int targetGuid, string message) => sentMessages.Add(message);

    void IChatSender.ChangeChannel(int nation, int channel) { }

    void IChatSender.ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed) { }
}

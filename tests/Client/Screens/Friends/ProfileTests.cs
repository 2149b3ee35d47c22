namespace Velmora.Tests;

/// <summary>Other players' profiles, reports, and the chat's channels.</summary>
public sealed class ProfileTests(FriendsScreen screen) : IClassFixture<FriendsScreen>
{
    PopupGame Game => screen.Game;

    /// <param name="from">"Chat, silent" is a line without words.</param>
    [Theory]
    [InlineData("Friend", FriendStatus.Morununsai, false, "Whisper, Be friends, Block")]
    [InlineData("Friend", FriendStatus.Morununsai, true, "Be friends, Lift the block")]
    [InlineData("Friend", FriendStatus.WaitingAllow, false, "Whisper, Take back")]
    [InlineData("Friend", FriendStatus.ReceiveRequest, false, "Whisper, (Be friends)")]
    [InlineData("Friend", FriendStatus.Friend, false, "Whisper, End friendship")]
    [InlineData("Friend, away", FriendStatus.Friend, false, "Whisper, (End friendship)")]
    [InlineData("Chat", FriendStatus.Morununsai, false, "Whisper, Be friends, Block, Report")]
    [InlineData("Chat", FriendStatus.Friend, true, "End friendship, Report")]
    [InlineData("Chat, silent", FriendStatus.Morununsai, false, "Whisper, Be friends, Block")]
    [InlineData("TourSelectFriend", FriendStatus.Friend, false, "Invite")]
    [InlineData("TourSelectFriend, away", FriendStatus.Friend, false, "(Invite)")]
    [InlineData("TourSelectFriend", FriendStatus.Morununsai, false, "Whisper, Be friends, Block")] // a stranger doesn't come along
    public void A_profile_offers_what_can_be_done(string from, FriendStatus status, bool isBlocked, string buttons)
    {
        Open(from, status, isBlocked);
        Assert.Equal(buttons, FriendsScreen.Buttons);
    }

    [Theory]
    [InlineData("""{"result":{"status":false}}""", "Be friends, Lift the block")] // she was blocked already
    [InlineData("""{"error":{"code":"SVC.00007","message":"no"}}""", "Whisper, Be friends, Block")]
    [InlineData(null, "Whisper, Be friends, Block")]
    [InlineData("""{"result":{"status":true}}""", "Be friends, Lift the block")]
    public void A_block_shows_once_it_holds(string? answer, string buttons)
    {
        Open("Friend", FriendStatus.Morununsai);
        Game.Press("Block");
        Game.Line.Answers["addChatBlockList"] = answer;
        Game.Press("Block");
        while (BootedGame.Popups.Length > 1)
            Game.PressBack();
        Assert.Equal(buttons, FriendsScreen.Buttons);
    }

    [Fact]
    public void Who_is_reported_is_reported_once()
    {
        Open("Chat", FriendStatus.Morununsai);
        Game.Press("Report");
        Assert.Equal("(Send)", FriendsScreen.Buttons);
        Game.PressRow("Something else");
        Game.Line.Answers["addPolice"] = """{"result":{"status":false}}""";
        Game.Press("Send");
        Assert.Equal("Send", FriendsScreen.Buttons);
        Game.Line.Answers["addPolice"] = """{"result":{"status":true}}""";
        Game.Press("Send");
        while (BootedGame.Popups.Length > 1)
            Game.PressBack();
        Assert.Equal("Whisper, Be friends, Block", FriendsScreen.Buttons);
    }

    [Fact]
    public void The_chat_may_answer_after_the_profile_has_gone()
    {
        Open("Friend", FriendStatus.Friend);
        var (players, tell) = Assert.Single(screen.Asked);
        Assert.Equal([8], players);
        Game.PressBack();
        tell([8]);
        Game.Pass();
        Assert.Empty(BootedGame.Popups);
    }

    /// <param name="result">
    /// The channel, and whether it is another one; nothing while the player has to think again.
    /// </param>
    [Theory]
    [InlineData("", "5 False")]
    [InlineData("five", "5 False")]
    [InlineData("5", "5 False")]
    [InlineData("7", "7 True")]
    [InlineData("0", "")]
    [InlineData("11", "")]
    public void Only_channels_that_exist_can_be_chosen(string typed, string result)
    {
        string chosen = "";
        screen.Chat();
        Game.Show(
            ChatChannelSelectPopup.Create(
                5,
                10,
                popup => chosen = $"{popup.ChannelSelection} {popup.IsSelectionChanged}"
            )
        );
        Game.Type(typed);
        Game.Press("Go there");
        Assert.Equal((result, result == "" ? 2 : 0), (chosen, BootedGame.Popups.Length));
    }

    void Open(string from, FriendStatus status, bool isBlocked = false)
    {
        screen.Chat();
        FriendsScreen.Know(status, 8);
        if (isBlocked)
            VL2Util.userDataManager!.ChatManager.AddChatBlockList(8, "8");
        Game.Show(
            FriendProfilePopup.Create(
                new()
                {
                    Guid = 8,
                    Nickname = "8",
                    Level = 9,
                    OpenType = Enum.Parse<ChatUserInfoPopupOpenType>(from.Split(',')[0]),
                    ChatMessage = from == "Chat" ? "Hi" : "",
                    Deletable = !from.Contains("away"),
                }
            )
        );
    }
}

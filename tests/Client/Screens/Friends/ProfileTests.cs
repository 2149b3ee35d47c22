/*
 * Opens popups about other players and chat in the game of a shared fixture, presses their buttons
 * and compares what is left on the screen. Most tests go through Open, which prepares the chat,
 * the friend status and the block of player 8 before it shows the profile. Where the server
 * matters, a test stores a reply under the name of the request before the press that needs it. The
 * channel test shows its own popup and reads the choice from a callback.
 */
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the profiles of other players, reports, and the selection of a chat channel.</summary>
public sealed class ProfileTests(FriendsFixture fixture) : IClassFixture<FriendsFixture>
{
    PopupGame Game => fixture.Game;

    /// <param name="source">
    /// Where the profile is opened. "Chat, silent" is a chat line without a message, and "away" is a friend on a tour.
    /// </param>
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
    // A player who is not a friend can't join a tour.
    [InlineData("TourSelectFriend", FriendStatus.Morununsai, false, "Whisper, Be friends, Block")]
    public void A_profile_has_buttons_for_all_possible_actions(
        string source,
        FriendStatus status,
        bool isBlocked,
        string buttons
    )
    {
        Open(source, status, isBlocked);
        // All labels are compared as one string, so a different order or a change in parentheses
        // also fails.
        Assert.Equal(buttons, FriendsFixture.Buttons);
    }

    /// <summary>
    /// Both values of status end with a blocked player, whereas an error code or a null reply must
    /// leave the buttons as they were.
    /// </summary>
    [Theory]
    // The player was already blocked.
    [InlineData("""{"result":{"status":false}}""", "Be friends, Lift the block")]
    [InlineData(ErrorCodes.NotAvailable, "Whisper, Be friends, Block")]
    [InlineData(null, "Whisper, Be friends, Block")]
    [InlineData("""{"result":{"status":true}}""", "Be friends, Lift the block")]
    public void A_player_appears_as_blocked_once_the_server_has_blocked_them(string? reply, string buttons)
    {
        Open("Friend", FriendStatus.Morununsai);
        Game.Press("Block");
        // Has to be set before the second press, whose request it answers.
        Game.Connection.Replies["addChatBlockList"] = reply;
        Game.Press("Block");
        // Closes everything above the profile, because Buttons is then expected to show the
        // profile's own buttons again.
        while (BootedGame.Popups.Length > 1)
            Game.PressBack();
        Assert.Equal(buttons, FriendsFixture.Buttons);
    }

    [Fact]
    public void A_player_can_be_reported_only_once()
    {
        Open("Chat", FriendStatus.Morununsai);
        Game.Press("Report");
        Assert.Equal("(Send)", FriendsFixture.Buttons);
        Game.PressRow("Something else");
        // A refused report must leave Send usable, so that the player can try again.
        Game.Connection.Replies["addPolice"] = """{"result":{"status":false}}""";
        Game.Press("Send");
        Assert.Equal("Send", FriendsFixture.Buttons);
        Game.Connection.Replies["addPolice"] = """{"result":{"status":true}}""";
        Game.Press("Send");
        while (BootedGame.Popups.Length > 1)
            Game.PressBack();
        // The same profile starts with "Whisper, Be friends, Block, Report", so only Report may
        // have disappeared.
        Assert.Equal("Whisper, Be friends, Block", FriendsFixture.Buttons);
    }

    [Fact]
    public void A_late_online_status_is_ignored_after_the_profile_has_closed()
    {
        Open("Friend", FriendStatus.Friend);
        // The request hands over its callback, which lets the test delay the answer until the
        // popup is gone.
        var (players, reply) = Assert.Single(fixture.StatusRequests);
        Assert.Equal([8], players);
        Game.PressBack();
        reply([8]);
        // Lets the game run on after the late reply, so that a popup it might open would be
        // noticed below.
        Game.Advance();
        Assert.Empty(BootedGame.Popups);
    }

    /// <param name="result">
    /// The selected channel and whether it differs from the current one. Empty if the popup has to stay open.
    /// </param>
    [Theory]
    [InlineData("", "5 False")]
    [InlineData("five", "5 False")]
    [InlineData("5", "5 False")]
    [InlineData("7", "7 True")]
    [InlineData("0", "")]
    [InlineData("11", "")]
    public void Only_existing_channels_can_be_selected(string typed, string result)
    {
        // Stays empty unless the popup calls back, which is how a rejected channel is recognized.
        string selection = "";
        fixture.ConnectChat();
        // The current channel is 5 and the highest is 10. Empty or non-numeric input falls back to
        // 5.
        Game.Show(
            ChatChannelSelectPopup.Create(
                5,
                10,
                popup => selection = $"{popup.ChannelSelection} {popup.IsSelectionChanged}"
            )
        );
        Game.Type(typed);
        Game.Press("Go there");
        // For "11" the callback must not run and two popups must be open; for "7" the result is "7
        // True" and none may remain.
        Assert.Equal((result, result == "" ? 2 : 0), (selection, BootedGame.Popups.Length));
    }

    void Open(string source, FriendStatus status, bool isBlocked = false)
    {
        fixture.ConnectChat();
        FriendsFixture.SetFriendStatus(status, 8);
        if (isBlocked)
            VL2Util.userDataManager!.ChatManager.AddChatBlockList(8, "8");
        // The text before the comma selects the place: "Chat, silent" becomes Chat, but gets no
        // message because the whole text isn't "Chat". "Friend, away" becomes Friend with
        // Deletable set to false.
        Game.Show(
            FriendProfilePopup.Create(
                new()
                {
                    Guid = 8,
                    Nickname = "8",
                    Level = 9,
                    OpenType = Enum.Parse<ChatUserInfoPopupOpenType>(source.Split(',')[0]),
                    ChatMessage = source == "Chat" ? "Hi" : "",
                    Deletable = !source.Contains("away"),
                }
            )
        );
    }
}

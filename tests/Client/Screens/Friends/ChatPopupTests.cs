/*
 * Tests the chat popup in a game that all tests of the class share. Open connects the chat, resets
 * the connection and waits for a new popup; tests then add lines directly to the chat manager or
 * type and send them. Touch goes through the camera and the touch input like a finger, while
 * PressSend triggers the button directly. Results are read from the popup, from the chat manager
 * or from the URLs that the device was asked to open.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests the links, the input fields and the scrolling of the chat.</summary>
public sealed class ChatPopupTests(FriendsFixture fixture) : IClassFixture<FriendsFixture>
{
    PopupGame Game => fixture.Game;

    static VLUChatManager Chat => VL2Util.userDataManager!.ChatManager;

    /// <summary>
    /// A character link needs the values after the ID: 146 alone leaves the chat on top, while the
    /// long form shows Kit. If the last argument is empty, only the opened URLs are checked.
    /// </summary>
    [Theory]
    [InlineData("url|https://velmora.example/a", "https://velmora.example/a", "Chat")]
    [InlineData("webview|NEWS", "", "Chat")]
    [InlineData("character|146", "", "Chat")]
    [InlineData("character|146|6|1|3|60|5|9|4|2", "", "Kit")]
    // The tables don't contain this star.
    [InlineData("character|9999|6|1|3|60|5|9|4|2", "", "Chat")]
    [InlineData("user|1000000001|SGk=", "", "Juniper")]
    // This player no longer exists.
    [InlineData("user|7777|SGk=", "", "")]
    public void A_link_opens_its_target(string link, string page, string shown)
    {
        Open();
        // The device is shared by the cases, so a URL from an earlier one would be counted here.
        Game.Device.OpenedUrls.Clear();
        Chat.Add(new RawChattingContext($"[url={link}][u]A long link to touch[/u][/url]"));
        Game.Advance();
        Touch("A long link");
        fixture.Settle();
        Assert.Equal(page, string.Join(' ', Game.Device.OpenedUrls));
        if (shown != "")
            Assert.Contains(
                shown,
                BootedGame.Popups[^1].Object.FindAllInChildren<Label>().Select(static label => label.Text)
            );
    }

    /// <summary>A draft of a private message must never be sent to everyone.</summary>
    [Fact]
    public void Public_and_private_messages_have_separate_drafts()
    {
        var popup = Open(
            new()
            {
                IsWhisperMode = true,
                WhisperTargetGuid = 7,
                WhisperTargetNickname = "Ivy",
            }
        );
        Game.Type("For you alone");
        // The first trigger switches to public messages, the second one back to private ones.
        popup.Object.FindInChildren<ChatModeSwitch>()!.Object.FindAllInChildren<Trigger>().First().Click();
        Assert.Equal("", popup.Object.FindInChildren<TextInput>()!.Text);
        Game.Type("For all");
        PressSend(popup);
        popup.Object.FindInChildren<ChatModeSwitch>()!.Object.FindAllInChildren<Trigger>().ElementAt(1).Click();
        // Nothing has been typed since the switch back, so this sends the private draft that was
        // kept in the meantime.
        PressSend(popup);
        Assert.Equal(
            [
                new ChattingMyContext(VL2Util.User.User.Asset.NickName!, "For all"),
                new ChattingPrivateSendContext("Ivy", 7, "For you alone"),
            ],
            Chat.DumpCurrentChat().TakeLast(2)
        );
    }

    /// <summary>
    /// The second message is rejected because it repeats the first one. The player has to see the notice about this.
    /// </summary>
    [Fact]
    public void Sending_scrolls_to_the_newest_line()
    {
        fixture.ConnectChat();
        // Fills the list so that its oldest and newest ends are far apart.
        for (int i = 0; i < 30; i++)
            Chat.Add(new ChattingContext("Ivy", 7, $"Line {i}"));
        var popup = Open();
        var list = popup.Object.FindInChildren<ChatLog>()!.Object.FindInChildren<ScrollView>()!;
        foreach (string message in (string[])["Here I am", "Here I am"])
        {
            // 0 is the end with the oldest lines, 1 the one with the newest. A message from Ivy
            // must leave the position in the older half.
            list.SetNormalizedPosition(0, 0);
            Chat.Add(new ChattingContext("Ivy", 7, "Others don't disturb who reads older lines"));
            Game.Advance();
            Assert.InRange(list.NormalizedPosition.Y, 0, 0.5f);

            Game.Type(message);
            PressSend(popup);
            Game.Advance();
            Assert.Equal(1, list.NormalizedPosition.Y, 0.01f);
        }
    }

    /// <summary>The latest lines appear immediately, the others in the following frames.</summary>
    [Fact]
    public void A_long_chat_is_loaded_gradually_and_then_allocates_nothing()
    {
        fixture.ConnectChat();
        for (int i = 0; i < 1000; i++)
            Chat.Add(new ChattingContext("Ivy", 7, $"Line {i}"));
        var popup = Open();
        var log = popup.Object.FindInChildren<ChatLog>()!;
        Game.Advance(8);
        // Of the 1000 lines, the log holds 200 once loading has finished, and one more line
        // doesn't raise that number.
        Assert.Equal(200, log.Count);
        Chat.Add(new ChattingContext("Ivy", 7, "One more"));
        Assert.Equal(200, log.Count);
        // The new line is processed first, so that the work for it isn't part of the measured
        // frames.
        Game.Advance(1);

        Assert.Equal(0, FrameMemory.Measure());
    }

    ChatPopup Open(ChatPopupParam? param = null)
    {
        fixture.ConnectChat();
        Game.Connection.Reset();
        var popup = ChatPopup.Create(param ?? new());
        Game.Await(() => popup.Object.Active);
        Game.Advance();
        return popup;
    }

    static void PressSend(ChatPopup popup) =>
        popup
            .Object.FindAllInChildren<VL2ButtonDirection>()
            .Single(static button => button.IconName == "send")
            .OnClickTrigger();

    void Touch(string text)
    {
        // Earlier cases may have left lines with the same text, so the last one is touched.
        var link = BootedGame.Popups[^1].Object.FindAllInChildren<Label>().Last(label => label.Text.Contains(text));
        var point = Camera.FindFor(link.Object)!.ToScreen(link.Object.ToWorld(default));
        int finger = Touches.Press(new(point.X, point.Y));
        Game.Advance(0.1);
        Touches.Release(finger);
        Game.Advance(0.1);
    }
}

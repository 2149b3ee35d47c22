using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The window of the chat: its links, its two fields, and long talks.</summary>
public sealed class ChatPopupTests(FriendsScreen screen) : IClassFixture<FriendsScreen>
{
    PopupGame Game => screen.Game;

    static VLUChatManager Chat => VL2Util.userDataManager!.ChatManager;

    [Theory]
    [InlineData("url|https://velmora.example/a", "https://velmora.example/a", "Chat")]
    [InlineData("webview|NEWS", "", "Chat")]
    [InlineData("character|146", "", "Chat")]
    [InlineData("character|146|6|1|3|60|5|9|4|2", "", "Kit")]
    [InlineData("character|9999|6|1|3|60|5|9|4|2", "", "Chat")] // no table knows her
    [InlineData("user|1000000001|SGk=", "", "Juniper")]
    [InlineData("user|7777|SGk=", "", "")] // she has gone
    public void A_link_leads_where_it_says(string link, string page, string shown)
    {
        Open();
        Game.Device.Opened.Clear();
        Chat.Add(new RawChattingContext($"[url={link}][u]A long link to touch[/u][/url]"));
        Game.Pass();
        Touch("A long link");
        screen.Settle();
        Assert.Equal(page, string.Join(' ', Game.Device.Opened));
        if (shown != "")
            Assert.Contains(shown, BootedGame.Popups[^1].Object.AllBelow<Label>().Select(static label => label.Text));
    }

    /// <summary>A draft for one never goes to all.</summary>
    [Fact]
    public void Each_way_to_speak_has_its_own_field()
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
        popup.Object.Below<ChatModes>()!.Object.AllBelow<Trigger>().First().Click();
        Assert.Equal("", popup.Object.Below<TextInput>()!.Text);
        Game.Type("For all");
        Send();
        popup.Object.Below<ChatModes>()!.Object.AllBelow<Trigger>().ElementAt(1).Click();
        Send();
        Assert.Equal(
            [
                new ChattingMyContext(VL2Util.User.User.Asset.NickName!, "For all"),
                new ChattingPrivateSendContext("Ivy", 7, "For you alone"),
            ],
            Chat.DumpCurrentChat().TakeLast(2)
        );

        void Send() => popup.Object.AllBelow<VL2ButtonDirection>()[^2].OnClickTrigger();
    }

    /// <summary>The second time the game answers that she repeats herself, which she has to see as well.</summary>
    [Fact]
    public void Who_speaks_sees_the_newest_line()
    {
        screen.Chat();
        for (int i = 0; i < 30; i++)
            Chat.Add(new ChattingContext("Ivy", 7, $"Line {i}"));
        var popup = Open();
        var list = popup.Object.Below<ChatLog>()!.Object.Below<ScrollView>()!;
        foreach (string message in (string[])["Here I am", "Here I am"])
        {
            list.SetShare(0, 0);
            Chat.Add(new ChattingContext("Ivy", 7, "Others don't disturb who reads older lines"));
            Game.Pass();
            Assert.InRange(list.Share.Y, 0, 0.5f);

            Game.Type(message);
            popup.Object.AllBelow<VL2ButtonDirection>()[^2].OnClickTrigger();
            Game.Pass();
            Assert.Equal(1, list.Share.Y, 0.01f);
        }
    }

    /// <summary>The last lines are there at once, and the others follow.</summary>
    [Fact]
    public void A_long_talk_opens_without_a_halt()
    {
        screen.Chat();
        for (int i = 0; i < 1000; i++)
            Chat.Add(new ChattingContext("Ivy", 7, $"Line {i}"));
        var popup = Open();
        var log = popup.Object.Below<ChatLog>()!;
        Game.Pass(8);
        Assert.Equal(200, log.Count);
        Chat.Add(new ChattingContext("Ivy", 7, "One more"));
        Assert.Equal(200, log.Count);
        Game.Pass(1);

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++)
            GameHost.Current!.Step(1.0 / 600);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 30 * 100);
    }

    ChatPopup Open(ChatPopupParam? param = null)
    {
        screen.Chat();
        Game.Line.Reset();
        var popup = ChatPopup.Create(param ?? new());
        Game.Await(() => popup.Object.Active);
        Game.Pass();
        return popup;
    }

    void Touch(string words)
    {
        var text = BootedGame.Popups[^1].Object.AllBelow<Label>().Last(label => label.Text.Contains(words));
        var point = Camera.Of(text.Object)!.ToScreen(text.Object.ToWorld(default));
        int finger = Touches.Press(new(point.X, point.Y));
        Game.Pass(0.1);
        Touches.Release(finger);
        Game.Pass(0.1);
    }
}

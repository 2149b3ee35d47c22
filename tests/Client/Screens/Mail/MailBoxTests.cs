using System.Numerics;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The mailbox as a player uses it, with the real server.</summary>
public sealed class MailBoxTests : IDisposable
{
    readonly LobbyGame lobby = new();

    public MailBoxTests() => lobby.ReadGreetings();

    public void Dispose() => lobby.Dispose();

    /// <summary>A full page has a row below it that fetches the next one, whatever was taken meanwhile.</summary>
    [Fact]
    public void More_begins_behind_what_is_left()
    {
        Fill(static i => (RewardType.RT_GOLD, 0, i), 105);
        Open();
        Assert.Equal((100, true), Listed);

        foreach (int gold in (int[])[105, 104, 103])
            Press(Node(gold));
        Assert.Equal((97, true), Listed);
        List.Center(97);
        Settle();
        lobby.Game.Touch(List.Button("More"));
        Settle();

        Assert.Equal((102, false), Listed);
        Assert.Equal(
            Enumerable.Range(1, 102).Reverse(),
            List.Grid.m_listData!.Cast<MailData>().Select(static mail => mail.RewardValue)
        );
    }

    [Fact]
    public void Stamina_without_room_stays_until_there_is_some()
    {
        lobby.Server.Change(static player => player.Account.Stamina.Value = 950);
        Fill(static _ => (RewardType.RT_STAMINA, 0, 50), 1);
        new WebRequest2().getStaminaInfo().Request();
        Open();
        lobby.Game.Touch(Receive(Node(50)));
        Await("So much stamina!");
        lobby.Game.PressBack();
        lobby.Game.Touch(All);
        Await("Some gifts wait"); // and nothing was received
        lobby.Game.PressBack();
        Assert.Equal((1, false), Listed);
        VL2Util.User.User.UseStamina(1);
        lobby.Server.Change(static player => player.Account.Stamina.Value = 949);
        Press(Node(50));
        Assert.Equal((0, 999), (Listed.Mails, VL2Util.User.User.Stamina));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(37)]
    [InlineData(250)]
    public void All_are_received_at_once_however_many_there_are(int count)
    {
        Fill(static i => (RewardType.RT_GOLD, 0, i), count);
        Open();
        Assert.Equal((Math.Min(count, 100), count > 100), Listed);
        Assert.Equal(count > 0, All.EnabledFlag);
        Assert.Equal(count == 0, LobbyGame.Shown!.Contains("Nothing here"));
        if (count == 0)
            return;

        lobby.Game.Touch(All);
        Settle();
        Await("All yours!");
        lobby.Game.PressBack();
        Assert.Equal((0, false), Listed);
    }

    /// <summary>A name ticket asks for the new name first.</summary>
    [Fact]
    public void What_stays_when_all_is_received_is_told()
    {
        Fill(static i => i == 1 ? (RewardType.RT_ITEM, 9, 1) : (RewardType.RT_GOLD, 0, i), 3);
        Open();
        lobby.Game.Touch(All);
        Await("Receive them one by one");
        lobby.Game.PressBack();
        Assert.Equal((1, false), Listed);
    }

    [Fact]
    public void All_that_is_received_together_can_be_used_at_once()
    {
        (RewardType Type, int Id, int Value)[] gifts =
        [
            (RewardType.RT_STAMINA, 0, 50),
            (RewardType.RT_PVP_STAMINA, 0, 3),
            (RewardType.RT_ACTION_POINT, 0, 20),
            (RewardType.RT_STAFF, 131, 1),
        ];
        var before = Owned();
        Fill(i => gifts[i - 1], gifts.Length);
        Open();
        lobby.Game.Touch(All);
        Await("All yours!");
        Assert.Equal(gifts.Select((gift, i) => before[i] + gift.Value), Owned());

        static int[] Owned()
        {
            var account = VL2Util.User.User;
            return
            [
                account.Stamina,
                account.PvpStamina,
                account.ActionPoint,
                VL2Util.User.StaffManager.StaffList.Count,
            ];
        }
    }

    /// <summary>What a gift shows when it is taken, and whether its mail goes at once.</summary>
    [Fact]
    public void Each_kind_is_taken_in_its_own_way()
    {
        (RewardType Type, int Id, string? Shown, bool Leaves)[] kinds =
        [
            (RewardType.RT_GOLD, 0, "Gold pays for lessons", true),
            (RewardType.RT_PRISMPOINT, 0, "Gems pay for castings", true),
            (RewardType.RT_ITEM, 1, "Always good to have", true),
            (RewardType.RT_ITEM, 1001, "You got a reward", true),
            (RewardType.RT_CHARACTER, 107, "You got a reward", true),
            (RewardType.RT_CHARACTER_PIECE, 107, "You got a reward", true),
            (RewardType.RT_COSTUME, 101, "You got a reward", true),
            (RewardType.RT_SONG, 5, "A new song!", true),
            (RewardType.RT_ITEM, 21, "Light the study lamp?", false),
            (RewardType.RT_SOCIAL_POINT, 0, null, false),
            (RewardType.RT_ITEM, 77, null, false),
        ];
        Fill(i => (kinds[i - 1].Type, kinds[i - 1].Id, i), kinds.Length);
        Open();
        for (int i = 1; i <= kinds.Length; i++)
        {
            var (type, id, shown, leaves) = kinds[i - 1];
            List.Center(List.Grid.m_listData!.FindIndex(mail => ((MailData)mail).RewardValue == i));
            Settle();
            var node = Node(i);
            Assert.Equal(shown != null || leaves, Receive(node).EnabledFlag);
            lobby.Game.Touch(Receive(node));
            Settle();
            if (shown != null)
            {
                Await(shown);
                lobby.Game.PressBack();
            }
            Assert.True(
                leaves != List.Grid.m_listData!.Exists(mail => ((MailData)mail).RewardValue == i),
                $"{type} {id}"
            );
        }
        Assert.True(NewMaker.song.IsNew(5));
    }

    /// <summary>Once a touch closes the message, one on a star still opens her page.</summary>
    [Theory]
    [InlineData(RewardType.RT_CHARACTER, 107, typeof(StarDetailInfoPopup))]
    [InlineData(RewardType.RT_GOLD, 0, typeof(MailPopup))]
    public void A_touch_on_a_gift_shows_it_or_goes_on(RewardType type, int id, Type shown)
    {
        Fill(_ => (type, id, 1), 1);
        Open();
        lobby.Game.Touch(Receive(Node(1)));
        Await("You got a reward");
        lobby.Game.Pass(1.5);
        lobby.Game.Touch(BootedGame.Popups[^1].Object.Below<MissionRewardSlot>()!);
        lobby.Game.Pass(0.5);
        Assert.IsType(shown, BootedGame.Popups[^1]);
    }

    /// <summary>The first notice lies open, and the badge goes with the last that is read.</summary>
    [Fact]
    public void Notices_are_read_one_after_another()
    {
        Open();
        Box.currentTap = MailPopup.MailPopupTab.TextNotice;
        Settle();
        Assert.Contains("Welcome to VELMORA PEAK!", LobbyGame.Shown);
        Assert.Equal([false, true], Notices.Select(static notice => notice.Data!.ShouldRequestDetail));

        lobby.Game.Touch(Notices[1]);
        Settle();

        Assert.Contains("Did a song stumble", LobbyGame.Shown);
        Assert.Equal([false, false], Notices.Select(static notice => notice.Data!.ShouldRequestDetail));
    }

    /// <summary>Plain words beside it lead nowhere.</summary>
    [Fact]
    public void A_link_in_a_notice_opens_outside()
    {
        Open();
        Box.currentTap = MailPopup.MailPopupTab.TextNotice;
        Settle();
        lobby.Game.Touch(Notices[1]);
        Settle();
        var text = Box.Object.AllBelow<Label>().Single(static label => label.Text.Contains("Did a song stumble"));
        text.WriteMarkup("The news is here:\n\n[url=https://velmora.example/news][u]velmora.example/news[/u][/url]");
        Settle();
        var places = Enumerable
            .Range(0, 900)
            .Select(i => text.Object.ToWorld(new(10 + i % 30 * 20, -10 - i / 30 * 10, 0)))
            .ToArray();

        Touch(places[0]);
        Assert.Empty(lobby.Game.Device.Opened);
        Touch(places.First(place => text.LinkAt(place) != null));
        Assert.Equal(["https://velmora.example/news"], lobby.Game.Device.Opened);

        void Touch(Vector3 place)
        {
            var point = Camera.Of(text.Object)!.ToScreen(place);
            int finger = Touches.Press(new(point.X, point.Y));
            lobby.Game.Pass(0.1);
            Touches.Release(finger);
            lobby.Game.Pass(0.1);
        }
    }

    static IReadOnlyList<TextNoticeNode> Notices =>
        [.. Box.Object.AllBelow<TextNoticeNode>().Where(static notice => notice.Data != null)];

    (int Mails, bool HasMore) Listed =>
        List.Grid.m_listData is { } data
            ? (
                data.Count(static mail => !((MailData)mail).isMoreCell),
                data.Exists(static mail => ((MailData)mail).isMoreCell)
            )
            : default;

    static MailPopup Box => (MailPopup)LobbyGame.Lobby.ScenePopupTrack.Current!;
    static LongList List => Box.Object.AllBelow<LongList>(inactive: true)[0];
    static VL2ButtonDirection All =>
        Box.Object.AllBelow<VL2ButtonDirection>(inactive: true).Single(static button => button.Text == "Receive all");

    /// <summary>The mail that brings so many.</summary>
    static MailNode Node(int value) => Box.Object.AllBelow<MailNode>().Single(node => node.Data?.RewardValue == value);

    static VL2ButtonDirection Receive(MailNode node) => node.Button("Receive");

    void Press(MailNode node)
    {
        lobby.Game.Touch(Receive(node));
        Await("You got a reward");
        lobby.Game.PressBack();
    }

    void Open()
    {
        TopFrameComponent.OnClickInbox();
        lobby.Game.Await(static () => LobbyGame.Lobby.ScenePopupTrack.Current is MailPopup { IsOpen: true });
        Settle();
    }

    /// <summary>A popup with these words stands in front, and can be answered.</summary>
    void Await(string words) => lobby.Game.Await(() => LobbyGame.Shown!.Contains(words) && !InputLock.LockInputState);

    /// <summary>The server has answered, and what that brought is there.</summary>
    void Settle()
    {
        lobby.Game.Host.Step();
        lobby.Game.Await(static () => !InputLock.LockInputState);
        lobby.Game.Pass(0.6);
    }

    /// <summary>Numbers count from 1; the newest has the highest.</summary>
    void Fill(Func<int, (RewardType Type, int Id, int Value)> gift, int count) =>
        lobby.Server.Change(player =>
        {
            foreach (var mail in player.Mails())
                player.Remove<Server.Mail>(mail.MailId);
            for (int i = 1; i <= count; i++)
            {
                var (type, id, value) = gift(i);
                player.Send(type, id, value, $"Mail {i}");
            }
        });
}

using System.Numerics;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the mailbox with the real server.</summary>
public sealed class MailBoxTests : IDisposable
{
    const int StudyLamp = 21;

    readonly LobbyGame lobby = new();

    public MailBoxTests() => lobby.CloseGreetings();

    public void Dispose() => lobby.Dispose();

    /// <summary>
    /// The button below a full page loads the next one, even if mails were received and removed in the meantime.
    /// </summary>
    [Fact]
    public void The_next_page_starts_after_the_remaining_mails()
    {
        ReplaceMails(static i => (RewardType.RT_GOLD, 0, i), 105);
        OpenMailbox();
        Assert.Equal((100, true), ListedMails);

        foreach (int gold in (int[])[105, 104, 103])
            ReceiveMail(FindRow(gold));
        Assert.Equal((97, true), ListedMails);
        List.Center(97);
        Settle();
        lobby.Game.Touch(List.FindButton("More"));
        Settle();

        Assert.Equal((102, false), ListedMails);
        Assert.Equal(
            Enumerable.Range(1, 102).Reverse(),
            List.Grid.m_listData!.Cast<MailData>().Select(static mail => mail.RewardValue)
        );
    }

    [Fact]
    public void Stamina_stays_in_the_mailbox_until_there_is_space_for_it()
    {
        lobby.Server.UpdateAccounts(static player => player.Account.Stamina.Value = 9950);
        ReplaceMails(static _ => (RewardType.RT_STAMINA, 0, 50), 1);
        new WebRequest2().getStaminaInfo().Request();
        OpenMailbox();
        lobby.Game.Touch(GetReceiveButton(FindRow(50)));
        Await("So much stamina!");
        lobby.Game.PressBack();
        lobby.Game.Touch(ReceiveAllButton);
        Await("Some gifts wait"); // The mail was not received.
        lobby.Game.PressBack();
        Assert.Equal((1, false), ListedMails);
        VL2Util.User.User.UseStamina(1);
        lobby.Server.UpdateAccounts(static player => player.Account.Stamina.Value = 9949);
        ReceiveMail(FindRow(50));
        Assert.Equal((0, 9999), (ListedMails.Mails, VL2Util.User.User.Stamina));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(37)]
    [InlineData(250)]
    public void Any_number_of_mails_can_be_received_at_once(int count)
    {
        ReplaceMails(static i => (RewardType.RT_GOLD, 0, i), count);
        OpenMailbox();
        Assert.Equal((Math.Min(count, 100), count > 100), ListedMails);
        Assert.Equal(count > 0, ReceiveAllButton.EnabledFlag);
        Assert.Equal(count == 0, LobbyGame.PopupText!.Contains("Nothing here"));
        if (count == 0)
            return;

        lobby.Game.Touch(ReceiveAllButton);
        Settle();
        Await("All yours!");
        lobby.Game.PressBack();
        Assert.Equal((0, false), ListedMails);
    }

    /// <summary>
    /// A lamp that raises experience can't be received with the others, because it is lit at once.
    /// </summary>
    [Fact]
    public void The_player_is_told_which_mails_must_be_received_one_by_one()
    {
        ReplaceMails(static i => i == 1 ? (RewardType.RT_ITEM, StudyLamp, 1) : (RewardType.RT_GOLD, 0, i), 3);
        OpenMailbox();
        lobby.Game.Touch(ReceiveAllButton);
        Await("Receive them one by one");
        lobby.Game.PressBack();
        Assert.Equal((1, false), ListedMails);
    }

    [Fact]
    public void Rewards_received_together_are_available_immediately()
    {
        (RewardType Type, int Id, int Value)[] rewards =
        [
            (RewardType.RT_STAMINA, 0, 50),
            (RewardType.RT_PVP_STAMINA, 0, 3),
            (RewardType.RT_ACTION_POINT, 0, 20),
            (RewardType.RT_STAFF, 131, 1),
        ];
        var previousAmounts = GetAmounts();
        ReplaceMails(i => rewards[i - 1], rewards.Length);
        OpenMailbox();
        lobby.Game.Touch(ReceiveAllButton);
        Await("All yours!");
        Assert.Equal(rewards.Select((reward, i) => previousAmounts[i] + reward.Value), GetAmounts());

        static int[] GetAmounts()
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

    /// <summary>Checks which popup each reward opens, and whether its mail disappears immediately.</summary>
    [Fact]
    public void Each_type_of_reward_is_received_in_its_own_way()
    {
        (RewardType Type, int Id, string? Message, bool IsRemoved)[] rewards =
        [
            (RewardType.RT_GOLD, 0, "Gold pays for lessons", true),
            (RewardType.RT_PRISMPOINT, 0, "Gems pay for castings", true),
            (RewardType.RT_ITEM, 1, "Brings a star of grade 3 to 5", true),
            (RewardType.RT_ITEM, 1001, "You got a reward", true),
            (RewardType.RT_CHARACTER, 107, "You got a reward", true),
            (RewardType.RT_CHARACTER_PIECE, 107, "You got a reward", true),
            (RewardType.RT_COSTUME, 101, "You got a reward", true),
            (RewardType.RT_SONG, 5, "A new song!", true),
            (RewardType.RT_ITEM, 21, "Light the study lamp?", false),
            (RewardType.RT_SOCIAL_POINT, 0, null, false),
            (RewardType.RT_ITEM, 77, null, false),
        ];
        ReplaceMails(i => (rewards[i - 1].Type, rewards[i - 1].Id, i), rewards.Length);
        OpenMailbox();
        for (int i = 1; i <= rewards.Length; i++)
        {
            var (type, id, message, isRemoved) = rewards[i - 1];
            List.Center(List.Grid.m_listData!.FindIndex(mail => ((MailData)mail).RewardValue == i));
            Settle();
            var row = FindRow(i);
            Assert.Equal(message != null || isRemoved, GetReceiveButton(row).EnabledFlag);
            lobby.Game.Touch(GetReceiveButton(row));
            Settle();
            if (message != null)
            {
                Await(message);
                lobby.Game.PressBack();
            }
            Assert.True(
                isRemoved != List.Grid.m_listData!.Exists(mail => ((MailData)mail).RewardValue == i),
                $"{type} {id}"
            );
        }
        Assert.True(NewMaker.song.IsNew(5));
    }

    /// <summary>A touch closes the message about a reward, but a touch on a star opens her page.</summary>
    [Theory]
    [InlineData(RewardType.RT_CHARACTER, 107, typeof(StarDetailInfoPopup))]
    [InlineData(RewardType.RT_GOLD, 0, typeof(MailPopup))]
    public void A_touch_on_a_reward_opens_a_star_or_closes_the_message(RewardType type, int id, Type expectedPopup)
    {
        ReplaceMails(_ => (type, id, 1), 1);
        OpenMailbox();
        lobby.Game.Touch(GetReceiveButton(FindRow(1)));
        Await("You got a reward");
        lobby.Game.Advance(1.5);
        lobby.Game.Touch(BootedGame.Popups[^1].Object.FindInChildren<MissionRewardSlot>()!);
        lobby.Game.Advance(0.5);
        Assert.IsType(expectedPopup, BootedGame.Popups[^1]);
    }

    /// <summary>
    /// The first notice is selected automatically. The others count as unread until they are selected.
    /// </summary>
    [Fact]
    public void A_notice_counts_as_read_after_it_was_selected()
    {
        OpenMailbox();
        Mailbox.currentTap = MailPopup.MailPopupTab.TextNotice;
        Settle();
        Assert.Contains("Welcome to VELMORA PEAK!", LobbyGame.PopupText);
        Assert.Equal([false, true], Notices.Select(static notice => notice.Data!.ShouldRequestDetail));

        lobby.Game.Touch(Notices[1]);
        Settle();

        Assert.Contains("Is a gift missing", LobbyGame.PopupText);
        Assert.Equal([false, false], Notices.Select(static notice => notice.Data!.ShouldRequestDetail));
    }

    /// <summary>A touch on the text beside the link opens nothing.</summary>
    [Fact]
    public void A_link_in_a_notice_opens_in_the_browser()
    {
        OpenMailbox();
        Mailbox.currentTap = MailPopup.MailPopupTab.TextNotice;
        Settle();
        lobby.Game.Touch(Notices[1]);
        Settle();
        var text = Mailbox
            .Object.FindAllInChildren<Label>()
            .Single(static label => label.Text.Contains("Is a gift missing"));
        text.SetMarkup("The news is here:\n\n[url=https://velmora.example/news][u]velmora.example/news[/u][/url]");
        Settle();
        // A grid of points that covers the text.
        var positions = Enumerable
            .Range(0, 900)
            .Select(i => text.Object.ToWorld(new(10 + i % 30 * 20, -10 - i / 30 * 10, 0)))
            .ToArray();

        Touch(positions[0]);
        Assert.Empty(lobby.Game.Device.OpenedUrls);
        Touch(positions.First(position => text.FindLink(position) != null));
        Assert.Equal(["https://velmora.example/news"], lobby.Game.Device.OpenedUrls);

        void Touch(Vector3 position)
        {
            var point = Camera.FindFor(text.Object)!.ToScreen(position);
            int finger = Touches.Press(new(point.X, point.Y));
            lobby.Game.Advance(0.1);
            Touches.Release(finger);
            lobby.Game.Advance(0.1);
        }
    }

    static IReadOnlyList<TextNoticeNode> Notices =>
        [.. Mailbox.Object.FindAllInChildren<TextNoticeNode>().Where(static notice => notice.Data != null)];

    (int Mails, bool HasMore) ListedMails =>
        List.Grid.m_listData is { } data
            ? (
                data.Count(static mail => !((MailData)mail).isMoreCell),
                data.Exists(static mail => ((MailData)mail).isMoreCell)
            )
            : default;

    static MailPopup Mailbox => (MailPopup)LobbyGame.Lobby.ScenePopupTrack.Current!;
    static VirtualList List => Mailbox.Object.FindAllInChildren<VirtualList>(includeInactive: true)[0];
    static VL2ButtonDirection ReceiveAllButton =>
        Mailbox
            .Object.FindAllInChildren<VL2ButtonDirection>(includeInactive: true)
            .Single(static button => button.Text == "Receive all");

    /// <summary>Returns the row of the mail with this amount.</summary>
    static MailNode FindRow(int value) =>
        Mailbox.Object.FindAllInChildren<MailNode>().Single(row => row.Data?.RewardValue == value);

    static VL2ButtonDirection GetReceiveButton(MailNode row) => row.FindButton("Receive");

    void ReceiveMail(MailNode row)
    {
        lobby.Game.Touch(GetReceiveButton(row));
        Await("You got a reward");
        lobby.Game.PressBack();
    }

    void OpenMailbox()
    {
        TopFrameComponent.OnClickInbox();
        lobby.Game.Await(static () => LobbyGame.Lobby.ScenePopupTrack.Current is MailPopup { IsOpen: true });
        Settle();
    }

    /// <summary>Waits until the topmost popup contains a text and accepts input.</summary>
    void Await(string text) => lobby.Game.Await(() => LobbyGame.PopupText!.Contains(text) && !InputLock.LockInputState);

    /// <summary>Waits until the server has replied and the screen is updated.</summary>
    void Settle()
    {
        lobby.Game.Step();
        lobby.Game.Await(static () => !InputLock.LockInputState);
        lobby.Game.Advance(0.6);
    }

    /// <summary>Replaces all mails of the player.</summary>
    /// <param name="getContents">Returns the contents of a mail. Mails are numbered from 1, the oldest first.</param>
    void ReplaceMails(Func<int, (RewardType Type, int Id, int Value)> getContents, int count) =>
        lobby.Server.UpdateAccounts(player =>
        {
            foreach (var mail in player.GetMails())
                player.Remove<Server.Mail>(mail.MailId);
            for (int i = 1; i <= count; i++)
            {
                var (type, id, value) = getContents(i);
                player.SendMail(type, id, value, $"Mail {i}");
            }
        });
}

/*
 * Checks the badges for mail and text notices and the data shown for a mail. The mail badge
 * compares the estimated count from the server with the count the player has already seen, which
 * is kept in GameStateManager and so outlives a manager. Notices are compared by their update date
 * instead. Badges are read from shared state through the fixture, not from the manager.
 */
using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Tests.PlayerFixture;

namespace Velmora.Tests;

public sealed class MailTests : IDisposable
{
    readonly PlayerFixture fixture = new();
    readonly TestMenuContents menu = new();
    readonly VLUMailManager mail;

    public MailTests() => mail = CreateManager();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// A second manager for the same player stands for the game after a restart.
    /// </summary>
    VLUMailManager CreateManager()
    {
        VLUMailManager manager = new(menu);
        manager.Initialize(Tables, fixture.Player);
        return manager;
    }

    [Fact]
    public void New_mail_shows_a_badge_until_the_player_has_seen_it_even_after_a_restart()
    {
        mail.SetEstimatedMailCount(6);
        Assert.True(IsBadgeVisible("MAIL_POPUP"));
        mail.RemoveTicker();
        Assert.False(IsBadgeVisible("MAIL_POPUP"));

        // The state is closed before the restart, and the new manager is created after it, so it
        // can know the seen count 6 only from what was kept.
        GameStateManager.Instance.Close();
        GameStateManager.Restart();
        var restarted = CreateManager();
        restarted.SetEstimatedMailCount(6);
        Assert.False(IsBadgeVisible("MAIL_POPUP"));
        restarted.SetEstimatedMailCount(7);
        Assert.True(IsBadgeVisible("MAIL_POPUP"));
        // While the menu is locked, even a higher count shows no badge.
        menu.State = MenuState.ST_LOCK;
        restarted.SetEstimatedMailCount(8);
        Assert.False(IsBadgeVisible("MAIL_POPUP"));
    }

    /// <summary>The number of mails is the same as before, but one of them is new.</summary>
    [Fact]
    public void A_new_mail_shows_a_badge_although_another_one_was_removed()
    {
        mail.SetEstimatedMailCount(2);
        mail.RemoveTicker();
        // Removing a mail also lowers the seen count, from 2 to 1, so the next 2 is higher again.
        // Without this call the count would look unchanged and the new mail would go unnoticed.
        mail.RemoveMail();
        mail.SetEstimatedMailCount(2);
        Assert.True(IsBadgeVisible("MAIL_POPUP"));
    }

    [Fact]
    public void A_notice_shows_a_badge_until_its_latest_text_has_been_loaded()
    {
        DateTime monday = new(2026, 7, 6);
        ReceiveNotice(monday);
        Assert.True(IsBadgeVisible("TEXT_NOTICE_PAGE"));
        mail.SetTextNoticeDetail(new() { NoticeId = 12, Content = "Hello" });
        Assert.False(IsBadgeVisible("TEXT_NOTICE_PAGE"));
        // A later date for the same notice makes its text outdated. The old text stays readable
        // until the new one arrives.
        ReceiveNotice(monday.AddDays(1));
        Assert.True(
            IsBadgeVisible("TEXT_NOTICE_PAGE") && mail.GetTextNoticePreviewDataList()!.Single().ShouldRequestDetail
        );
        Assert.Equal("Hello", mail.GetTextNoticeDetail(12));
        // A notice that is no longer listed loses its loaded text.
        mail.SetTextNoticeList(new());
        Assert.False(mail.HasTextNoticeDetail(12));

        void ReceiveNotice(DateTime changed) =>
            mail.SetTextNoticeList(new() { NoticeList = [new() { NoticeId = 12, UpdateDate = changed }] });
    }

    [Fact]
    public void Markup_is_removed_from_the_names_of_senders()
    {
        // The colour tags around the name must go, and asset 2 must resolve to gold.
        var received = Json.Read<UserMailItem>(
            """{"mail_id":3,"nickname":"[FF0000]Ivy[-]","reward_type":"ASSET","reward_id":2,"reward_value":50}"""
        )!;
        var item = mail.GetMailDataList([received]).Single();
        Assert.Equal(
            (3, "Ivy", 50, AssetType.Gold),
            (item.MailId, item.UserMailItem!.NickName, item.RewardValue, item.AssetBase!.Type)
        );
    }
}

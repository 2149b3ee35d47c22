using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Tests.PlayerWorld;

namespace Velmora.Tests;

public sealed class MailTests : IDisposable
{
    readonly PlayerWorld world = new();
    readonly OpenMenu menu = new();
    readonly VLUMailManager mail;

    public MailTests() => mail = NewManager();

    public void Dispose() => world.Dispose();

    VLUMailManager NewManager()
    {
        VLUMailManager manager = new(menu);
        manager.Initialize(Tables, world.Player);
        return manager;
    }

    [Fact]
    public void New_mail_is_news_until_the_player_looks_also_after_a_restart()
    {
        mail.SetEstimatedMailCount(6);
        Assert.True(IsLit("MAIL_POPUP"));
        mail.RemoveTicker();
        Assert.False(IsLit("MAIL_POPUP"));

        GameStateManager.Instance.Close();
        GameStateManager.Restart();
        var later = NewManager();
        later.SetEstimatedMailCount(6);
        Assert.False(IsLit("MAIL_POPUP"));
        later.SetEstimatedMailCount(7);
        Assert.True(IsLit("MAIL_POPUP"));
        menu.State = MenuState.ST_LOCK;
        later.SetEstimatedMailCount(8);
        Assert.False(IsLit("MAIL_POPUP"));
    }

    /// <summary>Who takes her gifts one by one still hears of the next day's.</summary>
    [Fact]
    public void Taken_mail_hides_no_new_one()
    {
        mail.SetEstimatedMailCount(2);
        mail.RemoveTicker();
        mail.RemoveMail();
        mail.SetEstimatedMailCount(2);
        Assert.True(IsLit("MAIL_POPUP"));
    }

    [Fact]
    public void A_notice_is_news_until_its_newest_text_is_here()
    {
        DateTime monday = new(2026, 7, 6);
        List(monday);
        Assert.True(IsLit("TEXT_NOTICE_PAGE"));
        mail.SetTextNoticeDetail(new() { NoticeId = 12, Content = "Hello" });
        Assert.False(IsLit("TEXT_NOTICE_PAGE"));
        List(monday.AddDays(1));
        Assert.True(IsLit("TEXT_NOTICE_PAGE") && mail.GetTextNoticePreviewDataList()!.Single().ShouldRequestDetail);
        Assert.Equal("Hello", mail.GetTextNoticeDetail(12));
        mail.SetTextNoticeList(new());
        Assert.False(mail.HasTextNoticeDetail(12));

        void List(DateTime changed) =>
            mail.SetTextNoticeList(new() { NoticeList = [new() { NoticeId = 12, UpdateDate = changed }] });
    }

    [Fact]
    public void Senders_can_not_colour_the_mail()
    {
        var item = mail.GetMailDataList([
                new()
                {
                    MailId = 3,
                    NickName = "[FF0000]Ivy[-]",
                    RewardType = RewardType.RT_ASSET,
                    RewardId = 2,
                    RewardValue = 50,
                },
            ])
            .Single();
        Assert.Equal(
            (3, "Ivy", 50, AssetType.Gold),
            (item.MailId, item.UserMailItem!.NickName, item.RewardValue, item.AssetBase!.Type)
        );
    }
}

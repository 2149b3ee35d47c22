using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>The mailbox.</summary>
static class MailCommands
{
    const int MostOfPage = 100;

    [Command("mail.getMailCount")]
    static object GetMailCount(Player player) => new { count = player.Mails().Count };

    [Command("mail.getMailPageList")]
    static object GetMailPageList(Player player, string type, int startNo, int count)
    {
        var page = player.Mails().Skip(startNo).Take(Math.Min(count, MostOfPage)).ToList();
        return new
        {
            startNo,
            requestCount = count,
            mailListCount = page.Count,
            mailList = page.Select(mail => Tell(mail, player.Now)),
        };
    }

    [Command("mail.getMailReward")]
    static object GetMailReward(Player player, int mailId) =>
        new
        {
            reward_list = player.Open(mailId),
            over_stamina = false,
            over_pvp_stamina = false,
        };

    /// <summary>All that can be taken, also what the player's list doesn't show yet.</summary>
    [Command("mail.getMailRewardAllInPage")]
    static object GetMailRewardAllInPage(Player player, string type, int startNo, int count) =>
        new
        {
            reward_list = player.OpenAll(),
            over_stamina = false,
            over_pvp_stamina = false,
        };

    /// <summary>There is nothing to choose in such boxes.</summary>
    [Command("mail.receiveGachaMail")]
    static object ReceiveGachaMail(Player player, int mailId, string choice)
    {
        var drawn = player.OpenCasting(mailId);
        return new { status = drawn != null, reward_list = drawn ?? [] };
    }

    /// <summary>Nobody sends mails but the game itself.</summary>
    static object Tell(Mail mail, DateTime now) =>
        new
        {
            mail_id = mail.MailId,
            sender_guid = 0,
            nickname = "",
            mail_type = "",
            title = mail.Title,
            reward_type = mail.RewardType,
            reward_id = mail.RewardId,
            reward_value = mail.RewardValue,
            open_date = mail.OpenDate.ToDateDigits(),
            expire_date = mail.ExpireDate?.ToDateDigits() ?? "",
            status = "",
            remain_time = mail.ExpireDate is { } end ? (int)(end - now).TotalSeconds : 0,
        };
}

using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>Commands for the mailbox.</summary>
static class MailCommands
{
    const int MaxPageSize = 100;

    [Command("mail.getMailCount")]
    static object GetMailCount(Player player) => new { count = player.GetMails().Count };

    [Command("mail.getMailPageList")]
    static object GetMailPageList(Player player, string type, int startNo, int count)
    {
        var page = player.GetMails().Skip(startNo).Take(Math.Min(count, MaxPageSize)).ToList();
        return new
        {
            startNo,
            requestCount = count,
            mailListCount = page.Count,
            mailList = page.Select(mail => CreateReply(mail, player.Now)),
        };
    }

    [Command("mail.getMailReward")]
    static object GetMailReward(Player player, int mailId) =>
        new
        {
            reward_list = player.OpenMail(mailId),
            over_stamina = false,
            over_pvp_stamina = false,
        };

    /// <summary>
    /// Receives the contents of all mails for which there is space, including those that the game has not listed yet.
    /// </summary>
    [Command("mail.getMailRewardAllInPage")]
    static object GetMailRewardAllInPage(Player player, string type, int startNo, int count) =>
        new
        {
            reward_list = player.OpenAllMails(),
            over_stamina = false,
            over_pvp_stamina = false,
        };

    /// <summary>
    /// Opens a box with random contents. These boxes offer no choice, so the one in the command is ignored.
    /// </summary>
    [Command("mail.receiveGachaMail")]
    static object ReceiveGachaMail(Player player, int mailId, string choice)
    {
        var drawn = player.OpenCasting(mailId);
        return new { status = drawn != null, reward_list = drawn ?? [] };
    }

    /// <summary>
    /// Returns a mail as the game receives it. All mails come from the game itself, so they have no sender.
    /// </summary>
    static object CreateReply(Mail mail, DateTime now) =>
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
            open_date = mail.OpenDate.FormatDateTime(),
            expire_date = mail.ExpireDate?.FormatDateTime() ?? "",
            status = "",
            remain_time = mail.ExpireDate is { } end ? (int)(end - now).TotalSeconds : 0,
        };
}

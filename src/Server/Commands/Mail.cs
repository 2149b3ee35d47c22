using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the mailbox.</summary>
static class MailCommands
{
    const int MaxPageSize = 100;

    [Command("mail.getMailCount")]
    static GetMailCountResponse GetMailCount(Player player) => new() { Count = player.GetMails().Count };

    [Command("mail.getMailPageList")]
    static GetMailListResponse GetMailPageList(Player player, string type, int startNo, int count)
    {
        var page = player.GetMails().Skip(startNo).Take(Math.Min(count, MaxPageSize)).ToList();
        return new()
        {
            StartNo = startNo,
            RequestCount = count,
            MailListCount = page.Count,
            UserMailItemList = page.ConvertAll(mail => CreateReply(mail, player.Now)),
        };
    }

    [Command("mail.getMailReward")]
    static GetRewardListResponse GetMailReward(Player player, int mailId) =>
        new() { UserRewardList = player.OpenMail(mailId) };

    /// <summary>
    /// Receives the contents of all mails for which there is space, including those that the game has not listed yet.
    /// </summary>
    [Command("mail.getMailRewardAllInPage")]
    static GetRewardListResponse GetMailRewardAllInPage(Player player, string type, int startNo, int count) =>
        new() { UserRewardList = player.OpenAllMails() };

    /// <summary>
    /// Opens a box with random contents. These boxes offer no choice, so the one in the command is ignored.
    /// </summary>
    [Command("mail.receiveGachaMail")]
    static GetGachaMailResponse ReceiveGachaMail(Player player, int mailId, string choice)
    {
        var drawn = player.OpenCasting(mailId);
        return new() { Status = drawn != null, RewardList = drawn ?? [] };
    }

    /// <summary>
    /// Returns a mail as the game receives it. All mails come from the game itself, so they have no sender.
    /// </summary>
    static UserMailItem CreateReply(Mail mail, DateTime now) =>
        new()
        {
            MailId = mail.MailId,
            Title = mail.Title,
            RewardType = mail.RewardType,
            RewardId = mail.RewardId,
            RewardValue = mail.RewardValue,
            OpenDate = mail.OpenDate.FormatDateTime(),
            ExpireDate = mail.ExpireDate?.FormatDateTime() ?? "",
            RemainTime = mail.ExpireDate is { } end ? (int)(end - now).TotalSeconds : 0,
        };
}

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>A mail in the player's mailbox, which contains a reward.</summary>
[SnakeCase]
public sealed class Mail : IAccountRecord
{
    static string IAccountRecord.Kind => "mail";
    long IAccountRecord.Id => MailId;

    public int MailId { get; set; }

    /// <summary>The title's text, or its key in the table of mail titles.</summary>
    public string Title { get; set; } = "";
    public RewardType RewardType { get; set; }
    public int RewardId { get; set; }
    public int RewardValue { get; set; }

    /// <summary>When the mail was sent.</summary>
    [ServerDate]
    public DateTime OpenDate { get; set; }

    /// <summary>When the mail expires; null for never.</summary>
    [ServerDate]
    public DateTime? ExpireDate { get; set; }

    /// <summary>Whether the mail has expired or is empty.</summary>
    internal bool IsExpiredOrEmpty(DateTime now) => ExpireDate <= now || RewardValue <= 0;
}

// The player's mailbox.
partial class Player
{
    /// <summary>Sends the player a reward by mail.</summary>
    /// <param name="title">The title's text, or its key in the table of mail titles.</param>
    /// <param name="days">
    /// Days until the mail expires; 0 for never. Items of events expire at the end of the month instead.
    /// </param>
    public void SendMail(RewardType type, int id, int value, string title, int days = 0)
    {
        var reward = CreateReward(type, id, value);
        DateTime? expireDate = null;
        if (IsEventItem(reward.Type, reward.Id))
            expireDate = EventCalendar.GetMonth(Now).AddMonths(1);
        else if (days > 0)
            expireDate = Now.AddDays(days);
        Put(
            new Mail
            {
                MailId = ++Account.LastMail,
                Title = title,
                RewardType = reward.Type,
                RewardId = reward.Id,
                RewardValue = value,
                OpenDate = Now,
                ExpireDate = expireDate,
            }
        );
    }

    public void SendMail(GiftRow gift, string title, int days = 0) =>
        SendMail(gift.Type, gift.Id, gift.Value, title, days);

    /// <summary>
    /// Sends today's gems of the player's passes. Then returns the mails that are neither expired nor empty, newest
    /// first. The database keeps many expired mails, so that none is lost if the clock is wrong for some time.
    /// </summary>
    public List<Mail> GetMails()
    {
        const int maxKeptMails = 1000;
        SendPassGems();
        var mails = GetAll<Mail>();
        foreach (var mail in mails.FindAll(mail => mail.IsExpiredOrEmpty(Now)).SkipLast(maxKeptMails))
            Remove<Mail>(mail.MailId);
        mails.RemoveAll(mail => mail.IsExpiredOrEmpty(Now));
        mails.Reverse();
        return mails;
    }

    /// <summary>Takes the reward from a mail. Missions count it.</summary>
    /// <exception cref="CommandException">The mail has expired, or the player has no room for its reward.</exception>
    public List<Reward> OpenMail(int mailId)
    {
        if (Find<Mail>(mailId) is not { } mail || mail.ExpireDate <= Now)
            throw new CommandException(ErrorCodes.GiftNotFound, $"The mail {mailId} doesn't exist or has expired.");
        if (!HasRoomFor(mail.RewardType, mail.RewardId, mail.RewardValue))
            throw new CommandException(
                ErrorCodes.NotAvailable,
                $"The player has no room for the reward of the mail {mailId}."
            );
        Remove<Mail>(mailId);
        return mail.RewardValue > 0 ? [Earn(mail.RewardType, mail.RewardId, mail.RewardValue)] : [];
    }

    /// <summary>
    /// Takes the rewards from all mails, beginning with those that expire first. Leaves mails for which the player has
    /// no room or has to decide something. Missions don't count the rewards, because the game doesn't either: it only
    /// reloads what the player has.
    /// </summary>
    public List<Reward> OpenAllMails()
    {
        List<Reward> rewards = [];
        foreach (var mail in GetMails().OrderBy(static mail => mail.ExpireDate ?? DateTime.MaxValue))
        {
            if (NeedsDecision(mail) || !HasRoomFor(mail.RewardType, mail.RewardId, mail.RewardValue))
                continue;
            Remove<Mail>(mail.MailId);
            rewards.Add(Give(mail.RewardType, mail.RewardId, mail.RewardValue));
        }
        return rewards;
    }

    bool HasRoomFor(RewardType type, int id, int value)
    {
        var reward = CreateReward(type, id, value);
        return reward.Type switch
        {
            RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL => HasRoomForStars(value),
            RewardType.RT_STAFF => HasRoomForTeachers(1),
            RewardType.RT_ASSET when GetCurrency(reward) == AssetType.Stamina => HasRoomForStamina(value),
            _ => true,
        };
    }

    /// <summary>Whether the player has to decide something to use the mail's item, such as the right time.</summary>
    bool NeedsDecision(Mail mail) =>
        mail.RewardType == RewardType.RT_ITEM
        && GameData.Tables.ItemManager.GetItem(mail.RewardId)?.Type is ItemType.IMT_GACHA or ItemType.IMT_EXP;

    /// <summary>
    /// Takes one item directly from a mail, without opening it. Returns false if no mail contains the item.
    /// </summary>
    bool TakeItemFromMail(int id)
    {
        var mail = GetMails().Find(candidate => candidate.RewardType == RewardType.RT_ITEM && candidate.RewardId == id);
        if (mail == null)
            return false;
        mail.RewardValue--;
        Put(mail);
        return true;
    }
}

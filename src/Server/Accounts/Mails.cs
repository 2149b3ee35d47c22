using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>A gift in the mailbox.</summary>
[SnakeCase]
public sealed class Mail : IAccountRecord
{
    static string IAccountRecord.Kind => "mail";
    long IAccountRecord.Id => MailId;

    public int MailId { get; set; }

    /// <summary>Its words, or their key in the table of mail titles.</summary>
    public string Title { get; set; } = "";
    public RewardType RewardType { get; set; }
    public int RewardId { get; set; }
    public int RewardValue { get; set; }

    /// <summary>When it came.</summary>
    [ServerDate]
    public DateTime OpenDate { get; set; }

    /// <summary>Null for one that stays.</summary>
    [ServerDate]
    public DateTime? ExpireDate { get; set; }

    /// <summary>Its time is over, or nothing is left in it.</summary>
    internal bool IsExpiredOrEmpty(DateTime now) => ExpireDate <= now || RewardValue <= 0;
}

// What waits in the player's mailbox.
partial class Player
{
    /// <param name="title">Its words, or their key in the table of mail titles.</param>
    /// <param name="days">After which it goes, 0 for never. What is for events goes with them.</param>
    public void SendMail(RewardType type, int id, int value, string title, int days = 0)
    {
        var reward = CreateReward(type, id, value);
        Put(
            new Mail
            {
                MailId = ++Account.LastMail,
                Title = title,
                RewardType = reward.Type,
                RewardId = reward.Id,
                RewardValue = value,
                OpenDate = Now,
                ExpireDate =
                    IsEventItem(reward.Type, reward.Id) ? EventCalendar.GetMonth(Now).AddMonths(1)
                    : days > 0 ? Now.AddDays(days)
                    : null,
            }
        );
    }

    public void SendMail(GiftRow gift, string title, int days = 0) =>
        SendMail(gift.Type, gift.Id, gift.Value, title, days);

    /// <summary>
    /// The newest first, with the gems of today. Those that are gone are kept for long: a clock that was ahead for once
    /// costs none.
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

    /// <summary>Takes what is in one mail. The game hears of each thing, and its missions count it.</summary>
    public List<Reward> OpenMail(int mailId)
    {
        if (Find<Mail>(mailId) is not { } mail || mail.ExpireDate <= Now)
            throw new Refusal(Refusal.GiftNotFound, "The mail is gone.");
        if (!HasRoomFor(mail.RewardType, mail.RewardId, mail.RewardValue))
            throw new Refusal(Refusal.NotAvailable, "There is no room for it.");
        Remove<Mail>(mailId);
        return mail.RewardValue > 0 ? [Earn(mail.RewardType, mail.RewardId, mail.RewardValue)] : [];
    }

    /// <summary>
    /// Takes what is in all mails, as far as there is room and nothing to choose; first what would go first. The game
    /// only asks what the player has then, so no mission counts it.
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

    bool HasRoomFor(RewardType type, int id, int value) =>
        CreateReward(type, id, value) switch
        {
            { Type: RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL } => GetAll<Star>().Count + value
                <= Account.StarPlaces,
            { Type: RewardType.RT_STAFF } => GetAll<Teacher>().Count < Account.StaffPlaces,
            { Type: RewardType.RT_ASSET } gift when GetCurrency(gift) == AssetType.Stamina => HasRoomForStamina(value),
            _ => true,
        };

    /// <summary>A new name, what a box shall bring, whether a boost shall begin.</summary>
    bool NeedsDecision(Mail mail) =>
        mail.RewardType == RewardType.RT_ITEM
        && GameData.Tables.ItemManager.GetItem(mail.RewardId)?.Type
            is ItemType.IMT_NICKNAME
                or ItemType.IMT_GACHA
                or ItemType.IMT_EXP;

    /// <summary>
    /// The player may use a thing straight out of the mail that brought it. The mail itself goes when she takes the
    /// rest.
    /// </summary>
    bool TakeItemFromMail(int id)
    {
        if (GetMails().Find(mail => mail.RewardType == RewardType.RT_ITEM && mail.RewardId == id) is not { } mail)
            return false;
        mail.RewardValue--;
        Put(mail);
        return true;
    }
}

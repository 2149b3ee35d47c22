/*
 * Shows the rewards of the quest as mails that exist only on this device. GetMailDataList builds
 * them from the quest's table data, and RequestGetMailRewardAll collects them all by requesting
 * the quest's result through the base class. A successful reply sets receivedAll, which empties
 * the mailbox from then on. Text notices still come from the wrapped mapper.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The mailbox during a lesson of the story. It contains each reward of the quest as a mail until the player collects
/// them all.
/// </summary>
public sealed class MainQuestMailWrapper(
    IUserMailMapper mails,
    VL2DataManager tables,
    MainQuestData quest,
    VL2UserManager player
) : MainQuestWrapperBase(quest, player), IUserMailMapper
{
    const string RewardTitle = "_newbie_event_reward";

    bool receivedAll;

    /// <summary>Returns the mails of the lesson. Those of the server are ignored.</summary>
    public IReadOnlyList<MailData> GetMailDataList(IEnumerable<UserMailItem> mailItemList)
    {
        // The flag is only set by a reply with a result, so the mails remain after a failed
        // request.
        if (receivedAll)
            return [];
        var lessonMails = Quest.MainQuestBase.Rewards.Select(GetMailData);
        // Rewards of other types get no mail here, because the base class leaves them to the
        // story. The mails are new objects on each call.
        return [.. lessonMails.Where(mail => GetIncludeRewardTypeList().Contains(mail.RewardType))];
    }

    /// <summary>
    /// The count passed in is not used. The flag is set before the caller's reply, so a screen that
    /// reloads its list there already gets an empty one.
    /// </summary>
    public void RequestGetMailRewardAll(int currentCount, Action<string>? reply = null, Action? failed = null) =>
        RequestMainQuestResult(
            (text, _) =>
            {
                receivedAll = true;
                reply?.Invoke(text);
            },
            failed
        );

    public void RemoveTicker() => mails.RemoveTicker();

    public IReadOnlyList<TextNoticePreviewData>? GetTextNoticePreviewDataList() => mails.GetTextNoticePreviewDataList();

    public bool HasTextNoticeDetail(int noticeId) => mails.HasTextNoticeDetail(noticeId);

    public string GetTextNoticeDetail(int noticeId) => mails.GetTextNoticeDetail(noticeId);

    public void ClearAllTextNoticeDetail() => mails.ClearAllTextNoticeDetail();

    public void RequestTextNoticeDetail(int noticeId, Action<string>? reply = null, Action? failed = null) =>
        mails.RequestTextNoticeDetail(noticeId, reply, failed);

    /// <summary>
    /// This list has two uses that must match: the base class leaves these types to the screen, and
    /// GetMailDataList creates mails for them. Removing a type moves its reward from the mailbox to
    /// the story's own popups.
    /// </summary>
    protected override IReadOnlyList<RewardType> GetIncludeRewardTypeList() =>
        [RewardType.RT_CHARACTER, RewardType.RT_CHARACTER_PIECE, RewardType.RT_ASSET, RewardType.RT_ITEM];

    MailData GetMailData(RewardBaseList reward)
    {
        MailData mail = new()
        {
            UserMailItem = new()
            {
                SenderGuid = 1,
                NickName = "VELMORA PEAK",
                MailType = "ACCESS",
                Title = RewardTitle,
                OpenDate = "",
                ExpireDate = "",
                Status = "N",
            },
            Title = tables.StringManager.SwitchCustomMailTitle(RewardTitle),
        };
        // Nothing in the initializer comes from the reward. The mail must receive it here, before
        // GetMailDataList filters by RewardType.
        mail.SetRewardItem(new(tables.AssetLoader, reward.RewardType, reward.Id, reward.Value), tables, Player);
        return mail;
    }
}

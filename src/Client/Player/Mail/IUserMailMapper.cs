using System.Diagnostics.CodeAnalysis;
using Velmora.Data;

namespace Velmora;

/// <summary>Gives screens access to mails and notices.</summary>
public interface IUserMailMapper
{
    IReadOnlyList<MailData> GetMailDataList(IEnumerable<UserMailItem> mails);

    /// <summary>Marks all mails as seen.</summary>
    void RemoveTicker();

    /// <summary>Returns the notices, or null until the server has sent them.</summary>
    IReadOnlyList<TextNoticePreviewData>? GetTextNoticePreviewDataList();

    bool HasTextNoticeDetail(int noticeId);

    /// <summary>Returns the text of a notice, or an empty string if it has never been requested.</summary>
    string GetTextNoticeDetail(int noticeId);

    /// <summary>
    /// Deletes the stored texts, so they are requested again. Needed after a change of the language, for example.
    /// </summary>
    void ClearAllTextNoticeDetail();

    /// <summary>Collects the rewards of all displayed mails.</summary>
    /// <param name="currentCount">Number of mails that are displayed.</param>
    void RequestGetMailRewardAll(int currentCount, Action<string>? reply = null, Action? failed = null);

    void RequestTextNoticeDetail(int noticeId, Action<string>? reply = null, Action? failed = null);
}

/// <summary>A row in the list of mails: either a mail or, at the end of the list, the button that loads more.</summary>
public sealed class MailData : RewardData, IReuseCellData
{
    public int Index { get; set; }
    public UserMailItem? UserMailItem { get; init; }
    public string Title { get; init; } = "";
    public int MailId => UserMailItem?.MailId ?? -1;

    [MemberNotNullWhen(false, nameof(UserMailItem))]
    public bool isMoreCell => UserMailItem == null;
}

/// <summary>A row in the list of notices.</summary>
public sealed class TextNoticePreviewData(TextNoticePreview preview, Func<bool> shouldRequestDetail) : IReuseCellData
{
    public int Index { get; set; }
    public bool Selected { get; set; }
    public TextNoticePreview Preview => preview;

    /// <summary>Whether the text has to be requested, because it is missing or outdated.</summary>
    public bool ShouldRequestDetail => shouldRequestDetail();
}

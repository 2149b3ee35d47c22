using System.Diagnostics.CodeAnalysis;

namespace Velmora;

/// <summary>What screens ask about the mail.</summary>
public interface IUserMailMapper
{
    IReadOnlyList<MailData> GetMailDataList(IEnumerable<UserMailItem> mails);

    /// <summary>The player has looked into the mail box.</summary>
    void RemoveTicker();

    /// <summary>Null until the server has told them.</summary>
    IReadOnlyList<TextNoticePreviewData>? GetTextNoticePreviewDataList();

    bool HasTextNoticeDetail(int noticeId);

    /// <summary>Empty for one that was never fetched.</summary>
    string GetTextNoticeDetail(int noticeId);

    /// <summary>All have to be fetched again, for instance in another language.</summary>
    void ClearAllTextNoticeDetail();

    /// <summary>Takes what is in all the mails that are shown.</summary>
    void RequestGetMailRewardAll(int currentCount, Action<string>? reply = null, Action? failed = null);

    void RequestTextNoticeDetail(int noticeId, Action<string>? reply = null, Action? failed = null);
}

/// <summary>A mail as its list shows it, or the cell below that fetches more.</summary>
public sealed class MailData : RewardData, IReuseCellData
{
    public int Index { get; set; }
    public UserMailItem? UserMailItem { get; init; }
    public string Title { get; init; } = "";
    public int MailId => UserMailItem?.MailId ?? -1;

    [MemberNotNullWhen(false, nameof(UserMailItem))]
    public bool isMoreCell => UserMailItem == null;
}

/// <summary>A notice in its list.</summary>
public sealed class TextNoticePreviewData(TextNoticePreview preview, Func<bool> shouldRequestDetail) : IReuseCellData
{
    public int Index { get; set; }
    public bool Selected { get; set; }
    public TextNoticePreview Preview => preview;

    /// <summary>Its text isn't here yet, or was changed since.</summary>
    public bool ShouldRequestDetail => shouldRequestDetail();
}

using Velmora.Data;

namespace Velmora;

/// <summary>Selects a range of mails.</summary>
/// <param name="StartNo">The index of the first mail, counted from 0.</param>
public sealed record MailPageRequest([SortOrder(2)] int StartNo, [SortOrder(3)] int Count) : PerUserRequest
{
    /// <summary>The type of the mails. An empty text stands for all types.</summary>
    [SortOrder(1)]
    public string Type => "";
}

public sealed record GetMailRewardRequest([SortOrder(1)] int MailId) : PerUserRequest;

public sealed record GetMailRewardAllRequest([SortOrder(1)] string Type) : PerUserRequest;

/// <summary>Receives the rewards of a casting that was sent by mail.</summary>
/// <param name="SelectValue">The reward that the player has selected, or an empty text if there is no choice.</param>
public sealed record ReceiveGachaMailRequest([SortOrder(1)] int MailId, [SortOrder(2)] string SelectValue)
    : PerUserRequest;

// Commands for the mailbox.
partial class WebRequest2
{
    public WebRequest2 getMailList(int startIndex, int count) =>
        Add(WebProtocol.getMailList, new MailPageRequest(startIndex, count));

    public WebRequest2 getMailPageList(int startIndex, int count) =>
        Add(WebProtocol.getMailPageList, new MailPageRequest(startIndex, count));

    public WebRequest2 getMailCount() => Add(WebProtocol.getMailCount);

    public WebRequest2 getMailReward(int mailId) => Add(WebProtocol.getMailReward, new GetMailRewardRequest(mailId));

    public WebRequest2 getMailRewardAll(string type) =>
        Add(WebProtocol.getMailRewardAll, new GetMailRewardAllRequest(type));

    public WebRequest2 getMailRewardAllInPage(int startIndex, int count) =>
        Add(WebProtocol.getMailRewardAllInPage, new MailPageRequest(startIndex, count));

    public WebRequest2 receiveGachaMail(int mailId, string selectValue) =>
        Add(WebProtocol.receiveGachaMail, new ReceiveGachaMailRequest(mailId, selectValue));
}

partial class WebResponseProcessor
{
    static void getMailCount(GetMailCountResponse reply) => Player.MailManager.SetEstimatedMailCount(reply.Count);

    static void getMailReward(GetRewardListResponse reply)
    {
        ProcessRewardList(reply.UserRewardList);
        Player.MailManager.RemoveMail();
    }

    static void receiveGachaMail(GetGachaMailResponse reply)
    {
        if (reply.Status)
            Player.MailManager.RemoveMail();
    }

    static void getMailRewardAll(GetRewardListResponse reply) => ProcessRewardList(reply.UserRewardList);

    // The caller reads these results, or reloads the changed data in the same request.
    static void getMailList() { }

    static void getMailPageList() { }

    static void getMailRewardAllInPage() { }
}

using Orrik.Foundation;

namespace Velmora;

/// <summary>Remembers how many mails there were when the player last looked.</summary>
public sealed class MailCountHolder : PersistentState
{
    public int BeforeMailCount { get; set; }
}

/// <summary>Stores the texts of notices, with the time of the last change that they contain.</summary>
public sealed class TextNoticeDetailHolder : PersistentState
{
    public SerializableDictionary<int, string> DetailDic
    {
        get;
        set => field = value ?? [];
    } = [];
    public SerializableDictionary<int, long> ModDateDic
    {
        get;
        set => field = value ?? [];
    } = [];

    public bool ShouldRequestDetail(int noticeId, long updateTimeTick) =>
        !ModDateDic.TryGetValue(noticeId, out long storedTick) || storedTick < updateTimeTick;

    public void Set(int noticeId, string text, long updateTimeTick)
    {
        DetailDic[noticeId] = text;
        ModDateDic[noticeId] = updateTimeTick;
        Save();
    }

    public void RemoveExcept(IReadOnlyCollection<int> noticeIds)
    {
        foreach (int id in DetailDic.Keys.Except(noticeIds))
        {
            DetailDic.Remove(id);
            ModDateDic.Remove(id);
        }
        Save();
    }
}

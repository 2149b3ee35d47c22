using Orrik.Foundation;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>The missions of all kinds, and what counts for them.</summary>
public sealed partial class VLUQuestManager : IUserMissionMapper, IUserSongUnlockMissionMapper
{
    /// <summary>What got on or was completed since the listeners were last told.</summary>
    readonly List<QuestBase> questBaselistForListener = [];

    ICharacterCollectionGroupMapper? collectionGroupMapper;
    IMainQuestMapper? mainQuestMapper;
    IQuestMapper? questMapper;
    IUserStatusMapper? userStatusMapper;
    IUserQuickPlayMapper? userQuickPlayMapper;
    IUserAdventureMapper? userAdventureMapper;
    IUserMenuContentsMapper? userMenuContentsMapper;

    /// <summary>While the chain of songs asks the server, the listeners wait.</summary>
    bool delayedInvoke;

    public event Action<IReadOnlyList<QuestBase>>? OnQuestProgressListener;

    /// <summary>The challenge that the server offers before a play.</summary>
    public GetSuddenMissionResponse? CurrentSuddenMissionInfo { get; set; }

    public void Initialize(
        ICharacterCollectionGroupMapper collectionGroupMapper, ICharacterMapper characterMapper, IMainQuestMapper mainQuestMapper, IQuestMapper questMapper,
        IUserStatusMapper userStatusMapper, IUserQuickPlayMapper userQuickPlayMapper, IUserAdventureMapper userAdventureMapper,
        IUserMenuContentsMapper userMenuContentsMapper)
    {
        (this.collectionGroupMapper, this.mainQuestMapper, this.questMapper) = (collectionGroupMapper, mainQuestMapper, questMapper);
        (this.userStatusMapper, this.userQuickPlayMapper, this.userAdventureMapper) = (userStatusMapper, userQuickPlayMapper, userAdventureMapper);
        this.userMenuContentsMapper = userMenuContentsMapper;
        InitTicker();
        TaskScheduler.Instance.RegisterScheduledTask(RecalcTimer, 1);
    }

    public void RemoveCurrentSuddenMissionInfo() => CurrentSuddenMissionInfo = null;
    public SuddenMission? GetCurrentSuddenMission() => CurrentSuddenMissionInfo is { } info ? questMapper?.SuddenMissionMapper.GetMissionBase(info.SuddenMissionId) : null;

    void InvokeQuestProgressListener()
    {
        if (delayedInvoke || questBaselistForListener.Count == 0) return;
        QuestBase[] news = [.. questBaselistForListener];
        questBaselistForListener.Clear();
        OnQuestProgressListener?.Invoke(news);
    }
}

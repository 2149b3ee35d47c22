using Velmora.Data;

namespace Velmora;

/// <summary>The missions of all kinds, and what counts for them.</summary>
public sealed partial class VLUQuestManager : IUserQuestMapper, IUserSongUnlockMissionMapper
{
    public void Initialize(
        ICharacterCollectionGroupMapper collectionGroupMapper, ICharacterMapper characterMapper, IMainQuestMapper mainQuestMapper, IQuestMapper questMapper,
        IUserStatusMapper userStatusMapper, IUserQuickPlayMapper userQuickPlayMapper, IUserAdventureMapper userAdventureMapper,
        IUserMenuContentsMapper userMenuContentsMapper) { }

    /// <summary>The challenge that the server offers before a play.</summary>
    public GetSuddenMissionResponse? CurrentSuddenMissionInfo { get; set; }

    public void ApplyUserDailyMissionRecord(GetDailyMissionList reply) { }
    public void ApplyUserDailyMissionRewardRecord(GetDailyMissionRecord reply) { }
    public void ApplyUserSongUnlockMissionRecord(UserSongUnlockMissionRecord record) { }
    public void ApplyAchievementRecord(GetAchievementRecord reply) { }
    public void ApplyAchievementRewardRecord(GetAchievementRewardRecord reply) { }
    public void ApplyRefreshAchievementRecord(GetAchievementRecord reply) { }
    public void ApplyCollectionGroupQuestRecord(GetCollectionGroupRecordResponse reply) { }
    public void ApplyCollectionGroupQuestRewardRecord(GetCollectionGroupRewardRecordResponse reply) { }
    public void ApplyAdventureMissionRecord(GetAdventureMissionRecordResponse reply) { }
    public void ApplyAdventureMissionRewardRecord(GetAdventureMissionRewardRecordResponse reply) { }
    public void SetReceivedReward(QuestType type, int missionId) { }
    public void SetReceivedCollectionGroupQuestReward(int groupId, int questId) { }

    /// <summary>Counts something that the player did; the answer is what it completed.</summary>
    public IReadOnlyList<QuestBase>? CheckQuest(GoalType type, int count, GoalSubType subType = default, int value = 0, int id = 0, int grade = 0) => [];
    public void EvaluateTicker() { }
    public void InitTickerMarigo() { }
    public void UpdateMableTicker() { }
}

using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

// csharpier-ignore-start

/// <summary>The missions of today, and the seconds it still has.</summary>
public sealed class GetDailyMissionList
{
    [JsonPropertyName("dailyMissionList")] public List<UserDailyMissionRecord>? userDailyMissionRecordList { get; set; }
    [JsonPropertyName("remain_time")] public int RemainTimeSecond { get; set; }
}

/// <summary>How far the player is with them.</summary>
public sealed class GetDailyMissionRecord
{
    [JsonPropertyName("dailyMissionRecord")] public List<UserDailyMissionRewardRecord>? userDailyMissionRewardRecordList { get; set; }
}

/// <summary>How far the player is with the achievements.</summary>
public sealed class GetAchievementRecord
{
    [JsonPropertyName("achievementRecord")] public List<UserAchievementRawRecord>? userAchievementRecordList { get; set; }
}

/// <summary>The steps of achievements whose reward was taken.</summary>
public sealed class GetAchievementRewardRecord
{
    [JsonPropertyName("achievementRewardRecord")] public List<UserAchievementRewardRawRecord>? userAchievementRewardRecordList { get; set; }
}

/// <summary>What a mission brought.</summary>
public sealed class GetMissionRewardResponse : StatusResponse
{
    [JsonPropertyName("reward_list")] public List<Reward>? Rewards { get; set; }
}

/// <summary>How far the player is with collecting groups of stars.</summary>
public sealed class GetCollectionGroupRecordResponse
{
    [JsonPropertyName("collectionGroupRecord")] public List<CollectionGroupQuestRecord>? RecordList { get; set; }
}

/// <summary>One star of such a group.</summary>
[SnakeCase]
public sealed class CollectionGroupQuestRecord
{
    public int GroupId { get; set; }
    public int QuestId { get; set; }
    public int CharacterId { get; set; }
    public int Count { get; set; }
    public int Value { get; set; }
}

/// <summary>The groups whose reward was taken.</summary>
public sealed class GetCollectionGroupRewardRecordResponse
{
    [JsonPropertyName("collectionGroupRewardRecord")] public List<CollectionGroupQuestRewardRecord>? RecordList { get; set; }
}

/// <summary>One of them.</summary>
[SnakeCase]
public sealed class CollectionGroupQuestRewardRecord
{
    public int GroupId { get; set; }
    public int QuestId { get; set; }
    [YesNo] public bool Status { get; set; }
}

/// <summary>What a group brought.</summary>
public sealed class GetCollectionGroupRewardResponse
{
    [JsonPropertyName("reward_list")] public List<Reward>? Rewards { get; set; }
}

/// <summary>How far the player is with the missions of adventures.</summary>
public sealed class GetAdventureMissionRecordResponse
{
    [JsonPropertyName("adventureMissionRecord")] public List<AdventureMissionRecord>? AdventureMissionRecordList { get; set; }
}

/// <summary>One of them.</summary>
[SnakeCase]
public sealed class AdventureMissionRecord
{
    public int SeasonId { get; set; }
    public int AchievementId { get; set; }
    public int Count { get; set; }
}

/// <summary>The steps of those missions whose reward was taken.</summary>
public sealed class GetAdventureMissionRewardRecordResponse
{
    [JsonPropertyName("adventureMissionRewardRecord")] public List<AdventureMissionRewardRecord>? AdventureMissionRewardRecordList { get; set; }
}
// csharpier-ignore-end

/// <summary>One of them.</summary>
[SnakeCase]
public sealed class AdventureMissionRewardRecord
{
    public int SeasonId { get; set; }
    public int AchievementId { get; set; }
    public int AchievementDetailId { get; set; }
    public int Sequence { get; set; }
}

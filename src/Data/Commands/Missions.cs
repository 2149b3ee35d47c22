using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The missions of today.</summary>
public sealed class GetDailyMissionList
{
    [JsonPropertyName("dailyMissionList")] public List<UserDailyMissionRecord> userDailyMissionRecordList { get; set; } = [];

    /// <summary>Seconds until the missions of the next day start.</summary>
    [JsonPropertyName("remain_time")] public int RemainTimeSecond { get; set; }
}

/// <summary>The player's progress in the daily missions.</summary>
public sealed class GetDailyMissionRecord
{
    [JsonPropertyName("dailyMissionRecord")] public List<UserDailyMissionRewardRecord> userDailyMissionRewardRecordList { get; set; } = [];
}

/// <summary>The player's progress in the achievements.</summary>
public sealed class GetAchievementRecord
{
    /// <summary>Null if nothing has changed.</summary>
    [JsonPropertyName("achievementRecord")] public List<UserAchievementRawRecord>? userAchievementRecordList { get; set; }
}

/// <summary>The steps of achievements whose rewards have been received.</summary>
public sealed class GetAchievementRewardRecord
{
    [JsonPropertyName("achievementRewardRecord")] public List<UserAchievementRewardRawRecord> userAchievementRewardRecordList { get; set; } = [];
}

/// <summary>The rewards of a mission.</summary>
public sealed class GetMissionRewardResponse : StatusResponse
{
    [JsonPropertyName("reward_list")] public List<Reward> Rewards { get; set; } = [];
}

/// <summary>
/// The player's progress in the collection groups. Such a group is complete when the player has all its stars.
/// </summary>
public sealed class GetCollectionGroupRecordResponse
{
    [JsonPropertyName("collectionGroupRecord")] public List<CollectionGroupQuestRecord> RecordList { get; set; } = [];
}

/// <summary>The progress in one star of a collection group.</summary>
[SnakeCase]
public sealed class CollectionGroupQuestRecord
{
    public int GroupId { get; set; }
    public int QuestId { get; set; }
    public int CharacterId { get; set; }
    public int Count { get; set; }
    public int Value { get; set; }
}

/// <summary>The collection groups whose rewards have been received.</summary>
public sealed class GetCollectionGroupRewardRecordResponse
{
    /// <summary>Null if nothing has changed.</summary>
    [JsonPropertyName("collectionGroupRewardRecord")] public List<CollectionGroupQuestRewardRecord>? RecordList { get; set; }
}

/// <summary>Whether the reward of a collection group has been received.</summary>
[SnakeCase]
public sealed class CollectionGroupQuestRewardRecord
{
    public int GroupId { get; set; }
    public int QuestId { get; set; }
    [YesNo] public bool Status { get; set; }
}

/// <summary>The rewards of a collection group.</summary>
public sealed class GetCollectionGroupRewardResponse
{
    [JsonPropertyName("reward_list")] public List<Reward> Rewards { get; set; } = [];
}

/// <summary>The player's progress in the missions of adventures.</summary>
public sealed class GetAdventureMissionRecordResponse
{
    [JsonPropertyName("adventureMissionRecord")] public List<AdventureMissionRecord> AdventureMissionRecordList { get; set; } = [];
}

/// <summary>The progress in a mission of an adventure.</summary>
[SnakeCase]
public class AdventureMissionRecord
{
    public int SeasonId { get; set; }
    public int AchievementId { get; set; }
    public int Count { get; set; }
}

/// <summary>The steps of adventure missions whose rewards have been received.</summary>
public sealed class GetAdventureMissionRewardRecordResponse
{
    [JsonPropertyName("adventureMissionRewardRecord")] public List<AdventureMissionRewardRecord> AdventureMissionRewardRecordList { get; set; } = [];
}
// csharpier-ignore-end

/// <summary>A step of an adventure mission whose reward has been received.</summary>
[SnakeCase]
public class AdventureMissionRewardRecord
{
    public int SeasonId { get; set; }
    public int AchievementId { get; set; }
    public int AchievementDetailId { get; set; }
    public int Sequence { get; set; }
}

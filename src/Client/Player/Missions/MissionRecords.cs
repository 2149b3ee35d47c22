using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>One of today's missions.</summary>
[SnakeCase]
public sealed class UserDailyMissionRecord
{
    [JsonPropertyName("daily_mission_id")]
    public int Id { get; set; }
    public int Sequence { get; set; }
}

/// <summary>How far the player is with a mission. The values before a deed tell what it changed.</summary>
public interface IUserQuestRecord
{
    int Id { get; }
    int Count { get; set; }
    bool Status { get; set; }
    int BeforeCount { get; set; }
    int Value { get; set; }
    int BeforeValue { get; set; }
}

/// <summary>What all such records keep. The server sends the first three.</summary>
[SnakeCase]
public abstract class UserQuestRecord : IUserQuestRecord
{
    protected UserQuestRecord() { }

    protected UserQuestRecord(int id, int count) => (Id, Count, BeforeCount) = (id, count, count);
    // csharpier-ignore-start

    [JsonIgnore] public int Id { get; set; }
    public int Count { get; set; }

    /// <summary>Done, or its reward taken: each kind says which.</summary>
    public bool Status { get; set; }

    [JsonIgnore] public int BeforeCount { get; set; }
    [JsonIgnore] public int Value { get; set; }
    [JsonIgnore] public int BeforeValue { get; set; }
    // csharpier-ignore-end
}

/// <summary>How far the player is with one of today's missions, and whether the reward was taken.</summary>
public sealed class UserDailyMissionRewardRecord : UserQuestRecord
{
    public UserDailyMissionRewardRecord() { }

    public UserDailyMissionRewardRecord(int id, int count)
        : base(id, count) { }

    [JsonPropertyName("daily_mission_id")]
    public int MissionId
    {
        get => Id;
        set => Id = value;
    }
}

/// <summary>The one mission that opens a song now.</summary>
[SnakeCase]
public sealed class UserSongUnlockMissionRecord : UserQuestRecord
{
    public UserSongUnlockMissionRecord() { }

    public UserSongUnlockMissionRecord(int id, int sequence, int count)
        : base(id, count) => Sequence = sequence;

    [JsonPropertyName("song_unlock_quest_id")]
    public int QuestId
    {
        get => Id;
        set => Id = value;
    }
    public int Sequence { get; set; }
}

/// <summary>How far the player is with an achievement; all its steps share the count.</summary>
[SnakeCase]
public sealed class UserAchievementRawRecord
{
    [JsonPropertyName("achievement_id")]
    public int Id { get; set; }
    public int Count { get; set; }
}

/// <summary>A step of an achievement whose reward was taken.</summary>
[SnakeCase]
public sealed class UserAchievementRewardRawRecord
{
    [JsonPropertyName("achievement_detail_id")]
    public int DetailId { get; set; }
    public int Sequence { get; set; }
}

/// <summary>How far the player is with an achievement or a mission of an adventure; all its steps share it.</summary>
public sealed class UserAchievementRecord(int id, int count) : UserQuestRecord(id, count);

/// <summary>How far the player is with a task of a collection, for one of its stars.</summary>
public sealed class UserCollectionGroupQuestRecord : UserQuestRecord
{
    public UserCollectionGroupQuestRecord(CharacterCollectionGroupQuest mission, int count = 0, int value = 0)
        : base(mission.Id, count) =>
        (GroupId, QuestId, Value, BeforeValue) = (mission.GroupId, mission.QuestId, value, value);

    public int GroupId { get; }
    public int QuestId { get; }
}

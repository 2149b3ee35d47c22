using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>A mission that belongs to the current day.</summary>
[SnakeCase]
public sealed class UserDailyMissionRecord
{
    [JsonPropertyName("daily_mission_id")]
    public int Id { get; set; }
    public int Sequence { get; set; }
}

/// <summary>
/// The player's progress in a mission. The Before values are those before the last action that was counted.
/// </summary>
public interface IUserQuestRecord
{
    int Id { get; }
    int Count { get; set; }
    bool Status { get; set; }
    int BeforeCount { get; set; }

    /// <summary>
    /// For a goal with a required value, such as a star's level: the value that the player has reached.
    /// </summary>
    int Value { get; set; }
    int BeforeValue { get; set; }
}

/// <summary>Base class of the progress in a mission. The server sends only the ID, the count and the status.</summary>
[SnakeCase]
public abstract class UserQuestRecord : IUserQuestRecord
{
    protected UserQuestRecord() { }

    protected UserQuestRecord(int id, int count)
    {
        Id = id;
        Count = count;
        BeforeCount = count;
    }

    // csharpier-ignore-start
    [JsonIgnore] public int Id { get; set; }
    public int Count { get; set; }

    /// <summary>Whether the mission is completed or, for daily missions, whether its reward was collected.</summary>
    public bool Status { get; set; }

    [JsonIgnore] public int BeforeCount { get; set; }
    [JsonIgnore] public int Value { get; set; }
    [JsonIgnore] public int BeforeValue { get; set; }
    // csharpier-ignore-end
}

/// <summary>The player's progress in a daily mission, and whether the reward was collected.</summary>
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

/// <summary>The player's progress in the current mission that unlocks a song.</summary>
[SnakeCase]
public class UserSongUnlockMissionRecord : UserQuestRecord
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

/// <summary>
/// The player's progress in an achievement, as the server sends it. All steps of the achievement share the count.
/// </summary>
[SnakeCase]
public class UserAchievementRawRecord
{
    [JsonPropertyName("achievement_id")]
    public int Id { get; set; }
    public int Count { get; set; }
}

/// <summary>A step of an achievement whose reward was collected.</summary>
[SnakeCase]
public class UserAchievementRewardRawRecord
{
    [JsonPropertyName("achievement_detail_id")]
    public int DetailId { get; set; }
    public int Sequence { get; set; }
}

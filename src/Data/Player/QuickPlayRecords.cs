using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>
/// An event dungeon: a song list that is only open at certain times and grants special rewards. Times are numbers such
/// as 123000 for 12:30:00. Weekdays are seven letters, starting with Monday: "Y" if it opens on that day.
/// </summary>
[SnakeCase]
public sealed class QuickDungeon
{
    [JsonPropertyName("dungeon_id")] public int Id { get; set; }
    public string Type { get; set; } = "";
    [JsonPropertyName("start_date"), ServerDate] public DateTime CycleStartDate { get; set; }
    [JsonPropertyName("end_date"), ServerDate] public DateTime CycleEndDate { get; set; }
    public int StartTime { get; set; }
    public int EndTime { get; set; }
    public string DayOfWeek { get; set; } = "";
    [JsonPropertyName("openTime")] public int OpenTimeSeconds { get; set; }
    [JsonPropertyName("closeTime")] public int CloseTimeSeconds { get; set; }
    [JsonPropertyName("currTime"), ServerDate] public DateTime ServerTimeStamp { get; set; }
    [JsonPropertyName("openYN"), YesNo] public bool IsOpen { get; set; }
    public int RewardId { get; set; }
}

/// <summary>A mission of a song.</summary>
[SnakeCase]
public sealed class QuickMission
{
    public int SeasonId { get; set; }
    public int SongId { get; set; }
    [JsonPropertyName("quick_mission_id")] public int MissionId { get; set; }
    public int MasterId { get; set; }
    public string GoalType { get; set; } = "";
    public string GoalCount { get; set; } = "";
    public int RewardId { get; set; }
}

/// <summary>The player's progress in a mission of a song.</summary>
[SnakeCase]
public record QuickMissionRecord
{
    public int SongId { get; set; }
    public int QuickMissionId { get; set; }
    public int Count { get; set; }
    public bool Status { get; set; }
}

/// <summary>A mission that has progressed in a play, with its new count.</summary>
[SnakeCase]
public sealed class QuickMissionId
{
    [JsonPropertyName("quick_mission_id")] public int MissionId { get; set; }
    public int Count { get; set; }
}

/// <summary>The rewards for a quick play.</summary>
[SnakeCase]
public class QuickPlayStageReward : IDataRewardProcess, IDataQuickMissionProcess
{
    [JsonPropertyName("judgment")] public ClassType Judgement { get; set; }
    public List<Reward> RewardList { get; set; } = [];
    public int Gold { get; set; }
    public int UserExp { get; set; }
    [JsonPropertyName("character_exp_booster")] public bool IsCharacterExpBoost { get; set; }
    public List<UserCharacterExp> CharacterExpList { get; set; } = [];
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
    [JsonPropertyName("process_quick_mission_id")] public List<QuickMissionId> ProcessQuickMissionIds { get; set; } = [];
    [JsonPropertyName("complete_quick_mission_id")] public List<QuickMissionId> CompleteQuickMissionIds { get; set; } = [];
    public bool AllCompleteQuickMission { get; set; }
}
// csharpier-ignore-end

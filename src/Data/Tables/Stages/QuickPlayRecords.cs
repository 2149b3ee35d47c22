namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A mission for one chart of a song.</summary>
public sealed class QuickPlayMissionBase
{
    [CsvColumn("song_id")] public int SongId { get; set; }
    [CsvColumn("song_mission_id")] public int SongMissionId { get; set; }
    [CsvColumn("goal_type")] public QuickPlaySongMissionGoalType GoalType { get; set; }
    [CsvColumn("goal_count")] public int GoalCount { get; set; }
    [CsvColumn("quick_mission_id")] public int QuickMissionId { get; set; }
    [CsvColumn("difficulty")] public StageDifficulty Difficulty { get; set; }
    [CsvCompoundList(2)] public RewardBaseList[] Rewards { get; set; } = [];

    /// <summary>The name of the mission, or null if it has none. Set after loading.</summary>
    public QuickPlayMissionDescription? Description { get; set; }
}

/// <summary>The name of a song's mission.</summary>
public sealed class QuickPlayMissionDescription
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
}

/// <summary>The reward of a song's mission.</summary>
public sealed class QuickPlayMissionRewardBase
{
    [CsvColumn("id")] public int RewardId { get; set; }
    [CsvCompoundType] public RewardBase Reward { get; set; } = new();
}

/// <summary>The reward for completing all missions of a song.</summary>
public sealed class QuickPlayMissionCompleteRewardBase
{
    [CsvColumn("song_id")] public int SongId { get; set; }
    [CsvCompoundType] public RewardBase Reward { get; set; } = new();
}

/// <summary>A quest that refers to quick play as a whole.</summary>
public sealed class QuickPlayQuestBase
{
    [CsvColumn("quick_mission_id")] public int QuickMissionId { get; set; }
    [CsvColumn("ui_string")] public string TitleStringKey { get; set; } = "";
    [CsvColumn("reward_string")] public string RewardStringKey { get; set; } = "";
    [CsvColumn("goal_count")] public int GoalCount { get; set; }
    [CsvCompoundList(2)] public RewardBaseList[] Rewards { get; set; } = [];

    // The following properties are set after loading.

    /// <summary>The text that belongs to <see cref="TitleStringKey"/>.</summary>
    public string TitleStr { get; set; } = "";

    /// <summary>The text that belongs to <see cref="RewardStringKey"/>.</summary>
    public string RewardStr { get; set; } = "";
}
// csharpier-ignore-end

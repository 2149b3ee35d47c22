namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A stage that belongs to no game mode. No table has such rows; the developer tools create them.</summary>
public sealed class StageBase : ICommonStageBase
{
    [CsvColumn("stage_id")] public int StageId { get; set; }
    [CsvColumn("planet_id")] public int PlanetId { get; set; }
    [CsvColumn("sequence")] public int Sequence { get; set; }
    [CsvColumn("difficulty")] public StageDifficulty Difficulty { get; set; }
    [CsvColumn("use_stamina")] public int RequiredTicketCount { get; set; }
    [CsvColumn("song_id")] public int SongId { get; set; }
    [CsvCompoundList(5)] public StageGoal[] Goals { get; set; } = [];

    public SongBase? Song { get; set; }
    public string Comment { get; set; } = "";
    public int Level { get; set; }
    public SongPatternBase? CurrentPattern => null;
    public HandicapType HandicapType => HandicapType.NONE;
}

/// <summary>The reward of a <see cref="StageBase"/>.</summary>
public sealed class StageReward
{
    [CsvColumn("stage_id")] public int StageId { get; set; }
    [CsvColumn("reward_type")] public RewardType RewardType { get; set; }
    [CsvColumn("reward_id")] public int RewardId { get; set; }
    [CsvColumn("staff_class")] public ClassType ClassType { get; set; }
    [CsvColumn("staff_job")] public StaffType StaffType { get; set; }
    [CsvColumn("staff_set_id")] public int StaffSetId { get; set; }
    [CsvColumn("reward_value")] public int RewardValue { get; set; }

    public StageRewardDesc? RewardDesc { get; set; }
}

/// <summary>The texts of a <see cref="StageReward"/>.</summary>
public sealed class StageRewardDesc
{
    [CsvColumn("stage_id")] public int StageId { get; set; }
    [CsvColumn("item_script")] public string ItemScript { get; set; } = "";
    [CsvColumn("item_detail")] public string ItemDetail { get; set; } = "";
}

/// <summary>The comments on the result of a <see cref="StageBase"/>.</summary>
public sealed class StageResultComment
{
    [CsvColumn("stage_id")] public int StageId { get; set; }
    [CsvColumn("first")] public string FirstMessage { get; set; } = "";
    [CsvColumn("normal")] public string NormalClearMessage { get; set; } = "";
    [CsvColumn("advanced")] public string AdvancedClearMessage { get; set; } = "";
}

/// <summary>The description of a kind of goal.</summary>
public sealed class StageGoalDesc
{
    [CsvColumn("goal_type")] public StageGoal.StageGoalType GoalType { get; set; }
    [CsvColumn("goal_desc_format")] public string DescFormat { get; set; } = "";
}
// csharpier-ignore-end

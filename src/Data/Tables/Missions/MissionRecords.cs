using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Something with a goal that the player can reach.</summary>
public interface IMission
{
    int Id { get; }
    QuestGoal Goal { get; }
}

// csharpier-ignore-start
/// <summary>Base class of the missions.</summary>
public abstract class QuestBase : IMission
{
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("content")] public string Content { get; set; } = "";

    public abstract QuestType QuestType { get; }
    public abstract int Id { get; set; }
    public abstract QuestGoal Goal { get; set; }
}

/// <summary>A daily mission.</summary>
public sealed class DailyMission : QuestBase
{
    [CsvColumn("daily_mission_id")] public override int Id { get; set; }
    [CsvCompoundType] public override QuestGoal Goal { get; set; } = new();
    [CsvColumn("sequence")] public int Sequence { get; set; }
    [CsvColumn("name_id")] public int NameStringID { get; set; }
    [CsvColumn("description_id")] public int ContentStringID { get; set; }
    [CsvCompoundList(2)] public RewardBaseList[] Rewards { get; set; } = [];

    public override QuestType QuestType => QuestType.DailyMission;
}

/// <summary>An achievement, which consists of steps with increasing goals.</summary>
public sealed class Achievement : IMission
{
    [CsvColumn("achievement_id")] public int AchievementId { get; set; }
    [CsvCompoundType] public QuestGoal Goal { get; set; } = new();
    [CsvColumn("sequence")] public int Sequence { get; set; }
    [CsvColumn("status")] public CustomBoolean Status { get; set; }

    int IMission.Id => AchievementId;

    /// <summary>The steps in their order. Set after loading.</summary>
    public List<AchievementDetail> DetailList { get; } = [];
}

/// <summary>A step of an achievement.</summary>
public sealed partial class AchievementDetail : QuestBase
{
    [CsvColumn("achievement_detail_id")] public override int Id { get; set; }
    [CsvColumn("achievement_id")] public int ParentAchievementId { get; set; }
    [CsvColumn("name_id")] public string NameId { get; set; } = "";
    [CsvColumn("description_id")] public string DescriptionId { get; set; } = "";
    [CsvColumn("goal_count")] public int GoalCount { get; set; }
    [CsvCompoundList(2)] public RewardBaseList[] Rewards { get; set; } = [];
    [CsvColumn("sequence")] public int SequenceOfParent { get; set; }
    [CsvColumn("google_code")] public string GoogleCode { get; set; } = "";
    [CsvColumn("status")] public CustomBoolean Status { get; set; }

    public override QuestType QuestType => TargetType;

    // The following properties are set after loading.

    /// <summary>Whether this is a step of an achievement or of an adventure mission.</summary>
    public QuestType TargetType { get; set; } = QuestType.Achievement;

    /// <summary>The goal of the achievement, with the count of this step.</summary>
    public override QuestGoal Goal { get; set; } = new();

    public Achievement? ParentAchievement { get; set; }
    public AchievementDetail? PrevDetail { get; set; }
    public AchievementDetail? NextDetail { get; set; }

    /// <summary>The position of the step among those of all achievements.</summary>
    public int Sequence => (ParentAchievement?.Sequence ?? 0) * 100 + SequenceOfParent;
}

/// <summary>A challenge by another player, which appears before a song in quick play.</summary>
public sealed class SuddenMission : QuestBase
{
    [CsvColumn("sudden_mission_id")] public override int Id { get; set; }
    [CsvColumn("sequence")] public int Sequence { get; set; }
    [CsvCompoundType] public override QuestGoal Goal { get; set; } = new();
    [CsvColumn("target_value")] public int TargetValue { get; set; }
    [CsvColumn("description")] public string Description { get; set; } = "";

    public override QuestType QuestType => QuestType.SuddenMission;
    public SuddenMissionReward? Reward { get; set; }
}

/// <summary>
/// The reward of a sudden mission. A mission finds it by <see cref="Id"/>, not by <see cref="MissionId"/>.
/// </summary>
public sealed class SuddenMissionReward
{
    [CsvColumn("sudden_mission_reward_id")] public int Id { get; set; }
    [CsvColumn("sudden_mission_id")] public int MissionId { get; set; }
    [CsvCompoundType] public RewardBase Reward { get; set; } = new();
}

/// <summary>A quest for the stars of a collection group.</summary>
public sealed class CharacterCollectionGroupQuest : QuestBase
{
    [CsvColumn("id")] public override int Id { get; set; }
    [CsvColumn("group_id")] public int GroupId { get; set; }
    [CsvColumn("quest_id")] public int QuestId { get; set; }
    [CsvCompoundType] public override QuestGoal Goal { get; set; } = new();
    [CsvColumn("desc")] public string Desc { get; set; } = "";
    [CsvColumn("status")] public CustomBoolean Status { get; set; }

    public override QuestType QuestType => QuestType.CharacterCollectionGroup;
}

/// <summary>The reward of a quest for the stars of a collection group.</summary>
public sealed class CharacterCollectionGroupQuestReward
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("group_id")] public int GroupId { get; set; }
    [CsvColumn("quest_id")] public int QuestId { get; set; }
    [CsvCompoundType] public RewardBase Reward { get; set; } = new();
    [CsvColumn("status")] public CustomBoolean Status { get; set; }
}
// csharpier-ignore-end

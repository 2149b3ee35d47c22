using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A mission for display, with the player's progress.</summary>
public interface QuestDataBase
{
    QuestType QuestType { get; }
    int Id { get; }
    int Sequence { get; }
    string Name { get; }
    string Contents { get; }
    int CurrentCount { get; }
    int GoalCount { get; }

    /// <summary>Progress as a fraction. At 1 or more the mission is completed.</summary>
    float Rate => GoalCount > 0 ? (float)CurrentCount / GoalCount : 0;

    /// <summary>
    /// Whether the mission is completed or, if its reward has to be collected, whether this was done.
    /// </summary>
    bool Status { get; }

    /// <summary>Whether the player can make progress in the mission now.</summary>
    bool Available { get; }

    IReadOnlyList<RewardData> RewardDatas { get; }
    GoalType GoalType { get; }
    GoalSubType GoalSubType { get; }

    /// <summary>Whether the mission is completed and its reward can be collected.</summary>
    bool CanClaim => Available && !Status && Rate >= 1;
}

/// <summary>Base class of missions from the tables.</summary>
public abstract class MissionData(QuestBase mission, IUserQuestRecord? record) : QuestDataBase
{
    IReadOnlyList<RewardData>? rewardDatas;

    public virtual QuestType QuestType => mission.QuestType;
    public int Id => mission.Id;
    public abstract int Sequence { get; }
    public virtual string Name => mission.Name;
    public virtual string Contents => mission.Content;
    public virtual int CurrentCount => record?.Count ?? 0;
    public virtual int GoalCount => mission.Goal.GoalCount;
    public virtual bool Status => record?.Status ?? false;
    public virtual bool Available => true;
    public IReadOnlyList<RewardData> RewardDatas =>
        rewardDatas ??= [
            .. Rewards.Select(static reward => VL2Util.MakeRewardData(reward.Type, reward.Id, reward.Value)),
        ];
    public GoalType GoalType => mission.Goal.goalType;
    public GoalSubType GoalSubType => mission.Goal.goalSubType;

    protected IUserQuestRecord? Record => record;
    protected abstract IEnumerable<(RewardType Type, int Id, int Value)> Rewards { get; }

    protected static IEnumerable<(RewardType, int, int)> ConvertRewards(RewardBaseList[] rewards) =>
        rewards.Select(static reward => (reward.RewardType, reward.Id, reward.Value));
}

/// <summary>A daily mission. It is available only if it belongs to the current day.</summary>
public sealed class DailyMissionData(
    DailyMission mission,
    UserDailyMissionRecord? dailyRecord,
    IUserQuestRecord? record
) : MissionData(mission, record)
{
    public override int Sequence => mission.Sequence;
    public override bool Available => dailyRecord != null;
    protected override IEnumerable<(RewardType, int, int)> Rewards => ConvertRewards(mission.Rewards);
}

/// <summary>A step of an achievement.</summary>
public sealed class AchievementData(AchievementDetail mission, IUserQuestRecord? record, bool isRewardTaken)
    : MissionData(mission, record)
{
    public AchievementDetail AchievementDetail => mission;
    public override int Sequence => mission.Sequence;
    public override bool Status => isRewardTaken;
    protected override IEnumerable<(RewardType, int, int)> Rewards => ConvertRewards(mission.Rewards);
}

/// <summary>A mission that unlocks a song. Its text depends on where it is displayed.</summary>
public sealed class SongUnlockMissionData(SongUnlockMission mission, IUserQuestRecord? record, string contents)
    : MissionData(mission, record)
{
    public SongUnlockMission SongUnlockMission => mission;
    public override int Sequence => mission.Sequence;
    public override string Contents => contents;
    protected override IEnumerable<(RewardType, int, int)> Rewards =>
        [(mission.Reward.RewardType, mission.Reward.RewardId, mission.Reward.RewardValue)];
}

/// <summary>
/// A task of a collection for one of its stars. Some tasks require a certain value, such as the star's level, and show
/// it in place of a count.
/// </summary>
public sealed class CollectionGroupQuestData(
    CharacterCollectionGroupQuest mission,
    CharacterCollectionGroupQuestReward? reward,
    IUserQuestRecord? record
) : MissionData(mission, record)
{
    public int GroupId => mission.GroupId;
    public CharacterCollectionGroupQuest QuestBase => mission;
    public CharacterCollectionGroupQuestReward? Reward => reward;
    public override int Sequence => mission.QuestId;
    public override string Contents => Name;
    public override bool Status => false;
    public override int GoalCount => ShowsValue ? mission.Goal.GoalValue : mission.Goal.GoalCount;
    public override int CurrentCount
    {
        get
        {
            if (!ShowsValue || Record == null)
                return base.CurrentCount;
            return Record.Count == mission.Goal.GoalCount ? mission.Goal.GoalValue : Record.Value;
        }
    }

    public override string Name =>
        GoalType switch
        {
            GoalType.GT_AWAKENING or GoalType.GT_GET_CHARACTER or GoalType.GT_CHARACTER_COLLECT_CLEAR =>
                NameKey.UiLocalize(),
            GoalType.GT_CHARACTER_LEVEL or GoalType.GT_CHARACTER_ENHANCE => NameKey.UiLocalize(mission.Goal.GoalValue),
            _ => "",
        };

    protected override IEnumerable<(RewardType, int, int)> Rewards => [];

    bool ShowsValue => mission.Goal.GoalValue >= 1;
    string NameKey => $"CHARACTER_COLLECTION_QUEST_NAME_{TableTexts<GoalType>.Format(GoalType)}";
}

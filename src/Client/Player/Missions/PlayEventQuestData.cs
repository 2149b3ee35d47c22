using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A reward for taking part in an event, displayed like a mission.</summary>
public class PlayEventQuestData(PlayEventStruct playEvent) : QuestDataBase
{
    IReadOnlyList<RewardData>? rewardDatas;

    public PlayEventStruct PlayEvent => playEvent;

    /// <summary>
    /// Progress of the player. Not used for missions, whose progress is that of <see cref="PlayEvent"/>.
    /// </summary>
    public int CurrentGoalCount { get; set; }

    public virtual QuestType QuestType => QuestType.PlayEventBonus;
    public int Id => playEvent.EventDetailId;
    public int Sequence => playEvent.EventDetailId;
    public virtual string Name => "PLAYEVENT_BONUS_SLOT_TITLE".UiLocalize();
    public virtual string Contents => "PLAYEVENT_BONUS_SLOT_DESC".UiLocalize(GoalCount);
    public virtual int CurrentCount => CurrentGoalCount;
    public int GoalCount => playEvent.GoalCount;
    public bool Status => playEvent.Status;
    public bool Available => true;
    public IReadOnlyList<RewardData> RewardDatas => rewardDatas ??= [.. Rewards.Select(VL2Util.MakeRewardData)];
    public GoalType GoalType => playEvent.GoalType;
    public GoalSubType GoalSubType => playEvent.GoalSubType;

    /// <summary>The rewards for the two slots of a row. The second one is empty.</summary>
    public virtual IEnumerable<Reward> Rewards =>
        [new(playEvent.RewardType, playEvent.RewardId, playEvent.RewardValue), new(RewardType.RT_NONE, 0, 0)];
}

/// <summary>A mission of an event. Its name is derived from its goal.</summary>
public sealed class MarigoEventQuestData(PlayEventStruct playEvent) : PlayEventQuestData(playEvent)
{
    QuestType questType = QuestType.MarigoMission;

    public int EventId => PlayEvent.EventId;
    public int GoalValue => PlayEvent.GoalValue;
    public RewardMethodType RewardMethod => PlayEvent.RewardMethod;
    public override QuestType QuestType => questType;
    public override int CurrentCount => PlayEvent.CurrentGoalCount;
    public override string Contents => Name;
    public override string Name =>
        NameKey.UiLocalize().Replace("{goal_count}", $"{GoalCount:N0}").Replace("{goal_value}", $"{GoalValue:N0}");

    public void UpdateQuestType(QuestType type) => questType = type;

    public override IEnumerable<Reward> Rewards => PlayEvent.Rewards.Count > 0 ? PlayEvent.Rewards : base.Rewards;

    string NameKey
    {
        get
        {
            string[] parts =
            [
                "MGN",
                TableTexts<GoalType>.Format(GoalType),
                TableTexts<GoalSubType>.Format(GoalSubType),
            ];
            return string.Join('_', parts.Where(static part => part.Length > 0));
        }
    }
}

/// <summary>
/// Adapts a mission of an event to <see cref="QuestBase"/>, so that it is counted like the missions from the tables.
/// </summary>
public sealed class MarigoEventMission : QuestBase
{
    public MarigoEventMission(MarigoEventQuestData questData)
    {
        QuestData = questData;
        Id = questData.Id;
        Content = questData.Contents;
        Goal = QuestGoal.CreateForEvent(
            questData.GoalType,
            questData.GoalSubType,
            questData.GoalValue,
            questData.GoalCount
        );
    }

    public MarigoEventQuestData QuestData { get; }
    public override QuestType QuestType => QuestType.MarigoMission;
    public override int Id { get; set; }
    public override QuestGoal Goal { get; set; }
}

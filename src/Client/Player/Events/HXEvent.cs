using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>An event with its missions and the player's progress.</summary>
public sealed partial class HXEvent(EventList eventList)
{
    readonly List<PlayEventStruct> steps = eventList.PlayEventList;
    readonly Dictionary<int, PlayEventRewardRecordStruct> rewards = [];
    List<PlayEventRecordStruct> records = [];

    public int EventId => eventList.EventId;
    public PlayEventType EventType => eventList.EventType;
    public DateTime EndDate => eventList.EndDate;
    public DateTime ExposeDate => eventList.ExposeDate;

    /// <summary>Whether the player can take part in the event now.</summary>
    public bool IsOpen => eventList.IsValid && IsWithin(EndDate);

    /// <summary>Whether the event may be shown now. It stays visible for some time after its end.</summary>
    public bool CanExpose => IsWithin(ExposeDate);

    /// <summary>
    /// Whether each mission is completed on its own. In other events, the missions are steps for the same event points.
    /// </summary>
    bool HasIndependentMissions => EventType is PlayEventType.MARIGO or PlayEventType.PUZZLE;

    // The item that opens a piece of a puzzle, and how many of it are needed.
    public int GetPuzzleItemId => eventList.PuzzleUseItemId;
    public int GetPuzzleItemCount => eventList.PuzzleUseItemCount;

    // The images and the layout of the page.
    public string BackImage => eventList.BackgroundImageURL;
    public string ListImage => eventList.ListImageURL;
    public string PuzzleImage => eventList.PuzzleImageURL;
    public int DisplayType => eventList.DispayType;

    /// <summary>Key of the badge for participation rewards.</summary>
    public string BonusTickerName =>
        DefineTicker.MAIN_PLAYEVENT_BONUS_NEW_ + EventId.ToString(CultureInfo.InvariantCulture);

    /// <summary>Key of the badge for the whole event, or an empty string for trades, which have none.</summary>
    public string EventTickerName =>
        EventType switch
        {
            PlayEventType.INGAME => BonusTickerName,
            PlayEventType.TRADE => "",
            _ => this.GetTickerName(MissionEventBadge.NODE),
        };

    /// <param name="goalType"><see cref="GoalType.MAX_GOAL_TYPE"/> returns the missions of all types.</param>
    public IReadOnlyList<PlayEventStruct> GetCurrentPlayEventList(GoalType goalType)
    {
        if (!CanExpose)
            return [];
        return goalType == GoalType.MAX_GOAL_TYPE ? steps : steps.FindAll(step => step.GoalType == goalType);
    }

    public int GetCurrentPlayEventPoint(GoalType goalType)
    {
        if (!CanExpose)
            return 0;
        return records.Find(record => record.GoalType == goalType)?.Count ?? 0;
    }

    public int GetLastGoalCount(GoalType goalType) =>
        GetCurrentPlayEventList(goalType) is [.., var last] ? last.GoalCount : 0;

    /// <summary>
    /// Returns the next mission that is not completed or, if all are, the last one. Returns null if there is none of
    /// this type.
    /// </summary>
    public PlayEventStruct? GetNextStep(GoalType goalType)
    {
        var list = GetCurrentPlayEventList(goalType);
        return list.FirstOrDefault(static step => !step.Status) ?? list.LastOrDefault();
    }

    /// <summary>
    /// Returns whether all missions of a type are completed. Only missions that count points or plays can be completed.
    /// </summary>
    public bool IsAllClear(GoalType goalType)
    {
        return GetCurrentPlayEventList(goalType).All(IsClear);

        bool IsClear(PlayEventStruct step) =>
            step.GoalType switch
            {
                GoalType.GT_EVENT_POINT_TOTAL => step.Status,
                GoalType.GT_EVENT_COUNT_TOTAL => GetCurrentPlayEventPoint(step.GoalType) >= step.GoalCount,
                _ => false,
            };
    }

    /// <summary>
    /// Updates the progress of all missions. A step for event points is completed when the points are reached. Other
    /// missions are completed when their reward is received, which happens automatically for some of them.
    /// </summary>
    public void UpdateRecord(List<PlayEventRecordStruct> newRecords)
    {
        records = newRecords;
        foreach (var step in steps)
            step.CurrentGoalCount = FindRecord(step)?.Count ?? 0;
        if (HasIndependentMissions)
        {
            steps.ForEach(UpdateStatus);
            return;
        }
        if (records.FindLast(static record => record.GoalType == GoalType.GT_EVENT_POINT_TOTAL) is not { } points)
            return;
        foreach (var step in steps.Where(static step => step.GoalType == GoalType.GT_EVENT_POINT_TOTAL))
            step.Status = step.GoalCount <= points.Count;
    }

    public void UpdateReward(IEnumerable<PlayEventRewardRecordStruct> newRewards)
    {
        foreach (var reward in newRewards)
        {
            rewards[reward.EventDetailId] = reward;
            foreach (var step in steps.Where(step => step.EventDetailId == reward.EventDetailId))
                if (!HasIndependentMissions || step.RewardMethod == RewardMethodType.INDIRECT)
                    step.Status = reward.Status;
        }
    }

    public void UpdateRewardReceived(int eventDetailId)
    {
        steps.Find(step => step.EventDetailId == eventDetailId)?.Status = true;
        // UpdateRecord needs this entry if new counts arrive before the server repeats the reward.
        rewards[eventDetailId] = new()
        {
            EventId = EventId,
            EventDetailId = eventDetailId,
            Status = true,
        };
    }

    void UpdateStatus(PlayEventStruct mission)
    {
        if (FindRecord(mission) == null)
        {
            mission.Status = false;
            return;
        }
        mission.Status = mission.RewardMethod switch
        {
            RewardMethodType.INDIRECT => rewards.GetValueOrDefault(mission.EventDetailId)?.Status == true,
            RewardMethodType.DIRECT => mission.CurrentGoalCount >= mission.GoalCount,
            _ => mission.Status,
        };
    }

    PlayEventRecordStruct? FindRecord(PlayEventStruct step) =>
        records.Find(record => record.EventDetailId == step.EventDetailId);

    bool IsWithin(DateTime end)
    {
        var now = ServerTimeHelper.GetTime();
        return EventId > 0 && eventList.StartDate <= now && now <= end;
    }
}

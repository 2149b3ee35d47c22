using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>An event with all that the server has told of it.</summary>
public sealed partial class HXEvent(EventList eventList)
{
    readonly List<PlayEventStruct> steps = eventList.PlayEventList ?? [];
    readonly Dictionary<int, PlayEventRewardRecordStruct> rewards = [];
    List<PlayEventRecordStruct> records = [];

    public int EventId => eventList.EventId;
    public PlayEventType EventType => eventList.EventType;
    public DateTime EndDate => eventList.EndDate;
    public DateTime ExposeDate => eventList.ExposeDate;

    /// <summary>What the player does counts for it.</summary>
    public bool IsOpen => eventList.IsValid && IsWithin(EndDate);

    /// <summary>It may be shown, also for a while after its end.</summary>
    public bool CanExpose => IsWithin(ExposeDate);

    // What a piece of a puzzle costs.
    public int GetPuzzleItemId => eventList.PuzzleUseItemId;
    public int GetPuzzleItemCount => eventList.PuzzleUseItemCount;

    // How it looks. Where a layout is missing for its kind, the first one takes its place.
    public string BackImage => eventList.BackgroundImageURL ?? "";
    public string ListImage => eventList.ListImageURL;
    public string PuzzleImage => eventList.PuzzleImageURL;
    public int DisplayType => eventList.DispayType;

    /// <summary>The badge of the rewards for taking part.</summary>
    public string BonusTickerName =>
        DefineTicker.MAIN_PLAYEVENT_BONUS_NEW_ + EventId.ToString(CultureInfo.InvariantCulture);

    /// <summary>The badge of all that waits in it; trades have none.</summary>
    public string EventTickerName =>
        EventType switch
        {
            PlayEventType.INGAME => BonusTickerName,
            PlayEventType.TRADE => "",
            _ => this.GetTickerName(MissionEventBadge.NODE),
        };

    /// <param name="goalType"><see cref="GoalType.MAX_GOAL_TYPE"/> stands for all.</param>
    public IReadOnlyList<PlayEventStruct> GetCurrentPlayEventList(GoalType goalType) =>
        !CanExpose ? []
        : goalType == GoalType.MAX_GOAL_TYPE ? steps
        : steps.FindAll(step => step.GoalType == goalType);

    public int GetCurrentPlayEventPoint(GoalType goalType) =>
        CanExpose ? records.Find(record => record.GoalType == goalType)?.Count ?? 0 : 0;

    public int GetLastGoalCount(GoalType goalType) =>
        GetCurrentPlayEventList(goalType) is [.., var last] ? last.GoalCount : 0;

    /// <summary>The last one when all are done; null when there is none of this kind.</summary>
    public PlayEventStruct? GetNextStep(GoalType goalType) =>
        GetCurrentPlayEventList(goalType) is var list && list.FirstOrDefault(static step => !step.Status) is { } next
            ? next
            : list.LastOrDefault();

    /// <summary>Only points and plays can be cleared.</summary>
    public bool IsAllClear(GoalType goalType) =>
        GetCurrentPlayEventList(goalType)
            .All(step =>
                step.GoalType switch
                {
                    GoalType.GT_EVENT_POINT_TOTAL => step.Status,
                    GoalType.GT_EVENT_COUNT_TOTAL => GetCurrentPlayEventPoint(GoalType.GT_EVENT_COUNT_TOTAL)
                        >= step.GoalCount,
                    _ => false,
                }
            );

    /// <summary>
    /// Points reach a step by themselves; missions are done when their reward was taken, or at once when it comes by
    /// itself.
    /// </summary>
    public void UpdateRecord(List<PlayEventRecordStruct> newRecords)
    {
        records = newRecords;
        foreach (var step in steps)
            step.CurrentGoalCount = FindRecord(step)?.Count ?? 0;
        if (EventType is PlayEventType.MARIGO or PlayEventType.PUZZLE)
            steps.ForEach(UpdateStatus);
        else if (records.FindLast(static record => record.GoalType == GoalType.GT_EVENT_POINT_TOTAL) is { } points)
            foreach (var step in steps.Where(static step => step.GoalType == GoalType.GT_EVENT_POINT_TOTAL))
                step.Status = step.GoalCount <= points.Count;
    }

    public void UpdateReward(IEnumerable<PlayEventRewardRecordStruct> newRewards)
    {
        foreach (var reward in newRewards)
        {
            rewards[reward.EventDetailId] = reward;
            foreach (var step in steps)
                if (
                    step.EventDetailId == reward.EventDetailId
                    && (
                        EventType is not (PlayEventType.MARIGO or PlayEventType.PUZZLE)
                        || step.RewardMethod == RewardMethodType.INDIRECT
                    )
                )
                    step.Status = reward.Status;
        }
    }

    public void UpdateRewardReceived(int eventDetailId)
    {
        steps.Find(step => step.EventDetailId == eventDetailId)?.Status = true;
        rewards[eventDetailId] = new()
        {
            EventId = EventId,
            EventDetailId = eventDetailId,
            Status = true,
        }; // counts may come anew without it
    }

    void UpdateStatus(PlayEventStruct mission) =>
        mission.Status =
            FindRecord(mission) != null
            && mission.RewardMethod switch
            {
                RewardMethodType.INDIRECT => rewards.GetValueOrDefault(mission.EventDetailId)?.Status == true,
                RewardMethodType.DIRECT => mission.CurrentGoalCount >= mission.GoalCount,
                _ => mission.Status,
            };

    PlayEventRecordStruct? FindRecord(PlayEventStruct step) =>
        records.Find(record => record.EventDetailId == step.EventDetailId);

    bool IsWithin(DateTime end) =>
        EventId > 0 && ServerTimeHelper.GetTime() is var now && eventList.StartDate <= now && now <= end;
}

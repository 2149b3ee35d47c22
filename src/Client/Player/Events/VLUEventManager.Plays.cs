/*
 * Measures what a play changes in INGAME events. ExportPlayEventStatus() creates the results
 * before the play, and SetStatusPlayEventAfterValues() later completes the same objects in place.
 * The new records must be applied in between, or EarnedPoint stays 0.
 */
using Velmora.Data;

namespace Velmora;

// The player's progress in events before and after a play.
partial class VLUEventManager
{
    const GoalType PointGoal = GoalType.GT_EVENT_POINT_TOTAL;
    const GoalType PlayGoal = GoalType.GT_EVENT_COUNT_TOTAL;

    public PlayEventResultProcessor[]? ExportPlayEventStatus()
    {
        if (!IsOpenPlayEvent(PlayEventType.INGAME))
            return null;
        // An event past its expose date has an empty mission list, which counts as all clear, so
        // it is left out too.
        var unfinished = events
            .GetAllEvent(PlayEventType.INGAME)
            .Where(static playEvent => !playEvent.IsAllClear(GoalType.MAX_GOAL_TYPE))
            .Select(CreateResult)
            .ToArray();
        return unfinished.Length > 0 ? unfinished : null;
    }

    public void SetStatusPlayEventAfterValues(PlayEventResultProcessor[]? results)
    {
        if (!IsOpenPlayEvent(PlayEventType.INGAME))
            return;
        foreach (var result in results ?? [])
        {
            if (GetEvent(result.CurrentEventId) is not { EventType: PlayEventType.INGAME } playEvent)
                continue;
            result.AfterTotalPoint = playEvent.GetCurrentPlayEventPoint(PointGoal);
            result.AfterTotalCount = playEvent.GetCurrentPlayEventPoint(PlayGoal);
            // With goals of 100 and 300, going from 80 to 120 points makes the step for 300 the
            // next one; at 300 points there is none. The check is needed because GetNextStep()
            // returns the last step when all are completed.
            bool hasNextStep = result.AfterTotalPoint < playEvent.GetLastGoalCount(PointGoal);
            if (result.BeforeNextStep != null && result.EarnedPoint > 0 && hasNextStep)
                result.AfterNextStep = playEvent.GetNextStep(PointGoal);
        }
    }

    static PlayEventResultProcessor CreateResult(HXEvent playEvent)
    {
        int points = playEvent.GetCurrentPlayEventPoint(PointGoal);
        return new()
        {
            // With the ID 0, SetStatusPlayEventAfterValues() skips the event.
            CurrentEventId = playEvent.IsOpen ? playEvent.EventId : 0,
            BeforeTotalPoint = points,
            BeforeTotalCount = playEvent.GetCurrentPlayEventPoint(PlayGoal),
            BeforeNextStep = points < playEvent.GetLastGoalCount(PointGoal) ? playEvent.GetNextStep(PointGoal) : null,
        };
    }
}

using Velmora.Data;

namespace Velmora;

// What a play changes in the events.
partial class VLUEventManager
{
    const GoalType Points = GoalType.GT_EVENT_POINT_TOTAL;
    const GoalType Plays = GoalType.GT_EVENT_COUNT_TOTAL;

    public PlayEventResultProcessor[]? ExportPlayEventStatus()
    {
        if (!IsOpenPlayEvent(PlayEventType.INGAME))
            return null;
        var unfinished = events
            .GetAllEvent(PlayEventType.INGAME)
            .Where(static playEvent => !playEvent.IsAllClear(GoalType.MAX_GOAL_TYPE))
            .Select(Before)
            .ToArray();
        return unfinished.Length > 0 ? unfinished : null;
    }

    public void SetStatusPlayEventAfterValues(PlayEventResultProcessor[]? before)
    {
        if (!IsOpenPlayEvent(PlayEventType.INGAME))
            return;
        foreach (var result in before ?? [])
        {
            if (GetEvent(result.CurrentEventId) is not { EventType: PlayEventType.INGAME } playEvent)
                continue;
            (result.AfterTotalPoint, result.AfterTotalCount) = (
                playEvent.GetCurrentPlayEventPoint(Points),
                playEvent.GetCurrentPlayEventPoint(Plays)
            );
            if (
                result.BeforeNextStep != null
                && result.EarnedPoint > 0
                && result.AfterTotalPoint < playEvent.GetLastGoalCount(Points)
            )
                result.AfterNextStep = playEvent.GetNextStep(Points);
        }
    }

    static PlayEventResultProcessor Before(HXEvent playEvent)
    {
        int points = playEvent.GetCurrentPlayEventPoint(Points);
        return new()
        {
            CurrentEventId = playEvent.IsOpen ? playEvent.EventId : 0,
            BeforeTotalPoint = points,
            BeforeTotalCount = playEvent.GetCurrentPlayEventPoint(Plays),
            BeforeNextStep = points < playEvent.GetLastGoalCount(Points) ? playEvent.GetNextStep(Points) : null,
        };
    }
}

/*
 * Derives mission lists, claimable days and dice counts from the event's current state at each
 * read, so nothing here needs refreshing after an update. Data that has not arrived yet counts as
 * empty or zero.
 */
using Velmora.Data;

namespace Velmora;

// Implements the interface that missions use to count the player's progress.
partial class HXEvent : IMissionEvent
{
    IReadOnlyList<PlayEventStruct> IMissionEvent.Missions => [.. MissionsOfToday, .. MissionsOfEvent];
    IReadOnlyList<PlayEventRecordStruct> IMissionEvent.MissonRecordList => records;

    IReadOnlyList<int> IMissionEvent.DaysToClaim =>
        [
            .. from day in Payment?.DayList ?? []
            where CanClaim(day.Status, day.CurrentCount, day.GoalCount)
            select day.Day,
            .. from day in Attendance?.DayList ?? []
            where CanClaim(day.Status, day.CurrentCount, day.GoalCount)
            select day.Day,
        ];

    public int GetCompleteCount => Marble?.CompleteCount ?? 0;
    public int GetDiceCount => Marble?.PointCurr ?? 0;
    /// <summary>
    /// With a maximum of 10 and 3 throws today, 7 remain; a count above the maximum gives 0, not a
    /// negative number.
    /// </summary>
    public int RemainDiceCount => Math.Max(0, MaxDailyThrows - (Marble?.PointToday ?? 0));

    IEnumerable<PlayEventStruct> MissionsOfToday =>
        steps
            .Where(static step => step is { MgMissionType: MarigoMissionType.DAY, OpenMission: true })
            .OrderBy(static step => step.GoalSequence);
    IEnumerable<PlayEventStruct> MissionsOfEvent =>
        steps.Where(static step => step.MgMissionType == MarigoMissionType.BONUS);

    /// <summary>
    /// Reaching the goal is not enough: the status must also be Earned.
    /// </summary>
    static bool CanClaim(string? status, int count, int goal) => status == RewardStatus.Earned && count >= goal;
}

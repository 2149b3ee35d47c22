using Velmora.Data;

namespace Velmora;

// The event as the missions know it.
partial class HXEvent : IMissionEvent
{
    IReadOnlyList<PlayEventStruct> IMissionEvent.Missions =>
    [
        .. steps.Where(static step => step is { MgMissionType: MarigoMissionType.DAY, OpenMission: true }).OrderBy(static step => step.GoalSequence),
        .. steps.Where(static step => step.MgMissionType == MarigoMissionType.BONUS),
    ];

    IReadOnlyList<PlayEventRecordStruct> IMissionEvent.MissonRecordList => records;
    IReadOnlyList<int> IMissionEvent.DaysToClaim =>
    [
        .. from day in Payment?.DayList ?? [] where CanTake(day.Status, day.CurrentCount, day.GoalCount) select day.Day,
        .. from day in Attendance?.DayList ?? [] where CanTake(day.Status, day.CurrentCount, day.GoalCount) select day.Day,
    ];

    int IMissionEvent.GetCompleteCount => Marble?.CompleteCount ?? 0;
    int IMissionEvent.GetDiceCount => Marble?.PointCurr ?? 0;
    int IMissionEvent.RemainDiceCount => Math.Max(0, (Marble is { PointTodayMax: > 0 and var most } ? most : ThrowsOfDay) - (Marble?.PointToday ?? 0));

    static bool CanTake(string? status, int count, int goal) => status == Earned && count >= goal;
}

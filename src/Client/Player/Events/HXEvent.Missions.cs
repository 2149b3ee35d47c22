using Velmora.Data;

namespace Velmora;

// The event as the missions know it. What rewards payments, visits or throws of dice has nothing to tell them yet.
partial class HXEvent : IMissionEvent
{
    IReadOnlyList<PlayEventStruct> IMissionEvent.Missions =>
    [
        .. steps.Where(static step => step is { MgMissionType: MarigoMissionType.DAY, OpenMission: true }).OrderBy(static step => step.GoalSequence),
        .. steps.Where(static step => step.MgMissionType == MarigoMissionType.BONUS),
    ];

    IReadOnlyList<PlayEventRecordStruct> IMissionEvent.MissonRecordList => records;
    IReadOnlyList<int> IMissionEvent.DaysToClaim => [];
    int IMissionEvent.GetCompleteCount => 0;
    int IMissionEvent.GetDiceCount => 0;
    int IMissionEvent.RemainDiceCount => 0;
}

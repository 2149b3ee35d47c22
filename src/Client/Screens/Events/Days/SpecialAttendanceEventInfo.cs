namespace Velmora;

/// <summary>An event that rewards visits: a gift for each day that the player came.</summary>
public sealed partial class SpecialAttendanceEventInfo : HalvexEventBase
{
    readonly List<SpecialAttendanceEventSlot> slots = [];

    /// <summary>The numbers of the days, as they stand on the page.</summary>
    int[] dayOrder = [];

    protected override string RuleKey => "HX_EVENT_RULE_SPATTEND";

    List<EventListAttendance.DayInfo> DayList => Event.Attendance?.DayList?.FindAll(static day => day.Day > 0) ?? [];

    /// <summary>
    /// What can be taken stands first, and what was taken last. A claimed day stays in its place as long as the page is
    /// open.
    /// </summary>
    protected override void Opening() =>
        dayOrder = [
            .. DayList
                .OrderBy(static day => SpecialAttendanceEventSlot.GetSortRank(day.Status))
                .ThenBy(static day => day.Day)
                .Select(static day => day.Day),
        ];

    protected override void Refresh()
    {
        var days = DayList;
        if (days.Count != dayOrder.Length)
            Opening();
        UpdateSlots(
            GridMission,
            slots,
            dayOrder,
            () => new(OnClaimEvent),
            (slot, number) => slot.Show(days.Find(day => day.Day == number)!)
        );
    }

    protected override void Appeared() => SvMission.ResetPosition();

    void OnClaimEvent(EventListAttendance.DayInfo day) =>
        Claim(new WebRequest2().sendMailAttendanceReward(Event.EventId, day.Day), day.RewardList);
}

using Velmora.Data;

namespace Velmora;

/// <summary>The page of an event that rewards the player for each day on which they visit the game.</summary>
public sealed partial class SpecialAttendanceEventInfo : HalvexEventBase
{
    readonly List<SpecialAttendanceEventSlot> slots = [];

    /// <summary>The numbers of the days in the order in which the page lists them.</summary>
    int[] dayOrder = [];

    protected override string RuleKey => "HX_EVENT_RULE_SPATTEND";

    List<EventListAttendance.DayInfo> DayList => Event.Attendance?.DayList.FindAll(static day => day.Day > 0) ?? [];

    /// <summary>
    /// Lists the days with rewards to claim first and those with claimed rewards last. This order is kept until the
    /// page is opened again, so a day does not move when its reward is claimed.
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

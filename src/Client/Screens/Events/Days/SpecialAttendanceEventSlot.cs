using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A day of visits: what it brings, how far it is, and the button to take it.</summary>
public sealed class SpecialAttendanceEventSlot : Row
{
    const float RowWidth = 1240;
    const float RowHeight = 116;
    const float TitleWidth = 300;
    const float GiftSize = 84;
    const float ClaimWidth = 184;
    const float ClaimHeight = 76;

    readonly Shape plate = new(0, 0, null, Theme.Popups.CloseIcon);
    readonly Label AttendanceTitleLabel = new() { Width = TitleWidth, Align = TextAlign.Left };
    readonly Label ProgressLabel = Text("", Theme.Text.Tab);
    readonly GiftLine RewardSlots = new(GiftSize);
    readonly VL2ButtonDirection ClaimButton = new(
        "MISSION_CLAIM".UiLocalize(),
        Look.Go with
        {
            Locked = Look.Go.Off,
        },
        ClaimWidth,
        ClaimHeight
    );

    EventListAttendance.DayInfo? shown;

    public SpecialAttendanceEventSlot(Action<EventListAttendance.DayInfo> claimed)
    {
        this.Spread(RowWidth)
            .Sized(RowWidth, RowHeight)
            .Padded(Theme.Popups.CloseIcon, 0, 22, 0)
            .On(plate)
            .With(
                AttendanceTitleLabel,
                RewardSlots,
                Row(Theme.Gap, ProgressLabel, ClaimButton.Sounding(eSoundList.SFX_Com_Ok).Then(() => claimed(shown!)))
            );
    }

    /// <summary>What can be taken, what can't yet, and what was. An unknown state comes before all of them.</summary>
    public static int OrderOf(string? status) =>
        status switch
        {
            PaymentDays.Earned => 1,
            PaymentDays.Open => 2,
            PaymentDays.Taken => 3,
            _ => 0,
        };

    public void Show(EventListAttendance.DayInfo day)
    {
        shown = day;
        int came = Math.Min(day.CurrentCount, day.GoalCount);
        bool canClaim = day.Status == PaymentDays.Earned && came >= day.GoalCount;
        bool isTaken = day.Status == PaymentDays.Taken;
        AttendanceTitleLabel.Text = "HX_EVENT_SPATTEND_ITEM_TITLE".UiLocalize(day.Day);
        ProgressLabel.WriteMarkup($"{came} / [F6BF19]{day.GoalCount}[-]");
        RewardSlots.Show(day.RewardList);
        plate.Wear(
            isTaken ? Theme.Missions.Done
            : canClaim ? Theme.Missions.Ready
            : Theme.Missions.Open
        );
        AttendanceTitleLabel.Color = isTaken ? Theme.SoftInk : Theme.Ink;
        ClaimButton.LockedIcon = isTaken ? "check" : "lock";
        ClaimButton.Text = canClaim ? "MISSION_CLAIM".UiLocalize() : "";
        if (canClaim)
            ClaimButton.SetEnabled(true);
        else
            ClaimButton.SetLock();
    }
}

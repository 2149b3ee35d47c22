using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A day of an event that rewards visits, with its rewards, its progress and a button to claim them.</summary>
public sealed class SpecialAttendanceEventSlot : Row
{
    const float RowWidth = 1240;
    const float RowHeight = 116;
    const float RowRadius = 32;
    const float LeftPadding = 32;
    const float RightPadding = 22;
    const float TitleWidth = 440;
    const float ProgressWidth = 232;
    const float RewardSize = 84;
    const float ClaimWidth = 184;
    const float ClaimHeight = 76;

    readonly Shape background = new(0, 0, null, RowRadius);
    readonly Label AttendanceTitleLabel = new() { Width = TitleWidth, Align = TextAlign.Left };
    readonly Label ProgressLabel = Text("", Theme.FontSizes.Tab);
    readonly Bar progressBar = ProgressBar(ProgressWidth, 0);
    readonly RewardRow RewardSlots = new(RewardSize);
    readonly VL2ButtonDirection ClaimButton = new(
        "MISSION_CLAIM".UiLocalize(),
        ButtonStyles.Primary with
        {
            Locked = ButtonStyles.Primary.Disabled,
        },
        ClaimWidth,
        ClaimHeight
    );

    EventListAttendance.DayInfo? shownDay;

    public SpecialAttendanceEventSlot(Action<EventListAttendance.DayInfo> claimed)
    {
        this.Spread(RowWidth)
            .Sized(RowWidth, RowHeight)
            .Padded(LeftPadding, 0, RightPadding, 0)
            .WithBackground(background)
            .With(
                Row(0, AttendanceTitleLabel, Column(6, ProgressLabel, progressBar).Aligned(Align.End)),
                Row(
                    Theme.Gap,
                    RewardSlots,
                    ClaimButton.WithSound(eSoundList.SFX_Com_Ok).OnClick(() => claimed(shownDay!))
                )
            );
    }

    /// <summary>
    /// Returns the rank by which days are sorted: rewards to claim, then days that are not reached yet, then claimed
    /// rewards. Unknown states come first.
    /// </summary>
    public static int GetSortRank(string? status) =>
        status switch
        {
            RewardStatus.Earned => 1,
            RewardStatus.Open => 2,
            RewardStatus.Claimed => 3,
            _ => 0,
        };

    public void Show(EventListAttendance.DayInfo day)
    {
        shownDay = day;
        int visitCount = Math.Min(day.CurrentCount, day.GoalCount);
        bool canClaim = day.Status == RewardStatus.Earned && visitCount >= day.GoalCount;
        bool isClaimed = day.Status == RewardStatus.Claimed;
        AttendanceTitleLabel.Text = "HX_EVENT_SPATTEND_ITEM_TITLE".UiLocalize(day.Day);
        ProgressLabel.SetMarkup($"{visitCount} / [F6BF19]{day.GoalCount}[-]");
        progressBar.Value = day.GoalCount > 0 ? (float)visitCount / day.GoalCount : 1;
        RewardSlots.Show(day.RewardList);
        background.ApplyStyle(
            (isClaimed, canClaim) switch
            {
                (true, _) => Theme.Missions.Done,
                (_, true) => Theme.Missions.Ready,
                _ => Theme.Missions.Open,
            }
        );
        AttendanceTitleLabel.Color = isClaimed ? Theme.SecondaryTextColor : Theme.TextColor;
        ClaimButton.LockedIcon = isClaimed ? "check" : "lock";
        ClaimButton.Text = canClaim ? "MISSION_CLAIM".UiLocalize() : "";
        if (canClaim)
            ClaimButton.SetEnabled(true);
        else
            ClaimButton.SetLock();
    }
}

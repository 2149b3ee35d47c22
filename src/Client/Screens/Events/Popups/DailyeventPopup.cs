using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The calendar that rewards daily visits. Days on which the player came have a stamp; that of today is added while the
/// popup is open.
/// </summary>
[LoadingBlockDefinition(typeof(DailyeventPopupLoadingBlock))]
public sealed class DailyeventPopup : DataPopup
{
    const int DayCount = 28;
    const int ColumnCount = 7;
    const double StampDelaySeconds = 0.5;
    const double RewardDelaySeconds = 0.85;
    const float Width = 1680;
    const float Height = 960;
    const float SlotGap = 14;
    const float SheetOffset = 22;

    readonly AttendRewardSlot[] attendRewardSlot =
    [
        .. Enumerable.Range(1, DayCount).Select(static day => new AttendRewardSlot(day)),
    ];
    bool showReward;

    IUserAttendMapper Attendance => InitData!.Player.AttendManager;

    protected override void Build()
    {
        var sheet = PopupSheet(
                Width,
                Height,
                Title("EVENT_CALENDAR".UiLocalize()),
                Grid(ColumnCount, SlotGap, attendRewardSlot)
            )
            .WithPopupIcon(PopupIcon("calendar", Theme.PrimaryGradient));
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet.At(0, -SheetOffset));
    }

    protected override void OnOpen()
    {
        foreach (var slot in attendRewardSlot)
        {
            if (Attendance.GetAttendReward(slot.Day) is not { } reward)
                continue;
            slot.Show(reward);
            slot.Past = slot.Day < Attendance.AttendCount;
        }
        if (Attendance.GetAttendRewardList().Any(static reward => reward.Day > DayCount))
            Debug.LogWarning(
                $"The server has sent rewards for more than {DayCount} days. The calendar leaves out the others."
            );
        showReward = Attendance.JustTriggered;
        Attendance.ClearJustTriggered();
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        Run(GetAttendReward());
    }

    protected override void OnClose() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);

    /// <summary>
    /// Adds today's stamp and then shows the reward. The reward is already in the mailbox, so nothing is lost if the
    /// player closes the popup earlier.
    /// </summary>
    IEnumerator<object?> GetAttendReward()
    {
        yield return Wait.Seconds(StampDelaySeconds);
        int today = Attendance.AttendCount;
        if (today == 2)
            AppsflyerInstance.RetentionDay2Event();
        if (Array.Find(attendRewardSlot, slot => slot.Day == today) is not { } slot)
            yield break;
        yield return slot.Complete();
        yield return Wait.Seconds(RewardDelaySeconds);
        if (showReward && Attendance.GetAttendReward(today) is { } reward)
            NestedTrack.ShowRewards([VL2Util.MakeRewardData(reward.Type, reward.Id, reward.Value)]);
    }
}

public sealed class DailyeventPopupInitData : PopupInitData;

public sealed class DailyeventPopupLoadingBlock : PopupLoadingBlock<DailyeventPopupInitData>;

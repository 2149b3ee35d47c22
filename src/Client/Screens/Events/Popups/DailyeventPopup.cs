using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The calendar of visits. Days on which the player came are stamped; today's stamp falls before her eyes.
/// </summary>
[LoadingBlockDefinition(typeof(DailyeventPopupLoadingBlock))]
public sealed class DailyeventPopup : DataPopup
{
    const int Days = 28;
    const int PerLine = 7;
    const double StampSeconds = 0.5;
    const double GiftSeconds = 0.85;
    const float Width = 1680;
    const float Height = 960;
    const float Room = 14;
    const float Down = 22;

    readonly AttendRewardSlot[] attendRewardSlot =
    [
        .. Enumerable.Range(1, Days).Select(static day => new AttendRewardSlot(day)),
    ];
    bool showReward;

    IUserAttendMapper Visits => InitData!.Player.AttendManager;

    protected override void Build()
    {
        var sheet = PopupSheet(
                Width,
                Height,
                Title("EVENT_CALENDAR".UiLocalize()),
                Grid(PerLine, Room, attendRewardSlot)
            )
            .Topped(Disc("calendar", Theme.Go));
        CloseButton(sheet).Then(Close);
        Dress(sheet.At(0, -Down));
    }

    protected override void OnOpen()
    {
        foreach (var slot in attendRewardSlot)
        {
            if (Visits.GetAttendReward(slot.Day) is not { } gift)
                continue;
            slot.Show(gift);
            slot.Past = slot.Day < Visits.AttendCount;
        }
        if (Visits.GetAttendRewardList().Any(static gift => gift.Day > Days))
            Debug.LogWarning($"The calendar has {Days} days, and the server tells of more.");
        showReward = Visits.JustTriggered;
        Visits.ClearJustTriggered();
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        Run(GetAttendReward());
    }

    protected override void OnClose() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);

    /// <summary>Whoever closes it before has the gift in the mailbox all the same.</summary>
    IEnumerator<object?> GetAttendReward()
    {
        yield return Wait.Seconds(StampSeconds);
        int today = Visits.AttendCount;
        if (today == 2)
            AppsflyerInstance.RetentionDay2Event();
        if (Array.Find(attendRewardSlot, slot => slot.Day == today) is not { } slot)
            yield break;
        yield return slot.Complete();
        yield return Wait.Seconds(GiftSeconds);
        if (showReward && Visits.GetAttendReward(today) is { } gift)
            NestedTrack.ShowGifts([VL2Util.MakeRewardData(gift.Type, gift.Id, gift.Value)]);
    }
}

public sealed class DailyeventPopupInitData : PopupInitData;

public sealed class DailyeventPopupLoadingBlock : PopupLoadingBlock<DailyeventPopupInitData>;

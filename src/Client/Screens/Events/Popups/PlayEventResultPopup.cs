using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the event points that the player has earned by playing a song. The points count up, and the number of points
/// to the next reward counts down.
/// </summary>
[LoadingBlockDefinition(typeof(PlayEventResultPopupLoadingBlock))]
public sealed partial class PlayEventResultPopup : DataPopup
{
    PlayEventResultPopupParam Data => ((PlayEventResultPopupInitData)InitData!).Param;
    PlayEventResultProcessor Result => Data.PlayEventResultProc;

    protected override void OnOpen()
    {
        var next = Result.BeforeNextStep!;
        classLetter.Show(Data.ClearClass);
        EarnedPointLabel.SetValue(0);
        TotalPointLabel.SetValue(Result.BeforeTotalPoint);
        NeedToNextStep.SetValue(next.GoalCount - Result.BeforeTotalPoint);
        ShowReward(next);
        var remainingTime = InitData!.Player.EventManager.GetPlayEventEndDate() - ServerTimeHelper.GetTime();
        RemainEventEndDateLabel.Text = "PLAYEVENT_RESULT_PERIOD_DESC".UiLocalize(remainingTime.TimeSpanToDHMString());
        Run(CR_Sequencing(next));
    }

    /// <summary>Stops the sound of the counters, which may still be playing.</summary>
    protected override void OnClose() => VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);

    IEnumerator<object?> CR_Sequencing(PlayEventStruct next)
    {
        yield return Wait.Seconds(1);
        // Without new points, the counters would never finish.
        if (Result.EarnedPoint <= 0)
            yield break;

        bool hasCounted = false;
        bool isReached = false;
        int missing = next.GoalCount - Result.AfterTotalPoint;
        VL2AudioPlayer.PlayBGMSync(eSoundList.SFX_Star_Exp_Charge, VL2MusicChannelType.OutgameBgm2);
        EarnedPointLabel.Play(Result.EarnedPoint);
        TotalPointLabel.Play(Result.AfterTotalPoint, () => hasCounted = true);
        NeedToNextStep.SetUpdateEvent(shown =>
        {
            if (shown >= 1 || isReached)
                return;
            isReached = true;
            NeedToNextStep.SetValue(Result.AfterNextStep is { } after ? after.GoalCount - Result.AfterTotalPoint : 0);
        });
        NeedToNextStep.Play(missing);
        yield return Wait.Until(() => hasCounted);
        VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
        if (!isReached)
            yield break;

        NestedTrack.ShowRewards([GetReward(next)]);
        if (Result.AfterNextStep is { } after)
            ShowReward(after);
        else
            RewardSlot.Object.Active = false;
    }

    void ShowReward(PlayEventStruct step) => RewardSlot.Show([GetReward(step)]);

    static RewardData GetReward(PlayEventStruct step) =>
        VL2Util.MakeRewardData(step.RewardType, step.RewardId, step.RewardValue);
}

public sealed class PlayEventResultPopupInitData : PopupInitData<PlayEventResultPopupParam>;

public sealed class PlayEventResultPopupLoadingBlock
    : PopupLoadingBlock<PlayEventResultPopupParam, PlayEventResultPopupInitData>;

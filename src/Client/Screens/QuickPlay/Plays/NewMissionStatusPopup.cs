/*
 * Selects and animates the missions of one song. OnInitialize fills the slots with the records
 * from before the play, if there was one, and selects the first mission. OnOpen then starts
 * ShowProgress, which goes through the changed slots one at a time, reloads each with its current
 * record in the middle of its clip, and ends with the completion reward. OnClickSlot refreshes the
 * detail box for both clicks and animation steps.
 */
using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the missions of a song and their rewards. After a play, it first shows their previous state and then animates
/// the progress.
/// </summary>
[LoadingBlockDefinition(typeof(NewMissionStatusPopupLoadingBlock))]
public sealed partial class NewMissionStatusPopup : DataPopup
{
    const double FirstPauseSeconds = 0.3;
    const double PauseSeconds = 0.1;

    /// <summary>
    /// Goal types for which the count is shown against the goal. For others the count is hidden and
    /// the bar is either empty or full.
    /// </summary>
    static readonly string[] countedGoals = ["NOTE_COUNT", "CLEAR_COUNT", "ALL_COMBO", "ALL_PERFECT", "HIGHSCORE"];

    /// <summary>
    /// Usable only once InitData is set, which is why the click area in Created tests InitData
    /// first.
    /// </summary>
    NewMissionStatusPopupParam Param => ((NewMissionStatusPopupInitData)InitData!).Param;
    IUserQuickPlayMapper Missions => InitData!.Player.QuickPlayManager;

    public override void OnInitialize()
    {
        int missionCount = 0;
        foreach (var mission in Missions.GetQuickPlayMissionList(Param.SongId))
        {
            // The completion entry gets its own widget and takes no slot, so it does not raise
            // missionCount.
            if (mission.MissionId == AllMissionsId)
                ShowAllComplete(GetReward(mission));
            else if (missionCount < slots.Length)
            {
                slots[missionCount].Init(MakeNewMissionData(mission, usePreviousRecords: true));
                missionCount++;
            }
            else
                Debug.LogWarning($"Mission {mission.MissionId} of song {Param.SongId} has no slot and is not shown.");
        }
        // Hiding the unused slots also keeps them from being clicked, as they have no MissionData
        // for OnClickSlot to read.
        for (int i = 0; i < slots.Length; i++)
            slots[i].Object.Active = i < missionCount;
        if (missionCount > 0)
            OnClickSlot(slots[0], silent: true);
    }

    protected override void OnOpen() => Run(ShowProgress());

    protected override void OnClose() => Param.CloseAction?.Invoke();

    /// <summary>
    /// Call it only for a slot that has been through Init. Selections made by code pass silent, so
    /// that only real clicks play the button sound.
    /// </summary>
    void OnClickSlot(NewMissionStatusSlot slot, bool silent)
    {
        if (!silent)
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        foreach (var other in slots)
            other.IsSelected = other == slot;
        var data = slot.MissionData!;
        title.Text = data.Description?.Name ?? "";
        reward.Text = data.Reward.Describe();

        // Only plain digits are accepted. Text such as "1,000" or "-5" fails and leaves goal at 0.
        bool isNumber = int.TryParse(
            data.Mission.GoalCount,
            NumberStyles.None,
            CultureInfo.InvariantCulture,
            out int goal
        );
        bool isCounted = isNumber && countedGoals.Contains(data.Mission.GoalType);
        bool isComplete = data.Record?.Status == true;
        int count = data.Record?.Count ?? 0;
        if (isComplete)
            count = Math.Max(count, goal); // The mission may have been easier when it was completed.
        goalCount.Object.Active = isCounted;
        goalCount.Text = $"{count:N0} / {goal:N0}";

        // A count of 30 with a goal of 40 gives 0.75, and 50 of 40 is cut to 1. The test for a
        // positive goal avoids a division by zero.
        if (isComplete)
            progress.Value = 1;
        else
            progress.Value = isCounted && goal > 0 ? Math.Clamp((float)count / goal, 0, 1) : 0;
    }

    /// <summary>
    /// Animates the missions that have changed, one after another, and then the reward for completing all of them.
    /// </summary>
    IEnumerator<object?> ShowProgress()
    {
        yield return Wait.Seconds(FirstPauseSeconds);
        if (Param.MissionResult is not { } result)
            yield break;
        foreach (var slot in slots)
        {
            if (slot.MissionData is not { } data)
                continue;
            // The flags are read from the data that the slot held before its clip. Init later
            // stores data with the same flags, but the loop visits each slot once, so nothing
            // plays twice.
            bool hasChanged = data.IsNewClear || data.IsNewProcess;
            if (!hasChanged)
                continue;
            OnClickSlot(slot, silent: true);
            bool isDone = false;
            slot.StartProgressAnimation(
                () =>
                {
                    // Replaces the earlier record with the current one. The slot must be selected
                    // again afterwards, because the detail box does not follow its data by itself.
                    slot.Init(MakeNewMissionData(data.Mission, usePreviousRecords: false));
                    OnClickSlot(slot, silent: true);
                    VL2AudioPlayer.Play(eSoundList.SFX_Mission_Success);
                },
                () => isDone = true
            );
            // Waits until the end action of the clip has run, so that two slots never animate at
            // once.
            while (!isDone)
                yield return null;
            yield return Wait.Seconds(PauseSeconds);
        }
        if (!result.NewAllComplete || allComplete == null)
            yield break;
        // Runs after the slots have finished. Unlike them, this reward is marked as claimed only
        // at the end of its clip.
        allComplete.StartProgressAnimation(
            static () => VL2AudioPlayer.Play(eSoundList.SFX_Mission_Success),
            () => allComplete.ShowClear(true)
        );
    }

    NewMissionData MakeNewMissionData(QuickMission mission, bool usePreviousRecords)
    {
        var result = Param.MissionResult;
        // Without a play result there is no earlier state, so the current record is used even if
        // the previous one was requested.
        var record =
            usePreviousRecords && result != null
                ? result.PrevMissionStatus.GetValueOrDefault(mission.MissionId)
                : FindCurrentRecord(mission);
        return new(
            mission,
            GetReward(mission),
            record,
            IsNewClear: result?.NewComplete.Any(IsThisMission) == true,
            IsNewProcess: result?.NewProcess.Any(IsThisMission) == true,
            InitData!.Tables.QuickPlayManager.GetQuickPlayMissionDescription(mission.MasterId)
        );

        bool IsThisMission(QuickMissionId changed) => changed.MissionId == mission.MissionId;
    }

    /// <summary>
    /// If several records match the mission, the last one in the list counts.
    /// </summary>
    QuickMissionRecord? FindCurrentRecord(QuickMission mission) =>
        Missions
            .GetQuickPlayMissionRecords(Param.SongId)
            .LastOrDefault(record => record.QuickMissionId == mission.MissionId);

    /// <summary>
    /// Returns the reward of a mission. The reward for completing all missions is in a separate table.
    /// </summary>
    RewardData GetReward(QuickMission mission)
    {
        var tables = InitData!.Tables.QuickPlayManager;
        var row = tables.GetQuickPlayMissionRewardBase(mission.RewardId)?.Reward;
        // The fallback looks up the song, not the reward ID. If neither table has a row, the
        // result is an empty RewardData.
        if (row == null && mission.MissionId == AllMissionsId)
            row = tables.GetQuickPlayMissionCompleteRewardBase(mission.SongId)?.Reward;
        return row == null ? new() : VL2Util.MakeRewardData(row.RewardType, row.RewardId, row.RewardValue);
    }
}

/// <summary>A mission with everything that the popup shows about it.</summary>
sealed record NewMissionData(
    QuickMission Mission,
    RewardData Reward,
    QuickMissionRecord? Record,
    bool IsNewClear,
    bool IsNewProcess,
    QuickPlayMissionDescription? Description
);

public sealed class NewMissionStatusPopupInitData : PopupInitData<NewMissionStatusPopupParam>;

public sealed class NewMissionStatusPopupLoadingBlock
    : PopupLoadingBlock<NewMissionStatusPopupParam, NewMissionStatusPopupInitData>;

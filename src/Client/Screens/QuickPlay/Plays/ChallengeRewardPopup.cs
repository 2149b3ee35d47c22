using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the reward for beating an opponent's record, and the goal of the next challenge. It closes automatically.
/// </summary>
[LoadingBlockDefinition(typeof(ChallengeRewardPopupLoadingBlock))]
public sealed class ChallengeRewardPopup : DataPopup
{
    const double ShownSeconds = 3;
    const float RewardScale = 1.5f;

    readonly Label goal = Title("");
    readonly Label record = Message("", ContentWidth);
    readonly Label next = SmallText("");
    readonly MissionRewardSlot reward = new();

    ChallengeRewardPopupInitData Init => (ChallengeRewardPopupInitData)InitData!;

    protected override void Build()
    {
        reward.Object.Scale = new(RewardScale);
        SetContent(
            PopupCard(
                "crown",
                goal,
                record,
                new Widget()
                    .Sized(Theme.BadgeStyles.RewardSize * RewardScale, Theme.BadgeStyles.RewardSize * RewardScale)
                    .With(reward),
                next
            )
        );
        var clickArea = new Widget();
        clickArea.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        clickArea.Object.Add<Trigger>().Clicked.Add(CloseWithSkipSound);
        Object.With(clickArea);
    }

    protected override void OnOpen()
    {
        if (Init.CurrentMission is not { } mission)
        {
            Close();
            return;
        }
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
        goal.Text = GetGoalText(mission);
        next.Text =
            Init.NextMission == null
                ? "CHALLENGE_NO_NEXT".UiLocalize()
                : "CHALLENGE_NEXT".UiLocalize(GetGoalText(Init.NextMission));
        record.Text = "MISSION_REWARD_BREAKRECORD_TEXT".UiLocalize(
            Init.Rival?.TargetNickname,
            ChallengePopup.MakeGoalTypeText(mission.Goal.goalType, mission.TargetValue)
        );
        reward.OnPropertyChanged(VL2Util.MakeRewardData(Init.Reward));
        Run(CloseByItself());
    }

    /// <summary>Removes the opponent, because the next play has another one.</summary>
    protected override void OnClose() => InitData?.Player.QuestManager.RemoveCurrentSuddenMissionInfo();

    static string GetGoalText(SuddenMission mission) =>
        "MISSION_RESULT_GOAL_TEXT".UiLocalize(
            ChallengePopup.MakeGoalTypeText(mission.Goal.goalType, mission.Goal.GoalValue)
        );

    IEnumerator<object?> CloseByItself()
    {
        yield return Wait.Seconds(ShownSeconds);
        CloseWithSkipSound();
    }

    void CloseWithSkipSound()
    {
        if (IsClosing)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        Close();
    }
}

public sealed class ChallengeRewardPopupInitData : PopupInitData
{
    public GetSuddenMissionResponse? Rival { get; init; }
    public SuddenMission? CurrentMission { get; init; }

    /// <summary>The next challenge, or null if this was the last one.</summary>
    public SuddenMission? NextMission { get; init; }
    public required Reward Reward { get; init; }
}

public sealed class ChallengeRewardPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var popupParam = (ChallengeRewardPopupParam)param!;
        var missions = tableDataManager.QuestManager.SuddenMissionMapper;
        return new ChallengeRewardPopupInitData
        {
            Rival = userDataManager.QuestManager.CurrentSuddenMissionInfo,
            Reward = popupParam.Reward,
            CurrentMission = missions.GetMissionBase(popupParam.MissionId),
            NextMission = missions.GetMissionBase(popupParam.MissionId + 1),
        };
    }
}

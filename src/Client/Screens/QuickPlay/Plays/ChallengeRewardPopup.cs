using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The rival is beaten: shows the prize, and what the next one will ask for. It goes by itself.</summary>
[LoadingBlockDefinition(typeof(ChallengeRewardPopupLoadingBlock))]
public sealed class ChallengeRewardPopup : DataPopup
{
    const double ShownSeconds = 3;
    const float RewardScale = 1.5f;

    readonly Label goal = Title("");
    readonly Label record = Message("", InnerWidth);
    readonly Label next = Small("");
    readonly MissionRewardSlot reward = new();

    ChallengeRewardPopupInitData Init => (ChallengeRewardPopupInitData)InitData!;

    protected override void Build()
    {
        reward.Object.Scale = new(RewardScale);
        Dress(
            PopupCard(
                "crown",
                goal,
                record,
                new Widget().Sized(Theme.Marks.Gift * RewardScale, Theme.Marks.Gift * RewardScale).With(reward),
                next
            )
        );
        var whole = new Widget();
        whole.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        whole.Object.Add<Trigger>().Clicked.Add(CloseWithSkipSound);
        Object.With(whole);
    }

    protected override void OnOpen()
    {
        if (Init.CurrentMission is not { } mission)
        {
            Close();
            return;
        }
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
        goal.Text = GoalOf(mission);
        next.Text =
            Init.NextMission == null
                ? "CHALLENGE_NO_NEXT".UiLocalize()
                : "CHALLENGE_NEXT".UiLocalize(GoalOf(Init.NextMission));
        record.Text = "MISSION_REWARD_BREAKRECORD_TEXT".UiLocalize(
            Init.Rival?.TargetNickname,
            ChallengePopup.MakeGoalTypeText(mission.Goal.goalType, mission.TargetValue)
        );
        reward.OnPropertyChanged(VL2Util.MakeRewardData(Init.Reward));
        Run(CloseByItself());
    }

    /// <summary>The next play brings another rival.</summary>
    protected override void OnClose() => InitData?.Player.QuestManager.RemoveCurrentSuddenMissionInfo();

    static string GoalOf(SuddenMission mission) =>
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

    /// <summary>Null after the last one.</summary>
    public SuddenMission? NextMission { get; init; }
    public required Reward Reward { get; init; }
}

public sealed class ChallengeRewardPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var told = (ChallengeRewardPopupParam)param!;
        var missions = tableDataManager.QuestManager.SuddenMissionMapper;
        return new ChallengeRewardPopupInitData
        {
            Rival = userDataManager.QuestManager.CurrentSuddenMissionInfo,
            Reward = told.Reward,
            CurrentMission = missions.GetMissionBase(told.MissionId),
            NextMission = missions.GetMissionBase(told.MissionId + 1),
        };
    }
}

using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows an opponent whose record the player can beat in the next play, and the reward for it.</summary>
[LoadingBlockDefinition(typeof(ChallengePopupLoadingBlock))]
public sealed class ChallengePopup : DataPopup
{
    const float FaceSize = 220;
    const float BalloonWidth = 500;
    const float BalloonPadding = 24;

    readonly Label target = Title("");
    readonly Label mission = SmallText("");
    readonly Label message = Message("", BalloonWidth - 2 * BalloonPadding);
    readonly StarFaceTile face = new(FaceSize, Theme.Cards.LargeRadius);
    readonly MissionRewardSlot reward = new();

    ChallengePopupInitData Init => (ChallengePopupInitData)InitData!;

    /// <summary>Returns the text for a goal, or an empty string if opponents do not have goals of this type.</summary>
    public static string MakeGoalTypeText(GoalType type, int value) =>
        type switch
        {
            GoalType.GT_COMBO => "MISSION_RESULT_COMBO_TEXT".UiLocalize($"{value:N0}"),
            GoalType.GT_SCORE => "MISSION_RESULT_SCORE_TEXT".UiLocalize($"{value:N0}"),
            GoalType.GT_PERFECT => "MISSION_RESULT_JUDGE_TEXT".UiLocalize($"{value:N0}"),
            _ => "",
        };

    protected override void Build()
    {
        var balloon = new Column { Gap = Theme.ListGap }
            .Padded(BalloonPadding, BalloonPadding)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.Radius))
            .With(message);
        var window = PopupCard(
            "bell",
            target,
            mission,
            Row(Theme.Gap, face, Column(Theme.Gap, balloon, reward)),
            Button("CHALLENGE_ACCEPT".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(Close)
        );
        CloseButton(window).OnClick(Close);
        SetContent(window);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        if (Init is not { CurrentMission: { } row, Rival: { } rival })
        {
            Close();
            return;
        }
        target.Text = "MISSION_DECK_TOWIN_TEXT".UiLocalize(rival.TargetLevel, rival.TargetNickname);
        target.MaxWidth = ContentWidth;
        mission.Text = row.Description;
        message.Text = "MISSION_DECK_INFO_TEXT"
            .UiLocalize(
                rival.TargetNickname,
                MakeGoalTypeText(row.Goal.goalType, row.TargetValue),
                MakeGoalTypeText(row.Goal.goalType, row.Goal.GoalValue)
            )
            .UnescapeNewLines();
        var star = InitData!.Tables.CharacterManager.GetCharacterBase(rival.TargetCharacterId);
        face.Object.Active = star != null;
        if (star != null)
            face.Show(star);
        if (row.Reward?.Reward is { } prize)
            reward.OnPropertyChanged(VL2Util.MakeRewardData(prize.RewardType, prize.RewardId, prize.RewardValue));
    }

    protected override void OnClose() { }
}

public sealed class ChallengePopupInitData : PopupInitData
{
    public SuddenMission? CurrentMission { get; init; }
    public GetSuddenMissionResponse? Rival { get; init; }
}

public sealed class ChallengePopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new ChallengePopupInitData
        {
            CurrentMission = userDataManager.QuestManager.GetCurrentSuddenMission(),
            Rival = userDataManager.QuestManager.CurrentSuddenMissionInfo,
        };
}

using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a task of a group: the progress of each star, the reward, and a button that claims the reward or opens the
/// screen for the task.
/// </summary>
public sealed class GroupQuestItem : Row
{
    public const float RowWidth = 1232;
    public const float RowHeight = 178;
    const float TextWidth = 500;
    const float FaceSize = 64;
    const float FaceRadius = 20;
    const float ButtonWidth = 184;
    const float ButtonHeight = 76;
    const float SidePadding = 32;
    const float CornerRadius = 32;
    const string ClaimedClip = "Claimed";

    readonly Shape background = new(0, 0, SKColors.White, CornerRadius);
    readonly Label questName = new() { Size = Theme.FontSizes.Body, MaxWidth = TextWidth };
    readonly Label percent = Text("", Theme.FontSizes.Tab);
    readonly Bar progress = ProgressBar(TextWidth, 0);
    readonly Row starRow = new() { Gap = Theme.ListGap };
    readonly MissionRewardSlot rewardSlot = new();
    readonly VL2ButtonDirection claimButton = new(
        "MISSION_CLAIM".UiLocalize(),
        ButtonStyles.Primary with
        {
            Locked = ButtonStyles.Primary.Disabled,
        },
        ButtonWidth,
        ButtonHeight
    )
    {
        LockedIcon = "check",
    };
    readonly VL2ButtonDirection goButton = new(
        "COLLECTION_GO".UiLocalize(),
        ButtonStyles.Plain,
        ButtonWidth,
        ButtonHeight
    );
    readonly AnimationPlayer animations = new();

    /// <param name="claim">Called when the player wants to claim the reward.</param>
    /// <param name="openTaskScreen">Called when the player wants to open the screen for the task.</param>
    public GroupQuestItem(Action claim, Action openTaskScreen)
    {
        this.Spread(RowWidth)
            .Sized(RowWidth, RowHeight)
            .Padded(SidePadding, 0)
            .WithBackground(background)
            .With(
                Column(10, questName, Row(Theme.ListGap, progress, percent), starRow).AlignStart(),
                Row(
                    Theme.Gap,
                    rewardSlot,
                    new Stack().With(claimButton.OnClick(claim), goButton.OnClick(openTaskScreen))
                )
            );
        animations.Add(
            new Clip(ClaimedClip, 0.5)
                .Scale(this, 1, 0.96f, Ease.OutQuad, (0, 0.15))
                .Scale(this, 0.96f, 1, Ease.OutBack, (0.15, 0.5))
        );
        Object.With(animations);
    }

    /// <summary>Shows a task. The stars and their progress are only set the first time.</summary>
    /// <param name="findStar">Returns the star with a character ID, or null if there is none.</param>
    public void Show(GroupTask task, Func<int, NewCharacterBase?> findStar)
    {
        var style = task switch
        {
            { IsClaimed: true } => Theme.Missions.Done,
            { CanClaim: true } => Theme.Missions.Ready,
            _ => Theme.Missions.Open,
        };
        background.ApplyStyle(style);
        questName.Text = task.Name;
        questName.Color = style.TextColor;
        progress.Value = task.Progress;
        percent.Text = $"{task.Progress * 100:N0}%";
        claimButton.Object.Active = task.IsClaimed || task.CanClaim;
        goButton.Object.Active = !claimButton.Object.Active;
        claimButton.Text = task.IsClaimed ? "" : "MISSION_CLAIM".UiLocalize();
        if (task.IsClaimed)
            claimButton.SetLock();
        else
            claimButton.SetEnabled(true);
        if (task.Reward is { } reward)
            rewardSlot.OnPropertyChanged(
                VL2Util.MakeRewardData(reward.RewardType, reward.RewardId, reward.RewardValue)
            );
        rewardSlot.Object.Active = task.Reward != null;
        rewardSlot.SetClaimed(task.IsClaimed);

        starRow.Object.Active = !task.IsClaimed;
        if (starRow.Object.Children.Count > 0)
            return;
        foreach (var mission in task.Missions)
            if (findStar(mission.QuestBase.Goal.GoalId) is { } star)
                starRow.With(CreateStar(star, mission));
    }

    /// <summary>Plays the animation for a claimed reward. Input is locked until it ends.</summary>
    public void PlayClaimed(Action onEnded)
    {
        var inputLock = InputLock.Acquire(this);
        animations.Play(ClaimedClip).Ended += _ =>
        {
            inputLock.Dispose();
            onEnded();
        };
    }

    /// <summary>Creates the face of a star with her progress, or a check mark if she has reached the goal.</summary>
    static Row CreateStar(NewCharacterBase star, CollectionGroupQuestData mission)
    {
        var face = new StarFaceTile(FaceSize, FaceRadius);
        face.Show(star);
        face.Grade.Object.Active = false;
        Widget starProgress =
            mission.CurrentCount >= mission.GoalCount
                ? new Icon("check", Theme.Buttons.IconSize, Theme.SuccessColor)
                : SmallText($"{mission.CurrentCount}/{mission.GoalCount}");
        return Row(8, face, starProgress);
    }
}

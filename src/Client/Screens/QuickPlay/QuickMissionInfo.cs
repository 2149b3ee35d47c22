using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A mission of a song with its reward, or the reward for completing all missions. It can animate the progress.
/// </summary>
public sealed class QuickMissionInfo : Row
{
    const string CompleteClip = "ani_mission_complete_reGen1";
    const float TextWidth = 420;
    const float RewardScale = 1.35f;
    const float RewardSize = Theme.BadgeStyles.RewardSize * RewardScale;

    /// <summary>Strength of the spring that moves the progress bar.</summary>
    const float ProgressStrength = 15;

    readonly Label missionType = new()
    {
        Size = Theme.FontSizes.Body,
        Color = Theme.TextColor,
        Align = TextAlign.Left,
        Width = TextWidth,
        Overflow = Overflow.GrowVertically,
    };
    readonly Label difficulty = Text("", Theme.FontSizes.Small);
    readonly Label goalCount = SmallText("");
    readonly Bar clearRate = ProgressBar(TextWidth, 0);
    readonly Column details = new() { Gap = Theme.ListGap, Align = Align.Start };
    readonly MissionRewardSlot rewardSlot = new();
    Action? changeAction;
    Action? endAction;

    public QuickMissionInfo()
    {
        rewardSlot.Scale = RewardScale;
        var reward = new Widget().Sized(RewardSize, RewardSize).With(rewardSlot);
        Gap = Theme.Gap;
        this.With(details.With(missionType, Row(Theme.ListGap, difficulty, goalCount), clearRate), reward);
        Object
            .Add<AnimationPlayer>()
            .Add(
                new Clip(CompleteClip, 0.7)
                    .Scale(reward, 1, 1.25f, Ease.OutQuad, (0, 0.25))
                    .At(0.25, () => changeAction?.Invoke())
                    .Scale(reward, 1.25f, 1, Ease.OutBack, (0.25, 0.6))
                    .AtEnd(() => endAction?.Invoke())
            );
    }

    /// <summary>The mission, or null if this is the reward for completing all missions.</summary>
    public QuickPlayMissionBase? MissionBase { get; private set; }

    public static QuickMissionInfo CreateInstance(RewardData reward)
    {
        var info = new QuickMissionInfo();
        info.SetMissionInfo(null, status: false, rate: 0, count: 0);
        info.SetReward(reward);
        return info;
    }

    /// <param name="status">Whether the reward was claimed.</param>
    /// <param name="rate">The progress of the mission, from 0 to 1.</param>
    public void SetMissionInfo(QuickPlayMissionBase? mission, bool status, float rate, int count)
    {
        MissionBase = mission;
        details.Object.Active = mission != null;
        if (mission != null)
        {
            string name = mission.Description?.Name ?? "";
            missionType.Text = rate < 1 ? $"{name} ({count}/{mission.GoalCount})" : name;
            difficulty.Text = new StageDifficultyConverter().DoConvertTo(mission.Difficulty);
            difficulty.Color = mission.Difficulty.GetTextColor();
            goalCount.Text = $"{mission.GoalCount}";
            clearRate.Value = rate;
            // There is space for one reward, which is never Peak Points.
            foreach (var reward in mission.Rewards)
            {
                bool isVisible = reward.RewardType is not (RewardType.RT_NONE or RewardType.RT_PEAK_POINT);
                if (isVisible)
                    SetReward(VL2Util.MakeRewardData(reward.RewardType, reward.Id, reward.Value));
            }
        }
        ShowClear(status);
    }

    public void UpdateCount(int count)
    {
        if (MissionBase is not { } mission)
            return;
        float rate = mission.GoalCount > 0 ? (float)count / mission.GoalCount : 0;
        SetMissionInfo(mission, status: false, rate, count);
    }

    public void SetClear()
    {
        if (MissionBase is { } mission)
            SetMissionInfo(mission, status: true, rate: 1, mission.GoalCount);
    }

    public void SetReward(RewardData reward) => rewardSlot.OnPropertyChanged(reward);

    /// <summary>Sets whether the reward is marked as claimed.</summary>
    public void ShowClear(bool clear)
    {
        rewardSlot.SetClaimed(clear);
        if (clear)
            clearRate.Value = 1;
    }

    /// <param name="change">Called in the middle of the animation, when the new state should be shown.</param>
    public void StartProgressAnimation(Action? change, Action? end)
    {
        changeAction = change;
        endAction = end;
        Object.Get<AnimationPlayer>()!.Play(CompleteClip);
    }

    /// <summary>Moves the progress bar to a value.</summary>
    public void StartProgressAnimation(float value, Action? finished) =>
        WidgetAnimatedProgressBar.Begin(clearRate, value, ProgressStrength, finished);
}

using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The row of a mission: what to do, how far it has come, what it brings, and the buttons to claim that and to get to work.</summary>
public sealed class DailyMissionSlotView : Row
{
    public const float RowHeight = 116;
    const float ProgressWidth = 232, ClaimWidth = 184;

    static readonly QuestType[] withoutShortcut = [QuestType.Achievement, QuestType.PlayEventBonus, QuestType.AdventureMission];

    readonly Label title = Text("", Theme.Text.Body), info = Small(""), count = Text("", Theme.Text.Tab);
    readonly Bar progress = Progress(ProgressWidth, 0);
    readonly MissionRewardSlot[] rewards = [new(), new()];
    readonly Row rewardTable;
    readonly Column progressTable;
    readonly Shape plate = new(0, 0, SKColors.White, Theme.Cards.Radius);

    public DailyMissionSlotView(float width)
    {
        this.Spread(width).Sized(width, RowHeight).Padded(Theme.Cards.Padding, 0).On(plate).With(
            Column(4, title, info).AlignStart(),
            Row(Theme.Cards.Gap, progressTable = Column(8, count, progress).Aligned(Align.End), rewardTable = Row(12, rewards), ClaimButton, Shortcut));
    }

    public VL2ButtonDirection ClaimButton { get; } = Button("MISSION_CLAIM".UiLocalize(), Look.Go, ClaimWidth);
    public VL2ButtonDirection Shortcut { get; } = QuietButton("next");

    public void UpdateUI(QuestDataBase mission)
    {
        (title.Text, info.Text, count.Text, progress.Value) = (mission.Name, mission.Contents, $"{mission.CurrentCount:N0} / {mission.GoalCount:N0}", mission.Rate);
        for (int i = 0; i < rewards.Length; i++)
        {
            rewards[i].Object.Active = i < mission.RewardDatas.Count;
            if (i < mission.RewardDatas.Count) rewards[i].OnPropertyChanged(mission.RewardDatas[i]);
        }
        rewardTable.Object.Active = !mission.Status;
        progressTable.Object.Active = !mission.Status && mission.Rate < 1;
        if (mission.Status) ClaimButton.SetLock();
        else ClaimButton.SetEnabled(mission.Rate >= 1);
        Shortcut.SetEnabled(mission.GoalType != GoalType.GT_DAILY_MISSION && !withoutShortcut.Contains(mission.QuestType));
    }
}

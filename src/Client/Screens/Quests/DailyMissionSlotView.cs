using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The row of a mission: what to do, how far it has come, what it brings, and the buttons to claim that and to get to work.</summary>
public sealed class DailyMissionSlotView : Row
{
    public const float RowWidth = 1232, RowHeight = 116;
    const float TextWidth = 440, ProgressWidth = 232, ClaimWidth = 184, ClaimHeight = 76, GiftSize = 84, WaySize = 60, WayIcon = 28;
    const int Rewards = 2;

    static readonly QuestType[] withoutShortcut = [QuestType.Achievement, QuestType.PlayEventBonus, QuestType.AdventureMission];

    readonly Label title = new() { Size = Theme.Text.Body, MaxWidth = TextWidth }, info = new() { Size = Theme.Text.Small, Color = Theme.SoftInk, MaxWidth = TextWidth };
    readonly Label count = Text("", Theme.Text.Tab), goal = Text("", Theme.Text.Tab, Theme.SoftInk);
    readonly Bar progress = Progress(ProgressWidth, 0);
    readonly MissionRewardSlot[] rewards = [.. Enumerable.Range(0, Rewards).Select(static _ => new MissionRewardSlot())];
    readonly Widget[] places;
    readonly Row rewardTable;
    readonly Column progressTable;
    readonly Shape plate = new(0, 0, SKColors.White, Theme.Popups.CloseIcon);

    public DailyMissionSlotView()
    {
        places = [.. rewards.Select(static reward => new Widget().Sized(GiftSize, GiftSize).With(reward))];
        foreach (var reward in rewards) reward.Object.Scale = new(GiftSize / Theme.Marks.Gift);
        this.Spread(RowWidth).Sized(RowWidth, RowHeight).Padded(Theme.Popups.CloseIcon, 0, 22, 0).On(plate).With(
            Row(0, new Column { Width = TextWidth, Gap = 4 }.AlignStart().With(title, info), progressTable = Column(6, Row(8, count, goal), progress).Aligned(Align.End)),
            Row(Theme.Gap, rewardTable = Row(12, places), Row(16, ClaimButton, Shortcut)));
    }

    public VL2ButtonDirection ClaimButton { get; } = new("MISSION_CLAIM".UiLocalize(), Look.Go with { Locked = Look.Go.Off }, ClaimWidth, ClaimHeight) { LockedIcon = "check" };
    public VL2ButtonDirection Shortcut { get; } = new("", Look.Quiet with { Up = Look.Quiet.Up with { Ink = Theme.Missions.Arrow } }, WaySize, WaySize, "next", WayIcon);

    public void UpdateUI(QuestDataBase mission)
    {
        bool isEvent = mission.QuestType == QuestType.MarigoMission, isDone = mission.Rate >= 1, isOpen = !mission.Status && !isDone;
        Write(mission, isEvent);
        ShowRewards(mission);
        rewardTable.Object.Active = !mission.Status;
        progressTable.Object.Active = isEvent || isOpen;
        ClaimButton.Text = mission.Status ? "" : "MISSION_CLAIM".UiLocalize();
        if (mission.Status) ClaimButton.SetLock();
        else ClaimButton.SetEnabled(isEvent || isDone); // an event tells by itself what is missing
        Shortcut.Object.Active = !isEvent || isOpen && ShortcutSupporter.HaveShortcut(mission.GoalType);
        Shortcut.SetEnabled(mission.GoalType != GoalType.GT_DAILY_MISSION && !withoutShortcut.Contains(mission.QuestType));

        var face = mission.Status ? Theme.Missions.Done : isDone ? Theme.Missions.Ready : Theme.Missions.Open;
        plate.Wear(face);
        title.Color = face.Ink;
    }

    /// <summary>A mission of an event has one line, with its count.</summary>
    void Write(QuestDataBase mission, bool isEvent)
    {
        int reached = Math.Min(mission.CurrentCount, mission.GoalCount);
        title.Text = isEvent ? $"{mission.Contents} ({reached:N0}/{mission.GoalCount:N0})" : mission.Name;
        info.Text = mission.Contents;
        info.Object.Active = !isEvent;
        (count.Text, goal.Text, progress.Value) = ($"{mission.CurrentCount:N0}", $"/ {mission.GoalCount:N0}", mission.Rate);
    }

    void ShowRewards(QuestDataBase mission)
    {
        for (int i = 0; i < Rewards; i++)
        {
            bool isThere = i < mission.RewardDatas.Count && mission.RewardDatas[i].RewardType != RewardType.RT_NONE;
            places[i].Object.Active = rewards[i].Object.Active = isThere;
            if (isThere) rewards[i].OnPropertyChanged(mission.RewardDatas[i]);
        }
    }
}

using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The row of a mission: what to do, how far it has come, what it brings, and the buttons to claim that and to get to
/// work.
/// </summary>
public sealed class DailyMissionSlotView : Row
{
    public const float RowWidth = 1232;
    public const float RowHeight = 116;
    public const float NarrowWidth = 404;
    public const float NarrowHeight = 150;
    const float TextWidth = 440;
    const float ProgressWidth = 232;
    const float ClaimWidth = 184;
    const float ClaimHeight = 76;
    const float GiftSize = 84;
    const float WaySize = 60;
    const float WayIcon = 28;
    const float SmallGift = 60;
    const float SmallClaim = 124;
    const float SmallButton = 56;
    const float SmallProgress = 120;
    const float SmallPadding = 18;

    static readonly QuestType[] withoutShortcut =
    [
        QuestType.Achievement,
        QuestType.PlayEventBonus,
        QuestType.AdventureMission,
    ];

    readonly bool isNarrow;
    readonly Label title = new()
    {
        Size = Theme.Text.Body,
        Align = TextAlign.Left,
        MaxWidth = TextWidth,
    };
    readonly Label info = new()
    {
        Size = Theme.Text.Small,
        Color = Theme.SoftInk,
        MaxWidth = TextWidth,
    };
    readonly Label count = Text("", Theme.Text.Tab);
    readonly Label goal = Text("", Theme.Text.Tab, Theme.SoftInk);
    readonly Bar progress;
    readonly GiftLine rewardTable;
    readonly Column progressTable;
    readonly Shape plate = new(0, 0, SKColors.White, Theme.Popups.CloseIcon);

    /// <param name="isNarrow">Its parts stand in two lines.</param>
    public DailyMissionSlotView(bool isNarrow = false)
    {
        this.isNarrow = isNarrow;
        progress = Progress(isNarrow ? SmallProgress : ProgressWidth, 0);
        rewardTable = new(isNarrow ? SmallGift : GiftSize);
        progressTable = Column(6, Row(8, count, goal), progress).Aligned(Align.End);
        ClaimButton = new(
            "MISSION_CLAIM".UiLocalize(),
            Look.Go with
            {
                Locked = Look.Go.Off,
            },
            isNarrow ? SmallClaim : ClaimWidth,
            isNarrow ? SmallButton : ClaimHeight
        )
        {
            LockedIcon = "check",
        };
        this.On(plate);
        if (isNarrow)
        {
            title.MaxWidth = NarrowWidth - 2 * SmallPadding;
            title.Size = Theme.Text.Small;
            this.Sized(NarrowWidth, NarrowHeight)
                .With(
                    Column(
                            10,
                            title,
                            Row(10, rewardTable, progressTable, ClaimButton, Shortcut)
                                .Spread(NarrowWidth - 2 * SmallPadding)
                        )
                        .AlignStart()
                );
            return;
        }
        this.Spread(RowWidth)
            .Sized(RowWidth, RowHeight)
            .Padded(Theme.Popups.CloseIcon, 0, 22, 0)
            .With(
                Row(
                    0,
                    new Column { Width = TextWidth, Gap = 4 }
                        .AlignStart()
                        .With(title, info),
                    progressTable
                ),
                Row(Theme.Gap, rewardTable, Row(16, ClaimButton, new Widget().Sized(WaySize, WaySize).With(Shortcut)))
            ); // without a way there, the others keep their columns
    }

    public VL2ButtonDirection ClaimButton { get; }
    public VL2ButtonDirection Shortcut { get; } =
        new(
            "",
            Look.Quiet with
            {
                Up = Look.Quiet.Up with { Ink = Theme.Missions.Arrow },
            },
            WaySize,
            WaySize,
            "next",
            WayIcon
        );

    public void UpdateUI(QuestDataBase mission)
    {
        bool isEvent = mission.QuestType == QuestType.MarigoMission;
        bool isDone = mission.Rate >= 1;
        bool isOpen = !mission.Status && !isDone;
        Write(mission, isEvent);
        rewardTable.Show(mission.RewardDatas.Take(2));
        rewardTable.Object.Active = !mission.Status;
        progressTable.Object.Active = isOpen || isEvent && !isNarrow;
        ClaimButton.Object.Active = !isOpen || !isNarrow;
        ClaimButton.Text = mission.Status ? "" : "MISSION_CLAIM".UiLocalize();
        if (mission.Status)
            ClaimButton.SetLock();
        else
            ClaimButton.SetEnabled(isDone);
        Shortcut.Object.Active = !isEvent || isOpen && ShortcutSupporter.HaveShortcut(mission.GoalType);
        Shortcut.SetEnabled(
            mission.GoalType != GoalType.GT_DAILY_MISSION && !withoutShortcut.Contains(mission.QuestType)
        );

        var face =
            mission.Status ? Theme.Missions.Done
            : isDone ? Theme.Missions.Ready
            : Theme.Missions.Open;
        plate.Wear(face);
        title.Color = face.Ink;
    }

    /// <summary>A mission of an event has one line, with its count.</summary>
    void Write(QuestDataBase mission, bool isEvent)
    {
        int reached = Math.Min(mission.CurrentCount, mission.GoalCount);
        (title.Overflow, title.Width) =
            isEvent && !isNarrow ? (Overflow.GrowDown, TextWidth - Theme.Gap) : (Overflow.Shrink, 0);
        title.Text = isEvent ? $"{mission.Contents} ({reached:N0}/{mission.GoalCount:N0})" : mission.Name;
        info.Text = mission.Contents;
        info.Object.Active = info.Text != mission.Name;
        (count.Text, goal.Text, progress.Value) = (
            $"{mission.CurrentCount:N0}",
            $"/ {mission.GoalCount:N0}",
            mission.Rate
        );
    }
}

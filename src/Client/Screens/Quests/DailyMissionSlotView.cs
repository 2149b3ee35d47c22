/*
 * Builds the row once, in a wide or a narrow arrangement fixed by the constructor, and fills it
 * through UpdateUI, which can be called again for another mission. UpdateUI sorts a mission into
 * claimed, done or open and derives from that which parts are visible, how the claim button
 * behaves and which colors apply. Missions of the type MarigoMission have their own rules for
 * texts, progress and shortcut. The row attaches no click handlers; its owner can do so through
 * ClaimButton and Shortcut.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a mission as a row: its description, progress and rewards, and the buttons for claiming the rewards and for
/// opening the scene where the player can work on it.
/// </summary>
public sealed class DailyMissionSlotView : Row
{
    public const float RowWidth = 1232;
    public const float RowHeight = 116;
    public const float NarrowWidth = 494;
    public const float NarrowHeight = 150;
    const float TextWidth = 440;
    const float ProgressWidth = 232;
    const float ClaimWidth = 184;
    const float ClaimHeight = 76;
    const float RewardSize = 84;
    const int MaxRewards = 2;
    const float ShortcutSize = 60;
    const float ShortcutIconSize = 28;
    const float NarrowRewardSize = 72;
    const float NarrowClaimWidth = 170;
    const float NarrowClaimHeight = 64;
    const float NarrowProgressWidth = 210;
    const float NarrowPadding = 18;
    const float PaddingLeft = 32;
    const float PaddingRight = 22;
    const float Radius = 32;

    /// <summary>
    /// Missions of these types get neither a shortcut nor the space reserved for it.
    /// </summary>
    static readonly QuestType[] withoutShortcut =
    [
        QuestType.Achievement,
        QuestType.PlayEventBonus,
        QuestType.AdventureMission,
    ];

    readonly bool isNarrow;
    readonly Label title = new()
    {
        Size = Theme.FontSizes.Body,
        Align = TextAlign.Left,
        MaxWidth = TextWidth,
    };
    readonly Label info = new()
    {
        Size = Theme.FontSizes.Small,
        Color = Theme.SecondaryTextColor,
        MaxWidth = TextWidth,
    };
    readonly Label countLabel = Text("", Theme.FontSizes.Tab);
    readonly Label goalLabel = Text("", Theme.FontSizes.Tab, Theme.SecondaryTextColor);
    readonly Row counts;
    readonly Bar progressBar;
    readonly RewardRow rewardTable;
    readonly Column progressTable;
    readonly Shape background = new(0, 0, SKColors.White, Radius);

    /// <summary>
    /// Contains the shortcut. Keeps its width when the shortcut is hidden, so that the columns of all missions in a
    /// list stay aligned.
    /// </summary>
    readonly Widget shortcutSpace = new Widget().Sized(ShortcutSize, ShortcutSize);

    /// <param name="isNarrow">Whether to arrange the parts in two lines of <see cref="NarrowWidth"/>.</param>
    public DailyMissionSlotView(bool isNarrow = false)
    {
        this.isNarrow = isNarrow;
        progressBar = ProgressBar(isNarrow ? NarrowProgressWidth : ProgressWidth, 0);
        rewardTable = new(isNarrow ? NarrowRewardSize : RewardSize);
        counts = Row(8, countLabel, goalLabel);
        progressTable = Column(6, counts, progressBar).Aligned(Align.End);
        // Locked stands for claimed here and looks like a disabled button. UpdateUI then empties
        // the text, so just the check icon remains.
        ClaimButton = new(
            "MISSION_CLAIM".UiLocalize(),
            ButtonStyles.Primary with
            {
                Locked = ButtonStyles.Primary.Disabled,
            },
            isNarrow ? NarrowClaimWidth : ClaimWidth,
            isNarrow ? NarrowClaimHeight : ClaimHeight
        )
        {
            LockedIcon = "check",
        };
        this.WithBackground(background);
        if (isNarrow)
            ArrangeNarrow();
        else
            ArrangeWide();
    }

    public VL2ButtonDirection ClaimButton { get; }
    public VL2ButtonDirection Shortcut { get; } =
        new(
            "",
            ButtonStyles.Subtle with
            {
                Normal = ButtonStyles.Subtle.Normal with { TextColor = Theme.Missions.ArrowColor },
            },
            ShortcutSize,
            ShortcutSize,
            "next",
            ShortcutIconSize
        );

    /// <summary>
    /// Leaves out info and shortcutSpace, so what UpdateUI sets on them isn't seen in this
    /// arrangement.
    /// </summary>
    void ArrangeNarrow()
    {
        const float width = NarrowWidth - 2 * NarrowPadding;
        title.MaxWidth = width;
        title.Size = Theme.FontSizes.Tab;
        // UpdateUI never shows the progress and the claim button together here. With the shortcut,
        // they would take 210 + 170 + 60 and two gaps of 10, or 460 of the 458 available, before
        // any reward.
        var secondLine = Row(10, rewardTable, progressTable, ClaimButton, Shortcut).Spread(width);
        this.Sized(NarrowWidth, NarrowHeight).With(Column(10, title, secondLine).AlignStart());
    }

    void ArrangeWide()
    {
        // The fixed width makes the progress start at the same place in each row, however long the
        // texts are.
        var texts = new Column { Width = TextWidth, Gap = 4 }
            .AlignStart()
            .With(title, info);
        shortcutSpace.With(Shortcut);
        this.Spread(RowWidth)
            .Sized(RowWidth, RowHeight)
            .Padded(PaddingLeft, 0, PaddingRight, 0)
            .With(Row(0, texts, progressTable), Row(Theme.Gap, rewardTable, Row(16, ClaimButton, shortcutSpace)));
    }

    public void UpdateUI(QuestDataBase mission)
    {
        bool isEvent = mission.QuestType == QuestType.MarigoMission;
        bool isClaimed = mission.Status;
        bool isDone = mission.Rate >= 1;
        // Claimed wins over done, and a mission is open if it is neither.
        bool isOpen = !isClaimed && !isDone;
        ShowTexts(mission, isEvent);
        rewardTable.Show(mission.RewardDatas.Take(MaxRewards));
        rewardTable.Object.Active = !isClaimed;
        // Missions of events keep their bar in the wide row even when done or claimed; others show
        // it just while they are open.
        progressTable.Object.Active = isOpen || (isEvent && !isNarrow);
        // The wide row keeps the button in each state: disabled while open, enabled when done,
        // locked when claimed. The narrow row gives its place to the progress while the mission is
        // open.
        ClaimButton.Object.Active = !isOpen || !isNarrow;
        ClaimButton.Text = isClaimed ? "" : "MISSION_CLAIM".UiLocalize();
        if (isClaimed)
            ClaimButton.SetLock();
        else
            ClaimButton.SetEnabled(isDone);
        // Events offer a shortcut just while the mission is open and its goal has one. For other
        // missions, the goal and the quest type decide, not the progress.
        bool hasShortcut = isEvent
            ? isOpen && ShortcutSupporter.HaveShortcut(mission.GoalType)
            : mission.GoalType != GoalType.GT_DAILY_MISSION && !withoutShortcut.Contains(mission.QuestType);
        Shortcut.Object.Active = hasShortcut;
        Shortcut.SetEnabled(hasShortcut);
        // Depends on the type alone. A DailyMission with the goal GT_DAILY_MISSION has no shortcut
        // but keeps the 60 units, so its claim button lines up with the others.
        shortcutSpace.Object.Active = !withoutShortcut.Contains(mission.QuestType);
        var style = GetStyle(isClaimed, isDone);
        background.ApplyStyle(style);
        title.Color = style.TextColor;
    }

    static SurfaceStyle GetStyle(bool isClaimed, bool isDone)
    {
        // Comes first, since a claimed mission that also counts as done would otherwise look ready
        // to claim.
        if (isClaimed)
            return Theme.Missions.Done;
        return isDone ? Theme.Missions.Ready : Theme.Missions.Open;
    }

    /// <summary>
    /// Sets the texts and the progress. Missions of events show their counts behind the description instead of above
    /// the bar.
    /// </summary>
    void ShowTexts(QuestDataBase mission, bool isEvent)
    {
        // Caps the count in the title of an event: 12 of 10 reads 10/10.
        int reached = Math.Min(mission.CurrentCount, mission.GoalCount);
        bool mayGrow = isEvent && !isNarrow;
        // Long descriptions of events wrap in the wide row, where the title has a fixed width;
        // other titles shrink instead. Both values are set on each call, because the row may have
        // shown another kind of mission before.
        title.Overflow = mayGrow ? Overflow.GrowVertically : Overflow.Shrink;
        title.Width = mayGrow ? TextWidth - Theme.Gap : 0;
        title.Text = isEvent ? $"{mission.Contents} ({reached:N0}/{mission.GoalCount:N0})" : mission.Name;
        info.Text = mission.Contents;
        // Hides the second line where it would only repeat the name.
        info.Object.Active = info.Text != mission.Name;
        countLabel.Text = $"{mission.CurrentCount:N0}";
        goalLabel.Text = $"/ {mission.GoalCount:N0}";
        counts.Object.Active = !isEvent;
        progressBar.Value = mission.Rate;
    }
}

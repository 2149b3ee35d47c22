/*
 * Lays out the group popup, with the group's name, stars and story in a sidebar and its tasks
 * beside it, and fills it with the player's progress. Build arranges the widgets while they are
 * still empty; OnOpen then calls ShowGroup, which adds the faces and task rows and ends with
 * ShowTasks. After a claim only ShowTasks runs again and updates the existing rows. The rows in
 * taskItems and the tasks in Progress are matched by position, so both must keep the same order.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class CharacterCollectionGroupDetailPopup
{
    /// <summary>
    /// The tasks start at SidebarWidth + 40 = 408 and are GroupQuestItem.RowWidth = 1232 wide, so
    /// they end at 1640 and leave 40 free on the right as well.
    /// </summary>
    const float Width = 1680;
    const float Height = 960;
    const float SidebarWidth = 368;
    const float SidebarPadding = 36;
    /// <summary>
    /// Two faces take 276 of the 296 that the padding leaves in the sidebar (368 - 2 * 36), so 20
    /// remain for the gap between them.
    /// </summary>
    const float FaceSize = 138;
    const float FaceRadius = 36;
    const float RowsTop = 120;
    const float FinalTaskHeight = 130;
    const float MissingStarAlpha = 0.5f;

    static readonly Gradient sidebarGradient = new(
        180,
        (0, Theme.Rgb(0x8c6bf5)),
        (0.6f, Theme.Violet),
        (1, Theme.Rgb(0x3d2aa3))
    );

    readonly Label groupName = new()
    {
        Size = Theme.FontSizes.Title,
        Color = SKColors.White,
        Width = SidebarWidth - 2 * SidebarPadding,
        Overflow = Overflow.GrowVertically,
        Align = TextAlign.Left,
    };
    readonly Label groupStory = Message("", SidebarWidth - 2 * SidebarPadding, SKColors.White);
    readonly Grid faces = Grid(2, Theme.ListGap);
    readonly Column rows = Column(Theme.ListGap);
    readonly MissionRewardSlot finalRewardSlot = new();
    readonly Label finalTaskName = Text("", Theme.FontSizes.Message, Theme.Stars.BrownTextColor);
    readonly Row finalTaskRow = new();
    readonly Icon finalTaskCheck = new("check", 48, Theme.Stars.BrownTextColor);
    readonly List<GroupQuestItem> taskItems = [];

    protected override void Build()
    {
        groupStory.Align = TextAlign.Left;
        groupStory.Size = Theme.FontSizes.Tab;
        var sheet = new Shape(Width, Height, Theme.Missions.SheetColor, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }.With(
            new Shape(SidebarWidth, Height, sidebarGradient, Theme.Popups.SheetRadius)
            {
                RoundedCorners = Corners.TopLeft | Corners.BottomLeft,
            }
                .With(
                    Column(Theme.Gap, groupName, faces, groupStory)
                        .AlignStart()
                        .AnchoredInParent(left: SidebarPadding, top: SidebarPadding)
                )
                .AnchoredInParent(left: 0),
            Column(
                    Theme.Gap,
                    rows,
                    finalTaskRow
                        .Spread(GroupQuestItem.RowWidth)
                        .Sized(GroupQuestItem.RowWidth, FinalTaskHeight)
                        .Padded(32, 0)
                        .WithBackground(new(0, 0, Theme.Stars.GoldFrame, 32) { Shadows = Theme.Stars.Leader })
                        .With(
                            Row(Theme.Gap, new Icon("crown", 56, Theme.Stars.BrownTextColor), finalTaskName),
                            Row(Theme.Gap, finalTaskCheck, finalRewardSlot)
                        )
                )
                .AnchoredInParent(left: SidebarWidth + 40, top: RowsTop)
        );
        CloseButton(sheet).WithSound(eSoundList.SFX_Com_Btn_Back).OnClick(Close);
        SetContent(sheet);
    }

    /// <summary>
    /// Adds faces and rows without removing earlier ones, so it is meant to run once per popup
    /// instance. Later changes go through ShowTasks.
    /// </summary>
    void ShowGroup()
    {
        groupName.Text = Group.LocalizedGroupName;
        groupStory.Text = Group.LocalizedGroupDesc;
        // Not a snapshot: HasCollected, Tasks and FinalTask ask the player's managers again on
        // each read.
        var progress = Progress;
        foreach (var star in Group.CharacterBaseList)
        {
            var face = new StarFaceTile(FaceSize, FaceRadius)
            {
                Alpha = progress.HasCollected(star) ? 1 : MissingStarAlpha,
            };
            face.Show(star);
            faces.With(face.OnClick(() => OnClickCharacter(star)));
        }
        // The handlers keep only the task's number and look the task up when clicked. A GroupTask
        // captured here would keep the IsClaimed value from the time of opening.
        foreach (int number in progress.Tasks.Select(static task => task.Number))
        {
            GroupQuestItem row = null!; // Declared first, because its own handler uses it.
            row = new(() => Claim(GetTask(number), row), () => OpenTaskScreen(GetTask(number)));
            taskItems.Add(row);
            rows.With(row);
        }
        // The gold row is shown only if the group has a GT_CHARACTER_COLLECT_CLEAR mission.
        finalTaskRow.Object.Active = progress.FinalTask != null;
        if (progress.FinalTask is { } finalTask)
        {
            finalTaskName.Text = finalTask.Name;
            if (finalTask.Reward is { } reward)
                finalRewardSlot.OnPropertyChanged(
                    VL2Util.MakeRewardData(reward.RewardType, reward.RewardId, reward.RewardValue)
                );
        }
        ShowTasks();
    }

    /// <summary>
    /// Runs on opening and after each successful claim. Zip pairs the first row with the first task
    /// and so on, and stops at the shorter list.
    /// </summary>
    void ShowTasks()
    {
        var progress = Progress;
        foreach (var (row, task) in taskItems.Zip(progress.Tasks))
            row.Show(task, InitData!.Tables.CharacterManager.GetCharacterBase);
        // Also hidden if the group has no final task, because IsComplete is false then.
        finalTaskCheck.Object.Active = progress.IsComplete;
    }

    /// <summary>
    /// Throws if no task has the number, so a task that had a row must stay in Progress.Tasks while
    /// the popup is open.
    /// </summary>
    GroupTask GetTask(int number) => Progress.Tasks.First(task => task.Number == number);
}

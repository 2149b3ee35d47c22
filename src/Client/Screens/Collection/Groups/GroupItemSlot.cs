using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows a group in the list: its stars, and the player's progress in its tasks.</summary>
public sealed class GroupItemSlot : SceneHostReuseSlot<GroupItemData, GroupItemSlot>
{
    public const float Height = 252;
    const float Padding = 34;
    const float FaceSize = 88;
    const float FaceRadius = 26;
    const float BarWidth = 384;
    const float MissingStarAlpha = 0.5f;
    const float RewardIconSize = 26;
    const int MaxFaces = 4;
    const int MaxTasks = 3;

    readonly Label name = Text("", 38);
    readonly StarFaceTile[] faces =
    [
        .. Enumerable.Range(0, MaxFaces).Select(static _ => new StarFaceTile(FaceSize, FaceRadius)),
    ];
    readonly TaskRow[] taskRows = [.. Enumerable.Range(0, MaxTasks).Select(static _ => CreateTaskRow())];
    readonly IconLabel allDone = Chip("crown", "COLLECTION_ALL_DONE".UiLocalize(), Theme.Gold);

    public static GroupItemSlot Create(float width, Action<GroupItemData> clicked)
    {
        var slot = new GroupItemSlot();
        slot.SetClickAction(
            (_, data) =>
            {
                if (data != null)
                    clicked(data);
            }
        );
        slot.Object.With(
            new Shape(width, Height, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] }
                .OnClick(slot.OnClick)
                .With(
                    Column(Theme.Gap, slot.name, Row(Theme.ListGap, slot.faces))
                        .AlignStart()
                        .AnchoredInParent(left: Padding, top: Padding),
                    Column(18, [.. slot.taskRows.Select(static row => row.Root)])
                        .AlignStart()
                        .AnchoredInParent(right: Padding, top: Padding + 4),
                    slot.allDone.AnchoredInParent(right: Padding, top: Padding + 4)
                )
        );
        return slot;
    }

    public override void OnSetData(GroupItemData? data)
    {
        if (data == null)
            return;
        name.Text = data.Group.LocalizedGroupName;
        for (int i = 0; i < faces.Length; i++)
        {
            var star = data.Group.CharacterBaseList.ElementAtOrDefault(i);
            faces[i].Object.Active = star != null;
            if (star == null)
                continue;
            faces[i].Show(star);
            faces[i].Alpha = data.HasCollected(star) ? 1 : MissingStarAlpha;
        }
        var groupTasks = data.Tasks;
        bool isDone = groupTasks.All(static task => task.IsClaimed);
        allDone.Object.Active = isDone;
        for (int i = 0; i < taskRows.Length; i++)
        {
            var row = taskRows[i];
            row.Root.Object.Active = i < groupTasks.Count && !isDone;
            if (i >= groupTasks.Count)
                continue;
            var task = groupTasks[i];
            row.Name.Text = task.Name;
            row.Progress.Value = task.Progress;
            row.Percent.Text = $"{task.Progress * 100:N0}%";
            row.RewardIcon.Object.Active = !task.IsClaimed;
        }
    }

    static TaskRow CreateTaskRow()
    {
        var taskName = SmallText("");
        taskName.MaxWidth = BarWidth - 100;
        var percent = SmallText("", Theme.TextColor);
        var progress = ProgressBar(BarWidth, 0);
        var rewardIcon = new Icon("gift", RewardIconSize, Theme.Gold);
        var root = Column(6, Row(0, taskName, Row(8, rewardIcon, percent)).Spread(BarWidth), progress);
        return new(root, taskName, progress, percent, rewardIcon);
    }

    /// <summary>The widgets that show one task of a group.</summary>
    sealed record TaskRow(Widget Root, Label Name, Bar Progress, Label Percent, Icon RewardIcon);
}

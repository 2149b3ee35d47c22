/*
 * Draws one group as a card in a list whose slots are reused for different groups. Create builds
 * the widgets once for a given width, with a fixed number of faces and task rows, and OnSetData
 * fills them for each group the slot receives. Because a slot still carries the look of its
 * previous group, OnSetData sets the visibility of each face, row and badge again. A click hands
 * the slot's current data to the callback given to Create.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows a group in the list: its stars, and the player's progress in its tasks.</summary>
public sealed class GroupItemSlot : SceneHostReuseSlot<GroupItemData, GroupItemSlot>
{
    public const float Height = 776;
    const float Padding = 44;
    const float FaceSize = 180;
    const float FaceRadius = 44;
    const float TaskHeight = 112;
    const float TaskIconSize = 56;
    const float PercentWidth = 80;
    const float MissingStarAlpha = 0.5f;
    /// <summary>
    /// Stars after the fourth are not shown. The faces take 4 * 180 = 720 of the inner width, and
    /// Spread distributes the rest.
    /// </summary>
    const int MaxFaces = 4;
    const int MaxTasks = 3;

    readonly Label name = Title("");
    readonly Label story;
    readonly StarFaceTile[] faces =
    [
        .. Enumerable.Range(0, MaxFaces).Select(static _ => new StarFaceTile(FaceSize, FaceRadius)),
    ];
    readonly TaskRow[] tasks;
    readonly IconLabel allDone = Chip("crown", "COLLECTION_ALL_DONE".UiLocalize(), Theme.Gold);

    /// <summary>
    /// Takes the width inside the card's padding, not the card's own. The story and the rows are
    /// created here because they depend on it.
    /// </summary>
    GroupItemSlot(float width)
    {
        story = SmallText("");
        story.MaxWidth = width;
        tasks = [.. Enumerable.Range(0, MaxTasks).Select(_ => new TaskRow(width))];
    }

    public static GroupItemSlot Create(float width, Action<GroupItemData> clicked)
    {
        float innerWidth = width - 2 * Padding;
        var slot = new GroupItemSlot(innerWidth);
        // The data comes in as an argument instead of being captured, so a reused slot reports the
        // group it shows now. Clicks without data are ignored.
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
                    Column(
                            Theme.Gap,
                            Column(4, slot.name, slot.story).AlignStart(),
                            Row(0, slot.faces).Spread(innerWidth),
                            Column(18, slot.tasks)
                        )
                        .AlignStart()
                        .AnchoredInParent(left: Padding, top: Padding - 8),
                    slot.allDone.AnchoredInParent(right: Padding, top: Padding)
                )
        );
        return slot;
    }

    public override void OnSetData(GroupItemData? data)
    {
        // Without data the widgets keep their last content.
        if (data == null)
            return;
        name.Text = data.Group.LocalizedGroupName;
        story.Text = data.Group.LocalizedGroupDesc;
        for (int i = 0; i < faces.Length; i++)
        {
            // Null past the end of the list: a group of three stars hides the fourth face.
            var star = data.Group.CharacterBaseList.ElementAtOrDefault(i);
            faces[i].Object.Active = star != null;
            if (star == null)
                continue;
            faces[i].Show(star);
            faces[i].Alpha = data.HasCollected(star) ? 1 : MissingStarAlpha;
        }
        // Read once, because the property builds a new list on each access.
        var groupTasks = data.Tasks;
        // Counts all tasks, even those beyond MaxTasks, but not the final task. The badge can
        // therefore appear before the group's own reward is claimed.
        allDone.Object.Active = groupTasks.All(static task => task.IsClaimed);
        for (int i = 0; i < tasks.Length; i++)
        {
            tasks[i].Object.Active = i < groupTasks.Count;
            if (i < groupTasks.Count)
                tasks[i].Show(groupTasks[i]);
        }
    }

    /// <summary>Shows one task of a group: its name, the progress, and whether the reward was claimed.</summary>
    sealed class TaskRow : Row
    {
        readonly Icon icon = new("", TaskIconSize * Theme.BadgeStyles.RoundIconGlyphFraction);
        readonly Shape disc = new(TaskIconSize, TaskIconSize, Theme.Gold, Shape.Round);
        readonly Label name = Text("", Theme.FontSizes.Tab);
        readonly Bar progress;
        readonly Label percent = Text("", Theme.FontSizes.Body);

        public TaskRow(float width)
        {
            // The width left for name and bar: the disc takes 56, the percentage 80, and the three
            // parts have two gaps between them. ListRowGap is subtracted twice as a margin.
            float barWidth = width - 2 * Theme.Lists.ListRowGap - TaskIconSize - 2 * Theme.Gap - PercentWidth;
            name.MaxWidth = barWidth;
            progress = ProgressBar(barWidth, 0);
            percent.Width = PercentWidth;
            percent.Align = TextAlign.Right;
            Gap = Theme.Gap;
            this.Sized(width, TaskHeight)
                .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius))
                .With(disc.With(icon), Column(10, name, progress).AlignStart(), percent);
        }

        public void Show(GroupTask task)
        {
            icon.Name = task.IsClaimed ? "check" : "gift";
            disc.Fill = task.IsClaimed ? Theme.SuccessColor : Theme.Gold;
            name.Text = task.Name;
            // A claimed task counts as full, whatever its mission counts say.
            float value = task.IsClaimed ? 1 : task.Progress;
            progress.Value = value;
            // Rounded to a whole number: 2 of 3 gives 0.667 and shows 67%.
            percent.Text = $"{value * 100:N0}%";
        }
    }
}

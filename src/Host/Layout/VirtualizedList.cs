using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// A few cells that show a list of any length, or one that goes round: a cell that leaves the view on one side comes
/// back on the other with another item. It stands in a scroll view and places its children itself.
/// </summary>
public class VirtualizedList : Component
{
    readonly List<SceneObject> cells = [];
    readonly List<int> shownItems = [];
    ScrollView? view;

    /// <summary>From the start of one cell to the start of the next.</summary>
    public float CellLength { get; set; } = 100;

    /// <summary>The first and the last item; without a room between them the list has no ends.</summary>
    public int FirstIndex { get; set; }
    public int LastIndex { get; set; }

    public bool HasEnds => LastIndex > FirstIndex;

    /// <summary>A cell shows another item: its number counts on beyond any end.</summary>
    public event Action<SceneObject, int>? CellChanged;

    /// <summary>Takes in the children anew and tells what each shows.</summary>
    public void Refresh()
    {
        cells.Clear();
        shownItems.Clear();
        foreach (var child in Object.Children)
        {
            if (child.Get<Anchors>() != null)
                continue;
            cells.Add(child);
            shownItems.Add(int.MinValue);
        }
        if (view != null)
            SetContentBounds(view);
        AssignItems();
    }

    protected override void Started()
    {
        view = Object.FindInParents<ScrollView>();
        Refresh();
    }

    protected override void LateFrame() => AssignItems();

    bool IsVertical => (view!.Axes & Axes.Y) != 0;

    /// <summary>The view knows the whole list, not only the cells that are there.</summary>
    void SetContentBounds(ScrollView scrollView)
    {
        scrollView.KeepsContentInside = HasEnds;
        if (!HasEnds)
            return;
        float start = FirstIndex * CellLength - CellLength / 2;
        float end = LastIndex * CellLength + CellLength / 2;
        var origin = scrollView.Object.ToLocal(Object.WorldPosition);
        var region = scrollView.Panel.Region;
        scrollView.ContentBounds = IsVertical
            ? region with
            {
                Bottom = origin.Y - end,
                Top = origin.Y - start,
            }
            : region with
            {
                Left = origin.X + start,
                Right = origin.X + end,
            };
    }

    /// <summary>Gives each cell the item that is nearest to the middle among those it can show.</summary>
    void AssignItems()
    {
        if (view == null || cells.Count == 0)
            return;
        var center = Object.ToLocal(view.Object.ToWorld(new(view.Panel.Region.Center, 0)));
        double centerIndex = (IsVertical ? -center.Y : center.X) / CellLength;
        for (int i = 0; i < cells.Count; i++)
        {
            int item = i + cells.Count * (int)Math.Round((centerIndex - i) / cells.Count);
            if (item == shownItems[i])
                continue;
            shownItems[i] = item;
            bool exists = !HasEnds || item >= FirstIndex && item <= LastIndex;
            cells[i].Active = exists;
            if (!exists)
                continue;
            cells[i].Position = IsVertical ? new Vector3(0, -item * CellLength, 0) : new(item * CellLength, 0, 0);
            RaiseCellChanged(cells[i], item);
        }
    }

    void RaiseCellChanged(SceneObject cell, int item) =>
        Log.TryRun(() => CellChanged?.Invoke(cell, item), $"{this}, item {item}");
}

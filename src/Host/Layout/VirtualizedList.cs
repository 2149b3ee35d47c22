using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Shows a list of any length, even an endless one, with a few cells: a cell that leaves the visible region at one end
/// is reused for another item at the other end. Belongs below a <see cref="ScrollView"/> and positions its children,
/// the cells, itself.
/// </summary>
public class VirtualizedList : Component
{
    readonly List<SceneObject> cells = [];
    readonly List<int> shownItems = [];
    ScrollView? view;

    /// <summary>The distance from the start of one cell to the start of the next, in units.</summary>
    public float CellLength { get; set; } = 100;

    /// <summary>
    /// The index of the first item. If it is not lower than <see cref="LastIndex"/>, the list is endless.
    /// </summary>
    public int FirstIndex { get; set; }

    /// <summary>The index of the last item.</summary>
    public int LastIndex { get; set; }

    public bool HasEnds => LastIndex > FirstIndex;

    /// <summary>
    /// Raised when a cell has to show another item. In an endless list the index can be any number, also a negative
    /// one.
    /// </summary>
    public event Action<SceneObject, int>? CellChanged;

    /// <summary>
    /// Reads the children again and raises <see cref="CellChanged"/> for each of them that shows an item.
    /// </summary>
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

    /// <summary>Tells the scroll view how long the whole list is, because it can only measure the cells.</summary>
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

    /// <summary>
    /// Assigns to each cell the item nearest to the center of the view among those that this cell can show. With n
    /// cells, the cell i shows the items i, i + n, i + 2n and so on.
    /// </summary>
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
            bool exists = !HasEnds || (item >= FirstIndex && item <= LastIndex);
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

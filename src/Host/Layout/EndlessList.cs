using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// A few cells that show a list of any length, or one that goes round: a cell that leaves the view on one side comes
/// back on the other with another item. It stands in a scroll view and places its children itself.
/// </summary>
public class EndlessList : Component
{
    readonly List<SceneObject> cells = [];
    readonly List<int> shown = [];
    ScrollView? view;

    /// <summary>From the start of one cell to the start of the next.</summary>
    public float CellLength { get; set; } = 100;

    /// <summary>The first and the last item; without a room between them the list has no ends.</summary>
    public int First { get; set; }
    public int Last { get; set; }

    public bool HasEnds => Last > First;

    /// <summary>A cell shows another item: its number counts on beyond any end.</summary>
    public event Action<SceneObject, int>? Shows;

    /// <summary>Takes in the children anew and tells what each shows.</summary>
    public void Refresh()
    {
        cells.Clear();
        shown.Clear();
        foreach (var child in Object.Children)
        {
            if (child.Get<Anchors>() != null)
                continue;
            cells.Add(child);
            shown.Add(int.MinValue);
        }
        if (view != null)
            Limit(view);
        Follow();
    }

    protected override void Started()
    {
        view = Object.Above<ScrollView>();
        Refresh();
    }

    protected override void LateFrame() => Follow();

    bool IsUpright => (view!.Axes & Axes.Y) != 0;

    /// <summary>The view knows the whole list, not only the cells that are there.</summary>
    void Limit(ScrollView scroll)
    {
        scroll.KeepsInside = HasEnds;
        if (!HasEnds)
            return;
        float start = First * CellLength - CellLength / 2;
        float end = Last * CellLength + CellLength / 2;
        var here = scroll.Object.ToLocal(Object.WorldPosition);
        var region = scroll.Panel.Region;
        scroll.Bounds = IsUpright
            ? region with
            {
                Bottom = here.Y - end,
                Top = here.Y - start,
            }
            : region with
            {
                Left = here.X + start,
                Right = here.X + end,
            };
    }

    /// <summary>Gives each cell the item that is nearest to the middle among those it can show.</summary>
    void Follow()
    {
        if (view == null || cells.Count == 0)
            return;
        var middle = Object.ToLocal(view.Object.ToWorld(new(view.Panel.Region.Middle, 0)));
        double at = (IsUpright ? -middle.Y : middle.X) / CellLength;
        for (int i = 0; i < cells.Count; i++)
        {
            int item = i + cells.Count * (int)Math.Round((at - i) / cells.Count);
            if (item == shown[i])
                continue;
            shown[i] = item;
            bool exists = !HasEnds || item >= First && item <= Last;
            cells[i].Active = exists;
            if (!exists)
                continue;
            cells[i].Position = IsUpright ? new Vector3(0, -item * CellLength, 0) : new(item * CellLength, 0, 0);
            Tell(cells[i], item);
        }
    }

    void Tell(SceneObject cell, int item) => Log.Guard(() => Shows?.Invoke(cell, item), $"{this}, item {item}");
}

using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Brings a chosen cell of a row to the place where the pivot cell stands at the start of the list, as far as the list
/// reaches.
/// </summary>
public class VL2CustomPivotGrid : Component
{
    public double springStrength { get; set; } = 8;

    /// <summary>The one above where none is named.</summary>
    public ScrollView uiScrollView
    {
        get => field ??= Object.FindInParents<ScrollView>()!;
        set;
    }
    public int pivotIndex { get; set; }

    /// <summary>Brings something in the list to a point of the world.</summary>
    public void SetCenter(SceneObject tr, Vector3 pivot)
    {
        var offset = uiScrollView.Object.ToLocal(pivot) - uiScrollView.Object.ToLocal(tr.WorldPosition);
        var x = uiScrollView.Axes;
        uiScrollView.SpringBy(new((x & Axes.X) != 0 ? offset.X : 0, (x & Axes.Y) != 0 ? offset.Y : 0), springStrength);
    }

    public void OnFocus(SceneObject tr)
    {
        var cells = Object.Get<Grid>()!.Cells.ToList();
        if (pivotIndex >= cells.Count || !cells.Contains(tr))
            return;
        float scrolledDistance = uiScrollView.Panel.Region.Left - uiScrollView.ContentBounds!.Value.Left;
        uiScrollView.SpringBy(
            uiScrollView.ClampOffset(new(scrolledDistance + cells[pivotIndex].X - tr.X, 0)),
            springStrength
        );
    }
}

/// <summary>
/// Opens a row: its cells come together from far apart, and end with the selected one a few places from the left.
/// </summary>
public class VL2CustomPivotGrid2 : Component
{
    public int selectedIndex { get; private set; }
    public int slotCount { get; private set; }
    public int leftPivotIndex { get; set; } = 5;
    public int rightPivotIndex { get; set; } = 8;
    public double playTime { get; set; } = 2;
    public float startOffset { get; set; } = 10000;
    public float startWidthOffset { get; set; } = 10000;
    public required ScrollView scrollView { get; set; }
    public required Grid grid { get; set; }

    public void OnStart(int selectedIndex, int slotCount)
    {
        (this.selectedIndex, this.slotCount) = (selectedIndex, slotCount);
        Run(PlayOpening(Math.Min(Math.Max(selectedIndex - leftPivotIndex, 0), slotCount - rightPivotIndex)));
    }

    IEnumerator<object?> PlayOpening(int focusingIndex)
    {
        float gap = grid.Gap;
        float position = 0;
        double end = Clock.Time + playTime;
        scrollView.KeepsContentInside = false;
        try
        {
            while (Clock.Time < end)
            {
                float remaining = Ease.InCubic((float)((end - Clock.Time) / playTime));
                grid.Gap = gap + startWidthOffset * remaining;
                float nextPosition =
                    (startWidthOffset + startOffset) * remaining - (grid.CellWidth + gap) * focusingIndex;
                scrollView.Stop();
                scrollView.MoveBy(new(nextPosition - position, 0));
                position = nextPosition;
                yield return Wait.EndOfFrame;
            }
        }
        finally
        {
            (grid.Gap, scrollView.KeepsContentInside) = (gap, true);
        }
    }
}

/// <summary>
/// Keeps one item of a centred list highlighted. While a finger draws the list, that is the one in its middle.
/// </summary>
public class VL2FixedHighlightGrid : Component, ICenteredItemListener
{
    readonly List<SceneObject> itemList = [];
    ScrollView? uiScrollView;
    Centering uiCenterOnChild = null!;

    public int activeIndex { get; private set; }
    public int PageCount => itemList.Count;
    public IReadOnlyList<SceneObject> PageObjs => itemList;
    public Action<int>? OnUpdatePageCallback { get; set; }

    public void AddItem(SceneObject item) => itemList.Add(item);

    public void RemoveItem(SceneObject item) => itemList.Remove(item);

    /// <summary>Highlights an item and brings it to the middle.</summary>
    public void SetHighlight(int index)
    {
        activeIndex = index;
        uiCenterOnChild.CenterOn(itemList[index]);
    }

    /// <summary>The same at the end of the frame, for a list that has just been filled.</summary>
    public void ForceHighlight(int index) => Run(HighlightAtEndOfFrame(index));

    public void OnCenter(SceneObject centeredObject)
    {
        int index = itemList.IndexOf(centeredObject);
        if (index < 0)
            return;
        activeIndex = index;
        OnUpdatePageCallback?.Invoke(index);
    }

    protected override void Created()
    {
        uiCenterOnChild = Object.GetOrAdd<Centering>();
        uiCenterOnChild.ChildCentered.Add(() => OnCenter(uiCenterOnChild.CenteredChild!));
        uiScrollView = Object.FindInParents<ScrollView>();
    }

    protected override void Frame()
    {
        if (uiScrollView is { IsDragging: true } && uiCenterOnChild.FindNearest() is { } item)
            OnCenter(item);
    }

    IEnumerator<object?> HighlightAtEndOfFrame(int index)
    {
        yield return Wait.EndOfFrame;
        SetHighlight(index);
    }
}

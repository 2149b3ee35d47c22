using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Scrolls a row so that the selected cell comes to the initial position of the pivot cell, as far as the contents
/// allow.
/// </summary>
public class VL2CustomPivotGrid : Component
{
    public double springStrength { get; set; } = 8;

    /// <summary>The scroll view of the row. By default, it is the closest one above the component.</summary>
    public ScrollView uiScrollView
    {
        get => field ??= Object.FindInParents<ScrollView>()!;
        set;
    }

    /// <summary>Index of the pivot cell.</summary>
    public int pivotIndex { get; set; }

    /// <summary>Scrolls the list so that a cell comes to a point of world space.</summary>
    public void SetCenter(SceneObject cell, Vector3 pivot)
    {
        var offset = uiScrollView.Object.ToLocal(pivot) - uiScrollView.Object.ToLocal(cell.WorldPosition);
        float x = uiScrollView.Axes.HasFlag(Axes.X) ? offset.X : 0;
        float y = uiScrollView.Axes.HasFlag(Axes.Y) ? offset.Y : 0;
        uiScrollView.SpringBy(new(x, y), springStrength);
    }

    public void OnFocus(SceneObject cell)
    {
        var cells = Object.Get<Grid>()!.Cells.ToList();
        if (pivotIndex >= cells.Count || !cells.Contains(cell))
            return;
        float scrolledDistance = uiScrollView.Panel.Region.Left - uiScrollView.ContentBounds!.Value.Left;
        float distance = scrolledDistance + cells[pivotIndex].X - cell.X;
        uiScrollView.SpringBy(uiScrollView.ClampOffset(new(distance, 0)), springStrength);
    }
}

/// <summary>
/// Animates the opening of a row. Its cells come together from far apart, until the selected one is a few positions
/// from the left.
/// </summary>
public class VL2CustomPivotGrid2 : Component
{
    public int selectedIndex { get; private set; }
    public int slotCount { get; private set; }

    /// <summary>Number of cells that stay visible before the selected one.</summary>
    public int leftPivotIndex { get; set; } = 5;

    /// <summary>Minimum number of cells between the left edge and the end of the row.</summary>
    public int rightPivotIndex { get; set; } = 8;

    /// <summary>Duration of the animation in seconds.</summary>
    public double playTime { get; set; } = 2;

    /// <summary>Distance from which the row comes.</summary>
    public float startOffset { get; set; } = 10000;

    /// <summary>Additional gap between the cells at the start.</summary>
    public float startWidthOffset { get; set; } = 10000;
    public required ScrollView scrollView { get; set; }
    public required Grid grid { get; set; }

    public void OnStart(int selectedIndex, int slotCount)
    {
        this.selectedIndex = selectedIndex;
        this.slotCount = slotCount;
        int firstVisibleIndex = Math.Max(selectedIndex - leftPivotIndex, 0);
        Run(PlayOpening(Math.Min(firstVisibleIndex, slotCount - rightPivotIndex)));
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
            grid.Gap = gap;
            scrollView.KeepsContentInside = true;
        }
    }
}

/// <summary>
/// Highlights one item of a centered list. While the player drags the list, it is the one nearest to the center.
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

    /// <summary>Highlights an item and scrolls it to the center.</summary>
    public void SetHighlight(int index)
    {
        activeIndex = index;
        uiCenterOnChild.CenterOn(itemList[index]);
    }

    /// <summary>Highlights an item at the end of the frame, for a list that has just been filled.</summary>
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

using Orrik.Host;

namespace Velmora;

/// <summary>
/// Tells which cell of a grid has moved under the middle of its scroll view: first the one that was there, then the one
/// that is.
/// </summary>
public class VL2ScrollViewAutoCenter : Component
{
    SceneObject[] childList = [];
    ScrollView view = null!;
    float cellSize;
    int prevPos;
    int prevCellIndex;
    bool isVertical;

    public ICenterTarget? Target { get; set; }

    protected override void Started()
    {
        view = Object.Need<ScrollView>();
        isVertical = view.Axes == Axes.Y;
        if (Object.Below<Grid>() is not { } grid)
            return;
        childList = [.. grid.Cells];
        cellSize = (isVertical ? grid.CellHeight : grid.CellWidth) + grid.Gap;
    }

    protected override void LateFrame()
    {
        if (childList.Length == 0 || cellSize <= 0)
            return;
        var way = view.WayToMiddle(childList[0]); // how far the first one has left it
        int pos = (int)MathF.Round(isVertical ? -way.Y : way.X + cellSize / 2);
        if (pos == prevPos)
            return;
        prevPos = pos;
        int index = Math.Abs((int)(pos / cellSize));
        if (index == prevCellIndex || index >= childList.Length)
            return;
        Target?.OnCenter(childList[prevCellIndex]);
        Target?.OnCenter(childList[index]);
        prevCellIndex = index;
    }
}

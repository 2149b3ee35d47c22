using Orrik.Host;

namespace Velmora;

/// <summary>
/// Notifies a listener when another cell of a grid has come to the center of the scroll view. The listener is called
/// twice: for the previous cell and for the new one.
/// </summary>
public class VL2ScrollViewAutoCenter : Component
{
    SceneObject[] childList = [];
    ScrollView view = null!;
    float cellSize;
    int prevPos;
    int prevCellIndex;
    bool isVertical;

    public ICenteredItemListener? Target { get; set; }

    protected override void Started()
    {
        view = Object.GetOrAdd<ScrollView>();
        isVertical = view.Axes == Axes.Y;
        if (Object.FindInChildren<Grid>() is not { } grid)
            return;
        childList = [.. grid.Cells];
        cellSize = (isVertical ? grid.CellHeight : grid.CellWidth) + grid.Gap;
    }

    protected override void LateFrame()
    {
        if (childList.Length == 0 || cellSize <= 0)
            return;
        var offset = view.GetOffsetToCenter(childList[0]);
        // Horizontal lists switch halfway between two cells, vertical ones only when the next cell has reached the
        // center.
        int position = (int)MathF.Round(isVertical ? -offset.Y : offset.X + cellSize / 2);
        if (position == prevPos)
            return;
        prevPos = position;
        int index = Math.Abs((int)(position / cellSize));
        if (index == prevCellIndex || index >= childList.Length)
            return;
        Target?.OnCenter(childList[prevCellIndex]);
        Target?.OnCenter(childList[index]);
        prevCellIndex = index;
    }
}

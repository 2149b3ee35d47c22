using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The cells and their contents. All lengths are in the grid's own coordinates.
partial class UIReuseGrid
{
    const double GlideSeconds = 0.15;

    readonly List<Cell> cells = [];
    CellPlacement[] placements = [];
    UIReuseScrollView? view;
    Func<SceneObject>? create_fn;

    /// <summary>Offset of the view when the cells were last placed, or null if they have to be placed again.</summary>
    Vector2? lastPos;

    int m_maxLine;

    public bool IsInit => cells.Count > 0;
    public int MaxCellList => cells.Count;
    public UIReuseScrollViewCell?[] CellListData => [.. cells.Select(static cell => cell.Slot)];

    /// <summary>
    /// Creates the cells, with a factory or from <see cref="m_ScrollViewTemplate"/>. Does nothing if they exist
    /// already.
    /// </summary>
    public void InitData(Func<SceneObject>? factory = null)
    {
        if (IsInit || !FindView())
            return;
        create_fn = factory;
        m_listData ??= [];
        m_maxLine = CountLines();
        CreateMissingCells();
        UpdateContentBounds();
        lastPos = null;
    }

    /// <summary>
    /// Removes all items and destroys the cells. <see cref="InitData"/> can be called again afterwards.
    /// </summary>
    public void RemoveCellAll()
    {
        m_listData?.Clear();
        foreach (var cell in cells)
            cell.Object.Destroy();
        cells.Clear();
    }

    /// <summary>Places the cells again if the view has scrolled. Called in each frame.</summary>
    internal void UpdateCells()
    {
        if (IsInit && view!.Panel.Offset != lastPos)
            PlaceCells();
    }

    protected override void Started()
    {
        if (FindView() && m_cellWidth != 0 && m_InitCreateData)
            InitData();
    }

    protected override void Destroyed()
    {
        if (view?.List != this)
            return;
        view.List = null;
        view.DragEnded.Remove(OnDragFinished);
        view.SizeChanged.Remove(OnAnchorChanged);
    }

    bool IsHorizontal => view!.Axes == Axes.X;
    float LineStep => IsHorizontal ? m_cellWidth : m_cellHeight;

    GridShape Shape =>
        new(LineStep, IsHorizontal ? m_cellHeight : m_cellWidth, m_Column, IsHorizontal)
        {
            ExpandedLine = Math.Max(0, SelectedIndex) / m_Column,
            ExpandedExtra = SelectedIndex < 0 ? 0 : SelectedExtraSize,
        };

    /// <summary>The visible area.</summary>
    Area VisibleArea
    {
        get
        {
            var region = view!.Panel.Region;
            if (view.Panel.Clipping == Clipping.ConstrainOnly)
                region = Area.FromCenter(region.Center, new(WidgetScreen.LogicalWidth, WidgetScreen.LogicalHeight));
            return region.Transform(view.Object, Object);
        }
    }

    /// <summary>
    /// Distance between the start of the list and that of the visible area. The list starts half a cell before the
    /// origin, where the center of the first cell is.
    /// </summary>
    float ScrollPosition => LineStep / 2 + (IsHorizontal ? VisibleArea.Left : -VisibleArea.Top);

    bool FindView()
    {
        if (view != null)
            return true;
        var candidate = m_ReuseScrollView ??= Object.FindInParents<UIReuseScrollView>();
        if (candidate == null)
        {
            Debug.LogError("m_ReuseScrollView == null");
            return false;
        }
        if (candidate.Axes is not (Axes.X or Axes.Y))
        {
            Debug.LogError("Check... m_ReuseScrollView.movement");
            return false;
        }
        view = candidate;
        view.List = this;
        view.DragEnded.Add(OnDragFinished);
        view.HorizontalBar?.Released.Add(OnDragFinished);
        view.VerticalBar?.Released.Add(OnDragFinished);
        view.SizeChanged.Add(OnAnchorChanged);
        return true;
    }

    /// <summary>
    /// Returns the number of lines that the view can show at once. That is one more than fit, because the first and the
    /// last one may be visible only in part.
    /// </summary>
    int CountLines()
    {
        float length = IsHorizontal ? VisibleArea.Width : VisibleArea.Height;
        return Math.Max(1, (int)MathF.Ceiling(length / LineStep)) + 1;
    }

    /// <summary>Sets the bounds of the view's contents to those of the whole list.</summary>
    void UpdateContentBounds()
    {
        float start = -LineStep / 2 - EndMargin;
        float end = Shape.GetLength(MaxCellData) - LineStep / 2 + EndMargin;
        var area = VisibleArea;
        var bounds = IsHorizontal ? area with { Left = start, Right = end } : area with { Top = -start, Bottom = -end };
        view!.ContentBounds = bounds.Transform(Object, view.Object);
    }

    /// <summary>Creates the cells that are missing after the layout has resized the view.</summary>
    internal void OnViewResized()
    {
        if (!IsInit)
            return;
        m_maxLine = CountLines();
        CreateMissingCells();
    }

    void Reposition()
    {
        int lines = CountLines();
        if (lines == m_maxLine)
            return;
        Debug.LogWarningFormat("Repostion : CellCount should change : {0} -> {1}", m_maxLine, lines);
        m_maxLine = lines;
        CreateMissingCells();
    }

    /// <summary>Creates missing cells. Cells that are no longer needed are kept, but hidden.</summary>
    void CreateMissingCells()
    {
        while (cells.Count < m_maxLine * m_Column)
        {
            var cellObject =
                create_fn?.Invoke()
                ?? m_ScrollViewTemplate?.Create(Object, active: false).Object
                ?? throw new InvalidOperationException($"{this} has neither a factory nor a template for its cells.");
            cellObject.Active = false;
            cellObject.SetParent(Object, ReparentMode.Reset);
            cellObject.Name = $"{cellObject.Name}: {cells.Count % m_Column}x{cells.Count / m_Column}";
            cells.Add(new(cellObject));
        }
        placements = new CellPlacement[cells.Count];
    }

    /// <summary>
    /// Places all cells for the current scroll position and updates those that show another row than before. Cells that
    /// keep their row glide to their new position.
    /// </summary>
    void PlaceCells()
    {
        var usedPlacements = placements.AsSpan(0, m_maxLine * m_Column);
        Shape.PlaceCells(ScrollPosition, MaxCellData, usedPlacements);
        placements.AsSpan(usedPlacements.Length).Fill(CellPlacement.None);
        lastPos = view!.Panel.Offset;
        for (int i = 0; i < cells.Count; i++)
        {
            var cell = cells[i];
            var placement = placements[i];
            if (cell.Placement == placement)
                continue;
            bool isNewRow = cell.Placement?.Row != placement.Row;
            cell.Placement = placement;
            if (isNewRow || !Object.ActiveInHierarchy)
                ShowRow(cell, placement);
            else
            {
                var target = new Vector3(placement.Position, cell.Object.Position.Z);
                cell.Object.GetOrAdd<PositionTween>().PlayTo(target, GlideSeconds, curve: Ease.OutCubic);
            }
        }
    }

    void ShowRow(Cell cell, CellPlacement placement)
    {
        cell.Object.Active = placement != CellPlacement.None;
        if (placement == CellPlacement.None)
            return;
        cell.Object.Get<PositionTween>()?.Stop();
        cell.Object.Position = new(placement.Position, cell.Object.Position.Z);
        var data = m_listData![placement.Row];
        data.Index = placement.Row;
        UpdateCell(cell, data);
    }

    /// <summary>Shows data in a cell. An error is logged, so that it doesn't affect the other cells.</summary>
    void UpdateCell(Cell cell, IReuseCellData data)
    {
        if (cell.Slot is not { } slot)
            return;
        slot.IsSelected = cell.Row == SelectedIndex;
        try
        {
            slot.UpdateData(data);
        }
        catch (Exception error)
        {
            Log.Error(error, $"{slot}, row {cell.Row}");
        }
    }

    IEnumerator<object?> CenterLine(int line)
    {
        yield return Wait.EndOfFrame;
        if (!IsAlive || !IsInit || !view!.HasOverflow(view.Axes) || ScrollPosition == line * LineStep)
            yield break;
        view.Stop();
        float center = Shape.GetLineCenter(line);
        var gridPosition = IsHorizontal ? new Vector3(center, 0, 0) : new(0, -center, 0);
        var viewPosition = view.Object.ToLocal(Object.ToWorld(gridPosition));
        view.MoveBy(view.GetOffsetToCenter(new Vector2(viewPosition.X, viewPosition.Y)));
        UpdateAllCellData();
    }

    void OnDragFinished()
    {
        foreach (var cell in cells)
        {
            if (cell.Object.Active)
                cell.Slot?.OnDragFinished(GetCellData(cell.Row));
        }
    }

    void OnAnchorChanged()
    {
        if (!IsInit)
            return;
        int lines = CountLines();
        if (lines != m_maxLine)
            Debug.LogWarningFormat("CellCount should change : {0} -> {1}", m_maxLine, lines);
        UpdateAllCellData();
    }

    sealed class Cell(SceneObject cellObject)
    {
        public SceneObject Object => cellObject;
        public UIReuseScrollViewCell? Slot { get; } = cellObject.Get<UIReuseScrollViewCell>();

        /// <summary>Row and position of the cell, or null if the cell has to be updated.</summary>
        public CellPlacement? Placement { get; set; }
        public int Row => Placement?.Row ?? CellPlacement.None.Row;
    }
}

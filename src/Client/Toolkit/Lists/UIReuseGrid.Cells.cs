using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The cells, and what each of them shows. All lengths are those of the grid's own plane.
partial class UIReuseGrid
{
    const double GlideSeconds = 0.15;

    readonly List<Cell> cells = [];
    CellPlacement[] placements = [];
    UIReuseScrollView? view;
    Func<SceneObject>? create_fn;
    Vector2? lastPos; // of the view, when the cells were placed; null lets them be placed anew
    int m_maxLine;

    public bool IsInit => cells.Count > 0;
    public int MaxCellList => cells.Count;
    public UIReuseScrollViewCell?[] CellListData => [.. cells.Select(static cell => cell.Slot)];

    /// <summary>Makes the cells, once; each by the factory or from the template.</summary>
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

    /// <summary>Forgets the items and destroys the cells; it can be set up anew.</summary>
    public void RemoveCellAll()
    {
        m_listData?.Clear();
        foreach (var cell in cells)
            cell.Object.Destroy();
        cells.Clear();
    }

    /// <summary>Shows what the view has come to.</summary>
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
        (
            IsHorizontal
                ? new GridShape(m_cellWidth, m_cellHeight, m_Column, true)
                : new(m_cellHeight, m_cellWidth, m_Column)
        ) with
        {
            ExpandedLine = Math.Max(0, SelectedIndex) / m_Column,
            ExpandedExtra = SelectedIndex < 0 ? 0 : SelectedExtraSize,
        };

    /// <summary>What the view shows.</summary>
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

    /// <summary>How far the list has left its start: the first cell stands on the grid's own place.</summary>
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

    /// <summary>As many as the view can show, and one more for those that it cuts.</summary>
    int CountLines() =>
        Math.Max(1, (int)MathF.Ceiling((IsHorizontal ? VisibleArea.Width : VisibleArea.Height) / LineStep)) + 1;

    /// <summary>Tells the view how long the whole list is.</summary>
    void UpdateContentBounds()
    {
        float start = -LineStep / 2 - EndMargin;
        float end = Shape.GetLength(MaxCellData) - LineStep / 2 + EndMargin;
        var bounds = IsHorizontal
            ? VisibleArea with
            {
                Left = start,
                Right = end,
            }
            : VisibleArea with
            {
                Top = -start,
                Bottom = -end,
            };
        view!.ContentBounds = bounds.Transform(Object, view.Object);
    }

    /// <summary>The layout has given the view another size: as many cells as that needs.</summary>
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

    /// <summary>Makes those that are missing; what is too much stays and is hidden.</summary>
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
    /// Draws those cells that show another row than before. One whose line alone has moved glides there.
    /// </summary>
    void PlaceCells()
    {
        var usedPlacements = placements.AsSpan(0, m_maxLine * m_Column);
        GridShape.PlaceCells(ScrollPosition, MaxCellData, Shape, usedPlacements);
        placements.AsSpan(usedPlacements.Length).Fill(CellPlacement.None);
        lastPos = view!.Panel.Offset;
        for (int i = 0; i < cells.Count; i++)
        {
            if (cells[i].Placement == placements[i])
                continue;
            bool isNewRow = cells[i].Placement?.Row != placements[i].Row;
            cells[i].Placement = placements[i];
            if (isNewRow || !Object.ActiveInHierarchy)
                ShowRow(cells[i], placements[i]);
            else
                cells[i]
                    .Object.GetOrAdd<PositionTween>()
                    .PlayTo(
                        new(placements[i].Position, cells[i].Object.Position.Z),
                        GlideSeconds,
                        curve: Ease.OutCubic
                    );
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

    /// <summary>An error in one cell leaves the others as they are.</summary>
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
        var gridPosition = view.Object.ToLocal(Object.ToWorld(IsHorizontal ? new(center, 0, 0) : new(0, -center, 0)));
        view.MoveBy(view.GetOffsetToCenter(new Vector2(gridPosition.X, gridPosition.Y)));
        UpdateAllCellData();
    }

    void OnDragFinished()
    {
        foreach (var cell in cells)
            if (cell.Object.Active)
                cell.Slot?.OnDragFinished(GetCellData(cell.Row));
    }

    void OnAnchorChanged()
    {
        if (!IsInit)
            return;
        if (CountLines() is var lines && lines != m_maxLine)
            Debug.LogWarningFormat("CellCount should change : {0} -> {1}", m_maxLine, lines);
        UpdateAllCellData();
    }

    sealed class Cell(SceneObject cellObject)
    {
        public SceneObject Object => cellObject;
        public UIReuseScrollViewCell? Slot { get; } = cellObject.Get<UIReuseScrollViewCell>();

        /// <summary>Null lets it be drawn anew.</summary>
        public CellPlacement? Placement { get; set; }
        public int Row => Placement?.Row ?? CellPlacement.None.Row;
    }
}

using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The cells, and what each of them shows. All lengths are those of the grid's own plane.
partial class UIReuseGrid
{
    const double GlideSeconds = 0.15;

    readonly List<Cell> cells = [];
    CellPlace[] places = [];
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
        GrowCells();
        Limit();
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
    internal void Follow()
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

    bool IsSideways => view!.Axes == Axes.X;
    float Pitch => IsSideways ? m_cellWidth : m_cellHeight;

    GridShape Shape =>
        (
            IsSideways
                ? new GridShape(m_cellWidth, m_cellHeight, m_Column, true)
                : new(m_cellHeight, m_cellWidth, m_Column)
        ) with
        {
            LongLine = Math.Max(0, Chosen) / m_Column,
            Extra = Chosen < 0 ? 0 : ChosenExtra,
        };

    /// <summary>What the view shows.</summary>
    Area Seen
    {
        get
        {
            var region = view!.Panel.Region;
            if (view.Panel.Clipping == Clipping.ConstrainOnly)
                region = Area.Around(region.Middle, new(WidgetScreen.LogicalWidth, WidgetScreen.LogicalHeight));
            return region.Seen(view.Object, Object);
        }
    }

    /// <summary>How far the list has left its start: the first cell stands on the grid's own place.</summary>
    float Scroll => Pitch / 2 + (IsSideways ? Seen.Left : -Seen.Top);

    bool FindView()
    {
        if (view != null)
            return true;
        var found = m_ReuseScrollView ??= Object.Above<UIReuseScrollView>();
        if (found == null)
        {
            Debug.LogError("m_ReuseScrollView == null");
            return false;
        }
        if (found.Axes is not (Axes.X or Axes.Y))
        {
            Debug.LogError("Check... m_ReuseScrollView.movement");
            return false;
        }
        view = found;
        view.List = this;
        view.DragEnded.Add(OnDragFinished);
        view.HorizontalBar?.Released.Add(OnDragFinished);
        view.VerticalBar?.Released.Add(OnDragFinished);
        view.SizeChanged.Add(OnAnchorChanged);
        return true;
    }

    /// <summary>As many as the view can show, and one more for those that it cuts.</summary>
    int CountLines() => Math.Max(1, (int)MathF.Ceiling((IsSideways ? Seen.Width : Seen.Height) / Pitch)) + 1;

    /// <summary>Tells the view how long the whole list is.</summary>
    void Limit()
    {
        float start = -Pitch / 2 - EndRoom;
        float end = Shape.LengthOf(MaxCellData) - Pitch / 2 + EndRoom;
        var all = IsSideways ? Seen with { Left = start, Right = end } : Seen with { Top = -start, Bottom = -end };
        view!.Bounds = all.Seen(Object, view.Object);
    }

    /// <summary>The layout has given the view another size: as many cells as that needs.</summary>
    internal void TakeSize()
    {
        if (!IsInit)
            return;
        m_maxLine = CountLines();
        GrowCells();
    }

    void Reposition()
    {
        int lines = CountLines();
        if (lines == m_maxLine)
            return;
        Debug.LogWarningFormat("Repostion : CellCount should change : {0} -> {1}", m_maxLine, lines);
        m_maxLine = lines;
        GrowCells();
    }

    /// <summary>Makes those that are missing; what is too much stays and is hidden.</summary>
    void GrowCells()
    {
        while (cells.Count < m_maxLine * m_Column)
        {
            var made =
                create_fn?.Invoke()
                ?? m_ScrollViewTemplate?.Create(Object, active: false).Object
                ?? throw new InvalidOperationException($"{this} has neither a factory nor a template for its cells.");
            made.Active = false;
            made.SetParent(Object, NewPose.Reset);
            made.Name = $"{made.Name}: {cells.Count % m_Column}x{cells.Count / m_Column}";
            cells.Add(new(made));
        }
        places = new CellPlace[cells.Count];
    }

    /// <summary>
    /// Draws those cells that show another row than before. One whose line alone has moved glides there.
    /// </summary>
    void PlaceCells()
    {
        var used = places.AsSpan(0, m_maxLine * m_Column);
        GridShape.Window(Scroll, MaxCellData, Shape, used);
        places.AsSpan(used.Length).Fill(CellPlace.None);
        lastPos = view!.Panel.Offset;
        for (int i = 0; i < cells.Count; i++)
        {
            if (cells[i].Place == places[i])
                continue;
            bool isNew = cells[i].Place?.Row != places[i].Row;
            cells[i].Place = places[i];
            if (isNew || !Object.ActiveInTree)
                Show(cells[i], places[i]);
            else
                cells[i]
                    .Object.Need<PositionTween>()
                    .PlayTo(new(places[i].At, cells[i].Object.Position.Z), GlideSeconds, curve: Ease.OutCubic);
        }
    }

    void Show(Cell cell, CellPlace place)
    {
        cell.Object.Active = place != CellPlace.None;
        if (place == CellPlace.None)
            return;
        cell.Object.Get<PositionTween>()?.Stop();
        cell.Object.Position = new(place.At, cell.Object.Position.Z);
        var data = m_listData![place.Row];
        data.Index = place.Row;
        Draw(cell, data);
    }

    /// <summary>An error in one cell leaves the others as they are.</summary>
    void Draw(Cell cell, IReuseCellData data)
    {
        if (cell.Slot is not { } slot)
            return;
        slot.IsChosen = cell.Row == Chosen;
        try
        {
            slot.UpdateData(data);
        }
        catch (Exception error)
        {
            Log.Error(error, $"{slot}, row {cell.Row}");
        }
    }

    IEnumerator<object?> Center(int line)
    {
        yield return Wait.EndOfFrame;
        if (!Alive || !IsInit || !view!.Overflows(view.Axes) || Scroll == line * Pitch)
            yield break;
        view.Stop();
        float middle = Shape.MiddleOf(line);
        var place = view.Object.ToLocal(Object.ToWorld(IsSideways ? new(middle, 0, 0) : new(0, -middle, 0)));
        view.MoveBy(view.WayToMiddle(new Vector2(place.X, place.Y)));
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

    sealed class Cell(SceneObject thing)
    {
        public SceneObject Object => thing;
        public UIReuseScrollViewCell? Slot { get; } = thing.Get<UIReuseScrollViewCell>();

        /// <summary>Null lets it be drawn anew.</summary>
        public CellPlace? Place { get; set; }
        public int Row => Place?.Row ?? CellPlace.None.Row;
    }
}

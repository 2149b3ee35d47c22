using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The cells, and what each of them shows.
partial class UIReuseGrid
{
    readonly List<Cell> cells = [];
    CellPlace[] places = [];
    UIReuseScrollView? view;
    Func<SceneObject>? create_fn;
    Vector2 lastPos;
    int m_maxLine;
    bool forceLateUpdate;

    public bool IsInit => cells.Count > 0;
    public int MaxCellList => cells.Count;
    public UIReuseScrollViewCell?[] CellListData => [.. cells.Select(static cell => cell.Slot)];

    /// <summary>Makes the cells, once; each by the factory or from the template.</summary>
    public void InitData(Func<SceneObject>? factory = null)
    {
        if (IsInit || !FindView()) return;
        create_fn = factory;
        m_listData ??= [];
        m_maxLine = CountLines();
        GrowCells();
        Limit(view!);
        forceLateUpdate = true;
    }

    /// <summary>Forgets the items and destroys the cells; it can be set up anew.</summary>
    public void RemoveCellAll()
    {
        m_listData?.Clear();
        foreach (var cell in cells) cell.Object.Destroy();
        cells.Clear();
    }

    /// <summary>Shows what the view has come to.</summary>
    internal void Follow()
    {
        if (IsInit && (forceLateUpdate || view!.Panel.Offset != lastPos)) Show(forceLateUpdate);
    }

    protected override void Started()
    {
        if (FindView() && m_cellWidth != 0 && m_InitCreateData) InitData();
    }

    protected override void Destroyed()
    {
        if (view?.List != this) return;
        view.List = null;
        view.DragEnded.Remove(OnDragFinished);
        view.SizeChanged.Remove(OnAnchorChanged);
    }

    bool IsSideways => view!.Axes == Axes.X;
    float Pitch => IsSideways ? m_cellWidth : m_cellHeight;
    float Scale => IsSideways ? Object.Scale.X : Object.Scale.Y;
    GridShape Shape => IsSideways ? new(m_cellWidth, m_cellHeight, m_Column, true) : new(m_cellHeight, m_cellWidth, m_Column);

    /// <summary>The edge of the first cell, on the view's plane.</summary>
    float Start
    {
        get
        {
            var first = view!.Object.ToLocal(Object.WorldPosition);
            return IsSideways ? first.X - Pitch * Scale / 2 : first.Y + Pitch * Scale / 2;
        }
    }

    /// <summary>How far the list has left its start, in units of its own.</summary>
    float Scroll
    {
        get
        {
            var region = view!.Panel.Region; // its bottom is the upper edge
            return (IsSideways ? region.Left - Start : Start - region.Bottom) / Scale;
        }
    }

    float ViewLength
    {
        get
        {
            if (view!.Panel.Clipping == Clipping.ConstrainOnly) return IsSideways ? WidgetScreen.LogicalWidth : WidgetScreen.LogicalHeight;
            var region = view.Panel.Region;
            return IsSideways ? region.Width : region.Height;
        }
    }

    bool FindView()
    {
        if (view != null) return true;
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
    int CountLines() => Math.Max(1, (int)MathF.Ceiling(ViewLength / (Pitch * Scale))) + 1;

    /// <summary>Tells the view how long the whole list is.</summary>
    void Limit(UIReuseScrollView scroll)
    {
        var region = scroll.Panel.Region;
        float length = (MaxCellData + m_Column - 1) / m_Column * Pitch * Scale;
        scroll.Bounds = IsSideways ? new(Start, region.Top, Start + length, region.Bottom) : new(region.Left, Start - length, region.Right, Start);
    }

    void Reposition()
    {
        int lines = CountLines();
        if (lines == m_maxLine) return;
        Debug.LogWarningFormat("Repostion : CellCount should change : {0} -> {1}", m_maxLine, lines);
        m_maxLine = lines;
        GrowCells();
    }

    /// <summary>Makes those that are missing; what is too much stays and is hidden.</summary>
    void GrowCells()
    {
        while (cells.Count < m_maxLine * m_Column)
        {
            var made = create_fn?.Invoke() ?? m_ScrollViewTemplate?.Create(Object, active: false).Object
                ?? throw new InvalidOperationException($"{this} has neither a factory nor a template for its cells.");
            made.Active = false;
            made.SetParent(Object, NewPose.Reset);
            made.Name = $"{made.Name}: {cells.Count % m_Column}x{cells.Count / m_Column}";
            cells.Add(new(made));
        }
        places = new CellPlace[cells.Count];
    }

    void Show(bool anew)
    {
        var used = places.AsSpan(0, m_maxLine * m_Column);
        GridShape.Window(Scroll, MaxCellData, Shape, used);
        places.AsSpan(used.Length).Fill(CellPlace.None);
        (lastPos, forceLateUpdate) = (view!.Panel.Offset, false);
        for (int i = 0; i < cells.Count; i++)
            if (anew || cells[i].Row != places[i].Row) Show(cells[i], places[i]);
    }

    void Show(Cell cell, CellPlace place)
    {
        cell.Row = place.Row;
        cell.Object.Active = place != CellPlace.None;
        if (place == CellPlace.None) return;
        cell.Object.Position = new(place.At, cell.Object.Position.Z);
        var data = m_listData![place.Row];
        data.Index = place.Row;
        cell.Draw(data);
    }

    IEnumerator<object?> Center(int line)
    {
        yield return Wait.EndOfFrame;
        if (!IsInit || !view!.Overflows(view.Axes) || Scroll == line * Pitch) yield break;
        view.Stop();
        float way = ((line + 0.5f) * Pitch - Scroll) * Scale - ViewLength / 2;
        view.MoveBy(IsSideways ? new(-way, 0) : new(0, way));
        UpdateAllCellData();
    }

    void OnDragFinished()
    {
        foreach (var cell in cells)
            if (cell.Object.Active) cell.Slot?.OnDragFinished(GetCellData(cell.Row));
    }

    void OnAnchorChanged()
    {
        if (!IsInit) return;
        if (CountLines() is var lines && lines != m_maxLine) Debug.LogWarningFormat("CellCount should change : {0} -> {1}", m_maxLine, lines);
        UpdateAllCellData();
    }

    sealed class Cell(SceneObject thing)
    {
        public SceneObject Object => thing;
        public UIReuseScrollViewCell? Slot { get; } = thing.Get<UIReuseScrollViewCell>();
        public int Row { get; set; } = CellPlace.None.Row;

        /// <summary>An error in one cell leaves the others as they are.</summary>
        public void Draw(IReuseCellData data)
        {
            try
            {
                Slot?.UpdateData(data);
            }
            catch (Exception error)
            {
                Log.Error(error, $"{Slot}, row {Row}");
            }
        }
    }
}

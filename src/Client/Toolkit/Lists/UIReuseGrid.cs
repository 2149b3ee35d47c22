using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows a list of any length with a few cells, which are reused while the list scrolls. A cell is only updated when it
/// gets another item or the items have changed. The grid belongs below a <see cref="UIReuseScrollView"/>; its first
/// cell is at its own position.
/// </summary>
public partial class UIReuseGrid : Component
{
    /// <summary>The scroll view of the grid. By default, it is the closest one above the grid.</summary>
    public UIReuseScrollView? m_ReuseScrollView { get; set; }

    /// <summary>Template of the cells, used if <see cref="InitData"/> was called without a factory.</summary>
    public Template? m_ScrollViewTemplate { get; set; }

    // Distances between the centers of neighboring cells.
    public int m_cellWidth { get; set; }
    public int m_cellHeight { get; set; }

    /// <summary>Number of cells side by side, across the scroll direction.</summary>
    public int m_Column { get; set; } = 1;

    /// <summary>Space before the first and after the last cell, for parts that extend beyond a cell.</summary>
    public float EndMargin { get; set; }

    /// <summary>
    /// Index of the selected item, or -1 for none. Its line is larger than the others by
    /// <see cref="SelectedExtraSize"/>.
    /// </summary>
    public int SelectedIndex
    {
        get;
        set
        {
            int previousIndex = field;
            if (previousIndex == value)
                return;
            field = value;
            if (!IsInit)
                return;
            UpdateContentBounds();
            PlaceCells();
            UpdateCellData(previousIndex);
            UpdateCellData(value);
        }
    } = -1;
    public float SelectedExtraSize { get; set; }

    /// <summary>Whether the grid creates its cells when it starts, without a call of <see cref="InitData"/>.</summary>
    public bool m_InitCreateData { get; set; }

    public List<IReuseCellData>? m_listData { get; set; }

    public int MaxCellData => m_listData?.Count ?? 0;

    public IReuseCellData? GetCellData(int index) => index >= 0 && index < MaxCellData ? m_listData![index] : null;

    // The following methods update the cells if refresh is true. Otherwise, call UpdateAllCellData after the last
    // change.

    public void AddItem(IReuseCellData data, bool refresh)
    {
        if (m_listData == null)
            Debug.LogWarning("m_listData null");
        (m_listData ??= []).Add(data);
        if (refresh)
            UpdateAllCellData(true);
    }

    public void InsertItem(int index, IReuseCellData data, bool refresh)
    {
        (m_listData ??= []).Insert(index, data);
        if (refresh)
            UpdateAllCellData(true);
    }

    public void RemoveItem(IReuseCellData data, bool refresh)
    {
        m_listData?.Remove(data);
        if (refresh)
            UpdateAllCellData(true);
    }

    public void ClearItem(bool refresh)
    {
        m_listData?.Clear();
        if (refresh)
            UpdateAllCellData(true);
    }

    /// <summary>Replaces all items. The cells stay unchanged until <see cref="UpdateAllCellData"/> is called.</summary>
    public void ChangeItem(List<IReuseCellData> list)
    {
        m_listData = list;
        // Screens also select and scroll to items that no cell has shown yet.
        foreach (var (index, item) in list.Index())
            item.Index = index;
    }

    /// <summary>Adapts the grid to the number of items and the size of the view.</summary>
    /// <param name="refresh">Whether to stop scrolling and update all cells, too.</param>
    public void UpdateAllCellData(bool refresh = true)
    {
        if (!IsInit || view == null)
            return;
        if (refresh)
            view.Stop();
        UpdateContentBounds();
        Reposition();
        if (!refresh)
            return;
        foreach (var cell in cells)
            cell.Placement = null;
        PlaceCells();
    }

    /// <summary>Updates the cell that shows the item at an index, if there is one.</summary>
    public void UpdateCellData(int index)
    {
        if (GetCellData(index) is { } data)
            UpdateCellData(index, data);
    }

    /// <summary>Shows data in the cell of the item at an index, if there is one.</summary>
    public void UpdateCellData(int index, IReuseCellData data)
    {
        if (cells.Find(cell => cell.Row == index) is { } cell)
            UpdateCell(cell, data);
    }

    /// <summary>
    /// Scrolls the line of an item to the center of the view at the end of this frame, even if the list is hidden.
    /// </summary>
    public void SetPosition(int index) => Routine.Start(CenterLine(index / m_Column));

    /// <summary>Calls an action with each component of type <typeparamref name="T"/> on the cells.</summary>
    public void SendMessageFromCellList<T>(Action<T> message)
        where T : class
    {
        for (int i = 0; i < cells.Count; i++)
            SendMessageFromCellList(message, i);
    }

    /// <summary>Calls an action with each component of type <typeparamref name="T"/> on one cell.</summary>
    /// <param name="index">Index of the cell, not of an item. Nothing happens if there is no such cell.</param>
    public void SendMessageFromCellList<T>(Action<T> message, int index)
        where T : class
    {
        if (index < 0 || index >= cells.Count)
            return;
        foreach (var receiver in cells[index].Object.GetAll<T>().ToArray())
            message(receiver);
    }
}

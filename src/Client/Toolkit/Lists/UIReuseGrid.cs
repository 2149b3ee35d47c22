using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A list of any length in a few cells. It stands in a <see cref="UIReuseScrollView"/>, its first cell on its own
/// place, and draws a cell only when that gets another item or the items have changed.
/// </summary>
public partial class UIReuseGrid : Component
{
    /// <summary>The one above where none is named.</summary>
    public UIReuseScrollView? m_ReuseScrollView { get; set; }

    /// <summary>What a cell is made of when no factory says it.</summary>
    public Template? m_ScrollViewTemplate { get; set; }

    /// <summary>From the start of one cell to the start of the next.</summary>
    public int m_cellWidth { get; set; }
    public int m_cellHeight { get; set; }

    /// <summary>Cells side by side, across the way in which the list runs.</summary>
    public int m_Column { get; set; } = 1;

    /// <summary>Before the first and behind the last cell: room for what reaches over their edges.</summary>
    public float EndMargin { get; set; }

    /// <summary>The item that stands out; -1 for none. Its line is longer than the others, which make room.</summary>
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

    /// <summary>Makes the cells at the start, without waiting for <see cref="InitData"/>.</summary>
    public bool m_InitCreateData { get; set; }

    public List<IReuseCellData>? m_listData { get; set; }

    public int MaxCellData => m_listData?.Count ?? 0;

    public IReuseCellData? GetCellData(int index) => index >= 0 && index < MaxCellData ? m_listData![index] : null;

    // With refresh the cells show the change at once; without, they wait for UpdateAllCellData.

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

    /// <summary>Takes another list and draws nothing yet.</summary>
    public void ChangeItem(List<IReuseCellData> list) => m_listData = list;

    /// <summary>Measures the list anew and, with refresh, draws every cell.</summary>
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

    /// <summary>Draws the cell that shows this item, if there is one.</summary>
    public void UpdateCellData(int index)
    {
        if (GetCellData(index) is { } data)
            UpdateCellData(index, data);
    }

    public void UpdateCellData(int index, IReuseCellData data)
    {
        if (cells.Find(cell => cell.Row == index) is { } cell)
            UpdateCell(cell, data);
    }

    /// <summary>
    /// Brings the item's line to the middle of the view, at the end of this frame; also while nobody sees the list.
    /// </summary>
    public void SetPosition(int index) => Routine.Start(CenterLine(index / m_Column));

    /// <summary>Calls all components of the cells that understand it.</summary>
    public void SendMessageFromCellList<T>(Action<T> message)
        where T : class
    {
        for (int i = 0; i < cells.Count; i++)
            SendMessageFromCellList(message, i);
    }

    /// <summary>The same for the cell at one place among the cells, if it exists.</summary>
    public void SendMessageFromCellList<T>(Action<T> message, int index)
        where T : class
    {
        if (index < 0 || index >= cells.Count)
            return;
        foreach (var receiver in cells[index].Object.GetAll<T>().ToArray())
            message(receiver);
    }
}

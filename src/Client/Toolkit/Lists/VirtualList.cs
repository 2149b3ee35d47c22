using Orrik.Host;

namespace Velmora;

/// <summary>
/// Scrollable list of any length in the style of the theme, with a scroll bar on the right. One item can be selected,
/// and can be larger than the others.
/// </summary>
public sealed class VirtualList : Widget
{
    /// <summary>Width of the scroll bar and its distance from the cells.</summary>
    public const float BarSpace = Theme.Lists.ScrollBarWidth + Theme.Lists.ScrollBarGap;

    /// <summary>
    /// Space above and below the scroll bar. It keeps the bar inside the round corners of popups whose list reaches
    /// their edge.
    /// </summary>
    const float BarMargin = 28;

    /// <summary>
    /// Space on both sides of the cells in which their outlines and the marks on their corners are visible.
    /// </summary>
    const float SideMargin = Theme.Lists.ScrollBarGap;

    readonly ListScrollBar bar = new();

    /// <param name="createCell">Creates a cell of this height. The columns share the width of the list.</param>
    /// <param name="gap">Distance between two cells. Half of it is before the first and after the last cell.</param>
    public VirtualList(
        float width,
        float height,
        float cellHeight,
        Func<UIReuseScrollViewCell> createCell,
        int columns = 1,
        float gap = Theme.ListGap
    )
    {
        Grid = new()
        {
            m_cellHeight = (int)(cellHeight + gap),
            m_cellWidth = (int)(width - BarSpace) / columns,
            m_Column = columns,
            EndMargin = gap / 2,
        };
        ScrollView.VerticalBar = bar;
        this.With(ScrollView.With(Grid), bar);
        Resized += UpdateLayout;
        SetSize(width, height);
        Grid.InitData(() => createCell().Object);
    }

    public UIReuseScrollView ScrollView { get; } = new();
    public UIReuseGrid Grid { get; }

    /// <summary>
    /// Index of the selected item, or -1 for none. Its cell has set <see cref="UIReuseScrollViewCell.IsSelected"/>.
    /// </summary>
    public int SelectedIndex
    {
        get => Grid.SelectedIndex;
        set => Grid.SelectedIndex = value;
    }

    /// <summary>
    /// Space that the cells leave free on their left and right. The scroll bar is moved towards the contents by it.
    /// </summary>
    public float CellMargin
    {
        get;
        init
        {
            field = value;
            UpdateLayout();
        }
    }

    /// <summary>Difference in height between the selected cell and the others.</summary>
    public float SelectedExtraSize
    {
        get => Grid.SelectedExtraSize;
        init => Grid.SelectedExtraSize = value;
    }

    /// <summary>
    /// Height of the area at each end in which cells fade out. When the list is scrolled to an end, this area is free.
    /// By default, cells are cut off at the ends.
    /// </summary>
    public float FadeHeight
    {
        set => ScrollView.Softness = new(0, value);
    }

    /// <summary>Replaces all items and scrolls to the first one.</summary>
    public void Show(IEnumerable<IReuseCellData> items)
    {
        Update(items);
        ScrollView.ResetPosition();
    }

    /// <summary>
    /// Replaces all items. The list keeps its scroll position as far as it is long enough.
    /// </summary>
    public void Update(IEnumerable<IReuseCellData> items)
    {
        Grid.ChangeItem([.. items]);
        Update();
    }

    /// <summary>Updates all cells after items have changed.</summary>
    public void Update() => Grid.UpdateAllCellData();

    /// <summary>Updates the cell of one item after it has changed.</summary>
    public void Update(int item) => Grid.UpdateCellData(item);

    /// <summary>Scrolls an item to the center, or as close as the ends of the list allow.</summary>
    public void Center(int item) => Grid.SetPosition(item);

    void UpdateLayout()
    {
        ScrollView.Size = new(Width - BarSpace + 2 * SideMargin, Height);
        ScrollView.Panel.RegionCenter = new(-BarSpace / 2, 0);
        Grid.Object.X = -BarSpace / 2;
        bar.Height = Math.Max(0, Height - 2 * BarMargin);
        bar.Object.X = (Width - Theme.Lists.ScrollBarWidth) / 2 - CellMargin;
        Grid.OnViewResized();
    }
}

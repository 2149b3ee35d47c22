using Orrik.Host;

namespace Velmora;

/// <summary>
/// A list of any length in the theme's look, with a bar at its right side. One item may be chosen: it can grow, and the
/// others make room.
/// </summary>
public sealed class VirtualList : Widget
{
    const float BarSpace = Theme.Lists.ScrollBarWidth + Theme.Lists.ScrollBarGap;

    /// <summary>
    /// What reaches over a cell's sides is seen as far as the bar: rings around chosen ones, and the marks on their
    /// corners.
    /// </summary>
    const float SideMargin = Theme.Lists.ScrollBarGap;

    readonly ScrollBar bar = new()
    {
        Width = Theme.Lists.ScrollBarWidth,
        Thumb = new Shape(Theme.Lists.ScrollBarWidth, 0, Theme.Pink, Shape.Round) { Depth = 1 },
    };
    readonly Shape track = new(
        Theme.Lists.ScrollBarWidth,
        0,
        Theme.BadgeStyles.TrackColor.WithAlpha(0x60),
        Shape.Round
    );

    /// <param name="createCell">Makes a cell of this height. The columns share the width.</param>
    /// <param name="gap">Between two cells, and before the first and behind the last one.</param>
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
        ScrollView.VerticalBar = bar.With(track);
        this.With(ScrollView.With(Grid), bar);
        Resized += UpdateLayout;
        SetSize(width, height);
        Grid.InitData(() => createCell().Object);
    }

    public UIReuseScrollView ScrollView { get; } = new();
    public UIReuseGrid Grid { get; }

    /// <summary>
    /// The item that stands out; -1 for none. Its cell hears of it by <see cref="UIReuseScrollViewCell.IsSelected"/>.
    /// </summary>
    public int SelectedIndex
    {
        get => Grid.SelectedIndex;
        set => Grid.SelectedIndex = value;
    }

    /// <summary>How much higher the chosen cell is.</summary>
    public float SelectedExtraSize
    {
        get => Grid.SelectedExtraSize;
        init => Grid.SelectedExtraSize = value;
    }

    /// <summary>Shows these items from the first one on.</summary>
    public void Show(IEnumerable<IReuseCellData> items)
    {
        Update(items);
        ScrollView.ResetPosition();
    }

    /// <summary>
    /// Shows these items in place of the others; the list stays where it is, as far as it still reaches.
    /// </summary>
    public void Update(IEnumerable<IReuseCellData> items)
    {
        Grid.ChangeItem([.. items]);
        Update();
    }

    /// <summary>Draws its items anew, or only one of them.</summary>
    public void Update() => Grid.UpdateAllCellData();

    public void Update(int item) => Grid.UpdateCellData(item);

    /// <summary>Brings an item to the middle, as far as the list reaches.</summary>
    public void Center(int item) => Grid.SetPosition(item);

    void UpdateLayout()
    {
        ScrollView.Size = new(Width - BarSpace + 2 * SideMargin, Height);
        ScrollView.Panel.RegionCenter = new(-BarSpace / 2, 0);
        Grid.Object.X = -BarSpace / 2;
        track.Height = bar.Height = Height;
        bar.Object.X = (Width - Theme.Lists.ScrollBarWidth) / 2;
        Grid.OnViewResized();
    }
}

using Orrik.Host;

namespace Velmora;

/// <summary>
/// A list of any length in the theme's look, with a bar at its right side. One item may be chosen: it can grow, and the
/// others make room.
/// </summary>
public sealed class LongList : Widget
{
    const float Side = Theme.Lists.BarWidth + Theme.Lists.BarGap;

    /// <summary>
    /// What reaches over a cell's sides is seen as far as the bar: rings around chosen ones, and the marks on their
    /// corners.
    /// </summary>
    const float Around = Theme.Lists.BarGap;

    readonly ScrollBar bar = new()
    {
        Width = Theme.Lists.BarWidth,
        Thumb = new Shape(Theme.Lists.BarWidth, 0, Theme.Pink, Shape.Round) { Depth = 1 },
    };
    readonly Shape track = new(Theme.Lists.BarWidth, 0, Theme.Marks.Track.WithAlpha(0x60), Shape.Round);

    /// <param name="cell">Makes a cell of this height. The columns share the width.</param>
    /// <param name="gap">Between two cells, and before the first and behind the last one.</param>
    public LongList(
        float width,
        float height,
        float cellHeight,
        Func<UIReuseScrollViewCell> cell,
        int columns = 1,
        float gap = Theme.ListGap
    )
    {
        Grid = new()
        {
            m_cellHeight = (int)(cellHeight + gap),
            m_cellWidth = (int)(width - Side) / columns,
            m_Column = columns,
            EndRoom = gap / 2,
        };
        ScrollView.VerticalBar = bar.With(track);
        this.With(ScrollView.With(Grid), bar);
        Resized += Fit;
        SetSize(width, height);
        Grid.InitData(() => cell().Object);
    }

    public UIReuseScrollView ScrollView { get; } = new();
    public UIReuseGrid Grid { get; }

    /// <summary>
    /// The item that stands out; -1 for none. Its cell hears of it by <see cref="UIReuseScrollViewCell.IsChosen"/>.
    /// </summary>
    public int Chosen
    {
        get => Grid.Chosen;
        set => Grid.Chosen = value;
    }

    /// <summary>How much higher the chosen cell is.</summary>
    public float ChosenExtra
    {
        get => Grid.ChosenExtra;
        init => Grid.ChosenExtra = value;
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

    void Fit()
    {
        ScrollView.Size = new(Width - Side + 2 * Around, Height);
        ScrollView.Panel.RegionCenter = new(-Side / 2, 0);
        Grid.Object.X = -Side / 2;
        track.Height = bar.Height = Height;
        bar.Object.X = (Width - Theme.Lists.BarWidth) / 2;
        Grid.TakeSize();
    }
}

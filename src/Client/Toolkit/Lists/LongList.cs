using Orrik.Host;

namespace Velmora;

/// <summary>A list of any length in the theme's look: the view of it, a bar at its right side, and the grid with the items.</summary>
public sealed class LongList : Widget
{
    const float Side = Theme.Lists.BarWidth + Theme.Lists.BarGap;

    readonly ScrollBar bar = new() { Width = Theme.Lists.BarWidth, Thumb = new Shape(Theme.Lists.BarWidth, 0, Theme.Pink, Shape.Round) { Depth = 1 } };
    readonly Shape track = new(Theme.Lists.BarWidth, 0, Theme.Marks.Track.WithAlpha(0x60), Shape.Round);

    /// <param name="cell">Makes a cell. Cells stand so far apart as this height and the width between them say.</param>
    public LongList(float width, float height, float cellHeight, Func<UIReuseScrollViewCell> cell, int columns = 1)
    {
        Grid = new() { m_cellHeight = (int)cellHeight, m_cellWidth = (int)(width - Side) / columns, m_Column = columns };
        ScrollView.VerticalBar = bar.With(track);
        this.With(ScrollView.With(Grid), bar);
        Resized += Fit;
        SetSize(width, height);
        Grid.InitData(() => cell().Object);
    }

    public UIReuseScrollView ScrollView { get; } = new();
    public UIReuseGrid Grid { get; }

    /// <summary>Shows these items from the first one on.</summary>
    public void Show(IEnumerable<IReuseCellData> items)
    {
        Grid.ChangeItem([.. items]);
        Grid.UpdateAllCellData();
        ScrollView.ResetPosition();
    }

    void Fit()
    {
        ScrollView.Size = new(Width - Side, Height);
        ScrollView.Panel.RegionCenter = new(-Side / 2, 0);
        Grid.Object.X = -Side / 2;
        track.Height = bar.Height = Height;
        bar.Object.X = (Width - Theme.Lists.BarWidth) / 2;
    }
}

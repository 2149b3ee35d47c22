using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Lists that keep one of their cells at a certain position.</summary>
public sealed class CenteredListTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly Grid cells = new()
    {
        CellWidth = 100,
        CellHeight = 100,
        Pivot = Pivot.Left,
    };
    readonly ScrollView view = new() { Size = new(400, 400), Axes = Axes.X };

    public void Dispose() => host.Dispose();

    void CreateCells(int count)
    {
        if (view.Axes == Axes.Y)
            cells.CellsPerLine = 1;
        for (int i = 0; i < count; i++)
            cells.With(new Widget { Width = 100, Height = 100 }.Named($"{i}"));
        host.UiRoot.With(view.With(cells));
        host.Run(0.1);
    }

    SceneObject this[int index] => cells.Object.Children[index];

    /// <summary>Number of cells that have been scrolled out of view.</summary>
    float ScrolledCells => MathF.Round((view.Panel.Region.Left - view.ContentBounds!.Value.Left) / 100, 1);

    [Theory]
    [InlineData(5, 4), InlineData(0, 0), InlineData(9, 6)]
    public void A_selected_cell_moves_to_the_position_of_the_pivot(int selected, float scrolled)
    {
        var pivot = cells.Object.Add<VL2CustomPivotGrid>();
        pivot.pivotIndex = 1;
        CreateCells(10);
        foreach (int focus in (int[])[3, selected])
        {
            pivot.OnFocus(this[focus]);
            host.Run(2);
        }
        Assert.Equal(scrolled, ScrolledCells);
    }

    [Theory]
    [InlineData(3, 0), InlineData(12, 7), InlineData(20, 15), InlineData(23, 16)]
    public void A_row_opens_with_the_selected_cell_near_its_left_end(int selected, float scrolled)
    {
        CreateCells(24);
        var opening = new VL2CustomPivotGrid2 { scrollView = view, grid = cells };
        host.UiRoot.With(opening);
        opening.OnStart(selected, 24);
        host.Step();
        Assert.True(this[1].X - this[0].X > 5000);
        host.Run(2.2);
        Assert.Equal((100, scrolled), (this[1].X - this[0].X, ScrolledCells));
    }

    /// <summary>
    /// The middle is between the margins of the window. Cards that don't fit start at the left, so that the first one
    /// is completely visible.
    /// </summary>
    [Theory]
    [InlineData(2, 500 + (CardCarousel.ShadowMargin - Theme.Margin) / 2), InlineData(9, CardCarousel.ShadowMargin + 50)]
    public void Cards_are_in_the_middle_if_all_of_them_fit(int count, float center)
    {
        var carousel = new CardCarousel(100) { Width = count == 2 ? 200 : 2000 };
        host.UiRoot.With(new WidgetScreen(), carousel);
        Widget[] cards = [.. Enumerable.Range(0, count).Select(static _ => new Widget().Sized(100, 100))];
        foreach (var card in cards)
            carousel.Add(card);
        carousel.Reset();
        host.Run(1);
        carousel.Width = 1000; // The player has resized the window.
        host.Run(1);
        var visible = count == 2 ? cards : cards[..1];
        Assert.Equal(center, visible.Average(card => carousel.Object.ToLocal(card.Object.ToWorld(default)).X), 0.5f);
    }

    /// <summary>While the row is hidden, the window changes its size, too.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Scrolled_cards_keep_their_position_in_a_resized_window_until_all_of_them_fit(bool isHidden)
    {
        var carousel = new CardCarousel(100) { Width = 800 };
        host.UiRoot.With(new WidgetScreen(), carousel);
        var first = new Widget().Sized(100, 100);
        carousel.Add(first);
        for (int i = 1; i < 9; i++)
            carousel.Add(new Widget().Sized(100, 100));
        carousel.Reset();
        host.Run(1);
        float start = GetX();
        carousel.Object.FindInChildren<ScrollView>()!.MoveBy(new(-150, 0));
        Resize(760);
        Assert.Equal(start - 150, GetX(), 0.5f);
        Resize(2000);
        Resize(760);
        Assert.Equal(start, GetX(), 0.5f);

        void Resize(float width)
        {
            carousel.Object.Active = !isHidden;
            host.Run(0.1);
            carousel.Width = width;
            host.Run(0.1);
            carousel.Object.Active = true;
            host.Run(0.1);
        }

        // The origin of the row is at its left edge.
        float GetX() => carousel.Object.ToLocal(first.Object.ToWorld(default)).X;
    }

    [Fact]
    public void The_highlight_moves_on_when_the_list_is_dragged()
    {
        var grid = cells.Object.Add<VL2FixedHighlightGrid>();
        CreateCells(8);
        foreach (var cell in cells.Object.Children)
            grid.AddItem(cell);
        grid.SetHighlight(2);
        host.Run(2);
        Assert.Equal(2, grid.activeIndex);
        int finger = Touches.Press(new(960, 540));
        host.Step();
        for (int i = 1; i <= 20; i++)
        {
            Touches.Move(finger, new(960 - 10 * i, 540));
            host.Step();
        }
        host.Step();
        Assert.Equal(4, grid.activeIndex);
        Touches.Release(finger);
    }

    sealed class RecordingListener : Component, ICenteredItemListener
    {
        public List<string> Names { get; } = [];

        public void OnCenter(SceneObject centeredObject) => Names.Add(centeredObject.Name);
    }

    [Fact]
    public void The_previous_and_the_new_centered_cell_are_reported_in_this_order()
    {
        view.Axes = Axes.Y;
        var listener = new RecordingListener();
        view.Object.Add<VL2ScrollViewAutoCenter>().Target = listener;
        cells.Object.Add<Centering>();
        CreateCells(5);
        view.MoveBy(new(0, 205));
        host.Run(0.1);
        view.MoveBy(new(0, 100));
        host.Run(0.1);
        view.MoveBy(new(0, 500));
        host.Run(0.05);
        Assert.Equal(["0", "2", "2", "3"], listener.Names);
    }

    [Theory]
    [InlineData(0, 0, 1), InlineData(283, -117, 0.64f), InlineData(-400, -400, 0.6f), InlineData(900, -400, 0.6f)]
    public void Items_far_from_the_center_of_an_arc_are_smaller(float height, float side, float scale)
    {
        var item = new Widget().At(0, height);
        item.Object.Add<UIReuseDragScrollView>();
        host.UiRoot.With(view.With(item), new EllipseList { scrollView = view });
        host.Run(0.1);
        Assert.Equal(side, item.Object.X, 0.5f);
        Assert.Equal(scale, item.Object.Scale.X, 0.01f);
    }

    sealed class UserStage(int id) : ICommonUserStage
    {
        public int StageId => id;
        public StageState State => default;
        public IGameRecord? Record => null;
        public int RequiredTicketCount => 0;
    }

    static RankPlayStageDataListItem CreateStage(int id) =>
        new()
        {
            Today = 3,
            Data = new(
                new UserStage(id),
                new QuickPlayStageBase(
                    new QuickPlaySongBase(new() { Element = ElementType.EL_DANCE }),
                    new() { SongPatternId = id }
                )
            ),
        };

    [Fact]
    public void The_list_starts_at_the_stage_of_today_and_only_the_centered_stage_can_be_selected()
    {
        view.Axes = Axes.Y;
        cells.CellsPerLine = 1;
        var info = new Image();
        var selector = new VL2RightVerticalStageSelector
        {
            grid = cells,
            centerOnChild = cells.Object.Add<Centering>(),
            CurrentSongInfoObject = info.Object,
            CurrentSongElementColorSprite = info,
        };
        host.UiRoot.With(view.With(cells), info, selector);
        List<string> events = [];
        selector.Initialize(3, id => events.Add($"centered {id}"), id => events.Add($"selected {id}"));
        selector.ApplyDataList([.. Enumerable.Range(1, 7).Select(CreateStage)]);
        host.Run(2);
        Assert.Equal((true, "frm_Box_Type_Dance"), (info.Object.Active, info.SpriteName));
        this[4].Get<RankSongListItemSlot>()!.OnClick();
        this[2].Get<RankSongListItemSlot>()!.OnClick();
        this[4].Get<RankSongListItemSlot>()!.OnCenter();
        Assert.Equal(["centered 3", "selected 3", "centered 5"], events);
        Assert.False(info.Object.Active, "This stage is not open yet.");
    }
}

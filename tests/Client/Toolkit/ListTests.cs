/*
 * Tests scrolling containers by moving them, stepping a test host and comparing positions, active
 * objects and updated cells. In the list tests, cells write the index of each item they receive
 * into one shared record, which shows whether a cell was reused or needlessly updated; it has to
 * be cleared before the action of interest. Expected positions follow from the sizes chosen in
 * each test. The page tests cover paging, centering by click, menu buttons and hiding of distant
 * groups, and run the host long enough for movements to end.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Long lists that reuse a few cells.</summary>
public sealed class ListTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly UIReuseScrollView view = new() { Size = new(400, 450), Effect = DragEffect.Momentum };
    readonly UIReuseGrid grid = new() { m_cellWidth = 100, m_cellHeight = 100 };
    readonly List<int> updated = [];

    public void Dispose() => host.Dispose();

    sealed class Item : IReuseCellData
    {
        public int Index { get; set; }
    }

    sealed class Cell : UIReuseScrollViewCell
    {
        /// <summary>
        /// Set by the function that creates the cell, before the grid passes any item to it.
        /// </summary>
        public List<int> Updated = null!;

        public override void UpdateData(IReuseCellData? data) => Updated.Add(data!.Index);
    }

    /// <summary>Creates a list in a view with a length of 450, and updates its cells for the first time.</summary>
    void CreateList(int count, int columns = 1, Axes axes = Axes.Y)
    {
        view.Axes = axes;
        grid.m_Column = columns;
        if (axes == Axes.X)
            view.Size = new(450, 400);
        host.UiRoot.With(view.With(grid));
        grid.InitData(() => new Cell { Updated = updated }.Object);
        // Adding without a refresh leaves the layout to the single update after the loop. The
        // record is cleared at the end, so tests only see updates that they cause themselves.
        for (int i = 0; i < count; i++)
            grid.AddItem(new Item(), refresh: false);
        grid.UpdateAllCellData();
        host.Step();
        updated.Clear();
    }

    /// <summary>Runs one frame and returns the indexes of the items whose cells were updated in it.</summary>
    int[] StepAndGetUpdated()
    {
        updated.Clear();
        host.Step();
        return [.. updated.Order()];
    }

    /// <summary>
    /// A positive distance leads to later items on both axes: the content moves up in a vertical
    /// list and to the left in a horizontal one.
    /// </summary>
    void Scroll(float distance) => view.MoveRelative(view.Axes == Axes.X ? new(-distance, 0, 0) : new(0, distance, 0));

    /// <summary>
    /// Returns the indexes of all items that are at least partly visible, derived from their positions.
    /// </summary>
    string GetVisibleItems()
    {
        // Cells are 100 long and positioned by their centers, hence the 50 on each side. The
        // distance from the grid's origin divided by 100 gives the row; with several columns, the
        // cells of a row give the same number and Distinct keeps one, so the result then lists
        // rows.
        var region = view.Panel.Region;
        return string.Join(
            ' ',
            grid.Object.Children.Where(static cell => cell.Active)
                .Select(cell => (cell.Name, Position: view.Object.ToLocal(cell.WorldPosition)))
                .Where(cell =>
                    cell.Position.X + 50 > region.Left
                    && cell.Position.X - 50 < region.Right
                    && cell.Position.Y + 50 > region.Bottom
                    && cell.Position.Y - 50 < region.Top
                )
                .Select(cell =>
                    (int)(view.Axes == Axes.X ? cell.Position.X - grid.Object.X : grid.Object.Y - cell.Position.Y) / 100
                )
                .Distinct()
                .Order()
        );
    }

    /// <summary>Otherwise, lists would scroll to the first item instead.</summary>
    [Fact]
    public void New_items_have_an_index_before_a_cell_shows_them()
    {
        List<IReuseCellData> items = [.. Enumerable.Range(0, 20).Select(static _ => new Item())];
        grid.ChangeItem(items);
        Assert.Equal(Enumerable.Range(0, 20), items.Select(static item => item.Index));
    }

    /// <summary>Each cell is described by its row and position, or by "-" if it is not used.</summary>
    [Theory]
    [InlineData(1, false, 0, 9, "0:0,0 1:0,-100 2:0,-200 3:0,-300")]
    [InlineData(1, false, 99, 9, "0:0,0 1:0,-100 2:0,-200 3:0,-300")]
    [InlineData(1, false, 100, 9, "4:0,-400 1:0,-100 2:0,-200 3:0,-300")]
    [InlineData(1, false, 101, 9, "4:0,-400 1:0,-100 2:0,-200 3:0,-300")]
    [InlineData(1, false, 5000, 9, "8:0,-800 5:0,-500 6:0,-600 7:0,-700")]
    [InlineData(1, false, -70, 9, "0:0,0 1:0,-100 2:0,-200 3:0,-300")]
    [InlineData(1, false, 150, 3, "0:0,0 1:0,-100 2:0,-200 -")]
    [InlineData(1, false, 0, 0, "- - - -")]
    [InlineData(1, true, 250, 9, "4:400,0 5:500,0 2:200,0 3:300,0")]
    [InlineData(2, false, 100, 5, "4:-25,-200 - 2:-25,-100 3:25,-100")]
    [InlineData(2, true, 0, 3, "0:0,25 1:0,-25 2:100,25 -")]
    public void A_cell_keeps_its_row_while_the_row_is_near(
        int columns,
        bool isHorizontal,
        float scroll,
        int rows,
        string expected
    )
    {
        // Here rows counts items, and a cell's Row is an item index. An item goes to the cell at
        // its index modulo the number of cells, so it stays there while others are replaced.
        // Scrolling by 5000 is limited to the last four of nine items, 5 to 8, and item 8 lands in
        // cell 8 % 4 = 0. With two columns, scrolling by 100 starts at item 2; cell 1 stays unused
        // because there is no item 5.
        var cells = new CellPlacement[4];
        new GridShape(100, 50, columns, isHorizontal).PlaceCells(scroll, rows, cells);
        Assert.Equal(
            expected,
            string.Join(
                ' ',
                cells.Select(static cell =>
                    cell.Row < 0 ? "-" : $"{cell.Row}:{(int)cell.Position.X},{(int)cell.Position.Y}"
                )
            )
        );
    }

    /// <summary>
    /// A length of 450 shows up to five rows at the start, and one more is kept in reserve. Up to a
    /// scroll of 80, row 0 is still the first one and nothing changes. At 120, rows 1 to 6 are
    /// needed, so only row 6 is new; at 370, rows 3 to 8 add 7 and 8. The jump to 5370 replaces all
    /// six rows.
    /// </summary>
    [Theory]
    [InlineData(1, Axes.Y), InlineData(1, Axes.X), InlineData(3, Axes.Y), InlineData(3, Axes.X)]
    public void Only_cells_with_another_item_are_updated(int columns, Axes axes)
    {
        CreateList(100 * columns, columns, axes);
        Assert.Equal((6 * columns, "0 1 2 3 4"), (grid.MaxCellList, GetVisibleItems()));
        int[] GetIndexes(int first, int count) => [.. Enumerable.Range(first * columns, count * columns)];

        Assert.Empty(StepAndGetUpdated());
        Scroll(40);
        Assert.Empty(StepAndGetUpdated());
        Scroll(40);
        Assert.Empty(StepAndGetUpdated());
        Scroll(40);
        Assert.Equal(GetIndexes(6, 1), StepAndGetUpdated());
        Scroll(250);
        Assert.Equal(GetIndexes(7, 2), StepAndGetUpdated());
        Assert.Equal("3 4 5 6 7 8", GetVisibleItems());
        Scroll(5000);
        Assert.Equal(GetIndexes(53, 6), StepAndGetUpdated());
        Scroll(-100);
        Assert.Equal(GetIndexes(52, 1), StepAndGetUpdated());
        grid.UpdateAllCellData();
        // The record still holds the one row updated by the last step, which is subtracted here.
        Assert.Equal(6 * columns, updated.Count - columns);
    }

    /// <summary>
    /// A length of 820 touches nine rows, and one in reserve makes ten. When the view shrinks to
    /// 250, three rows and one in reserve stay active; the other cells are deactivated but kept.
    /// </summary>
    [Fact]
    public void A_larger_view_gets_more_cells()
    {
        CreateList(100);
        view.Size = new(400, 820);
        host.Step();
        Assert.Equal((10, 10), (grid.MaxCellList, updated.Distinct().Count()));
        Assert.Equal(9, GetVisibleItems().Split(' ').Length);
        view.Size = new(400, 250);
        host.Step();
        Assert.Equal((10, 4), (grid.MaxCellList, grid.Object.Children.Count(static cell => cell.Active)));
    }

    /// <summary>
    /// Item 50 has its center at 5050, so the view covers 4825 to 5275, which is items 48 to 52.
    /// Items 1 and 99 are too close to an end to be centered, so the list stops at 0 or at 10000 -
    /// 450 = 9550.
    /// </summary>
    [Theory]
    [InlineData(50, "48 49 50 51 52")]
    [InlineData(1, "0 1 2 3 4")]
    [InlineData(99, "95 96 97 98 99")]
    public void An_item_is_centered_as_far_as_the_list_allows(int index, string expected)
    {
        CreateList(100);
        grid.SetPosition(index);
        host.Step();
        host.Step();
        Assert.Equal(expected, GetVisibleItems());
    }

    /// <summary>
    /// The list is at its end when its items disappear, so the old scroll position lies far beyond
    /// the three that remain and has to be corrected. Updating index 7, which no longer exists,
    /// must do nothing.
    /// </summary>
    [Fact]
    public void A_shortened_list_shows_its_end_without_old_cells()
    {
        CreateList(100);
        grid.SetPosition(99);
        host.Step();
        while (grid.MaxCellData > 3)
            grid.RemoveItem(grid.GetCellData(0)!, refresh: false);
        grid.UpdateAllCellData();
        host.Step();
        Assert.Equal("0 1 2", GetVisibleItems());
        updated.Clear();
        grid.UpdateCellData(1);
        grid.UpdateCellData(7);
        Assert.Equal([1], updated);
        grid.RemoveCellAll();
        Assert.False(grid.IsInit);
        // The grid counts as uninitialized at once, but its cells are only checked for removal
        // after a frame.
        host.Step();
        Assert.Empty(grid.Object.Children);
    }

    /// <summary>
    /// Cells are 86 high with gaps of 14, so centers start at 14 + 43 = 57 and lie 100 apart. The
    /// extra 40 for the selected item moves its own center by half, from 257 to 277, and all later
    /// ones by 40. After scrolling by 350, item 3 is at 397 - 350 = 47.
    /// </summary>
    [Fact]
    public void The_selected_item_gets_more_space_and_new_items_keep_the_scroll_position()
    {
        var list = new VirtualList(424, 500, 86, () => new Cell { Updated = updated }) { SelectedExtraSize = 40 };
        host.UiRoot.With(list);
        list.Show(Enumerable.Range(0, 100).Select(static _ => new Item()));
        host.Step();
        Assert.Equal("57 157 257 357 457 557", GetPositions()); // The first cell has a margin of 14.

        updated.Clear();
        list.SelectedIndex = 2;
        Assert.Equal([2], updated);
        host.Run(0.3);
        Assert.Equal("57 157 277 397 497 597", GetPositions());
        Assert.True(list.Grid.CellListData[2]!.IsSelected);

        list.ScrollView.MoveRelative(new(0, 350, 0));
        host.Step();
        Assert.Equal("47 147 247 347 447 547", GetPositions());
        list.Update(Enumerable.Range(0, 90).Select(static _ => new Item()));
        host.Step();
        Assert.Equal("47 147 247 347 447 547", GetPositions());
        list.Object.Active = false;
        // Centering is requested while the list is inactive and has to hold once it is shown. The
        // last item then ends at 500 - 57 = 443, as far down as the end margin allows.
        list.Center(89);
        host.Run(0.1);
        list.Object.Active = true;
        host.Step();
        Assert.EndsWith("443", GetPositions());

        string GetPositions()
        {
            var cells = list.Grid.Object.Children.Where(static cell => cell.Active);
            return string.Join(' ', cells.Select(GetDistanceFromTop).Order());
        }

        int GetDistanceFromTop(SceneObject cell)
        {
            var scrollObject = list.ScrollView.Object;
            // The view is 500 high and Y points up, so subtracting from 250 gives the distance
            // from its top edge.
            return (int)MathF.Round(250 - scrollObject.ToWorld(scrollObject.ToLocal(cell.WorldPosition)).Y);
        }
    }

    [Fact]
    public void An_item_can_prevent_its_list_from_being_dragged()
    {
        CreateList(100);
        var item = grid.Object.Children[2];
        // Item 2 covers 200 to 300 of the view's length of 450, so a press at the middle, 225,
        // lands on this handle. The list may only follow the finger while the handle is enabled.
        var handle = item.Add<Widget>().Sized(400, 100).Object.Add<UIReuseDragScrollView>();
        foreach (bool isOn in (bool[])[false, true])
        {
            handle.IsEnabled = isOn;
            var before = view.Panel.Offset;
            int finger = Touches.Press(new(960, 540));
            for (int i = 1; i < 5; i++)
            {
                host.Step();
                Touches.Move(finger, new(960, 540 + i * 20));
            }
            host.Step();
            Touches.Release(finger);
            host.Step();
            Assert.Equal(isOn, view.Panel.Offset != before);
        }
    }
}

/// <summary>Pages, items that are centered by a click, and menus with moving buttons.</summary>
public sealed class PageTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose() => host.Dispose();

    [Fact]
    public void Pages_are_turned_by_buttons_dots_and_swipes()
    {
        var view = new PageView(
            400,
            300,
            [.. Enumerable.Range(0, 3).Select(static _ => new Widget { Width = 400, Height = 300 })]
        );
        var pages = view.Pages;
        List<int> reportedPages = [];
        pages.OnUpdatePageCallback = reportedPages.Add;
        host.UiRoot.With(view);
        host.Run(0.1);
        string GetState()
        {
            string left = pages.activeLeftButtonObj!.Active ? " <" : "";
            string right = pages.activeRightButtonObj!.Active ? " >" : "";
            return $"{pages.activePage}{left}{right}";
        }

        var scroll = pages.Object.FindInParents<ScrollView>()!;
        // Waits until the page has stopped moving, then checks that it is centered as well as
        // reported as active.
        void Check(string expected)
        {
            host.Run(1.5);
            Assert.Equal(
                (expected, 0),
                (GetState(), MathF.Round(scroll.GetOffsetToCenter(pages.pageObjs[pages.activePage]).X))
            );
        }

        pages.OnLeftButtonClick();
        Check("0 >");
        pages.OnRightButtonClick();
        Check("1 < >");
        pages.dotObjs[2].Get<Trigger>()!.Click();
        Check("2 <");
        // There is no page after the last one, so this click changes nothing, like the click to
        // the left on page 0.
        pages.OnRightButtonClick();
        Check("2 <");
        Assert.Equal(pages.dotObjs[2].Position, pages.activeDotObj!.Position);

        reportedPages.Clear();
        // Unlike the buttons, this jumps without an animation: the callback and the new position
        // are checked before another frame runs.
        pages.ForcePage(0);
        Assert.Equal([0], reportedPages);
        Assert.Equal(0, scroll.GetOffsetToCenter(pages.pageObjs[0]).X, 0.1f);
        int finger = Touches.Press(new(960, 560));
        host.Step();
        // Drags 250 to the left over five frames, more than half of the page width of 400, which
        // turns one page.
        for (int i = 1; i < 6; i++)
        {
            Touches.Move(finger, new(960 - 50 * i, 560));
            host.Step();
        }
        Touches.Release(finger);
        Check("1 < >");
    }

    [Fact]
    public void Buttons_do_nothing_without_pages()
    {
        var pages = new PageView(400, 300).Pages;
        host.UiRoot.With(pages.Object.FindInParents<PageView>()!);
        host.Run(0.1);
        pages.OnRightButtonClick();
        pages.OnLeftButtonClick();
        Assert.Equal(0, pages.activePage);
    }

    /// <summary>
    /// The center of item 0 is at 50 and that of the view at 200. NodeCenterOnClick scrolls beyond
    /// the start of the list to center it, whereas UIReuseCenterOnClick stays within the list and
    /// leaves a distance of 50 - 200 = -150. Item 4 has enough items around it to be centered
    /// exactly.
    /// </summary>
    [Theory]
    [InlineData(typeof(NodeCenterOnClick), 0, 0)]
    [InlineData(typeof(UIReuseCenterOnClick), 0, -150)]
    [InlineData(typeof(UIReuseCenterOnClick), 4, 0)]
    public void A_clicked_item_is_centered(Type kind, int item, float expected)
    {
        var list = new Column();
        for (int i = 0; i < 9; i++)
            list.With(new Widget { Width = 100, Height = 100 });
        var view = new ScrollView { Size = new(400, 400) }.With(list);
        host.UiRoot.With(view);
        var node = (NodeCenterOnClick)list.Object.Children[item].Add(kind);
        int ended = 0;
        node.EndEvent = () => ended++;
        host.Run(0.1);
        list.Object.Children[item].Get<Trigger>()!.Click();
        host.Run(1);
        Assert.Equal((expected, 1), (MathF.Round(view.GetOffsetToCenter(list.Object.Children[item]).Y), ended));
        // The item is already in place, so moving to it again has to finish early instead of
        // waiting for a movement.
        var routine = node.Run(node.CR_MoveToCenter());
        host.Run(0.2);
        Assert.True(routine.IsDone);
    }

    [Fact]
    public void Menu_buttons_move_away_from_the_selected_one()
    {
        var menu = new ZQ2_ShopMenuSelectController
        {
            f_PosTime = 10,
            f_MoveDis = 100,
            f_MovSpd = 100,
        };
        for (int i = 0; i < 4; i++)
            menu.With(new Widget().Named($"{i}").Object.Add<ZQ2_ShopMenuButtonController>());
        host.UiRoot.With(menu);
        string GetPositions() => string.Join(' ', menu.Object.Children.Select(static button => (int)button.Y));
        host.Run(0.1);
        Assert.Equal("-10 -20 -30 -40", GetPositions());
        menu.Object.Children[1].Get<Trigger>()!.Click();
        host.Run(0.1);
        // The selected button stays at -20, the one above it moves up by f_MoveDis and those below
        // move down by it: -10 + 100 = 90 and -30 - 100 = -130.
        Assert.Equal("90 -20 -130 -140", GetPositions());
        menu.ResetAll();
        // The reset first shifts each button by its own spacing at once, such as 90 - 10 = 80 and
        // -20 - 20 = -40. The following frames bring them all to 100 below their first positions.
        Assert.Equal("80 -40 -160 -180", GetPositions());
        host.Run(0.1);
        Assert.Equal("-110 -120 -130 -140", GetPositions());
        Assert.Null(menu.CHK_BTN);
        // With f_MovSpd one above f_MoveDis, a click leaves all buttons where they are.
        menu.f_MovSpd = 101;
        menu.BtnClick(menu.Object.Children[0]);
        host.Run(0.1);
        Assert.Equal("-110 -120 -130 -140", GetPositions());
    }

    [Fact]
    public void Distant_groups_of_a_list_are_deactivated()
    {
        var panel = new Panel { RegionSize = new(400, 400), Clipping = Clipping.Hard };
        for (int i = 0; i < 20; i++)
            panel.With(new Widget().At(0, -200 * i));
        var optimizer = new ListOptimizer { clippingPanel = panel, container = panel.Object };
        host.UiRoot.With(panel, optimizer);
        string GetActiveItems() => string.Concat(panel.Object.Children.Select(static item => item.Active ? '1' : '0'));
        host.Run(0.3);
        // The items are hidden in groups of eight. Those after the last complete group always stay visible.
        Assert.Equal("11111111000000001111", GetActiveItems());
        // The callback may run in a later frame, so it stores what it sees, and the check follows
        // after the host has run. All items have to be active during the callback, however far
        // away they are.
        string during = "";
        optimizer.Lock(() => during = GetActiveItems());
        host.Run(0.1);
        Assert.Equal("11111111111111111111", during);
        // Item 12 is at -200 * 12 = -2400, so the view now shows the second group. The first group
        // is hidden except for its first item, which stays active.
        panel.Offset = new(0, -2400);
        host.Run(0.3);
        Assert.Equal("10000000111111111111", GetActiveItems());
    }
}

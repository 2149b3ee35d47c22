using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests where containers and anchors place widgets, and when.</summary>
public sealed class ContainerTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose() => host.Dispose();

    static Widget CreateBox(float width, float height, Pivot pivot = Pivot.Center) =>
        new()
        {
            Width = width,
            Height = height,
            Pivot = pivot,
        };

    T AddToScreen<T>(T container, params Component[] children)
        where T : Container
    {
        host.UiRoot.With(container.With(children));
        host.Step();
        return container;
    }

    /// <summary>The position of the upper left corner (relative to the parent, y down) and the size.</summary>
    static (float, float, float, float) GetBounds(Widget widget) =>
        (
            widget.Object.X + widget.PaintBounds.Left,
            -widget.Object.Y + widget.PaintBounds.Top,
            widget.Width,
            widget.Height
        );

    // csharpier-ignore
    static readonly (string Name, Func<Container> Create, (float, float) Size, (float, float, float, float)[] Bounds)[] layouts =
    [
        ("row", () => new Row { Gap = 10, Pivot = Pivot.TopLeft }, (160, 60), [(0, 20, 100, 20), (110, 0, 50, 60)]),
        ("column", () => new Column { Gap = 10, Align = Align.Start, Pivot = Pivot.TopLeft }, (100, 90), [(0, 0, 100, 20), (0, 30, 50, 60)]),
        ("column from its middle", () => new Column { Align = Align.End }, (100, 80), [(-50, -40, 100, 20), (0, -20, 50, 60)]),
        ("stretched", () => new Column { Align = Align.Stretch, Pivot = Pivot.TopLeft, Padding = new(5, 6, 7, 8) },
            (112, 94), [(5, 6, 100, 20), (5, 26, 100, 60)]),
        ("spread", () => new Row { Width = 300, MainAlign = Align.Stretch, Pivot = Pivot.TopLeft }, (300, 60), [(0, 20, 100, 20), (250, 0, 50, 60)]),
        ("at the end", () => new Column { Height = 100, MainAlign = Align.End, Align = Align.Start, Pivot = Pivot.TopLeft },
            (100, 100), [(0, 20, 100, 20), (0, 40, 50, 60)]),
        ("stack", () => new Stack { Pivot = Pivot.TopLeft }, (100, 60), [(0, 20, 100, 20), (25, 0, 50, 60)]),
        ("grid", () => new Grid { CellWidth = 120, CellHeight = 80, CellsPerLine = 1, Gap = 10, Pivot = Pivot.TopLeft },
            (120, 170), [(10, 30, 100, 20), (35, 100, 50, 60)]),
        ("grid in one line", () => new Grid { Align = Align.Start, Pivot = Pivot.TopLeft }, (200, 60), [(0, 0, 100, 20), (100, 0, 50, 60)]),
        ("table", () => new Table { Columns = 2, Gap = 4, Align = Align.Start, Pivot = Pivot.TopLeft }, (154, 60), [(0, 0, 100, 20), (104, 0, 50, 60)]),
    ];

    public static TheoryData<string> LayoutNames => [.. layouts.Select(layout => layout.Name)];

    [Theory, MemberData(nameof(LayoutNames))]
    public void Containers_arrange_their_children(string name)
    {
        var (_, create, expectedSize, expectedBounds) = layouts.Single(layout => layout.Name == name);
        var wideBox = CreateBox(100, 20, Pivot.BottomRight);
        var tallBox = CreateBox(50, 60);
        var hidden = CreateBox(500, 500);
        hidden.Object.Active = false;
        var container = AddToScreen(create(), wideBox, hidden, new AnimationPlayer(), tallBox);
        // A grid reserves a cell for objects without a widget.
        if (container is Grid)
            container.Object.Children[2].Destroy();
        host.Step();
        Assert.Equal(expectedSize, (container.Width, container.Height));
        Assert.Equal(expectedBounds, new[] { GetBounds(wideBox), GetBounds(tallBox) });
    }

    [Fact]
    public void The_background_widget_is_behind_the_children_and_as_large_as_the_container()
    {
        var background = new Widget();
        var child = CreateBox(100, 20);
        var row = AddToScreen(
            new Row
            {
                Pivot = Pivot.TopLeft,
                Padding = new(10, 5, 10, 5),
                BackgroundWidget = background,
            },
            child
        );
        Assert.Equal((0, 0, 120, 30), GetBounds(background));
        Assert.Equal((10, 5, 100, 20), GetBounds(child));
        Assert.Equal(0, background.Object.Index);
        child.Width = 200;
        host.Step();
        Assert.Equal((0, 0, 220, 30), GetBounds(background));
    }

    [Fact]
    public void Nested_containers_are_arranged_in_one_frame_and_then_left_alone()
    {
        var label = CreateBox(100, 20);
        var inner = new Row { Padding = new(10, 10, 10, 10) };
        var middle = new Column { Align = Align.Stretch };
        var line = CreateBox(1, 2);
        var outer = AddToScreen(new Row { Gap = 5 }, middle.With(inner.With(label), line), CreateBox(50, 50));
        Assert.Equal((175, 50), (outer.Width, outer.Height));
        label.Width = 300;
        host.Step();
        Assert.Equal((375, 320, 320), (outer.Width, line.Width, inner.Width));
        label.Width = 30;
        label.Object.Parent!.With(CreateBox(20, 20));
        host.Step();
        Assert.Equal((125, 70, 70), (outer.Width, line.Width, inner.Width));

        for (int i = 0; i < 5; i++)
            host.Step();
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Nothing moves it back unless a size or the children change.
        label.At(7, 7);
        for (int i = 0; i < 50; i++)
            host.Step();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 500);
        Assert.Equal(7, label.Object.X);
        outer.Arrange();
        Assert.Equal(7, label.Object.X);
        inner.Arrange();
        Assert.Equal(-10, label.Object.X);
    }

    [Fact]
    public void Any_number_of_new_containers_is_arranged_in_one_frame()
    {
        Row[] rows = [.. Enumerable.Range(0, 1100).Select(static _ => new Row().With(CreateBox(10, 20)))];
        AddToScreen(new Column(), rows);
        Assert.All(rows, static row => Assert.Equal(20, row.Height));
    }

    [Fact]
    public void A_stretched_label_still_requests_the_width_of_its_text()
    {
        var label = new Label("a long line of text");
        var line = CreateBox(50, 2);
        var column = AddToScreen(new Column { Align = Align.Stretch }, label, line);
        float fullWidth = column.Width;
        Assert.Equal(fullWidth, line.Width);
        label.Text = "a";
        host.Step();
        Assert.Equal((50, 50), (column.Width, label.Width));
        label.Text = "a long line of text";
        host.Step();
        Assert.Equal((fullWidth, fullWidth), (column.Width, line.Width));
        Assert.InRange(label.TextSize.Width, fullWidth - 1, fullWidth);
    }

    [Fact]
    public void Anchored_sides_follow_their_targets()
    {
        var card = CreateBox(400, 300).At(100, 0);
        var badge = CreateBox(40, 40);
        var line = CreateBox(10, 10);
        var background = CreateBox(1, 1);
        badge.Object.Add<Anchors>().Right = new(card.Object, 1, 10);
        var stretched = line.Object.Add<Anchors>();
        stretched.Left = new(card.Object, 0.25f);
        stretched.Right = new(card.Object, 0.75f);
        stretched.Top = new(card.Object, 1, -20);
        background.Object.Add<Anchors>().SetTarget(host.UiRoot);
        host.UiRoot.With(card, badge, line, background);
        host.Step();
        Assert.Equal((270, -20, 40, 40), GetBounds(badge));
        Assert.Equal((0, -130, 200, 10), GetBounds(line));
        Assert.Equal((Screen.Width, Screen.Height), (background.Width, background.Height));
        card.At(0, 0).Width = 200;
        host.Step();
        Assert.Equal((-50, -130, 100, 10), GetBounds(line));
        stretched.UpdateMode = AnchorUpdateMode.WhenEnabled;
        card.Width = 400;
        host.Step();
        Assert.Equal(100, line.Width);
        line.Object.Active = false;
        line.Object.Active = true;
        host.Step();
        Assert.Equal(200, line.Width);
    }
}

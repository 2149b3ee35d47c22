using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests lists that are scrolled by touches, the mouse wheel and code.</summary>
public sealed class ScrollViewTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly ScrollView view = new();
    readonly Column list = new();
    readonly List<string> events = [];

    public ScrollViewTests()
    {
        view.Size = new(400, 300);
        view.DragEnded.Add(() => events.Add("drag ended"));
        view.Settled.Add(() => events.Add("at rest"));
        host.UiRoot.With(view.With(list));
    }

    public void Dispose() => host.Dispose();

    void Fill(int items)
    {
        for (int i = 0; i < items; i++)
        {
            var item = new Widget { Width = 400, Height = 100 };
            item.Object.Add<Trigger>();
            list.With(item);
        }
        host.Step();
        host.Step();
    }

    /// <summary>The distance by which the list is scrolled down, in units.</summary>
    float ScrolledDistance => list.Object.WorldPosition.Y + list.Height / 2 - 150;

    void Wait(double seconds, int rate = 60)
    {
        for (int i = 0; i < seconds * rate; i++)
            host.Step(1.0 / rate);
    }

    /// <summary>Moves a finger up by a distance within half a second and releases it.</summary>
    /// <param name="rate">The number of frames per second.</param>
    /// <param name="rest">The seconds for which the finger rests before it is released.</param>
    void Flick(float distance, int rate = 60, double rest = 0)
    {
        var from = new Vector2(Screen.Width, Screen.Height) / 2;
        int finger = Touches.Press(from);
        int frames = rate / 2;
        host.Step(1.0 / rate);
        for (int i = 1; i <= frames; i++)
        {
            Touches.Move(finger, from + new Vector2(0, distance * i / frames));
            host.Step(1.0 / rate);
        }
        Wait(rest, rate);
        Touches.Release(finger);
        host.Step(1.0 / rate);
    }

    [Fact]
    public void A_growing_list_shows_its_start_or_keeps_its_position_once_it_was_moved()
    {
        Fill(1);
        Assert.Equal(0, ScrolledDistance, 3);
        Fill(9);
        Assert.Equal(0, ScrolledDistance, 3);
        view.MoveBy(new(0, 250));
        Fill(10);
        Assert.Equal(250, ScrolledDistance, 3);
        while (list.Object.Children.Count > 4)
            list.Object.Children[^1].Destroy();
        host.Step();
        Assert.Equal(100, ScrolledDistance, 3);
        view.SetNormalizedPosition(0, 0.5f);
        Assert.Equal(50, ScrolledDistance, 3);
        Assert.Equal(0.5f, view.NormalizedPosition.Y, 3);
        view.ResetPosition(Pivot.Bottom);
        Assert.Equal(100, ScrolledDistance, 3);
    }

    [Fact]
    public void A_flick_ends_at_the_same_position_at_any_frame_rate()
    {
        var ends = new List<float>();
        foreach (int rate in (int[])[18, 20, 60, 120])
        {
            while (list.Object.Children.Count > 0)
                list.Object.Children[0].Destroy();
            Fill(50);
            view.ResetPosition();
            Flick(500, rate);
            Wait(5, rate);
            ends.Add(ScrolledDistance);
            Assert.Equal(["drag ended", "at rest"], events);
            events.Clear();
        }
        Assert.All(ends, end => Assert.InRange(end, ends[0] - 1, ends[0] + 1));
        Assert.InRange(ends[0], 600, 900);
    }

    [Theory, InlineData(18), InlineData(20), InlineData(60)]
    public void A_list_that_is_thrown_beyond_its_end_returns_at_any_frame_rate(int rate)
    {
        Fill(10);
        // The list is released 156 units before its end, with enough speed to pass it.
        Flick(560, rate);
        Wait(0.5, rate);
        Assert.InRange(ScrolledDistance, 700, 712);
        Wait(2, rate);
        Assert.Equal(700, ScrolledDistance, 2);
    }

    [Fact]
    public void A_resting_finger_gives_no_momentum_and_drags_beyond_the_start_at_half_speed()
    {
        Fill(10);
        int finger = Touches.Press(new(960, 500));
        host.Step();
        Touches.Move(finger, new(960, 300));
        host.Step();
        Assert.Equal(-92, ScrolledDistance, 1); // The first 16 units only start the drag.
        Wait(0.3);
        Touches.Release(finger);
        host.Step();
        // In each frame, the spring leaves this part of the distance.
        float remainingPart = (float)Math.Exp(-Glide.SpringStrength / 60);
        Assert.Equal(-92 * remainingPart, ScrolledDistance, 1);
        host.Step();
        Assert.Equal(-92 * remainingPart * remainingPart, ScrolledDistance, 1);
    }

    [Fact]
    public void A_spring_pauses_while_a_finger_holds_the_list()
    {
        Fill(10);
        view.SpringBy(new(0, 400), 8);
        Wait(0.1);
        int finger = Touches.Press(new(960, 500));
        host.Step();
        float held = ScrolledDistance;
        Wait(1);
        Assert.InRange(held, 100, 300);
        Assert.Equal(held, ScrolledDistance, 3);
        Touches.Release(finger);
        Wait(2);
        Assert.Equal(400, ScrolledDistance, 1);
        Assert.Equal(["at rest"], events);
    }

    [Fact]
    public void A_list_ignores_drags_if_its_contents_fit_or_an_item_accepts_them()
    {
        Fill(2);
        Flick(100);
        Assert.Empty(events);
        Fill(8);
        foreach (var item in list.Object.Children)
            item.Get<Trigger>()!.AcceptsDrag = _ => true;
        Flick(100);
        Assert.Empty(events);
        Assert.Equal(0, ScrolledDistance, 3);
    }

    [Fact]
    public void The_mouse_wheel_scrolls_by_steps_and_stops_at_the_end()
    {
        Fill(5);
        Touches.Wheel(new(960, 540), -1);
        Wait(1);
        Assert.Equal(140, ScrolledDistance, 2);
        Touches.Wheel(new(960, 540), -3);
        Wait(1);
        Assert.Equal(200, ScrolledDistance, 2);
        Assert.Equal(["at rest", "at rest"], events);
    }

    [Fact]
    public void The_position_adapts_to_a_new_size_and_to_given_content_bounds()
    {
        Fill(10);
        view.SizeChanged.Add(() => events.Add("size changed"));
        view.SetNormalizedPosition(0, 1);
        view.Size = new(400, 500);
        host.Step();
        AssertEvents("size changed");
        Assert.Equal(600, ScrolledDistance, 3);
        view.ContentBounds = new(-200, 200, -1500, 500);
        view.SetNormalizedPosition(0, 1);
        Assert.Equal(1600, ScrolledDistance, 3);
        view.ContentBounds = null;
        Assert.Equal(600, ScrolledDistance, 3);
    }

    [Fact]
    public void A_moving_list_allocates_no_memory()
    {
        view.VerticalBar = new ScrollBar { Height = 300, Thumb = new Widget() };
        host.UiRoot.With(view.VerticalBar);
        Fill(200);
        Flick(500);
        Wait(0.1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++)
            host.Step();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
        Assert.True(view.IsMoving);
    }

    [Fact]
    public void A_scroll_bar_shows_the_visible_part_and_scrolls_when_touched()
    {
        var bar = new ScrollBar
        {
            Width = 10,
            Height = 300,
            Thumb = new Widget(),
        };
        host.UiRoot.With(bar.At(300, 0));
        view.VerticalBar = bar;
        Fill(12);
        Assert.Equal((75, 150 - 75 / 2f), (bar.Thumb.Height, bar.Thumb.Object.Y));
        view.SetNormalizedPosition(0, 1);
        host.Step();
        Assert.Equal(-150 + 75 / 2f, bar.Thumb.Object.Y, 3);
        int finger = Touches.Press(new(960 + 300, 540));
        host.Step();
        Assert.Equal(450, ScrolledDistance, 1);
        Touches.Release(finger);
        while (list.Object.Children.Count > 2)
            list.Object.Children[0].Destroy();
        Wait(1);
        Assert.Equal(0, bar.Alpha);
    }

    [Fact]
    public void A_flick_centers_the_nearest_child_and_always_raises_both_events()
    {
        Fill(10);
        var centering = list.Object.Add<Centering>();
        centering.ChildCentered.Add(() =>
            events.Add($"child {list.Object.Children.ToList().IndexOf(centering.CenteredChild!)}")
        );
        centering.Settled.Add(() => events.Add("centered"));
        host.Step();
        AssertEvents("child 0", "centered");
        Assert.Equal(-100, ScrolledDistance, 2); // The first child is centered.

        Flick(190, rest: 0.2);
        Wait(2);
        Assert.Equal(100, ScrolledDistance, 1);
        AssertEvents("drag ended", "child 2", "centered", "at rest");

        centering.CenterOn(list.Object.Children[2]);
        AssertEvents("child 2", "centered");
        centering.CenterOn(list.Object.Children[9]);
        Wait(0.1);
        AssertEvents("child 9");
        Flick(-30, rest: 0.2); // This interrupts the movement.
        Assert.Equal(["centered", "at rest", "drag ended"], events[..3]);
    }

    /// <summary>
    /// Touchpads and some mice report a step of the wheel in several parts. Touchpads also report movements to the side,
    /// which have no steps.
    /// </summary>
    [Theory, InlineData(1), InlineData(8)]
    public void Each_step_of_the_mouse_wheel_centers_the_next_child(int parts)
    {
        Fill(10);
        var centering = list.Object.Add<Centering>();
        host.Step();
        foreach (var (steps, expectedChild) in new[] { (-1, 1), (-2, 3), (1, 2) })
        {
            for (int i = 0; i < Math.Abs(steps) * parts; i++)
            {
                Touches.Wheel(new(960, 540), Math.Sign(steps) / (float)parts);
                Touches.Wheel(new(960, 540), 0);
                host.Step();
            }
            Assert.Same(list.Object.Children[expectedChild], centering.CenteredChild);
        }
    }

    /// <summary>The fourth child is centered without any movement. Later the first child grows.</summary>
    [Fact]
    public void A_child_that_was_centered_without_movement_stays_centered()
    {
        var centering = list.Object.Add<Centering>();
        host.Step();
        for (int i = 0; i < 7; i++)
            list.With(new Widget { Width = 400, Height = 100 });
        list.Arrange();
        centering.CenterOn(list.Object.Children[3]);
        Wait(1);
        Assert.Equal(200, ScrolledDistance, 2);
        list.Object.Children[0].With(new Widget { Width = 400, Height = 160 });
        Wait(1);
        Assert.Equal(200, ScrolledDistance, 2);
    }

    void AssertEvents(params string[] lines)
    {
        Assert.Equal(lines, events);
        events.Clear();
    }

    [Fact]
    public void A_virtualized_list_shows_all_items_with_a_few_cells()
    {
        list.Object.Destroy();
        var virtualized = new VirtualizedList
        {
            CellLength = 100,
            FirstIndex = 0,
            LastIndex = 99,
        };
        var items = new Dictionary<SceneObject, int>();
        virtualized.CellChanged += (cell, item) => items[cell] = item;
        for (int i = 0; i < 6; i++)
            virtualized.With(new Widget { Width = 400, Height = 100 });
        view.With(virtualized);
        host.Step();
        host.Step();
        Assert.Equal([0, 1, 2], GetVisibleItems());
        view.MoveBy(new(0, 5030));
        host.Step();
        Assert.Equal([50, 51, 52, 53], GetVisibleItems());
        view.SetNormalizedPosition(0, 1);
        host.Step();
        Assert.Equal([97, 98, 99], GetVisibleItems());

        IEnumerable<int> GetVisibleItems() =>
            items
                .Where(entry => entry.Key.Active && Math.Abs(entry.Key.WorldPosition.Y) < 199)
                .Select(entry => entry.Value)
                .Order();
    }
}

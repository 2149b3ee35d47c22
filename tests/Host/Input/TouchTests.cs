using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests how touches are passed on to the triggers of widgets.</summary>
public sealed class TouchTests : IDisposable
{
    static readonly Vector2 center = new(960, 540);

    readonly GameHost host = GameHost.CreateForTests();
    readonly List<string> events = [];

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Creates a widget with a trigger that records its events. The position is relative to the center of the screen.
    /// </summary>
    Trigger CreateTrigger(
        string name,
        float x = 0,
        float y = 0,
        float width = 200,
        float height = 100,
        SceneObject? parent = null,
        bool drags = false
    )
    {
        var widget = new Widget { Width = width, Height = height }
            .Named(name)
            .At(x, y);
        widget.Object.Parent = parent ?? host.UiRoot;
        var trigger = widget.Object.Add<Trigger>();
        foreach (
            var (handlers, eventName) in new[]
            {
                (trigger.Pressed, "pressed"),
                (trigger.Released, "released"),
                (trigger.Clicked, "clicked"),
                (trigger.DragStarted, "drag starts"),
                (trigger.DragEnded, "drag ends"),
                (trigger.DraggedOut, "left"),
            }
        )
            handlers.Add(() => events.Add($"{name} {eventName}"));
        if (drags)
            trigger.Dragged.Add(() => events.Add($"{name} dragged {trigger.DragDelta.X:0}"));
        return trigger;
    }

    void AssertEvents(params string[] expected)
    {
        Assert.Equal(expected, events);
        events.Clear();
    }

    void Tap(Vector2 position)
    {
        Touches.Release(Touches.Press(position));
        host.Step();
        host.Step();
    }

    [Fact]
    public void Touches_have_the_time_of_their_last_movement_even_if_a_key_adds_them()
    {
        host.Step(1);
        Touches.Updating += () =>
        {
            if (Keys.IsPressed(Key.S))
                Touches.Press(center, Keys.PressedAt(Key.S));
        };
        Touches.Press(center, time: 1.004);
        Touches.Press(center);
        Keys.Press(Key.S, time: 1.007);
        host.Step(0.01);
        Assert.Equal([1.004, 1.01, 1.007], Touches.All.Select(static touch => touch.MovedAt));
        Touches.Move(Touches.All[0].Id, Vector2.Zero, time: 1.013);
        Touches.Move(Touches.All[1].Id, Vector2.Zero);
        host.Step(0.01);
        Assert.Equal([1.013, 1.02, 1.007], Touches.All.Select(static touch => Math.Round(touch.MovedAt, 9)));
    }

    [Fact]
    public void A_touch_that_begins_and_ends_between_two_frames_ends_one_frame_later()
    {
        CreateTrigger("button");
        int first = Touches.Press(center);
        Touches.Release(first);
        host.Step();
        Assert.Equal(TouchPhase.Began, Assert.Single(Touches.All).Phase);
        AssertEvents("button pressed");
        int second = Touches.Press(center + new Vector2(500, 0));
        host.Step();
        Assert.Equal(
            [(first, TouchPhase.Ended), (second, TouchPhase.Began)],
            Touches.All.Select(touch => (touch.Id, touch.Phase))
        );
        AssertEvents("button released", "button clicked");
        host.Step();
        Assert.Equal(second, Assert.Single(Touches.All).Id);
    }

    [Fact]
    public void Two_fingers_can_press_two_buttons_but_not_the_same_one()
    {
        CreateTrigger("a");
        CreateTrigger("b", 400);
        int[] ids = [Touches.Press(center), Touches.Press(center + new Vector2(400, 0)), Touches.Press(center)];
        host.Step();
        AssertEvents("a pressed", "b pressed");
        foreach (int id in ids)
            Touches.Release(id);
        host.Step();
        AssertEvents("a released", "a clicked", "b released", "b clicked");
    }

    [Theory]
    [InlineData(1), InlineData(4)]
    public void A_drag_that_starts_on_a_button_moves_its_list_equally_far_at_any_frame_rate(int steps)
    {
        float moved = 0;
        var list = CreateTrigger("list", width: 800, height: 800);
        list.Dragged.Add(() => moved += list.DragDelta.X);
        CreateTrigger("button", parent: list.Object);
        int id = Touches.Press(center);
        host.Step();
        for (int i = 1; i <= steps; i++)
        {
            Touches.Move(id, center + new Vector2(80f * i / steps, 0));
            host.Step();
        }
        Touches.Release(id);
        host.Step();
        Assert.Equal(64, moved, 0.01);
        AssertEvents(
            "button pressed",
            "button drag starts",
            "list drag starts",
            "list drag ends",
            "button drag ends",
            "button released"
        );
    }

    [Fact]
    public void A_list_can_still_be_dragged_after_the_pressed_row_was_removed()
    {
        var list = CreateTrigger("list", width: 800, height: 800, drags: true);
        var row = CreateTrigger("row", parent: list.Object);
        int id = Touches.Press(center);
        host.Step();
        Touches.Move(id, center + new Vector2(36, 0));
        host.Step();
        events.Clear();
        row.Object.Active = false;
        Touches.Move(id, center + new Vector2(46, 0));
        host.Step();
        Touches.Release(id);
        host.Step();
        AssertEvents("row drag ends", "row released", "list dragged 10", "list drag ends");
    }

    [Fact]
    public void A_trigger_can_leave_a_drag_to_the_trigger_above()
    {
        var list = CreateTrigger("list", width: 800, height: 800, drags: true);
        var row = CreateTrigger("row", parent: list.Object, drags: true);
        row.AcceptsDrag = movement => MathF.Abs(movement.Y) > MathF.Abs(movement.X);
        int id = Touches.Press(center);
        host.Step();
        Touches.Move(id, center + new Vector2(36, 0));
        host.Step();
        AssertEvents("row pressed", "row drag starts", "list drag starts", "list dragged 20");
    }

    [Fact]
    public void Disabling_touches_releases_the_pressed_button_without_a_click()
    {
        CreateTrigger("button");
        int id = Touches.Press(center);
        host.Step();
        Touches.ReachWidgets = false;
        host.Step();
        AssertEvents("button pressed", "button released");
        Touches.ReachWidgets = true;
        Touches.Release(id);
        host.Step();
        Assert.Equal(TouchPhase.Ended, Assert.Single(Touches.All).Phase);
        AssertEvents();
    }

    [Fact]
    public void After_a_click_that_disables_touches_no_other_button_is_clicked()
    {
        CreateTrigger("a").Clicked.Add(() => Touches.ReachWidgets = false);
        CreateTrigger("b", 400);
        int[] ids = [Touches.Press(center), Touches.Press(center + new Vector2(400, 0))];
        host.Step();
        foreach (int id in ids)
            Touches.Release(id);
        host.Step();
        AssertEvents("a pressed", "b pressed", "a released", "a clicked", "b released");
    }

    [Fact]
    public void A_trigger_that_ignores_clicks_can_still_be_dragged()
    {
        var trigger = CreateTrigger("a", drags: true);
        trigger.Clicked.Add(() => trigger.IgnoreClicks(0.5));
        Tap(center);
        AssertEvents("a pressed", "a released", "a clicked");
        Tap(center);
        AssertEvents("a pressed", "a released");
        int id = Touches.Press(center);
        host.Step();
        Touches.Move(id, center + new Vector2(26, 0));
        host.Step();
        Touches.Release(id);
        host.Step(0.5);
        AssertEvents("a pressed", "a drag starts", "a dragged 10", "a drag ends", "a released");
        Tap(center);
        AssertEvents("a pressed", "a released", "a clicked");
    }

    /// <summary>
    /// Closing a page may uncover a button at the same place, which the second press must not click. A button that was
    /// there before, for example behind a message, can be clicked.
    /// </summary>
    [Theory]
    [
        InlineData(true, 0.2, 0, false),
        InlineData(true, 0.3, 0, true),
        InlineData(true, 0.2, 60, true),
        InlineData(false, 0.2, 0, true)
    ]
    public void An_accidental_double_click_does_not_click_what_the_first_click_has_opened(
        bool appears,
        double seconds,
        float distance,
        bool isClicked
    )
    {
        var next = CreateTrigger("next");
        next.Object.Active = !appears;
        var first = CreateTrigger("first");
        first.Clicked.Add(() =>
        {
            first.Object.Active = false;
            next.Object.Active = true;
        });
        Tap(center);
        host.Step(seconds);
        events.Clear();
        Tap(center + new Vector2(distance, 0));
        Assert.Equal(isClicked, events.Contains("next clicked"));
    }

    /// <summary>A player who taps repeatedly until the next button appears must not have to wait.</summary>
    [Fact]
    public void A_button_that_appears_without_a_click_can_be_clicked_immediately()
    {
        CreateTrigger("picture").Clicked.Clear();
        Tap(center);
        CreateTrigger("next");
        Tap(center);
        Assert.Contains("next clicked", events);
    }

    /// <summary>Opening a page may take a while. What counts is the time when the finger touched the screen.</summary>
    [Fact]
    public void A_long_frame_does_not_hide_an_accidental_double_click()
    {
        var next = CreateTrigger("next");
        next.Object.Active = false;
        var first = CreateTrigger("first");
        first.Clicked.Add(() =>
        {
            first.Object.Active = false;
            next.Object.Active = true;
        });
        Tap(center);
        Touches.Release(Touches.Press(center, time: Clock.FrameStartTime + 0.2));
        host.Step(1);
        host.Step();
        Assert.DoesNotContain("next clicked", events);
    }

    /// <summary>The rows existed before the first click, so clicking them is not an accident.</summary>
    [Fact]
    public void Rows_that_move_under_the_finger_can_be_clicked_in_quick_succession()
    {
        var first = CreateTrigger("first");
        var second = CreateTrigger("second", 400);
        first.Clicked.Add(() => first.Object.X = -400);
        first.Clicked.Add(() => second.Object.X = 0);
        Tap(center);
        Tap(center);
        AssertEvents(
            "first pressed",
            "first released",
            "first clicked",
            "second pressed",
            "second released",
            "second clicked"
        );
    }

    [Fact]
    public void Touches_and_keys_that_the_window_loses_end_without_a_click()
    {
        CreateTrigger("button");
        int id = Touches.Press(center);
        Keys.Press(Key.Space);
        host.Step();
        Touches.Cancel();
        Keys.ReleaseAll();
        Touches.Release(id);
        host.Step();
        Assert.Equal(TouchPhase.Canceled, Assert.Single(Touches.All).Phase);
        Assert.False(Keys.IsHeld(Key.Space));
        AssertEvents("button pressed", "button released");
    }

    [Fact]
    public void Clipped_and_covered_widgets_are_not_touched()
    {
        var panel = new Panel
        {
            Clipping = Clipping.Hard,
            RegionSize = new(300, 300),
            Depth = 1,
        };
        panel.Object.Parent = host.UiRoot;
        CreateTrigger("inList", 140, parent: panel.Object);
        CreateTrigger("behind", 140, width: 400);
        Tap(center + new Vector2(145, 0));
        Tap(center + new Vector2(155, 0));
        AssertEvents(
            "inList pressed",
            "inList released",
            "inList clicked",
            "behind pressed",
            "behind released",
            "behind clicked"
        );

        var popup = new Panel { Depth = 2 };
        popup.Object.Parent = host.UiRoot;
        popup.Object.Index = 0;
        CreateTrigger("popup", width: 1920, height: 1080, parent: popup.Object);
        host.Step(0.5);
        Tap(center + new Vector2(145, 0));
        AssertEvents("popup pressed", "popup released", "popup clicked");
    }

    [Fact]
    public void A_finger_may_slide_slightly_off_a_button_but_not_further()
    {
        CreateTrigger("button");
        int id = Touches.Press(center + new Vector2(95, 0));
        host.Step();
        Touches.Move(id, center + new Vector2(115, 0));
        host.Step();
        AssertEvents("button pressed", "button drag starts");
        Touches.Move(id, center + new Vector2(200, 0));
        host.Step();
        Touches.Move(id, center);
        host.Step();
        Touches.Release(id);
        host.Step();
        AssertEvents("button left", "button drag ends", "button released");
    }

    [Theory]
    [InlineData(false, true), InlineData(true, false)]
    public void A_button_that_shrinks_under_the_finger_is_clicked_but_a_covered_one_is_not(
        bool isCovered,
        bool isClicked
    )
    {
        var button = CreateTrigger("button");
        int id = Touches.Press(center + new Vector2(98, 0));
        host.Step();
        button.Object.Scale = new(0.9f);
        if (isCovered)
            CreateTrigger("popup", width: 1920, height: 1080);
        Touches.Release(id);
        host.Step();
        Assert.Equal(isClicked, events.Contains("button clicked"));
    }

    [Fact]
    public void A_long_press_is_reported_once_and_replaces_the_click()
    {
        CreateTrigger("button").LongPressed.Add(() => events.Add("long"));
        int id = Touches.Press(center);
        for (int i = 0; i < 13; i++)
            host.Step(0.05);
        Touches.Release(id);
        host.Step();
        AssertEvents("button pressed", "long", "button released");
    }

    [Fact]
    public void A_button_that_is_deactivated_while_pressed_is_released()
    {
        var button = CreateTrigger("button");
        int id = Touches.Press(center);
        host.Step();
        button.Object.Active = false;
        AssertEvents("button pressed", "button released");
        button.Object.Active = true;
        Touches.Release(id);
        host.Step();
        AssertEvents();
    }

    [Fact]
    public void The_current_touch_is_only_set_in_handlers_of_touches()
    {
        Touch? current = null;
        var button = CreateTrigger("button");
        button.Clicked.Add(() => current = Touches.Current);
        button.Click();
        Assert.Null(current);
        Tap(center + new Vector2(10, 0));
        Assert.Equal(new(970, 540), current!.Position);
        Assert.Null(Touches.Current);
        Assert.Equal(new(970, 540), Touches.LastPosition);
    }

    [Fact]
    public void The_mouse_wheel_over_a_button_scrolls_its_list()
    {
        var list = CreateTrigger("list", width: 800, height: 800);
        float steps = 0;
        list.Wheeled.Add(() => steps += list.WheelSteps);
        CreateTrigger("button", parent: list.Object);
        Touches.Wheel(center, -2);
        host.Step();
        host.Step();
        Assert.Equal(-2, steps);
    }
}

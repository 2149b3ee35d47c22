using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests toggles, bars, sliders and drop-downs, which the player or code changes.</summary>
public sealed class ControlTests : IDisposable
{
    static readonly Vector2 center = new(960, 540);

    readonly GameHost host = GameHost.CreateForTests();
    readonly List<string> events = [];

    public void Dispose() => host.Dispose();

    Toggle CreateToggle(string name, float x = 0, float y = 0, ToggleGroup? group = null, bool on = false)
    {
        var widget = new Widget { Width = 90, Height = 50 }
            .Named(name)
            .At(x, y);
        var toggle = widget.Object.Add<Toggle>();
        toggle.Group = group;
        toggle.Value = on;
        toggle.Changed.Add(() =>
            events.Add($"{Toggle.Current!.Object.Name} {toggle.Value}{(Touches.Current == null ? " by code" : "")}")
        );
        widget.Object.Parent = host.UiRoot;
        return toggle;
    }

    void Tap(float x, float y = 0)
    {
        Touches.Release(Touches.Press(center + new Vector2(x, y)));
        host.Step();
        host.Step();
    }

    void AssertEvents(params string[] expected)
    {
        Assert.Equal(expected, events);
        events.Clear();
    }

    [Fact]
    public void Only_one_toggle_of_a_group_is_on_and_the_initial_state_is_reported_once()
    {
        var group = new ToggleGroup();
        var left = CreateToggle("left", group: group, on: true);
        var right = CreateToggle("right", 100, group: group);
        AssertEvents();
        host.Step();
        AssertEvents("left True by code");
        Tap(100);
        AssertEvents("left False", "right True");
        Tap(100);
        left.Set(true, notify: false);
        AssertEvents();
        Assert.Same(left, group.Selected);
        Assert.False(right.Value);
        Assert.Null(Toggle.Current);
    }

    [Fact]
    public void A_value_that_is_set_before_the_start_is_kept()
    {
        var toggle = CreateToggle("toggle", on: true);
        var knob = new Widget();
        toggle.Object.With(knob);
        toggle.ActiveWhenOn.Add(knob.Object);
        toggle.Set(false, notify: false);
        host.Step();
        AssertEvents();
        Assert.False(knob.Object.Active);
        Tap(0);
        AssertEvents("toggle True");
        Assert.True(knob.Object.Active);
    }

    [Theory]
    [InlineData(0.25f, -100), InlineData(-1, -200), InlineData(3, 200), InlineData(float.NaN, -200)]
    public void A_bar_draws_values_outside_its_range_at_its_ends(float value, float thumb)
    {
        var bar = new Bar
        {
            Width = 400,
            Height = 14,
            Fill = new Widget { Height = 14 },
            Thumb = new Widget(),
            Value = value,
        };
        Assert.Equal(thumb, bar.Thumb.Object.X);
        Assert.Equal(thumb + 200, bar.Fill.Width);
        Assert.Equal(-200, bar.Fill.Object.X - bar.Fill.Width / 2);
        Assert.Equal(value, bar.Value);
    }

    [Fact]
    public void A_new_part_of_a_bar_replaces_the_old_one()
    {
        var bar = new Bar { Width = 400, Track = new Widget() };
        var oldTrack = bar.Track;
        bar.Track = new Widget();
        Assert.Equal(
            (false, bar.Track.Object, 400),
            (oldTrack.IsAlive, Assert.Single(bar.Object.Children), bar.Track.Width)
        );
    }

    [Fact]
    public void A_slider_follows_the_finger_immediately_and_beyond_its_ends()
    {
        var slider = new Slider { Width = 400, Height = 60 };
        slider.Object.Parent = host.UiRoot;
        slider.Changed.Add(() => events.Add($"{slider.Value:0.00}"));
        slider.Released.Add(() => events.Add("released"));
        int id = Touches.Press(center);
        host.Step();
        Touches.Move(id, center + new Vector2(4, 0));
        host.Step();
        Touches.Move(id, center + new Vector2(900, 300));
        host.Step();
        Touches.Release(id);
        host.Step();
        AssertEvents("0.50", "0.51", "1.00", "released");
        slider.Value = 0.5f;
        // On the half of the thumb that lies outside of the widget.
        Touches.Press(center + new Vector2(220, 0));
        host.Step();
        AssertEvents("0.50", "1.00");
    }

    [Fact]
    public void A_rotated_slider_finds_the_value_at_a_point()
    {
        var slider = new Slider { Width = 400, Height = 60 }.At(100, 0);
        slider.Object.EulerAngles = new(0, 0, 90);
        slider.Object.Parent = host.UiRoot;
        Assert.Equal(0.75f, slider.ValueAt(center + new Vector2(100, 100)), 0.001f);
    }

    [Fact]
    public void A_drop_down_opens_on_top_of_everything_and_closes_when_touched_outside()
    {
        var widget = new Widget { Width = 300, Height = 60 };
        var dropDown = widget.Object.Add<DropDown>();
        widget.Object.Parent = host.UiRoot;
        dropDown.Items.AddRange(["new", "old", "by name"]);
        dropDown.Set("old", notify: false);
        dropDown.Changed.Add(() => events.Add(dropDown.Value!));
        CreateToggle("behind", y: -130);

        Tap(0);
        Assert.True(dropDown.IsOpen);
        Tap(0, -300);
        Assert.False(dropDown.IsOpen);
        Tap(0);
        Tap(0, -130); // The second entry covers the toggle.
        Assert.False(dropDown.IsOpen);
        AssertEvents();
        Tap(0);
        Tap(0, -188);
        AssertEvents("by name");
        Assert.Equal(2, dropDown.Index);
    }

    [Fact]
    public void A_list_that_is_taller_than_the_screen_scrolls_to_both_ends()
    {
        var widget = new Widget { Width = 300, Height = 60 };
        var dropDown = widget.Object.Add<DropDown>();
        widget.Object.Parent = host.UiRoot;
        dropDown.Items.AddRange(Enumerable.Range(1, 40).Select(static number => $"{number}"));
        dropDown.Set("20", notify: false);
        dropDown.Changed.Add(() => events.Add(dropDown.Value!));

        Tap(0);
        Tap(0); // The current value is visible.
        AssertEvents();
        foreach (var (wheelSteps, expectedValue) in new[] { (100, "1"), (-100, "40") })
        {
            Tap(0);
            Touches.Wheel(center, wheelSteps);
            for (int i = 0; i < 120; i++)
                host.Step();
            Tap(0, wheelSteps > 0 ? 500 : -500);
            AssertEvents(expectedValue);
        }
    }

    [Fact]
    public void The_back_key_closes_an_open_list_and_does_nothing_else()
    {
        var widget = new Widget { Width = 300, Height = 60 };
        var dropDown = widget.Object.Add<DropDown>();
        widget.Object.Parent = host.UiRoot;
        dropDown.Items.Add("only");
        dropDown.Open();
        foreach (bool reachesScreen in new[] { false, true })
        {
            Keys.Press(Key.Escape);
            host.Step();
            Assert.False(dropDown.IsOpen);
            Assert.Equal(reachesScreen, Keys.Back);
            Keys.Release(Key.Escape);
            host.Step();
        }
    }

    [Fact]
    public void An_open_list_closes_when_its_drop_down_is_hidden()
    {
        var widget = new Widget { Width = 300, Height = 60 }.At(0, -500);
        var dropDown = widget.Object.Add<DropDown>();
        widget.Object.Parent = host.UiRoot;
        dropDown.Items.Add("only");
        dropDown.Open();
        Tap(0, -432); // Without space below, the list opens above.
        Assert.Equal("only", dropDown.Value);
        dropDown.Open();
        widget.Object.Active = false;
        Assert.False(dropDown.IsOpen);
    }
}

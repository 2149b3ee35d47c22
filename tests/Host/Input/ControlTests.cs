using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Toggles, bars, sliders and drop-downs under a finger and in code.</summary>
public sealed class ControlTests : IDisposable
{
    static readonly Vector2 middle = new(960, 540);

    readonly GameHost host = GameHost.ForTests();
    readonly List<string> told = [];

    public void Dispose() => host.Dispose();

    Toggle MakeToggle(string name, float x = 0, float y = 0, ToggleGroup? group = null, bool on = false)
    {
        var widget = new Widget { Width = 90, Height = 50 }
            .Named(name)
            .At(x, y);
        var toggle = widget.Object.Add<Toggle>();
        toggle.Group = group;
        toggle.Value = on;
        toggle.Changed.Add(() =>
            told.Add($"{Toggle.Current!.Object.Name} {toggle.Value}{(Touches.Current == null ? " by code" : "")}")
        );
        widget.Object.Parent = host.Ui;
        return toggle;
    }

    void Tap(float x, float y = 0)
    {
        Touches.Release(Touches.Press(middle + new Vector2(x, y)));
        host.Step();
        host.Step();
    }

    void Expect(params string[] lines)
    {
        Assert.Equal(lines, told);
        told.Clear();
    }

    [Fact]
    public void OneOfAGroupIsOnAndTheStartIsToldOnce()
    {
        var group = new ToggleGroup();
        var left = MakeToggle("left", group: group, on: true);
        var right = MakeToggle("right", 100, group: group);
        Expect();
        host.Step();
        Expect("left True by code");
        Tap(100);
        Expect("left False", "right True");
        Tap(100);
        left.Set(true, tell: false);
        Expect();
        Assert.Same(left, group.Chosen);
        Assert.False(right.Value);
        Assert.Null(Toggle.Current);
    }

    [Fact]
    public void WhatAScreenSetsInItsStartStays()
    {
        var toggle = MakeToggle("toggle", on: true);
        var knob = new Widget();
        toggle.Object.With(knob);
        toggle.ShownOn.Add(knob.Object);
        toggle.Set(false, tell: false);
        host.Step();
        Expect();
        Assert.False(knob.Object.Active);
        Tap(0);
        Expect("toggle True");
        Assert.True(knob.Object.Active);
    }

    [Theory]
    [InlineData(0.25f, -100), InlineData(-1, -200), InlineData(3, 200), InlineData(float.NaN, -200)]
    public void ABarDrawsBetweenItsEnds(float value, float thumb)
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
    public void AnotherPartTakesThePlaceOfTheOldOne()
    {
        var bar = new Bar { Width = 400, Track = new Widget() };
        var old = bar.Track;
        bar.Track = new Widget();
        Assert.Equal((false, bar.Track.Object, 400), (old.Alive, Assert.Single(bar.Object.Children), bar.Track.Width));
    }

    [Fact]
    public void ASliderFollowsTheFingerAtOnceAndPastItsEnds()
    {
        var slider = new Slider { Width = 400, Height = 60 };
        slider.Object.Parent = host.Ui;
        slider.Changed.Add(() => told.Add($"{slider.Value:0.00}"));
        slider.Released.Add(() => told.Add("released"));
        int id = Touches.Press(middle);
        host.Step();
        Touches.Move(id, middle + new Vector2(4, 0));
        host.Step();
        Touches.Move(id, middle + new Vector2(900, 300));
        host.Step();
        Touches.Release(id);
        host.Step();
        Expect("0.50", "0.51", "1.00", "released");
        slider.Value = 0.5f;
        Touches.Press(middle + new Vector2(220, 0)); // on the half of the thumb that stands outside
        host.Step();
        Expect("0.50", "1.00");
    }

    [Fact]
    public void ATurnedSliderKnowsTheValueAtAPoint()
    {
        var slider = new Slider { Width = 400, Height = 60 }.At(100, 0);
        slider.Object.Angles = new(0, 0, 90);
        slider.Object.Parent = host.Ui;
        Assert.Equal(0.75f, slider.ValueAt(middle + new Vector2(100, 100)), 0.001f);
    }

    [Fact]
    public void ADropDownOpensOverEverythingAndClosesAtATouchOutside()
    {
        var box = new Widget { Width = 300, Height = 60 };
        var list = box.Object.Add<DropDown>();
        box.Object.Parent = host.Ui;
        list.Items.AddRange(["new", "old", "by name"]);
        list.Set("old", tell: false);
        list.Changed.Add(() => told.Add(list.Value!));
        MakeToggle("behind", y: -130);

        Tap(0);
        Assert.True(list.IsOpen);
        Tap(0, -300);
        Assert.False(list.IsOpen);
        Tap(0);
        Tap(0, -130); // the second entry stands over the toggle
        Assert.False(list.IsOpen);
        Expect();
        Tap(0);
        Tap(0, -188);
        Expect("by name");
        Assert.Equal(2, list.Index);
    }

    [Fact]
    public void AListLongerThanTheFieldScrollsToItsEnds()
    {
        var box = new Widget { Width = 300, Height = 60 };
        var list = box.Object.Add<DropDown>();
        box.Object.Parent = host.Ui;
        list.Items.AddRange(Enumerable.Range(1, 40).Select(static number => $"{number}"));
        list.Set("20", tell: false);
        list.Changed.Add(() => told.Add(list.Value!));

        Tap(0);
        Tap(0); // the chosen one is in view
        Expect();
        foreach (var (steps, last) in new[] { (100, "1"), (-100, "40") })
        {
            Tap(0);
            Touches.Wheel(middle, steps);
            for (int i = 0; i < 120; i++)
                host.Step();
            Tap(0, steps > 0 ? 500 : -500);
            Expect(last);
        }
    }

    [Fact]
    public void TheBackKeyClosesAnOpenListAndNothingElse()
    {
        var box = new Widget { Width = 300, Height = 60 };
        var list = box.Object.Add<DropDown>();
        box.Object.Parent = host.Ui;
        list.Items.Add("only");
        list.Open();
        foreach (bool reachesTheScreen in new[] { false, true })
        {
            Keys.Press(Key.Escape);
            host.Step();
            Assert.False(list.IsOpen);
            Assert.Equal(reachesTheScreen, Keys.Back);
            Keys.Release(Key.Escape);
            host.Step();
        }
    }

    [Fact]
    public void AnOpenListGoesWithItsDropDown()
    {
        var box = new Widget { Width = 300, Height = 60 }.At(0, -500);
        var list = box.Object.Add<DropDown>();
        box.Object.Parent = host.Ui;
        list.Items.Add("only");
        list.Open();
        Tap(0, -432); // no room below: it stands above
        Assert.Equal("only", list.Value);
        list.Open();
        box.Object.Active = false;
        Assert.False(list.IsOpen);
    }
}

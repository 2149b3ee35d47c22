using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Touches on their way from the window to the widgets.</summary>
public sealed class TouchTests : IDisposable
{
    static readonly Vector2 middle = new(960, 540);

    readonly GameHost host = GameHost.ForTests();
    readonly List<string> told = [];

    public void Dispose() => host.Dispose();

    /// <summary>
    /// A widget with a trigger that writes down what it hears; the place is seen from the middle of the field.
    /// </summary>
    Trigger Make(
        string name,
        float x = 0,
        float y = 0,
        float width = 200,
        float height = 100,
        SceneObject? below = null,
        bool drags = false
    )
    {
        var widget = new Widget { Width = width, Height = height }
            .Named(name)
            .At(x, y);
        widget.Object.Parent = below ?? host.Ui;
        var trigger = widget.Object.Add<Trigger>();
        foreach (
            var (list, notice) in new[]
            {
                (trigger.Pressed, "pressed"),
                (trigger.Released, "released"),
                (trigger.Clicked, "clicked"),
                (trigger.DragStarted, "drag starts"),
                (trigger.DragEnded, "drag ends"),
                (trigger.DraggedOut, "left"),
            }
        )
            list.Add(() => told.Add($"{name} {notice}"));
        if (drags)
            trigger.Dragged.Add(() => told.Add($"{name} dragged {trigger.DragDelta.X:0}"));
        return trigger;
    }

    void Expect(params string[] lines)
    {
        Assert.Equal(lines, told);
        told.Clear();
    }

    void Tap(Vector2 at)
    {
        Touches.Release(Touches.Press(at));
        host.Step();
        host.Step();
    }

    [Fact]
    public void ATouchKnowsWhenItCameAndMovedAndCodeMayAddOneToTheFrameOfAKey()
    {
        host.Step(1);
        Touches.Gathering += () =>
        {
            if (Keys.IsPressed(Key.S))
                Touches.Press(middle, Keys.PressedAt(Key.S));
        };
        Touches.Press(middle, at: 1.004);
        Touches.Press(middle);
        Keys.Press(Key.S, at: 1.007);
        host.Step(0.01);
        Assert.Equal([1.004, 1.01, 1.007], Touches.All.Select(static touch => touch.MovedAt));
        Touches.Move(Touches.All[0].Id, Vector2.Zero, at: 1.013);
        Touches.Move(Touches.All[1].Id, Vector2.Zero);
        host.Step(0.01);
        Assert.Equal([1.013, 1.02, 1.007], Touches.All.Select(static touch => Math.Round(touch.MovedAt, 9)));
    }

    [Fact]
    public void WhatComesAndGoesWithinAFrameLivesUntilTheNext()
    {
        Make("button");
        int first = Touches.Press(middle);
        Touches.Release(first);
        host.Step();
        Assert.Equal(TouchPhase.Began, Assert.Single(Touches.All).Phase);
        Expect("button pressed");
        int second = Touches.Press(middle + new Vector2(500, 0));
        host.Step();
        Assert.Equal(
            [(first, TouchPhase.Ended), (second, TouchPhase.Began)],
            Touches.All.Select(touch => (touch.Id, touch.Phase))
        );
        Expect("button released", "button clicked");
        host.Step();
        Assert.Equal(second, Assert.Single(Touches.All).Id);
    }

    [Fact]
    public void TwoFingersPressTwoButtonsButNotOneTwice()
    {
        Make("a");
        Make("b", 400);
        int[] ids = [Touches.Press(middle), Touches.Press(middle + new Vector2(400, 0)), Touches.Press(middle)];
        host.Step();
        Expect("a pressed", "b pressed");
        foreach (int id in ids)
            Touches.Release(id);
        host.Step();
        Expect("a released", "a clicked", "b released", "b clicked");
    }

    [Theory]
    [InlineData(1), InlineData(4)]
    public void ADragThatStartsOnAButtonMovesItsListTheSameWayAtAnyFrameRate(int steps)
    {
        float moved = 0;
        var list = Make("list", width: 800, height: 800);
        list.Dragged.Add(() => moved += list.DragDelta.X);
        Make("button", below: list.Object);
        int id = Touches.Press(middle);
        host.Step();
        for (int i = 1; i <= steps; i++)
        {
            Touches.Move(id, middle + new Vector2(80f * i / steps, 0));
            host.Step();
        }
        Touches.Release(id);
        host.Step();
        Assert.Equal(64, moved, 0.01);
        Expect(
            "button pressed",
            "button drag starts",
            "list drag starts",
            "list drag ends",
            "button drag ends",
            "button released"
        );
    }

    [Fact]
    public void AListGoesOnWhenThePressedRowIsTakenAway()
    {
        var list = Make("list", width: 800, height: 800, drags: true);
        var row = Make("row", below: list.Object);
        int id = Touches.Press(middle);
        host.Step();
        Touches.Move(id, middle + new Vector2(36, 0));
        host.Step();
        told.Clear();
        row.Object.Active = false;
        Touches.Move(id, middle + new Vector2(46, 0));
        host.Step();
        Touches.Release(id);
        host.Step();
        Expect("row drag ends", "row released", "list dragged 10", "list drag ends");
    }

    [Fact]
    public void ATriggerMayLeaveADragToTheOneAbove()
    {
        var list = Make("list", width: 800, height: 800, drags: true);
        var row = Make("row", below: list.Object, drags: true);
        row.TakesDrag = way => MathF.Abs(way.Y) > MathF.Abs(way.X);
        int id = Touches.Press(middle);
        host.Step();
        Touches.Move(id, middle + new Vector2(36, 0));
        host.Step();
        Expect("row pressed", "row drag starts", "list drag starts", "list dragged 20");
    }

    [Fact]
    public void SwitchedOffTouchesReleaseWithoutAClickAndTheListGoesOn()
    {
        Make("button");
        int id = Touches.Press(middle);
        host.Step();
        Touches.ReachWidgets = false;
        host.Step();
        Expect("button pressed", "button released");
        Touches.ReachWidgets = true;
        Touches.Release(id);
        host.Step();
        Assert.Equal(TouchPhase.Ended, Assert.Single(Touches.All).Phase);
        Expect();
    }

    [Fact]
    public void TheFirstClickThatLocksTheInputIsTheOnlyOne()
    {
        Make("a").Clicked.Add(() => Touches.ReachWidgets = false);
        Make("b", 400);
        int[] ids = [Touches.Press(middle), Touches.Press(middle + new Vector2(400, 0))];
        host.Step();
        foreach (int id in ids)
            Touches.Release(id);
        host.Step();
        Expect("a pressed", "b pressed", "a released", "a clicked", "b released");
    }

    [Fact]
    public void WhatRestsIsDraggedButNotClicked()
    {
        var trigger = Make("a", drags: true);
        trigger.Clicked.Add(() => trigger.Rest(0.5));
        Tap(middle);
        Expect("a pressed", "a released", "a clicked");
        Tap(middle);
        Expect("a pressed", "a released");
        int finger = Touches.Press(middle);
        host.Step();
        Touches.Move(finger, middle + new Vector2(26, 0));
        host.Step();
        Touches.Release(finger);
        host.Step(0.5);
        Expect("a pressed", "a drag starts", "a dragged 10", "a drag ends", "a released");
        Tap(middle);
        Expect("a pressed", "a released", "a clicked");
    }

    /// <summary>
    /// A page that gives way at once has another button in the same place. What lies below a message was there before.
    /// </summary>
    [Theory]
    [
        InlineData(true, 0.2, 0, false),
        InlineData(true, 0.3, 0, true),
        InlineData(true, 0.2, 60, true),
        InlineData(false, 0.2, 0, true)
    ]
    public void TheSecondPressOfAHurriedFingerIsNotForWhatTheFirstHasBrought(
        bool comes,
        double seconds,
        float beside,
        bool clicks
    )
    {
        var next = Make("next");
        next.Object.Active = !comes;
        var first = Make("first");
        first.Clicked.Add(() => (first.Object.Active, next.Object.Active) = (false, true));
        Tap(middle);
        host.Step(seconds);
        told.Clear();
        Tap(middle + new Vector2(beside, 0));
        Assert.Equal(clicks, told.Contains("next clicked"));
    }

    /// <summary>Who taps on a picture until she may go on isn't held up by that.</summary>
    [Fact]
    public void WhatComesByItselfCanBePressedAtOnce()
    {
        Make("picture").Clicked.Clear();
        Tap(middle);
        Make("next");
        Tap(middle);
        Assert.Contains("next clicked", told);
    }

    /// <summary>The page that comes may take a while: what counts is when the finger came down.</summary>
    [Fact]
    public void ALongFrameMakesNoHurriedPressASlowOne()
    {
        var next = Make("next");
        next.Object.Active = false;
        var first = Make("first");
        first.Clicked.Add(() => (first.Object.Active, next.Object.Active) = (false, true));
        Tap(middle);
        Touches.Release(Touches.Press(middle, at: Clock.FrameStart + 0.2));
        host.Step(1);
        host.Step();
        Assert.DoesNotContain("next clicked", told);
    }

    /// <summary>Rows that move up under the finger were there before.</summary>
    [Fact]
    public void QuickPressesReachOneMovingRowAfterAnother()
    {
        var first = Make("first");
        var second = Make("second", 400);
        first.Clicked.Add(() => (first.Object.X, second.Object.X) = (-400, 0));
        Tap(middle);
        Tap(middle);
        Expect(
            "first pressed",
            "first released",
            "first clicked",
            "second pressed",
            "second released",
            "second clicked"
        );
    }

    [Fact]
    public void WhatTheWindowLosesEndsWithoutAClick()
    {
        Make("button");
        int id = Touches.Press(middle);
        Keys.Press(Key.Space);
        host.Step();
        Touches.Cancel();
        Keys.ReleaseAll();
        Touches.Release(id);
        host.Step();
        Assert.Equal(TouchPhase.Cancelled, Assert.Single(Touches.All).Phase);
        Assert.False(Keys.IsHeld(Key.Space));
        Expect("button pressed", "button released");
    }

    [Fact]
    public void WhatIsCutOffOrCoveredIsNotTouched()
    {
        var panel = new Panel
        {
            Clipping = Clipping.Hard,
            RegionSize = new(300, 300),
            Depth = 1,
        };
        panel.Object.Parent = host.Ui;
        Make("inList", 140, below: panel.Object);
        Make("behind", 140, width: 400);
        Tap(middle + new Vector2(145, 0));
        Tap(middle + new Vector2(155, 0));
        Expect(
            "inList pressed",
            "inList released",
            "inList clicked",
            "behind pressed",
            "behind released",
            "behind clicked"
        );

        var popup = new Panel { Depth = 2 };
        popup.Object.Parent = host.Ui;
        popup.Object.Index = 0;
        Make("popup", width: 1920, height: 1080, below: popup.Object);
        host.Step(0.5);
        Tap(middle + new Vector2(145, 0));
        Expect("popup pressed", "popup released", "popup clicked");
    }

    [Fact]
    public void AHeldButtonForgivesALittleAndThenLosesItsClick()
    {
        Make("button");
        int id = Touches.Press(middle + new Vector2(95, 0));
        host.Step();
        Touches.Move(id, middle + new Vector2(115, 0));
        host.Step();
        Expect("button pressed", "button drag starts");
        Touches.Move(id, middle + new Vector2(200, 0));
        host.Step();
        Touches.Move(id, middle);
        host.Step();
        Touches.Release(id);
        host.Step();
        Expect("button left", "button drag ends", "button released");
    }

    [Theory]
    [InlineData(false, true), InlineData(true, false)]
    public void AButtonThatShrinksUnderTheFingerClicksAndACoveredOneDoesNot(bool covered, bool clicks)
    {
        var button = Make("button");
        int id = Touches.Press(middle + new Vector2(98, 0));
        host.Step();
        button.Object.Scale = new(0.9f);
        if (covered)
            Make("popup", width: 1920, height: 1080);
        Touches.Release(id);
        host.Step();
        Assert.Equal(clicks, told.Contains("button clicked"));
    }

    [Fact]
    public void ALongPressComesOnceAndInPlaceOfTheClick()
    {
        Make("button").LongPressed.Add(() => told.Add("long"));
        int id = Touches.Press(middle);
        for (int i = 0; i < 13; i++)
            host.Step(0.05);
        Touches.Release(id);
        host.Step();
        Expect("button pressed", "long", "button released");
    }

    [Fact]
    public void AButtonThatIsSwitchedOffWhileHeldIsReleased()
    {
        var button = Make("button");
        int id = Touches.Press(middle);
        host.Step();
        button.Object.Active = false;
        Expect("button pressed", "button released");
        button.Object.Active = true;
        Touches.Release(id);
        host.Step();
        Expect();
    }

    [Fact]
    public void OnlyHandlersOfATouchSeeTheCurrentOne()
    {
        Touch? seen = null;
        var button = Make("button");
        button.Clicked.Add(() => seen = Touches.Current);
        button.Click();
        Assert.Null(seen);
        Tap(middle + new Vector2(10, 0));
        Assert.Equal(new(970, 540), seen!.Position);
        Assert.Null(Touches.Current);
        Assert.Equal(new(970, 540), Touches.LastPosition);
    }

    [Fact]
    public void TheWheelGoesToTheListBelowTheButton()
    {
        var list = Make("list", width: 800, height: 800);
        float steps = 0;
        list.Wheeled.Add(() => steps += list.WheelSteps);
        Make("button", below: list.Object);
        Touches.Wheel(middle, -2);
        host.Step();
        host.Step();
        Assert.Equal(-2, steps);
    }
}

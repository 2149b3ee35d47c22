using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>Popups on their tracks.</summary>
public sealed class PopupTests : IDisposable
{
    readonly PopupWorld world = new();

    public void Dispose() => world.Dispose();

    TestPopup Show(string name)
    {
        var popup = world.Make(name);
        world.Track.Show(popup);
        return popup;
    }

    [Fact]
    public void ThreeInARowComeOneAfterAnother()
    {
        foreach (string name in (string[])["A", "B", "C"])
            Show(name).AfterClosed = (popup, _) => world.Told.Add($"{popup.Object.Name} is gone");
        Assert.Equal("A opens", world.Pass().Tells());
        world.Track.CloseCurrentPopup();
        Assert.Equal("", world.Pass(0.1).Tells()); // it is still seen leaving
        Assert.Equal("A closes, A is gone, B opens", world.Pass().Tells());
        world.Track.CloseCurrentPopup();
        world.Pass().Track.CloseCurrentPopup();
        Assert.Equal("B closes, B is gone, C opens, C closes, C is gone", world.Pass().Tells());
        Assert.False(world.Track.Running);
        Assert.True(Touches.ReachWidgets);
    }

    [Fact]
    public void ThoseThatOpenAtOnceAreSeenInTheirOrder()
    {
        foreach (string name in (string[])["A", "B", "C"])
            world.Make(name).Open();
        Assert.Equal("A opens", world.Pass().Tells());
        world.PressBack();
        Assert.Equal("A closes, B opens", world.Tells());
    }

    [Fact]
    public void TheScreenStaysDarkFromOneToTheNext()
    {
        world.Scenes.Host.Ui.With(new Shape(Screen.Width, Screen.Height, SKColors.White));
        List<byte> seen = [];
        Routine.Start(Watch()); // before the track: it sees each frame as it is drawn
        Show("A");
        Show("B");
        world.Pass();
        byte dark = seen[^1];
        seen.Clear();
        world.Track.CloseCurrentPopup();
        Assert.Equal("A opens, A closes, B opens", world.Pass().Tells());
        Assert.All(seen, light => Assert.Equal(dark, light));
        world.Track.CloseCurrentPopup();
        world.Pass();
        Assert.Equal((255, false), (seen[^1], world.Track.Running));

        IEnumerator<object?> Watch()
        {
            while (true)
            {
                yield return Wait.EndOfFrame;
                using var screen = world.Scenes.Host.Snapshot(16, 9)!;
                seen.Add(Picture.ToPixels(screen)[0]);
            }
        }
    }

    [Fact]
    public void TheNextOneWaitsForTheInnerOne()
    {
        var outer = Show("outer");
        Show("next");
        var inner = world.Pass().Make("inner");
        inner.Open();
        world.Pass();
        outer.Object.Active = false;
        Assert.Equal("outer opens, inner opens", world.Pass().Tells());
        Assert.True(inner.Object.Get<Panel>()!.Depth == 200 && outer.Object.Get<Panel>()!.Depth == 100);
        outer.Object.Active = true;
        outer.Close();
        Assert.Equal("outer closes, inner closes, next opens", world.Pass().Tells());
    }

    [Fact]
    public void OneOpenedOnTheScenesOwnTrackWaits()
    {
        var first = Show("first");
        world.Pass().Make("second").Open(useScenePopupTrack: true);
        Assert.Equal("first opens", world.Pass().Tells());
        first.Close();
        Assert.Equal("first closes, second opens", world.Pass().Tells());
    }

    /// <summary>An answer often asks for the next message, while the old one is still on its way out.</summary>
    [Fact]
    public void OneThatAnAnswerOpensIsNotLost()
    {
        var question = NewCommonPopup.CreateTwoEx("ASK", _ => world.Make("follow-up").Open());
        question.Open();
        world.Pass();
        question.OnClickedRight();
        Assert.Equal("follow-up opens", world.Pass().Tells());
    }

    /// <summary>Two tracks know nothing of each other; nobody has read the message that is covered.</summary>
    [Fact]
    public void WhatAnAnswerLeadsToComesBeforeThoseThatWait()
    {
        Show("Question").AfterClosed = (_, _) => world.Track.ShowNext(world.Make("Test"));
        Show("News");
        world.Pass().Track.CloseCurrentPopup();
        world.Pass().Track.CloseCurrentPopup();
        Assert.Equal("Question opens, Question closes, Test opens, Test closes, News opens", world.Pass().Tells());
    }

    [Fact]
    public void AMessageThatMakesWayIsntAnswered()
    {
        var answers = new List<string>();
        NewCommonPopup first = NewCommonPopup.CreateOneEx("FIRST", _ => answers.Add("first"));
        NewCommonPopup second = NewCommonPopup.CreateOneEx("SECOND", _ => answers.Add("second"));
        new PopupTrack().Show(first);
        world.Pass();
        new PopupTrack().Show(second);
        world.Pass();
        Assert.Equal((false, 0), (first.Object.Active, answers.Count));
        second.OnClickedCenter();
        world.Pass();
        Assert.True(first.Object.Active);
        first.OnClickedCenter();
        world.Pass();
        Assert.Equal(["second", "first"], answers);
    }

    [Theory]
    [InlineData("while waiting", "first opens")]
    [InlineData("while its background is made", "first opens, first closes, late closes")]
    [InlineData("while open", "first opens, first closes, late opens, late closes")]
    [InlineData("while hidden", "first opens, first closes, late opens, late closes")]
    [InlineData("while closing and hidden", "first opens, first closes, late opens, late closes")]
    public void ItClosesAtAnyMoment(string moment, string expected)
    {
        TestPopup first = Show("first");
        TestPopup late = Show("late");
        world.Pass();
        if (moment == "while waiting")
        {
            late.Close();
            Assert.Equal(expected + ", late closes", world.Tells());
            first.Close();
            world.Pass();
        }
        else
        {
            first.Close();
            while (world.Track.Current != late)
                world.Pass(1 / 60.0);
            if (moment != "while its background is made")
                world.Pass();
            if (moment == "while closing and hidden")
                late.Close();
            if (moment.EndsWith("hidden"))
                late.Object.Active = false;
            else
                late.Close();
            Assert.Equal(expected, world.Pass().Tells());
        }
        Assert.False(late.Alive || world.Track.Running || InputLock.LockInputState);
    }

    [Fact]
    public void AVetoKeepsItOpenWhileItAsks()
    {
        var popup = Show("A");
        Show("next");
        popup.CloseReason = Popup.CloseReasons.Yes;
        popup.OnClosing = (_, reason) =>
        {
            world.Make("question").Open();
            return reason == Popup.CloseReasons.OK;
        };
        world.Pass();
        popup.Close();
        Assert.Equal("A opens, question opens", world.Pass().Tells());
        popup.OnClosing = null;
        popup.NestedTrack.CloseCurrentPopup();
        world.Pass();
        popup.Close();
        Assert.Equal("question closes, A closes, next opens", world.Pass().Tells());
    }

    [Theory]
    [InlineData(1.9, 0)]
    [InlineData(2.6, 1)]
    public void ATimerClosesItSomeTimeAfterItOpened(double seconds, int expected)
    {
        int finished = 0;
        var first = Show("first");
        var timed = world.Make("timed");
        world.Track.Show(timed, 2, () => finished++);
        world.Pass(5);
        first.Close();
        while (world.Track.Current != timed)
            world.Pass(1 / 60.0);
        world.Pass(seconds);
        Assert.Equal((expected == 0, expected), (timed.Alive, finished));
    }

    [Fact]
    public void CloseAllEndsThoseThatWaitToo()
    {
        for (int i = 0; i < 3; i++)
            Show($"{i}");
        world.Pass().Track.CloseAll();
        Assert.False(world.Track.Running);
        Assert.Equal("0 opens, 1 closes, 2 closes, 0 closes", world.Pass().Tells());
        Show("next");
        Assert.Equal("next opens", world.Pass().Tells());
    }

    [Fact]
    public void OneThatRefusesToCloseWithAllStaysAndTakesTheBackKey()
    {
        var stubborn = Show("stubborn");
        stubborn.OnClosing = static (_, _) => true;
        stubborn.AfterClosed = (_, _) => Show("answer");
        var waiting = Show("waiting");
        waiting.AfterClosed = (_, _) => Show("next");
        world.Pass().Track.CloseAll();
        Assert.Equal("stubborn opens, waiting closes", world.Pass().Tells());
        Assert.Equal((true, stubborn), (world.Track.Running, world.Track.Current));
        stubborn.OnClosing = null;
        world.PressBack();
        Assert.Equal("stubborn closes, next opens", world.Tells());
    }

    [Fact]
    public void OneThatFailsToOpenAnswersAndLetsTheNextComeBy()
    {
        Show("broken").Fails = true;
        Show("next");
        Assert.Equal("broken opens, broken closes, next opens", world.Pass().Tells());
        Assert.Single(world.Errors);
    }

    [Fact]
    public void TheSceneTakesItsPopupsWithIt()
    {
        var stubborn = Show("stubborn");
        stubborn.OnClosing = static (_, _) => true;
        Show("waiting");
        world.Pass();
        world.Scenes.Go(36);
        Assert.Equal("stubborn opens, stubborn closes, waiting closes", world.Tells());
        Assert.DoesNotContain(world.Scenes.Host.Ui.Children, static child => child.Get<Popup>() != null);
    }

    /// <summary>Its window stands at the right.</summary>
    sealed class DressedPopup : Popup
    {
        public static string Way { get; set; } = "";

        protected override void Build()
        {
            var window = new Shape(600, 900, SKColors.White).At(600, 0);
            if (Way == "slides in")
                SlideIn(window, Pivot.Right);
            else if (Way == "slides in before the dark")
                SlideIn(window, Pivot.Right, dark: true);
            else if (Way == "is a show")
                Present(window);
            else
                Dress(window);
        }

        protected override void OnOpen() { }

        protected override void OnClose() { }
    }

    [Theory]
    [InlineData("springs up", 0)]
    [InlineData("slides in", 1)]
    [InlineData("slides in before the dark", 0)]
    [InlineData("is a show", 0)]
    public void OnlyTheScreenBesideAWindowThatSlidesInTakesTouches(string way, int expected)
    {
        int clicks = 0;
        var screen = new Widget().Sized(Screen.Width, Screen.Height);
        screen.Object.Add<Trigger>().Clicked.Add(() => clicks++);
        world.Scenes.Host.Ui.With(screen);
        DressedPopup.Way = way;
        Popup.CreatePopup<DressedPopup>().Open();
        world.Pass();
        Touch(1560);
        Assert.Equal(0, clicks);
        Touch(300);
        Assert.Equal(expected, clicks);
        world.PressBack();
        Touch(1560);
        Assert.Equal((expected + 1, false), (clicks, world.Track.Running));

        void Touch(float x)
        {
            int finger = Touches.Press(new(x, 540));
            world.Pass(0.05);
            Touches.Release(finger);
            world.Pass(0.05);
        }
    }

    /// <summary>
    /// Who presses twice answers nothing that she hasn't read, and nothing twice. Beside a window that slides in, the
    /// screen goes on.
    /// </summary>
    [Theory]
    [InlineData("springs up", true)]
    [InlineData("slides in", false)]
    public void TouchesWaitWhileAWindowComesOrGoes(string way, bool wait)
    {
        DressedPopup.Way = way;
        var popup = Popup.CreatePopup<DressedPopup>();
        foreach (var move in (Action[])[() => popup.Open(), popup.Close])
        {
            move();
            world.Pass(0.1);
            Assert.Equal(wait, InputLock.LockInputState);
            world.Pass(0.4);
            Assert.False(InputLock.LockInputState);
        }
    }

    [Fact]
    public void ManyPopupsLeaveNothingBehind()
    {
        List<WeakReference> shown = [];
        ShowMany(1);
        int before = SceneObject.Root.AllBelow<Component>(inactive: true).Count;
        ShowMany(200);
        Assert.Equal(before, SceneObject.Root.AllBelow<Component>(inactive: true).Count);
        GC.Collect();
        Assert.InRange(shown.Count(static thing => !thing.IsAlive), 2 * 200, 2 * 201); // no handler holds them; only the last may still be known

        void ShowMany(int count)
        {
            for (int i = 0; i < count; i++)
                NewCommonPopup.CreateOneEx("ASK").Open(useScenePopupTrack: true);
            for (; world.Track.Running; world.Pass(1 / 60.0))
            {
                if (world.Track.Current is not { Object.Active: true, IsClosing: false } popup)
                    continue;
                if (popup.Object.Below<Image>()?.Picture is { } background)
                    shown.AddRange([new(popup), new(background)]);
                popup.Close();
            }
        }
    }
}

using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The notices of objects, as they come frame by frame.</summary>
public sealed class LifeCycleTests : IDisposable
{
    static readonly List<string> told = [];
    readonly GameHost host = GameHost.ForTests();

    public LifeCycleTests() => told.Clear();

    public void Dispose() => host.Dispose();

    sealed class Teller : Component
    {
        public string Name = "";
        public Action<Teller, string>? Hears;

        void Tell(string notice)
        {
            told.Add($"{Clock.FrameCount} {Name} {notice}");
            Hears?.Invoke(this, notice);
        }

        protected override void Build() => Tell("build");

        protected override void Created() => Tell("created");

        protected override void Started() => Tell("started");

        protected override void Enabled() => Tell("on");

        protected override void Disabled() => Tell("off");

        protected override void Frame() => Tell("frame");

        protected override void LateFrame() => Tell("late");

        protected override void Destroyed() => Tell("destroyed");
    }

    static Teller Make(
        string name,
        Action<Teller, string>? hears = null,
        bool active = true,
        params Component[] children
    )
    {
        var teller = new Teller { Name = name, Hears = hears }.With(children);
        teller.Object.Active = active;
        return teller;
    }

    void Expect(params string[] lines)
    {
        Assert.Equal(lines, told);
        told.Clear();
    }

    [Fact]
    public void ChildrenAreCreatedAndStartedBeforeTheirParent()
    {
        Make("parent", null, true, Make("child")).Object.Parent = null;
        Expect("0 parent build", "0 child build", "0 child created", "0 parent created", "0 child on", "0 parent on");
        host.Step();
        Expect(
            "1 child started",
            "1 parent started",
            "1 child frame",
            "1 parent frame",
            "1 child late",
            "1 parent late"
        );
    }

    [Theory]
    [InlineData("build"), InlineData("created")]
    public void AComponentThatAnotherOneAddsHearsItsNoticesOnce(string when)
    {
        Make(
            "a",
            (self, notice) =>
            {
                if (notice == when && self.Object.Components.Count == 1)
                    self.Object.Add<Teller>();
            }
        ).Object.Parent = null;
        foreach (string notice in new[] { "build", "created", "on" })
            Assert.Equal(2, told.Count(line => line.EndsWith(notice)));
    }

    sealed class Maker : Component
    {
        public readonly Component Made = new Teller();
        public readonly Component Added = new SceneObject("other").Add<Teller>();
    }

    [Fact]
    public void AComponentMayMakeOthersInItsFields()
    {
        var thing = new SceneObject("maker");
        var maker = thing.Add<Maker>();
        Assert.Same(thing, maker.Object);
        Assert.NotSame(thing, maker.Made.Object);
        Assert.Equal("other", maker.Added.Object.Name);
    }

    [Fact]
    public void AnInactiveObjectIsCreatedAtOnceAndStartedOnceItIsOn()
    {
        var teller = Make("a", active: false);
        teller.Object.Parent = null;
        host.Step();
        Expect("0 a build", "0 a created");
        teller.Object.Active = true;
        Expect("1 a on");
        host.Step();
        teller.Object.Active = false;
        teller.Object.Active = true;
        host.Step();
        Expect("2 a started", "2 a frame", "2 a late", "2 a off", "2 a on", "3 a frame", "3 a late");
    }

    [Fact]
    public void MadeInAFrameOrAfterTheDrawingItStartsInTheNext()
    {
        var maker = Make(
            "maker",
            (_, notice) =>
            {
                if (notice == "frame" && Clock.FrameCount == 1)
                    Make("inFrame").Object.Parent = null;
            }
        );
        maker.Object.Parent = null;
        maker.Run(AfterDrawing());
        host.Step();
        told.Clear();
        host.Step();
        Assert.Equal(["2 inFrame started", "2 afterDrawing started"], told.Where(line => line.EndsWith("started")));

        static IEnumerator<object?> AfterDrawing()
        {
            yield return Wait.EndOfFrame;
            Make("afterDrawing").Object.Parent = null;
        }
    }

    [Fact]
    public void SwitchedOffAndOnInItsOwnStartItGoesOn()
    {
        Make(
            "a",
            (self, notice) =>
            {
                if (notice != "started")
                    return;
                self.Object.Active = false;
                self.Object.Active = true;
            }
        ).Object.Parent = null;
        told.Clear();
        host.Step();
        Expect("1 a started", "1 a off", "1 a on", "1 a frame", "1 a late");
    }

    [Fact]
    public void DestroyedInItsOwnFrameItIsGoneAtOnceAndToldWithTheDestroys()
    {
        var parent = Make("parent");
        var victim = Make(
            "victim",
            (self, notice) =>
            {
                if (notice != "frame")
                    return;
                self.Object.Destroy();
                Assert.False(self.Alive);
                Assert.Empty(parent.Object.Children);
            }
        );
        parent.With(victim).Object.Parent = null;
        told.Clear();
        host.Step();
        Expect(
            "1 victim started",
            "1 parent started",
            "1 victim frame",
            "1 parent frame",
            "1 parent late",
            "1 victim off",
            "1 victim destroyed"
        );
    }

    [Fact]
    public void ARestartKeepsWhatStaysAndBuildsAfresh()
    {
        int built = 0;
        using var restarted = GameHost.ForTests(() =>
        {
            built++;
            Make("scene").Object.Parent = null;
        });
        var kept = Make("kept");
        kept.Object.Stays = true;
        kept.Object.Parent = null;
        var screen = Make("screen");
        screen.Object.Parent = restarted.Ui;
        restarted.Restart();
        restarted.Step();
        Assert.Equal(2, built);
        Assert.True(kept.Alive);
        Assert.False(screen.Alive);
        Assert.True(restarted.Ui.Alive);
        Assert.Single(SceneObject.Root.Children, child => child.Get<Teller>()?.Name == "scene");
    }

    [Fact]
    public void AnErrorInBuildReachesWhoeverAskedAndLeavesNothing()
    {
        var broken = Make("broken", (_, notice) => throw new InvalidOperationException(notice));
        var parent = Make("parent");
        parent.Object.Parent = null;
        Assert.Throws<InvalidOperationException>(() => parent.With(broken));
        Assert.False(broken.Alive);
        Assert.Empty(parent.Object.Children);
    }

    [Fact]
    public void AnErrorInANoticeEndsThatOneAlone()
    {
        var lines = new List<string>();
        Log.Sink = (_, line) => lines.Add(line);
        Make(
                "a",
                (_, notice) =>
                {
                    if (notice == "frame")
                        throw new InvalidOperationException("oh");
                }
            )
            .Named("Bad")
            .Object.Parent = null;
        Make("b").Object.Parent = null;
        host.Step();
        Log.Sink = null;
        Assert.Contains("1 b frame", told);
        Assert.Contains("1 a late", told);
        Assert.Contains("Bad", Assert.Single(lines));
    }

    sealed class Thing(Action gone) : IDisposable
    {
        public void Dispose() => gone();
    }

    [Fact]
    public void WhatAComponentOwnsGoesWhenItIsSwitchedOff()
    {
        int gone = 0;
        var teller = Make("a");
        teller.Object.Parent = null;
        teller.Own(new Thing(() => gone++));
        teller.IsEnabled = false;
        Assert.Equal(0, gone);
        teller.Object.Active = false;
        Assert.Equal(1, gone);
        teller.Object.Active = true;
        teller.Own(new Thing(() => gone++));
        teller.Object.DestroyNow();
        Assert.Equal(2, gone);
    }

    sealed class Frame : Widget
    {
        public readonly Component Inner = new SceneObject().Add<Widget>();
    }

    [Fact]
    public void WhatAComponentMakesInItsFieldsHasAnObjectOfItsOwn()
    {
        var frame = Template.Create<Frame>();
        Assert.Same(frame, Assert.Single(frame.Object.Components));
        Assert.NotNull(frame.Object.Template);
        Assert.NotSame(frame.Object, frame.Inner.Object);
    }
}

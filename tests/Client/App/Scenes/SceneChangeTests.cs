using Orrik.Host;
using static Velmora.SceneManager;

namespace Velmora.Tests;

public sealed class SceneChangeTests : IDisposable
{
    readonly SceneWorld world = new(4, 36, 33);

    public void Dispose() => world.Dispose();

    [Fact]
    public void AChangeGoesThroughBothScenesInOrder()
    {
        world.Go(36);

        Assert.Equal(
            [
                "36 preload 0",
                "36 loads",
                "4 stop",
                "36 open",
                "4 close",
                "36 start",
                "36 screen starts",
                "4 gc True",
                "36 screen ready",
                "36 uncovered",
            ],
            SceneWorld.Told
        );
        Assert.Equal((4, 36, SCENEID_NONE), (PrevSceneId, CurrentSceneId, NextSceneId));
    }

    [Fact]
    public void TheNewLayoutStandsOnlyBehindTheCover()
    {
        var old = world.Current.SceneObject!;
        world.Current.OpenScene(36);
        while (world.Scenes[36].SceneObject == null)
            world.Host.Step();

        Assert.True(old.Alive && InternalSceneTransition.IsFadeOut && InputLock.LockInputState);
        world.UntilFree();
        Assert.False(old.Alive || InputLock.LockInputState);
    }

    [Fact]
    public void TheCurrentSceneStartsAgainWithItsNewWish()
    {
        var layout = world.Current.SceneObject;
        var wish = new Wish();
        world.Go(4, wish);

        Assert.Equal(
            [
                "4 preload 0",
                "4 loads",
                "4 stop",
                "4 start",
                "4 screen starts",
                "4 gc True",
                "4 screen ready",
                "4 uncovered",
            ],
            SceneWorld.Told
        );
        Assert.Same(layout, world.Current.SceneObject);
        Assert.Same(wish, world.Current.StartedWith[0]);
        Assert.Equal((4, 4), (PrevSceneId, CurrentSceneId));
    }

    [Fact]
    public void RequestsAreOnlyTakenBetweenChanges()
    {
        List<(string, CHANGE_STATE, bool)> taken = [];
        SceneWorld.Hears = line =>
        {
            var state = ChangeState;
            if (line is "36 preload 0" or "4 stop" or "36 open" or "36 start")
                taken.Add((line, state, OpenScene(33, false)));
        };
        Assert.True(OpenScene(36, false));
        world.Steps(2);
        SceneWorld.Hears = null;

        Assert.Equal(
            [
                ("36 preload 0", CHANGE_STATE.Preload, false),
                ("4 stop", CHANGE_STATE.OpenStart, false),
                ("36 open", CHANGE_STATE.WaitEnd, false),
                ("36 start", CHANGE_STATE.EndAfter, true),
            ],
            taken
        );
        world.UntilFree();
        Assert.Equal(33, CurrentSceneId);
        Assert.DoesNotContain("4 gc False", SceneWorld.Told); // the next request came before it
    }

    [Fact]
    public void ASceneOpensOnceItIsReady()
    {
        world.Go(36, new Wish { Preloads = 4 });

        Assert.Equal(
            ["36 preload 0", "36 preload 1", "36 preload 2", "36 preload 3", "36 loads", "4 stop"],
            SceneWorld.Told[..6]
        );
    }

    [Theory]
    [InlineData(36, "preload", "no data")]
    [InlineData(36, "build", "no layout")]
    [InlineData(99, "", "BAD SCENE ID = 99")]
    public void AFailedChangeLeavesThePlayerWhereHeWas(int target, string fails, string error)
    {
        world.Go(33);
        world.Current.OpenScene(
            target,
            [new Wish { FailsToPreload = fails == "preload", FailsToBuild = fails == "build" }]
        );
        world.UntilFree();

        Assert.Contains(error, Assert.Single(world.Errors));
        Assert.Equal((33, CHANGE_STATE.None, false), (CurrentSceneId, ChangeState, InputLock.LockInputState));
        Assert.True(world.Current.IsStated && world.Current.SceneObject is { ActiveInTree: true });
        Assert.Null(world.Scenes[36].SceneObject);

        Assert.Equal([4, 33], SceneStack.Instance.Save().Select(static entry => entry.SceneId));
        world.Go(36); // and he can go on
        Assert.Equal(36, CurrentSceneId);
    }

    [Fact]
    public void ASceneThatFailsToStartIsUncoveredAllTheSame()
    {
        world.Go(36, new Wish { FailsToStart = true });

        Assert.Contains("no start", Assert.Single(world.Errors));
        Assert.Equal((36, false), (CurrentSceneId, InputLock.LockInputState));
    }

    [Fact]
    public void WithoutASceneToGoBackToTheGameIsTold()
    {
        Exception? told = null;
        Close();
        Stranded = error => told = error;
        Open([new TestScene(4)], 31);
        world.Steps(3);

        Assert.Equal("ERROR: BAD SCENE ID = 31", told?.Message);
        Assert.Single(world.Errors);
    }

    [Fact]
    public void AChangeWaitsWhileTheProgramSleeps()
    {
        world.Current.OpenScene(36);
        world.Steps(5);
        Suspend();
        Suspend();
        world.Steps(100);
        Assert.Equal(4, CurrentSceneId);

        Resume();
        world.UntilFree();
        Assert.Equal((36, false), (CurrentSceneId, IsSuspended));
    }

    [Fact]
    public void WhoEndsInTheMiddleOfAChangeClosesBothScenes()
    {
        OpenScene(36, false);
        world.Host.Step();
        Assert.Equal(CHANGE_STATE.WaitEnd, ChangeState);
        Close();
        Close();

        Assert.Equal(
            (1, 1),
            (
                SceneWorld.Told.Count(static line => line == "4 close"),
                SceneWorld.Told.Count(static line => line == "36 close")
            )
        );
        Assert.Equal((null, false), (GetCurrentScene(), IsAlive));
    }

    [Fact]
    public void OneChangeTakesTheCoverATenthOfASecondAndFewFrames()
    {
        world.Current.OpenScene(36);
        const double clips = 0.25 + 0.35;
        Assert.InRange(world.UntilFree(), clips + 0.1, clips + 0.1 + 6.01 / 60);
    }

    [Fact]
    public void ManyChangesLeaveNothingBehind()
    {
        int Objects() => SceneObject.Root.AllBelow<Component>(inactive: true).Count;
        world.Go(36);
        world.Go(4);
        int before = Objects();
        for (int i = 0; i < 20; i++)
            world.Go(i % 2 == 0 ? 36 : 4);
        Assert.Equal(before, Objects());
    }

    [Fact]
    public void AnIdleFrameAllocatesNothing()
    {
        world.Steps(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            SceneHost.UpdateBackBtn();
            Run(RUN_T.Main);
            Run(RUN_T.Post);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}

using Orrik.Host;

namespace Velmora.Tests;

public sealed class RoutineTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly List<string> told = [];

    public void Dispose() => host.Dispose();

    sealed class Runner : Component;

    static Runner NewRunner()
    {
        var runner = new Runner();
        runner.Object.Parent = null;
        return runner;
    }

    /// <summary>
    /// Waits of different kinds, the game's time scale, and the frame (10 a second) in which the routine goes on.
    /// </summary>
    public static TheoryData<string, double, long> Waits =>
        new()
        {
            { "frame", 1, 2 },
            { "frame", 0, 2 },
            { "end of frame", 1, 2 },
            { "half a second", 1, 6 },
            { "half a second", 0, -1 },
            { "half a second", 100, 2 },
            { "half a real second", 0, 6 },
            { "half a real second", 100, 6 },
            { "frame 4", 1, 4 },
            { "until frame 4", 1, 4 },
            { "inner", 1, 3 },
            { "handle", 1, 3 },
            { "finished handle", 1, 1 },
        };

    [Theory, MemberData(nameof(Waits))]
    public void AWaitEndsInItsFrame(string kind, double scale, long expected)
    {
        long ended = -1;
        Clock.Scale = scale;
        var runner = NewRunner();
        host.Step(0.1);
        runner.Run(Waiter());
        for (int i = 0; i < 20; i++)
            host.Step(0.1);
        Assert.Equal(expected, ended);

        IEnumerator<object?> Waiter()
        {
            yield return kind switch
            {
                "frame" => null,
                "end of frame" => Wait.EndOfFrame,
                "half a second" => Wait.Seconds(0.5),
                "half a real second" => Wait.RealSeconds(0.5),
                "frame 4" => Wait.Until(() => Clock.FrameCount >= 4),
                "until frame 4" => Wait.While(() => Clock.FrameCount < 4),
                "inner" => Two(),
                "handle" => runner.Run(Two()),
                _ => runner.Run(None()),
            };
            ended = Clock.FrameCount;
        }

        static IEnumerator<object?> Two()
        {
            yield return null;
            yield return null;
        }

        static IEnumerator<object?> None()
        {
            yield break;
        }
    }

    IEnumerator<object?> Outer(object? wait)
    {
        try
        {
            yield return Inner(wait);
            told.Add("never");
        }
        finally
        {
            told.Add("outer ends");
        }
    }

    IEnumerator<object?> Inner(object? wait)
    {
        try
        {
            yield return wait;
        }
        finally
        {
            told.Add("inner ends");
        }
    }

    public static TheoryData<string> Endings => ["stop", "switch off", "destroy", "awaited one stops"];

    [Theory, MemberData(nameof(Endings))]
    public void HoweverItEndsItsFinallyBlocksRunInnermostFirst(string ending)
    {
        var runner = NewRunner();
        var awaited = Routine.Start(Never());
        var routine = runner.Run(Outer(awaited));
        host.Step();
        if (ending == "stop")
            routine.Stop();
        if (ending == "switch off")
            runner.Object.Active = false;
        if (ending == "destroy")
            runner.Object.DestroyNow();
        if (ending == "awaited one stops")
            awaited.Stop();
        Assert.Equal(["inner ends", "outer ends"], told);
        Assert.True(routine is { Done: true, Stopped: true });
        Assert.Equal(ending == "awaited one stops", awaited.Done);
        host.Step();
        Assert.Equal(2, told.Count);
    }

    static IEnumerator<object?> Never()
    {
        while (true)
            yield return null;
    }

    static IEnumerator<object?> Throws(int frames)
    {
        while (frames-- > 0)
            yield return null;
        throw new InvalidOperationException("oh");
    }

    [Fact]
    public void AnErrorOfTheFirstStretchReachesTheCaller() =>
        Assert.Throws<InvalidOperationException>(() => NewRunner().Run(Outer(Throws(0))));

    [Fact]
    public void ALaterErrorEndsTheRoutineAndWakesWhoWaits()
    {
        var runner = NewRunner();
        var failing = runner.Run(Outer(Throws(1)));
        bool woken = false;
        runner.Run(Waits());
        host.Step();
        Assert.True(woken);
        Assert.IsType<InvalidOperationException>(failing.Error);
        Assert.Equal(["inner ends", "outer ends"], told);

        IEnumerator<object?> Waits()
        {
            yield return failing;
            woken = true;
        }
    }

    [Fact]
    public void ARoutineMaySwitchItsOwnObjectOff()
    {
        var runner = NewRunner();
        var routine = runner.Run(SwitchOff());
        host.Step();
        Assert.True(routine is { Done: true, Stopped: true });

        IEnumerator<object?> SwitchOff()
        {
            yield return null;
            runner.Object.Active = false;
            yield return null;
            Assert.Fail("It goes on.");
        }
    }

    [Fact]
    public void ADestroyedObjectsRoutineTakesNoFurtherStep()
    {
        var runner = NewRunner();
        Routine.Start(Ends());
        runner.Run(Waits()); // its turn comes in the same frame, before the destroys
        host.Step();
        Assert.Empty(told);

        IEnumerator<object?> Ends()
        {
            yield return null;
            runner.Object.Destroy();
        }

        IEnumerator<object?> Waits()
        {
            yield return null;
            told.Add("went on");
        }
    }

    [Fact]
    public void ASwitchedOffComponentKeepsItsRoutinesAnInactiveObjectRunsNone()
    {
        var runner = NewRunner();
        var routine = runner.Run(Never());
        runner.IsEnabled = false;
        Assert.False(routine.Done);
        runner.Object.Active = false;
        Assert.True(runner.Run(Outer(null)) is { Done: true });
        Assert.Empty(told);
    }
}

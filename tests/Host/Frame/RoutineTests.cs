using Orrik.Host;

namespace Velmora.Tests;

public sealed class RoutineTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly List<string> events = [];

    public void Dispose() => host.Dispose();

    sealed class Runner : Component;

    static Runner CreateRunner()
    {
        var runner = new Runner();
        runner.Object.Parent = null;
        return runner;
    }

    /// <summary>
    /// A kind of wait, the scale of the game time, and the expected frame in which the routine continues. There are 10
    /// frames per second; -1 means never.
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
            { "until frame 4", 1, 4 },
            { "while before frame 4", 1, 4 },
            { "iterator", 1, 3 },
            { "routine", 1, 3 },
            { "finished routine", 1, 1 },
        };

    [Theory, MemberData(nameof(Waits))]
    public void A_routine_continues_in_the_expected_frame(string kind, double scale, long expected)
    {
        long continuedAt = -1;
        Clock.Scale = scale;
        var runner = CreateRunner();
        host.Step(0.1);
        runner.Run(WaitOnce());
        for (int i = 0; i < 20; i++)
            host.Step(0.1);
        Assert.Equal(expected, continuedAt);

        IEnumerator<object?> WaitOnce()
        {
            yield return kind switch
            {
                "frame" => null,
                "end of frame" => Wait.EndOfFrame,
                "half a second" => Wait.Seconds(0.5),
                "half a real second" => Wait.RealSeconds(0.5),
                "until frame 4" => Wait.Until(() => Clock.FrameCount >= 4),
                "while before frame 4" => Wait.While(() => Clock.FrameCount < 4),
                "iterator" => WaitTwoFrames(),
                "routine" => runner.Run(WaitTwoFrames()),
                _ => runner.Run(EndAtOnce()),
            };
            continuedAt = Clock.FrameCount;
        }

        static IEnumerator<object?> WaitTwoFrames()
        {
            yield return null;
            yield return null;
        }

        static IEnumerator<object?> EndAtOnce()
        {
            yield break;
        }
    }

    IEnumerator<object?> RunOuter(object? wait)
    {
        try
        {
            yield return RunInner(wait);
            events.Add("never");
        }
        finally
        {
            events.Add("outer ends");
        }
    }

    IEnumerator<object?> RunInner(object? wait)
    {
        try
        {
            yield return wait;
        }
        finally
        {
            events.Add("inner ends");
        }
    }

    public static TheoryData<string> Endings => ["stop", "switch off", "destroy", "awaited one stops"];

    [Theory, MemberData(nameof(Endings))]
    public void Finally_blocks_run_from_the_inside_out_however_a_routine_ends(string ending)
    {
        var runner = CreateRunner();
        var awaited = Routine.Start(RunForever());
        var routine = runner.Run(RunOuter(awaited));
        host.Step();
        if (ending == "stop")
            routine.Stop();
        if (ending == "switch off")
            runner.Object.Active = false;
        if (ending == "destroy")
            runner.Object.DestroyNow();
        if (ending == "awaited one stops")
            awaited.Stop();
        Assert.Equal(["inner ends", "outer ends"], events);
        Assert.True(routine is { IsDone: true, WasStopped: true });
        Assert.Equal(ending == "awaited one stops", awaited.IsDone);
        host.Step();
        Assert.Equal(2, events.Count);
    }

    static IEnumerator<object?> RunForever()
    {
        while (true)
            yield return null;
    }

    static IEnumerator<object?> ThrowAfter(int frames)
    {
        while (frames-- > 0)
            yield return null;
        throw new InvalidOperationException("oh");
    }

    [Fact]
    public void An_exception_before_the_first_wait_reaches_the_caller() =>
        Assert.Throws<InvalidOperationException>(() => CreateRunner().Run(RunOuter(ThrowAfter(0))));

    [Fact]
    public void A_later_exception_ends_the_routine_and_continues_those_that_wait_for_it()
    {
        var runner = CreateRunner();
        var failing = runner.Run(RunOuter(ThrowAfter(1)));
        bool hasContinued = false;
        runner.Run(WaitForFailure());
        host.Step();
        Assert.True(hasContinued);
        Assert.IsType<InvalidOperationException>(failing.Error);
        Assert.Equal(["inner ends", "outer ends"], events);

        IEnumerator<object?> WaitForFailure()
        {
            yield return failing;
            hasContinued = true;
        }
    }

    [Fact]
    public void A_routine_can_deactivate_its_own_object()
    {
        var runner = CreateRunner();
        var routine = runner.Run(DeactivateRunner());
        host.Step();
        Assert.True(routine is { IsDone: true, WasStopped: true });

        IEnumerator<object?> DeactivateRunner()
        {
            yield return null;
            runner.Object.Active = false;
            yield return null;
            Assert.Fail("The routine continues.");
        }
    }

    [Fact]
    public void The_routine_of_a_destroyed_object_does_not_continue()
    {
        var runner = CreateRunner();
        Routine.Start(DestroyRunner());
        // Its wait ends in the same frame, before the destruction is completed.
        runner.Run(WaitForFrame());
        host.Step();
        Assert.Empty(events);

        IEnumerator<object?> DestroyRunner()
        {
            yield return null;
            runner.Object.Destroy();
        }

        IEnumerator<object?> WaitForFrame()
        {
            yield return null;
            events.Add("went on");
        }
    }

    [Fact]
    public void Routines_run_on_disabled_components_but_not_on_inactive_objects()
    {
        var runner = CreateRunner();
        var routine = runner.Run(RunForever());
        runner.IsEnabled = false;
        Assert.False(routine.IsDone);
        runner.Object.Active = false;
        Assert.True(runner.Run(RunOuter(null)) is { IsDone: true });
        Assert.Empty(events);
    }
}

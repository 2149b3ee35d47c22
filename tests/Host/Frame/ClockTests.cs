using Orrik.Host;

namespace Velmora.Tests;

/// <summary>What the clocks say when the machine sleeps.</summary>
public sealed class ClockTests
{
    [Fact]
    public void ThisMachinesClocksRunAtOnePaceWhileItIsAwake()
    {
        var clock = Clock.Machine;
        double slept = clock.SecondsWithSleep - clock.Seconds;
        double start = clock.SecondsWithSleep;
        Thread.Sleep(50);
        Assert.InRange(clock.SecondsWithSleep - start, 0.05, 10);
        Assert.Equal(slept, clock.SecondsWithSleep - clock.Seconds, 0.01);
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(5, 1)]
    public void AMachineThatSleptPausesTheProgram(double seconds, int pauses)
    {
        using var host = GameHost.ForTests();
        List<(bool, DateTime)> told = [];
        host.Step();
        var before = Clock.FrameDate;
        host.Paused += pause => told.Add((pause, Clock.FrameDate));
        ((ManualClock)Clock.Source).Sleep(seconds);
        host.Step();
        host.Step();
        Assert.Equal(
            [.. Enumerable.Repeat((true, before), pauses), .. Enumerable.Repeat((false, before), pauses)],
            told
        );
        Assert.Equal(1 / 60.0, Clock.UnscaledDelta, 1e-6);
    }
}

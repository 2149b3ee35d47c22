using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests the clock on a computer that sleeps meanwhile.</summary>
public sealed class ClockTests
{
    [Fact]
    public void Both_system_clocks_run_at_the_same_speed_while_the_computer_is_awake()
    {
        var clock = Clock.SystemSource;
        double difference = MeasureDifference();
        double start = clock.SecondsWithSleep;
        Thread.Sleep(50);
        Assert.InRange(clock.SecondsWithSleep - start, 0.05, 10);
        Assert.Equal(difference, MeasureDifference(), 0.01);

        // An interruption between the two readings makes the result smaller.
        double MeasureDifference() => Enumerable.Range(0, 10).Max(_ => clock.SecondsWithSleep - clock.Seconds);
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(5, 1)]
    public void The_program_is_paused_and_resumed_after_the_computer_has_slept_for_longer(
        double seconds,
        int expectedPauses
    )
    {
        using var host = GameHost.CreateForTests();
        List<(bool, DateTime)> notifications = [];
        host.Step();
        var before = Clock.FrameDateTime;
        host.Paused += pause => notifications.Add((pause, Clock.FrameDateTime));
        ((ManualClock)Clock.Source).Sleep(seconds);
        host.Step();
        host.Step();
        Assert.Equal(
            [
                .. Enumerable.Repeat((true, before), expectedPauses),
                .. Enumerable.Repeat((false, before), expectedPauses),
            ],
            notifications
        );
        Assert.Equal(1 / 60.0, Clock.UnscaledDeltaTime, 1e-6);
    }
}

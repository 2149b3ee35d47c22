using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class TimerTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests(static () => Template.Create<ServerTimeHelper>());
    readonly RechargeTimer timer = new();
    int value;
    int setterCallCount;

    public void Dispose() => host.Dispose();

    void Start(int initialValue, int max, int interval = 600, int remaining = 600, int cooltime = 0, int charge = 1)
    {
        value = initialValue;
        timer.InitializeContext(
            new()
            {
                Getter = () => value,
                Setter = changed =>
                {
                    value = changed;
                    setterCallCount++;
                },
                MaxValue = max,
                ChargeIntervalSeconds = interval,
                RemainingTime = remaining,
                CooltimeSeconds = cooltime,
                ChargeAmount = charge,
            }
        );
    }

    [Theory]
    [InlineData(3, 5, 1, 1250, 5, 0)] // Three charges are due, but only two fit.
    [InlineData(3, 10, 1, 30, 4, 570)]
    [InlineData(3, 10, 1, -1, 3, 1)]
    [InlineData(8, 5, 1, 1250, 8, 0)] // A value above the maximum is kept.
    [InlineData(1, 90, 90, 5, 90, 0)]
    public void Due_charges_are_added(int initialValue, int max, int charge, int overdue, int expected, int remaining)
    {
        Start(initialValue, max, charge: charge, remaining: 10_000);
        host.Step(10_000 + overdue);
        Assert.Equal((expected, remaining), (timer.Value, timer.GetRemainingTime()));
    }

    [Fact]
    public void Using_a_full_balance_starts_a_whole_interval()
    {
        Start(5, 5, remaining: 10);
        host.Step(1000);
        Assert.Equal((0, 0), (timer.GetRemainingTime(), timer.GetRemainingTimeToMax()));

        Assert.True(timer.Use(2));
        Assert.Equal((600, 1200), (timer.GetRemainingTime(), timer.GetRemainingTimeToMax()));
        Assert.False(timer.Use(4));
        Assert.Equal(3, value);

        timer.Add(5);
        Assert.Equal((8, true), (timer.Value, timer.GetRemainingTimeToMax() < 0));
    }

    [Fact]
    public void Each_use_starts_a_waiting_time_which_the_server_can_skip()
    {
        Start(5, 5, cooltime: 60);
        Assert.True(timer.Use(1));
        host.Step(30);
        Assert.Equal((30, false), (timer.GetRemainingCooltime(), timer.Use(1)));
        Assert.True(timer.Use(1, forceUpdate: true));
        Assert.Equal(60, timer.GetRemainingCooltime());
        host.Step(61);
        Assert.Equal((3, 0, true), (timer.Value, timer.GetRemainingCooltime(), timer.Use(1)));
    }

    [Fact]
    public void Without_an_interval_each_update_calls_the_setter_once_the_time_is_over()
    {
        Start(0, 1, interval: 0, remaining: 10, charge: 0);
        timer.Recalc();
        Assert.Equal(0, setterCallCount);
        host.Step(11);
        timer.Recalc();
        timer.Recalc();
        Assert.Equal((2, 0), (setterCallCount, value));
    }

    [Fact]
    public void Setting_the_clock_back_only_extends_the_waiting_time()
    {
        Start(1, 5, remaining: 100);
        ServerTimeHelper.Instance!.SyncServerTime((Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds - 1000);
        host.Step(100);
        Assert.Equal((1, 1000), (timer.Value, timer.GetRemainingTime()));
    }

    [Fact]
    public void The_setter_can_read_the_value()
    {
        int readValue = -1;
        timer.InitializeContext(
            new()
            {
                Getter = () => value,
                Setter = _ =>
                {
                    setterCallCount++;
                    readValue = timer.Value;
                },
                MaxValue = 9,
            }
        );
        Assert.Equal(0, timer.Value);
        Assert.Equal((0, 1), (readValue, setterCallCount));
    }

    [Fact]
    public void A_countdown_stops_at_zero()
    {
        var countdown = new DefaultTimer();
        countdown.Initialize("ExpBoost", 90);
        host.Step(60);
        countdown.Update();
        Assert.Equal(30, countdown.RemainTime, 3);
        host.Step(40);
        countdown.Update();
        Assert.Equal(0, countdown.RemainTime);
    }
}

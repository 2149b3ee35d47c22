using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class TimerTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests(static () => Template.Create<ServerTimeHelper>());
    readonly RechargeTimer timer = new();
    int value;
    int told;

    public void Dispose() => host.Dispose();

    void Start(int value, int max, int interval = 600, int remaining = 600, int cooltime = 0, int charge = 1)
    {
        this.value = value;
        timer.InitializeContext(
            new()
            {
                Getter = () => this.value,
                Setter = changed =>
                {
                    this.value = changed;
                    told++;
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
    [InlineData(3, 5, 1, 1250, 5, 0)] // three charges at once, two fit
    [InlineData(3, 10, 1, 30, 4, 570)]
    [InlineData(3, 10, 1, -1, 3, 1)]
    [InlineData(8, 5, 1, 1250, 8, 0)] // more than the maximum stays
    [InlineData(1, 90, 90, 5, 90, 0)]
    public void What_is_due_comes_in(int value, int max, int charge, int overdue, int expected, int next)
    {
        Start(value, max, charge: charge, remaining: 10_000);
        host.Step(10_000 + overdue);
        Assert.Equal((expected, next), (timer.Value, timer.GetRemainingTime()));
    }

    [Fact]
    public void A_full_counter_waits_a_whole_interval_after_its_first_use()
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
    public void After_a_use_comes_a_pause_unless_the_server_allows_more()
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
    public void Without_an_interval_it_only_tells_again_and_again_that_it_is_due()
    {
        Start(0, 1, interval: 0, remaining: 10, charge: 0);
        timer.Recalc();
        Assert.Equal(0, told);
        host.Step(11);
        timer.Recalc();
        timer.Recalc();
        Assert.Equal((2, 0), (told, value));
    }

    [Fact]
    public void A_clock_that_is_set_back_only_makes_the_wait_longer()
    {
        Start(1, 5, remaining: 100);
        ServerTimeHelper.Instance!.SyncServerTime((Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds - 1000);
        host.Step(100);
        Assert.Equal((1, 1000), (timer.Value, timer.GetRemainingTime()));
    }

    [Fact]
    public void Whoever_hears_of_a_charge_may_ask_for_the_value()
    {
        var heard = 0;
        timer.InitializeContext(
            new()
            {
                Getter = () => value,
                Setter = _ => heard = timer.Value + ++told,
                MaxValue = 9,
            }
        );
        Assert.Equal((0, 1), (timer.Value, heard));
    }

    [Fact]
    public void A_countdown_ends_at_nothing()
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

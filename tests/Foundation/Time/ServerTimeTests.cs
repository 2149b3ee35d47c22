using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class ServerTimeTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly ServerTimeHelper time = SceneObject.Root.Add<ServerTimeHelper>();

    ManualClock DeviceClock => (ManualClock)Clock.Source;

    public void Dispose() => host.Dispose();

    [Fact]
    public void Before_the_first_reply_the_time_is_based_on_the_device_clock_at_the_start()
    {
        var start = DeviceClock.UtcNow;
        DeviceClock.Advance(2);
        DeviceClock.UtcNow += TimeSpan.FromHours(1);
        Assert.Equal(start + TimeSpan.FromHours(8) + TimeSpan.FromSeconds(2), ServerTimeHelper.GetTime());
    }

    [Theory]
    [InlineData(1_600_000_000, 10.5, "2020-09-13 20:26:50.5")]
    [InlineData(0, 0, "1970-01-01 08:00:00.0")]
    public void A_reply_sets_the_clock(double unixTime, double elapsedSeconds, string expected)
    {
        time.SyncServerTime(unixTime);
        DeviceClock.UtcNow += TimeSpan.FromHours(1);
        DeviceClock.Advance(elapsedSeconds);
        Assert.Equal(expected, time.GetServerTime().ToString("yyyy-MM-dd HH:mm:ss.f"));
    }

    [Fact]
    public void The_clock_continues_while_the_device_sleeps()
    {
        var before = ServerTimeHelper.GetTime();
        DeviceClock.Sleep(3600);
        host.Step(10);
        Assert.Equal(3610, (ServerTimeHelper.GetTime() - before).TotalSeconds, 0.001);
    }

    [Theory]
    [InlineData(double.NaN), InlineData(double.PositiveInfinity), InlineData(-1e300), InlineData(1e12)]
    public void Invalid_times_do_not_change_the_clock(double unixTime)
    {
        time.SyncServerTime(1_600_000_000);
        time.SyncServerTime(unixTime);
        Assert.Equal(2020, time.GetServerTime().Year);
    }

    [Fact]
    public void A_second_clock_is_destroyed()
    {
        var second = new ServerTimeHelper();
        second.Object.Parent = null;
        Assert.False(second.IsAlive);
        Assert.Same(time, ServerTimeHelper.Instance);
    }
}

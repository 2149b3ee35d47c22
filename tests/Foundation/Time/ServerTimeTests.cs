using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class ServerTimeTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly ServerTimeHelper time = SceneObject.Root.Add<ServerTimeHelper>();

    ManualClock Device => (ManualClock)Clock.Source;

    public void Dispose() => host.Dispose();

    [Fact]
    public void BeforeTheFirstReplyTheDevicesClockCountsAsItWasAtTheStart()
    {
        var start = Device.UtcNow;
        Device.Advance(2);
        Device.UtcNow += TimeSpan.FromHours(1);
        Assert.Equal(start + TimeSpan.FromHours(8) + TimeSpan.FromSeconds(2), ServerTimeHelper.GetTime());
    }

    [Theory]
    [InlineData(1_600_000_000, 10.5, "2020-09-13 20:26:50.5")]
    [InlineData(0, 0, "1970-01-01 08:00:00.0")]
    public void AReplySetsTheClock(double unix, double later, string expected)
    {
        time.SyncServerTime(unix);
        Device.UtcNow += TimeSpan.FromHours(1);
        Device.Advance(later);
        Assert.Equal(expected, time.GetServerTime().ToString("yyyy-MM-dd HH:mm:ss.f"));
    }

    [Fact]
    public void ItGoesOnWhileTheMachineSleeps()
    {
        var before = ServerTimeHelper.GetTime();
        Device.Sleep(3600);
        host.Step(10);
        Assert.Equal(3610, (ServerTimeHelper.GetTime() - before).TotalSeconds, 0.001);
    }

    [Theory]
    [InlineData(double.NaN), InlineData(double.PositiveInfinity), InlineData(-1e300), InlineData(1e12)]
    public void NonsenseLeavesTheClockAsItWas(double unix)
    {
        time.SyncServerTime(1_600_000_000);
        time.SyncServerTime(unix);
        Assert.Equal(2020, time.GetServerTime().Year);
    }

    [Fact]
    public void TheFirstClockStays()
    {
        var second = new ServerTimeHelper();
        second.Object.Parent = null;
        Assert.False(second.Alive);
        Assert.Same(time, ServerTimeHelper.Instance);
    }

    [Fact]
    public void ABTestValuesHaveDefaults()
    {
        var info = ServiceInfo.Instance;
        ServiceInfo.Refill(info.ABTestInfoDic, [("A", "12"), ("B", "x"), ("A", "13")]);
        Assert.Equal(
            (13, 5, "x"),
            (info.GetABTestInfoValue("A", 5), info.GetABTestInfoValue("C", 5), info.GetABTestInfoValue("B", ""))
        );
        Assert.Contains("B", Assert.Throws<FormatException>(() => info.GetABTestInfoValue("B", 5)).Message);
        Assert.Null(info.GetABTestUserDataValue("none"));
    }
}

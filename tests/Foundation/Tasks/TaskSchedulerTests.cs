using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora.Tests;

public sealed class TaskSchedulerTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly TaskScheduler scheduler = TaskScheduler.Instance;
    int runs;

    public TaskSchedulerTests() => host.Step(0);

    public void Dispose() => host.Dispose();

    int Runs(double seconds)
    {
        runs = 0;
        host.Step(seconds);
        return runs;
    }

    [Fact]
    public void ALateTaskCatchesUpOneCallAFrameAndKeepsItsPhase()
    {
        scheduler.RegisterScheduledTask(() => runs++, 1);
        Assert.Equal([1, 1, 1, 0, 1, 0], new[] { Runs(3.5), Runs(0.1), Runs(0.1), Runs(0.1), Runs(0.2), Runs(0.9) });
    }

    [Fact]
    public void AfterALongStallOneCallIsEnough()
    {
        scheduler.RegisterScheduledTask(() => runs++, 1);
        Assert.Equal([1, 0, 1, 0], new[] { Runs(3600), Runs(0.9), Runs(0.2), Runs(0.1) });
    }

    [Theory, InlineData(1), InlineData(-1)]
    public void TheDevicesClockMovesNoTask(int hours)
    {
        scheduler.RegisterScheduledTask(() => runs++, 1);
        ((ManualClock)Clock.Source).UtcNow += TimeSpan.FromHours(hours);
        Assert.Equal([0, 1, 0, 1], new[] { Runs(0.9), Runs(0.2), Runs(0.1), Runs(0.9) });
    }

    [Fact]
    public void APausedTaskKeepsTheTimeThatItHadLeft()
    {
        scheduler.RegisterScheduledTask(() => runs++, 1);
        Runs(0.6);
        scheduler.Pause();
        scheduler.Pause();
        scheduler.Unpause();
        Assert.Equal(0, Runs(600));
        scheduler.Unpause();
        Assert.Equal([0, 1, 0, 1], new[] { Runs(0.3), Runs(0.11), Runs(0.9), Runs(0.1) });
    }

    [Fact]
    public void AFailingTaskAndOneThatRemovesItselfDisturbNobody()
    {
        int own = 0;
        own = scheduler.RegisterScheduledTask(() => scheduler.RemoveScheduledTask(own), 1);
        scheduler.RegisterScheduledTask(() => throw new InvalidOperationException(), 1);
        scheduler.RegisterScheduledTask(() => runs++, 1);
        Assert.Equal([1, 1], new[] { Runs(1), Runs(1) });
    }

    [Fact]
    public void AfterClearNoNumberComesAgainAndAForgottenPauseCanBeLifted()
    {
        int first = scheduler.RegisterScheduledTask(() => runs++, 1);
        scheduler.Pause();
        scheduler.Clear();
        Assert.Equal(first + 1, scheduler.RegisterScheduledTask(() => runs++, 1));
        Assert.Equal(0, Runs(2));
        scheduler.ResetPause();
        Assert.Equal(1, Runs(0.1));
    }
}

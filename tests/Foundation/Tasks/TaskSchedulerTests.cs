using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora.Tests;

public sealed class TaskSchedulerTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly TaskScheduler scheduler = TaskScheduler.Instance;
    int runs;

    public TaskSchedulerTests() => host.Step(0);

    public void Dispose() => host.Dispose();

    /// <summary>Advances by one frame of this length, and returns how many times tasks were called.</summary>
    int CountRuns(double seconds)
    {
        runs = 0;
        host.Step(seconds);
        return runs;
    }

    [Fact]
    public void A_delayed_task_catches_up_with_one_call_per_frame()
    {
        scheduler.RegisterScheduledTask(() => runs++, 1);
        Assert.Equal(
            [1, 1, 1, 0, 1, 0],
            new[] { CountRuns(3.5), CountRuns(0.1), CountRuns(0.1), CountRuns(0.1), CountRuns(0.2), CountRuns(0.9) }
        );
    }

    [Fact]
    public void After_a_long_interruption_a_task_is_called_once()
    {
        scheduler.RegisterScheduledTask(() => runs++, 1);
        Assert.Equal([1, 0, 1, 0], new[] { CountRuns(3600), CountRuns(0.9), CountRuns(0.2), CountRuns(0.1) });
    }

    [Theory, InlineData(1), InlineData(-1)]
    public void Changes_of_the_device_clock_do_not_affect_tasks(int hours)
    {
        scheduler.RegisterScheduledTask(() => runs++, 1);
        ((ManualClock)Clock.Source).UtcNow += TimeSpan.FromHours(hours);
        Assert.Equal([0, 1, 0, 1], new[] { CountRuns(0.9), CountRuns(0.2), CountRuns(0.1), CountRuns(0.9) });
    }

    [Fact]
    public void A_paused_task_keeps_its_remaining_time()
    {
        scheduler.RegisterScheduledTask(() => runs++, 1);
        CountRuns(0.6);
        scheduler.Pause();
        scheduler.Pause();
        scheduler.Unpause();
        Assert.Equal(0, CountRuns(600));
        scheduler.Unpause();
        Assert.Equal([0, 1, 0, 1], new[] { CountRuns(0.3), CountRuns(0.11), CountRuns(0.9), CountRuns(0.1) });
    }

    [Fact]
    public void Tasks_that_fail_or_remove_themselves_do_not_affect_others()
    {
        int ownId = 0;
        ownId = scheduler.RegisterScheduledTask(() => scheduler.RemoveScheduledTask(ownId), 1);
        scheduler.RegisterScheduledTask(() => throw new InvalidOperationException(), 1);
        scheduler.RegisterScheduledTask(() => runs++, 1);
        Assert.Equal([1, 1], new[] { CountRuns(1), CountRuns(1) });
    }

    [Fact]
    public void Clearing_the_tasks_keeps_IDs_unique_and_does_not_end_a_pause()
    {
        int first = scheduler.RegisterScheduledTask(() => runs++, 1);
        scheduler.Pause();
        scheduler.Clear();
        Assert.Equal(first + 1, scheduler.RegisterScheduledTask(() => runs++, 1));
        Assert.Equal(0, CountRuns(2));
        scheduler.ResetPause();
        Assert.Equal(1, CountRuns(0.1));
    }
}

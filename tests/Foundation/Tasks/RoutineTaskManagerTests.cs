using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class RoutineTaskManagerTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose() => host.Dispose();

    static IEnumerator<object?> FailingRoutine()
    {
        throw new InvalidOperationException("test");
#pragma warning disable CS0162 // The unreachable "yield" makes this method an iterator.
        yield break;
#pragma warning restore CS0162
    }

    [Fact]
    public void Without_a_manager_tasks_are_not_started_and_nothing_throws()
    {
        Assert.Null(RoutineTaskManager.AddTask(FailingRoutine()));
        RoutineTaskManager.RemoveTask(null);
        RoutineTaskManager.ClearTasks();
    }

    [Fact]
    public void The_first_manager_runs_all_tasks_until_it_is_destroyed()
    {
        int calls = 0;
        var first = SceneObject.Root.Add<RoutineTaskManager>();
        SceneObject.Root.Add<RoutineTaskManager>().Destroy();
        Assert.Null(RoutineTaskManager.AddTask(FailingRoutine()));
        RoutineTaskManager.RunDeferred(Wait.EndOfFrame, () => calls++);
        RoutineTaskManager.RunDeferred(Wait.Seconds(1), () => calls += 10);
        host.Step();
        Assert.Equal(1, calls);
        first.Destroy();
        host.Step(2);
        Assert.Equal(1, calls);
    }
}

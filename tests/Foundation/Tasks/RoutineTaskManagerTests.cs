using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class RoutineTaskManagerTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();

    public void Dispose() => host.Dispose();

    static IEnumerator<object?> Fails()
    {
        throw new InvalidOperationException("oh");
#pragma warning disable CS0162 // makes it an iterator
        yield break;
#pragma warning restore CS0162
    }

    [Fact]
    public void WithoutARunnerThereIsNoTaskAndNoError()
    {
        Assert.Null(RoutineTaskManager.AddTask(Fails()));
        RoutineTaskManager.RemoveTask(null);
        RoutineTaskManager.ClearTasks();
    }

    [Fact]
    public void TheFirstRunnerRunsAllTasksUntilItGoes()
    {
        int calls = 0;
        var first = SceneObject.Root.Add<RoutineTaskManager>();
        SceneObject.Root.Add<RoutineTaskManager>().Destroy();
        Assert.Null(RoutineTaskManager.AddTask(Fails()));
        RoutineTaskManager.RunDeferred(Wait.EndOfFrame, () => calls++);
        RoutineTaskManager.RunDeferred(Wait.Seconds(1), () => calls += 10);
        host.Step();
        Assert.Equal(1, calls);
        first.Destroy();
        host.Step(2);
        Assert.Equal(1, calls);
    }
}

namespace Velmora.Tests;

public sealed class SceneFrameTests : IDisposable
{
    readonly SceneWorld world = new(4);
    readonly List<string> fired = [];

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(0, 2, 3)]
    [InlineData(500, 0, 6)]
    [InlineData(500, 2, 6)]
    [InlineData(200, 4, 5)]
    public void AnEventComesAfterItsFramesAndItsTime(long delayMs, long delayFrames, int inFrame)
    {
        int frame = 0;
        world.Current.SetState(() =>
        {
            if (frame++ == 0)
                world.Current.AddDelayEvent("now", delayMs, delayFrames, param => fired.Add($"{param} {frame}"));
        });
        for (int i = 0; i < 10; i++)
            world.Host.Step(0.1);

        Assert.Equal([$"now {inFrame}"], fired);
    }

    [Fact]
    public void WhatAnEventAddsWaitsForTheNextFrame()
    {
        var scene = world.Current;
        scene.AddDelayEvent(null, 0, 0, _ => scene.AddDelayEvent(null, 0, 0, _ => fired.Add("inner")));
        world.Host.Step();
        Assert.Empty(fired);
        world.Host.Step();
        Assert.Single(fired);
    }

    [Fact]
    public void AnEventThatClearsTheListEndsThePass()
    {
        var scene = world.Current;
        scene.AddDelayEvent(null, 0, 0, _ => fired.Add("first"));
        scene.AddDelayEvent(null, 0, 0, _ => scene.ClearStateAndTasks());
        scene.AddDelayEvent(null, 0, 0, _ => fired.Add("third"));
        world.Steps(3);

        Assert.Equal(["first"], fired);
    }

    [Fact]
    public void StatesAndTasksRunUntilTheSceneStops()
    {
        var scene = world.Current;
        scene.Tasks.Add(() => fired.Add("task"));
        scene.SetState(() => fired.Add("state"), () => fired.Add("post"));
        world.Host.Step();
        Assert.Equal(["state", "task", "post"], fired);

        scene.SetState(() => fired.Add("other"));
        world.Host.Step();
        Assert.Equal(["other", "task"], fired[3..]);

        world.Go(4);
        fired.Clear();
        world.Steps(2);
        Assert.Empty(fired);
    }
}

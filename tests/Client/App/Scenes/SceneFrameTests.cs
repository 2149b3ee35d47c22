/*
 * Exercises what a scene runs in each frame: its state, its tasks, its post action and its delayed
 * events. The tests register callbacks on the fixture's current scene, step the host frame by
 * frame and read the shared list of fired names, so both the order and the frame of each call are
 * checked.
 */
namespace Velmora.Tests;

public sealed class SceneFrameTests : IDisposable
{
    readonly SceneFixture fixture = new(4);
    readonly List<string> fired = [];

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(0, 2, 3)]
    [InlineData(500, 0, 6)]
    [InlineData(500, 2, 6)]
    [InlineData(200, 4, 5)]
    public void A_delayed_event_waits_for_its_frames_and_its_time(long delayMs, long delayFrames, int inFrame)
    {
        int frame = 0;
        fixture.Current.SetState(() =>
        {
            frame++;
            // Added during frame 1. At 0.1 s a step, 500 ms end in frame 6 even if two frames are
            // also asked for; 200 ms with four frames end in frame 5, since the later condition
            // decides.
            if (frame == 1)
                fixture.Current.AddDelayEvent("now", delayMs, delayFrames, param => fired.Add($"{param} {frame}"));
        });
        for (int i = 0; i < 10; i++)
            fixture.Host.Step(0.1);

        Assert.Equal([$"now {inFrame}"], fired);
    }

    [Fact]
    public void Events_that_a_handler_adds_wait_for_the_next_frame()
    {
        var scene = fixture.Current;
        scene.AddDelayEvent(null, 0, 0, _ => scene.AddDelayEvent(null, 0, 0, _ => fired.Add("inner")));
        fixture.Host.Step();
        Assert.Empty(fired);
        fixture.Host.Step();
        Assert.Single(fired);
    }

    [Fact]
    public void A_handler_that_clears_the_events_cancels_the_remaining_ones()
    {
        var scene = fixture.Current;
        scene.AddDelayEvent(null, 0, 0, _ => fired.Add("first"));
        scene.AddDelayEvent(null, 0, 0, _ => scene.ClearStateAndTasks());
        scene.AddDelayEvent(null, 0, 0, _ => fired.Add("third"));
        fixture.RunFrames(3);

        Assert.Equal(["first"], fired);
    }

    [Fact]
    public void States_and_tasks_run_until_the_scene_stops()
    {
        var scene = fixture.Current;
        scene.Tasks.Add(() => fired.Add("task"));
        scene.SetState(() => fired.Add("state"), () => fired.Add("post"));
        fixture.Host.Step();
        Assert.Equal(["state", "task", "post"], fired);

        scene.SetState(() => fired.Add("other"));
        fixture.Host.Step();
        // The first three entries belong to the frame before. "post" is missing because the new
        // state replaces the old one together with its post action.
        Assert.Equal(["other", "task"], fired[3..]);

        fixture.OpenScene(4);
        fired.Clear();
        fixture.RunFrames(2);
        Assert.Empty(fired);
    }
}

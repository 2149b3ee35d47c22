/*
 * Checks tweens, widget fading and springs against a test host that the tests step by tenths of a
 * second. The shared tween hangs below the host's UI root and logs into `events`, so a test plays
 * it, steps the host and lets AssertState compare value and log. The spring test calls its
 * function directly and needs no frames.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests tweens and springs.</summary>
public sealed class TweenTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly FloatTween tween = new();
    readonly List<string> events = [];

    public TweenTests()
    {
        tween.Object.Parent = host.UiRoot;
        tween.Finished = () => events.Add("finished");
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Clears the log after comparing, so a call sees only what happened since the previous one,
    /// and a call without event names demands that nothing was reported.
    /// </summary>
    void AssertState(float expectedValue, params string[] expectedEvents)
    {
        Assert.Equal(expectedValue, tween.Value, 3);
        Assert.Equal(expectedEvents, events);
        events.Clear();
    }

    void Step(int tenths)
    {
        for (int i = 0; i < tenths; i++)
            host.Step(0.1);
    }

    [Fact]
    public void A_tween_waits_for_its_delay_and_can_change_direction()
    {
        tween.Play(10, 20, seconds: 1, delay: 0.2).Ended += play => events.Add($"first {play.Completed}");
        Step(2);
        AssertState(10);
        Step(5);
        AssertState(15);
        tween.Delay = 0;
        // Turning round ends the running play at once with Completed false, and the value goes on
        // from 15 instead of jumping. Four steps of 1 then lead to 11.
        tween.PlayBackwards();
        AssertState(15, "first False");
        Step(4);
        AssertState(11);
        Step(2);
        AssertState(10, "finished");
        tween.PlayForwards();
        Step(11);
        AssertState(20, "finished");
    }

    [Fact]
    public void A_tween_without_a_duration_reaches_its_end_immediately_and_reports_it_in_the_next_frame()
    {
        tween.Play(1, 5, seconds: 0);
        AssertState(5);
        Step(1);
        AssertState(5, "finished");
        Step(1);
        AssertState(5);
    }

    [Fact]
    public void A_tween_jumps_to_its_end_when_its_object_is_hidden()
    {
        tween.Play(0, 1, seconds: 1).Ended += play => events.Add($"ended {play.Completed}");
        Step(1);
        tween.Object.Active = false;
        AssertState(1, "ended False");
        tween.PlayBackwards();
        AssertState(0);
    }

    [Fact]
    public void Fading_affects_the_panel_or_without_one_the_widget()
    {
        var widget = new Widget();
        var grouped = new Widget();
        var panel = grouped.Object.Add<Panel>();
        host.UiRoot.With(widget, grouped);
        widget.FadeTo(0, 0.1);
        grouped.FadeTo(0, 0.1);
        Step(2);
        Assert.Equal((0, 0, 1), (widget.Alpha, panel.Alpha, grouped.Alpha));
    }

    [Theory, InlineData(18), InlineData(20), InlineData(60), InlineData(500)]
    public void A_spring_does_not_depend_on_the_frame_rate(int frameRate)
    {
        float spring = 100;
        // The rates are even, so the loop covers exactly half a second, and 100 · e^(-13 · 0.5),
        // about 0.150, is expected at 18 as at 500 frames per second.
        for (int i = 0; i < frameRate / 2; i++)
            spring = Spring.Approach(spring, 0, 13, 1.0 / frameRate);
        Assert.Equal(100 * MathF.Exp(-6.5f), spring, 3);
    }
}

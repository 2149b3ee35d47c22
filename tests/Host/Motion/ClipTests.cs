using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>Tests when clips raise their events, and how playbacks end.</summary>
public sealed class ClipTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly List<string> events = [];
    readonly AnimationPlayer player = new();
    readonly Widget card = new();

    public ClipTests()
    {
        card.With(player).Object.Parent = host.UiRoot;
        player.Object.Add<EventRecorder>().Events = events;
    }

    public void Dispose() => host.Dispose();

    sealed class EventRecorder : Component, IAnimationEventTarget
    {
        public List<string> Events = [];

        public void OnAnimationEventImpl(string text) => Events.Add(text);
    }

    /// <summary>Creates a clip of one second with events at 0, twice at 0.5, at 0.75 and at the end.</summary>
    Clip CreateClip(Repeat repeat = Repeat.Once) =>
        new Clip("Events", 1, repeat).At(0.5, "b").At(0.5, "c").At(0, "a").At(0.75, "d").AtEnd("end");

    Playback Play(Clip clip, double speed = 1)
    {
        player.Add(clip);
        var startedPlayback = player.Play(clip.Name, speed);
        startedPlayback.Ended += playback => events.Add(playback.Completed ? "complete" : "cut");
        return startedPlayback;
    }

    /// <summary>Advances by this many tenths of a second and compares the events that were raised.</summary>
    void AssertEvents(int tenths, string expected)
    {
        for (int i = 0; i < tenths; i++)
            host.Step(0.1);
        Assert.Equal(expected, string.Join(" ", events));
        events.Clear();
    }

    [Fact]
    public void Events_are_raised_in_the_frame_that_passes_them()
    {
        Play(CreateClip());
        AssertEvents(0, "");
        Clock.Scale = 2.5; // Each frame now takes a quarter of a second.
        AssertEvents(1, "a");
        AssertEvents(1, "");
        AssertEvents(1, "b c");
        AssertEvents(1, "d end complete");
        AssertEvents(3, "");
    }

    [Fact]
    public void A_single_frame_raises_all_events_of_a_clip_and_of_all_repetitions()
    {
        Play(CreateClip());
        Clock.Scale = 100;
        AssertEvents(1, "a b c d end complete");
        Play(CreateClip(Repeat.Loop));
        Clock.Scale = 32.5;
        AssertEvents(1, "a b c d end a b c d end a b c d end a");
        Assert.Equal(0.25, player.Time, 5);
        player.Stop();
        AssertEvents(0, "cut");
    }

    [Fact]
    public void A_jump_skips_events_except_those_at_the_end()
    {
        Play(CreateClip());
        player.Time = 0.7;
        AssertEvents(1, "d");
        player.NormalizedTime = 1;
        AssertEvents(0, "");
        AssertEvents(1, "end complete");
    }

    [Fact]
    public void Snapping_to_the_end_raises_all_remaining_events()
    {
        var clip = CreateClip().Fade(card, 0, 1);
        Play(clip);
        AssertEvents(6, "a b c");
        player.SnapToEnd();
        AssertEvents(0, "d end complete");
        Assert.Equal(1, card.Alpha);
        player.SnapToStart(clip.Name);
        AssertEvents(1, "");
        Assert.Equal(0, card.Alpha);
    }

    [Fact]
    public void A_clip_that_is_played_backwards_raises_no_events_and_ends_at_its_start()
    {
        Play(CreateClip().Fade(card, 0, 1), speed: -1);
        Assert.Equal(1, card.Alpha);
        AssertEvents(9, "");
        AssertEvents(1, "complete");
        Assert.Equal(0, card.Alpha);
    }

    [Fact]
    public void A_missing_clip_ends_in_the_next_frame_with_the_required_events()
    {
        player.RequireEvent("Opened", "Open");
        Play(CreateClip()).Ended += _ => player.Play("Open").Ended += open => events.Add($"open {open.Completed}");
        Clock.Scale = 100;
        AssertEvents(1, "a b c d end complete");
        Assert.True(player.IsPlaying);
        Clock.Scale = 0;
        AssertEvents(1, "Opened open True");
        Assert.False(player.Contains("Open") || player.IsPlaying);
    }

    [Fact]
    public void A_required_event_that_a_clip_lacks_is_raised_at_its_end_and_logged_once()
    {
        var log = new List<string>();
        Log.Sink = (_, line) => log.Add(line);
        try
        {
            player.RequireEvent("AllAnimationEnd");
            player.Add(new Clip("Open", 0.2).At(0.1, "half"));
            player.Play("Open");
            AssertEvents(3, "half AllAnimationEnd");
            player.Play("Open");
            AssertEvents(3, "half AllAnimationEnd");
            Assert.Contains("'Open'", Assert.Single(log));
        }
        finally
        {
            Log.Sink = null;
        }
    }

    public static TheoryData<string, string> Interruptions =>
        new()
        {
            { "play", "a cut" },
            { "hide", "a cut" },
            { "destroy", "a cut" },
            { "stop", "a cut" },
            { "throw", "a b c d end complete" },
            { "jump", "a" },
        };

    [Theory, MemberData(nameof(Interruptions))]
    public void Changes_by_an_event_handler_take_effect_immediately(string interruption, string expected)
    {
        Play(CreateClip().At(0, () => Interrupt(interruption)));
        Clock.Scale = 100;
        AssertEvents(1, expected);
    }

    void Interrupt(string interruption)
    {
        // csharpier-ignore
        switch (interruption)
        {
            case "play": player.Play("another"); break;
            case "hide": card.Object.Active = false; break;
            case "destroy": card.Object.Destroy(); break;
            case "stop": player.Stop(); break;
            case "jump": player.Time = 0.6; break;
            default: throw new InvalidOperationException("A handler fails.");
        }
    }

    [Fact]
    public void All_events_at_the_end_are_raised_even_if_one_starts_the_next_clip()
    {
        player.Add(new Clip("Idle", 1, Repeat.Loop));
        Play(new Clip("Intro", 0.1).AtEnd(() => player.Play("Idle")).AtEnd("INTRO_END"));
        AssertEvents(2, "complete INTRO_END");
        Assert.Equal("Idle", player.Current);
    }

    [Fact]
    public void A_clip_that_hides_its_own_object_still_raises_its_last_events()
    {
        Play(new Clip("Leave", 0.1).Hide(card, 0.1).AtEnd("LEFT"));
        AssertEvents(2, "LEFT complete");
        Assert.False(card.Object.Active);
    }

    /// <summary>When the object is shown again, everything is at its final position.</summary>
    [Theory]
    [InlineData(Repeat.Once, 1, 1)]
    [InlineData(Repeat.Hold, 1, 1)]
    [InlineData(Repeat.Once, -1, 0)]
    [InlineData(Repeat.Loop, 1, 0.3f)] // A loop has no end.
    public void A_clip_jumps_to_its_end_when_its_object_is_hidden(Repeat repeat, double speed, float alpha)
    {
        Play(new Clip("Appear", 1, repeat).Fade(card, 0, 1, Ease.Linear).AtEnd("end"), speed);
        AssertEvents(3, "");
        card.Object.Active = false;
        Assert.Equal(alpha, card.Alpha, 2);
        AssertEvents(1, "cut");
    }

    [Fact]
    public void Queued_clips_play_in_order_and_end_when_another_clip_is_played()
    {
        player.Add(new Clip("One", 0.1));
        player.Add(new Clip("Two", 0.1));
        foreach (string name in (string[])["One", "Two", "Two"])
            player.Queue(name).Ended += playback => events.Add($"{name} {playback.Completed}");
        AssertEvents(1, "One True");
        AssertEvents(0, "");
        player.Play("One");
        AssertEvents(0, "Two False Two False");
    }

    [Fact]
    public void The_default_clip_starts_whenever_the_object_becomes_active()
    {
        player.Add(new Clip("Breathe", 0.5).At(0, "in"));
        player.DefaultClip = "Breathe";
        card.Object.Active = false;
        card.Object.Active = true;
        AssertEvents(2, "in");
        player.IsEnabled = false; // Disabling the component only pauses the clip.
        AssertEvents(8, "");
        player.IsEnabled = true;
        Assert.Equal(0.2, player.Time, 5);
        card.Object.Active = false;
        card.Object.Active = true;
        AssertEvents(1, "in");
    }

    [Fact]
    public void On_an_inactive_object_a_playback_ends_immediately()
    {
        card.Object.Active = false;
        Play(CreateClip().Fade(card, 0, 1));
        AssertEvents(1, "cut");
        Assert.Equal(1, card.Alpha);
    }

    [Fact]
    public void Tracks_of_the_same_property_apply_one_after_another()
    {
        Play(
            new Clip("Blink", 1)
                .Tint(card, SKColors.Black, SKColors.Red, during: (0.5, 0.7))
                .Scale(card, 3, 1, Ease.Linear, (0.6, 0.8))
                .Scale(card, 2, 3, Ease.Linear, (0.2, 0.4))
                .Animate(x => card.Width = x, 0, 10, Ease.Keyframes((0, 1), (0.5f, 3), (1, 2)))
        );
        var scales = new List<float>();
        for (int i = 0; i <= 10; i++, host.Step(0.1))
            scales.Add(MathF.Round(card.Object.Scale.X, 3));
        Assert.Equal([2, 2, 2, 2.5f, 3, 3, 3, 2, 1, 1, 1], scales);
        Assert.Equal(SKColors.Red, card.Color);
        Assert.Equal(20, card.Width);
    }

    [Fact]
    public void A_slide_is_relative_to_the_position_from_the_layout()
    {
        card.At(100, 50);
        Play(new Clip("Rise", 1).Slide(card, new(0, -40), new(0, 0), Ease.Linear));
        AssertEvents(5, "");
        Assert.Equal(30, card.Object.Y, 3);
        card.At(100, 90);
        AssertEvents(5, "complete");
        Assert.Equal(90, card.Object.Y, 3);
        player.Play("Rise");
        host.Step(0.1);
        player.Play("Rise");
        player.SnapToEnd();
        Assert.Equal(90, card.Object.Y, 3);
    }

    [Fact]
    public void Running_animations_allocate_no_memory()
    {
        for (int i = 0; i < 300; i++)
        {
            var widget = new Widget();
            var widgetPlayer = widget.Object.Add<AnimationPlayer>();
            widgetPlayer.Add(
                new Clip("Sway", 0.7, Repeat.Loop)
                    .Fade(widget, 0, 1, Ease.InOutCubic)
                    .Slide(widget, new(0, 9), new(9, 0))
                    .Scale(widget, 1, 2, Ease.OutBack)
            );
            widgetPlayer.DefaultClip = "Sway";
            widget.Object.Parent = host.UiRoot;
            widget.Object.GetOrAdd<ColorTween>().Loops = true;
            widget.TintTo(SKColors.Red, 0.5);
        }
        for (int i = 0; i < 20; i++)
            host.Step();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            host.Step();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }
}

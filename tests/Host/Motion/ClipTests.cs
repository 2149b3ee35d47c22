using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>Clips: which events come in which frame, and how each play ends.</summary>
public sealed class ClipTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly List<string> told = [];
    readonly ClipPlayer player = new();
    readonly Widget card = new();

    public ClipTests()
    {
        card.With(player).Object.Parent = host.Ui;
        player.Object.Add<Hearer>().Told = told;
    }

    public void Dispose() => host.Dispose();

    sealed class Hearer : Component, IAnimationEventTarget
    {
        public List<string> Told = [];

        public void OnAnimationEventImpl(string text) => Told.Add(text);
    }

    /// <summary>One second with events at 0, twice at 0.5, at 0.75 and at its end.</summary>
    Clip Marked(Repeat repeat = Repeat.Once) =>
        new Clip("Marked", 1, repeat).At(0.5, "b").At(0.5, "c").At(0, "a").At(0.75, "d").AtEnd("end");

    Playback Play(Clip clip, double speed = 1)
    {
        player.Add(clip);
        var play = player.Play(clip.Name, speed);
        play.Ended += ended => told.Add(ended.Completed ? "complete" : "cut");
        return play;
    }

    /// <summary>Steps so many tenths of a second and compares what was told in them.</summary>
    void Expect(int tenths, string expected)
    {
        for (int i = 0; i < tenths; i++)
            host.Step(0.1);
        Assert.Equal(expected, string.Join(" ", told));
        told.Clear();
    }

    [Fact]
    public void EventsComeInTheFrameThatStartsBeforeThem()
    {
        Play(Marked());
        Expect(0, "");
        Clock.Scale = 2.5; // frames of a quarter
        Expect(1, "a");
        Expect(1, "");
        Expect(1, "b c");
        Expect(1, "d end complete");
        Expect(3, "");
    }

    [Fact]
    public void OneFastFrameTellsAllOfAClipAndAllLapsOfALoop()
    {
        Play(Marked());
        Clock.Scale = 100;
        Expect(1, "a b c d end complete");
        Play(Marked(Repeat.Loop));
        Clock.Scale = 32.5;
        Expect(1, "a b c d end a b c d end a b c d end a");
        Assert.Equal(0.25, player.Time, 5);
        player.Stop();
        Expect(0, "cut");
    }

    [Fact]
    public void AJumpTellsNothingOfWhatItPassesButTheEndComes()
    {
        Play(Marked());
        player.Time = 0.7;
        Expect(1, "d");
        player.Share = 1;
        Expect(0, "");
        Expect(1, "end complete");
    }

    [Fact]
    public void SnappedToItsEndItTellsAllThatIsLeft()
    {
        var clip = Marked().Fade(card, 0, 1);
        Play(clip);
        Expect(6, "a b c");
        player.SnapToEnd();
        Expect(0, "d end complete");
        Assert.Equal(1, card.Alpha);
        player.SnapToStart(clip.Name);
        Expect(1, "");
        Assert.Equal(0, card.Alpha);
    }

    [Fact]
    public void BackwardsItTellsNothingAndEndsAtItsBeginning()
    {
        Play(Marked().Fade(card, 0, 1), speed: -1);
        Assert.Equal(1, card.Alpha);
        Expect(9, "");
        Expect(1, "complete");
        Assert.Equal(0, card.Alpha);
    }

    [Fact]
    public void AClipThatIsMissingEndsInTheNextFrameWithTheNeededEvents()
    {
        player.Needs("Opened", "Open");
        Play(Marked()).Ended += _ => player.Play("Open").Ended += open => told.Add($"open {open.Completed}");
        Clock.Scale = 100;
        Expect(1, "a b c d end complete");
        Assert.True(player.IsPlaying);
        Clock.Scale = 0;
        Expect(1, "Opened open True");
        Assert.False(player.Has("Open") || player.IsPlaying);
    }

    [Fact]
    public void ANeededEventThatAClipLacksComesAtItsEndAndIsLoggedOnce()
    {
        var log = new List<string>();
        Log.Sink = (_, line) => log.Add(line);
        try
        {
            player.Needs("AllAnimationEnd");
            player.Add(new Clip("Open", 0.2).At(0.1, "half"));
            player.Play("Open");
            Expect(3, "half AllAnimationEnd");
            player.Play("Open");
            Expect(3, "half AllAnimationEnd");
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
    public void WhatAHandlerDoesToTheClipHoldsAtOnce(string what, string expected)
    {
        Play(Marked().At(0, () => Interrupt(what)));
        Clock.Scale = 100;
        Expect(1, expected);
    }

    void Interrupt(string what)
    {
        // csharpier-ignore
        switch (what)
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
    public void WhatComesAtTheEndComesWholeAlsoWhenItsHandlerPlaysTheNextClip()
    {
        player.Add(new Clip("Idle", 1, Repeat.Loop));
        Play(new Clip("Intro", 0.1).AtEnd(() => player.Play("Idle")).AtEnd("INTRO_END"));
        Expect(2, "complete INTRO_END");
        Assert.Equal("Idle", player.Current);
    }

    [Fact]
    public void AClipThatHidesItsOwnObjectStillTellsItsEnd()
    {
        Play(new Clip("Leave", 0.1).Hide(card, 0.1).AtEnd("LEFT"));
        Expect(2, "LEFT complete");
        Assert.False(card.Object.Active);
    }

    /// <summary>Whoever switches it on again finds what the clip moved in its place.</summary>
    [Theory]
    [InlineData(Repeat.Once, 1, 1)]
    [InlineData(Repeat.Hold, 1, 1)]
    [InlineData(Repeat.Once, -1, 0)]
    [InlineData(Repeat.Loop, 1, 0.3f)] // it has no end
    public void AClipThatIsSwitchedOffJumpsToItsEnd(Repeat repeat, double speed, float alpha)
    {
        Play(new Clip("Appear", 1, repeat).Fade(card, 0, 1, Ease.Linear).AtEnd("end"), speed);
        Expect(3, "");
        card.Object.Active = false;
        Assert.Equal(alpha, card.Alpha, 2);
        Expect(1, "cut");
    }

    [Fact]
    public void QueuedClipsFollowAndEndWithTheOthers()
    {
        player.Add(new Clip("One", 0.1));
        player.Add(new Clip("Two", 0.1));
        foreach (string name in (string[])["One", "Two", "Two"])
            player.Queue(name).Ended += play => told.Add($"{name} {play.Completed}");
        Expect(1, "One True");
        Expect(0, "");
        player.Play("One");
        Expect(0, "Two False Two False");
    }

    [Fact]
    public void TheDefaultClipStartsWheneverTheObjectBecomesActive()
    {
        player.Add(new Clip("Breathe", 0.5).At(0, "in"));
        player.DefaultClip = "Breathe";
        card.Object.Active = false;
        card.Object.Active = true;
        Expect(2, "in");
        player.IsEnabled = false; // its own switch only holds it
        Expect(8, "");
        player.IsEnabled = true;
        Assert.Equal(0.2, player.Time, 5);
        card.Object.Active = false;
        card.Object.Active = true;
        Expect(1, "in");
    }

    [Fact]
    public void OnAnInactiveObjectAPlayHasEndedAtOnce()
    {
        card.Object.Active = false;
        Play(Marked().Fade(card, 0, 1));
        Expect(1, "cut");
        Assert.Equal(1, card.Alpha);
    }

    [Fact]
    public void TracksOfOneThingFollowEachOther()
    {
        Play(
            new Clip("Blink", 1)
                .Tint(card, SKColors.Black, SKColors.Red, during: (0.5, 0.7))
                .Scale(card, 3, 1, Ease.Linear, (0.6, 0.8))
                .Scale(card, 2, 3, Ease.Linear, (0.2, 0.4))
                .Number(x => card.Width = x, 0, 10, Ease.Keys((0, 1), (0.5f, 3), (1, 2)))
        );
        var seen = new List<float>();
        for (int i = 0; i <= 10; i++, host.Step(0.1))
            seen.Add(MathF.Round(card.Object.Scale.X, 3));
        Assert.Equal([2, 2, 2, 2.5f, 3, 3, 3, 2, 1, 1, 1], seen);
        Assert.Equal(SKColors.Red, card.Color);
        Assert.Equal(20, card.Width);
    }

    [Fact]
    public void ASlideGoesBesideThePlaceThatTheLayoutGives()
    {
        card.At(100, 50);
        Play(new Clip("Rise", 1).Slide(card, new(0, -40), new(0, 0), Ease.Linear));
        Expect(5, "");
        Assert.Equal(30, card.Object.Y, 3);
        card.At(100, 90);
        Expect(5, "complete");
        Assert.Equal(90, card.Object.Y, 3);
        player.Play("Rise");
        host.Step(0.1);
        player.Play("Rise");
        player.SnapToEnd();
        Assert.Equal(90, card.Object.Y, 3);
    }

    [Fact]
    public void AScreenOfMovingThingsAllocatesNothing()
    {
        for (int i = 0; i < 300; i++)
        {
            var thing = new Widget();
            var own = thing.Object.Add<ClipPlayer>();
            own.Add(
                new Clip("Sway", 0.7, Repeat.Loop)
                    .Fade(thing, 0, 1, Ease.InOutCubic)
                    .Slide(thing, new(0, 9), new(9, 0))
                    .Scale(thing, 1, 2, Ease.OutBack)
            );
            own.DefaultClip = "Sway";
            thing.Object.Parent = host.Ui;
            thing.Object.Need<ColorTween>().Loops = true;
            thing.TintTo(SKColors.Red, 0.5);
        }
        for (int i = 0; i < 20; i++)
            host.Step();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            host.Step();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }
}

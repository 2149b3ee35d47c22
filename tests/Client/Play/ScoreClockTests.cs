namespace Velmora.Tests;

public class ScoreClockTests
{
    [Fact]
    public void Ticks_are_converted_to_times_across_tempo_changes()
    {
        using var play = new TestPlay(TestPlay.CreateChart("", 6, (96, 240)));
        var timeSection = play.Player.TimeSection;
        foreach (var (tick, ms) in ((uint, long)[])[(1, 10), (48, 500), (96, 1000), (144, 1250)])
        {
            Assert.Equal(ms, timeSection.CalcTickToTime(tick));
            if (tick > 1) // A tick takes 10.4 ms, so 10 ms are still tick 0.
                Assert.Equal(tick, timeSection.CalcTimeToTick(ms));
        }
    }

    /// <summary>The tempo changes between two frames. The final tick must not depend on the frame rate.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    [InlineData(37.3)]
    public void The_clock_does_not_drift(double rate)
    {
        var tempos = Enumerable.Range(0, 60).Select(static i => (i * 48, i % 2 == 0 ? 90f : 213f)).ToArray();
        using var play = new TestPlay(TestPlay.CreateChart("", 6, tempos), rate).Play();
        play.AdvanceTo(20_000);
        Assert.Equal(20_000, play.Player.CurMsTime);
        Assert.Equal(play.Player.TimeSection.CalcTimeToPrecTick(20_000), play.Player.CurPrecTick, 1e-6);
        Assert.Equal(20_000, play.Player.TimeSection.CalcTickToPrecTime(play.Player.CurPrecTick), 1e-3);
    }

    [Fact]
    public void A_chart_without_tempo_events_uses_its_initial_tempo()
    {
        using var play = new TestPlay("7:960").Play();
        play.AdvanceTo(500);
        Assert.Equal((48u, 120f), (play.Player.CurTick, play.Player.CurTempo));
    }

    [Fact]
    public void The_music_only_jumps_if_it_stays_out_of_sync()
    {
        using var play = new TestPlay("7:960");
        var song = play.Score.Song;
        play.Player.SetTrackLatency(16, 40);
        float difference = 0;
        song.Position = () => play.Player.CurMsTime / 1000f + 0.04f + difference;
        play.Play(2880); // Tick 2880 is at 30 seconds.
        Assert.Equal([30.04f], song.StartPositions);

        // It jumps when the difference has been larger than 0.1 s for more than ten frames in a row.
        difference = 0.1001f;
        for (int i = 0; i < 10; i++)
            play.Step(10);
        Assert.Single(song.StartPositions);
        difference = 0.099f;
        play.Step(10);
        difference = 0.1001f;
        for (int i = 0; i < 10; i++)
            play.Step(10);
        Assert.Single(song.StartPositions);
        play.Step(10);
        Assert.Equal(30.04f + 22 * 0.01f, song.StartPositions[^1], 0.001f); // 22 frames have passed.

        difference = 0;
        play.Player.Pause();
        play.Step(3000);
        uint tick = play.Player.CurTick;
        play.Player.Resume();
        play.Step(10);
        Assert.Equal(3, song.StartPositions.Count);
        Assert.InRange(play.Player.CurTick, tick, tick + 1);
        Assert.Equal(play.Player.CurMsTime / 1000f + 0.04f, song.StartPositions[^1], 0.001f);
    }

    /// <summary>
    /// The sound device starts late, reports inaccurate positions, runs slightly too fast, and stops for a moment after
    /// ten seconds.
    /// </summary>
    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void The_play_follows_the_music_that_is_heard(double rate)
    {
        using var play = new TestPlay("", framesPerSecond: rate);
        var random = new Random(1);
        double heard = -0.012;
        double pause = 0;
        play.Score.Song.Position = () => (float)(heard + random.NextDouble() * 0.004 - 0.002);
        play.Play();
        for (double time = 0, lastPlaySeconds = 0; time < 30; time += 1 / rate)
        {
            if (time > 10 && pause == 0)
                pause = 0.06;
            heard = time * 1.0005 - 0.012 - pause;
            play.Step(1000 / rate);
            double playSeconds = play.Player.TimeSection.CalcTickToPrecTime(play.Player.CurPrecTick) / 1000;
            double difference = playSeconds - heard - ScoreSound.OutputLatencyMs / 1000.0;
            if (time > 1)
                Assert.InRange((playSeconds - lastPlaySeconds) * rate, 0.989, 1.011);
            if (time is > 6 and < 10 or > 22)
                Assert.InRange(difference, -0.005 - 1 / rate, 0.005 + 1 / rate);
            lastPlaySeconds = playSeconds;
        }
        Assert.Single(play.Score.Song.StartPositions);
    }

    [Fact]
    public void Events_are_played_earlier_by_the_latency_of_their_track()
    {
        var chart = TestPlay.CreateChart("17:960:101 31:1056:3 40:10 16:1000");
        using var play = new TestPlay(chart);
        play.Player.SetTrackLatency(17, 40);
        play.Play(900).AdvanceTo(9_959);
        Assert.Empty(play.Gear.Events);
        play.AdvanceTo(9_960);
        Assert.Equal(101, Assert.Single(play.Gear.Events).Attribute);
        play.AdvanceTo(11_000);
        Assert.Equal(2, play.Gear.Events.Count);
    }

    [Fact]
    public void Calls_in_the_wrong_state_throw_exceptions()
    {
        using var play = new TestPlay("");
        var player = play.Player;
        Assert.Equal(ScorePlayerBase.STATE.Stop, player.State);
        Assert.Equal("ERROR: already stop", GetErrorMessage(player.Stop));
        player.Play(0);
        Assert.Equal("ERROR: already playing", GetErrorMessage(() => player.Play(0)));
        Assert.Equal("ERROR: not paused", GetErrorMessage(player.Resume));
        player.Pause();
        Assert.Equal("ERROR: not playing", GetErrorMessage(player.Pause));
        player.Open(new() { Name = "next", Score = play.Chart }); // Closes the open chart first.
        Assert.Equal(("next", ScorePlayerBase.STATE.Stop), (player.Score.Name, player.State));

        static string GetErrorMessage(Action call) => Assert.Throws<InvalidOperationException>(call).Message;
    }

    [Fact]
    public void A_chart_with_too_many_tracks_is_rejected()
    {
        using var play = new TestPlay("7:960 63:960");
        play.Player.Close();
        var chart = TestPlay.CreateChart("7:960 64:960");
        Assert.Throws<InvalidDataException>(() => play.Player.Open(new() { Score = chart }));
    }

    [Fact]
    public void Another_chart_can_be_opened_after_a_failure()
    {
        using var play = new TestPlay("7:960");
        play.Player.Close();
        var broken = TestPlay.CreateChart("7:960", 6, (200_000, 90));
        Assert.Throws<InvalidDataException>(() => play.Player.Open(new() { Score = broken }));
        Assert.Equal(ScorePlayerBase.STATE.Closed, play.Player.State);
        Assert.Empty(play.Score.Events);
        play.Player.Open(new() { Score = play.Chart });
        Assert.Equal(ScorePlayerBase.STATE.Stop, play.Player.State);
    }

    [Theory]
    [InlineData("a.pt", "ERROR: unknown pattern format a.pt")]
    [InlineData("a.ORRIK", "ERROR: pt file parse failed. bufferSize = 100")]
    public void Files_that_are_not_charts_are_rejected(string path, string expected) =>
        Assert.Equal(
            expected,
            Assert
                .Throws<InvalidDataException>(() => ScoreLoadDataBytesParser.Parse(new byte[100], "a", path, false, ""))
                .Message
        );
}

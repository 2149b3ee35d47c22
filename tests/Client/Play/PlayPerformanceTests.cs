using Velmora.Data.Charts;

namespace Velmora.Tests;

public class PlayPerformanceTests
{
    /// <summary>Creates a chart with 6,000 notes of all kinds, twenty per second.</summary>
    static MasterScore CreateLongChart()
    {
        uint[] lanes = [6, 9, 7, 10, 8, 11];
        int[] attributes = [0, 10, 0, 50, 9, 0];
        var chart = TestPlay.CreateChart(
            string.Join(
                ' ',
                Enumerable
                    .Range(0, 6000)
                    .Select(i => $"{lanes[i % 6]}:{i * 5}:{attributes[i % 6]}:{(i % 6 == 2 ? 24 : 6)}")
            )
        );
        chart.PlayTick = 32_000;
        return chart;
    }

    [Fact]
    public void A_long_chart_is_read_opened_and_reset_within_three_frames()
    {
        var file = new MemoryStream();
        B2File.Write(file, CreateLongChart());
        using var play = new TestPlay("");
        var best = TimeSpan.MaxValue;
        for (int i = 0; i < 10; i++)
        {
            play.Player.Close();
            var bytes = file.ToArray();
            var start = ProcessorTime.Now;
            play.Player.Open(ScoreLoadDataBytesParser.Parse(bytes, "long", "long.orrik", isUsingAudioPath: false, ""));
            best = TimeSpan.FromTicks(Math.Min(best.Ticks, (ProcessorTime.Now - start).Ticks));
        }
        Assert.Equal(6001, play.Score.Events.Count); // The notes, and the event that sets the number of lines.
        Assert.InRange(best.TotalMilliseconds, 0, 50); // Three frames at 60 frames per second.
    }

    [Fact]
    public void Judging_the_notes_of_a_frame_is_fast_and_allocates_nothing()
    {
        using var play = new TestPlay(CreateLongChart(), framesPerSecond: 60).Play();
        play.AdvanceTo(10_000); // Warm-up.
        play.Config.IsAuto = true;
        play.AdvanceTo(20_000);
        play.Gear.Judgements.Capacity = 100_000;

        // The runtime disturbs some of the rounds. A problem of the play would show in all of them.
        var rounds = Enumerable.Range(3, 18).Select(round => Judge(until: round * 10_000)).ToArray();
        Assert.Equal(0, rounds.Min(static round => round.Bytes));
        Assert.InRange(rounds.Min(static round => round.Microseconds), 0, 167); // A hundredth of a frame.

        (long Bytes, double Microseconds) Judge(int until)
        {
            var time = TimeSpan.Zero;
            long bytes = 0;
            int frames = 0;
            for (; play.Player.CurMsTime < until; frames++)
            {
                play.Host.Step();
                long before = GC.GetAllocatedBytesForCurrentThread();
                var start = ProcessorTime.Now;
                play.Player.Update(mainLoop: true);
                time += ProcessorTime.Now - start;
                bytes += GC.GetAllocatedBytesForCurrentThread() - before;
            }
            return (bytes, time.TotalMicroseconds / frames);
        }
    }
}

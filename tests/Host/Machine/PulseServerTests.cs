using System.Diagnostics;

namespace Orrik.Host.Tests;

public class PulseServerTests
{
    const int Refused = 6;
    const int TimedOut = 8;

    /// <summary>The game waits 0.25 s for an answer, at most once.</summary>
    static readonly TimeSpan longWait = TimeSpan.FromSeconds(0.2);
    static readonly TimeSpan slowAnswer = TimeSpan.FromSeconds(0.3);

    /// <summary>
    /// Servers with their answers, of which the last one repeats, and whether the game considers the server unready at
    /// each check.
    /// </summary>
    public static TheoryData<string, (bool IsSlow, int Error)[], bool[]> Servers =>
        new()
        {
            { "none", [(false, Refused)], [false] },
            { "far away", [(true, 0)], [true, false] },
            {
                "far away, without an output at first",
                [(true, PulseServer.NoEntity), (true, PulseServer.NoEntity), (true, 0)],
                [true, true, true, false]
            },
            {
                "hangs, then starts anew",
                [(true, TimedOut), (false, Refused), (false, PulseServer.NoEntity), (false, 0)],
                [true, true, true, false]
            },
        };

    [Theory]
    [MemberData(nameof(Servers))]
    public void A_slow_server_is_used_once_it_is_ready_and_stops_the_game_only_once(
        string server,
        (bool IsSlow, int Error)[] answers,
        bool[] unready
    )
    {
        var next = 0;
        using var mayAnswer = new ManualResetEventSlim();
        var pulse = new PulseServer(() =>
        {
            var (isSlow, error) = answers[Math.Min(next++, answers.Length - 1)];
            if (isSlow)
            {
                Thread.Sleep(slowAnswer);
                mayAnswer.Wait();
            }
            return error;
        });
        int longWaits = 0;
        foreach (bool expected in unready)
        {
            mayAnswer.Reset();
            long start = Stopwatch.GetTimestamp();
            bool isUnready = pulse.IsUnready();
            if (Stopwatch.GetElapsedTime(start) > longWait)
                longWaits++;
            // Slow answers only arrive when the game no longer waits for them, however busy the machine is.
            mayAnswer.Set();
            Assert.True(expected == isUnready, $"{server}: after {next} answers");
            SpinWait.SpinUntil(() => !pulse.IsChecking);
        }
        Assert.InRange(longWaits, 0, 1);
    }
}

using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// What an invented player is to a new one: a friend, one who asks, or one who answers a request at once, after a
/// minute, or never.
/// </summary>
public enum FirstMeeting
{
    Friend,
    Asks,
    AtOnce,
    Later,
    Never,
}

/// <summary>Somebody who keeps the player company. No account has such a number.</summary>
public sealed class InventedPlayer
{
    static readonly TimeSpan acceptDelay = TimeSpan.FromMinutes(1);
    // csharpier-ignore-start

    [CsvColumn("number")] public int Guid { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("region")] public int Region { get; set; }

    /// <summary>The star whom she shows.</summary>
    [CsvColumn("star")] public int Star { get; set; }

    /// <summary>In duels.</summary>
    [CsvColumn("rating")] public int Rating { get; set; }

    /// <summary>How well she plays, from 1 to 5: so high are the classes that she reaches.</summary>
    [CsvColumn("strength")] public int Strength { get; set; }

    // The stars of her deck, by the notes that they play.
    [CsvColumn("tap")] public int Tap { get; set; }
    [CsvColumn("long")] public int Long { get; set; }
    [CsvColumn("slide")] public int Slide { get; set; }
    [CsvColumn("flick")] public int Flick { get; set; }

    /// <summary>The hours of the server's day between which she is there.</summary>
    [CsvColumn("comes")] public int Comes { get; set; }
    [CsvColumn("goes")] public int Goes { get; set; }

    [CsvColumn("meeting")] public FirstMeeting Meeting { get; set; }
    [CsvColumn("greeting")] public string Greeting { get; set; } = "";
    [CsvColumn("first_answer")] public string FirstAnswer { get; set; } = "";
    [CsvColumn("second_answer")] public string SecondAnswer { get; set; } = "";
    // csharpier-ignore-end

    public int[] Deck => [Tap, Long, Slide, Flick];

    /// <summary>What she scores with a chart in this week.</summary>
    public int GetScore(SongPatternBase chart, ContestWeek week)
    {
        int[] bounds =
        [
            chart.scoreBaseForC,
            chart.scoreBaseForB,
            chart.scoreBaseForA,
            chart.scoreBaseForS,
            chart.scoreBaseForSS,
            (int)(1.1 * chart.scoreBaseForSS),
        ];
        const int steps = 1000;
        return bounds[Strength - 1]
            + (int)(
                (bounds[Strength] - bounds[Strength - 1])
                * (long)(week.GetRandomNumber(Guid, chart.SongPatternId) % steps)
                / steps
            );
    }

    /// <summary>At which of the four she takes part in rank play.</summary>
    public StageDifficulty GetRankDifficulty(ContestWeek week) => StageDifficulty.SD_EASY + (Guid + week.Number) % 4;

    /// <summary>How she stands to who has had nothing to do with her yet.</summary>
    public Standing FirstStanding =>
        Meeting switch
        {
            FirstMeeting.Friend => Standing.Friend,
            FirstMeeting.Asks => Standing.RequestReceived,
            _ => Standing.None,
        };

    public bool IsOnline(DateTime now) => now.Hour >= Comes && now.Hour < Goes;

    /// <summary>She gives her friends their gifts when she comes.</summary>
    public bool WasOnlineToday(DateTime now) => now.Hour >= Comes;

    public DateTime GetLastSeen(DateTime now) =>
        IsOnline(now) ? now : now.Date.AddHours(Goes).AddDays(WasOnlineToday(now) ? 0 : -1);

    /// <summary>Whether she has said yes by now to a request of that time.</summary>
    public bool HasAccepted(DateTime requested, DateTime now) =>
        Meeting != FirstMeeting.Never && now >= requested + (Meeting == FirstMeeting.Later ? acceptDelay : default);
}

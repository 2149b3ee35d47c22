using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A list of songs that is open for some hours on some days, and what each play there brings besides the usual.
/// </summary>
public sealed class SongChannel
{
    // csharpier-ignore-start
    [CsvColumn("number")] public int Id { get; set; }
    [CsvColumn("kind")] public string Kind { get; set; } = "";

    /// <summary>Seven letters from Monday on: Y is open.</summary>
    [CsvColumn("days")] public string Days { get; set; } = "";

    /// <summary>Hours, minutes and seconds in one number.</summary>
    [CsvColumn("start_time")] public int StartTime { get; set; }
    [CsvColumn("end_time")] public int EndTime { get; set; }

    [CsvColumn("reward_type")] public RewardType RewardType { get; set; }
    [CsvColumn("reward_id")] public int RewardId { get; set; }
    [CsvColumn("reward_value")] public int RewardValue { get; set; }

    /// <summary>For each star of the deck.</summary>
    [CsvColumn("star_exp")] public int StarExp { get; set; }
    // csharpier-ignore-end

    public bool IsOpenAt(DateTime time) =>
        new CustomDayOfWeek(Days)[((int)time.DayOfWeek + 6) % 7]
        && GetSecondsUntil(StartTime, time) <= 0
        && GetSecondsUntil(EndTime, time) > 0;

    /// <summary>How long it is to an hour of this day; less than 0 when it is over.</summary>
    public static int GetSecondsUntil(int time, DateTime now) =>
        (int)(new TimeSpan(time / 10000, time / 100 % 100, time % 100) - now.TimeOfDay).TotalSeconds;
}

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A list of songs that is open at certain hours of certain days, and the additional rewards for each play there.
/// Channel, dungeon, event dungeon and song list mean the same.
/// </summary>
public sealed class SongChannel
{
    // csharpier-ignore-start
    [CsvColumn("number")] public int Id { get; set; }
    [CsvColumn("kind")] public string Kind { get; set; } = "";

    /// <summary>
    /// The days of the week on which the list is open, as seven letters from Monday on, with "Y" for yes.
    /// </summary>
    [CsvColumn("days")] public string Days { get; set; } = "";

    /// <summary>Time of day at which the list opens, such as 183000 for half past six in the evening.</summary>
    [CsvColumn("start_time")] public int StartTime { get; set; }

    /// <summary>Time of day at which the list closes, such as 240000 for midnight.</summary>
    [CsvColumn("end_time")] public int EndTime { get; set; }

    [CsvColumn("reward_type")] public RewardType RewardType { get; set; }
    [CsvColumn("reward_id")] public int RewardId { get; set; }
    [CsvColumn("reward_value")] public int RewardValue { get; set; }

    /// <summary>Additional experience for each star of the deck.</summary>
    [CsvColumn("star_exp")] public int StarExp { get; set; }
    // csharpier-ignore-end

    public bool IsOpenAt(DateTime time) =>
        new CustomDayOfWeek(Days).Contains(time)
        && GetSecondsUntil(StartTime, time) <= 0
        && GetSecondsUntil(EndTime, time) > 0;

    /// <summary>Returns the seconds until a time of day. The result is negative after that time.</summary>
    /// <param name="time">Hours, minutes and seconds in one number, such as 183000.</param>
    public static int GetSecondsUntil(int time, DateTime now)
    {
        var timeOfDay = new TimeSpan(time / 10000, time / 100 % 100, time % 100);
        return (int)(timeOfDay - now.TimeOfDay).TotalSeconds;
    }
}

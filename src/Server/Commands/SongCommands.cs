/*
 * Reports songs, records, missions and timed channels to the game without changing the player's
 * data. Replies are anonymous objects whose member names form the shape of the reply. Stored
 * records are looked up by an id made from song and difficulty, while missions and channels come
 * from data that the server holds.
 */
using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>The songs of the player, and how she did.</summary>
static class SongCommands
{
    [Command("quick.getQuickSongList")]
    static object GetQuickSongList(Player player) => new { quickSongList = player.All<OwnedSong>() };

    [Command("quick.getQuickRecordList")]
    static object GetQuickRecordList(Player player) => new { quickRecordList = player.All<ChartRecord>() };

    [Command("quick.getQuickMissionRecordList")]
    static object GetQuickMissionRecordList(Player player) => new { quickMissionRecordList = player.All<SongMission>() };

    /// <summary>The last one stands for the gift for all of them.</summary>
    [Command("quick.getQuickSongMissionList")]
    static object GetQuickSongMissionList(Player player, int[] songIds)
    {
        const int allOfThem = 99;
        var quickPlay = player.Server.World.Tables.QuickPlayManager;
        // Duplicate ids are dropped, and songs without missions are left out, so the closing row
        // never stands alone. A song with 3 missions yields 4 rows, the last with number 99,
        // mission 0, no goal and the count "0".
        return new
        {
            quickSongMissionList = songIds.Distinct().Where(song => quickPlay.GetQuickPlayMissions(song).Count > 0).SelectMany(song =>
                quickPlay.GetQuickPlayMissions(song).Select(static mission => Row(mission.SongId, mission.SongMissionId, mission.QuickMissionId, mission.GoalType.ToString(), mission.GoalCount))
                    .Append(Row(song, allOfThem, 0, "", 0))),
        };

        // The mission number fills both master_id and reward_id, so the closing row has 0 in both.
        // The count is sent as text, in the invariant culture.
        static object Row(int song, int number, int mission, string goal, int count) => new
        {
            season_id = 0, song_id = song, quick_mission_id = number, master_id = mission, goal_type = goal, goal_count = count.ToString(CultureInfo.InvariantCulture), reward_id = mission,
        };
    }

    /// <summary>They stay the same for a year.</summary>
    [Command("quick.getQuickDungeonList")]
    static object GetQuickDungeonList(Call call)
    {
        // The time is read once, so that all channels and the overall state are judged at the same
        // moment, even though the list is enumerated later.
        var (channels, now) = (call.Player.Server.World.Channels, call.Player.Now);
        var (first, last) = (new DateTime(now.Year, 1, 1), new DateTime(now.Year + 1, 12, 31));
        // The outer openYN is "Y" as soon as one channel is open; each channel also has its own.
        // Math.Max turns a negative number of seconds into 0.
        return new
        {
            status = true,
            openYN = channels.Any(channel => channel.IsOpenAt(now)) ? "Y" : "N",
            dungeonList = channels.Select(channel => new
            {
                dungeon_id = channel.Id, type = channel.Kind, start_date = first.ToDateDigits(), end_date = last.ToDateDigits(), currTime = now.ToDateDigits(),
                start_time = channel.StartTime, end_time = channel.EndTime, day_of_week = channel.Days,
                openTime = Math.Max(0, SongChannel.SecondsUntil(channel.StartTime, now)), closeTime = Math.Max(0, SongChannel.SecondsUntil(channel.EndTime, now)), openYN = channel.IsOpenAt(now) ? "Y" : "N", reward_id = channel.RewardId,
            }),
        };
    }

    /// <summary>How the player judges by hand, for plays that run by themselves.</summary>
    [Command("quick.getQuickUserPattern")]
    static object GetQuickUserPattern(Player player, int songId, StageDifficulty difficulty)
    {
        // Without a record for this chart, a new one supplies the values. It isn't stored, so
        // asking leaves no trace.
        var record = player.Find<ChartRecord>(ChartRecord.IdOf(songId, difficulty)) ?? new();
        return new { awesome_plus = record.AwesomePlus, awesome = record.Awesome, good = record.Good, @break = record.Break };
    }

    [Command("quick.getQuickPlaySongHistoryList")]
    static object GetQuickPlaySongHistoryList(Player player, int songId, StageDifficulty difficulty)
    {
        // Histories use the same id as chart records, so both must keep to ChartRecord.IdOf. A
        // missing history is replaced by a new one for the reply only.
        var history = player.Find<ChartHistory>(ChartRecord.IdOf(songId, difficulty)) ?? new();
        return new { count = history.Plays.Count, playSongMaxScoreInfo = history.Best, playSongHistoryList = history.Plays };
    }
}

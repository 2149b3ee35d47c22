using System.Globalization;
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

    [Command("quick.getQuickSongMissionList")]
    static object GetQuickSongMissionList(Player player, int[] songIds) => new
    {
        quickSongMissionList = songIds.Distinct().SelectMany(player.Server.World.Tables.QuickPlayManager.GetQuickPlayMissions).Select(static mission => new
        {
            season_id = 0,
            song_id = mission.SongId,
            quick_mission_id = mission.SongMissionId,
            master_id = mission.QuickMissionId,
            goal_type = mission.GoalType.ToString(),
            goal_count = mission.GoalCount.ToString(CultureInfo.InvariantCulture),
            reward_id = mission.QuickMissionId,
        }),
    };

    /// <summary>How the player judges by hand, for plays that run by themselves.</summary>
    [Command("quick.getQuickUserPattern")]
    static object GetQuickUserPattern(Player player, int songId, StageDifficulty difficulty)
    {
        var record = player.Find<ChartRecord>(ChartRecord.IdOf(songId, difficulty)) ?? new();
        return new { awesome_plus = record.AwesomePlus, awesome = record.Awesome, good = record.Good, @break = record.Break };
    }

    [Command("quick.getQuickPlaySongHistoryList")]
    static object GetQuickPlaySongHistoryList(Player player, int songId, StageDifficulty difficulty)
    {
        var history = player.Find<ChartHistory>(ChartRecord.IdOf(songId, difficulty)) ?? new();
        return new { count = history.Plays.Count, playSongMaxScoreInfo = history.Best, playSongHistoryList = history.Plays };
    }
}

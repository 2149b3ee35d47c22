using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>Missions of the day, and the chain of missions that opens songs.</summary>
static class MissionCommands
{
    [Command("mission.getDailyMissionList")]
    static object GetDailyMissionList(Player player) => new
    {
        dailyMissionList = player.Server.World.Tables.QuestManager.DailyMissionMapper.GetMissionBaseList()
            .Select(static mission => new { daily_mission_id = mission.Id, sequence = mission.Sequence }),
        remain_time = player.SecondsToTomorrow,
    };

    /// <summary>The first mission of the chain, until one was done. Without a chain all is done.</summary>
    [Command("mission.getSongUnlockQuestRecord")]
    static object GetSongUnlockQuestRecord(Player player) => player.Find<SongChain>(0)
        ?? (player.Server.World.Tables.QuestManager.SongUnlockMissionMapper.GetMissionBaseList().Where(static mission => mission.Status).MinBy(static mission => mission.Sequence) is { } first
            ? new SongChain { SongUnlockQuestId = first.Id, Sequence = first.Sequence }
            : new SongChain { Status = true });
}

/// <summary>Where the player stands in the chain of missions that opens songs.</summary>
[SnakeCase]
public sealed class SongChain : IThing
{
    static string IThing.Kind => "song chain";
    long IThing.Id => 0;

    public int SongUnlockQuestId { get; set; }
    public int Count { get; set; }
    public bool Status { get; set; }
    public int Sequence { get; set; }
}

using Velmora.Data;

namespace Velmora;

/// <summary>Provides the songs together with the player's progress.</summary>
public interface IUserQuickPlayMapper
{
    /// <summary>Locks all songs.</summary>
    void ResetAllSongState();

    /// <summary>Returns the player's progress on a song, or null if no table contains the song.</summary>
    UserQuickPlaySong? GetUserSong(int songId);

    /// <summary>Returns the songs that are displayed in the song list, sorted by their IDs.</summary>
    IReadOnlyList<QuickPlaySongData> GetQuickPlaySongDataList();

    void UnlockSong(int songId);

    /// <summary>Returns whether the player has cleared the song exactly once, counting all difficulties.</summary>
    bool IsFirstClearSong(int songId);

    /// <summary>Adds the record of a mission. Does nothing if there already is one.</summary>
    void UpdateQuickPlayMissionRecord(QuickMissionRecord record);

    /// <summary>Returns the records of a song's missions. They are not copies, so callers can update them.</summary>
    IReadOnlyList<QuickMissionRecord> GetQuickPlayMissionRecords(int songId);

    IReadOnlyList<QuickMission> GetQuickPlayMissionList(int songId);
    int GetQuickPlayMissionCompleteCount(int songId);

    /// <summary>Returns the fraction of a song's missions that is completed, from 0 to 1.</summary>
    float GetQuickPlayMissionCompleteRate(int songId);

    bool IsAllCompleteQuickPlayMission(int songId);

    /// <summary>Returns all event dungeons, whether they are open or not.</summary>
    IReadOnlyList<QuickDungeonCtx> GetQuickDungeonList();
    QuickDungeonCtx? GetQuickDungeon(int id);

    /// <summary>
    /// Registers a callback that is called when the selected event dungeon closes. Calls it immediately if none is
    /// open.
    /// </summary>
    void SetRemainTimeOverListener(Action listener);
    void RemoveRemainTimeOverListener(Action listener);

    /// <summary>Updates the badges of new songs and open event dungeons.</summary>
    void EvaluateTicker();
}

/// <summary>Provides the song list from which the player starts songs.</summary>
public interface IQuickPlayModeMapper
{
    /// <summary>ID of the selected event dungeon, or 0 for the normal song list.</summary>
    int CurrentPlayMode { get; }
}

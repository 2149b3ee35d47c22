namespace Velmora;

/// <summary>What screens ask about songs.</summary>
public interface IUserQuickPlayMapper
{
    void ResetAllSongState();

    /// <summary>Null for an unknown song.</summary>
    UserQuickPlaySong? GetUserSong(int songId);

    /// <summary>The songs that the list shows, by their numbers.</summary>
    IReadOnlyList<QuickPlaySongData> GetQuickPlaySongDataList();

    void UnlockSong(int songId);

    /// <summary>The song was cleared once, at whatever difficulty.</summary>
    bool IsFirstClearSong(int songId);

    // The missions of a song.
    void UpdateQuickPlayMissionRecord(QuickMissionRecord record);

    /// <summary>The records themselves: what is changed stays.</summary>
    IReadOnlyList<QuickMissionRecord> GetQuickPlayMissionRecords(int songId);

    IReadOnlyList<QuickMission> GetQuickPlayMissionList(int songId);
    int GetQuickPlayMissionCompleteCount(int songId);

    /// <summary>0 to 1.</summary>
    float GetQuickPlayMissionCompleteRate(int songId);

    bool IsAllCompleteQuickPlayMission(int songId);

    // The lists that are open for some hours.
    IReadOnlyList<QuickDungeonCtx> GetQuickDungeonList();
    QuickDungeonCtx? GetQuickDungeon(int id);

    /// <summary>Tells when the chosen list closes; at once when none is open.</summary>
    void SetRemainTimeOverListener(Action listener);
    void RemoveRemainTimeOverListener(Action listener);

    void EvaluateTicker();
}

/// <summary>From which list songs are played now.</summary>
public interface IQuickPlayModeMapper
{
    /// <summary>0 for the usual one, else the number of one that is open for some hours.</summary>
    int CurrentPlayMode { get; }
}

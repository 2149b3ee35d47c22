namespace Velmora;

/// <summary>Where a mission that opens a song is shown.</summary>
public enum SongUnlockMissionDisplayType
{
    NEXT_SONG_LOBBY,
    NEXT_SONG_QUICK_PLAY,
    LOCKED_SONG,
}

/// <summary>What screens ask about the missions that open songs.</summary>
public interface IUserSongUnlockMissionMapper
{
    /// <summary>The mission of now; null when all are done.</summary>
    SongUnlockMissionData? CreateSongUnlockMissionData(SongUnlockMissionDisplayType displayType);

    /// <summary>Null for a song that no mission opens.</summary>
    SongUnlockMissionData? CreateSongUnlockMissionDataByRewardSongId(
        SongUnlockMissionDisplayType displayType,
        int songId
    );

    /// <summary>The mission before; null for the first one.</summary>
    SongUnlockMissionData? CreatePreviousSongUnlockMissionData(
        SongUnlockMissionDisplayType displayType,
        QuestDataBase entry
    );
}

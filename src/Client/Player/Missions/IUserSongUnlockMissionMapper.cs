namespace Velmora;

/// <summary>The places where a mission that unlocks a song is displayed.</summary>
public enum SongUnlockMissionDisplayType
{
    NEXT_SONG_LOBBY,
    NEXT_SONG_QUICK_PLAY,
    LOCKED_SONG,
}

/// <summary>Gives screens access to the missions that unlock songs one after another.</summary>
public interface IUserSongUnlockMissionMapper
{
    /// <summary>Returns the current mission, or null if all are completed.</summary>
    SongUnlockMissionData? CreateSongUnlockMissionData(SongUnlockMissionDisplayType displayType);

    /// <summary>Returns the mission that unlocks a song, or null if there is none.</summary>
    SongUnlockMissionData? CreateSongUnlockMissionDataByRewardSongId(
        SongUnlockMissionDisplayType displayType,
        int songId
    );

    /// <summary>Returns the mission before the given one, or null for the first mission.</summary>
    SongUnlockMissionData? CreatePreviousSongUnlockMissionData(
        SongUnlockMissionDisplayType displayType,
        QuestDataBase entry
    );
}

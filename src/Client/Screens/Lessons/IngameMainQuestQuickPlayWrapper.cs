/*
 * Takes the player's song list and gives it the lock states of the lesson: the song behind the
 * quest's pattern is unlocked and the rest are locked. GetQuickPlaySongDataList is the only member
 * that changes a result; the others hand their call to the wrapped mapper. Unlocks and mission
 * records made during the lesson therefore reach the player's own data.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The player's songs during a lesson of the story, in which only the song of the quest is unlocked. The missions and
/// records of the songs are the player's own.
/// </summary>
public sealed class IngameMainQuestQuickPlayWrapper(
    IUserQuickPlayMapper songs,
    MainQuestData quest,
    ISongPatternMapper charts
) : IUserQuickPlayMapper
{
    public IReadOnlyList<QuickPlaySongData> GetQuickPlaySongDataList()
    {
        // The quest names a pattern instead of a song, so the song is found through the pattern.
        // If there is no such pattern, target is null, which equals no song id, and the whole list
        // comes out locked.
        int? target = charts.GetSongPatternBase(quest.MainQuestBase.SongPatternId)?.SongId;
        // For target 7, songs 5, 7 and 9 become locked, unlocked and locked, whatever their own
        // states are. Each entry is copied, so the wrapped mapper's entries keep their own
        // UserSong.
        return
        [
            .. songs
                .GetQuickPlaySongDataList()
                .Select(song =>
                    song with
                    {
                        UserSong = song.UserSong.WithState(
                            song.UserSong.SongId == target ? StageState.ST_UNLOCKED : StageState.ST_LOCKED
                        ),
                    }
                ),
        ];
    }

    public void ResetAllSongState() => songs.ResetAllSongState();

    /// <summary>
    /// Returns the song with the player's own state, which can differ from the state in the list
    /// above.
    /// </summary>
    public UserQuickPlaySong? GetUserSong(int songId) => songs.GetUserSong(songId);

    public void UnlockSong(int songId) => songs.UnlockSong(songId);

    public bool IsFirstClearSong(int songId) => songs.IsFirstClearSong(songId);

    public void UpdateQuickPlayMissionRecord(QuickMissionRecord record) => songs.UpdateQuickPlayMissionRecord(record);

    public IReadOnlyList<QuickMissionRecord> GetQuickPlayMissionRecords(int songId) =>
        songs.GetQuickPlayMissionRecords(songId);

    public IReadOnlyList<QuickMission> GetQuickPlayMissionList(int songId) => songs.GetQuickPlayMissionList(songId);

    public int GetQuickPlayMissionCompleteCount(int songId) => songs.GetQuickPlayMissionCompleteCount(songId);

    public float GetQuickPlayMissionCompleteRate(int songId) => songs.GetQuickPlayMissionCompleteRate(songId);

    public bool IsAllCompleteQuickPlayMission(int songId) => songs.IsAllCompleteQuickPlayMission(songId);

    public IReadOnlyList<QuickDungeonCtx> GetQuickDungeonList() => songs.GetQuickDungeonList();

    public QuickDungeonCtx? GetQuickDungeon(int id) => songs.GetQuickDungeon(id);

    public void SetRemainTimeOverListener(Action listener) => songs.SetRemainTimeOverListener(listener);

    public void RemoveRemainTimeOverListener(Action listener) => songs.RemoveRemainTimeOverListener(listener);

    public void EvaluateTicker() => songs.EvaluateTicker();
}

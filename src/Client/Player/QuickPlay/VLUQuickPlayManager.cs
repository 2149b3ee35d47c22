namespace Velmora;

/// <summary>The songs that the player can play, and how she did.</summary>
public sealed partial class VLUQuickPlayManager
{
    /// <summary>Null for an unknown song.</summary>
    public UserQuickPlaySong? GetUserSong(int songId) => null;

    public void UnlockSong(int songId) { }
    public void UpdateStageRecordList(List<QuickStageRecord>? records) { }
    public void UpdateQuickPlayMissionList(List<QuickMission>? missions) { }
    public void UpdateQuickPlayMissionRecords(List<QuickMissionRecord>? records) { }
    public void UpdateQuickDungeonList(List<QuickDungeon>? dungeons) { }
}

/// <summary>How far the player has come with a song.</summary>
public sealed partial class UserQuickPlaySong
{
    public int SongId { get; set; }
    public StageState State { get; set; }
}

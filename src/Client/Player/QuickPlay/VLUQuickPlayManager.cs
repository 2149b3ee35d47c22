namespace Velmora;

/// <summary>The songs that the player can play, and how she did.</summary>
public sealed partial class VLUQuickPlayManager
{
    public void UnlockSong(int songId) { }
    public void UpdateStageRecordList(List<QuickStageRecord>? records) { }
    public void UpdateQuickPlayMissionList(List<QuickMission>? missions) { }
    public void UpdateQuickPlayMissionRecords(List<QuickMissionRecord>? records) { }
    public void UpdateQuickDungeonList(List<QuickDungeon>? dungeons) { }
}

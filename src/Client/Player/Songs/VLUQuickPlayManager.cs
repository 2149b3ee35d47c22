using Velmora.Data;

namespace Velmora;

/// <summary>The songs that the player can play, and how she did.</summary>
public sealed partial class VLUQuickPlayManager : IUserQuickPlayMapper, IUserStageMapper, IQuickPlayModeMapper
{
    public void Initialize(
        ISongCountryMapper songCountryMapper, IQuickPlayMapper quickPlayStageMapper, IQuickPlayMissionMapper quickPlayMissionMapper,
        IConfigMapper configMapper, IUserMenuContentsMapper userMenuContentsMapper) { }

    public int CurrentPlayMode { get; set; }
    public bool IsAllCompleteQuickPlayMission(int songId) => false;
    public bool IsFirstClearSong(int songId) => false;
    public StageData? GetStageData(int stageId) => null;
    public ICommonUserStage? GetStage(int stageId) => null;
    public IGameRecord? GetStageRecord(int stageId) => null;
    public void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount) { }
    public bool UnlockNextStage(ICommonUserStage currentStage) => false;
    public StageClearResult? OnClearStage(ICommonUserStage currentStage) => null;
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

using Velmora.Data;

namespace Velmora;

/// <summary>The week of ghost PVP.</summary>
public sealed partial class VLUGhostPVPManager : IStageMapper, IUserStageMapper, IUserGhostPVPMapper
{
    public void Initialize(
        ISongMapper songMapper, ISongPatternMapper songPatternMapper, ICharacterMapper characterMapper, IGhostPVPMapper ghostPVPMapper, IConfigMapper configMapper,
        IDeckMapper userDeckMapper, IUserCharacterMapper userCharacterMapper, IUserMenuContentsMapper userMenuContentsMapper) { }

    public ICommonStageBase? GetStageBase(int id) => null;
    public StageData? GetStageData(int stageId) => null;
    public ICommonUserStage? GetStage(int stageId) => null;
    public IGameRecord? GetStageRecord(int stageId) => null;
    public void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount) { }
    public bool UnlockNextStage(ICommonUserStage currentStage) => false;
    public StageClearResult? OnClearStage(ICommonUserStage currentStage) => null;

    /// <summary>The difficulty at which the player wants her matches.</summary>
    public StageDifficulty PreferDifficulty { get; set; }

    public void ReceivePvpInfo(GetPvpInfoResponse reply) { }
    public void ReceivePvpMatchList(GetPvpMatchListResponse reply) { }
    public void ReceivePvpDefenseList(GetPvpDefenseListResponse reply) { }
    public void ReceiveMyPvpRanking(GetMyPvpRankingResponse reply) { }
    public void ReceivePvpRankingList(GetPvpRankingListResponse reply) { }
    public void ReceiveGetPvpRankingReward(GetPvpRankingRewardResponse reply) { }
    public void ReceiveRehearsalInfo(RehearsalInfo? info) { }
    public void ReceiveYearWeekLastDefSeq(int yearWeek, int lastDefenseSequence) { }
    public (AssetType Type, int Amount) GetRefreshCost() => default;
}

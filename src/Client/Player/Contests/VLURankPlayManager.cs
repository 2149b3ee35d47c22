using Velmora.Data;

namespace Velmora;

/// <summary>The week of rank play.</summary>
public sealed partial class VLURankPlayManager : IStageMapper, IUserStageMapper, IUserRankPlayMapper
{
    public void Initialize(IConfigMapper configMapper, ISongMapper songMapper, ISongPatternMapper songPatternMapper, IUserMenuContentsMapper userMenuContentsMapper) { }

    public ICommonStageBase? GetStageBase(int id) => null;
    public StageData? GetStageData(int stageId) => null;
    public ICommonUserStage? GetStage(int stageId) => null;
    public IGameRecord? GetStageRecord(int stageId) => null;
    public void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount) { }
    public bool UnlockNextStage(ICommonUserStage currentStage) => false;
    public StageClearResult? OnClearStage(ICommonUserStage currentStage) => null;
    public void ApplyRankStatus(GetRankStatusResponse reply) { }
    public void ApplyMyRank(GetMyRankResponse reply) { }
    public void ApplyRankReward(IRankRewardData? reward) { }
    public void ApplyRankYearWeekDay(int yearWeek, int day) { }
}

using Velmora.Data;

namespace Velmora;

/// <summary>How far the player is in the story.</summary>
public sealed partial class VLUMainQuestManager : IUserMainQuestMapper, IUserStageMapper, IUnlockableContentsMapper
{
    public void Initailize(IMainQuestMapper mainQuestMapper, ISongMapper songMapper, ISongPatternMapper songPatternMapper, IUserStatusMapper userStatusMapper) { }

    public bool GetMainQuestClear(int questId) => false;
    public IReadOnlyList<object> UnlockAndPickContents(IUnlockConditionChecker conditionChecker) => [];
    public void UpdateContentsState(IUnlockConditionChecker conditionChecker) { }
    public StageData? GetStageData(int stageId) => null;
    public ICommonUserStage? GetStage(int stageId) => null;
    public IGameRecord? GetStageRecord(int stageId) => null;
    public void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount) { }
    public bool UnlockNextStage(ICommonUserStage currentStage) => false;
    public StageClearResult? OnClearStage(ICommonUserStage currentStage) => null;
    public void ApplyMainQuestRecord(GetMainQuestRecordResponse reply) { }
    public void ApplyQuestResult(int mainQuestId, MainQuestResultResponse reply) { }
}

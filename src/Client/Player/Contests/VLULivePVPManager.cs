using Velmora.Data;

namespace Velmora;

/// <summary>Live duels as stages. The server has no list of them, so there are none; only the chosen opponent is kept.</summary>
public sealed class VLULivePVPManager : IStageMapper, IUserStageMapper
{
    IPvpMatchListItem? selectedMatchItem;

    public ICommonStageBase? GetStageBase(int id) => null;
    public ICommonUserStage? GetStage(int stageId) => null;
    public StageData? GetStageData(int stageId) => new(GetStage(stageId)!, GetStageBase(stageId)!);
    public StageClearResult? OnClearStage(ICommonUserStage currentStage) => new();
    public IGameRecord? GetStageRecord(int stageId) => throw NoRecords();
    public void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount) => throw NoRecords();
    public bool UnlockNextStage(ICommonUserStage currentStage) => throw NoRecords();

    public void SelectMatchItem(IPvpMatchListItem? matchItem) => selectedMatchItem = matchItem;
    public IPvpMatchListItem? GetSelectedMatchItem() => selectedMatchItem;

    /// <summary>Without stars for an opponent who sent none.</summary>
    public UserDeckInfo? GetOpponentDeck() =>
        selectedMatchItem == null ? null : UserDeckInfo.FromWebResponse(selectedMatchItem.OpponentDeckInfo) ?? UserDeckInfo.FromUserCharacterData([], 0);

    static NotImplementedException NoRecords() => new("Live duels keep no records.");
}

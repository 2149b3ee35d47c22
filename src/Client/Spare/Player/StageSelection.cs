using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Where the player was on each planet, for screens that lead her back there.</summary>
public sealed class LastStageSelectionPersistentState : PersistentState
{
    public int LastSelectedPlanet { get; set; }
    public SerializableDictionary<int, int> LastSelectedStageDictionary
    {
        get;
        set => field = value ?? [];
    } = [];

    public void SetLastSelectedStage(int planetId, int stageId) => LastSelectedStageDictionary[planetId] = stageId;

    public int GetLastSelectedStage(int planetId, int defaultStageId) =>
        LastSelectedStageDictionary.TryGetValue(planetId, out int stageId) && stageId >= 0 ? stageId : defaultStageId;
}

/// <summary>The stage that is chosen now.</summary>
public sealed class SelectedStageState : GameState
{
    public StageModeType StageMode { get; set; }
    public int CurrentStageId { get; set; }
}

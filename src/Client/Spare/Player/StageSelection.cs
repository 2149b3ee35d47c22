using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Remembers the last planet and the last stage on each planet, so that screens can return to them.</summary>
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

/// <summary>The currently selected stage.</summary>
public sealed class SelectedStageState : GameState
{
    public StageModeType StageMode { get; set; }
    public int CurrentStageId { get; set; }
}

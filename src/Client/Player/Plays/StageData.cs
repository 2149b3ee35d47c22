using Velmora.Data;

namespace Velmora;

/// <summary>A stage that is ready to be played: its table row together with the player's progress.</summary>
/// <param name="autoPlayData">Settings of the auto-play loop, or null if the stage is not played in a loop.</param>
public sealed class StageData(
    ICommonUserStage userStage,
    ICommonStageBase stageBase,
    AutoPlayOption? autoPlayData = null
)
{
    public ICommonUserStage UserStage { get; set; } = userStage ?? throw new ArgumentNullException(nameof(userStage));
    public ICommonStageBase StageBase { get; set; } = stageBase ?? throw new ArgumentNullException(nameof(stageBase));
    public AutoPlayOption? AutoPlayData { get; set; } = autoPlayData;

    /// <summary>Whether the game plays automatically.</summary>
    public bool UseAutoplay { get; set; }
}

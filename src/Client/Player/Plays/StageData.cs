using Velmora.Data;

namespace Velmora;

/// <summary>A stage ready to be played: what the tables say of it and how far the player has come.</summary>
/// <param name="autoPlayData">For stages that the game can play by itself, again and again.</param>
public sealed class StageData(
    ICommonUserStage userStage,
    ICommonStageBase stageBase,
    AutoPlayOption? autoPlayData = null
)
{
    public ICommonUserStage UserStage { get; set; } = userStage ?? throw new ArgumentNullException(nameof(userStage));
    public ICommonStageBase StageBase { get; set; } = stageBase ?? throw new ArgumentNullException(nameof(stageBase));
    public AutoPlayOption? AutoPlayData { get; set; } = autoPlayData;

    /// <summary>The game plays, not the player.</summary>
    public bool UseAutoplay { get; set; }
}

using Velmora.Data;

namespace Velmora;

/// <summary>A stage ready to be played: what the tables say of it and how far the player has come.</summary>
public sealed partial class StageData(ICommonUserStage userStage, ICommonStageBase stageBase)
{
    public ICommonUserStage UserStage { get; set; } = userStage ?? throw new ArgumentNullException(nameof(userStage));
    public ICommonStageBase StageBase { get; set; } = stageBase ?? throw new ArgumentNullException(nameof(stageBase));
}

/// <summary>How far the player has come with a stage.</summary>
public partial interface ICommonUserStage
{
    int StageId { get; }
}

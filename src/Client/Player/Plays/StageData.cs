using Velmora.Data;

namespace Velmora;

/// <summary>A stage ready to be played: what the tables say of it and how far the player has come.</summary>
public sealed partial class StageData(ICommonUserStage userStage, ICommonStageBase stageBase)
{
    public ICommonUserStage UserStage { get; set; } = userStage ?? throw new ArgumentNullException(nameof(userStage));
    public ICommonStageBase StageBase { get; set; } = stageBase ?? throw new ArgumentNullException(nameof(stageBase));
}

public enum StageState { ST_LOCKED, ST_COMPLETED, ST_UNLOCKED }

/// <summary>How far the player has come with a stage.</summary>
public partial interface ICommonUserStage
{
    int StageId { get; }
    StageState State { get; }

    /// <summary>Null before the first clear.</summary>
    IGameRecord? Record { get; }

    /// <summary>What a play costs, in what its mode is paid with.</summary>
    int RequiredTicketCount { get; }
}

using Velmora.Data;

namespace Velmora;

/// <summary>The play that is over.</summary>
public sealed class StageClearSceneInitData : SceneInitData
{
    public required StageClearSceneParam Play { get; init; }
    public StageKey StageKey => Play.StageKey;
    public ICommonStageBase CurrentStageBase => Play.StageData.StageBase;
    public ICommonUserStage CurrentUserStage => Play.StageData.UserStage;

    /// <summary>The stages of the play's mode.</summary>
    public required IUserStageMapper UserStageMapper { get; init; }
}

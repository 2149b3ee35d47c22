using Velmora.Data;

namespace Velmora;

/// <summary>The play that is over, and where its pages find tables and player.</summary>
public sealed class StageClearSceneInitData : SceneInitData
{
    public required StageClearSceneParam Play { get; init; }
    public StageKey StageKey => Play.StageKey;
    public ICommonStageBase CurrentStageBase => Play.StageData.StageBase;
    public ICommonUserStage CurrentUserStage => Play.StageData.UserStage;

    public required VL2DataManager Tables { get; init; }
    public required VL2UserManager Player { get; init; }

    /// <summary>The stages of the play's mode.</summary>
    public required IUserStageMapper UserStageMapper { get; init; }
}

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Scene with the map of the adventure season that the player has entered.</summary>
[Scene(GameDefine.ENUM_SCENE_ADVENTURE_MAIN), LoadingBlockDefinition(typeof(AdventureSceneLoadingBlock))]
public sealed class AdventureScene : SceneVL2<AdventureSceneConfig>;

/// <summary>The result of a play. The map of the adventure shows what has changed.</summary>
public sealed class AdventureSceneParam : SceneParam
{
    public PreviousStageInfo? PrvStageInfo { get; init; }
    public StageData? StageData { get; init; }

    /// <summary>Whether the player has won this play.</summary>
    public bool IsClearedCurGame { get; init; }

    /// <summary>Whether the player has cleared the stage for the first time.</summary>
    public bool FirstClear { get; init; }
}

public sealed class AdventureSceneInitData : SceneInitData
{
    /// <summary>
    /// The play whose result the map shows when it opens. Reset to null afterwards, so that the result isn't shown
    /// again when the player returns to this scene.
    /// </summary>
    public AdventureSceneParam? Play { get; set; }

    /// <summary>Action points that one step on the map costs.</summary>
    public int RequreMoveAP { get; init; }

    /// <summary>How many steps a rival flees at most, unless all stages within that distance are occupied.</summary>
    public int BossExcapeCount { get; init; }

    /// <summary>
    /// The legend flees after each hit, and whenever the number of plays is a multiple of this value. If 0, she never
    /// flees.
    /// </summary>
    public int LegendTryCount { get; init; }
}

public sealed class AdventureSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var config = tableDataManager.ConfigManager;
        return new AdventureSceneInitData
        {
            Play = param is [AdventureSceneParam { StageData: not null } play, ..] ? play : null,
            RequreMoveAP = config.GetConfigValue("ADVENTURE_MOVE_AP", 0),
            BossExcapeCount = config.GetConfigValue("ADVENTURE_RIVAL_ESCAPE_COUNT", 0),
            LegendTryCount = config.GetLegendTryCount(),
        };
    }
}

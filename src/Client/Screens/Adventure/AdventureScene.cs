using Orrik.Foundation;

namespace Velmora;

/// <summary>The map of the season that the player has entered.</summary>
[Scene(GameDefine.ENUM_SCENE_ADVENTURE_MAIN), LoadingBlockDefinition(typeof(AdventureSceneLoadingBlock))]
public sealed class AdventureScene : SceneVL2<AdventureSceneConfig>;

/// <summary>What a play has changed on the map of an adventure.</summary>
public sealed class AdventureSceneParam : SceneParam
{
    public PreviousStageInfo? PrvStageInfo { get; init; }
    public StageData? StageData { get; init; }
    public bool IsClearedCurGame { get; init; }
    public bool FirstClear { get; init; }
}

public sealed class AdventureSceneInitData : SceneInitData
{
    /// <summary>Null once it was shown: who comes back here sees it no second time.</summary>
    public AdventureSceneParam? Play { get; set; }

    /// <summary>The action points for a step.</summary>
    public int RequreMoveAP { get; init; }

    /// <summary>How many places a rival flees at most.</summary>
    public int BossExcapeCount { get; init; }

    /// <summary>After every so many plays the legend flees.</summary>
    public int LegendTryCount { get; init; }
}

public sealed class AdventureSceneLoadingBlock : VL2SceneLoadingBlock
{
    const int DefaultLegendTryCount = 3;

    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var config = tableDataManager.ConfigManager;
        return new AdventureSceneInitData
        {
            Play = param is [AdventureSceneParam { StageData: not null } play, ..] ? play : null,
            RequreMoveAP = config.GetConfigValue("ADVENTURE_MOVE_AP", 0),
            BossExcapeCount = config.GetConfigValue("ADVENTURE_RIVAL_ESCAPE_COUNT", 0),
            LegendTryCount = config.GetConfigValue("ADVENTURE_LEGEND_TRY_COUNT", DefaultLegendTryCount),
        };
    }
}

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lets the player choose the region to live in. The back key of later scenes never returns to this one.
/// </summary>
[Scene(GameDefine.ENUM_SCENE_SECTOR_SELECT), LoadingBlockDefinition(typeof(SectorSelectSceneLoadingBlock))]
public sealed class SectorSelectScene : SceneVL2<SectorSelectSceneConfig>;

public sealed class SectorSelectSceneInitData : SceneInitData
{
    /// <summary>A region is never full if it has at most this many members.</summary>
    public int RegionUnlimitCount { get; init; } = 100;

    /// <summary>A larger region is full if its members exceed this fraction of all players.</summary>
    public float RegionLimitRate { get; init; } = 0.2f;
}

public sealed class SectorSelectSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param) =>
        new SectorSelectSceneInitData
        {
            RegionUnlimitCount = tableDataManager.ConfigManager.GetConfigValue("REGION_UNLIMIT_COUNT", 100),
            RegionLimitRate = RegionRule.ToFraction(
                tableDataManager.ConfigManager.GetConfigValue("REGION_LIMIT_RATE", 20)
            ),
        };
}

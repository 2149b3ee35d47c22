using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player choose the region that she belongs to. The way back never leads to it.</summary>
[Scene(GameDefine.ENUM_SCENE_SECTOR_SELECT), LoadingBlockDefinition(typeof(SectorSelectSceneLoadingBlock))]
public sealed class SectorSelectScene : SceneVL2<SectorSelectSceneConfig>;

public sealed class SectorSelectSceneInitData : SceneInitData
{
    /// <summary>A region with no more players than this is never full.</summary>
    public int RegionUnlimitCount { get; init; } = 100;

    /// <summary>The share of all players that fills the others.</summary>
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

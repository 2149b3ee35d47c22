using Orrik.Foundation;

namespace Velmora;

/// <summary>Sells costumes, theme by theme.</summary>
[Scene(GameDefine.ENUM_SCENE_COSTUME_SHOP), LoadingBlockDefinition(typeof(CostumeShopSceneLoadingBlock))]
public sealed class CostumeShopScene : SceneVL2<CostumeShopSceneConfig>;

/// <summary>On which theme the shop of costumes opens.</summary>
public sealed class CostumeShopSceneParam : SceneParam
{
    public int InitThemeId { get; init; } = 1;
}

public sealed class CostumeShopSceneInitData : SceneInitData
{
    /// <summary>The newest theme on sale takes its place.</summary>
    public int InitThemeId { get; set; }
}

public sealed class CostumeShopSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param) =>
        new CostumeShopSceneInitData
        {
            InitThemeId = (param is [CostumeShopSceneParam first, ..] ? first : new()).InitThemeId,
        };
}

using Orrik.Foundation;

namespace Velmora;

/// <summary>Shop for costumes, which are grouped by theme.</summary>
[Scene(GameDefine.ENUM_SCENE_COSTUME_SHOP), LoadingBlockDefinition(typeof(CostumeShopSceneLoadingBlock))]
public sealed class CostumeShopScene : SceneVL2<CostumeShopSceneConfig>;

/// <summary>The parameter of the costume shop.</summary>
public sealed class CostumeShopSceneParam : SceneParam
{
    /// <summary>
    /// The theme to start with. The shop currently always starts with the first theme in its list instead.
    /// </summary>
    public int InitThemeId { get; init; } = 1;
}

public sealed class CostumeShopSceneInitData : SceneInitData
{
    /// <summary>
    /// The selected theme. When the shop opens, the first theme in its list replaces the caller's value.
    /// </summary>
    public int InitThemeId { get; set; }
}

public sealed class CostumeShopSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var sceneParam = param is [CostumeShopSceneParam first, ..] ? first : new();
        return new CostumeShopSceneInitData { InitThemeId = sceneParam.InitThemeId };
    }
}

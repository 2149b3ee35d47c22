using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Shop for gems, stamina, gold, packages and tickets.</summary>
/// <example><code>Price.GoToShop(ShopTabType.Gold);</code></example>
[Scene(GameDefine.ENUM_SCENE_SHOP), LoadingBlockDefinition(typeof(ShopSceneLoadingBlock))]
public sealed class ShopScene : SceneVL2<ShopSceneConfigN>;

public sealed class ShopSceneInitData : SceneInitData
{
    public ShopTabType InitialTab { get; set; }

    /// <summary>The package that the caller has named, or 0. The shop itself doesn't use it.</summary>
    public int PackageId { get; init; }
}

/// <summary>Reads the optional parameters of the shop: the first tab, and the ID of a package.</summary>
public sealed class ShopSceneLoadingBlock : VL2SceneLoadingBlock
{
    const int DefaultPackageId = 401;

    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var tab = param switch
        {
            [] => ShopTabType.Prism,
            [ShopTabType type, ..] => type,
            [int value, ..] => (ShopTabType)value,
            _ => ShopTabType.Package,
        };
        if (PurchaseProcess.IsIosPurchaseBlock && tab is ShopTabType.Prism or ShopTabType.Special)
            tab = ShopTabType.Package;
        int packageId = 0;
        if (param is [_, var package, ..])
            packageId = package as int? ?? DefaultPackageId;
        return new ShopSceneInitData { InitialTab = tab, PackageId = packageId };
    }
}

using Orrik.Foundation;

namespace Velmora;

/// <summary>All shops.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupShop : MainSceneContentsPopupBase
{
    const float CostumesShare = 0.44f;

    protected override string Title => "LOBBY_SHOP";

    /// <summary>What the player may still buy has to be known first.</summary>
    public static void RequestCycleStatus(Action? callback) =>
        new WebRequest2()
            .getShopStatus()
            .getPackageCycleStatus()
            .getFlatRateRecord()
            .LoadingRequest(_ => callback?.Invoke());

    protected override IEnumerable<VL2ButtonDirection> Cards()
    {
        float costumes = WholeWidth * CostumesShare;
        float other = (WholeWidth - costumes) / 2 - Theme.Gap;
        yield return Card("SHOPS_COSTUMES", costumes, "Textures/Shop/Main_Sub_Costumeshop", OnClick_CostumeShop);
        yield return Card("SHOPS_SONGS", other, "Textures/Loading/loading_04", OnClick_MusicShop)
            .Opens("SHOP")
            .Ticked("MUSIC_SHOP_SCENE");
        yield return Card("SHOPS_GOODS", other, "Textures/Package/Package_Month_Pack", OnClick_Shop)
            .Opens("SHOP")
            .Ticked("SHOP_SCENE");
    }

    protected override IEnumerable<VL2ButtonDirection> Entries() =>
        [Entry("SHOPS_DUELS", "flag", Theme.Elements.Session, OnClick_GPShop).Opens("GP_SHOP").Ticked("GP_SHOP_SCENE")];

    void OnClick_Shop() => RequestCycleStatus(() => Go(GameDefine.ENUM_SCENE_SHOP));

    void OnClick_MusicShop() => RequestCycleStatus(() => Go(GameDefine.ENUM_SCENE_MUSIC_SHOP));

    void OnClick_GPShop() =>
        RequestCycleStatus(() => new GhostPVPEnterProcessor(Data.Player.GhostPVPManager).EnterPvpShop());

    void OnClick_CostumeShop() =>
        RequestCycleStatus(() => Go(GameDefine.ENUM_SCENE_COSTUME_SHOP, new CostumeShopSceneParam { InitThemeId = 1 }));
}

using Orrik.Foundation;

namespace Velmora;

/// <summary>Leads to the shops.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupShop : MainSceneContentsPopupBase
{
    protected override string Title => "LOBBY_SHOP";

    /// <summary>
    /// Requests how often the player can still buy each package. The callback is only called if this succeeds.
    /// </summary>
    public static void RequestCycleStatus(Action? callback) =>
        new WebRequest2()
            .getShopStatus()
            .getPackageCycleStatus()
            .getFlatRateRecord()
            .LoadingRequest(_ => callback?.Invoke());

    protected override IEnumerable<VL2ButtonDirection> CreateCards()
    {
        yield return CreateCard(
            "SHOPS_COSTUMES",
            ThirdWidth,
            "Textures/Shop/Main_Sub_Costumeshop",
            OnClick_CostumeShop
        );
        yield return CreateCard("SHOPS_SONGS", ThirdWidth, "Textures/Loading/loading_04", OnClick_MusicShop)
            .UnlockedBy("SHOP")
            .WithTickerBadge("MUSIC_SHOP_SCENE");
        yield return CreateCard("SHOPS_GOODS", ThirdWidth, "Textures/Package/Package_Month_Pack", OnClick_Shop)
            .UnlockedBy("SHOP")
            .WithTickerBadge("SHOP_SCENE");
    }

    protected override IEnumerable<VL2ButtonDirection> CreateEntries() =>
        [
            CreateEntry("SHOPS_DUELS", "flag", Theme.Elements.Session, OnClick_GPShop)
                .UnlockedBy("GP_SHOP")
                .WithTickerBadge("GP_SHOP_SCENE"),
        ];

    void OnClick_Shop() => RequestCycleStatus(() => OpenScene(GameDefine.ENUM_SCENE_SHOP));

    void OnClick_MusicShop() => RequestCycleStatus(() => OpenScene(GameDefine.ENUM_SCENE_MUSIC_SHOP));

    void OnClick_GPShop() =>
        RequestCycleStatus(() => new GhostPVPEnterProcessor(Data.Player.GhostPVPManager).EnterPvpShop());

    void OnClick_CostumeShop() =>
        RequestCycleStatus(() =>
            OpenScene(GameDefine.ENUM_SCENE_COSTUME_SHOP, new CostumeShopSceneParam { InitThemeId = 1 })
        );
}

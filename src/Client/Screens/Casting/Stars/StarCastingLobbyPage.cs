using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The entry of the castings: the featured star, a way to each grade, the free casting, and the bonus gauges.
/// </summary>
public sealed class StarCastingLobbyPage : CastingPageBase
{
    const float TilesWidth = 600;
    const float LargeTile = 292;
    const float SmallTile = 138;
    const float TileGap = 16;
    const float StageWidth = Screen.Width - 2 * Theme.Margin - TilesWidth - Theme.Gap;
    const float StageHeight = LargeTile + 3 * (SmallTile + TileGap);
    const float LowerHeight = 118;
    const float FreeWidth = 440;
    const float GaugeWidth = (Screen.Width - 2 * Theme.Margin - FreeWidth - 2 * Theme.Gap) / 2;

    readonly Action<PageType> showPage;
    readonly StarCastingPickUpButton pickUpCastingButton = new(StageWidth, StageHeight);
    readonly StarCastingMenuUI superCastingButton_Big;
    readonly Column menu = Column(TileGap);
    readonly FreeCastingUI freeCasting = new(FreeWidth, LowerHeight);
    readonly StarCastingBonusUI superBonus = new(GachaBonusType.SUPER, GaugeWidth, LowerHeight);
    readonly StarCastingBonusUI normalBonus = new(GachaBonusType.NORMAL, GaugeWidth, LowerHeight);

    public StarCastingLobbyPage(Action<PageType> showPage)
    {
        (this.showPage, CurrentPageType) = (showPage, PageType.Casting_Lobby);
        superCastingButton_Big = WayTo(
            PageType.Casting_Super,
            GachaGradeType.Super,
            "casting_super",
            StageHeight,
            StageWidth
        );
    }

    public override void Initialize()
    {
        superCastingButton_Big.UpdateUI(initData!.UserGachaMapper);
        initData.Player.User.Follow(
            this,
            (_, _, _) => UpdateCastingBonusInfo(),
            "NormalCastingBonus",
            "SuperCastingBonus"
        );
        UpdateCastingBonusInfo();
        UpdateUI();
    }

    public override void Refresh() => UpdateUI();

    protected override void Build()
    {
        pickUpCastingButton.Then(() => showPage(PageType.Casting_PickUp));
        freeCasting.Clicked.Add(() =>
        {
            if (freeCasting.CurrentGachaData is { } casting)
                parentSceneConfig?.PerformGacha(casting, 1, isFree: true);
        });
        superBonus.Then(() => parentSceneConfig?.PerformGachaBonus(GachaBonusType.SUPER));
        normalBonus.Then(() => parentSceneConfig?.PerformGachaBonus(GachaBonusType.NORMAL));

        Come(
            new Widget().With(
                new Stack().With(pickUpCastingButton, superCastingButton_Big).From(Theme.Margin, Theme.ContentTop),
                menu.From(Screen.Width - Theme.Margin - TilesWidth, Theme.ContentTop),
                Row(Theme.Gap, freeCasting, superBonus, normalBonus)
                    .From(Theme.Margin, Theme.ContentBottom - LowerHeight)
            )
        );
    }

    /// <summary>Without a featured star, or in a lesson, the super castings take her place.</summary>
    void UpdateUI()
    {
        var castings = initData!.UserGachaMapper;
        pickUpCastingButton.UpdateUI(
            castings.GetPickupGachaData(),
            castings.GetPickupGachaData().IsOpen && !ScenarioPlayer.IsValid,
            initData.UserCharacterMapper
        );
        bool isOpen = pickUpCastingButton.Object.Active;
        if (superCastingButton_Big.Object.Active == isOpen || menu.Object.Children.Count == 0)
            ShowMenu(isOpen);
        superCastingButton_Big.Object.Active = !isOpen;
        freeCasting.InitUI(castings.CreateFreeStarCastingList().FirstOrDefault());
    }

    /// <summary>It fills its side with or without the super castings.</summary>
    void ShowMenu(bool hasSuper)
    {
        foreach (var old in menu.Object.Children.ToArray())
            old.Destroy();
        float height = hasSuper ? SmallTile : (StageHeight - 2 * TileGap) / 3;
        if (hasSuper)
            menu.With(WayTo(PageType.Casting_Super, GachaGradeType.Super, "casting_super", LargeTile));
        menu.With(
            WayTo(PageType.Casting_Legend, GachaGradeType.Legend, "casting_legend", height),
            WayTo(PageType.Casting_Normal, GachaGradeType.Normal, "casting_normal", height),
            WayTo(PageType.Casting_Type, GachaGradeType.Type, "casting_type", height)
        );
        foreach (var way in menu.Object.AllBelow<StarCastingMenuUI>(inactive: true))
            way.UpdateUI(initData!.UserGachaMapper);
    }

    StarCastingMenuUI WayTo(
        PageType page,
        GachaGradeType grade,
        string picture,
        float height,
        float width = TilesWidth
    ) => new StarCastingMenuUI(grade, width, height, picture).Then(() => showPage(page));

    void UpdateCastingBonusInfo()
    {
        var (account, config) = (initData!.Player.User.Asset, initData.Tables.ConfigManager);
        superBonus.UpdateUI(account.SuperCastingBonus, config.GetConfigValue("GACHA_BONUS_SUPER", 0));
        normalBonus.UpdateUI(account.NormalCastingBonus, config.GetConfigValue("GACHA_BONUS_NORMAL", 0));
    }
}

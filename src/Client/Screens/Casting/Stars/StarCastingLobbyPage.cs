using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Overview of the star castings: the featured stars, a button for each kind of casting, the free casting, and the
/// gauges for bonus points.
/// </summary>
public sealed class StarCastingLobbyPage : CastingPageBase
{
    const float MenuWidth = 600;
    const float LargeTileHeight = 292;
    const float SmallTileHeight = 138;
    const float TileGap = 16;
    const float FeaturedWidth = Screen.Width - 2 * Theme.Margin - MenuWidth - Theme.Gap;
    const float FeaturedHeight = LargeTileHeight + 3 * (SmallTileHeight + TileGap);
    const float FooterHeight = 118;
    const float FreeWidth = 440;
    const float GaugeWidth = (Screen.Width - 2 * Theme.Margin - FreeWidth - 2 * Theme.Gap) / 2;

    readonly Action<PageType> showPage;
    readonly StarCastingPickUpButton pickUpCastingButton = new(FeaturedWidth, FeaturedHeight);
    readonly StarCastingMenuUI superCastingButton_Big;
    readonly Column menu = Column(TileGap);
    readonly FreeCastingUI freeCasting = new(FreeWidth, FooterHeight);
    readonly StarCastingBonusUI superBonus = new(GachaBonusType.SUPER, GaugeWidth, FooterHeight);
    readonly StarCastingBonusUI normalBonus = new(GachaBonusType.NORMAL, GaugeWidth, FooterHeight);

    public StarCastingLobbyPage(Action<PageType> showPage)
    {
        this.showPage = showPage;
        CurrentPageType = PageType.Casting_Lobby;
        superCastingButton_Big = CreateMenuButton(
            PageType.Casting_Super,
            GachaGradeType.Super,
            "casting_super",
            FeaturedHeight,
            FeaturedWidth
        );
    }

    public override void Initialize()
    {
        superCastingButton_Big.UpdateUI(initData!.UserGachaMapper);
        initData.Player.User.Observe(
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
        pickUpCastingButton.OnClick(() => showPage(PageType.Casting_PickUp));
        freeCasting.Clicked.Add(() =>
        {
            if (freeCasting.CurrentGachaData is { } casting)
                parentSceneConfig?.PerformGacha(casting, 1, isFree: true);
        });
        superBonus.OnClick(() => parentSceneConfig?.PerformGachaBonus(GachaBonusType.SUPER));
        normalBonus.OnClick(() => parentSceneConfig?.PerformGachaBonus(GachaBonusType.NORMAL));

        SetContent(
            new Widget().With(
                new Stack().With(pickUpCastingButton, superCastingButton_Big).AtTopLeft(Theme.Margin, Theme.ContentTop),
                menu.AtTopLeft(Screen.Width - Theme.Margin - MenuWidth, Theme.ContentTop),
                Row(Theme.Gap, freeCasting, superBonus, normalBonus)
                    .AtTopLeft(Theme.Margin, Theme.ContentBottom - FooterHeight)
            )
        );
    }

    /// <summary>
    /// Updates the page. If there are no featured stars, or a story is running, the super castings take their place.
    /// </summary>
    void UpdateUI()
    {
        var castings = initData!.UserGachaMapper;
        var featured = castings.GetPickupGachaData();
        bool isOpen = featured.IsOpen && !ScenarioPlayer.IsValid;
        pickUpCastingButton.UpdateUI(featured, isOpen, initData.UserCharacterMapper);
        bool showsFeatured = pickUpCastingButton.Object.Active;
        // The menu depends on what is beside it, so it is only created again when that changes.
        if (superCastingButton_Big.Object.Active == showsFeatured || menu.Object.Children.Count == 0)
            ShowMenu(showsFeatured);
        superCastingButton_Big.Object.Active = !showsFeatured;
        freeCasting.InitUI(castings.CreateFreeStarCastingList().FirstOrDefault());
    }

    /// <summary>Creates the buttons at the right side, which always fill the same height.</summary>
    /// <param name="hasSuper">Whether the super castings are part of this menu.</param>
    void ShowMenu(bool hasSuper)
    {
        foreach (var oldButton in menu.Object.Children.ToArray())
            oldButton.Destroy();
        float height = hasSuper ? SmallTileHeight : (FeaturedHeight - 2 * TileGap) / 3;
        if (hasSuper)
            menu.With(CreateMenuButton(PageType.Casting_Super, GachaGradeType.Super, "casting_super", LargeTileHeight));
        menu.With(
            CreateMenuButton(PageType.Casting_Legend, GachaGradeType.Legend, "casting_legend", height),
            CreateMenuButton(PageType.Casting_Normal, GachaGradeType.Normal, "casting_normal", height),
            CreateMenuButton(PageType.Casting_Type, GachaGradeType.Type, "casting_type", height)
        );
        foreach (var button in menu.Object.FindAllInChildren<StarCastingMenuUI>(includeInactive: true))
            button.UpdateUI(initData!.UserGachaMapper);
    }

    StarCastingMenuUI CreateMenuButton(
        PageType page,
        GachaGradeType grade,
        string imageName,
        float height,
        float width = MenuWidth
    ) => new StarCastingMenuUI(grade, width, height, imageName).OnClick(() => showPage(page));

    void UpdateCastingBonusInfo()
    {
        var account = initData!.Player.User.Asset;
        var config = initData.Tables.ConfigManager;
        superBonus.UpdateUI(account.SuperCastingBonus, config.GetConfigValue("GACHA_BONUS_SUPER", 0));
        normalBonus.UpdateUI(account.NormalCastingBonus, config.GetConfigValue("GACHA_BONUS_NORMAL", 0));
    }
}

/*
 * Lays out the shop: the shopkeeper behind a counter, the tab bar, the carousel with the offers
 * and the button for the terms. Build places the widgets, while ShowTabs and SetTab decide which
 * tabs are visible and what the carousel contains. The tab bar is built from tabTypes, so an index
 * means the same tab in both. ShowTabs, SetTab and the handler of tab changes rely on that.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

partial class ShopSceneConfigN
{
    /// <summary>
    /// Left edge of the tabs and of the cards. Build moves the carousel further left and up by
    /// ShadowMargin, so that the cards line up with this edge and CarouselTop, and not the space
    /// for their shadows.
    /// </summary>
    const float CarouselLeft = 444;
    const float TabsTop = 200;
    const float CarouselTop = 290;
    const float ShopkeeperWidth = 508;
    const float ShopkeeperTop = 236;
    const float TermsButtonWidth = 340;
    const float TermsButtonHeight = 76;
    const float TermsButtonTop = 956;
    const string ShopkeeperSprite = "00004_poppy_a";

    /// <summary>
    /// The tabs in their order, with their icons. Songs, costumes and the packages for Peak Points have scenes of their
    /// own.
    /// </summary>
    static readonly (ShopTabType Tab, string Icon)[] tabTypes =
    [
        (ShopTabType.Prism, "gem"),
        (ShopTabType.Special, "crown"),
        (ShopTabType.Package, "gift"),
        (ShopTabType.Stamina, "bolt"),
        (ShopTabType.Gold, "bag"),
        (ShopTabType.Item, "wand"),
        (ShopTabType.Staff, "people"),
    ];

    /// <summary>
    /// Each text key is SHOP_TAB_ followed by the formatted tab type, so a new entry in tabTypes
    /// also needs a text under that key.
    /// </summary>
    readonly TabBar tabs = new(
        onDarkBackground: true,
        [
            .. tabTypes.Select(static tab =>
                (tab.Icon, $"SHOP_TAB_{TableTexts<ShopTabType>.Format(tab.Tab)}".UiLocalize())
            ),
        ]
    );
    readonly CardCarousel carousel = new(ShopCard.CardHeight);
    /// <summary>
    /// SetTab shows this label only when the selected tab has no offers.
    /// </summary>
    readonly Label emptyLabel = Text("SHOP_EMPTY".UiLocalize(), color: Theme.White(0xb0));

    /// <summary>
    /// Address of the publisher's terms of purchase, or an empty string if the publisher's URL doesn't use HTTPS.
    /// </summary>
    static string TermsUrl =>
        VL2Settings.PublisherUrl.StartsWith("https://", StringComparison.OrdinalIgnoreCase)
            ? $"{VL2Settings.PublisherUrl}/mobile/policies/tos/merge#tos17"
            : "";

    protected override void Build()
    {
        var shopkeeper = new Image
        {
            Width = ShopkeeperWidth,
            Height = ShopkeeperWidth * StarPortrait.HeightToWidth,
            Halo = new(10, 18, Theme.Night.WithAlpha(0x80)),
        };
        VL2Util.SetCharacterFullImage(shopkeeper, ShopkeeperSprite, costume: null);
        var termsButton = Button(
                "SHOP_TERMS".UiLocalize(),
                width: TermsButtonWidth,
                height: TermsButtonHeight,
                icon: "info"
            )
            .OnClick(OnClickTerm);
        // Without an HTTPS address there is nothing for OnClickTerm to open, so the button is
        // hidden.
        termsButton.Object.Active = TermsUrl != "";
        tabs.MainAlign = Align.Stretch;
        // GetOrAdd reuses a sound component that the tab already has, so that a tab doesn't end up
        // with two.
        for (int i = 0; i < tabTypes.Length; i++)
            tabs[i].Object.GetOrAdd<VLButtonSoundEffect>().OnClickSoundType = eSoundList.SFX_Com_Btn;
        // The order matters because later widgets cover earlier ones: the sky comes first, and the
        // counter follows the shopkeeper to stand in front of her.
        Object.With(
            new NightSky(),
            new Spotlight(560, Theme.Elements.Session).Anchored(left: -340, screenTop: -40),
            shopkeeper.Anchored(left: -34, screenTop: ShopkeeperTop),
            new ShopCounter().Anchored(left: 0, screenTop: ShopCounter.Top),
            emptyLabel.Anchored(left: CarouselLeft, screenTop: CarouselTop + 60),
            carousel.Anchored(
                left: CarouselLeft - CardCarousel.ShadowMargin,
                right: 0,
                screenTop: CarouselTop - CardCarousel.ShadowMargin
            ),
            new Awning(),
            tabs.Anchored(left: CarouselLeft, right: Theme.Margin, screenTop: TabsTop),
            termsButton.Anchored(left: Theme.Margin, screenTop: TermsButtonTop),
            new TopFrameComponent("SCENE_SHOP", TopBarItem.Stamina, TopBarItem.Gold, TopBarItem.Prism)
        );
    }
}

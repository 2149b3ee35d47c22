using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

partial class ShopSceneConfigN
{
    const float Left = 444;
    const float TabsTop = 200;
    const float CardsTop = 290;
    const float KeeperWidth = 508;
    const float KeeperTop = 236;
    const float TermsWidth = 340;
    const float TermsHeight = 76;
    const float TermsTop = 956;
    const string Keeper = "00004_poppy_a";

    /// <summary>
    /// The order in which its tabs stand. Songs, costumes and the duel shop have scenes of their own.
    /// </summary>
    static readonly (ShopTabType Tab, string Icon)[] shelves =
    [
        (ShopTabType.Prism, "gem"),
        (ShopTabType.Special, "crown"),
        (ShopTabType.Package, "gift"),
        (ShopTabType.Stamina, "bolt"),
        (ShopTabType.Gold, "bag"),
        (ShopTabType.Item, "wand"),
        (ShopTabType.Staff, "people"),
    ];

    readonly TabBar tabs = new(
        isOnSky: true,
        [
            .. shelves.Select(static shelf =>
                (shelf.Icon, $"SHOP_TAB_{TableTexts<ShopTabType>.TextOf(shelf.Tab)}".UiLocalize())
            ),
        ]
    );
    readonly Shelf shelf = new(ShopCard.CardHeight);
    readonly Label empty = Text("SHOP_EMPTY".UiLocalize(), color: Theme.White(0xb0));

    /// <summary>The publisher's page; no other kind of address is opened.</summary>
    static string Terms =>
        VL2Settings.PublisherUrl.StartsWith("https://", StringComparison.OrdinalIgnoreCase)
            ? $"{VL2Settings.PublisherUrl}/mobile/policies/tos/merge#tos17"
            : "";

    protected override void Build()
    {
        var keeper = new Image
        {
            Width = KeeperWidth,
            Height = KeeperWidth * 1278 / 568,
            Halo = new(10, 18, Theme.Night.WithAlpha(0x80)),
        };
        VL2Util.SetCharacterFullImage(keeper, Keeper, null);
        var terms = Button("SHOP_TERMS".UiLocalize(), width: TermsWidth, height: TermsHeight, icon: "info")
            .Then(OnClickTerm);
        terms.Object.Active = Terms != "";
        tabs.Along = Align.Stretch;
        foreach (var (i, _) in shelves.Index())
            tabs[i].Object.Need<VLButtonSoundEffect>().OnClickSoundType = eSoundList.SFX_Com_Btn;
        Object.With(
            new NightSky(),
            new Spotlight(560, Theme.Elements.Session).Hung(left: -340, level: -40),
            keeper.Hung(left: -34, level: KeeperTop),
            new ShopCounter().Hung(left: 0, level: ShopCounter.Top),
            empty.Hung(left: Left, level: CardsTop + 60),
            shelf.Hung(left: Left - Shelf.Edge, right: 0, level: CardsTop - Shelf.Edge),
            new Awning(),
            tabs.Hung(left: Left, right: Theme.Margin, level: TabsTop),
            terms.Hung(left: Theme.Margin, level: TermsTop),
            new TopFrameComponent("SCENE_SHOP", TopPart.Stamina, TopPart.Gold, TopPart.Prism)
        );
    }
}

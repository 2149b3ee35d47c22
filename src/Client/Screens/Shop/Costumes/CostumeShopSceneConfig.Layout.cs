using Orrik.Host;

namespace Velmora;

partial class CostumeShopSceneConfig
{
    const float CarouselLeft = Theme.Margin + CostumeShopThemeItemSlot.Width + 2 * Theme.Gap;
    const float CardHeight = 840;
    const float ListHeight = Screen.Height - Theme.ContentTop - Theme.Margin;

    readonly Column themes = new() { Gap = Theme.ListGap };
    readonly CardCarousel carousel = new(CardHeight);

    protected override void Build()
    {
        var list = new ScrollView
        {
            Size = new(CostumeShopThemeItemSlot.Width + 2 * Theme.Cards.OutlineWidth, ListHeight),
            Axes = Axes.Y,
            Start = Pivot.Top,
        }.With(themes.Padded(Theme.Cards.OutlineWidth, Theme.Cards.OutlineWidth));
        Object.With(
            new NightSky(),
            SceneBackground("Scene/room"),
            new Shape(0, 0, Theme.Night.WithAlpha(0x70)).Anchored(0, 0, 0, 0),
            new Widget()
                .Sized(CostumeShopThemeItemSlot.Width, ListHeight)
                .With(list)
                .Anchored(left: Theme.Margin, screenTop: Theme.ContentTop),
            carousel.Anchored(
                left: CarouselLeft - CardCarousel.ShadowMargin,
                right: 0,
                screenTop: Theme.ContentTop + 26 - CardCarousel.ShadowMargin
            ),
            new TopFrameComponent("SCENE_COSTUMESHOP", TopBarItem.Gold, TopBarItem.Prism)
        );
    }

    CostumeShopThemeItemSlot CreateThemeItemSlot(CostumeThemeItemData data)
    {
        var slot = new CostumeShopThemeItemSlot();
        slot.SetData(data, (_, theme) => OnClickTheme(theme));
        themes.With(slot);
        return slot;
    }

    CostumeItemSlot CreateCostumeItemSlot(CostumeShopItemData data)
    {
        var slot = new CostumeItemSlot(isTall: true);
        slot.SetData(data, (_, costume) => OnClickCostume(costume));
        carousel.Add(slot);
        return slot;
    }
}

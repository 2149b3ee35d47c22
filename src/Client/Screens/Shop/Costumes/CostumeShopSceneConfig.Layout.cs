using Orrik.Host;

namespace Velmora;

partial class CostumeShopSceneConfig
{
    const float Left = Theme.Margin + CostumeShopThemeItemSlot.Width + 2 * Theme.Gap;
    const float CardHeight = 840;
    const float ListHeight = Screen.Height - Theme.ContentTop - Theme.Margin;

    readonly Column themes = new() { Gap = Theme.ListGap };
    readonly Shelf shelf = new(CardHeight);

    protected override void Build()
    {
        var list = new ScrollView
        {
            Size = new(CostumeShopThemeItemSlot.Width + 2 * Theme.Cards.Ring, ListHeight),
            Axes = Axes.Y,
            Start = Pivot.Top,
        }.With(themes.Padded(Theme.Cards.Ring, Theme.Cards.Ring));
        Object.With(
            new NightSky(),
            Scenery("Scene/room"),
            new Shape(0, 0, Theme.Night.WithAlpha(0x70)).Hung(0, 0, 0, 0),
            new Widget()
                .Sized(CostumeShopThemeItemSlot.Width, ListHeight)
                .With(list)
                .Hung(left: Theme.Margin, level: Theme.ContentTop),
            shelf.Hung(left: Left - Shelf.Edge, right: 0, level: Theme.ContentTop + 26 - Shelf.Edge),
            new TopFrameComponent("SCENE_COSTUMESHOP", TopPart.Gold, TopPart.Prism)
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
        shelf.Add(slot);
        return slot;
    }
}

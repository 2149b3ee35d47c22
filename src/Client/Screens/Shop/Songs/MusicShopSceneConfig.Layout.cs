using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class MusicShopSceneConfig
{
    /// <summary>The list begins a little left of its rows, as that of the player's own songs does.</summary>
    const float ListLeft = 24;
    const float ListWidth = 1092;
    const float ListTop = 218;
    const float BannerWidth = 750;
    const float BannerHeight = 894;
    const float WordsSize = 52;

    const string Open = "ani_musicshop_List_open";

    readonly TabBar tabs = new(
        isOnSky: true,
        ("list", "MUSICSHOP_TAB_ALL".UiLocalize()),
        ("star", "MUSICSHOP_TAB_LATEST".UiLocalize()),
        ("bag", "MUSICSHOP_TAB_PURCHASED".UiLocalize())
    );
    readonly VL2Checkbox orderCheckbox = QuickPlaySceneConfig.OrderCheckbox();
    readonly Label listEmptyLabel = Text("MUSICSHOP_EMPTY".UiLocalize(), color: Theme.White(0xb0));
    readonly LongList list;
    ClipPlayer listPanelAnimation = null!;

    public MusicShopSceneConfig()
    {
        list = new(ListWidth, Screen.Height - ListTop - Theme.Margin, Theme.Lists.SongHeight, CreateSlot);
        orderCheckbox.Init("MUSICSHOP_ORDER");
    }

    protected override void Build()
    {
        var banner = new Image
        {
            Width = BannerWidth,
            Height = BannerHeight,
            Radius = Theme.Popups.Radius,
            Part = SKRect.Create(0.26f, 0, 0.48f, 1),
        };
        OnDemandTextureLoader.Instance.LoadTexture("Textures/Loading/loading_04", banner);
        var shade = new Shape(
            BannerWidth,
            BannerHeight / 2,
            new Gradient(180, (0, Theme.Night.WithAlpha(0)), (1, Theme.Night.WithAlpha(0xe0))),
            Theme.Popups.Radius
        );
        var words = new Label("SHOPS_SONGS_TEXT".UiLocalize())
        {
            Size = WordsSize,
            Color = SKColors.White,
            MaxWidth = BannerWidth - 2 * Theme.Margin,
        };
        Object.With(
            new NightSky(),
            banner
                .With(shade.At(0, -BannerHeight / 4), words.At(0, 90 - BannerHeight / 2))
                .Hung(right: Theme.Margin, level: Theme.ContentTop),
            Row(Theme.Gap, tabs, orderCheckbox)
                .Spread(MusicShopItemSlot.Width)
                .Hung(Theme.Margin, level: Theme.ContentTop),
            list.Hung(ListLeft, level: ListTop),
            listEmptyLabel.Hung(left: 420, level: 480),
            new TopFrameComponent("SCENE_MUSICSHOP", TopPart.PeakPoint, TopPart.Gold, TopPart.Prism)
        );
        listPanelAnimation = Object.Add<ClipPlayer>();
        listPanelAnimation.Add(new Clip(Open, 0.3).Fade(list, 0, 1, Ease.OutQuad).Slide(list, new(-120, 0), default));
    }

    MusicShopItemSlot CreateSlot()
    {
        var slot = new MusicShopItemSlot(
            ListWidth - Theme.Lists.BarWidth - Theme.Lists.BarGap,
            Theme.Margin - ListLeft,
            previewController,
            OnClickPlayPreview
        );
        slot.SetClickAction((_, data) => OnClickMusicItem(data));
        return slot;
    }
}

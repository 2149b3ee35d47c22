/*
 * Creates and places the widgets of the song shop: tabs, order checkbox, list, banner and the
 * label for an empty list. The constructor creates the list, Build arranges everything and
 * registers the opening animation, and the list calls CreateSlot to get its rows. The event
 * handlers that the rows receive, and the preview controller they share, belong to the other part
 * of the class.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class MusicShopSceneConfig
{
    /// <summary>
    /// Left edge of the list. The rows are further to the right, as in the list of the player's own songs.
    /// </summary>
    const float ListLeft = 24;
    const float ListWidth = 1092;
    const float ListTop = 218;
    const float BannerWidth = 750;
    const float BannerHeight = 894;
    const float BannerTextSize = 52;

    const string OpenClip = "ani_musicshop_List_open";

    /// <summary>
    /// The order must match tabOrder, which turns the selected index into a filter.
    /// </summary>
    readonly TabBar tabs = new(
        onDarkBackground: true,
        ("list", "MUSICSHOP_TAB_ALL".UiLocalize()),
        ("star", "MUSICSHOP_TAB_LATEST".UiLocalize()),
        ("bag", "MUSICSHOP_TAB_PURCHASED".UiLocalize())
    );
    readonly VL2Checkbox orderCheckbox = OrderCheckbox();
    readonly Label listEmptyLabel = Text("MUSICSHOP_EMPTY".UiLocalize(), color: Theme.White(0xb0));
    readonly VirtualList list;
    /// <summary>
    /// Set in Build, which must have run before OnStart plays the clip.
    /// </summary>
    AnimationPlayer listPanelAnimation = null!;

    public MusicShopSceneConfig()
    {
        // Created here because a field initializer can't refer to CreateSlot of this instance. The
        // height reaches from ListTop down to a margin above the bottom of the screen.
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
            SourceRect = SKRect.Create(0.26f, 0, 0.48f, 1),
        };
        OnDemandTextureLoader.Instance.LoadTexture("Textures/Loading/loading_04", banner);
        var shade = new Shape(
            BannerWidth,
            BannerHeight / 2,
            new Gradient(180, (0, Theme.Night.WithAlpha(0)), (1, Theme.Night.WithAlpha(0xe0))),
            Theme.Popups.Radius
        );
        var bannerText = new Label("SHOPS_SONGS_TEXT".UiLocalize())
        {
            Size = BannerTextSize,
            Color = SKColors.White,
            MaxWidth = BannerWidth - 2 * Theme.Margin,
        };
        // The shade is half as high as the banner, so moving its center down by a quarter of the
        // height (223.5 of 894) makes it cover exactly the lower half, behind the text. The tabs
        // and checkbox spread over the width of a row to line up with the rows' edges.
        Object.With(
            new NightSky(),
            banner
                .With(shade.At(0, -BannerHeight / 4), bannerText.At(0, 90 - BannerHeight / 2))
                .AtTopLeft(Screen.Width - Theme.Margin - BannerWidth, Theme.ContentTop),
            Row(Theme.Gap, tabs, orderCheckbox)
                .Spread(MusicShopItemSlot.Width)
                .AtTopLeft(Theme.Margin, Theme.ContentTop),
            list.AtTopLeft(ListLeft, ListTop),
            listEmptyLabel.AtTopLeft(420, 480),
            new TopFrameComponent("SCENE_MUSICSHOP", TopBarItem.PeakPoint, TopBarItem.Gold, TopBarItem.Prism)
        );
        listPanelAnimation = Object.Add<AnimationPlayer>();
        listPanelAnimation.Add(
            new Clip(OpenClip, 0.3).Fade(list, 0, 1, Ease.OutQuad).Slide(list, new(-120, 0), default)
        );
    }

    MusicShopItemSlot CreateSlot()
    {
        // The row's offset cancels out ListLeft: 24 + (Theme.Margin - 24) puts its left edge at
        // Theme.Margin on the screen, below the tabs. The width leaves out the scroll bar and its
        // gap.
        var slot = new MusicShopItemSlot(
            ListWidth - Theme.Lists.ScrollBarWidth - Theme.Lists.ScrollBarGap,
            Theme.Margin - ListLeft,
            previewController,
            OnClickPlayPreview
        );
        slot.SetClickAction((_, data) => OnClickMusicItem(data));
        return slot;
    }
}

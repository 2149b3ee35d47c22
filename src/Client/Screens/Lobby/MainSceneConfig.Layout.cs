using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class MainSceneConfig
{
    const float BottomMargin = 50;
    const float LiveWidth = 338;
    const float SoloWidth = 138;
    const float TileWidth = 238;
    const float TileHeight = 144;
    const float LiveTextSize = 80;

    readonly AutoRotateBanners banners = new();
    MainSceneView view = null!;

    protected override void Build()
    {
        var backdrop = SceneBackground("Stage/Lobby");
        backdrop.Object.Get<WindowBackground>()!.IsBottomAligned = true;
        view = new(this, banners);
        Object.With(
            new NightSky(),
            backdrop,
            view,
            CreateMenuButtons().Anchored(right: Theme.Margin, bottom: BottomMargin),
            // The top bar has no space for all boosts.
            new TopBarBoosts().Anchored(top: Theme.ContentTop, right: Theme.Margin),
            new TopFrameComponent(
                view.PlayerPlate,
                TopBarItem.Stamina,
                TopBarItem.Gold,
                TopBarItem.Prism,
                TopBarItem.InBox,
                TopBarItem.Setting
            )
            {
                ExtraButtons = [view.CenterMenu.Button],
            },
            view.CenterMenu
        );
    }

    /// <summary>
    /// Creates the buttons that lead to the parts of the game. The largest one, for playing songs, is at the bottom.
    /// </summary>
    Column CreateMenuButtons() =>
        Column(
            Theme.Gap,
            Grid(
                2,
                Theme.Gap,
                CreateTile("STORY", "book", Theme.SuccessColor, OnClickBottom_StoryButton)
                    .WithTickerBadge("NEW_OPEN_STORY"),
                CreateTile("ADVENTURE", "flag", Theme.Notes.Tap, OnClickBottom_AdventureButton)
                    .WithTickerBadge("ADVENTURE_NEW"),
                CreateTile("GRANDPRIX", "crown", Theme.Elements.Session, OnClickBottom_GrandPrixButton)
                    .WithTickerBadge("GRANDPRIX_NEW"),
                CreateTile("STAR_ANTEROOM", "star", Theme.Elements.Vocal, OnClickBottom_ManagementButton)
                    .WithTickerBadge("MANAGEMENT_NEW"),
                CreateTile("STAR_CASTING", "wand", Theme.Notes.Slide, OnClickCenter_CastingButton)
                    .WithTickerBadge("GACHA_SCENE"),
                CreateTile("SHOP", "bag", Theme.Elements.Dance, OnClickBottom_ShopButton).WithTickerBadge("SHOP_NEW")
            ),
            Row(
                Theme.Gap,
                CreateTile(
                        "SOLO",
                        "map",
                        null,
                        OnClickBottom_SoloAdvButton,
                        SoloWidth,
                        Theme.Buttons.MaxHeight,
                        "QUICK_PLAY"
                    )
                    .WithTickerBadge("SOLOPLAY_TOUR_COMPLETE"),
                CreateLiveButton().WithTickerBadge("SOLOPLAY_NEWSONG")
            )
        );

    static VL2ButtonDirection CreateTile(
        string name,
        string icon,
        Gradient? color,
        Action clicked,
        float width = TileWidth,
        float height = TileHeight,
        string? contents = null
    )
    {
        var tile = TileButton("", icon, width, height, color).Named(name).UnlockedBy(contents ?? name).OnClick(clicked);
        tile.Text = $"LOBBY_{name}".UiLocalize();
        return tile;
    }

    VL2ButtonDirection CreateLiveButton()
    {
        var button = new VL2ButtonDirection(
            "LOBBY_LIVE".UiLocalize(),
            ButtonStyles.Primary,
            LiveWidth,
            Theme.Buttons.MaxHeight,
            isVertical: true
        )
        {
            Radius = Theme.Buttons.MaxHeight / 3,
        };
        button.Label.Size = LiveTextSize;
        button.Label.Italic = true;
        button.Contents!.Gap = 0;
        button.Contents.With(Text("LOBBY_LIVE_TEXT".UiLocalize(), Theme.FontSizes.Input, SkiaSharp.SKColors.White));
        return button.WithSound(eSoundList.SFX_Com_Ok).UnlockedBy("QUICK_PLAY").OnClick(OnClickBottom_SoloButton);
    }
}

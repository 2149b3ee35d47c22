using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class MainSceneConfig
{
    const float Bottom = 50;
    const float LiveWidth = 338;
    const float SoloSize = 138;
    const float TileWidth = 238;
    const float TileHeight = 144;
    const float LiveText = 80;

    readonly AutoRotateBanners banners = new();
    MainSceneView view = null!;

    protected override void Build()
    {
        var backdrop = Scenery("Stage/Lobby");
        backdrop.Object.Get<Cover>()!.Stands = true;
        view = new(this, banners);
        Object.With(
            new NightSky(),
            backdrop,
            view,
            Ways().Hung(right: Theme.Margin, bottom: Bottom),
            new TopBoosts().Hung(top: Theme.ContentTop, right: Theme.Margin), // in the bar there is no room for all of them
            new TopFrameComponent(
                view.Player,
                TopPart.Stamina,
                TopPart.Gold,
                TopPart.Prism,
                TopPart.InBox,
                TopPart.Setting
            )
            {
                More = [view.CenterMenu.Button],
            },
            view.CenterMenu
        );
    }

    /// <summary>All parts of the game, and below them the one for which everybody comes.</summary>
    Column Ways() =>
        Column(
            Theme.Gap,
            Grid(
                2,
                Theme.Gap,
                Tile("STORY", "book", Theme.Good, OnClickBottom_StoryButton).Ticked("NEW_OPEN_STORY"),
                Tile("ADVENTURE", "flag", Theme.Notes.Tap, OnClickBottom_AdventureButton).Ticked("ADVENTURE_NEW"),
                Tile("GRANDPRIX", "crown", Theme.Difficulties.Hard, OnClickBottom_GrandPrixButton)
                    .Ticked("GRANDPRIX_NEW"),
                Tile("STAR_ANTEROOM", "star", Theme.Elements.Vocal, OnClickBottom_ManagementButton)
                    .Ticked("MANAGEMENT_NEW"),
                Tile("STAR_CASTING", "wand", Theme.Notes.Slide, OnClickCenter_CastingButton).Ticked("GACHA_SCENE"),
                Tile("SHOP", "bag", Theme.Difficulties.Normal, OnClickBottom_ShopButton).Ticked("SHOP_NEW")
            ),
            Row(
                Theme.Gap,
                Tile(
                        "SOLO",
                        "list",
                        null,
                        OnClickBottom_SoloAdvButton,
                        SoloSize,
                        Theme.Buttons.LargestHeight,
                        "QUICK_PLAY"
                    )
                    .Ticked("SOLOPLAY_TOUR_COMPLETE"),
                Live().Ticked("SOLOPLAY_NEWSONG")
            )
        );

    static VL2ButtonDirection Tile(
        string name,
        string icon,
        Gradient? color,
        Action clicked,
        float width = TileWidth,
        float height = TileHeight,
        string? contents = null
    )
    {
        var tile = TileButton("", icon, width, height, color).Named(name).Opens(contents ?? name).Then(clicked);
        tile.Text = $"LOBBY_{name}".UiLocalize();
        return tile;
    }

    VL2ButtonDirection Live()
    {
        var live = new VL2ButtonDirection(
            "LOBBY_LIVE".UiLocalize(),
            Look.Go,
            LiveWidth,
            Theme.Buttons.LargestHeight,
            upright: true
        )
        {
            Radius = Theme.Buttons.LargestHeight / 3,
        };
        (live.Label.Size, live.Label.Italic, live.Contents!.Gap) = (LiveText, true, 0);
        live.Contents.With(Text("LOBBY_LIVE_TEXT".UiLocalize(), Theme.Text.Input, SkiaSharp.SKColors.White));
        return live.Sounding(eSoundList.SFX_Com_Ok).Opens("QUICK_PLAY").Then(OnClickBottom_SoloButton);
    }
}

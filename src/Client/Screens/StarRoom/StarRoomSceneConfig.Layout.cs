using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarRoomSceneConfig
{
    const float TopShadeHeight = 220;
    const float StarWidth = 440;
    const float StarX = 460;
    const float FeetY = 1046;
    const float ShadowWidth = 400;
    const float ShadowHeight = 44;
    const float TilesWidth = 1032;
    const float TilesBottom = 72;
    const float PracticeHeight = 270;
    const float TileHeight = 180;
    const float TileWidth = (TilesWidth - 3 * Theme.Gap) / 4;

    /// <summary>Keeps the title readable in front of the white frame of the mirror.</summary>
    static readonly Gradient topShade = new(
        180,
        (0, Theme.LightNight.WithAlpha(0xc0)),
        (1, Theme.LightNight.WithAlpha(0))
    );

    readonly BreathingStar mainStar = new(StarWidth);
    readonly IconLabel starCount = Pill("star", Theme.Pink, "");

    protected override void Build()
    {
        var tiles = Column(
            Theme.Gap,
            PracticeCard(),
            Grid(
                4,
                Theme.Gap,
                Tile(StarRoomMode.List, "list", Theme.Elements.None),
                Tile(StarRoomMode.StatUp, "up", Theme.SuccessColor, "ENHANCE_NEW"),
                Tile(StarRoomMode.SuperStatUp, "bolt", Theme.Elements.Session, "SUPER_ENHANCE_NEW"),
                Tile(StarRoomMode.ClassUp, "crown", Theme.Gold, "CLASSUP_NEW"),
                Tile(StarRoomMode.Awaken, "wand", Theme.Notes.Slide, "AWAKENING_SCENE"),
                Tile(StarRoomMode.Schedule, "book", Theme.Elements.Dance, "SCHEDULE_NEW"),
                Tile(StarRoomMode.Costume, "dress", Theme.Notes.Tap),
                Tile(StarRoomMode.Combination, "heart", Theme.Pink)
            )
        );
        Object.With(
            new NightSky(),
            SceneBackground("Scene/room"),
            new Shape(0, TopShadeHeight, topShade).Anchored(left: 0, top: 0, right: 0),
            new Shape(ShadowWidth, ShadowHeight, Theme.Night.WithAlpha(0x59)) { IsEllipse = true }.AtTopLeft(
                StarX - ShadowWidth / 2,
                FeetY - ShadowHeight / 2
            ),
            mainStar.AtTopLeft(StarX - StarWidth / 2, FeetY - mainStar.Height),
            tiles.Anchored(right: Theme.Margin, bottom: TilesBottom),
            new TopFrameComponent("LOBBY_STAR_ANTEROOM", TopBarItem.Gold, TopBarItem.Prism, TopBarItem.Home)
            {
                LeadingItems = [starCount],
            }
        );
    }

    ImageCard PracticeCard()
    {
        const StarRoomMode mode = StarRoomMode.Training;
        var card = new ImageCard(TilesWidth, PracticeHeight, mode.GetTitle(), description: "");
        OnDemandTextureLoader.Instance.LoadTexture("Textures/Loading/loading_03", card.ImageTarget);
        return card.Named($"{mode}").OnClick(() => OnClickModeButton(mode));
    }

    VL2ButtonDirection Tile(StarRoomMode mode, string icon, SKColor color, string? badge = null)
    {
        var tile = TileButton(mode.GetTitle(), icon, TileWidth, TileHeight, color)
            .Named($"{mode}")
            .OnClick(() => OnClickModeButton(mode));
        return badge == null ? tile : tile.WithTickerBadge(badge);
    }
}

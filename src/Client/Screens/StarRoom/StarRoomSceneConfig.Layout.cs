using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarRoomSceneConfig
{
    const float StarWidth = 440;
    const float StarX = 460;
    const float FeetY = 1046;
    const float ShadowWidth = 400;
    const float ShadowHeight = 44;
    const float TilesWidth = 1032;
    const float TilesBottom = 72;
    const float PracticeHeight = 220;
    const float TileHeight = 208;
    const float TileWidth = (TilesWidth - 3 * Theme.Gap) / 4;

    readonly BreathingStar mainStar = new(StarWidth);
    readonly IconLabel starCount = Pill("star", Theme.Pink, "");

    protected override void Build()
    {
        var tiles = Column(
            Theme.Gap,
            Tile(StarRoomMode.Training, "chart", Theme.Elements.Vocal, null, TilesWidth, PracticeHeight),
            Grid(
                4,
                Theme.Gap,
                Tile(StarRoomMode.List, "list", Theme.Elements.None),
                Tile(StarRoomMode.StatUp, "up", Theme.SuccessColor, "ENHANCE_NEW"),
                Tile(StarRoomMode.SuperStatUp, "bolt", Theme.Difficulties.Hard, "SUPER_ENHANCE_NEW"),
                Tile(StarRoomMode.ClassUp, "crown", Theme.Gold, "CLASSUP_NEW"),
                Tile(StarRoomMode.Awaken, "wand", Theme.Notes.Slide, "AWAKENING_SCENE"),
                Tile(StarRoomMode.Schedule, "book", Theme.Elements.Dance, "SCHEDULE_NEW"),
                Tile(StarRoomMode.Costume, "bag", Theme.Notes.Tap),
                Tile(StarRoomMode.Combination, "heart", Theme.Pink)
            )
        );
        Object.With(
            new NightSky(),
            SceneBackground("Scene/room"),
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

    VL2ButtonDirection Tile(
        StarRoomMode mode,
        string icon,
        SKColor color,
        string? badge = null,
        float width = TileWidth,
        float height = TileHeight
    )
    {
        var tile = TileButton(mode.GetTitle(), icon, width, height, color)
            .Named($"{mode}")
            .OnClick(() => OnClickModeButton(mode));
        return badge == null ? tile : tile.WithTickerBadge(badge);
    }
}

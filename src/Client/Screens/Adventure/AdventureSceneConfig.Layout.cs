using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class AdventureSceneConfig
{
    const float TileWidth = 140;
    const float TileHeight = 128;
    const float TileGap = 16;
    const float ToolsBottom = 50;
    const float CloseUp = 1.5f;
    const double ZoomSeconds = 0.5;

    readonly TopFrameComponent top = new("", TopPart.ActionPoint, TopPart.Gold, TopPart.Prism);
    readonly NumberTween camera = new();
    VL2ButtonDirection talksTool = null!;

    /// <summary>As the player has zoomed.</summary>
    float usualScale = AdventureMap.INITIAL_ZOOM_FACTOR;

    public AdventureMap Map { get; } = new();

    protected override void Build()
    {
        camera.Changed = Map.SetZoom;
        Object.With(
            Map,
            camera,
            new Panel { Depth = 2 }.With(
                top,
                Row(
                        TileGap,
                        talksTool = Tool("ADVENTURE_MENU_TALKS", "talk", Theme.Good, OnClickTalks),
                        Tool("ADVENTURE_MENU_STATUS", "map", Theme.Violet, OnClickStatus),
                        Tool("ADVENTURE_MENU_MISSION", "list", Theme.Pink, OnClickMission).Ticked(MissionTickers.Key),
                        Tool("ADVENTURE_MENU_HELP", "help", Theme.Notes.Tap, OnClickHelp)
                    )
                    .Hung(right: Theme.Margin, bottom: ToolsBottom)
            )
        );
        ShowTalks();
    }

    /// <summary>Talks have their way out where the bar stands.</summary>
    protected override void Frame() => top.Object.Active = !ScenarioPlayer.IsOpen;

    static VL2ButtonDirection Tool(string key, string icon, SKColor color, Action clicked)
    {
        var tool = TileButton(key.UiLocalize(), icon, TileWidth, TileHeight).Then(clicked);
        tool.IconColor = color;
        return tool;
    }

    /// <param name="zoom">From 0, far away, to 1.</param>
    void SetZoom(float zoom) => Map.SetZoom(usualScale = Map.MapResizer.ScaleAt(zoom));

    /// <summary>Looks at a place from close by.</summary>
    IEnumerator<object?> CorZoomIn(int place)
    {
        yield return Map.CR_GotoStage(place);
        yield return camera.Play(usualScale, CloseUp, ZoomSeconds, curve: Ease.InOutSine);
    }

    IEnumerator<object?> CorZoomOut()
    {
        yield return camera.Play(CloseUp, usualScale, ZoomSeconds, curve: Ease.InOutSine);
        yield return Map.CR_GotoMyChar();
    }

    void OnClickTalks()
    {
        AdventureTalkPlayProcessor.SkipsTalks = !AdventureTalkPlayProcessor.SkipsTalks;
        ShowTalks();
    }

    void ShowTalks()
    {
        bool skips = AdventureTalkPlayProcessor.SkipsTalks;
        talksTool.Text = (skips ? "ADVENTURE_MENU_NO_TALKS" : "ADVENTURE_MENU_TALKS").UiLocalize();
        talksTool.IconColor = skips ? Theme.SoftInk : Theme.Good;
    }

    void OnClickStatus() => ScenePopupTrack.Show<AdventureStatusPopup>();

    void OnClickHelp() => ScenePopupTrack.Show<AdventureHelpPopup>();

    void OnClickMission() =>
        ScenePopupTrack.Show<QuestPopup>(
            new QuestPopupParam
            {
                PopupType = QuestType.AdventureMission,
                Scene = m_Scene,
                PopupTrack = ScenePopupTrack,
            },
            variant: 2
        );
}

using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class AdventureSceneConfig
{
    const float ButtonWidth = 140;
    const float ButtonHeight = 128;
    const float ButtonGap = 16;
    const float ButtonsBottom = 50;
    const float CloseUpScale = 1.5f;
    const double ZoomSeconds = 0.5;

    readonly TopFrameComponent topBar = new("", TopBarItem.ActionPoint, TopBarItem.Gold, TopBarItem.Prism);
    readonly FloatTween zoomTween = new();
    VL2ButtonDirection talksButton = null!;

    /// <summary>The scale that the player has chosen. The map returns to it after a close-up.</summary>
    float selectedScale = AdventureMap.INITIAL_ZOOM_FACTOR;

    public AdventureMap Map { get; } = new();

    protected override void Build()
    {
        zoomTween.Changed = Map.SetZoom;
        talksButton = CreateMenuButton("ADVENTURE_MENU_TALKS", "talk", Theme.SuccessColor, OnClickTalks);
        Object.With(
            Map,
            zoomTween,
            new Panel { Depth = 2 }.With(
                topBar,
                Row(
                        ButtonGap,
                        talksButton,
                        CreateMenuButton("ADVENTURE_MENU_STATUS", "map", Theme.Violet, OnClickStatus),
                        CreateMenuButton("ADVENTURE_MENU_MISSION", "list", Theme.Pink, OnClickMission)
                            .WithTickerBadge(MissionTickers.Key),
                        CreateMenuButton("ADVENTURE_MENU_HELP", "help", Theme.Notes.Tap, OnClickHelp)
                    )
                    .Anchored(right: Theme.Margin, bottom: ButtonsBottom)
            )
        );
        UpdateTalksButton();
    }

    /// <summary>Hides the top bar during talks, because their buttons are in the same place.</summary>
    protected override void Frame() => topBar.Object.Active = !ScenarioPlayer.IsOpen;

    static VL2ButtonDirection CreateMenuButton(string key, string icon, SKColor color, Action clicked)
    {
        var button = TileButton(key.UiLocalize(), icon, ButtonWidth, ButtonHeight).OnClick(clicked);
        button.IconColor = color;
        return button;
    }

    /// <summary>Scales the map when the player zooms.</summary>
    /// <param name="zoom">From 0 for the smallest scale to 1 for the largest one.</param>
    void SetZoom(float zoom)
    {
        selectedScale = Map.MapResizer.ScaleAt(zoom);
        Map.SetZoom(selectedScale);
    }

    /// <summary>Scrolls the map to a stage and shows it in a close-up.</summary>
    IEnumerator<object?> CorZoomIn(int stageId)
    {
        yield return Map.CR_GotoStage(stageId);
        yield return zoomTween.Play(selectedScale, CloseUpScale, ZoomSeconds, curve: Ease.InOutSine);
    }

    /// <summary>Ends a close-up, and scrolls the map back to the player's piece.</summary>
    IEnumerator<object?> CorZoomOut()
    {
        yield return zoomTween.Play(CloseUpScale, selectedScale, ZoomSeconds, curve: Ease.InOutSine);
        yield return Map.CR_GotoMyChar();
    }

    void OnClickTalks()
    {
        AdventureTalkPlayProcessor.SkipsTalks = !AdventureTalkPlayProcessor.SkipsTalks;
        UpdateTalksButton();
    }

    void UpdateTalksButton()
    {
        bool skipsTalks = AdventureTalkPlayProcessor.SkipsTalks;
        talksButton.Text = (skipsTalks ? "ADVENTURE_MENU_NO_TALKS" : "ADVENTURE_MENU_TALKS").UiLocalize();
        talksButton.IconColor = skipsTalks ? Theme.SecondaryTextColor : Theme.SuccessColor;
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
            }
        );
}

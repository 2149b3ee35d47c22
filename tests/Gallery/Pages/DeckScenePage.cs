using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The deck before a play.</summary>
class DeckScenePage() : ScenePage(GameDefine.ENUM_SCENE_STAR_DECK_SETTING,
    new StarDeckSettingSceneParam { StageKey = new() { StageMode = StageModeType.Quick, StageSubMode = StageSubModeType.Quick_Normal, StageId = 13 } });

/// <summary>The same after a button was pressed.</summary>
abstract class PressedDeckPage(Action<StarDeckSettingSceneConfig> press) : DeckScenePage
{
    const double Opened = 1.5;

    readonly double since = Clock.Time;
    Action<StarDeckSettingSceneConfig>? press = press;

    protected internal override double Seconds => 4;

    protected override void Frame()
    {
        base.Frame();
        if (press == null || Clock.Time - since < Opened || (SceneManager.GetCurrentScene() as SceneVL2)?.SceneConfig is not StarDeckSettingSceneConfig deck) return;
        press(deck);
        press = null;
    }
}

/// <summary>A star for a place of it.</summary>
sealed class DeckEditPage() : PressedDeckPage(static deck =>
{
    var popup = Popup.CreatePopup<StarDeckEditPopup2>();
    popup.Initialize(new StarDeckEditPopupParam { ParentSceneConfig = deck, NoteType = StatType.TapNote });
    deck.ScenePopupTrack.Show(popup);
});

/// <summary>Decks that were put aside.</summary>
sealed class DeckPresetsPage() : PressedDeckPage(static deck => deck.OnClickPreset());

/// <summary>Who leads.</summary>
sealed class DeckLeaderPage() : PressedDeckPage(static deck => deck.OnClickSetLeader());

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The way from a list of stages to the deck that plays one.</summary>
public static class DeckWay
{
    /// <summary>
    /// Each mode has a deck of its own: the server sends it first, unless it is the one that is there.
    /// </summary>
    /// <param name="end">When the time of the screen runs out meanwhile, the player stays.</param>
    public static void OpenDeck(this SceneVL2Config screen, StageKey key, ContestEnd? end = null)
    {
        var mode = StarDeckSettingSceneConfig.DeckTypeOf(key.StageMode);
        if (screen.SceneVL2!.InitData!.Player.DeckManager.Mode == mode)
            Go();
        else
            new WebRequest2()
                .getCharacterDeckInfo(mode, 1)
                .Ask<GetCharacterDeckInfoResponse>(
                    screen,
                    deck =>
                    {
                        if (deck != null && end is not { IsOver: true })
                            Go();
                    }
                );

        void Go() =>
            screen.m_Scene!.OpenScene(
                GameDefine.ENUM_SCENE_STAR_DECK_SETTING,
                [new StarDeckSettingSceneParam { StageKey = key }],
                beforeOpenScene: screen.ScenePopupTrack.CloseCurrentPopup
            );
    }
}

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The way from a list of stages to the deck that plays one.</summary>
public static class DeckNavigation
{
    /// <summary>
    /// Each mode has a deck of its own: the server sends it first, unless it is the one that is there.
    /// </summary>
    /// <param name="timeout">When the time of the screen runs out meanwhile, the player stays.</param>
    public static void OpenDeck(this SceneVL2Config screen, StageKey key, ContestTimeout? timeout = null)
    {
        var mode = StarDeckSettingSceneConfig.GetDeckType(key.StageMode);
        if (screen.SceneVL2!.InitData!.Player.DeckManager.Mode == mode)
            OpenDeckScene();
        else
            new WebRequest2()
                .getCharacterDeckInfo(mode, 1)
                .SendWithReply<GetCharacterDeckInfoResponse>(
                    screen,
                    deck =>
                    {
                        if (deck != null && timeout is not { IsOver: true })
                            OpenDeckScene();
                    }
                );

        void OpenDeckScene() =>
            screen.m_Scene!.OpenScene(
                GameDefine.ENUM_SCENE_STAR_DECK_SETTING,
                [new StarDeckSettingSceneParam { StageKey = key }],
                beforeOpenScene: screen.ScenePopupTrack.CloseCurrentPopup
            );
    }
}

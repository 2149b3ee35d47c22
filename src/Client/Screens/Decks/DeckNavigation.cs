using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Opens the screen in which the player prepares the deck for a stage.</summary>
public static class DeckNavigation
{
    /// <summary>
    /// Opens the deck screen for a stage. Each mode has its own deck, which is requested from the server first unless
    /// it is already loaded.
    /// </summary>
    /// <param name="timeout">
    /// Time limit of the current screen, if it has one. If it expires during the request, the deck screen does not
    /// open.
    /// </param>
    public static void OpenDeck(this SceneVL2Config screen, StageKey key, ContestTimeout? timeout = null)
    {
        var mode = StarDeckSettingSceneConfig.GetDeckType(key.StageMode);
        if (screen.SceneVL2!.InitData!.Player.DeckManager.Mode == mode)
        {
            OpenDeckScene();
            return;
        }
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

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The click handlers of the buttons, which are the same on all screens.
partial class TopFrameComponent
{
    static IWebUI UI => WebRequest2.UI;

    /// <summary>Whether help pages exist for the player's country.</summary>
    static bool HasHelp => ClientAuthInfo.Instance.RegNation.ToLowerInvariant() is "kr" or "jp";

    /// <summary>Does the same as the back key, which also plays the sound.</summary>
    public static void OnClickBack() => (SceneManager.GetCurrentScene() as SceneHost)?.OnEvent(Scene.EVENT_BACK);

    /// <summary>Opens the lobby without the messages that appear only on the first visit.</summary>
    public static void OnClickHome()
    {
        GameStateManager.Instance.Bubble(new MainSceneState { IsFirstTimeOpen = false });
        OpenScene(GameDefine.ENUM_SCENE_MAIN, eSoundList.SFX_Com_Btn_Back);
    }

    public static void OnClickStamina() => MoveToShop(ShopTabType.Stamina);

    public static void OnClickPvpStamina() => MoveToShop(ShopTabType.Stamina);

    public static void OnClickActionPointShop() => MoveToShop(ShopTabType.Stamina);

    public static void OnClickPrismPoint() => MoveToShop(ShopTabType.Prism);

    public static void OnClickGold() => MoveToShop(ShopTabType.Package);

    public static void OnClickPeakPoint()
    {
        UI.PlaySound(eSoundList.SFX_Com_Btn);
        if (ScreenMappers.UserGhostPVPMapper is { } duels)
            new GhostPVPEnterProcessor(duels).EnterPvpShop();
    }

    public static void OnClickActionPoint()
    {
        UI.PlaySound(eSoundList.SFX_Com_Btn);
        UI.QueuePopup("ActionPointExchangePopup");
    }

    public static void OnClickWaitingRoom() => OpenScene(GameDefine.ENUM_SCENE_STARROOM);

    public static void OnClickCasting() => OpenScene(GameDefine.ENUM_SCENE_STAR_CASTING);

    public static void OnClickMusicShop() => OpenScene(GameDefine.ENUM_SCENE_MUSIC_SHOP);

    public static void OnClickChat() => ChatPopup.Create(new());

    public static void OnClickSetting()
    {
        UI.PlaySound(eSoundList.SFX_Com_Btn);
        UI.OpenPopup("SettingPopup");
    }

    public static void OnClickInbox()
    {
        UI.PlaySound(eSoundList.SFX_Com_Btn);
        new WebRequest2().getGmEventReward().LoadingRequest(static _ => UI.OpenPopup("MailPopup"));
    }

    public static void OnClickHelp()
    {
        UI.PlaySound(eSoundList.SFX_Com_Btn);
        if (ScreenMappers.HelpLinkMapper?.GetHelpLinkUrl(SceneManager.CurrentSceneId) is { Length: > 0 } url)
            NewWebViewPopup.Create(url).Open();
    }

    /// <summary>
    /// Opens a tab of the shop. If the player has not unlocked the shop yet, shows what is missing. Does nothing while
    /// a story is running.
    /// </summary>
    static void MoveToShop(ShopTabType tab)
    {
        if (UI.IsStoryRunning)
            return;
        switch (ScreenMappers.UserMenuContentsMapper?.GetMenuContentsState("SHOP"))
        {
            case MenuState.ST_LOCK:
                VL2UnlockableMenuContents.ShowLockedPopup("SHOP");
                break;
            case MenuState.ST_UNLOCK:
                UI.PlaySound(eSoundList.SFX_Com_Btn);
                Price.GoToShop(tab);
                break;
        }
    }

    static void OpenScene(int scene, eSoundList sound = eSoundList.SFX_Com_Btn, params object?[] param)
    {
        UI.PlaySound(sound);
        UI.OpenScene(scene, param: param);
    }
}

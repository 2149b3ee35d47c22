/*
 * Handles the clicks on the bar: CreateItem and GetBalanceHandler, in the other half of the class,
 * attach these static methods to buttons and balances. Many of them end in Go, which opens a
 * scene, or in MoveToShop, which first checks whether the shop can be entered; the rest act on
 * their own. CreateButton makes its buttons silent, so a handler that needs a click sound has to
 * play it here. No state is kept between clicks: mappers and the current scene are looked up when
 * the click arrives.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Where its buttons lead, whichever screen it stands on.
partial class TopFrameComponent
{
    static IFront Front => WebRequest2.Front;

    /// <summary>Only some countries have pages that explain the screens.</summary>
    static bool HasHelp => ClientAuthInfo.Instance.RegNation.ToLowerInvariant() is "kr" or "jp";

    /// <summary>The same as the back key, which has a sound already.</summary>
    public static void OnClickBack() => (SceneManager.GetCurrentScene() as SceneHost)?.OnEvent(Scene.EVENT_BACK);

    /// <summary>The lobby greets the player only once.</summary>
    public static void OnClickHome()
    {
        // Comes before Go, so that the state is already in place when the lobby is opened.
        GameStateManager.Instance.Bubble(new MainSceneState { IsFirstTimeOpen = false });
        Go(GameDefine.ENUM_SCENE_MAIN, eSoundList.SFX_Com_Btn_Back);
    }

    public static void OnClickStamina() => MoveToShop(ShopTabType.Stamina);

    public static void OnClickPvpStamina() => MoveToShop(ShopTabType.Stamina);

    public static void OnClickActionPointShop() => MoveToShop(ShopTabType.Stamina);

    public static void OnClickPrismPoint() => MoveToShop(ShopTabType.Prism);

    public static void OnClickGold() => MoveToShop(ShopTabType.Package);

    public static void OnClickPeakPoint()
    {
        Front.PlaySound(eSoundList.SFX_Com_Btn);
        if (ScreenMappers.UserGhostPVPMapper is { } duels)
            new GhostPVPEnterProcessor(duels).EnterPvpShop();
    }

    public static void OnClickActionPoint()
    {
        Front.PlaySound(eSoundList.SFX_Com_Btn);
        Front.QueuePopup("ActionPointExchangePopup");
    }

    public static void OnClickWaitingRoom() => Go(GameDefine.ENUM_SCENE_STARROOM);

    public static void OnClickCasting() => Go(GameDefine.ENUM_SCENE_STAR_CASTING);

    public static void OnClickMusicShop() => Go(GameDefine.ENUM_SCENE_MUSIC_SHOP);

    public static void OnClickChat() => ChatPopup.Create(new());

    public static void OnClickSetting()
    {
        Front.PlaySound(eSoundList.SFX_Com_Btn);
        Front.OpenPopup("SettingPopup");
    }

    public static void OnClickInbox()
    {
        Front.PlaySound(eSoundList.SFX_Com_Btn);
        // The popup opens from the callback of the request, not directly on the click.
        new WebRequest2().getGmEventReward().LoadingRequest(static _ => Front.OpenPopup("MailPopup"));
    }

    public static void OnClickHelp()
    {
        Front.PlaySound(eSoundList.SFX_Com_Btn);
        // Without a link for the current screen, the click only makes its sound.
        if (ScreenMappers.HelpLinkMapper?.GetHelpLinkUrl(SceneManager.CurrentSceneId) is { Length: > 0 } page)
            NewWebViewPopup.Create(page).Open();
    }

    /// <summary>A story goes on first; a shop that isn't open yet says when it will be.</summary>
    static void MoveToShop(ShopTabType tab)
    {
        // Returns before any sound, so a click during a story has no effect at all.
        if (Front.IsStoryRunning)
            return;
        // A missing mapper gives null, which matches no case, so the click does nothing.
        switch (ScreenMappers.UserMenuContentsMapper?.GetMenuContentsState("SHOP"))
        {
            case MenuState.ST_LOCK:
                VL2UnlockableMenuContents.ShowLockedPopup("SHOP");
                break;
            case MenuState.ST_UNLOCK:
                Front.PlaySound(eSoundList.SFX_Com_Btn);
                Price.GoToShop(tab);
                break;
        }
    }

    static void Go(int scene, eSoundList sound = eSoundList.SFX_Com_Btn, params object?[] param)
    {
        Front.PlaySound(sound);
        Front.OpenScene(scene, param: param);
    }
}

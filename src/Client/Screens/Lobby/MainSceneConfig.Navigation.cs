using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The click handlers of the buttons.
partial class MainSceneConfig
{
    static IWebUI UI => WebRequest2.UI;

    public void OnClickTop_EventButton() =>
        ScenePopupTrack.Show(VL2WebViewPopupLauncher.TakeCached(VL2WebViewPopupLauncher.WebViewType.Event));

    public void OnClickTop_MarigoEventButton() =>
        PlayEventPopupOpenProcessor.Open(
            Data.Player.EventManager,
            moveEventId: 0,
            () =>
            {
                if (IsAlive)
                    view.UpdatePlayEvent(Data);
            }
        );

    /// <summary>
    /// Opens the popup of the reward for the first purchase once its image is downloaded. If the download fails, the
    /// popup has no image.
    /// </summary>
    public void OnClickTop_FirstPaymentReward()
    {
        if (Data.Player.EventManager.GetFirstPaymentEvent() is not { } reward)
            return;
        var locked = InputLock.Acquire(this);
        DownloadManager.Inst!.LoadTextureFromUrl(reward.BackgroundImageUrl, Open, _ => Open(null));

        void Open(Texture? texture)
        {
            locked.Dispose();
            if (IsAlive)
                UI.OpenPopup(
                    "FirstChargeEventPopup",
                    new FirstChargeEventPopupParam
                    {
                        BackgroundTexture = texture,
                        EventStatusChangeListener = () => view.UpdateFirstPayment(reward: null),
                    }
                );
        }
    }

    public void OnClickTop_MissionButton()
    {
        UI.QueuePopup(
            "QuestPopup",
            new QuestPopupParam
            {
                PopupType = QuestType.DailyMission,
                Scene = m_Scene,
                PopupTrack = ScenePopupTrack,
            }
        );
        Run(CR_UpdateMissionsAfterPopup());
    }

    public void OnClickTop_LuckyBoxButton() => OpenScene(GameDefine.ENUM_SCENE_LUCKYBOX);

    public void OnClickTop_SocialButton() => ScenePopupTrack.Show(FriendsPopup.Create(new()));

    public void OnClickTop_DailyAttend() => ShowAttendPopupProcessor.ShowAttendPopup(useScenePopupTrack: false);

    public void OnClickTop_CustomerCenter() =>
        NewWebViewPopup
            .Create(VL2Settings.CustomerServiceUrl, title: "HX_LOBBY_MENU_CUSTOMER_SERVICE".UiLocalize())
            .Open();

    public void OnClickCenter_CharacterSpeechButton() => view.UpdateCharacterSpeech(Data);

    public void OnClickCenter_CastingButton() => OpenScene(GameDefine.ENUM_SCENE_STAR_CASTING);

    public void OnClickCenter_Menu() => view.ToggleCenterMenu();

    public void OnClickBottom_StoryButton() =>
        OpenContentsPopup(nameof(MainSceneContentsPopupMainQuest), new MainSceneContentsPopupMainQuestParam());

    public void OnClickBottom_ShopButton() =>
        OpenContentsPopup(
            nameof(MainSceneContentsPopupShop),
            new MainSceneContentsPopupShopParam { ParentSceneConfig = this }
        );

    public void OnClickBottom_SoloButton() => OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY);

    public void OnClickBottom_ManagementButton() => OpenScene(GameDefine.ENUM_SCENE_STARROOM);

    public void OnClickBottom_CollectionButton() => OpenScene(GameDefine.ENUM_SCENE_CHARACTER_COLLECTION);

    public void OnClickBottom_AdventureButton() =>
        new WebRequest2().getAdventureInfo().LoadingRequest(_ => OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT));

    public void OnClickBottom_SoloAdvButton()
    {
        if (mainQuestPlay)
            Open();
        else
            new WebRequest2().getQuickDungeonList().getTourInfo().LoadingRequest(_ => Open());

        void Open() =>
            OpenContentsPopup(
                nameof(MainSceneContentsPopupSolo),
                new MainSceneContentsPopupSoloParam { ParentSceneConfig = this }
            );
    }

    public void OnClickBottom_GrandPrixButton() =>
        new WebRequest2()
            .getRankStatus()
            .getMyRank()
            .getPvpInfo()
            .getMyPvpRanking()
            .LoadingRequest(_ =>
                OpenContentsPopup(
                    nameof(MainSceneContentsPopupGrandPrix),
                    new MainSceneContentsPopupGrandPrixParam { ParentSceneConfig = this }
                )
            );

    /// <summary>
    /// Updates the missions after the popup has closed, because the player may have received rewards there.
    /// </summary>
    IEnumerator<object?> CR_UpdateMissionsAfterPopup()
    {
        yield return AllPopupsClosed;
        view.UpdateQuest(Data);
    }

    void OpenScene(int scene) => m_Scene?.OpenScene(scene);

    void OpenContentsPopup(string popup, MainSceneContentsPopupParam param)
    {
        if (IsAlive)
            UI.QueuePopup(popup, param);
    }
}

using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Where its buttons lead.
partial class MainSceneConfig
{
    static IFront Front => WebRequest2.Front;

    public void OnClickTop_EventButton() =>
        ScenePopupTrack.Show(VL2WebViewPopupLauncher.TakeCached(VL2WebViewPopupLauncher.WebViewType.Event));

    public void OnClickTop_MarigoEventButton() =>
        PlayEventPopupOpenProcessor.Open(
            Data.Player.EventManager,
            0,
            () =>
            {
                if (Alive)
                    view.UpdatePlayEvent(Data);
            }
        );

    /// <summary>The gift's picture comes first; without it the popup does, too.</summary>
    public void OnClickTop_FirstPaymentReward()
    {
        if (Data.Player.EventManager.GetFirstPaymentEvent() is not { } gift)
            return;
        var locked = InputLock.Take(this);
        DownloadManager.Inst!.LoadTextureFromUrl(gift.BackgroundImageUrl ?? "", Open, _ => Open(null));

        void Open(Picture? picture)
        {
            locked.Dispose();
            if (Alive)
                Front.OpenPopup(
                    "FirstChargeEventPopup",
                    new FirstChargeEventPopupParam
                    {
                        BackgroundTexture = picture,
                        EventStatusChangeListener = () => view.UpdateFirstPayment(null),
                    }
                );
        }
    }

    public void OnClickTop_MissionButton()
    {
        Front.QueuePopup(
            "QuestPopup",
            new QuestPopupParam
            {
                PopupType = QuestType.DailyMission,
                Scene = m_Scene,
                PopupTrack = ScenePopupTrack,
            }
        );
        Run(CR_ShowMissionsLeft());
    }

    public void OnClickTop_LuckyBoxButton() => Go(GameDefine.ENUM_SCENE_LUCKYBOX);

    public void OnClickTop_SocialButton() => ScenePopupTrack.Show(FriendsPopup.Create(new()));

    public void OnClickTop_DailyAttend() => ShowAttendPopupProcessor.ShowAttendPopup(useScenePopupTrack: false);

    public void OnClickTop_CustomerCenter() =>
        NewWebViewPopup
            .Create(VL2Settings.CustomerServiceUrl, title: "HX_LOBBY_MENU_CUSTOMER_SERVICE".UiLocalize())
            .Open();

    public void OnClickCenter_CharacterSpeechButton() => view.UpdateCharacterSpeech(Data);

    public void OnClickCenter_CastingButton() => Go(GameDefine.ENUM_SCENE_STAR_CASTING);

    public void OnClickCenter_Menu() => view.ToggleCenterMenu();

    public void OnClickBottom_StoryButton() =>
        Show(nameof(MainSceneContentsPopupMainQuest), new MainSceneContentsPopupMainQuestParam());

    public void OnClickBottom_ShopButton() =>
        Show(nameof(MainSceneContentsPopupShop), new MainSceneContentsPopupShopParam { ParentSceneConfig = this });

    public void OnClickBottom_SoloButton() => Go(GameDefine.ENUM_SCENE_QUICK_PLAY);

    public void OnClickBottom_ManagementButton() => Go(GameDefine.ENUM_SCENE_STARROOM);

    public void OnClickBottom_CollectionButton() => Go(GameDefine.ENUM_SCENE_CHARACTER_COLLECTION);

    public void OnClickBottom_AdventureButton() =>
        new WebRequest2().getAdventureInfo().LoadingRequest(_ => Go(GameDefine.ENUM_SCENE_ADVENTURE_SELECT));

    public void OnClickBottom_SoloAdvButton()
    {
        if (mainQuestPlay)
            Open();
        else
            new WebRequest2().getQuickDungeonList().getTourInfo().LoadingRequest(_ => Open());

        void Open() =>
            Show(nameof(MainSceneContentsPopupSolo), new MainSceneContentsPopupSoloParam { ParentSceneConfig = this });
    }

    public void OnClickBottom_GrandPrixButton() =>
        new WebRequest2()
            .getRankStatus()
            .getMyRank()
            .getPvpInfo()
            .getMyPvpRanking()
            .LoadingRequest(_ =>
                Show(
                    nameof(MainSceneContentsPopupGrandPrix),
                    new MainSceneContentsPopupGrandPrixParam { ParentSceneConfig = this }
                )
            );

    /// <summary>She may have taken some of their rewards.</summary>
    IEnumerator<object?> CR_ShowMissionsLeft()
    {
        yield return Silence;
        view.UpdateQuest(Data);
    }

    void Go(int scene) => m_Scene?.OpenScene(scene);

    void Show(string popup, MainSceneContentsPopupParam param)
    {
        if (Alive)
            Front.QueuePopup(popup, param);
    }
}

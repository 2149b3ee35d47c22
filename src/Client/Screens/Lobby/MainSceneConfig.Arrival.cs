using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The messages and popups that appear after the player has entered the lobby.
partial class MainSceneConfig
{
    /// <summary>Highest player level at which the lobby offers to continue the story.</summary>
    const int MaxBeginnerLevel = 5;

    const double CheckIntervalSeconds = 10;

    Action? actionForFadeOutComplete;
    bool isFadeOutComplete;

    /// <summary>
    /// Whether to ask how well the player plays. Known before the request of this visit, so the question only appears
    /// at a later visit than the first messages.
    /// </summary>
    bool shouldAskForSkill;

    bool showTrainingCompleteToast;
    bool showTourCompleteToast;

    static bool IsFirstVisit => LobbyState.IsFirstTimeOpen;

    public override void OnFadeOutComplete()
    {
        isFadeOutComplete = true;
        if (!mainQuestPlay)
        {
            if (!nicknameEmpty)
            {
                if (shouldAskForSkill)
                    RhythmGamePlayExpPopup.TryOpenRhythmGamePlayExpPopup(ScenePopupTrack, static () => { });
                actionForFadeOutComplete?.Invoke();
                ShowWebViewEventPopup();
            }
            ShowMainQuestContinuePopup();
            Run(CR_ShowScheduleAndTourCompleteToast());
            ShowAndroidCalibrationNoticePopup();
        }
        Run(CR_ShowOutGameTutorial());
        Run(CR_ShowNewContentsPopup());
        LobbyState.IsFirstTimeOpen = false;
    }

    /// <summary>
    /// Shows something once the transition cover has disappeared. If the player is already leaving the lobby, it is not
    /// shown, because it would appear on the next screen.
    /// </summary>
    void ShowAfterFadeOut(Action show)
    {
        if (!isFadeOutComplete)
            actionForFadeOutComplete = show;
        else if (!InternalSceneTransition.IsFadeOut)
            show();
    }

    void RetryUnfinishedPurchase()
    {
        if (!IsFirstVisit)
            return;
        PurchaseProcess.RetryUnfinishedPurchase(
            Data.Tables.ShopManager,
            currentPackageId: -1,
            result =>
            {
                if (result == PurchaseProcess.Delivered)
                    WebRequest2.UI.QueueMessage("ALERT_PAYMENT_COMPLETE");
            }
        );
    }

    void ShowRefreshedAchievement()
    {
        if (IsFirstVisit)
            Run(CR_ShowRefreshedAchievement());
    }

    void CheckScheduleAndTourComplete()
    {
        showTrainingCompleteToast = Data.Player.CharacterManager.CheckTrainingComplete(showToast: false);
        showTourCompleteToast = Data.Player.TourManager.CheckTourComplete(showToast: false);
    }

    /// <summary>
    /// Checks regularly whether lessons or a tour have ended and whether a free casting has become available.
    /// </summary>
    IEnumerator<object?> CR_CheckCompletedActivities()
    {
        while (true)
        {
            yield return Wait.Seconds(CheckIntervalSeconds);
            yield return AllPopupsClosed;
            Data.Player.CharacterManager.CheckTrainingComplete(showToast: true);
            // Succeeds at each check until the player has brought the stars back, so there is no toast.
            Data.Player.TourManager.CheckTourComplete(showToast: false);
            Data.Player.GachaManager.UpdateTimer();
        }
    }

    void ShowWebViewEventPopup()
    {
        if (
            IsFirstVisit
            && ServiceInfo.Instance.GetABTestInfoValue("NO_USE_START_NOTICE", "") != "1"
            && view.HasEventPage
            && Data.Player.MenuContentsManager.GetMenuContentsState("WEBVIEW") == MenuState.ST_UNLOCK
        )
            OnClickTop_EventButton();
    }

    void ShowMainQuestContinuePopup()
    {
        if (Data.Player.User.Level > MaxBeginnerLevel)
            return;
        var nextQuest = Data
            .Player.MainQuestManager.GetMainQuestDataList()
            .FirstOrDefault(static quest => quest.UserMainQuest?.State == StageState.ST_UNLOCKED);
        if (nextQuest == null)
            return;
        ScenePopupTrack.Show(
            CharacterDialog.CreateTwoEx(
                "MAINQUEST_LOBBY_LV_UNDER_TEXT".UiLocalize(nextQuest.Name),
                "",
                "",
                enableCloseButton: false,
                answer =>
                {
                    if (answer == CharacterDialog.POPUP_RESULT.RESULT_RIGHT_OK)
                        ContinueStory(nextQuest.MainQuestBase.MainQuestID);
                }
            )
        );
    }

    /// <summary>Stops the routines of the lobby and opens the story once all popups have closed.</summary>
    void ContinueStory(int questId)
    {
        StopRoutines();
        this.RunDeferred(
            AllPopupsClosed,
            () =>
                m_Scene!.OpenScene(
                    GameDefine.ENUM_SCENE_STORY_PLAYER,
                    [new StoryPlayerSceneParam { MainQuestEpisodeId = questId }]
                )
        );
    }

    /// <summary>
    /// Offers to calibrate the timing. Each device shows this only once, whatever the player answers.
    /// </summary>
    void ShowAndroidCalibrationNoticePopup()
    {
        var state = GameStateManager.Instance.GetState<FirstTimeExecuteState>();
        // Despite its name, this is true once the notice has been shown.
        if (state.IsFirstTimeExecute)
            return;
        ScenePopupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "ANDROID_WAKELOCK_CALIBRATION",
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        Calibrate();
                }
            )
        );
        state.IsFirstTimeExecute = true;
        state.Save();
    }

    void Calibrate()
    {
        var settings = GameSettingManager.Instance.ExportSetting();
        ScenePopupTrack.ShowNext(
            CalibrationPopup.Create(
                settings,
                _ =>
                {
                    GameSettingManager.Instance.ImportSetting(settings);
                    GameSettingManager.Instance.Save();
                }
            )
        );
    }

    IEnumerator<object?> CR_ShowRefreshedAchievement()
    {
        yield return AllPopupsClosed;
        foreach (var achievement in Data.Player.QuestManager.GetRefreshedAchievementSuccessList())
        {
            Debug.LogFormat(
                "Refreshed achievement! : {0} - {1} : {2}",
                achievement.Id,
                achievement.Content,
                achievement.Goal.GoalCount
            );
            Toast.Instance.ShowBottomToast("ACHIVEMENT_TOAST_TITLE".UiLocalize(), achievement.Content);
        }
    }

    IEnumerator<object?> CR_ShowScheduleAndTourCompleteToast()
    {
        yield return AllPopupsClosed;
        if (showTrainingCompleteToast)
            Toast.Instance.ShowBottomToast(
                "STAFF_SCHEDULE_DONE_SUBTITLE".UiLocalize(),
                StringAccessor.Popup.GetPopupString("STAFF_ALERT_TOAST_COMPLETE_MSG").Text
            );
        if (showTourCompleteToast)
            Toast.Instance.ShowBottomToast(
                "STARTOUR_COMPLETE_TOAST_TITLE".UiLocalize(),
                "STARTOUR_COMPLETE_TOAST_MSG".UiLocalize()
            );
    }

    IEnumerator<object?> CR_ShowOutGameTutorial()
    {
        yield return AllPopupsClosed;
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>
    /// Shows what is new in this version. Each message appears at every visit until the player has closed it.
    /// </summary>
    IEnumerator<object?> CR_ShowNewContentsPopup()
    {
        yield return Wait.Until(static () => !ScenarioPlayer.IsValid);
        var state = GameStateManager.Instance.GetState<NewContentsState>();
        foreach (var message in Data.Tables.StringManager.GetNewContentsStringList(VL2Settings.BundleVersion))
            if (!state.GetId(message.Id))
                ScenePopupTrack.Show(
                    NewCommonPopup.CreateOneEx(
                        message.Title,
                        message.Text,
                        message.Button,
                        enableCloseButton: false,
                        _ => state.SetId(message.Id)
                    )
                );
    }

    /// <summary>Waits until no popup is open or about to open.</summary>
    object AllPopupsClosed => Wait.Until(() => !ScenePopupTrack.Running);
}

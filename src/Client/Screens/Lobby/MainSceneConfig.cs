using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The lobby, from which the player reaches all features. While a story is running, it is only its background.
/// </summary>
public sealed partial class MainSceneConfig : SceneVL2Config
{
    /// <summary>The player whose changes the lobby displays, until it stops.</summary>
    VL2UserManager? observedPlayer;
    bool nicknameEmpty;
    bool mainQuestPlay;

    MainSceneInitData Data => (MainSceneInitData)SceneVL2!.InitData!;

    static MainSceneState LobbyState => GameStateManager.Instance.GetState<MainSceneState>();

    public void RepositionLeftPanel() => view.RepositionLeftPanel();

    public override void OnStart()
    {
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_MainMenu, VL2MusicChannelType.OutgameBgm1);
        SceneStack.Instance.Clear();
        base.OnStart();
        OnPressedBackButtonEvent += HandleBackKey;

        observedPlayer = Data.Player;
        observedPlayer.User.RegisterSubscriber(OnRepresentativeCharacter, "RepresentativeCharacter");
        view.UpdateUI(Data);
        view.UpdatePlayEvent(Data);
        view.UpdateFirstPayment(reward: null);
        view.InitCenterMenu();
        nicknameEmpty = observedPlayer.User.IsNickNameEmpty;
        mainQuestPlay = ScenarioPlayer.Inst is { MainQuestData: not null };
        if (mainQuestPlay)
            banners.Object.Active = false;
        else
        {
            SetUnlockContents();
            RetryUnfinishedPurchase();
            if (!nicknameEmpty)
                ShowRefreshedAchievement();
            shouldAskForSkill = !nicknameEmpty && RhythmGamePlayExpPopup.ShouldAsk;
            CheckScheduleAndTourComplete();
            Run(CR_CheckCompletedActivities());
        }
        observedPlayer.QuestManager.OnQuestProgressListener += OnQuestProgressListener;
    }

    /// <summary>
    /// Starts the requests of the lobby without waiting for the replies, so that the transition cover disappears early.
    /// </summary>
    public override IEnumerator<object?> OnStart_Async()
    {
        if (!nicknameEmpty && !mainQuestPlay)
        {
            Run(CR_RequestCommonInfo());
            Run(CR_UpdateDailyMissions());
        }
        yield return null;
    }

    /// <summary>
    /// Resets everything that <see cref="OnStart"/> sets, because the same lobby may start again: the player may close
    /// a message here that leads to the lobby.
    /// </summary>
    public override void OnStop()
    {
        StopRoutines();
        isFadeOutComplete = false;
        actionForFadeOutComplete = null;
        OnPressedBackButtonEvent -= HandleBackKey;
        observedPlayer?.User.RemoveSubscriber(OnRepresentativeCharacter);
        observedPlayer?.QuestManager.OnQuestProgressListener -= OnQuestProgressListener;
        base.OnStop();
    }

    static void OnQuestProgressListener(IReadOnlyList<QuestBase> missions)
    {
        foreach (var mission in missions)
            Debug.LogFormat("OnQuestCompleteListener : {0} [{1}] Progress...", mission.QuestType, mission.Id);
    }

    void OnRepresentativeCharacter(string key, int oldValue, int newValue) => view.UpdateRepresentativeChatacter(Data);

    /// <summary>
    /// Handles the back key, which closes the menu. It never leaves the lobby, because there is no previous scene.
    /// </summary>
    bool HandleBackKey()
    {
        if (view.CenterMenu.IsOpen)
            view.ToggleCenterMenu();
        return true;
    }
}

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The lobby, from which all parts of the game can be reached. While a story runs, it is only a stage for it.
/// </summary>
public sealed partial class MainSceneConfig : SceneVL2Config
{
    VL2UserManager? player;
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

        player = Data.Player;
        player.User.RegisterSubscriber(OnRepresentativeCharacter, "RepresentativeCharacter");
        view.UpdateUI(Data);
        view.UpdatePlayEvent(Data);
        view.UpdateFirstPayment(null);
        view.InitCenterMenu();
        nicknameEmpty = player.User.IsNickNameEmpty;
        mainQuestPlay = ScenarioPlayer.Inst is { MainQuestData: not null };
        if (mainQuestPlay)
            banners.Object.Active = false;
        else
        {
            SetUnlockContents();
            RetryUnfinishedPurchase();
            if (!nicknameEmpty)
                ShowRefreshedAchievement();
            CheckScheduleAndTourComplete();
            Run(CR_CheckCompletedActivities());
        }
        player.QuestManager.OnQuestProgressListener += OnQuestProgressListener;
    }

    /// <summary>Nobody waits for the news: they come while the cover goes.</summary>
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
    /// It may start again as it stands: a message of another screen, read here, leads to the lobby, too.
    /// </summary>
    public override void OnStop()
    {
        StopRoutines();
        (isFadeOutComplete, actionForFadeOutComplete) = (false, null);
        OnPressedBackButtonEvent -= HandleBackKey;
        player?.User.RemoveSubscriber(OnRepresentativeCharacter);
        player?.QuestManager.OnQuestProgressListener -= OnQuestProgressListener;
        base.OnStop();
    }

    static void OnQuestProgressListener(IReadOnlyList<QuestBase> missions)
    {
        foreach (var mission in missions)
            Debug.LogFormat("OnQuestCompleteListener : {0} [{1}] Progress...", mission.QuestType, mission.Id);
    }

    void OnRepresentativeCharacter(string key, int oldValue, int newValue) => view.UpdateRepresentativeChatacter(Data);

    /// <summary>There is nothing before the lobby to go back to.</summary>
    bool HandleBackKey()
    {
        if (view.CenterMenu.IsOpen)
            view.ToggleCenterMenu();
        return true;
    }
}

using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the pages of a play's results one after another.</summary>
public sealed partial class StageClearSceneConfig : SceneVL2BindConfig
{
    /// <summary>
    /// Index of the last page that has been started. It never decreases, because both arrows of a page end the page.
    /// </summary>
    int currentPageIndex;

    StageClearScenePageBase? currentPage;

    public enum StageClearPageType
    {
        ResultStatusPage,
        UserStatusPage,
        RankStatusPage,
        PVPResultStatusPage,
        PVPStatusPage,
        AdventureResultPage,
        MAX,
    }

    public StageClearSceneInitData InitData => (StageClearSceneInitData)SceneVL2!.InitData!;

    public override void OnAwake()
    {
        base.OnAwake();
        BindChildren();
    }

    public override void OnStart()
    {
        base.OnStart();
        VL2AudioPlayer.PlayBGM(
            InitData.Play.Win ? eSoundList.BGM_Result_Win : eSoundList.BGM_Result_Lose,
            VL2MusicChannelType.OutgameBgm1
        );
        hero.Show(InitData);
        Run(OpenFirstPage());
        RequestUpdates();
    }

    public override void OnStop()
    {
        Clock.Scale = 1; // The player may have fast-forwarded a page.
        if (!ScenarioPlayer.IsValid)
            VL2AudioPlayer.StopBGM();
        base.OnStop();
    }

    /// <summary>Closes the open popup. The player can't return to the play.</summary>
    public override bool OnPressedBackButton()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn_Back);
        if (ScenePopupTrack.Running)
            ScenePopupTrack.OnBack();
        return true;
    }

    /// <summary>Returns the init data for a type of page, or null if there is no such page.</summary>
    public PageInitData? MakePageInitData(StageClearPageType pageType) =>
        pageType switch
        {
            StageClearPageType.ResultStatusPage or StageClearPageType.PVPResultStatusPage =>
                new ResultStatusPageInitData(this),
            StageClearPageType.UserStatusPage => new UserStatusPageInitData(this),
            StageClearPageType.RankStatusPage
            or StageClearPageType.PVPStatusPage
            or StageClearPageType.AdventureResultPage => new(this),
            _ => null,
        };

    /// <summary>Turns to the current page. Its animation starts once the page is in the center.</summary>
    public void CenterOnCurrentPage()
    {
        if (currentPage != null)
            TurnTo(currentPage);
    }

    /// <summary>Returns whether a page is in the center or on its way there.</summary>
    public bool IsShown(StageClearScenePageBase page) => page == shownPage;

    /// <summary>Turns to the first page of a type.</summary>
    public void ShowPage(StageClearPageType pageType)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        if (Array.Find(pages, page => page.CurrentPage == pageType) is { } page)
            TurnTo(page);
    }

    /// <summary>Leaves the pages. Called by the button on the last page.</summary>
    public void OnClickOKButton()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        OpenManagerPage();
    }

    /// <summary>Leaves the pages once all popups are closed.</summary>
    public void OpenManagerPage_WaitUntilNoPopup() => Run(LeavePages(queuePopups: static () => { }));

    IEnumerator<object?> OpenFirstPage()
    {
        InitData.Player.RankPlayManager.UpdateRankRemainTimer();
        SetAutoLoopGuide();
        foreach (var page in pages)
        {
            if (MakePageInitData(page.CurrentPage) is { } data)
                page.Initialize(data);
            yield return null;
        }
        managerPagePopup?.Initialize(this);
        while (InternalSceneTransition.IsFadeOut || isLoopPopupOpen)
            yield return null; // The animation of the first page would not be visible yet.
        if (pages is [var first, ..])
            SetCurrentPage(first);
        CenterOnCurrentPage();
    }

    /// <summary>Called when a page has reached the center.</summary>
    void OnPageCentered()
    {
        Debug.Log($"centerOnChild.onFinished : {currentPage?.CurrentPage}");
        currentPage?.OnSequenceStart(SequenceEndEvent);
    }

    /// <summary>
    /// Called when a page has ended. Starts the next one, or leaves the pages if there is nothing more to show.
    /// </summary>
    void SequenceEndEvent()
    {
        if (currentPageIndex == 0 && EndsAfterFirstPage)
        {
            Run(LeavePages(ShowUnlockPopups));
            return;
        }
        currentPageIndex++;
        if (currentPageIndex < pages.Length)
            SetCurrentPage(pages[currentPageIndex]);
        else if (InitData.StageKey.StageMode == StageModeType.MainQuest)
            OpenManagerPage();
    }

    void SetCurrentPage(StageClearScenePageBase page)
    {
        currentPage = page;
        page.Object.Active = true;
    }

    /// <summary>
    /// Whether the first page is also the last one, because the second one would have nothing to show.
    /// </summary>
    bool EndsAfterFirstPage
    {
        get
        {
            var play = InitData.Play;
            bool hasGainedExp = play.ChangedUserExp is { DeltaExp: not 0 };
            bool hasRewards = play.RewardList is { Count: > 0 };
            bool isRehearsal = InitData.StageKey.StageSubMode == StageSubModeType.GhostPvp_Rehearsal;
            return InitData.StageKey.StageMode switch
            {
                StageModeType.GhostPvp => isRehearsal || (!play.Win && !hasGainedExp),
                StageModeType.MainQuest => !hasGainedExp || !hasRewards,
                _ => false,
            };
        }
    }

    void ShowUnlockPopups()
    {
        ShowMenuContentsUnlockPopup();
        ShowRankUpPopup();
        ShowSongUnlockPopup();
        ShowStoryEpisodeUnlockPopup();
    }

    IEnumerator<object?> LeavePages(Action queuePopups)
    {
        queuePopups();
        yield return Wait.While(() => ScenePopupTrack.Running);
        OpenManagerPage();
    }

    /// <summary>Requests the number of mails and, if events count the play, the player's progress in them.</summary>
    void RequestUpdates()
    {
        var request = new WebRequest2().getMailCount();
        if (InitData.Play.PlayEventResultProc is not { } eventResults)
        {
            request.SendInBackground();
            return;
        }
        var eventManager = InitData.Player.EventManager;
        request
            .getPlayEventRecord(0, eventManager.OpenPlayEventType())
            .Request(_ => eventManager.SetStatusPlayEventAfterValues(eventResults));
    }
}

using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Leads through the pages of a result.</summary>
public sealed partial class StageClearSceneConfig : SceneVL2BindConfig
{
    int currentPageIndex; // only grows: both arrows of a page end it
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
        Clock.Scale = 1; // a page may have been hurried
        if (!ScenarioPlayer.IsValid)
            VL2AudioPlayer.StopBGM();
        base.OnStop();
    }

    /// <summary>There is no way back into a play.</summary>
    public override bool OnPressedBackButton()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn_Back);
        if (ScenePopupTrack.Running)
            ScenePopupTrack.OnBack();
        return true;
    }

    /// <summary>What a page of this kind is told; null for one that doesn't exist.</summary>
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

    /// <summary>Turns to the page whose turn it is; its own show begins when it stands in the middle.</summary>
    public void CenterOnCurrentPage()
    {
        if (currentPage != null)
            TurnTo(currentPage);
    }

    /// <summary>Turns to the first page of a kind.</summary>
    public void ShowPage(StageClearPageType pageType)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        if (Array.Find(pages, page => page.CurrentPage == pageType) is { } page)
            TurnTo(page);
    }

    /// <summary>The button of a last page.</summary>
    public void OnClickOKButton()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        OpenManagerPage();
    }

    /// <summary>Leaves the pages once every popup was seen.</summary>
    public void OpenManagerPage_WaitUntilNoPopup() => Run(LeavePages(static () => { }));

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
        while (InternalSceneTransition.IsFadeOut)
            yield return null; // nobody would see the show
        if (pages is [var first, ..])
            SetCurrentPage(first);
        CenterOnCurrentPage();
    }

    /// <summary>A page stands in the middle.</summary>
    void OnPageCentered()
    {
        Debug.Log($"centerOnChild.onFinished : {currentPage?.CurrentPage}");
        currentPage?.OnSequenceStart(SequenceEndEvent);
    }

    /// <summary>A page is over.</summary>
    void SequenceEndEvent()
    {
        if (currentPageIndex == 0 && EndsAfterFirstPage)
        {
            Run(LeavePages(ShowUnlockPopups));
            return;
        }
        if (++currentPageIndex < pages.Length)
            SetCurrentPage(pages[currentPageIndex]);
        else if (InitData.StageKey.StageMode == StageModeType.MainQuest)
            OpenManagerPage();
    }

    void SetCurrentPage(StageClearScenePageBase page)
    {
        currentPage = page;
        page.Object.Active = true;
    }

    /// <summary>The account has learned nothing that a second page could show.</summary>
    bool EndsAfterFirstPage =>
        (InitData.StageKey.StageMode, LearnsNothing: InitData.Play.ChangedUserExp is not { DeltaExp: not 0 }) switch
        {
            (StageModeType.GhostPvp, var isRehearsal) => InitData.StageKey.StageSubMode
                == StageSubModeType.GhostPvp_Rehearsal
                || !InitData.Play.Win && isRehearsal,
            (StageModeType.MainQuest, var learnsNothing) => learnsNothing
                || InitData.Play.RewardList is not { Count: > 0 },
            _ => false,
        };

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

    /// <summary>Letters may have come meanwhile, and an event may count the play.</summary>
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

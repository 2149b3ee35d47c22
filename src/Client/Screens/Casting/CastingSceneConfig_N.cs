using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Leads through the pages of the castings, casts for them, and shows who has come.</summary>
public sealed partial class CastingSceneConfig_N : SceneVL2BindConfig
{
    const int StarTab = 0;
    const int ScoutTab = 1;
    const int StaffTab = 2;

    GetPickupGachaListResponse? featuredStars; // until it has ended and the player knows it
    int shownTab = StarTab;

    public CastingSceneInitData? initData => SceneVL2?.InitData as CastingSceneInitData;

    /// <summary>A question, a result, or a casting whose result isn't here yet.</summary>
    public bool IsProcessingStarCasting => isCasting || ScenePopupTrack.Running || resultView.IsShowing;

    public override void OnAwake()
    {
        base.OnAwake();
        BindChildren();
    }

    public override void OnStart()
    {
        base.OnStart();
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Management, VL2MusicChannelType.OutgameBgm1);
        NewMaker.menuContents.SetIsNew("STAR_CASTING", false);
        OnPressedBackButtonEvent += GoBack;
    }

    /// <summary>Who is featured may have changed since the lobby heard of it, if it has asked at all.</summary>
    public override IEnumerator<object?> OnStart_Async()
    {
        bool isAnswered = false;
        new WebRequest2()
            .getPickupGachaList()
            .getGachaProbUpEvent()
            .Request(_ => isAnswered = true, () => isAnswered = true);
        yield return Wait.Until(() => isAnswered);
        ShowPages();
    }

    void ShowPages()
    {
        if (initData!.UserGachaMapper.GetPickupGachaData() is { IsOpen: true } featured)
            featuredStars = featured;
        foreach (var page in pages)
            page.Initialize();
        tabs.Changed.Add(() => SetTab(tabs.SelectedIndex));
        tabs[StarTab].Object.GetOrAdd<Trigger>().Clicked.AddFirst(ReturnToOverview);
        int firstTab = initData.InitialCastingPageType switch
        {
            CastingPageBase.PageType.Scout => ScoutTab,
            CastingPageBase.PageType.Staff => StaffTab,
            _ => StarTab,
        };
        if (firstTab == tabs.SelectedIndex)
            SetTab(firstTab);
        else
            tabs.SelectedIndex = firstTab;
    }

    public override void OnUpdate()
    {
        if (
            featuredStars is not { IsOpen: false }
            || Object.FindInChildren<StarCastingPickUpPage>() == null
            || IsProcessingStarCasting
            || ScenarioPlayer.Inst != null
        )
            return;
        featuredStars = null;
        WebRequest2.UI.ShowMessage(
            "PICKUP_GACHA_EXPIRED_NOTICE",
            static () =>
            {
                SceneStack.Instance.Clear();
                WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_MAIN);
            }
        );
    }

    public override void OnClose()
    {
        OnPressedBackButtonEvent -= GoBack;
        if (initData != null)
            MarkSeen(shownTab);
        base.OnClose();
    }

    /// <summary>All pages are drawn anew, after what the server has told.</summary>
    public void RefreshPage()
    {
        foreach (var page in pages)
            page.Refresh();
    }

    /// <summary>What shows on the tab that is left counts as seen.</summary>
    void SetTab(int tab)
    {
        if (tab != shownTab)
            MarkSeen(shownTab);
        shownTab = tab;
        foreach (var (index, page) in pages.Index())
            if (index == tab)
                page.Show();
            else
                page.Hide();
        pages[tab].Refresh();
    }

    /// <summary>A touch on the tab that shows already.</summary>
    void ReturnToOverview()
    {
        if (tabs.SelectedIndex == StarTab)
            pages[StarTab].OnBack();
    }

    bool GoBack() => resultView.OnBack() || pages.Any(static page => page.IsActivated && page.OnBack());

    void MarkSeen(int tab)
    {
        var castings = initData!.UserGachaMapper;
        switch (tab)
        {
            case ScoutTab:
                castings.ApplyScoutCountHolder();
                castings.EvaluateScoutTicker();
                break;
            case StaffTab:
                castings.ApplyStaffGachaCountHolder();
                castings.EvaluateStaffGachaTicker();
                break;
            default:
                castings.ApplyCastingCountHolder();
                castings.EvaluateCastingTicker();
                break;
        }
        TickerManager.Instance.FindNode(badges[tab]).UpdateNodeTicker();
    }
}

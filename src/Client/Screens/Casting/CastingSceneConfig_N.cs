using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Controls the casting scene: switches between its pages, requests castings, and shows the stars and teachers that
/// they bring.
/// </summary>
public sealed partial class CastingSceneConfig_N : SceneVL2BindConfig
{
    const int StarTab = 0;
    const int ScoutTab = 1;
    const int StaffTab = 2;

    /// <summary>
    /// The featured stars that were available when the scene started. Null if there were none, or once the player has
    /// been told that their casting has ended.
    /// </summary>
    GetPickupGachaListResponse? featuredStars;
    int shownTab = StarTab;

    public CastingSceneInitData? initData => SceneVL2?.InitData as CastingSceneInitData;

    /// <summary>Whether a casting is waiting for the server, or a popup or a result is open.</summary>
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

    /// <summary>
    /// Loads the featured stars and the events with better chances before showing the pages. Those that the lobby has
    /// loaded may be outdated or missing.
    /// </summary>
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

    /// <summary>
    /// Tells the player when the casting of the featured stars has ended, and returns to the lobby. Waits until its
    /// page is open and nothing else needs the player's attention.
    /// </summary>
    public override void OnUpdate()
    {
        if (featuredStars is not { IsOpen: false })
            return;
        bool isPageOpen = Object.FindInChildren<StarCastingPickUpPage>() != null;
        if (!isPageOpen || IsProcessingStarCasting || ScenarioPlayer.Inst != null)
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

    /// <summary>Updates all pages after a reply of the server.</summary>
    public void RefreshPage()
    {
        foreach (var page in pages)
            page.Refresh();
    }

    /// <summary>
    /// Shows the page of a tab. All castings on the previous tab are marked as seen, which clears the badge of that
    /// tab.
    /// </summary>
    void SetTab(int tab)
    {
        if (tab != shownTab)
            MarkSeen(shownTab);
        shownTab = tab;
        foreach (var (index, page) in pages.Index())
        {
            if (index == tab)
                page.Show();
            else
                page.Hide();
        }
        pages[tab].Refresh();
    }

    /// <summary>Called when the tab of the stars is clicked. If it is selected already, its overview opens.</summary>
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

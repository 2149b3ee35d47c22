using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Screen of ghost PVP, with pages for the opponents, the attacks on the player and the ranking.</summary>
public sealed partial class GhostPVPSceneConfig : SceneVL2BindConfig
{
    readonly ContestTimeout timeout;

    /// <summary>Whether ghost PVP has closed. It does so every Sunday, even while the screen is open.</summary>
    public bool IsOver => timeout.IsOver;
    public VL2UserManager Player => SceneVL2!.InitData!.Player;
    public IUserGhostPVPMapper Duels => Player.GhostPVPManager;

    public override void OnStart()
    {
        base.OnStart();
        OnPressedBackButtonEvent += ReturnToFirstPage;
        Duels.OnChangeGhostPvpRankingInfoEvent += OnChangeGhostPvpRankInfo;
        RemoveRehearsalFromHistory();
        Duels.SetRemainTimeOverListener(OnTodayGhostPVPTimeOver);
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Pvp, VL2MusicChannelType.OutgameBgm1);

        foreach (var page in pages)
            page.Hide();
        BindChildren();
        int lastIndex = GameStateManager.Instance.GetState<GhostPVPSceneState>().LastTabIndex;
        tabs.SelectedIndex = lastIndex > 0 && lastIndex < pages.Length ? lastIndex : 0;
        ShowPage();
        tabs.Changed.Add(ShowPage);
        view.ApplyUserInfo(Player);
        if (IsOver)
            return;
        foreach (var page in pages)
            page.Load();
    }

    public override void OnStop()
    {
        base.OnStop();
        OnPressedBackButtonEvent -= ReturnToFirstPage;
        Duels.OnChangeGhostPvpRankingInfoEvent -= OnChangeGhostPvpRankInfo;
        Duels.RemoveRemainTimeOverListener(OnTodayGhostPVPTimeOver);
        GameStateManager.Instance.GetState<GhostPVPSceneState>().LastTabIndex = tabs.SelectedIndex;
    }

    /// <summary>
    /// Opens a popup unless the screen or ghost PVP is closed, because replies of the server may arrive late.
    /// </summary>
    public void ShowPopup(Func<Popup> create)
    {
        if (IsAlive && !IsOver)
            ScenePopupTrack.Show(create());
    }

    public void ShowPopup<T>(PopupParam? param = null)
        where T : DataPopup => ShowPopup(() => DataPopup.CreatePopup<T>(param));

    void ShowPage()
    {
        for (int i = 0; i < pages.Length; i++)
        {
            if (i == tabs.SelectedIndex)
                pages[i].Show();
            else
                pages[i].Hide();
        }
    }

    /// <summary>Returns to the page with the opponents if another one is open. Otherwise, the screen closes.</summary>
    bool ReturnToFirstPage()
    {
        if (tabs.SelectedIndex == 0)
            return false;
        tabs.SelectedIndex = 0;
        return true;
    }

    /// <summary>
    /// Removes the rehearsal from the history if the player came from the lobby through it. The back button then leads
    /// to the lobby.
    /// </summary>
    static void RemoveRehearsalFromHistory()
    {
        var history = SceneStack.Instance;
        bool cameThroughRehearsal =
            GameStateManager.Instance.GetState<RehearsalFromMainLobbyState>().FromMainLobby
            && history.Previous?.SceneId == GameDefine.ENUM_SCENE_PVP_REHEARSAL;
        if (cameThroughRehearsal)
        {
            history.Pop(out var current);
            history.Pop();
            history.Push(current!);
        }
        GameStateManager.Instance.Bubble(new RehearsalFromMainLobbyState());
    }

    void OnChangeGhostPvpRankInfo(IPvpMyRankingInfo? ranking) => view.ApplyUserInfo(Player);

    void OnTodayGhostPVPTimeOver() => timeout.Notify("GRANPRIX_GHOSTPVP_END");
}

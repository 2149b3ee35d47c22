using Orrik.Foundation;

namespace Velmora;

/// <summary>The player's week of duels: whom she can challenge, who attacked her, and where she stands.</summary>
public sealed partial class GhostPVPSceneConfig : SceneVL2BindConfig
{
    readonly ContestEnd end;

    /// <summary>The duels close on Sunday, wherever the player is in them.</summary>
    public bool IsOver => end.IsOver;
    public VL2UserManager Player => SceneVL2!.InitData!.Player;
    public IUserGhostPVPMapper Duels => Player.GhostPVPManager;

    public override void OnStart()
    {
        base.OnStart();
        OnPressedBackButtonEvent += BackToRivals;
        Duels.OnChangeGhostPvpRankingInfoEvent += OnChangeGhostPvpRankInfo;
        ForgetRehearsal();
        Duels.SetRemainTimeOverListener(OnTodayGhostPVPTimeOver);
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Pvp, VL2MusicChannelType.OutgameBgm1);

        foreach (var page in pages)
            page.Hide();
        BindChildren();
        int last = GameStateManager.Instance.GetState<GhostPVPSceneState>().LastTabIndex;
        tabs.Chosen = last > 0 && last < pages.Length ? last : 0;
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
        OnPressedBackButtonEvent -= BackToRivals;
        Duels.OnChangeGhostPvpRankingInfoEvent -= OnChangeGhostPvpRankInfo;
        Duels.RemoveRemainTimeOverListener(OnTodayGhostPVPTimeOver);
        GameStateManager.Instance.GetState<GhostPVPSceneState>().LastTabIndex = tabs.Chosen;
    }

    /// <summary>Opens a popup, unless the duels are over: an answer may come late.</summary>
    public void Show(Func<Popup> create)
    {
        if (Alive && !IsOver)
            ScenePopupTrack.Show(create());
    }

    public void Show<T>(PopupParam? param = null)
        where T : DataPopup => Show(() => DataPopup.CreatePopup<T>(param));

    void ShowPage()
    {
        for (int i = 0; i < pages.Length; i++)
            if (i == tabs.Chosen)
                pages[i].Show();
            else
                pages[i].Hide();
    }

    /// <summary>From the other pages the back key leads to the rivals first.</summary>
    bool BackToRivals()
    {
        if (tabs.Chosen == 0)
            return false;
        tabs.Chosen = 0;
        return true;
    }

    /// <summary>Who came here through the rehearsal goes back to the lobby.</summary>
    static void ForgetRehearsal()
    {
        var way = SceneStack.Instance;
        if (
            GameStateManager.Instance.GetState<RehearsalFromMainLobbyState>().FromMainLobby
            && way.Previous?.SceneId == GameDefine.ENUM_SCENE_PVP_REHEARSAL
            && way.Pop(out var own)
        )
        {
            way.Pop();
            way.Push(own!);
        }
        GameStateManager.Instance.Bubble(new RehearsalFromMainLobbyState());
    }

    void OnChangeGhostPvpRankInfo(IPvpMyRankingInfo? ranking) => view.ApplyUserInfo(Player);

    void OnTodayGhostPVPTimeOver() => end.Tell("GRANPRIX_GHOSTPVP_END");
}

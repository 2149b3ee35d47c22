using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>The player waits for a rival.</summary>
[Scene(GameDefine.ENUM_SCENE_LIVE_PVP), LoadingBlockDefinition(typeof(ContestSceneLoadingBlock))]
public sealed class LivePVPScene : SceneVL2<LivePVPSceneConfig>;

/// <summary>Waits in the lobby of the live duels, and enters the room of a match.</summary>
public sealed class LivePVPSceneConfig : LiveDuelConfig
{
    /// <summary>The room asks for a code, and takes any but 0: who knows its key was matched.</summary>
    const ulong RoomCode = 1;
    const float IndicatorDelaySeconds = 1;

    IDisposable? loadingIndicator;

    static NetworkManager Network => NetworkManager.Instance;

    public override void OnStart()
    {
        base.OnStart();
        StatusLabel.Text = "LIVEPVP_WAITING".UiLocalize();
        new WebRequest2()
            .getCharacterDeckInfo("tour", 1)
            .Request(_ =>
            {
                if (IsAlive)
                    ShowLeader();
            });
        if (Network.LobbySession is not { } lobby)
        {
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("SVC_NOT_OPEN_PVP", _ => m_Scene?.BackScene()));
            return;
        }
        lobby.OnMatchCompleteCallback = GoToPVP;
        if (!lobby.MatchReady())
            RequireConnection(lobby);
    }

    public override void OnClose()
    {
        base.OnClose();
        Network.LobbySession?.OnMatchCompleteCallback = null;
        Network.LobbySession?.Leave();
    }

    /// <summary>Into the room that both got.</summary>
    public void GoToPVP(Lobby.SC.MatchComplete match)
    {
        if (!IsAlive || Network.PVPSession is not { } session)
            return;
        session.Leave(); // the room of the duel before
        session.OnMakeAuthPacket = () =>
            new PVP.CS.RegisterSession
            {
                Guid = (uint)ClientAuthInfo.Instance.Guid,
                AuthCode = session.AuthToken,
                RoomKey = match.RoomKey,
            };
        session.AuthResultPacketType = typeof(PVP.SC.WelcomeSession);
        session.OnRequireExternalAuth = () =>
        {
            Debug.Log("PVP Auth Success");
            session.OnAuthComplete(RoomCode);
        };
        session.OnRegisteredCallback = () =>
        {
            loadingIndicator?.Dispose();
            session.OnDisconnectedCallback = null; // the room looks for itself
            if (IsAlive)
                m_Scene!.OpenScene(GameDefine.ENUM_SCENE_LIVE_PVP_ROOM);
            else
                session.Leave(); // she went back meanwhile
        };
        session.OnDisconnectedCallback = () =>
        {
            loadingIndicator?.Dispose();
            ShowConnectionLost();
        };
        loadingIndicator = LoadingIndicator.Show(this, IndicatorDelaySeconds);
        session.TurnOn();
    }
}

using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Screen in which the player waits for the opponent of a live duel.</summary>
[Scene(GameDefine.ENUM_SCENE_LIVE_PVP), LoadingBlockDefinition(typeof(ContestSceneLoadingBlock))]
public sealed class LivePVPScene : SceneVL2<LivePVPSceneConfig>;

/// <summary>Waits for a match, and then connects to its room.</summary>
public sealed class LivePVPSceneConfig : LiveDuelConfig
{
    /// <summary>
    /// Code for the connection to the room. The server accepts any code except 0, because the key of the room proves
    /// that the player was matched.
    /// </summary>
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

    /// <summary>Connects to the room of a match, and opens its screen.</summary>
    public void GoToPVP(Lobby.SC.MatchComplete match)
    {
        if (!IsAlive || Network.PVPSession is not { } session)
            return;
        session.Leave(); // Closes the connection to the room of the previous duel.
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
            session.OnDisconnectedCallback = null; // The screen of the room sets its own callback.
            if (IsAlive)
                m_Scene!.OpenScene(GameDefine.ENUM_SCENE_LIVE_PVP_ROOM);
            else
                session.Leave(); // The player has left the screen in the meantime.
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

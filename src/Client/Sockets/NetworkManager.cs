using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// Manages the connections to the chat server and the servers for live duels. The port of each server has a fixed
/// offset from that of the login server.
/// </summary>
public sealed class NetworkManager : Singleton<NetworkManager>
{
    // Offsets from the port of the login server.
    const int FrontendPortOffset = 10;
    const int LobbyPortOffset = 20;
    const int PVPPortOffset = 30;

    IUserStatusMapper? user;
    VLUChatManager? chat;

    public LoginServerSession? LoginSession { get; private set; }
    public FrontendServerSession? FrontendSession { get; private set; }
    public LobbyServerSession? LobbySession { get; private set; }
    public PVPServerSession? PVPSession { get; private set; }

    /// <summary>
    /// The session with a text-based chat server, if one is used. It pauses and ends together with the others.
    /// </summary>
    public EchoServerSession? EchoSession { get; set; }

    /// <summary>Raised when the server announces maintenance.</summary>
    public event Action<Frontend.SC.InspectNotice>? MaintenanceAnnounced;

    /// <summary>
    /// All sessions. The login session comes last, because the other sessions may be waiting for its reply and have to
    /// end before it.
    /// </summary>
    IEnumerable<TcpSession> Sessions =>
        new TcpSession?[] { FrontendSession, LobbySession, PVPSession, EchoSession, LoginSession }.OfType<TcpSession>();

    /// <summary>Sets the player whose name others see and the chat that receives the messages.</summary>
    public void SetDataMappers(IUserStatusMapper? user, VLUChatManager? chat)
    {
        this.user = user;
        this.chat = chat;
    }

    /// <summary>
    /// Connects to the chat server. Also creates the sessions for live duels, which connect when they are needed.
    /// </summary>
    public void TurnOn()
    {
        TurnOff();
        if (user == null || chat == null)
            return;
        string host = ServiceInfo.Instance.ChatServerIp;
        ushort port = (ushort)ServiceInfo.Instance.ChatServerPort;
        LoginSession = new(host, port);
        FrontendSession = new(host, port, chat) { RetryConnect = true };
        LobbySession = new(host, port, FrontendSession);
        PVPSession = new(host, port);
        UpdateAddresses();
        SetupFrontend(FrontendSession, LoginSession, user, chat);
        SetupLobby(LobbySession, FrontendSession);
        FrontendSession.TurnOn();
    }

    /// <summary>Closes all connections.</summary>
    public void TurnOff()
    {
        foreach (var session in Sessions)
            session.TurnOff();
    }

    /// <summary>Stops heartbeats and reconnection attempts of all sessions until <see cref="Resume"/>.</summary>
    public void Pause()
    {
        foreach (var session in Sessions)
            session.Pause();
    }

    public void Resume()
    {
        foreach (var session in Sessions)
            session.Unpause();
    }

    /// <summary>Updates the addresses of all servers. The ports may have changed if the server was restarted.</summary>
    void UpdateAddresses()
    {
        string host = ServiceInfo.Instance.ChatServerIp;
        int port = ServiceInfo.Instance.ChatServerPort;
        Debug.Log($"Network: {host}:{port}");
        SetPort(LoginSession, port);
        SetPort(FrontendSession, port + FrontendPortOffset);
        SetPort(LobbySession, port + LobbyPortOffset);
        SetPort(PVPSession, port + PVPPortOffset);

        void SetPort(TcpSession? session, int sessionPort) => session?.Server = (host, (ushort)sessionPort);
    }

    /// <summary>Makes the session of the chat server request its codes from the login server.</summary>
    void SetupFrontend(
        FrontendServerSession session,
        LoginServerSession login,
        IUserStatusMapper userStatus,
        IUserChatMapper userChat
    )
    {
        session.MaintenanceAnnounced += notice => MaintenanceAnnounced?.Invoke(notice);
        session.AuthResultPacketType = typeof(Frontend.SC.WelcomeSession);
        session.OnMakeAuthPacket = () =>
            new Frontend.CS.RegisterSession
            {
                AuthCode = session.AuthToken,
                Guid = (uint)ClientAuthInfo.Instance.Guid,
                Nick = userStatus.Asset.NickName,
                Nation = (byte)userChat.PreviousConnectedNation,
                SuggestedChannel = (ushort)userChat.PreviousConnectedChannel,
            };
        session.OnRequireExternalAuth = () =>
        {
            UpdateAddresses();
            login.TurnOn();
            login.RequestLogin(
                ClientAuthInfo.Instance.Guid,
                ServiceInfo.Instance.TargetServerType,
                ClientAuthInfo.Instance.ApiToken,
                result => Complete(result.CertCode),
                () => Complete(0)
            );
        };

        void Complete(ulong code)
        {
            login.TurnOff();
            // The session may have been turned off in the meantime.
            if (session.Status != TcpSession.NetStatus.AUTH)
                return;
            Debug.Log(code == 0 ? "Login Error" : "Login Success");
            // The address of the server may have changed, so request it for the next attempt.
            if (code == 0)
                new WebRequest2().getServiceInfo().SendInBackground();
            session.OnAuthComplete(code);
        }
    }

    /// <summary>Makes the session of the lobby use the code that the chat server has provided.</summary>
    static void SetupLobby(LobbyServerSession session, FrontendServerSession frontend)
    {
        session.AuthResultPacketType = typeof(Lobby.SC.WelcomeSession);
        session.OnMakeAuthPacket = () =>
            new Lobby.CS.RegisterSession { AuthCode = session.AuthToken, Guid = (uint)ClientAuthInfo.Instance.Guid };
        session.OnRequireExternalAuth = () =>
        {
            ulong code = frontend.GetAndDeleteLobbyAuthCode();
            Debug.Log(code == 0 ? "Lobby Auth Error" : "Lobby Auth Success");
            if (code != 0)
                session.OnAuthComplete(code);
            else
                session.TurnOff();
        };
    }
}

using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// Holds the lasting connections to the game's servers. Each server has a port of its own, counted from the login
/// server's.
/// </summary>
public sealed class NetworkManager : Singleton<NetworkManager>
{
    const int FrontendPortOffset = 10;
    const int LobbyPortOffset = 20;
    const int PVPPortOffset = 30;

    IUserStatusMapper? user;
    VLUChatManager? chat;

    public LoginServerSession? LoginSession { get; private set; }
    public FrontendServerSession? FrontendSession { get; private set; }
    public LobbyServerSession? LobbySession { get; private set; }
    public PVPServerSession? PVPSession { get; private set; }

    /// <summary>The chat of a server of another kind, where there is one: it ends and sleeps with the others.</summary>
    public EchoServerSession? EchoSession { get; set; }

    /// <summary>The server will close for a while.</summary>
    public event Action<Frontend.SC.InspectNotice>? MaintenanceAnnounced;

    /// <summary>The login comes last: who waits for it ends before it does.</summary>
    IEnumerable<TcpSession> Sessions =>
        new TcpSession?[] { FrontendSession, LobbySession, PVPSession, EchoSession, LoginSession }.OfType<TcpSession>();

    /// <summary>Whose name others see, and where their words go.</summary>
    public void SetDataMappers(IUserStatusMapper? user, VLUChatManager? chat) => (this.user, this.chat) = (user, chat);

    /// <summary>
    /// Connects the chat. The duels' connections stand ready, and are turned on when somebody wants to duel.
    /// </summary>
    public void TurnOn()
    {
        TurnOff();
        if (user == null || chat == null)
            return;
        var (host, port) = (ServiceInfo.Instance.ChatServerIp, (ushort)ServiceInfo.Instance.ChatServerPort);
        LoginSession = new(host, port);
        FrontendSession = new(host, port, chat) { RetryConnect = true };
        LobbySession = new(host, port, FrontendSession);
        PVPSession = new(host, port);
        UpdateAddresses();
        SetupFrontend(FrontendSession, LoginSession, user, chat);
        SetupLobby(LobbySession, FrontendSession);
        FrontendSession.TurnOn();
    }

    /// <summary>Ends every connection.</summary>
    public void TurnOff()
    {
        foreach (var session in Sessions)
            session.TurnOff();
    }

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

    /// <summary>A server that went and came back may have other ports than before.</summary>
    void UpdateAddresses()
    {
        var (host, port) = (ServiceInfo.Instance.ChatServerIp, ServiceInfo.Instance.ChatServerPort);
        Debug.Log($"Network: {host}:{port}");
        foreach (
            var (session, offset) in ((TcpSession?, int)[])
                [
                    (LoginSession, 0),
                    (FrontendSession, FrontendPortOffset),
                    (LobbySession, LobbyPortOffset),
                    (PVPSession, PVPPortOffset),
                ]
        )
            session?.Server = (host, (ushort)(port + offset));
    }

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
            if (session.Status != TcpSession.NetStatus.AUTH)
                return; // the player has left meanwhile
            Debug.Log(code == 0 ? "Login Error" : "Login Success");
            if (code == 0)
                new WebRequest2().getServiceInfo().SendInBackground(); // for the next attempt
            session.OnAuthComplete(code);
        }
    }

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

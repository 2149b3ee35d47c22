using Orrik.Foundation;

namespace Velmora;

/// <summary>A persistent connection to the server for live duels.</summary>
public interface ILivePVPSession
{
    Action? OnRegisteredCallback { get; set; }
    Action? OnDisconnectedCallback { get; set; }

    /// <summary>Connects to the server. Some sessions request permission first.</summary>
    /// <param name="rejected">Called if the permission was not granted.</param>
    void TurnOn(Action rejected);
}

/// <summary>
/// Connects to the server and then opens the lobby or the room of live duels. Input is blocked until the connection is
/// established or has failed.
/// </summary>
public sealed class LivePVPEnterProcessor(ILivePVPSession lobbySession, ILivePVPSession pvpSession)
{
    public void EnterLobby() => Enter(lobbySession, GameDefine.ENUM_SCENE_LIVE_PVP);

    public void EnterPVP() => Enter(pvpSession, GameDefine.ENUM_SCENE_LIVE_PVP_ROOM);

    static void Enter(ILivePVPSession session, int sceneId)
    {
        var inputLock = WebRequest2.UI.BlockInput();
        session.OnRegisteredCallback = () =>
        {
            inputLock.Dispose();
            WebRequest2.UI.OpenScene(sceneId);
        };
        session.OnDisconnectedCallback = inputLock.Dispose;
        session.TurnOn(inputLock.Dispose);
    }
}

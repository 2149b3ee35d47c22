using Orrik.Foundation;

namespace Velmora;

/// <summary>A lasting connection on which players meet.</summary>
public interface ILivePVPSession
{
    Action? OnRegisteredCallback { get; set; }
    Action? OnDisconnectedCallback { get; set; }

    /// <summary>Connects, after it has asked whether it may where that is needed.</summary>
    /// <param name="refused">It may not.</param>
    void TurnOn(Action refused);
}

/// <summary>
/// Leads the player to those who are there for a live duel. The screen waits until the connection stands or fails.
/// </summary>
public sealed class LivePVPEnterProcessor(ILivePVPSession lobbySession, ILivePVPSession pvpSession)
{
    public void EnterLobby() => Enter(lobbySession, GameDefine.ENUM_SCENE_LIVE_PVP);

    public void EnterPVP() => Enter(pvpSession, GameDefine.ENUM_SCENE_LIVE_PVP_ROOM);

    static void Enter(ILivePVPSession session, int sceneId)
    {
        var waiting = WebRequest2.Front.Wait();
        session.OnRegisteredCallback = () =>
        {
            waiting.Dispose();
            WebRequest2.Front.OpenScene(sceneId);
        };
        session.OnDisconnectedCallback = waiting.Dispose;
        session.TurnOn(waiting.Dispose);
    }
}

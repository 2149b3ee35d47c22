using Orrik.Foundation;

namespace Velmora;

/// <summary>A lasting connection on which players meet.</summary>
public interface ILivePVPSession
{
    Action? OnRegisteredCallback { get; set; }
    Action? OnDisconnectedCallback { get; set; }

    /// <summary>Connects, after it has asked whether it may where that is needed.</summary>
    /// <param name="rejected">It may not.</param>
    void TurnOn(Action rejected);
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

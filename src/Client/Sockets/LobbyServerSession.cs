using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Waits for a rival in a live duel.</summary>
/// <param name="frontend">Has the code that opens the lobby.</param>
public sealed class LobbyServerSession(string host, ushort port, FrontendServerSession frontend) : PacketHandledSession("LobbySession", host, port, typeof(Lobby.SC)), ILivePVPSession
{
    Lobby.SC.MatchComplete? matchBody;
    bool matchReady;

    public Action? OnRegisteredCallback { get; set; }
    public Action? OnDisconnectedCallback { get; set; }
    public Action<Lobby.SC.MatchComplete>? OnMatchCompleteCallback { get; set; }

    /// <summary>Asks for the code first.</summary>
    public void TurnOn(Action refused)
    {
        matchBody = null; // its room has long closed
        frontend.ReqAuthForLobby(TurnOn, refused);
    }

    /// <summary>The screen can take a match now, also one that came before.</summary>
    public void MatchReady()
    {
        if (matchBody == null) matchReady = true;
        else OnMatchCompleteCallback?.Invoke(matchBody);
        matchBody = null;
    }

    protected override void OnRegistered() => OnRegisteredCallback?.Invoke();
    protected override void OnDisconnected() => OnDisconnectedCallback?.Invoke();

    void pfMatchComplete(Lobby.SC.MatchComplete body)
    {
        TurnOff();
        if (matchReady && OnMatchCompleteCallback is { } screen) screen(body);
        else matchBody = body;
    }
}

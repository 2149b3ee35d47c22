using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Waits for a rival in a live duel.</summary>
/// <param name="frontend">Has the code that opens the lobby.</param>
public sealed class LobbyServerSession(string host, ushort port, FrontendServerSession frontend)
    : LivePVPSession("LobbySession", host, port, typeof(Lobby.SC))
{
    Lobby.SC.MatchComplete? matchBody;
    bool matchReady;

    public Action<Lobby.SC.MatchComplete>? OnMatchCompleteCallback { get; set; }

    /// <summary>Asks for the code first.</summary>
    public override void TurnOn(Action rejected)
    {
        matchBody = null; // its room has long closed
        frontend.ReqAuthForLobby(TurnOn, rejected);
    }

    /// <summary>The screen can take a match now, also one that came before. Answers whether one did.</summary>
    public bool MatchReady()
    {
        var match = matchBody;
        matchBody = null;
        if (match == null)
            matchReady = true;
        else
            OnMatchCompleteCallback?.Invoke(match);
        return match != null;
    }

    void pfMatchComplete(Lobby.SC.MatchComplete body)
    {
        Leave();
        if (matchReady && OnMatchCompleteCallback is { } onMatchComplete)
            onMatchComplete(body);
        else
            matchBody = body;
    }
}

using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Waits in the lobby until the server finds an opponent for a live duel.</summary>
/// <param name="frontend">Provides the code for the lobby.</param>
public sealed class LobbyServerSession(string host, ushort port, FrontendServerSession frontend)
    : LivePVPSession("LobbySession", host, port, typeof(Lobby.SC))
{
    Lobby.SC.MatchComplete? matchBody;
    bool matchReady;

    /// <summary>Called when an opponent has been found.</summary>
    public Action<Lobby.SC.MatchComplete>? OnMatchCompleteCallback { get; set; }

    /// <summary>Requests a code for the lobby and then connects.</summary>
    /// <param name="rejected">Called if there is no code.</param>
    public override void TurnOn(Action rejected)
    {
        // The room of an earlier match is closed by now.
        matchBody = null;
        frontend.ReqAuthForLobby(base.TurnOn, rejected);
    }

    /// <summary>
    /// Called when the screen can handle a match. Returns whether an opponent had already been found. In that case,
    /// calls <see cref="OnMatchCompleteCallback"/> immediately.
    /// </summary>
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

/*
 * Carries the messages of a live duel between the server and the open screen. Outgoing calls build
 * a packet and pass it to Send, which drops it if the connection is not open. Incoming bodies go
 * through the session's pf methods to PvpPacketHandler unchanged, and the session keeps no duel
 * state of its own. A screen therefore has to assign its handler before the messages it needs
 * arrive.
 */
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Handles the messages that the server sends during a live duel.</summary>
public interface IPVPPacketHandler
{
    /// <summary>
    /// Each method here has an empty default in PVPPacketHandler and a forwarding method in
    /// PVPServerSession, so a new message has to be added in all three places.
    /// </summary>
    void pfEnterComplete(PVP.SC.EnterComplete body);
    void pfCancelGame(PVP.SC.CancelGame body);
    void pfResSelectDeck(PVP.SC.ResSelectDeck body);
    void pfOpponentDeck(PVP.SC.OpponentDeck body);
    void pfResReady(PVP.SC.ResReady body);
    void pfStartLoading(PVP.SC.StartLoading body);
    void pfStartGame(PVP.SC.StartGame body);
    void pfOpponentStatus(PVP.SC.OpponentStatus body);
    void pfResSongComplete(PVP.SC.ResSongComplete body);
    void pfOpponentSongComplete(PVP.SC.OpponentSongComplete body);
    void pfEndGame(PVP.SC.EndGame body);
    void pfServerHeartbeat(PVP.SC.ServerHeartbeat body);
    void pfResClientHeartbeat(PVP.SC.ResClientHeartbeat body);
}

/// <summary>Ignores all messages. Derived classes override the methods for the messages that they need.</summary>
public class PVPPacketHandler : IPVPPacketHandler
{
    public virtual void pfEnterComplete(PVP.SC.EnterComplete body) { }

    public virtual void pfCancelGame(PVP.SC.CancelGame body) { }

    public virtual void pfResSelectDeck(PVP.SC.ResSelectDeck body) { }

    public virtual void pfOpponentDeck(PVP.SC.OpponentDeck body) { }

    public virtual void pfResReady(PVP.SC.ResReady body) { }

    public virtual void pfStartLoading(PVP.SC.StartLoading body) { }

    public virtual void pfStartGame(PVP.SC.StartGame body) { }

    public virtual void pfOpponentStatus(PVP.SC.OpponentStatus body) { }

    public virtual void pfResSongComplete(PVP.SC.ResSongComplete body) { }

    public virtual void pfOpponentSongComplete(PVP.SC.OpponentSongComplete body) { }

    public virtual void pfEndGame(PVP.SC.EndGame body) { }

    /// <summary>
    /// This default sends no answer. A handler that should answer has to override it and call
    /// ResServerHeartbeat on the session.
    /// </summary>
    public virtual void pfServerHeartbeat(PVP.SC.ServerHeartbeat body) { }

    public virtual void pfResClientHeartbeat(PVP.SC.ResClientHeartbeat body) { }
}

/// <summary>Connects to the room of a live duel, in which two players play the same song.</summary>
public sealed class PVPServerSession(string host, ushort port)
    : LivePVPSession("PVPSession", host, port, typeof(PVP.SC))
{
    /// <summary>Receives the messages of the server. Set by the screen that is currently open.</summary>
    public IPVPPacketHandler? PvpPacketHandler { get; set; }

    /// <summary>
    /// Connects to the room. The match has already opened it, so <paramref name="rejected"/> is never called.
    /// </summary>
    public override void TurnOn(Action rejected) => TurnOn();

    /// <summary>
    /// Sent at once or not at all: unlike a request made with GenericSendAndRecv, it is not held
    /// back until the session is registered.
    /// </summary>
    public void Ready() => Send(new PVP.CS.Ready());

    public void CancelReady() => Send(new PVP.CS.CancelReady());

    public void LoadingComplete() => Send(new PVP.CS.LoadingComplete());

    /// <summary>
    /// Sends the values as given, without checking them against earlier notes.
    /// </summary>
    public void SendNote(uint score, byte noteJudge, ushort combo) =>
        Send(
            new PVP.CS.SendNote
            {
                Score = score,
                NoteJudge = noteJudge,
                Combo = combo,
            }
        );

    /// <summary>
    /// The totals come from the caller, because the session does not add up what SendNote has sent.
    /// </summary>
    public void SongComplete(uint finalScore, ushort maxCombo) =>
        Send(new PVP.CS.SongComplete { FinalScore = finalScore, MaxCombo = maxCombo });

    /// <summary>
    /// Sends a single message and starts no timer, so the caller sets the rhythm.
    /// </summary>
    public void ClientHeartbeat() => Send(new PVP.CS.ClientHeartbeat());

    public void ResServerHeartbeat() => Send(new PVP.CS.ResServerHeartbeat());

    /// <summary>
    /// The handler is looked up for each message, so a replacement takes effect with the next one.
    /// While it is null, messages are lost rather than kept for a later handler.
    /// </summary>
    void pfEnterComplete(PVP.SC.EnterComplete body) => PvpPacketHandler?.pfEnterComplete(body);

    void pfCancelGame(PVP.SC.CancelGame body) => PvpPacketHandler?.pfCancelGame(body);

    void pfResSelectDeck(PVP.SC.ResSelectDeck body) => PvpPacketHandler?.pfResSelectDeck(body);

    void pfOpponentDeck(PVP.SC.OpponentDeck body) => PvpPacketHandler?.pfOpponentDeck(body);

    void pfResReady(PVP.SC.ResReady body) => PvpPacketHandler?.pfResReady(body);

    void pfStartLoading(PVP.SC.StartLoading body) => PvpPacketHandler?.pfStartLoading(body);

    void pfStartGame(PVP.SC.StartGame body) => PvpPacketHandler?.pfStartGame(body);

    void pfOpponentStatus(PVP.SC.OpponentStatus body) => PvpPacketHandler?.pfOpponentStatus(body);

    void pfResSongComplete(PVP.SC.ResSongComplete body) => PvpPacketHandler?.pfResSongComplete(body);

    void pfOpponentSongComplete(PVP.SC.OpponentSongComplete body) => PvpPacketHandler?.pfOpponentSongComplete(body);

    /// <summary>
    /// Only forwards the result. The connection stays open until it is lost or something such as
    /// Leave ends it.
    /// </summary>
    void pfEndGame(PVP.SC.EndGame body) => PvpPacketHandler?.pfEndGame(body);

    void pfServerHeartbeat(PVP.SC.ServerHeartbeat body) => PvpPacketHandler?.pfServerHeartbeat(body);

    void pfResClientHeartbeat(PVP.SC.ResClientHeartbeat body) => PvpPacketHandler?.pfResClientHeartbeat(body);
}

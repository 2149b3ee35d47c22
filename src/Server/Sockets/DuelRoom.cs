using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// Two play the same song. Both come in, both are ready, both have loaded, both reach the end: each step waits for
/// both. An invented rival does all that at once, and ends within a tenth of the other's score. Who leaves before the
/// song ends the duel; later the other one has won.
/// </summary>
sealed class DuelRoom(int first, int second, bool isInvented)
{
    const uint Song = 1;
    const uint Difficulty = 3;
    const double Spread = 0.1;

    readonly Dictionary<int, Seat> seats = new() { [first] = new(), [second] = new() };

    bool isCancelled;

    enum Step
    {
        Expected,
        Entered,
        Ready,
        Loaded,
        Done,
    }

    public void Enter(Peer peer)
    {
        seats[peer.Guid].Peer = peer;
        if (isCancelled)
            peer.Send(new PVP.SC.CancelGame());
        else
            Reach(
                peer,
                Step.Entered,
                new PVP.SC.EnterComplete { SelectedSong = Song, SelectedDifficulty = Difficulty }
            );
    }

    public void Hear(Peer peer, PacketBodyBase message)
    {
        if (isCancelled)
        {
            peer.Send(new PVP.SC.CancelGame()); // her screen may have opened too late to hear it
            return;
        }
        var seat = seats[peer.Guid];
        switch (message)
        {
            case PVP.CS.SelectDeck deck:
                peer.Send(new PVP.SC.ResSelectDeck());
                Other(peer)
                    .Peer?.Send(
                        new PVP.SC.OpponentDeck
                        {
                            CharacterId1 = deck.CharacterId1,
                            CharacterId2 = deck.CharacterId2,
                            CharacterId3 = deck.CharacterId3,
                            CharacterId4 = deck.CharacterId4,
                        }
                    );
                break;
            case PVP.CS.Ready when seat.Step == Step.Entered:
                peer.Send(new PVP.SC.ResReady());
                Reach(peer, Step.Ready, new PVP.SC.StartLoading());
                break;
            case PVP.CS.CancelReady when seat.Step == Step.Ready && Other(peer).Step < Step.Ready:
                seat.Step = Step.Entered;
                break;
            case PVP.CS.LoadingComplete when seat.Step == Step.Ready:
                Reach(peer, Step.Loaded, new PVP.SC.StartGame());
                break;
            case PVP.CS.SendNote note when seat.Step == Step.Loaded:
                seat.Score = note.Score;
                Other(peer).Peer?.Send(new PVP.SC.OpponentStatus { Score = note.Score });
                if (isInvented)
                    peer.Send(new PVP.SC.OpponentStatus { Score = RivalOf(note.Score) });
                break;
            case PVP.CS.SongComplete end when seat.Step == Step.Loaded:
                seat.Score = end.FinalScore;
                peer.Send(new PVP.SC.ResSongComplete());
                if (isInvented)
                    Other(peer).Score = RivalOf(end.FinalScore);
                else
                    Other(peer).Peer?.Send(new PVP.SC.OpponentSongComplete { OpponentFinalScore = end.FinalScore });
                if (isInvented)
                    peer.Send(new PVP.SC.OpponentSongComplete { OpponentFinalScore = Other(peer).Score });
                Reach(peer, Step.Done, End);
                break;
            case PVP.CS.ClientHeartbeat:
                peer.Send(new PVP.SC.ResClientHeartbeat());
                break;
        }
    }

    public void Leave(Peer peer)
    {
        var (seat, other) = (seats[peer.Guid], Other(peer));
        seat.Peer = null;
        if (seat.Step < Step.Loaded || other.Step < Step.Loaded)
            Cancel();
        else if (seat.Step != Step.Done)
            other.Peer?.Send(EndFor((uint)other.Peer.Guid));
    }

    /// <summary>Who isn't there and ready by now keeps the other one waiting in vain.</summary>
    public void Close()
    {
        if (seats.Values.Any(static seat => seat.Step < Step.Ready))
            Cancel();
    }

    void Cancel()
    {
        isCancelled = true;
        foreach (var seat in seats.Values)
            seat.Peer?.Send(new PVP.SC.CancelGame());
    }

    /// <summary>
    /// An invented rival is as far as the player; her share of the score depends on the room, not on the moment.
    /// </summary>
    uint RivalOf(uint score) => (uint)(score * (1 - Spread + 2 * Spread * (second % 97) / 96.0));

    void Reach(Peer peer, Step step, PacketBody tellBoth) => Reach(peer, step, () => tellBoth);

    void Reach(Peer peer, Step step, Func<PacketBody> tellBoth)
    {
        seats[peer.Guid].Step = step;
        if (isInvented)
            Other(peer).Step = step;
        if (Other(peer).Step < step)
            return;
        var message = tellBoth();
        foreach (var seat in seats.Values)
            seat.Peer?.Send(message);
    }

    PVP.SC.EndGame End() => EndFor((uint)seats.MaxBy(static seat => seat.Value.Score).Key);

    PVP.SC.EndGame EndFor(uint winner) =>
        new()
        {
            FinalScores = [.. seats.Select(static seat => KeyValuePair.Create((uint)seat.Key, seat.Value.Score))],
            WinnerId = winner,
        };

    Seat Other(Peer peer) => seats.First(seat => seat.Key != peer.Guid).Value;

    sealed class Seat
    {
        public Peer? Peer { get; set; }
        public Step Step { get; set; }
        public uint Score { get; set; }
    }
}

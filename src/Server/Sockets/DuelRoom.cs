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
    const double MaxScoreDifference = 0.1;

    readonly Dictionary<int, Participant> participants = new() { [first] = new(), [second] = new() };

    bool isCanceled;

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
        participants[peer.Guid].Peer = peer;
        if (isCanceled)
            peer.Send(new PVP.SC.CancelGame());
        else
            CompleteStep(
                peer,
                Step.Entered,
                new PVP.SC.EnterComplete { SelectedSong = Song, SelectedDifficulty = Difficulty }
            );
    }

    public void OnMessage(Peer peer, PacketBodyBase message)
    {
        if (isCanceled)
        {
            peer.Send(new PVP.SC.CancelGame()); // her screen may have opened too late to hear it
            return;
        }
        var participant = participants[peer.Guid];
        switch (message)
        {
            case PVP.CS.SelectDeck deck:
                peer.Send(new PVP.SC.ResSelectDeck());
                GetOpponent(peer)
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
            case PVP.CS.Ready when participant.Step == Step.Entered:
                peer.Send(new PVP.SC.ResReady());
                CompleteStep(peer, Step.Ready, new PVP.SC.StartLoading());
                break;
            case PVP.CS.CancelReady when participant.Step == Step.Ready && GetOpponent(peer).Step < Step.Ready:
                participant.Step = Step.Entered;
                break;
            case PVP.CS.LoadingComplete when participant.Step == Step.Ready:
                CompleteStep(peer, Step.Loaded, new PVP.SC.StartGame());
                break;
            case PVP.CS.SendNote note when participant.Step == Step.Loaded:
                participant.Score = note.Score;
                GetOpponent(peer).Peer?.Send(new PVP.SC.OpponentStatus { Score = note.Score });
                if (isInvented)
                    peer.Send(new PVP.SC.OpponentStatus { Score = GetInventedScore(note.Score) });
                break;
            case PVP.CS.SongComplete end when participant.Step == Step.Loaded:
                participant.Score = end.FinalScore;
                peer.Send(new PVP.SC.ResSongComplete());
                if (isInvented)
                    GetOpponent(peer).Score = GetInventedScore(end.FinalScore);
                else
                    GetOpponent(peer)
                        .Peer?.Send(new PVP.SC.OpponentSongComplete { OpponentFinalScore = end.FinalScore });
                if (isInvented)
                    peer.Send(new PVP.SC.OpponentSongComplete { OpponentFinalScore = GetOpponent(peer).Score });
                CompleteStep(peer, Step.Done, CreateFinalResult);
                break;
            case PVP.CS.ClientHeartbeat:
                peer.Send(new PVP.SC.ResClientHeartbeat());
                break;
        }
    }

    public void OnDisconnected(Peer peer)
    {
        var (seat, other) = (participants[peer.Guid], GetOpponent(peer));
        seat.Peer = null;
        if (seat.Step < Step.Loaded || other.Step < Step.Loaded)
            Cancel();
        else if (seat.Step != Step.Done)
            other.Peer?.Send(CreateResult((uint)other.Peer.Guid));
    }

    /// <summary>Who isn't there and ready by now keeps the other one waiting in vain.</summary>
    public void Close()
    {
        if (participants.Values.Any(static participant => participant.Step < Step.Ready))
            Cancel();
    }

    void Cancel()
    {
        isCanceled = true;
        foreach (var participant in participants.Values)
            participant.Peer?.Send(new PVP.SC.CancelGame());
    }

    /// <summary>
    /// An invented rival is as far as the player; her share of the score depends on the room, not on the moment.
    /// </summary>
    uint GetInventedScore(uint score) =>
        (uint)(score * (1 - MaxScoreDifference + 2 * MaxScoreDifference * (second % 97) / 96.0));

    void CompleteStep(Peer peer, Step step, PacketBody message) => CompleteStep(peer, step, () => message);

    void CompleteStep(Peer peer, Step step, Func<PacketBody> createMessage)
    {
        participants[peer.Guid].Step = step;
        if (isInvented)
            GetOpponent(peer).Step = step;
        if (GetOpponent(peer).Step < step)
            return;
        var message = createMessage();
        foreach (var participant in participants.Values)
            participant.Peer?.Send(message);
    }

    PVP.SC.EndGame CreateFinalResult() =>
        CreateResult((uint)participants.MaxBy(static participant => participant.Value.Score).Key);

    PVP.SC.EndGame CreateResult(uint winner) =>
        new()
        {
            FinalScores =
            [
                .. participants.Select(static participant =>
                    KeyValuePair.Create((uint)participant.Key, participant.Value.Score)
                ),
            ],
            WinnerId = winner,
        };

    Participant GetOpponent(Peer peer) => participants.First(participant => participant.Key != peer.Guid).Value;

    sealed class Participant
    {
        public Peer? Peer { get; set; }
        public Step Step { get; set; }
        public uint Score { get; set; }
    }
}

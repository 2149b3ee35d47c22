using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// A live duel, in which two players play the same song. The next step starts when both have completed the current one.
/// If a player leaves before the song has started, the duel is canceled; after that, the other player wins. An invented
/// opponent completes each step together with the player and reaches a similar score.
/// </summary>
/// <param name="first">Account ID of the first player.</param>
/// <param name="second">Account ID of the second player, or the ID of the invented opponent.</param>
/// <param name="isInvented">Whether the second player is an invented opponent.</param>
sealed class DuelRoom(int first, int second, bool isInvented)
{
    const uint Song = 1;
    const uint Difficulty = 3;

    /// <summary>Largest difference between the score of an invented opponent and the player's, as a fraction.</summary>
    const double MaxScoreDifference = 0.1;

    readonly Dictionary<int, Participant> participants = new() { [first] = new(), [second] = new() };

    bool isCanceled;

    /// <summary>The latest step that a player has completed.</summary>
    enum Step
    {
        Expected,
        Entered,
        Ready,
        Loaded,
        Done,
    }

    /// <summary>Adds a player who has connected with a valid key.</summary>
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
            // The game ignores the first notification if the screen of the duel was not open yet, so repeat it.
            peer.Send(new PVP.SC.CancelGame());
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
                {
                    GetOpponent(peer).Score = GetInventedScore(end.FinalScore);
                    peer.Send(new PVP.SC.OpponentSongComplete { OpponentFinalScore = GetOpponent(peer).Score });
                }
                else
                    GetOpponent(peer)
                        .Peer?.Send(new PVP.SC.OpponentSongComplete { OpponentFinalScore = end.FinalScore });
                CompleteStep(peer, Step.Done, CreateFinalResult);
                break;
            case PVP.CS.ClientHeartbeat:
                peer.Send(new PVP.SC.ResClientHeartbeat());
                break;
        }
    }

    /// <summary>Removes a player whose connection has ended, which cancels or decides the duel.</summary>
    public void OnDisconnected(Peer peer)
    {
        var participant = participants[peer.Guid];
        var opponent = GetOpponent(peer);
        participant.Peer = null;
        if (participant.Step < Step.Loaded || opponent.Step < Step.Loaded)
            Cancel();
        else if (participant.Step != Step.Done)
            opponent.Peer?.Send(CreateResult((uint)opponent.Peer.Guid));
    }

    /// <summary>Cancels the duel if a player is not ready yet. Called when the time for joining is over.</summary>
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
    /// Returns the current score of the invented opponent. Its ratio to the player's score depends only on the
    /// opponent's ID, so it stays the same for the whole song. The remainder, from 0 to 96, selects a ratio in the
    /// allowed range.
    /// </summary>
    uint GetInventedScore(uint score) =>
        (uint)(score * (1 - MaxScoreDifference + 2 * MaxScoreDifference * (second % 97) / 96.0));

    void CompleteStep(Peer peer, Step step, PacketBody message) => CompleteStep(peer, step, () => message);

    /// <summary>Marks a step as completed by a player. Once both have completed it, sends a message to both.</summary>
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

    /// <summary>The state of one of the two players.</summary>
    sealed class Participant
    {
        /// <summary>
        /// Null before the player has connected and after they have left, and for an invented opponent.
        /// </summary>
        public Peer? Peer { get; set; }
        public Step Step { get; set; }
        public uint Score { get; set; }
    }
}

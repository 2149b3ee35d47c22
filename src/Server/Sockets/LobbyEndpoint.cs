/*
 * Matches registered connections, holding at most one of them in waitingPeer. Registration redeems
 * the code first, then either opens a duel room with the waiting player or starts the wait and
 * schedules the fallback to an invented opponent. In both cases the players receive the room key
 * with which they register at the DuelEndpoint. A player who disconnects while waiting is
 * forgotten.
 */
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// The lobby, in which players wait for a live duel. Two waiting players are matched. A player who has waited alone for
/// too long gets an invented opponent.
/// </summary>
sealed class LobbyEndpoint(SocketServer sockets, GameServer server, AccessCodes codes, DuelEndpoint duels)
    : SocketEndpoint(typeof(Lobby.CS))
{
    const uint DuelServerId = 1;

    static readonly TimeSpan matchTimeout = TimeSpan.FromSeconds(10);

    Peer? waitingPeer;

    public override void HandleMessage(Peer peer, PacketBodyBase message)
    {
        if (message is Lobby.CS.RegisterSession registration)
            Register(peer, registration);
        else
            peer.Close(); // The player has stopped waiting.
    }

    public override void OnDisconnected(Peer peer)
    {
        if (waitingPeer == peer)
            waitingPeer = null;
    }

    void Register(Peer peer, Lobby.CS.RegisterSession registration)
    {
        bool isAccepted = codes.Redeem(registration.AuthCode, registration.Guid);
        peer.Reply(
            registration,
            new Lobby.SC.WelcomeSession
            {
                Result = isAccepted ? AuthResultPacketBody.AuthResult.SUCCESS : AuthResultPacketBody.AuthResult.ERROR,
            }
        );
        if (!isAccepted)
        {
            // Close lets queued messages go out first, so the game still receives the refusal.
            peer.Close();
            return;
        }
        // This must be set before the peer starts to wait, because the next registration compares
        // it and opens the room for it.
        peer.Guid = (int)registration.Guid;
        if (waitingPeer is { } waitingOpponent && waitingOpponent.Guid != peer.Guid)
        {
            waitingPeer = null;
            var keys = duels.Open(waitingOpponent.Guid, peer.Guid);
            // Open returns the keys in the order of its arguments. With swapped keys, both players
            // would be refused, since a reservation is bound to an account and is used up by the
            // attempt.
            SendMatch(waitingOpponent, peer.Guid, keys.First);
            SendMatch(peer, waitingOpponent.Guid, keys.Second);
            return;
        }
        waitingPeer = peer;
        sockets.Schedule(matchTimeout, () => MatchWithInventedPlayer(peer));
    }

    /// <summary>Gives the player an invented opponent, unless they are no longer waiting.</summary>
    void MatchWithInventedPlayer(Peer peer)
    {
        if (waitingPeer != peer)
            return;
        waitingPeer = null;
        // Next excludes its upper bound, so the index fits as long as the list has at least one
        // player.
        int opponent = server.GameData.InventedPlayers[Random.Shared.Next(server.GameData.InventedPlayers.Count)].Guid;
        SendMatch(peer, opponent, duels.Open(peer.Guid, opponent, isInvented: true).First);
    }

    static void SendMatch(Peer peer, int opponent, uint key) =>
        peer.Send(
            new Lobby.SC.MatchComplete
            {
                OpponentGuid = (uint)opponent,
                PvpServerId = DuelServerId,
                RoomKey = key,
            }
        );
}

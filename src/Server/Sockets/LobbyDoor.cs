/*
 * Pairs players for live duels through a single waiting slot. A connection registers with a code;
 * if another account holds the slot, both get a key to a new duel room. Otherwise the newcomer
 * takes the slot, and a delayed action is set that finds an invented rival. A match, that action
 * or the departure of the waiting player empties the slot.
 */
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// Where players wait for a live duel. Two who wait are a match; who waits too long alone gets an invented rival.
/// </summary>
sealed class LobbyDoor(SocketServer sockets, GameServer server, AccessCodes codes, DuelDoor duels)
    : Door(typeof(Lobby.CS))
{
    const uint TheOnlyServer = 1;

    static readonly TimeSpan loneTime = TimeSpan.FromSeconds(10);

    Peer? waiting;

    public override void Hear(Peer peer, PacketBodyBase message)
    {
        if (message is Lobby.CS.RegisterSession registration)
            Register(peer, registration);
        else
            peer.Close(); // the wish to wait no longer, or what nobody says who hasn't shown a code
    }

    public override void Leave(Peer peer)
    {
        if (waiting == peer)
            waiting = null;
    }

    void Register(Peer peer, Lobby.CS.RegisterSession registration)
    {
        bool isLetIn = codes.Take(registration.AuthCode, registration.Guid);
        peer.Answer(
            registration,
            new Lobby.SC.WelcomeSession
            {
                Result = isLetIn ? AuthResultPacketBody.AuthResult.SUCCESS : AuthResultPacketBody.AuthResult.ERROR,
            }
        );
        if (!isLetIn)
        {
            peer.Close();
            return;
        }
        peer.Guid = (int)registration.Guid;
        // A second connection of the same account is not matched with the first but takes its
        // place below.
        if (waiting is { } other && other.Guid != peer.Guid)
        {
            waiting = null;
            var keys = duels.Open(other.Guid, peer.Guid);
            Match(other, peer.Guid, keys.First);
            Match(peer, other.Guid, keys.Second);
            return;
        }
        waiting = peer;
        // The action is not withdrawn after a match, so it must check the slot itself. If A
        // registers at 0 s and is matched at 4 s, and C waits from 6 s, A's action at 10 s finds C
        // and does nothing.
        sockets.Later(
            loneTime,
            () =>
            {
                if (waiting != peer)
                    return;
                waiting = null;
                int rival = server.World.Players[Random.Shared.Next(server.World.Players.Count)].Guid;
                Match(peer, rival, duels.Open(peer.Guid, rival, isInvented: true).First);
            }
        );
    }

    static void Match(Peer peer, int opponent, uint key) =>
        peer.Send(
            new Lobby.SC.MatchComplete
            {
                OpponentGuid = (uint)opponent,
                PvpServerId = TheOnlyServer,
                RoomKey = key,
            }
        );
}

using System.Collections.Concurrent;
using System.Security.Cryptography;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// Lets two matched players into the room of their duel. Each player has a key, which is valid once and for a minute.
/// </summary>
sealed class DuelEndpoint(SocketServer sockets) : SocketEndpoint(typeof(PVP.CS))
{
    static readonly TimeSpan reservationLifetime = TimeSpan.FromMinutes(1);

    readonly Dictionary<uint, (int Guid, DuelRoom Room)> reservations = [];

    // Commands read this on other threads.
    readonly ConcurrentDictionary<Peer, DuelRoom> rooms = new();

    /// <summary>Opens a room for two players and returns their keys. An invented opponent doesn't use theirs.</summary>
    public (uint First, uint Second) Open(int first, int second, bool isInvented = false)
    {
        var room = new DuelRoom(first, second, isInvented);
        var keys = (First: Reserve(first, room), Second: Reserve(second, room));
        sockets.Schedule(
            reservationLifetime,
            () =>
            {
                reservations.Remove(keys.First);
                reservations.Remove(keys.Second);
                room.Close();
            }
        );
        return keys;
    }

    /// <summary>
    /// Returns whether the player is in a room. If so, the song that they start belongs to a live duel.
    /// </summary>
    public bool IsInDuel(int guid) => rooms.Keys.Any(peer => peer.Guid == guid);

    public override void HandleMessage(Peer peer, PacketBodyBase message)
    {
        if (message is PVP.CS.RegisterSession registration)
            Register(peer, registration);
        else if (rooms.TryGetValue(peer, out var room))
            room.OnMessage(peer, message);
        else
            peer.Close();
    }

    public override void OnDisconnected(Peer peer)
    {
        if (rooms.TryRemove(peer, out var room))
            room.OnDisconnected(peer);
    }

    /// <summary>Returns a new key with which the player can enter the room.</summary>
    uint Reserve(int guid, DuelRoom room)
    {
        uint key = 0;
        while (key == 0 || !reservations.TryAdd(key, (guid, room)))
            key = BitConverter.ToUInt32(RandomNumberGenerator.GetBytes(sizeof(uint)));
        return key;
    }

    void Register(Peer peer, PVP.CS.RegisterSession registration)
    {
        bool isAccepted =
            reservations.Remove(registration.RoomKey, out var reservation)
            && reservation.Guid == (int)registration.Guid
            && registration.AuthCode != 0;
        peer.Reply(
            registration,
            new PVP.SC.WelcomeSession
            {
                Result = isAccepted ? AuthResultPacketBody.AuthResult.SUCCESS : AuthResultPacketBody.AuthResult.ERROR,
            }
        );
        if (!isAccepted)
        {
            peer.Close();
            return;
        }
        peer.Guid = reservation.Guid;
        rooms[peer] = reservation.Room;
        reservation.Room.Enter(peer);
    }
}

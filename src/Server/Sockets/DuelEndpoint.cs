using System.Collections.Concurrent;
using System.Security.Cryptography;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// Leads two players into the room that was opened for them. Each has a key of her own, which opens her seat once and
/// for a minute.
/// </summary>
sealed class DuelEndpoint(SocketServer sockets) : SocketEndpoint(typeof(PVP.CS))
{
    static readonly TimeSpan reservationLifetime = TimeSpan.FromMinutes(1);

    readonly Dictionary<uint, (int Guid, DuelRoom Room)> reservations = [];
    readonly ConcurrentDictionary<Peer, DuelRoom> rooms = new(); // commands ask for it on other threads

    /// <summary>Answers the key of each. Nobody gets that of an invented rival.</summary>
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

    /// <summary>She is in a room: the song that she begins is that of a live duel.</summary>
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
        (peer.Guid, rooms[peer]) = reservation;
        reservation.Room.Enter(peer);
    }
}

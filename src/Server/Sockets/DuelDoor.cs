using System.Collections.Concurrent;
using System.Security.Cryptography;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// Leads two players into the room that was opened for them. Each has a key of her own, which opens her seat once and
/// for a minute.
/// </summary>
sealed class DuelDoor(SocketServer sockets) : Door(typeof(PVP.CS))
{
    static readonly TimeSpan openTime = TimeSpan.FromMinutes(1);

    readonly Dictionary<uint, (int Guid, DuelRoom Room)> seats = [];
    readonly ConcurrentDictionary<Peer, DuelRoom> players = new(); // commands ask for it on other threads

    /// <summary>Answers the key of each. Nobody gets that of an invented rival.</summary>
    public (uint First, uint Second) Open(int first, int second, bool isInvented = false)
    {
        var room = new DuelRoom(first, second, isInvented);
        var keys = (First: Keep(first, room), Second: Keep(second, room));
        sockets.Later(
            openTime,
            () =>
            {
                seats.Remove(keys.First);
                seats.Remove(keys.Second);
                room.Close();
            }
        );
        return keys;
    }

    /// <summary>She is in a room: the song that she begins is that of a live duel.</summary>
    public bool Has(int guid) => players.Keys.Any(peer => peer.Guid == guid);

    public override void Hear(Peer peer, PacketBodyBase message)
    {
        if (message is PVP.CS.RegisterSession registration)
            Register(peer, registration);
        else if (players.TryGetValue(peer, out var room))
            room.Hear(peer, message);
        else
            peer.Close();
    }

    public override void Leave(Peer peer)
    {
        if (players.TryRemove(peer, out var room))
            room.Leave(peer);
    }

    uint Keep(int guid, DuelRoom room)
    {
        uint key = 0;
        while (key == 0 || !seats.TryAdd(key, (guid, room)))
            key = BitConverter.ToUInt32(RandomNumberGenerator.GetBytes(sizeof(uint)));
        return key;
    }

    void Register(Peer peer, PVP.CS.RegisterSession registration)
    {
        bool isLetIn =
            seats.Remove(registration.RoomKey, out var seat)
            && seat.Guid == (int)registration.Guid
            && registration.AuthCode != 0;
        peer.Answer(
            registration,
            new PVP.SC.WelcomeSession
            {
                Result = isLetIn ? AuthResultPacketBody.AuthResult.SUCCESS : AuthResultPacketBody.AuthResult.ERROR,
            }
        );
        if (!isLetIn)
        {
            peer.Close();
            return;
        }
        (peer.Guid, players[peer]) = seat;
        seat.Room.Enter(peer);
    }
}

using System.Security.Cryptography;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>Leads two players into the room that was opened for them. Its key is known to them alone, and opens it for a minute.</summary>
sealed class DuelDoor(SocketServer sockets) : Door(typeof(PVP.CS))
{
    static readonly TimeSpan openTime = TimeSpan.FromMinutes(1);

    readonly Dictionary<uint, DuelRoom> rooms = [];
    readonly Dictionary<Peer, DuelRoom> players = [];

    public uint Open(int first, int second, bool isInvented = false)
    {
        uint key = 0;
        while (key == 0 || rooms.ContainsKey(key)) key = BitConverter.ToUInt32(RandomNumberGenerator.GetBytes(sizeof(uint)));
        rooms[key] = new(first, second, isInvented);
        sockets.Later(openTime, () =>
        {
            if (rooms.Remove(key, out var room)) room.Close();
        });
        return key;
    }

    public override void Hear(Peer peer, PacketBodyBase message)
    {
        if (message is PVP.CS.RegisterSession registration) Register(peer, registration);
        else if (players.TryGetValue(peer, out var room)) room.Hear(peer, message);
        else peer.Close();
    }

    public override void Leave(Peer peer)
    {
        if (players.Remove(peer, out var room)) room.Leave(peer);
    }

    void Register(Peer peer, PVP.CS.RegisterSession registration)
    {
        bool isLetIn = registration.AuthCode != 0 && rooms.TryGetValue(registration.RoomKey, out var room) && room.Has((int)registration.Guid);
        peer.Answer(registration, new PVP.SC.WelcomeSession { Result = isLetIn ? AuthResultPacketBody.AuthResult.SUCCESS : AuthResultPacketBody.AuthResult.ERROR });
        if (!isLetIn)
        {
            peer.Close();
            return;
        }
        peer.Guid = (int)registration.Guid;
        players[peer] = rooms[registration.RoomKey];
        players[peer].Enter(peer);
    }
}

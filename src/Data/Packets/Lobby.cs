using MessagePack;

namespace Velmora.Data.Packets;

// csharpier-ignore-start
/// <summary>Messages of the connection on which a player waits for an opponent in a live duel.</summary>
public static class Lobby
{
    /// <summary>Messages from the game to the server.</summary>
    public static class CS
    {
        [PacketDefinition(2), MessagePackObject]
        public sealed class RegisterSession : AuthPacketBody
        {
            [Key(1)] public uint Guid { get; set; }
            [Key(2)] public ulong AuthCode { get; set; }
        }

        [PacketDefinition(3), MessagePackObject]
        public sealed class CancelMatch : EmptyPacketBody;
    }

    /// <summary>Messages from the server to the game.</summary>
    public static class SC
    {
        [PacketDefinition(2), MessagePackObject]
        public sealed class WelcomeSession : AuthResultPacketBody;

        [PacketDefinition(3), MessagePackObject]
        public sealed class MatchComplete : PacketBody
        {
            [Key(1)] public uint OpponentGuid { get; set; }
            [Key(2)] public uint PvpServerId { get; set; }
            [Key(3)] public uint RoomKey { get; set; }
        }

        [PacketDefinition(4), MessagePackObject]
        public sealed class MatchCancelled : PacketBody
        {
            public enum CancelReason : byte { USER_CANCELLED, TIME_OVER, UNK_ERROR }

            [Key(1)] public CancelReason Reason { get; set; }
        }
    }
}
// csharpier-ignore-end

/*
 * Defines the messages of a duel, from registration and the choice of a deck to the final scores,
 * with one nested class per direction. Both directions count their IDs from 1, so an ID has a
 * meaning only together with CS or SC: 2 is SelectDeck in one and EnterComplete in the other.
 * Messages derived from the Auth classes carry a completion handle in the frame, and the others
 * can be told apart only by their type.
 */
using MessagePack;

namespace Velmora.Data.Packets;

// csharpier-ignore-start
/// <summary>Messages of a live duel between two players.</summary>
public static class PVP
{
    /// <summary>Messages from the game to the server.</summary>
    public static class CS
    {
        [PacketDefinition(1), MessagePackObject]
        public sealed class RegisterSession : AuthPacketBody
        {
            [Key(1)] public uint Guid { get; set; }
            [Key(2)] public ulong AuthCode { get; set; }
            [Key(3)] public string? Nick { get; set; }
            [Key(4)] public uint RoomKey { get; set; }
            [Key(5)] public uint GameKey { get; set; }
        }

        /// <summary>
        /// Adds only an ID to the shared deck layout. PacketDefinition is not inherited, so each
        /// derived deck message needs its own, and DeckPacketBody itself can't be sent.
        /// </summary>
        [PacketDefinition(2), MessagePackObject]
        public sealed class SelectDeck : DeckPacketBody;

        [PacketDefinition(3), MessagePackObject]
        public sealed class Ready : EmptyPacketBody;

        [PacketDefinition(4), MessagePackObject]
        public sealed class CancelReady : EmptyPacketBody;

        [PacketDefinition(5), MessagePackObject]
        public sealed class LoadingComplete : EmptyPacketBody;

        [PacketDefinition(6), MessagePackObject]
        public sealed class SendNote : PacketBody
        {
            [Key(1)] public uint Score { get; set; }
            [Key(2)] public byte NoteJudge { get; set; }
            /// <summary>
            /// Holds at most 65535. An unchecked cast from a larger int would wrap, so 65536 would
            /// become 0.
            /// </summary>
            [Key(3)] public ushort Combo { get; set; }
        }

        /// <summary>
        /// The keys start at 2, so indexes 0 and 1 are both sent as nil: [nil, nil, FinalScore,
        /// MaxCombo]. Closing the gap would move both values.
        /// </summary>
        [PacketDefinition(7), MessagePackObject]
        public sealed class SongComplete : PacketBody
        {
            [Key(2)] public uint FinalScore { get; set; }
            [Key(3)] public ushort MaxCombo { get; set; }
        }

        /// <summary>
        /// Heartbeats run in both directions, each with its own answer: this one pairs with
        /// SC.ResClientHeartbeat, and SC.ServerHeartbeat with ResServerHeartbeat.
        /// </summary>
        [PacketDefinition(8), MessagePackObject]
        public sealed class ClientHeartbeat : EmptyPacketBody;

        [PacketDefinition(9), MessagePackObject]
        public sealed class ResServerHeartbeat : EmptyPacketBody;
    }

    /// <summary>Messages from the server to the game.</summary>
    public static class SC
    {
        [PacketDefinition(1), MessagePackObject]
        public sealed class WelcomeSession : AuthResultPacketBody
        {
            [Key(1)] public uint GameKey { get; set; }
        }

        [PacketDefinition(2), MessagePackObject]
        public sealed class EnterComplete : PacketBody
        {
            [Key(1)] public uint SelectedSong { get; set; }
            [Key(2)] public uint SelectedDifficulty { get; set; }
        }

        [PacketDefinition(3), MessagePackObject]
        public sealed class CancelGame : EmptyPacketBody;

        /// <summary>
        /// Success is 0 here, but 1 in the Result that WelcomeSession inherits.
        /// </summary>
        [PacketDefinition(4), MessagePackObject]
        public sealed class ResSelectDeck : PacketBody
        {
            [Key(1)] public CodeResult Result { get; set; }
        }

        [PacketDefinition(5), MessagePackObject]
        public sealed class OpponentDeck : DeckPacketBody;

        [PacketDefinition(6), MessagePackObject]
        public sealed class ResReady : EmptyPacketBody;

        [PacketDefinition(7), MessagePackObject]
        public sealed class StartLoading : EmptyPacketBody;

        [PacketDefinition(8), MessagePackObject]
        public sealed class StartGame : EmptyPacketBody;

        [PacketDefinition(9), MessagePackObject]
        public sealed class OpponentStatus : PacketBody
        {
            [Key(1)] public uint Score { get; set; }
        }

        [PacketDefinition(10), MessagePackObject]
        public sealed class ResSongComplete : EmptyPacketBody;

        [PacketDefinition(11), MessagePackObject]
        public sealed class OpponentSongComplete : PacketBody
        {
            [Key(1)] public uint OpponentFinalScore { get; set; }
        }

        /// <summary>
        /// The scores are a list of pairs, which MessagePack writes as an array of two-element
        /// arrays. A Dictionary would be written as a map instead, so changing the type would
        /// change the wire format.
        /// </summary>
        [PacketDefinition(12), MessagePackObject]
        public sealed class EndGame : PacketBody
        {
            /// <summary>The scores by account ID.</summary>
            [Key(1)] public List<KeyValuePair<uint, uint>>? FinalScores { get; set; }
            [Key(2)] public uint WinnerId { get; set; }
        }

        [PacketDefinition(13), MessagePackObject]
        public sealed class ServerHeartbeat : EmptyPacketBody;

        [PacketDefinition(14), MessagePackObject]
        public sealed class ResClientHeartbeat : EmptyPacketBody;
    }
}

/// <summary>The four stars with which a player takes part in a duel.</summary>
[MessagePackObject]
public class DeckPacketBody : PacketBody
{
    /// <summary>
    /// Keys 1 to 4 are taken for all derived messages, so a member added in one of them must start
    /// at 5.
    /// </summary>
    [Key(1)] public uint CharacterId1 { get; set; }
    [Key(2)] public uint CharacterId2 { get; set; }
    [Key(3)] public uint CharacterId3 { get; set; }
    [Key(4)] public uint CharacterId4 { get; set; }
}
// csharpier-ignore-end

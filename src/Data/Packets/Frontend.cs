/*
 * Defines the layout of the messages on the long-lived connection, with one nested class per
 * direction. PacketDefinitionAttribute.GetMessageTypes turns CS or SC into a dictionary from ID to
 * type, and throws if two messages in the same class share an ID. BinaryPacketStructure writes the
 * ID into the frame header and the members as a MessagePack array, in which each key is an index.
 * IDs, keys and member types are therefore the wire format and must match the server, whereas
 * class and property names are not sent.
 */
using MessagePack;

namespace Velmora.Data.Packets;

// csharpier-ignore-start
/// <summary>
/// Messages of the connection that stays open while the game runs. It carries chat, notices and the online status of
/// players.
/// </summary>
public static class Frontend
{
    /// <summary>
    /// Becomes the default in each new RegisterSession. Login counts its own version separately.
    /// </summary>
    public const int ProtocolVersion = 7;

    /// <summary>Progress of a star that is announced to the other players of a channel.</summary>
    public enum DisplayType { None, Awaken, GradeUp, StatUp, SuperStatUp }

    /// <summary>Messages from the game to the server.</summary>
    public static class CS
    {
        /// <summary>
        /// As a completion packet, it has its handle in bytes 12 to 15 of the frame and its
        /// MessagePack data from byte 16 on. The inherited Nothing occupies key 0, so the keys here
        /// start at 1.
        /// </summary>
        [PacketDefinition(2), MessagePackObject]
        public sealed class RegisterSession : AuthPacketBody
        {
            [Key(1)] public int ProtocolVersion { get; set; } = Frontend.ProtocolVersion;
            [Key(2)] public uint Guid { get; set; }
            [Key(3)] public ulong AuthCode { get; set; }
            [Key(4)] public string? Nick { get; set; }
            [Key(5)] public byte Nation { get; set; }
            [Key(6)] public ushort SuggestedChannel { get; set; }
        }

        /// <summary>
        /// PacketBody has no member with key 0, so MessagePack writes nil at that index: nation 2
        /// and channel 3 become [nil, 2, 3]. Renumbering the keys from 0 would shift what the
        /// receiver reads.
        /// </summary>
        [PacketDefinition(3), MessagePackObject]
        public sealed class ChangeChannel : PacketBody
        {
            [Key(1)] public byte Nation { get; set; }
            [Key(2)] public ushort ChannelId { get; set; }
        }

        [PacketDefinition(4), MessagePackObject]
        public sealed class GroupChat : PacketBody
        {
            [Key(1)] public string? Message { get; set; }
        }

        [PacketDefinition(5), MessagePackObject]
        public sealed class GroupNotifyGetCharacter : PacketBody
        {
            [Key(1)] public int CharacterBaseId { get; set; }
        }

        /// <summary>
        /// The message of the same name in SC repeats these members with keys that are two higher,
        /// because the sender's GUID and nick come first: Level is 5 here and 7 there.
        /// </summary>
        [PacketDefinition(6), MessagePackObject]
        public sealed class GroupNotifyRaiseCharacter : PacketBody
        {
            [Key(1)] public int CharacterBaseId { get; set; }
            /// <summary>
            /// Sent as a number, such as 2 for GradeUp, so inserting or reordering enum values
            /// would change the meaning of messages.
            /// </summary>
            [Key(2)] public DisplayType Type { get; set; }
            [Key(3)] public int Grade { get; set; }
            [Key(4)] public bool Awaken { get; set; }
            [Key(5)] public int Level { get; set; }
            [Key(6)] public int SkillLevel { get; set; }
            [Key(7)] public int StatUpLevel { get; set; }
            [Key(8)] public int TypeLevel { get; set; }
            [Key(9)] public int CostumeId { get; set; }
            [Key(10)] public int SuperStatUpLevel { get; set; }
        }

        /// <summary>
        /// Not quite empty on the wire: the inherited Nothing makes a one-element array of two
        /// bytes, so the frame has 12 + 2 = 14 bytes.
        /// </summary>
        [PacketDefinition(7), MessagePackObject]
        public sealed class Heartbeat : EmptyPacketBody;

        [PacketDefinition(8), MessagePackObject]
        public sealed class ReqNotice : EmptyPacketBody;

        [PacketDefinition(9), MessagePackObject]
        public sealed class ReqAuthForLobby : AuthPacketBody;

        [PacketDefinition(10), MessagePackObject]
        public sealed class PrivateChat : PacketBody
        {
            [Key(1)] public uint TargetGuid { get; set; }
            [Key(2)] public string? Message { get; set; }
        }

        /// <summary>
        /// The handle has no key because it is marked with IgnoreMember. The frame writer puts it
        /// before the MessagePack data, and ResUserStatus brings it back, which ties the reply to
        /// this request.
        /// </summary>
        [PacketDefinition(11), MessagePackObject]
        public sealed class ReqUserStatus : CompletionPacketBody
        {
            [Key(1)] public List<int>? GuidList { get; set; }
        }
    }

    /// <summary>Messages from the server to the game.</summary>
    public static class SC
    {
        /// <summary>
        /// The inherited Result uses 1 for success, while the CodeResult in ResAuthForLobby uses 0,
        /// so the two need different checks.
        /// </summary>
        [PacketDefinition(101), MessagePackObject]
        public sealed class WelcomeSession : AuthResultPacketBody;

        /// <summary>
        /// ChangeChannel sends nation and channel separately, but here they share one number:
        /// channel 3 of nation 2 is 23. The message carries no handle, so it can't be matched to a
        /// request by one.
        /// </summary>
        [PacketDefinition(102), MessagePackObject]
        public sealed class ChannelInfo : PacketBody
        {
            /// <summary>Nation times 10, plus the channel of that nation.</summary>
            [Key(1)] public ushort Channel { get; set; }
            [Key(2)] public bool Result { get; set; }
        }

        [PacketDefinition(103), MessagePackObject]
        public sealed class GroupChat : PacketBody
        {
            [Key(1)] public uint SenderGuid { get; set; }
            [Key(2)] public string? SenderNick { get; set; }
            [Key(3)] public string? Message { get; set; }
        }

        [PacketDefinition(104), MessagePackObject]
        public sealed class GroupNotifyGetCharacter : PacketBody
        {
            [Key(1)] public uint SenderGuid { get; set; }
            [Key(2)] public string? SenderNick { get; set; }
            [Key(3)] public int CharacterBaseId { get; set; }
        }

        [PacketDefinition(105), MessagePackObject]
        public sealed class GroupNotifyRaiseCharacter : PacketBody
        {
            [Key(1)] public uint SenderGuid { get; set; }
            [Key(2)] public string? SenderNick { get; set; }
            [Key(3)] public int CharacterBaseId { get; set; }
            [Key(4)] public DisplayType Type { get; set; }
            [Key(5)] public int Grade { get; set; }
            [Key(6)] public bool Awaken { get; set; }
            [Key(7)] public int Level { get; set; }
            [Key(8)] public int SkillLevel { get; set; }
            [Key(9)] public int StatUpLevel { get; set; }
            [Key(10)] public int TypeLevel { get; set; }
            [Key(11)] public int CostumeId { get; set; }
            [Key(12)] public int SuperStatUpLevel { get; set; }
        }

        [PacketDefinition(106), MessagePackObject]
        public sealed class ChatNotice : PacketBody
        {
            [Key(1)] public int Id { get; set; }
            [Key(2)] public byte Action { get; set; }
            [Key(3)] public byte Prefix { get; set; }
            /// <summary>
            /// The times are unsigned, so a plain subtraction wraps instead of going negative: 90 -
            /// 100 gives 4294967286. Compare them, or convert them to long first.
            /// </summary>
            [Key(4)] public uint CurrentServerTime { get; set; }
            [Key(5)] public uint StartTime { get; set; }
            [Key(6)] public uint EndTime { get; set; }
            [Key(7)] public string? Content { get; set; }
            [Key(8)] public string? Url { get; set; }
            [Key(9)] public bool UseAccessToken { get; set; }
        }

        /// <summary>Announces that the server will close for maintenance.</summary>
        [PacketDefinition(107), MessagePackObject]
        public sealed class InspectNotice : PacketBody
        {
            [Key(1)] public ushort NoticeId { get; set; }

            /// <summary>Number of the announcement. It increases as the maintenance approaches.</summary>
            [Key(2)] public byte NoticeSubId { get; set; }
            [Key(3)] public string? Content { get; set; }

            /// <summary>The text by nation.</summary>
            [Key(4)] public Dictionary<string, string>? ContentDict { get; set; }
            [Key(5)] public bool IsNotice { get; set; }
        }

        [PacketDefinition(108), MessagePackObject]
        public sealed class Heartbeat : EmptyPacketBody;

        /// <summary>
        /// Here the result has key 1, after the inherited Nothing, whereas WelcomeSession has it at
        /// key 0.
        /// </summary>
        [PacketDefinition(109), MessagePackObject]
        public sealed class ResAuthForLobby : AuthPacketBody
        {
            [Key(1)] public CodeResult Result { get; set; }
            [Key(2)] public ulong CertCode { get; set; }
        }

        [PacketDefinition(110), MessagePackObject]
        public sealed class PrivateChat : PacketBody
        {
            [Key(1)] public uint SenderGuid { get; set; }
            [Key(2)] public string? SenderNick { get; set; }
            [Key(3)] public string? Message { get; set; }
        }

        [PacketDefinition(111), MessagePackObject]
        public sealed class ResUserStatus : CompletionPacketBody
        {
            [Key(1)] public List<int>? AvailableUserGuids { get; set; }
        }

        [PacketDefinition(112), MessagePackObject]
        public sealed class PrivateChatFail : PacketBody
        {
            /// <summary>
            /// GetMessageTypes looks only at types nested directly in SC, so it does not come
            /// across this enum.
            /// </summary>
            public enum FailReasonType { UserNotOnline }

            [Key(1)] public FailReasonType FailReason { get; set; }
        }
    }
}
// csharpier-ignore-end

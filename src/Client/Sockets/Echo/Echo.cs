using MessagePack;
using Velmora.Data.Packets;

namespace Velmora;

// csharpier-ignore-start
/// <summary>The commands and messages of the text-based chat server. See <see cref="TextPacketStructure"/>.</summary>
public static class Echo
{
    /// <summary>Commands that the game sends.</summary>
    public static class CS
    {
        public sealed class Nick(int guid) : TextCommand("nick", guid);
        public sealed class Say(CompoundPacket content) : TextCommand("say", content);
        public sealed class Pvt(int guid, CompoundPacket content) : TextCommand("pvt", guid, content);
        public sealed class Quit() : TextCommand("quit", "bye");
        public sealed class Info(string target) : TextCommand("info", target);
        public sealed class JoinRoom(string room) : TextCommand("join", room);
        public sealed class SayRoom(string room, CompoundPacket content) : TextCommand("sayroom", room, content);
        public sealed class ByeRoom(string room) : TextCommand("byeroom", room);
        public sealed class Invite(int guid, string room) : TextCommand("invite", guid, room);
    }

    /// <summary>Messages that the game receives. The server forwards them unchanged from other players.</summary>
    public static class SC
    {
        [PacketDefinition(1), MessagePackObject]
        public sealed class Chat : CompoundPacket
        {
            public enum Kind { Public = 1, Private }

            [Key(0)] public int SenderGuid { get; set; }
            [Key(1)] public Kind ChatType { get; set; }
            [Key(2)] public string? SenderNick { get; set; }
            [Key(3)] public string? Message { get; set; }
        }

        [PacketDefinition(2), MessagePackObject]
        public sealed class NotifyGetCharacter : StarNotification;

        [PacketDefinition(3), MessagePackObject]
        public sealed class NotifyAwakenCharacter : StarNotification;
    }

    /// <summary>Tells other players that a player got or awakened a star.</summary>
    [MessagePackObject]
    public class StarNotification : CompoundPacket
    {
        [Key(0)] public int SenderGuid { get; set; }
        [Key(1)] public string? SenderNick { get; set; }
        [Key(2)] public int CharacterBaseId { get; set; }
    }
}
// csharpier-ignore-end

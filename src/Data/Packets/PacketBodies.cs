using System.Reflection;
using MessagePack;

namespace Velmora.Data.Packets;

/// <summary>
/// Assigns a message type its ID on the wire. IDs are unique only among the messages of one direction of one
/// connection.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PacketDefinitionAttribute(byte protocolId) : Attribute
{
    public byte ProtocolId { get; } = protocolId;

    /// <summary>
    /// Returns the message types that are nested in a class, by their IDs. Each such class contains the messages of one
    /// direction.
    /// </summary>
    public static Dictionary<int, Type> GetMessageTypes(Type messageContainer) =>
        messageContainer
            .GetNestedTypes()
            .Where(static type => type.IsDefined(typeof(PacketDefinitionAttribute)))
            .ToDictionary(static type => (int)GetId(type));

    /// <summary>Returns the ID of a message type.</summary>
    public static byte GetId(Type body) =>
        body.GetCustomAttribute<PacketDefinitionAttribute>()?.ProtocolId
        ?? throw new InvalidOperationException($"Invalid packet definition: {body.Name} has no [PacketDefinition].");
}

/// <summary>A message between the game and a server.</summary>
public abstract class PacketBodyBase;

/// <summary>A message that is sent as MessagePack, with its members in the order of their keys.</summary>
public abstract class PacketBody : PacketBodyBase;

// csharpier-ignore-start
/// <summary>A message that consists only of its type.</summary>
[MessagePackObject]
public class EmptyPacketBody : PacketBody
{
    [Key(0)] public byte Nothing { get; set; }
}

/// <summary>A request that expects a reply, or the reply. Both carry the same handle.</summary>
public abstract class CompletionPacketBody : PacketBody
{
    [IgnoreMember] public int CompletionHandle { get; set; }
}

/// <summary>A request or a reply for logging in to a server.</summary>
[MessagePackObject]
public class AuthPacketBody : CompletionPacketBody
{
    [Key(0)] public byte Nothing { get; set; }
}

/// <summary>Tells whether a server has accepted the player's registration.</summary>
[MessagePackObject]
public class AuthResultPacketBody : CompletionPacketBody
{
    public enum AuthResult : sbyte { ERROR = -1, SUCCESS = 1 }

    [Key(0)] public AuthResult Result { get; set; }
}
// csharpier-ignore-end

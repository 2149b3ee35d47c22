using System.Reflection;
using MessagePack;

namespace Velmora.Data.Packets;

/// <summary>
/// The number that a message travels under. Each direction of each connection has numbers of its own.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PacketDefinitionAttribute(byte protocolId) : Attribute
{
    public byte ProtocolId { get; } = protocolId;

    /// <summary>The messages of one direction, which stand in one class, by their numbers.</summary>
    public static Dictionary<int, Type> GetMessageTypes(Type direction) =>
        direction
            .GetNestedTypes()
            .Where(static type => type.IsDefined(typeof(PacketDefinitionAttribute)))
            .ToDictionary(static type => (int)GetId(type));

    public static byte GetId(Type body) =>
        body.GetCustomAttribute<PacketDefinitionAttribute>()?.ProtocolId
        ?? throw new InvalidOperationException($"Invalid packet definition: {body.Name} has no number.");
}

/// <summary>A message between game and server.</summary>
public abstract class PacketBodyBase;

/// <summary>One that travels as MessagePack, its members in the order of their keys.</summary>
public abstract class PacketBody : PacketBodyBase;
// csharpier-ignore-start

/// <summary>One that says everything by its kind.</summary>
[MessagePackObject]
public class EmptyPacketBody : PacketBody
{
    [Key(0)] public byte Nothing { get; set; }
}

/// <summary>A question or its answer: both carry the same handle.</summary>
public abstract class CompletionPacketBody : PacketBody
{
    [IgnoreMember] public int CompletionHandle { get; set; }
}

/// <summary>A question or an answer on the way into a server.</summary>
[MessagePackObject]
public class AuthPacketBody : CompletionPacketBody
{
    [Key(0)] public byte Nothing { get; set; }
}

/// <summary>Whether a server lets the player in.</summary>
[MessagePackObject]
public class AuthResultPacketBody : CompletionPacketBody
{
    public enum AuthResult : sbyte { ERROR = -1, SUCCESS = 1 }

    [Key(0)] public AuthResult Result { get; set; }
}
// csharpier-ignore-end

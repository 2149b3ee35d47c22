using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>A server to which games stay connected.</summary>
/// <param name="messageContainer">Class that contains the types of the messages that the server receives.</param>
abstract class SocketEndpoint(Type messageContainer)
{
    /// <summary>The types of the messages that the server receives, by their IDs.</summary>
    public IReadOnlyDictionary<int, Type> Messages { get; } =
        PacketDefinitionAttribute.GetMessageTypes(messageContainer);

    /// <summary>Called for each message. <see cref="SocketServer"/> makes all calls one after another.</summary>
    public abstract void HandleMessage(Peer peer, PacketBodyBase message);

    /// <summary>Called when a connection has ended, no matter which side has closed it.</summary>
    public virtual void OnDisconnected(Peer peer) { }
}

using System.Reflection;
using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// Passes each message of a server to a private method of an object. The method is called "pf" and the name of the
/// message, such as pfGroupChat.
/// </summary>
public sealed class PacketProcessor
{
    readonly object target;
    readonly PacketStructure structure;
    readonly Dictionary<int, (Type Type, MethodInfo Method)> handlers = [];

    /// <summary>Finds the methods that handle messages.</summary>
    /// <param name="messageContainer">The class that contains the messages, such as <see cref="Frontend.SC"/>.</param>
    public PacketProcessor(object target, Type messageContainer, PacketStructure? structure = null)
    {
        this.target = target;
        this.structure = structure ?? BinaryPacketStructure.Instance;
        const BindingFlags privateMethods = BindingFlags.NonPublic | BindingFlags.Instance;
        foreach (var (id, type) in PacketDefinitionAttribute.GetMessageTypes(messageContainer))
        {
            var method = target.GetType().GetMethod($"pf{type.Name}", privateMethods);
            if (method != null)
                handlers.Add(id, (type, method));
        }
    }

    /// <summary>Handles a message. Returns false if the object has no method for it.</summary>
    public bool OnServerMessage(int protocolId, byte[] frame)
    {
        if (!handlers.TryGetValue(protocolId, out var handler))
            return false;
        object message = structure.Read(frame, handler.Type);
        handler.Method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, [message], null);
        return true;
    }
}

/// <summary>
/// A session that handles messages with methods of its own. See <see cref="PacketProcessor"/>. Other objects can be
/// attached as additional handlers.
/// </summary>
public abstract class PacketHandledSession : TcpSession
{
    readonly HashSet<int> replyIds;
    readonly HashSet<int> unknownIds = [];
    readonly List<PacketProcessor> processors;

    /// <param name="messageContainer">The class that contains the messages, such as <see cref="Frontend.SC"/>.</param>
    protected PacketHandledSession(
        string sessionName,
        string host,
        ushort port,
        Type messageContainer,
        PacketStructure? structure = null
    )
        : base(sessionName, host, port, structure)
    {
        replyIds =
        [
            .. PacketDefinitionAttribute
                .GetMessageTypes(messageContainer)
                .Where(static entry => entry.Value.IsSubclassOf(typeof(CompletionPacketBody)))
                .Select(static entry => entry.Key),
        ];
        processors = [new(this, messageContainer, structure)];
    }

    public void AttachPacketHandler(PacketProcessor processor) => processors.Add(processor);

    public void DetachPacketHandler(PacketProcessor processor) => processors.Remove(processor);

    protected override void OnServerMessage(int protocolId, byte[] frame)
    {
        if (replyIds.Contains(protocolId))
        {
            OnCompletion(frame);
            return;
        }
        bool isHandled = false;
        foreach (var processor in processors)
            isHandled |= processor.OnServerMessage(protocolId, frame);
        if (!isHandled && unknownIds.Add(protocolId))
            Debug.LogWarning($"{SessionName}: Unhandled message id {protocolId}");
    }
}

using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// Brings each question together with its answer. Either the answer comes, or the failure; never both, never nothing
/// once the connection ends.
/// </summary>
public sealed class CompletionHandler(PacketStructure structure, Action<CompletionPacketBody> send)
{
    readonly List<(CompletionPacketBody Question, PendingRequest Who)> unsent = [];
    readonly Dictionary<int, PendingRequest> sent = [];

    int lastHandle = 1;

    /// <summary>Asks now, or as soon as the server lets the player in.</summary>
    /// <param name="replyType">The kind of message that answers it.</param>
    public void SendRequest(
        CompletionPacketBody request,
        bool isReady,
        Type replyType,
        Action<PacketBodyBase> onReply,
        Action? failed
    )
    {
        request.CompletionHandle = ++lastHandle;
        var pending = new PendingRequest(replyType, onReply, failed);
        if (isReady)
            Send(request, pending);
        else
            unsent.Add((request, pending));
    }

    public void SendPending()
    {
        (CompletionPacketBody, PendingRequest)[] ready = [.. unsent];
        unsent.Clear();
        foreach (var (request, pending) in ready)
            Send(request, pending);
    }

    public void OnCompletion(int handle, byte[] frame)
    {
        if (!sent.TryGetValue(handle, out var pending))
        {
            Debug.LogWarning($"Invalid pending task handle {handle}");
            return;
        }
        var reply = structure.Read(frame, pending.ReplyType); // what can't be read ends the connection, and who waits hears of that
        sent.Remove(handle);
        pending.OnReply(reply);
    }

    /// <summary>Tells all who wait that nothing will come: first those whose question never left.</summary>
    public void FailAll()
    {
        PendingRequest[] all = [.. unsent.Select(static entry => entry.Who), .. sent.Values];
        unsent.Clear();
        sent.Clear();
        foreach (var pending in all)
            pending.OnFailed?.Invoke();
    }

    void Send(CompletionPacketBody request, PendingRequest pending)
    {
        sent[request.CompletionHandle] = pending;
        send(request);
    }

    readonly record struct PendingRequest(Type ReplyType, Action<PacketBodyBase> OnReply, Action? OnFailed);
}

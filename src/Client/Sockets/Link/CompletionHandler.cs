using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// Assigns the replies of a server to the requests of the game. For each request, exactly one of its callbacks is
/// called: with the reply, or when the connection ends without one.
/// </summary>
public sealed class CompletionHandler(PacketStructure structure, Action<CompletionPacketBody> send)
{
    readonly List<(CompletionPacketBody Request, PendingRequest Pending)> unsent = [];
    readonly Dictionary<int, PendingRequest> sent = [];

    int lastHandle = 1; // The first request gets the handle 2.

    /// <summary>Sends a request, or stores it until <see cref="SendPending"/> if the server is not ready.</summary>
    /// <param name="isReady">Whether to send the request immediately.</param>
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

    /// <summary>Sends the stored requests. Called when the server has accepted the player.</summary>
    public void SendPending()
    {
        (CompletionPacketBody, PendingRequest)[] ready = [.. unsent];
        unsent.Clear();
        foreach (var (request, pending) in ready)
            Send(request, pending);
    }

    /// <summary>Passes a reply to the callback of its request.</summary>
    public void OnCompletion(int handle, byte[] frame)
    {
        if (!sent.TryGetValue(handle, out var pending))
        {
            Debug.LogWarning($"Invalid pending task handle {handle}");
            return;
        }
        // An invalid reply throws an exception, which ends the connection. Remove the request only afterwards, so that
        // it is reported as failed then.
        var reply = structure.Read(frame, pending.ReplyType);
        sent.Remove(handle);
        pending.OnReply(reply);
    }

    /// <summary>Reports all requests as failed: first those that have not been sent, then the others.</summary>
    public void FailAll()
    {
        PendingRequest[] all = [.. unsent.Select(static entry => entry.Pending), .. sent.Values];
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

    /// <summary>The expected type of a reply, and the callbacks of the request.</summary>
    readonly record struct PendingRequest(Type ReplyType, Action<PacketBodyBase> OnReply, Action? OnFailed);
}

using Velmora.Data.Packets;

namespace Velmora;

// Sending of messages and requests.
partial class TcpSession
{
    /// <summary>Sends a message. Does nothing if there is no connection.</summary>
    protected void Send(PacketBodyBase body) => connection.Send(Structure.Write(body));

    /// <summary>Sends a request as soon as the session is registered.</summary>
    /// <param name="onReply">Called with the reply.</param>
    /// <param name="failed">
    /// Called if the server can't be reached or the connection ends before the reply arrives. Called immediately if the
    /// session is turned off.
    /// </param>
    protected void GenericSendAndRecv<TReply>(CompletionPacketBody request, Action<TReply> onReply, Action? failed)
        where TReply : PacketBodyBase
    {
        if (active)
            completions.SendRequest(request, Available, typeof(TReply), reply => onReply((TReply)reply), failed);
        else
            failed?.Invoke();
    }

    protected void OnCompletion(byte[] frame) =>
        completions.OnCompletion(BinaryPacketStructure.GetHandle(frame), frame);
}

using Velmora.Data.Packets;

namespace Velmora;

partial class TcpSession
{
    /// <summary>Says it once; nobody hears it while there is no connection.</summary>
    protected void Send(PacketBodyBase body) => connection.Send(Structure.Write(body));

    /// <summary>
    /// Asks, and hears the answer or that none will come. A question from before the registration waits for it; while
    /// the session is off it fails at once.
    /// </summary>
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

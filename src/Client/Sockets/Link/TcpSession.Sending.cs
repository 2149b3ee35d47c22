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
    protected void GenericSendAndRecv<TAnswer>(CompletionPacketBody question, Action<TAnswer> answered, Action? failed)
        where TAnswer : PacketBodyBase
    {
        if (active)
            completions.Ask(question, Available, typeof(TAnswer), answer => answered((TAnswer)answer), failed);
        else
            failed?.Invoke();
    }

    protected void OnCompletion(byte[] frame) => completions.OnCompletion(BinaryPacketStructure.HandleOf(frame), frame);
}

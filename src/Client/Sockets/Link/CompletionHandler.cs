using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// Brings each question together with its answer. Either the answer comes, or the failure; never both, never nothing
/// once the connection ends.
/// </summary>
public sealed class CompletionHandler(PacketStructure structure, Action<CompletionPacketBody> send)
{
    readonly List<(CompletionPacketBody Question, Waiting Who)> unsent = [];
    readonly Dictionary<int, Waiting> sent = [];

    int lastHandle = 1;

    /// <summary>Asks now, or as soon as the server lets the player in.</summary>
    /// <param name="answer">The kind of message that answers it.</param>
    public void Ask(
        CompletionPacketBody question,
        bool now,
        Type answer,
        Action<PacketBodyBase> answered,
        Action? failed
    )
    {
        question.CompletionHandle = ++lastHandle;
        var who = new Waiting(answer, answered, failed);
        if (now)
            Send(question, who);
        else
            unsent.Add((question, who));
    }

    public void SendWaiting()
    {
        (CompletionPacketBody, Waiting)[] now = [.. unsent];
        unsent.Clear();
        foreach (var (question, who) in now)
            Send(question, who);
    }

    public void OnCompletion(int handle, byte[] frame)
    {
        if (!sent.TryGetValue(handle, out var who))
        {
            Debug.LogWarning($"Invalid pending task handle {handle}");
            return;
        }
        var answer = structure.Read(frame, who.Answer); // what can't be read ends the connection, and who waits hears of that
        sent.Remove(handle);
        who.Answered(answer);
    }

    /// <summary>Tells all who wait that nothing will come: first those whose question never left.</summary>
    public void FailAll()
    {
        Waiting[] all = [.. unsent.Select(static entry => entry.Who), .. sent.Values];
        unsent.Clear();
        sent.Clear();
        foreach (var who in all)
            who.Failed?.Invoke();
    }

    void Send(CompletionPacketBody question, Waiting who)
    {
        sent[question.CompletionHandle] = who;
        send(question);
    }

    readonly record struct Waiting(Type Answer, Action<PacketBodyBase> Answered, Action? Failed);
}

using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Brings each question together with its answer. Either the answer comes, or the failure; never both, never nothing once the connection ends.</summary>
public sealed class CompletionHandler(Action<CompletionPacketBody> send)
{
    readonly List<(CompletionPacketBody Question, Waiting Who)> unsent = [];
    readonly Dictionary<int, Waiting> sent = [];

    int lastHandle = 1;

    /// <summary>Asks now, or as soon as the server lets the player in.</summary>
    /// <param name="answered">Hears the frame of the answer.</param>
    public void Ask(CompletionPacketBody question, bool now, Action<byte[]> answered, Action? failed)
    {
        question.CompletionHandle = ++lastHandle;
        var who = new Waiting(answered, failed);
        if (now) Send(question, who);
        else unsent.Add((question, who));
    }

    public void SendWaiting()
    {
        (CompletionPacketBody, Waiting)[] now = [.. unsent];
        unsent.Clear();
        foreach (var (question, who) in now) Send(question, who);
    }

    public void OnCompletion(int handle, byte[] frame)
    {
        if (sent.Remove(handle, out var who)) who.Answered(frame);
        else Debug.LogWarning($"Nobody waits for answer {handle}.");
    }

    /// <summary>Tells all who wait that nothing will come: first those whose question never left.</summary>
    public void FailAll()
    {
        Waiting[] all = [.. unsent.Select(static entry => entry.Who), .. sent.Values];
        unsent.Clear();
        sent.Clear();
        foreach (var who in all) who.Failed?.Invoke();
    }

    void Send(CompletionPacketBody question, Waiting who)
    {
        sent[question.CompletionHandle] = who;
        send(question);
    }

    readonly record struct Waiting(Action<byte[]> Answered, Action? Failed);
}

using Orrik.Host;

namespace Velmora;

/// <summary>
/// Keeps a player from filling the chat: not the same again within 5 seconds, and no fifth message within 10.
/// </summary>
sealed class ChatFlood
{
    const double SameAgain = 5;
    const double Burst = 10;
    const double Silence = 30;
    const int BurstCount = 4;

    readonly Queue<double> recent = [];
    (string Text, double Time)? last;
    double silentUntil;

    /// <summary>The key of what to tell the player; null when the message may go out.</summary>
    public string? Refuse(string text)
    {
        double now = Clock.RealTime;
        if (now < silentUntil)
            return "CHAT_BLOCK_CONTINUAL_INPUT";
        if (last is var (before, time) && before == text && now < time + SameAgain)
            return "CHAT_BLOCK_SAME_INPUT";
        if (recent.Count == BurstCount && now < recent.Peek() + Burst)
        {
            silentUntil = now + Silence;
            return "CHAT_BLOCK_CONTINUAL_INPUT";
        }
        last = (text, now);
        recent.Enqueue(now);
        if (recent.Count > BurstCount)
            recent.Dequeue();
        return null;
    }
}

using Orrik.Host;

namespace Velmora;

/// <summary>
/// Keeps a player from filling the chat: not the same again within 5 seconds, and no fifth message within 10.
/// </summary>
sealed class ChatRateLimiter
{
    const double MinRepeatSeconds = 5;
    const double PeriodSeconds = 10;
    const double BlockSeconds = 30;
    const int MaxMessagesPerPeriod = 4;

    readonly Queue<double> sentTimes = [];
    (string Text, double Time)? lastMessage;
    double blockedUntil;

    /// <summary>The key of what to tell the player; null when the message may go out.</summary>
    public string? GetRejectionKey(string text)
    {
        double now = Clock.RealTime;
        if (now < blockedUntil)
            return "CHAT_BLOCK_CONTINUAL_INPUT";
        if (lastMessage is var (before, previous) && before == text && now < previous + MinRepeatSeconds)
            return "CHAT_BLOCK_SAME_INPUT";
        if (sentTimes.Count == MaxMessagesPerPeriod && now < sentTimes.Peek() + PeriodSeconds)
        {
            blockedUntil = now + BlockSeconds;
            return "CHAT_BLOCK_CONTINUAL_INPUT";
        }
        lastMessage = (text, now);
        sentTimes.Enqueue(now);
        if (sentTimes.Count > MaxMessagesPerPeriod)
            sentTimes.Dequeue();
        return null;
    }
}

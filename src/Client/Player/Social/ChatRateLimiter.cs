using Orrik.Host;

namespace Velmora;

/// <summary>
/// Limits how often the player can write in the chat: at most four messages in 10 seconds, and not the same message
/// twice in 5 seconds. Five messages in 10 seconds block the chat for 30 seconds.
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

    /// <summary>
    /// Returns null if the message can be sent, and counts it. Otherwise returns the key of the text that tells the
    /// player why it can't.
    /// </summary>
    public string? GetRejectionKey(string text)
    {
        double now = Clock.RealTime;
        if (now < blockedUntil)
            return "CHAT_BLOCK_CONTINUAL_INPUT";
        if (lastMessage is { } previous && previous.Text == text && now < previous.Time + MinRepeatSeconds)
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

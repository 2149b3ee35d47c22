using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// An announced maintenance of one hour. The server only announces it and keeps running, to test how the game reacts.
/// </summary>
sealed class Maintenance(TimeProvider clock, DateTimeOffset start)
{
    static readonly TimeSpan duration = TimeSpan.FromHours(1);

    /// <summary>Minutes before the start at which players are notified.</summary>
    static readonly int[] noticeMinutes = [10, 5, 3, 2, 1];

    public DateTimeOffset Start => start;
    public DateTimeOffset End => start + duration;
    public bool IsOver => clock.GetUtcNow() >= End;

    /// <summary>The latest notification. Null before the first one, and after the maintenance has begun.</summary>
    public Frontend.SC.InspectNotice? Notice
    {
        get
        {
            var remaining = start - clock.GetUtcNow();
            int sentNotices = noticeMinutes.Count(minutes => remaining <= TimeSpan.FromMinutes(minutes));
            return sentNotices == 0 || remaining <= TimeSpan.Zero ? null : CreateNotice(sentNotices - 1);
        }
    }

    /// <summary>Schedules the notifications that are still to come.</summary>
    public void Announce(SocketServer sockets)
    {
        foreach (var (index, minutes) in noticeMinutes.Index())
        {
            var delay = start - TimeSpan.FromMinutes(minutes) - clock.GetUtcNow();
            if (delay > TimeSpan.Zero)
                sockets.Schedule(delay, () => sockets.Chat.Broadcast(CreateNotice(index)));
        }
    }

    static Frontend.SC.InspectNotice CreateNotice(int index) =>
        new()
        {
            NoticeId = 1,
            NoticeSubId = (byte)index,
            IsNotice = true,
        };
}

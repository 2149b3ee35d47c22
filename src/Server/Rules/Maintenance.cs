using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>An hour in which the server is said to be closed. It goes on all the same: this is a rehearsal.</summary>
sealed class Maintenance(TimeProvider clock, DateTimeOffset start)
{
    static readonly TimeSpan length = TimeSpan.FromHours(1);

    /// <summary>Minutes before the start at which players are told.</summary>
    static readonly int[] moments = [10, 5, 3, 2, 1];

    public DateTimeOffset Start => start;
    public DateTimeOffset End => start + length;
    public bool IsOver => clock.GetUtcNow() >= End;

    /// <summary>What players were told last; nothing before the first moment, and once it has begun.</summary>
    public Frontend.SC.InspectNotice? Notice
    {
        get
        {
            var left = start - clock.GetUtcNow();
            int passed = moments.Count(minutes => left <= TimeSpan.FromMinutes(minutes));
            return passed == 0 || left <= TimeSpan.Zero ? null : NoticeOf(passed - 1);
        }
    }

    /// <summary>Tells everybody at each moment that is still to come.</summary>
    public void Announce(SocketServer sockets)
    {
        foreach (var (at, minutes) in moments.Index())
            if (start - TimeSpan.FromMinutes(minutes) - clock.GetUtcNow() is var wait && wait > TimeSpan.Zero)
                sockets.Later(wait, () => sockets.Chat.TellAll(NoticeOf(at)));
    }

    static Frontend.SC.InspectNotice NoticeOf(int moment) =>
        new()
        {
            NoticeId = 1,
            NoticeSubId = (byte)moment,
            IsNotice = true,
        };
}

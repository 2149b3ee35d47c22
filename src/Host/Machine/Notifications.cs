namespace Orrik.Host;

/// <summary>A notice for the player at a later time; a daily one comes again every day.</summary>
public readonly record struct Notification(int Id, DateTime At, bool Daily, string Text);

/// <summary>Reserves notices for the time when the game is closed. A desktop shows none, so they are only kept in memory.</summary>
public sealed class Notifications
{
    readonly Dictionary<int, Notification> reserved = [];

    public IReadOnlyCollection<Notification> Reserved => reserved.Values;

    public void Reserve(int id, int afterSeconds, string text) =>
        reserved[id] = new(id, Clock.Now.AddSeconds(afterSeconds), false, text);

    /// <summary>Reserves a notice for this time of every day. Its id is the hour.</summary>
    public void ReserveDaily(int hour, int minute, int second, string text)
    {
        var today = Clock.Now.Date.Add(new(hour, minute, second));
        reserved[hour] = new(hour, today < Clock.Now ? today.AddDays(1) : today, true, text);
    }

    public void Cancel(int id) => reserved.Remove(id);
}

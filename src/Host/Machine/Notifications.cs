namespace Orrik.Host;

/// <summary>A notice for the player at a later time; a daily one comes again every day.</summary>
public readonly record struct Notification(int Id, DateTime At, bool Daily, string Text);

/// <summary>
/// Reserves notices for when nobody sees the game. They are shown while its window is minimised; of a closed game
/// nothing is left that could.
/// </summary>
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

    /// <summary>The texts whose time has come, once each; daily ones wait for their next day.</summary>
    public IReadOnlyList<string> TakeDue()
    {
        var now = Clock.Now;
        Notification[] due = [.. reserved.Values.Where(notice => notice.At <= now).OrderBy(static notice => notice.At)];
        foreach (var notice in due)
            if (notice.Daily)
                reserved[notice.Id] = notice with { At = notice.At.AddDays(1 + (now - notice.At).Days) };
            else
                reserved.Remove(notice.Id);
        return [.. due.Select(static notice => notice.Text)];
    }
}

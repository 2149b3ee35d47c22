namespace Orrik.Host;

/// <summary>A notice for the player at a later time; a daily one comes again every day.</summary>
public readonly record struct Notification(int Id, DateTime DueTime, bool IsDaily, string Text);

/// <summary>
/// Reserves notices for when nobody sees the game. They are shown while its window is minimised; of a closed game
/// nothing is left that could.
/// </summary>
public sealed class Notifications
{
    readonly Dictionary<int, Notification> scheduled = [];

    public IReadOnlyCollection<Notification> Scheduled => scheduled.Values;

    public void Schedule(int id, int afterSeconds, string text) =>
        scheduled[id] = new(id, Clock.Now.AddSeconds(afterSeconds), false, text);

    /// <summary>Reserves a notice for this time of every day. Its id is the hour.</summary>
    public void ScheduleDaily(int hour, int minute, int second, string text)
    {
        var next = Clock.Now.Date.Add(new(hour, minute, second));
        scheduled[hour] = new(hour, next < Clock.Now ? next.AddDays(1) : next, true, text);
    }

    public void Cancel(int id) => scheduled.Remove(id);

    /// <summary>The texts whose time has come, once each; daily ones wait for their next day.</summary>
    public IReadOnlyList<string> TakeDue()
    {
        var now = Clock.Now;
        Notification[] due =
        [
            .. scheduled
                .Values.Where(notification => notification.DueTime <= now)
                .OrderBy(static notification => notification.DueTime),
        ];
        foreach (var notification in due)
            if (notification.IsDaily)
                scheduled[notification.Id] = notification with
                {
                    DueTime = notification.DueTime.AddDays(1 + (now - notification.DueTime).Days),
                };
            else
                scheduled.Remove(notification.Id);
        return [.. due.Select(static notification => notification.Text)];
    }
}

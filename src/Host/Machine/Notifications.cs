namespace Orrik.Host;

/// <summary>A notification that is shown at a later time.</summary>
/// <param name="DueTime">The local time when it is due.</param>
/// <param name="IsDaily">Whether it is repeated every day.</param>
public readonly record struct Notification(int Id, DateTime DueTime, bool IsDaily, string Text);

/// <summary>
/// Schedules notifications for players who don't see the game at the moment. They are shown while the window is
/// minimized, but not after the game was closed.
/// </summary>
public sealed class Notifications
{
    readonly Dictionary<int, Notification> scheduled = [];

    public IReadOnlyCollection<Notification> Scheduled => scheduled.Values;

    /// <summary>Schedules a notification. It replaces any other one with the same ID.</summary>
    public void Schedule(int id, int afterSeconds, string text) =>
        scheduled[id] = new(id, Clock.Now.AddSeconds(afterSeconds), false, text);

    /// <summary>Schedules a notification for this local time of every day. Its ID is the hour.</summary>
    public void ScheduleDaily(int hour, int minute, int second, string text)
    {
        var next = Clock.Now.Date.Add(new(hour, minute, second));
        if (next < Clock.Now)
            next = next.AddDays(1);
        scheduled[hour] = new(hour, next, true, text);
    }

    public void Cancel(int id) => scheduled.Remove(id);

    /// <summary>
    /// Returns the texts of all notifications that are due, and removes them. Daily ones are scheduled again for the
    /// next day.
    /// </summary>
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
        {
            if (notification.IsDaily)
                scheduled[notification.Id] = notification with
                {
                    DueTime = notification.DueTime.AddDays(1 + (now - notification.DueTime).Days),
                };
            else
                scheduled.Remove(notification.Id);
        }
        return [.. due.Select(static notification => notification.Text)];
    }
}

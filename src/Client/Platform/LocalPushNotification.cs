using Orrik.Host;

namespace Velmora;

/// <summary>
/// Schedules notifications that the system shows while the game is not open. The player's settings and the rules of
/// their country decide at which times of the day that is allowed.
/// </summary>
public static class LocalPushNotification
{
    const int NightStartHour = 21;
    const int NightEndHour = 8;

    public static void InitializeNotification() => VL2LocalNotificationHelper.InitializeNotification();

    public static void CancelPush(int pushId) => VL2LocalNotificationHelper.CancelPush(pushId);

    /// <summary>
    /// Schedules a notification. Does nothing if its time has already come, or if notifications are not allowed then.
    /// </summary>
    public static void ReservePush(int pushId, int afterSecond, string msg)
    {
        if (afterSecond >= 1 && IsAvailableTime(Clock.Now.AddSeconds(afterSecond)))
            VL2LocalNotificationHelper.ReservePush(pushId, afterSecond, msg);
    }

    /// <summary>
    /// Schedules a daily notification, whose ID is the hour. Does nothing if notifications are not allowed when it
    /// would first appear.
    /// </summary>
    public static void ReservePushEveryDay(int hourOfDay, int minute, int second, string msg)
    {
        var firstTime = Clock.Now.Date.Add(new(hourOfDay, minute, second));
        if (IsAvailableTime(firstTime < Clock.Now ? firstTime.AddDays(1) : firstTime))
            VL2LocalNotificationHelper.ReservePushEveryDay(hourOfDay, minute, second, msg);
    }

    /// <summary>
    /// Returns whether notifications are allowed at a local time. Always false until the country of the account is
    /// known, because its rules apply.
    /// </summary>
    public static bool IsAvailableTime(DateTime target)
    {
        var settings = GameSettingManager.Instance;
        return ClientAuthInfo.Instance.RegNation != ""
            && settings.DaytimePush
            && (settings.NighttimePush || !IsNightTime(target.Hour));
    }

    /// <summary>
    /// Returns whether the player has to agree separately to notifications at this hour. Only South Korea requires
    /// that.
    /// </summary>
    public static bool IsNightTime(int hour) =>
        ClientAuthInfo.Instance.RegNation.Equals("kr", StringComparison.OrdinalIgnoreCase)
        && hour is >= NightStartHour or < NightEndHour;
}

/// <summary>Passes notifications to the system.</summary>
public static class VL2LocalNotificationHelper
{
    /// <summary>Does nothing, because notifications need no preparation on a desktop.</summary>
    public static void InitializeNotification() { }

    public static void ReservePush(int id, int seconds, string text) =>
        Platform.Notifications.Schedule(id, seconds, text);

    /// <summary>Schedules a daily notification, whose ID is the hour.</summary>
    public static void ReservePushEveryDay(int hour, int minute, int second, string text) =>
        Platform.Notifications.ScheduleDaily(hour, minute, second, text);

    public static void CancelPush(int id) => Platform.Notifications.Cancel(id);
}

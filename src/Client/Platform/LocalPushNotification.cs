using Orrik.Host;

namespace Velmora;

/// <summary>
/// Notices that the machine shows while nobody sees the game. The player has a say in when they may come.
/// </summary>
public static class LocalPushNotification
{
    const int NightStartHour = 21;
    const int NightEndHour = 8;

    public static void InitializeNotification() => VL2LocalNotificationHelper.InitializeNotification();

    public static void CancelPush(int pushId) => VL2LocalNotificationHelper.CancelPush(pushId);

    public static void ReservePush(int pushId, int afterSecond, string msg)
    {
        if (afterSecond >= 1 && IsAvailableTime(Clock.Now.AddSeconds(afterSecond)))
            VL2LocalNotificationHelper.ReservePush(pushId, afterSecond, msg);
    }

    /// <summary>Whether it may come is decided once, for the first day.</summary>
    public static void ReservePushEveryDay(int hourOfDay, int minute, int second, string msg)
    {
        var firstTime = Clock.Now.Date.Add(new(hourOfDay, minute, second));
        if (IsAvailableTime(firstTime < Clock.Now ? firstTime.AddDays(1) : firstTime))
            VL2LocalNotificationHelper.ReservePushEveryDay(hourOfDay, minute, second, msg);
    }

    /// <summary>Nobody is disturbed before the account has a nation, whose rules hold.</summary>
    public static bool IsAvailableTime(DateTime target)
    {
        var settings = GameSettingManager.Instance;
        return ClientAuthInfo.Instance.RegNation != ""
            && settings.DaytimePush
            && (settings.NighttimePush || !IsNightTime(target.Hour));
    }

    /// <summary>Only one nation has a night in which a consent of its own is needed.</summary>
    public static bool IsNightTime(int hour) =>
        ClientAuthInfo.Instance.RegNation.Equals("kr", StringComparison.OrdinalIgnoreCase)
        && hour is >= NightStartHour or < NightEndHour;
}

/// <summary>Hands notices to the machine.</summary>
public static class VL2LocalNotificationHelper
{
    /// <summary>A desktop needs no preparation.</summary>
    public static void InitializeNotification() { }

    public static void ReservePush(int id, int seconds, string text) =>
        Platform.Notifications.Schedule(id, seconds, text);

    /// <summary>Its number is the hour.</summary>
    public static void ReservePushEveryDay(int hour, int minute, int second, string text) =>
        Platform.Notifications.ScheduleDaily(hour, minute, second, text);

    public static void CancelPush(int id) => Platform.Notifications.Cancel(id);
}

using Orrik.Host;

namespace Velmora;

/// <summary>
/// Notices that the machine shows while nobody sees the game. The player has a say in when they may come.
/// </summary>
public static class LocalPushNotification
{
    const int NightBegins = 21;
    const int NightEnds = 8;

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
        var first = Clock.Now.Date.Add(new(hourOfDay, minute, second));
        if (IsAvailableTime(first < Clock.Now ? first.AddDays(1) : first))
            VL2LocalNotificationHelper.ReservePushEveryDay(hourOfDay, minute, second, msg);
    }

    /// <summary>Nobody is disturbed before the account has a nation, whose rules hold.</summary>
    public static bool IsAvailableTime(DateTime target)
    {
        var consent = GameSettingManager.Instance;
        return ClientAuthInfo.Instance.RegNation != ""
            && consent.DaytimePush
            && (consent.NighttimePush || !IsNightTime(target.Hour));
    }

    /// <summary>Only one nation has a night in which a consent of its own is needed.</summary>
    public static bool IsNightTime(int hour) =>
        ClientAuthInfo.Instance.RegNation.Equals("kr", StringComparison.OrdinalIgnoreCase)
        && hour is >= NightBegins or < NightEnds;
}

/// <summary>Hands notices to the machine.</summary>
public static class VL2LocalNotificationHelper
{
    /// <summary>A desktop needs no preparation.</summary>
    public static void InitializeNotification() { }

    public static void ReservePush(int id, int seconds, string text) =>
        Machine.Notifications.Reserve(id, seconds, text);

    /// <summary>Its number is the hour.</summary>
    public static void ReservePushEveryDay(int hour, int minute, int second, string text) =>
        Machine.Notifications.ReserveDaily(hour, minute, second, text);

    public static void CancelPush(int id) => Machine.Notifications.Cancel(id);
}

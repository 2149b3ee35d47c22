namespace Velmora;

/// <summary>Notices that the machine shows while the game doesn't run.</summary>
public static partial class LocalPushNotification
{
    public static void InitializeNotification() { }
    public static void ReservePushEveryDay(int hourOfDay, int minute, int second, string msg) { }
    public static void ReservePush(int pushId, int afterSeconds, string text) { }
    public static void CancelPush(int pushId) { }
}

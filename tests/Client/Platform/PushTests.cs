/*
 * Sets the clock, the country and the push settings, reserves notifications, and reads
 * Platform.Notifications.Scheduled to see what was accepted. The clock, settings, notifications
 * and country are global, so they are reset around each test.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Checks at which times notifications are scheduled.</summary>
public sealed class PushTests : IDisposable
{
    readonly ManualClock clock = new() { UtcOffset = TimeSpan.Zero };

    public PushTests()
    {
        Clock.Reset(clock);
        GameSettingManager.Restart();
        Platform.Notifications = new();
    }

    public void Dispose()
    {
        Clock.Reset(new ManualClock());
        GameSettingManager.Restart();
        Platform.Notifications = new();
        ClientAuthInfo.Instance.RegNation = "";
    }

    /// <summary>
    /// At hours 7 and 21 the nation kr needs the nighttime setting too, while at 8 and 20 the
    /// daytime one is enough. For cn the daytime setting suffices even at 3. Without a nation
    /// nothing is scheduled.
    /// </summary>
    [Theory]
    [InlineData("", 12, true, true, false)]
    [InlineData("Kr", 21, true, false, false)]
    [InlineData("KR", 7, true, false, false)]
    [InlineData("kr", 7, true, true, true)]
    [InlineData("kr", 7, false, true, false)]
    [InlineData("kr", 8, true, false, true)]
    [InlineData("kr", 20, true, false, true)]
    [InlineData("cn", 3, true, false, true)]
    [InlineData("cn", 3, false, true, false)]
    public void The_settings_and_the_country_decide_at_which_hours_notifications_are_allowed(
        string nation,
        int hour,
        bool daytimePush,
        bool nighttimePush,
        bool isScheduled
    )
    {
        ClientAuthInfo.Instance.RegNation = nation;
        GameSettingManager.Instance.ImportSetting(new() { DaytimePush = daytimePush, NighttimePush = nighttimePush });
        clock.UtcNow = new(2026, 5, 1, hour, 58, 0, DateTimeKind.Utc);
        LocalPushNotification.ReservePush(1, 60, "soon");
        // A delay of 0 is not scheduled, so id 2 is missing from the expected list.
        LocalPushNotification.ReservePush(2, 0, "never");
        Assert.Equal(
            isScheduled ? [1] : [],
            Platform.Notifications.Scheduled.Select(static notification => notification.Id)
        );
    }

    /// <summary>
    /// At exactly noon the notification is still due today; one second later it moves to May 2.
    /// </summary>
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    public void A_daily_notification_starts_tomorrow_if_its_time_has_passed(int secondsAfterNoon, int day)
    {
        ClientAuthInfo.Instance.RegNation = "cn";
        clock.UtcNow = new DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc).AddSeconds(secondsAfterNoon);
        LocalPushNotification.ReservePushEveryDay(12, 0, 0, "noon");
        var notification = Assert.Single(Platform.Notifications.Scheduled);
        Assert.Equal((12, new DateTime(2026, 5, day, 12, 0, 0)), (notification.Id, notification.DueTime));
        // The notification has the id 12, the same number as its hour, and is canceled by it.
        LocalPushNotification.CancelPush(12);
        Assert.Empty(Platform.Notifications.Scheduled);
    }
}

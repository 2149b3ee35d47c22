using System.Text.Json.Nodes;

namespace Orrik.Host.Tests;

public class ServicesTests
{
    [Theory]
    [InlineData("file:///etc/passwd", true)]
    [InlineData("javascript:alert(1)", true)]
    [InlineData("/usr/bin/true", true)]
    [InlineData("mailto:help@example.org", false)]
    [InlineData("--help", true)]
    [InlineData("", true)]
    public void Only_web_pages_and_allowed_mail_addresses_are_opened(string address, bool allowMail) =>
        Assert.False(new DesktopDevice(new MemoryPreferences(), () => { }).OpenUrl(address, allowMail));

    [Fact]
    public void The_random_ID_of_the_device_is_kept()
    {
        var secrets = new MemoryPreferences();
        var id = new DesktopDevice(secrets, () => { }).Id;
        Assert.Matches("^[0-9a-f]{32}$", id);
        Assert.Equal(id, new DesktopDevice(secrets, () => { }).Id);
        Assert.NotEqual(id, new DesktopDevice(new MemoryPreferences(), () => { }).Id);
    }

    [Theory]
    [InlineData("A short message.\nAnother line.", "A short message.\nAnother line.")]
    [InlineData(
        "The accounts in '/home/somebody/velmora-peak/server' can't be saved: Access is denied. Allow writing there.",
        "The accounts in '/home/somebody/velmora-peak/server' can't be saved: Access is\ndenied. Allow writing there."
    )]
    public void Long_messages_are_broken_into_lines(string text, string expected) =>
        Assert.Equal(expected, DesktopDevice.WrapLines(text));

    [Fact]
    public void The_publisher_reports_the_same_account_each_time_in_a_later_frame()
    {
        List<string> messages = [];
        var publisher = new LocalPublisher { LoginListener = messages.Add };
        publisher.Login("Login");
        publisher.Login("Login");
        publisher.Logout("Logout");
        Assert.Empty(messages);
        MainThread.RunPosted();

        Assert.Equal(messages[0], messages[1]);
        var login = JsonNode.Parse(messages[0])!;
        Assert.Equal("1", (string?)login["result"]);
        Assert.Equal(Platform.Device.Id, (string?)login["userinfo"]!["channeluserid"]);
        Assert.Equal("0", (string?)JsonNode.Parse(messages[2])!["result"]);
    }

    /// <summary>The order is first sent to the game server, which may reject it.</summary>
    [Theory]
    [InlineData(true, 200, "0")]
    [InlineData(true, 400, "1")]
    [InlineData(false, 200, "1")]
    public void A_purchase_needs_the_consent_of_the_player_and_of_the_server(
        bool isConfirmed,
        int status,
        string result
    )
    {
        using var host = GameHost.CreateForTests();
        var server = new ScriptedHttp { Reply = _ => new HttpResponse().Complete(status, []) };
        Platform.Http = server;
        List<string> messages = [];
        Action<bool>? confirm = null;
        var publisher = new LocalPublisher
        {
            PayListener = messages.Add,
            Confirm = (_, callback) => confirm = callback,
        };
        publisher.Purchase(new(600, "gems", "CNY", "Gems", 1, "{}", "http://server/paid"));
        MainThread.RunPosted();
        Assert.Empty(messages);

        confirm!(isConfirmed);
        MainThread.RunPosted();
        Assert.Equal(result, (string?)JsonNode.Parse(Assert.Single(messages))!["result"]);
        Assert.Equal(isConfirmed ? ["http://server/paid"] : [], server.Sent.Select(static sent => sent.Url));
        Platform.Http = new ScriptedHttp();
    }

    [Fact]
    public void Notifications_with_the_same_ID_replace_each_other()
    {
        var notifications = new Notifications();
        notifications.Schedule(100, 60, "first");
        notifications.Schedule(100, 90, "second");
        notifications.ScheduleDaily(12, 0, 0, "noon");
        Assert.Equal(["second", "noon"], notifications.Scheduled.Select(notice => notice.Text));
        Assert.All(notifications.Scheduled, notice => Assert.InRange(notice.DueTime, Clock.Now, Clock.Now.AddDays(1)));
        notifications.Cancel(12);
        notifications.Cancel(18);
        Assert.Equal(100, Assert.Single(notifications.Scheduled).Id);
    }

    [Fact]
    public void A_daily_notification_is_due_once_a_day()
    {
        var clock = new ManualClock();
        Clock.Reset(clock);
        var notifications = new Notifications();
        var noon = Clock.Now.Date.AddHours(12);
        notifications.ScheduleDaily(12, 0, 0, "noon");
        notifications.Schedule(100, 10, "soon");
        Assert.Empty(notifications.TakeDue());
        clock.Advance(10);
        Assert.Equal(["soon"], notifications.TakeDue());
        // Several days at once, as after a sleep of the machine.
        clock.Advance((noon - Clock.Now).TotalSeconds + 3 * 86_400);
        Assert.Equal(["noon"], notifications.TakeDue());
        Assert.Empty(notifications.TakeDue());
        clock.Advance(86_400);
        Assert.Equal(["noon"], notifications.TakeDue());
    }

    [Fact]
    public void Frames_advance_the_sound_and_a_pause_saves_the_preferences()
    {
        using var folder = new TestFolder();
        var path = folder.File("preferences.json");
        Platform.Sound = new SilentSoundDevice();
        Platform.Preferences = new FilePreferences(path);
        using var host = GameHost.CreateForTests();
        Platform.Sound.Start(_ => { });
        for (var i = 0; i < 30; i++)
            host.Step(0.05);
        Assert.Equal(1.5 * ISoundDevice.Rate, Platform.Sound.Progress.FramesPlayed, 1.0);

        Platform.Preferences.SetInt("a", 1);
        host.NotifyPaused(true);
        Assert.Equal(1, new FilePreferences(path).GetInt("a"));
        Platform.Sound = new SilentSoundDevice();
        Platform.Preferences = new MemoryPreferences();
    }
}

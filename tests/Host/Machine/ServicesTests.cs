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
    public void OnlyPagesAndAllowedLettersAreOpened(string address, bool allowMail) =>
        Assert.False(new DesktopDevice(new MemoryPreferences(), () => { }).Open(address, allowMail));

    [Fact]
    public void TheDeviceKeepsItsRandomId()
    {
        var secrets = new MemoryPreferences();
        var id = new DesktopDevice(secrets, () => { }).Id;
        Assert.Matches("^[0-9a-f]{32}$", id);
        Assert.Equal(id, new DesktopDevice(secrets, () => { }).Id);
        Assert.NotEqual(id, new DesktopDevice(new MemoryPreferences(), () => { }).Id);
    }

    [Fact]
    public void ThePublisherAnswersInALaterFrameWithTheSameAccount()
    {
        List<string> heard = [];
        var publisher = new LocalPublisher { LoginListener = heard.Add };
        publisher.Login("Login");
        publisher.Login("Login");
        publisher.Logout("Logout");
        Assert.Empty(heard);
        MainThread.RunPosted();

        Assert.Equal(heard[0], heard[1]);
        var login = JsonNode.Parse(heard[0])!;
        Assert.Equal("1", (string?)login["result"]);
        Assert.Equal(Machine.Device.Id, (string?)login["userinfo"]!["channeluserid"]);
        Assert.Equal("0", (string?)JsonNode.Parse(heard[2])!["result"]);
    }

    /// <summary>The game's server hears of the order first, and may refuse it.</summary>
    [Theory]
    [InlineData(true, 200, "0")]
    [InlineData(true, 400, "1")]
    [InlineData(false, 200, "1")]
    public void TheShopSellsOnlyAfterAYes(bool answer, int status, string result)
    {
        using var host = GameHost.ForTests();
        var server = new ScriptedHttp { Reply = _ => new HttpReply().Answer(status, []) };
        Machine.Http = server;
        List<string> heard = [];
        Action<bool>? decide = null;
        var publisher = new LocalPublisher { PayListener = heard.Add, Confirm = (_, decided) => decide = decided };
        publisher.Purchase(new(600, "gems", "CNY", "Gems", 1, "{}", "http://server/paid"));
        MainThread.RunPosted();
        Assert.Empty(heard);

        decide!(answer);
        MainThread.RunPosted();
        Assert.Equal(result, (string?)JsonNode.Parse(Assert.Single(heard))!["result"]);
        Assert.Equal(answer ? ["http://server/paid"] : [], server.Sent.Select(static sent => sent.Url));
        Machine.Http = new ScriptedHttp();
    }

    [Fact]
    public void ANoticeIsReservedOnceForEachNumber()
    {
        var notifications = new Notifications();
        notifications.Reserve(100, 60, "first");
        notifications.Reserve(100, 90, "second");
        notifications.ReserveDaily(12, 0, 0, "noon");
        Assert.Equal(["second", "noon"], notifications.Reserved.Select(notice => notice.Text));
        Assert.All(notifications.Reserved, notice => Assert.InRange(notice.At, Clock.Now, Clock.Now.AddDays(1)));
        notifications.Cancel(12);
        notifications.Cancel(18);
        Assert.Equal(100, Assert.Single(notifications.Reserved).Id);
    }

    [Fact]
    public void WhatIsDueIsTakenOnceADay()
    {
        var clock = new ManualClock();
        Clock.Reset(clock);
        var notifications = new Notifications();
        var noon = Clock.Now.Date.AddHours(12);
        notifications.ReserveDaily(12, 0, 0, "noon");
        notifications.Reserve(100, 10, "soon");
        Assert.Empty(notifications.TakeDue());
        clock.Advance(10);
        Assert.Equal(["soon"], notifications.TakeDue());
        clock.Advance((noon - Clock.Now).TotalSeconds + 3 * 86_400); // the machine slept, too
        Assert.Equal(["noon"], notifications.TakeDue());
        Assert.Empty(notifications.TakeDue());
        clock.Advance(86_400);
        Assert.Equal(["noon"], notifications.TakeDue());
    }

    [Fact]
    public void TheFramesCarryTheSoundAndAPauseSaves()
    {
        using var folder = new TestFolder();
        var path = folder.File("preferences.json");
        (Machine.Sound, Machine.Preferences) = (new SilentSoundDevice(), new FilePreferences(path));
        using var host = GameHost.ForTests();
        Machine.Sound.Start(_ => { });
        for (var i = 0; i < 30; i++)
            host.Step(0.05);
        Assert.Equal(1.5 * ISoundDevice.Rate, Machine.Sound.Progress.FramesHeard, 1.0);

        Machine.Preferences.SetInt("a", 1);
        host.TellPaused(true);
        Assert.Equal(1, new FilePreferences(path).GetInt("a"));
        (Machine.Sound, Machine.Preferences) = (new SilentSoundDevice(), new MemoryPreferences());
    }
}

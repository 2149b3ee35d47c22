using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class LoginBatchTests : IDisposable
{
    readonly ServerFixture fixture = new();

    public LoginBatchTests() => GameStateManager.Restart();

    public void Dispose()
    {
        fixture.Dispose();
        GameStateManager.Restart();
        Platform.Preferences = new MemoryPreferences();
    }

    /// <summary>
    /// The additional command checks the groups of stars in the collection. It is sent again until the game has
    /// processed the reply.
    /// </summary>
    [Fact]
    public void The_login_sends_40_commands_and_one_more_every_24_hours()
    {
        const WebProtocol additionalCommand = WebProtocol.refreshCollectionGroupAchievement;
        var firstLogin = Login();
        Assert.Equal((41, 41), (Login().Count, firstLogin.Count));
        Assert.Equal(
            (WebProtocol.getAbTestList, additionalCommand, WebProtocol.getPvpInfo, WebProtocol.getAdventureSeason),
            (firstLogin[0], firstLogin[29], firstLogin[30], firstLogin[^1])
        );

        Login(isProcessed: true);

        Assert.Equal(firstLogin.Where(static command => command != additionalCommand), Login());
        GetClock().Advance(24 * 3600);
        Assert.Equal(41, Login().Count);
    }

    [Theory]
    [InlineData(11, 0)]
    [InlineData(12, 1)]
    [InlineData(14.99, 1)]
    [InlineData(15, 0)]
    [InlineData(18, 2)]
    [InlineData(21, 0)]
    public void There_is_a_reward_at_noon_and_one_in_the_evening(double hour, int sequence)
    {
        GetClock().UtcNow = GetClock().UtcNow.Date.AddHours(hour) - GetClock().UtcOffset;
        var callbackCount = 0;

        var request = new WebRequest2();
        var onReply = new WebRequest2Conditional(request).getAccessEventReward(_ => callbackCount++);

        Assert.Equal((sequence > 0, sequence > 0 ? 0 : 1), (onReply != null, callbackCount));
        fixture.Send(request);
        Assert.Equal(
            sequence > 0 ? $$"""{"id":110,"method":"event.getAccessEventReward","params":[0,{{sequence}}]}""" : "",
            fixture.Sent.Count > 0 ? fixture.GetBody(0) : ""
        );
        onReply?.Invoke("");
        GetClock().Advance(600); // Ten minutes later, the same reward is not requested again.
        Assert.Null(new WebRequest2Conditional(new()).getAccessEventReward(null));
        // The clock was a week ahead, and is corrected.
        GetClock().UtcNow -= new TimeSpan(days: 7, hours: 0, minutes: 10, seconds: 0);
        Assert.Equal(sequence > 0, new WebRequest2Conditional(new()).getAccessEventReward(null) != null);
    }

    /// <summary>Sends the commands of the login, and returns them.</summary>
    /// <param name="isProcessed">Whether the game processes the reply.</param>
    List<WebProtocol> Login(bool isProcessed = false)
    {
        var request = new WebRequest2();
        var onReply = LoginBatch.Add(request);
        fixture.Send(request);
        if (isProcessed)
            onReply!();
        return
        [
            .. JsonDocument
                .Parse(fixture.GetBody(fixture.Sent.Count - 1))
                .RootElement.EnumerateArray()
                .Select(static command => (WebProtocol)command.GetProperty("id").GetInt32()),
        ];
    }

    static ManualClock GetClock() => (ManualClock)Orrik.Host.Clock.Source;
}

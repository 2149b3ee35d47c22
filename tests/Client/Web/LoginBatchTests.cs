using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class LoginBatchTests : IDisposable
{
    readonly ServerWorld world = new();

    public LoginBatchTests() => GameStateManager.Restart();

    public void Dispose()
    {
        world.Dispose();
        GameStateManager.Restart();
        Machine.Preferences = new MemoryPreferences();
    }

    /// <summary>The groups of stars are counted once in 24 hours; a batch that nobody answered leaves it due.</summary>
    [Fact]
    public void TheLoginAsksFor40ThingsAndSometimesForOneMore()
    {
        var first = Login();
        Assert.Equal((41, 41), (Login().Count, first.Count));
        Assert.Equal((3, 125, 144, 176), (first[0], first[29], first[30], first[^1]));

        Login(answered: true);

        Assert.Equal(first.Where(static id => id != 125), Login());
        Clock().Advance(24 * 3600);
        Assert.Equal(41, Login().Count);
    }

    [Theory]
    [InlineData(11, 0)]
    [InlineData(12, 1)]
    [InlineData(14.99, 1)]
    [InlineData(15, 0)]
    [InlineData(18, 2)]
    [InlineData(21, 0)]
    public void TheDayHasTwoGifts(double hour, int gift)
    {
        Clock().UtcNow = Clock().UtcNow.Date.AddHours(hour) - Clock().UtcOffset;
        var heard = 0;

        var request = new WebRequest2();
        var answered = new WebRequest2Conditional(request).getAccessEventReward(_ => heard++);

        Assert.Equal((gift > 0, gift > 0 ? 0 : 1), (answered != null, heard));
        world.Send(request);
        Assert.Equal(
            gift > 0 ? $$"""{"id":110,"method":"event.getAccessEventReward","params":[0,{{gift}}]}""" : "",
            world.Sent.Count > 0 ? world.Body(0) : ""
        );
        answered?.Invoke("");
        Clock().Advance(600);
        Assert.Null(new WebRequest2Conditional(new()).getAccessEventReward(null));
        Clock().UtcNow -= new TimeSpan(7, 0, 10, 0); // it was ahead
        Assert.Equal(gift > 0, new WebRequest2Conditional(new()).getAccessEventReward(null) != null);
    }

    List<int> Login(bool answered = false)
    {
        var request = new WebRequest2();
        var counted = LoginBatch.Add(request);
        world.Send(request);
        if (answered)
            counted!();
        return
        [
            .. JsonDocument
                .Parse(world.Body(world.Sent.Count - 1))
                .RootElement.EnumerateArray()
                .Select(static command => command.GetProperty("id").GetInt32()),
        ];
    }

    static ManualClock Clock() => (ManualClock)Orrik.Host.Clock.Source;
}

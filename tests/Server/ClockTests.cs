using Velmora.Server;

namespace Velmora.Tests;

/// <summary>A server that a game has started uses the player's local time.</summary>
public sealed class ClockTests
{
    static readonly TimeSpan tolerance = TimeSpan.FromMinutes(1);

    /// <summary>
    /// The last visit is ahead of the local time if the player has traveled west. If it is ahead by more than two
    /// places on Earth can differ, the clock was wrong.
    /// </summary>
    /// <param name="hoursToLastVisit">Hours from now until the last visit.</param>
    /// <param name="expectedOffset">Hours by which the server's clock has to be ahead.</param>
    [Theory]
    [InlineData(-30, 0)]
    [InlineData(15, 15)]
    [InlineData(30, 0)]
    public async Task A_server_started_by_a_game_uses_its_local_time_and_never_repeats_a_day(
        int hoursToLastVisit,
        int expectedOffset
    )
    {
        using var folder = new TestFolder();
        var settings = new ServerSettings
        {
            Content = folder.Path,
            Data = folder.Path,
            Tables = Repository.File("content/tables"),
            WithGame = true,
        };
        await using (var before = await GameServer.Start(settings))
        {
            using var store = new Store(folder.File("accounts.db"));
            var player = new Player(before, store, Sessions.Login(store, "somebody").Guid);
            NewAccounts.Fill(player);
            player.Account.LastLogin = DateTime.Now.AddHours(hoursToLastVisit);
            player.Put(player.Account);
        }

        await using var server = await GameServer.Start(settings);

        Assert.Equal(DateTime.Now.AddHours(expectedOffset), server.Now, tolerance);
    }
}

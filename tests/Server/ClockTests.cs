using Velmora.Server;

namespace Velmora.Tests;

/// <summary>The server that starts with a game keeps the player's own time.</summary>
public sealed class ClockTests
{
    static readonly TimeSpan tolerance = TimeSpan.FromMinutes(1);

    /// <summary>
    /// Who has moved to the west since doesn't find a day a second time. A clock that was wrong by more is simply right
    /// again.
    /// </summary>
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

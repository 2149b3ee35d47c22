using Velmora.Server;

namespace Velmora.Tests;

/// <summary>Base of tests that need accounts and the sample tables.</summary>
public abstract class AccountTests : IAsyncLifetime
{
    readonly TestFolder folder = new();

    private protected GameServer Server { get; private set; } = null!;
    private protected Store Store { get; private set; } = null!;

    public async Task InitializeAsync()
    {
        Server = await GameServer.Start(
            new()
            {
                Content = folder.Path,
                Data = folder.Path,
                Tables = Repository.File("content/tables"),
            }
        );
        WellEquippedAccounts.UseIn(Server);
        Store = new(folder.File("test.db"));
    }

    public async Task DisposeAsync()
    {
        Store.Dispose();
        await Server.DisposeAsync();
        folder.Dispose();
    }

    /// <summary>Creates an account that has everything that tests need.</summary>
    private protected Player CreatePlayer()
    {
        var player = new Player(Server, Store, Sessions.Login(Store, Guid.NewGuid().ToString()).Guid);
        NewAccounts.Fill(player);
        return player;
    }
}

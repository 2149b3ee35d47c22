using System.Text;

namespace Velmora.Tests;

using Velmora.Server; // Inside the namespace, because the game has classes of the same names.

/// <summary>
/// The real game server with the sample tables and its own accounts, which it keeps when it restarts.
/// </summary>
sealed class TestServer : IDisposable
{
    /// <summary>
    /// The encryption key. All tests share one, because the game keeps the first key that it is given.
    /// </summary>
    public static readonly byte[] Key = Encoding.ASCII.GetBytes("sixteen letters!");

    readonly TestFolder folder = new();
    readonly TimeProvider? clock;
    readonly bool isWellEquipped;
    ServerSettings settings;

    GameServer server;

    /// <param name="content">
    /// Folder of the files that games download from the server. By default, a folder with only the files that the test
    /// adds.
    /// </param>
    /// <param name="isEncrypted">Whether games are told to encrypt their requests.</param>
    /// <param name="clock">Replaces the clock of the system.</param>
    /// <param name="tables">Folder of the tables. By default, the sample tables.</param>
    /// <param name="isWellEquipped">
    /// Whether new accounts have everything that tests need. Otherwise they have what players start with.
    /// </param>
    public TestServer(
        string? content = null,
        bool isEncrypted = false,
        TimeProvider? clock = null,
        string? tables = null,
        bool isWellEquipped = true
    )
    {
        this.clock = clock;
        this.isWellEquipped = isWellEquipped;
        settings = new()
        {
            Content = content ?? folder.Path,
            Data = folder.File("accounts"),
            Tables = tables ?? Repository.File("content/tables"),
            WebKey = Convert.ToHexString(Key),
            Encryption = isEncrypted,
            Now = StartTime,
        };
        server = Start();
    }

    public string Tables => settings.Tables!;

    /// <summary>
    /// The local time at which the server starts. In the last half hour of a day it is a time after midnight, so that
    /// no test sees the change of the day, even if it advances the game's clock by some minutes. Otherwise it is not
    /// set, and the system's clock is used.
    /// </summary>
    static string? StartTime
    {
        get
        {
            var now = DateTime.UtcNow.AddHours(8);
            var midnight = now.Date.AddDays(1);
            return midnight - now < TimeSpan.FromMinutes(30) ? $"{midnight.AddMinutes(1):yyyyMMddHHmmss}" : null;
        }
    }

    /// <summary>The URL of the web API.</summary>
    public string Address => server.GetUrl("/VL2/rpc");

    /// <summary>Returns the replies that the database stores, in encrypted form.</summary>
    public List<string> GetStoredReplies()
    {
        using var store = OpenStore();
        return store.Query($"SELECT reply FROM replies", static row => row.GetString(0));
    }

    /// <summary>Creates the account that a login opens. Does nothing if it already exists.</summary>
    /// <param name="login">Access token of the publisher.</param>
    /// <param name="fill">Fills the new account.</param>
    public void AddAccount(string login, Action<Player> fill)
    {
        using var store = OpenStore();
        using var transaction = store.BeginTransaction();
        var keys = Sessions.Login(store, login);
        if (!keys.IsNew)
            return;
        var player = new Player(server, store, keys.Guid);
        NewAccounts.Fill(player);
        fill(player);
        player.Put(player.Account);
        transaction.Commit();
    }

    /// <summary>Changes all accounts.</summary>
    public void UpdateAccounts(Action<Player> change)
    {
        using var store = OpenStore();
        using var transaction = store.BeginTransaction();
        foreach (int guid in store.Query($"SELECT guid FROM accounts", static row => row.GetInt32(0)))
        {
            var player = new Player(server, store, guid);
            change(player);
            player.Put(player.Account);
        }
        transaction.Commit();
    }

    /// <summary>Replaces a chart that games download from the server.</summary>
    public void ReplaceChart(string song, string difficulty, byte[] chart)
    {
        Directory.CreateDirectory(folder.File($"server/charts/{song}"));
        File.WriteAllBytes(folder.File($"server/charts/{song}/{difficulty}.orrik"), chart);
    }

    /// <summary>Stops the server, and starts another one with the same accounts.</summary>
    public void Restart()
    {
        Stop();
        server = Start();
    }

    /// <summary>Stops the server until <see cref="Resume"/> starts it again at the same address.</summary>
    /// <param name="chatPort">First of the ports that the socket servers use after the start.</param>
    public void Suspend(int chatPort)
    {
        settings = settings with { Port = server.Address.Port, ChatPort = chatPort };
        Stop();
    }

    /// <summary>Starts the server again after <see cref="Suspend"/>.</summary>
    /// <param name="maintenance">Minutes until a simulated maintenance begins.</param>
    public void Resume(double? maintenance = null)
    {
        settings = settings with { Maintenance = maintenance };
        server = Start();
    }

    public void Dispose()
    {
        Stop();
        folder.Dispose();
    }

    Store OpenStore() => new(folder.File("accounts/accounts.db"));

    GameServer Start()
    {
        var started = GameServer.Start(settings, clock).GetAwaiter().GetResult();
        if (isWellEquipped)
            WellEquippedAccounts.UseIn(started);
        return started;
    }

    void Stop() => server.DisposeAsync().AsTask().GetAwaiter().GetResult();
}

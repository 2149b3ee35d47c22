using System.Text;

namespace Velmora.Tests;

using Velmora.Server; // in here: the game has classes of the same names

/// <summary>
/// The real game server with the content's tables and accounts of its own. It can end and start again, and keeps them.
/// </summary>
sealed class TestServer : IDisposable
{
    /// <summary>The game keeps the first key that it is given.</summary>
    public static readonly byte[] Key = Encoding.ASCII.GetBytes("sixteen letters!");

    readonly TestFolder folder = new();
    readonly TimeProvider? clock;
    ServerSettings settings;

    GameServer server;

    /// <param name="content">The folder of what it hands out; its own one holds only what a test puts there.</param>
    public TestServer(
        string? content = null,
        bool isEncrypted = false,
        TimeProvider? clock = null,
        string? tables = null
    )
    {
        this.clock = clock;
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
    /// Shortly before the game's midnight it begins after it, so that no test sees the day change. Else it has the
    /// world's time.
    /// </summary>
    static string? StartTime
    {
        get
        {
            var now = DateTime.UtcNow.AddHours(8);
            var midnight = now.Date.AddDays(1);
            return midnight - now < TimeSpan.FromMinutes(5) ? $"{midnight.AddMinutes(1):yyyyMMddHHmmss}" : null;
        }
    }

    /// <summary>Where games ask.</summary>
    public string Address => server.GetUrl("/VL2/rpc");

    /// <summary>The answers that it keeps, as they stand in its file.</summary>
    public List<string> GetStoredReplies()
    {
        using var store = OpenStore();
        return store.Query($"SELECT reply FROM replies", static row => row.GetString(0));
    }

    /// <summary>Makes the account that this login of the publisher will open, unless it is there already.</summary>
    public void AddAccount(string login, Action<Player> fill)
    {
        using var store = OpenStore();
        using var step = store.BeginTransaction();
        var keys = Sessions.Login(store, login);
        if (!keys.IsNew)
            return;
        var player = new Player(server, store, keys.Guid);
        NewAccounts.Fill(player);
        fill(player);
        player.Put(player.Account);
        step.Commit();
    }

    /// <summary>Changes every account that there is.</summary>
    public void UpdateAccounts(Action<Player> change)
    {
        using var store = OpenStore();
        using var step = store.BeginTransaction();
        foreach (int guid in store.Query($"SELECT guid FROM accounts", static row => row.GetInt32(0)))
        {
            var player = new Player(server, store, guid);
            change(player);
            player.Put(player.Account);
        }
        step.Commit();
    }

    /// <summary>It hands out this chart from now on.</summary>
    public void ReplaceChart(string song, string difficulty, byte[] chart)
    {
        Directory.CreateDirectory(folder.File($"server/charts/{song}"));
        File.WriteAllBytes(folder.File($"server/charts/{song}/{difficulty}.orrik"), chart);
    }

    /// <summary>It ends, and another one finds its accounts.</summary>
    public void Restart()
    {
        Stop();
        server = Start();
    }

    /// <summary>Nobody answers until it begins again, at the same address.</summary>
    /// <param name="chatPort">Where its chat is.</param>
    public void Suspend(int chatPort)
    {
        settings = settings with { Port = server.Address.Port, ChatPort = chatPort };
        Stop();
    }

    /// <param name="maintenance">Minutes until it closes for a while.</param>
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

    GameServer Start() => GameServer.Start(settings, clock).GetAwaiter().GetResult();

    void Stop() => server.DisposeAsync().AsTask().GetAwaiter().GetResult();
}

using Microsoft.AspNetCore.HostFiltering;
using Microsoft.Data.Sqlite;

namespace Velmora.Server;

/// <summary>The game server that comes with the game. It listens on this machine only.</summary>
public sealed class GameServer : IAsyncDisposable
{
    static readonly TimeSpan zone = TimeSpan.FromHours(8);

    readonly WebApplication app;
    readonly Store store;
    readonly Desk desk;
    readonly Lazy<World> world;

    GameServer(ServerSettings settings, TimeProvider? clock, WebApplicationBuilder builder)
    {
        builder.WebHost.UseUrls($"http://127.0.0.1:{settings.Port}");
        builder.Services.Configure<HostFilteringOptions>(filter => filter.AllowedHosts = settings.AllowedHosts);
        app = builder.Build();
        Log = app.Logger;
        var key = settings.ReadKey();
        PrivateFolder.Create(settings.Data);
        store = new(settings.Accounts);
        Clock = clock ??= settings.ClockFor(store);
        VersionUp = settings.VersionUp;
        if (settings.PickUp is { } left)
            FirstPickUpEnd = Now.AddMinutes(left);
        world = new(() => new(settings.TableSource, settings.Served));

        desk = new(this, store, Log);
        Sockets = new(this, settings.ChatPort);
        if (settings.Maintenance is { } minutes)
            (Maintenance = new(clock, clock.GetUtcNow().AddMinutes(minutes))).Announce(Sockets);

        app.Use(ExplainLoss);
        app.MapGet("/alive", () => "alive");
        app.MapFiles(settings.Served);
        app.MapPages();
        app.MapPost(RpcRoute.Path, new RpcRoute(desk, new(key), settings.Encryption, clock, Log).Answer);
        app.MapPayments(this);
    }

    public Uri Address => new(app.Urls.Single());
    public World World => world.Value;
    internal ILogger Log { get; }
    internal TimeProvider Clock { get; }
    internal SocketServer Sockets { get; }

    /// <summary>By so much the clock differs from the world's.</summary>
    internal TimeSpan ClockAhead => (Clock as MovedClock)?.Ahead ?? default;

    /// <summary>What is announced, if anything.</summary>
    internal Maintenance? Maintenance { get; }

    /// <summary>When the first featured stars go, if they go early.</summary>
    internal DateTime? FirstPickUpEnd { get; }

    /// <summary>There is a newer version of the game.</summary>
    internal bool VersionUp { get; }

    /// <summary>The server's local time.</summary>
    public DateTime Now => LocalTime(Clock.GetUtcNow());

    internal static DateTime LocalTime(DateTimeOffset time) => time.UtcDateTime + zone;

    internal static DateTimeOffset WorldTime(DateTime local) => new(local, zone);

    /// <summary>Answers as soon as it listens; the tables may still be on their way.</summary>
    public static async Task<GameServer> Start(
        ServerSettings settings,
        TimeProvider? clock = null,
        Action<ILoggingBuilder>? log = null
    )
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        log?.Invoke(builder.Logging);
        var server = new GameServer(settings, clock, builder);
        await server.app.StartAsync();
        _ = Task.Run(server.Prepare);
        return server;
    }

    void Prepare()
    {
        try
        {
            _ = World;
        }
        catch (Exception error)
        {
            Log.LogCritical(
                "Nobody can play. The folder of the game's files, which is set as 'Content', can't be used: {Why}",
                error.Message
            );
        }
    }

    /// <summary>What can't be kept fails, and the game sends it again.</summary>
    async Task ExplainLoss(HttpContext exchange, RequestDelegate next)
    {
        try
        {
            await next(exchange);
        }
        catch (SqliteException error)
        {
            Log.LogError("A request failed, for the accounts can't be kept: {Why}", error.Message);
            exchange.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    /// <summary>Looks something up between two requests.</summary>
    internal T Ask<T>(Func<Store, T> question) => desk.Ask(question);

    /// <summary>Changes something between two requests.</summary>
    internal T Change<T>(Func<Store, T> change) => desk.Change(change);

    public string AddressOf(string path) => Address.GetLeftPart(UriPartial.Authority) + path;

    public void Stop() => app.Lifetime.StopApplication();

    public Task WaitForShutdown() => app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        Sockets.Dispose();
        await app.StopAsync();
        await app.DisposeAsync();
        Ask(static store =>
        {
            store.Dispose(); // not while somebody who leaves is still written down
            return true;
        });
    }
}

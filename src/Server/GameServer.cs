using Microsoft.AspNetCore.HostFiltering;
using Microsoft.Data.Sqlite;

namespace Velmora.Server;

/// <summary>The game server that comes with the game. It listens on this machine only.</summary>
public sealed class GameServer : IAsyncDisposable
{
    static readonly TimeSpan utcOffset = TimeSpan.FromHours(8);

    readonly WebApplication app;
    readonly Store store;
    readonly CommandDispatcher dispatcher;
    readonly Lazy<GameData> gameData;

    GameServer(ServerSettings settings, TimeProvider? clock, WebApplicationBuilder builder)
    {
        builder.WebHost.UseUrls($"http://127.0.0.1:{settings.Port}");
        builder.Services.Configure<HostFilteringOptions>(filter => filter.AllowedHosts = settings.AllowedHosts);
        app = builder.Build();
        Log = app.Logger;
        var key = settings.ReadKey();
        PrivateFolder.Create(settings.Data);
        store = new(settings.AccountsFile);
        Clock = clock ??= settings.CreateClock(store);
        VersionUp = settings.VersionUp;
        if (settings.PickUp is { } minutesToPickUpEnd)
            FirstPickUpEnd = Now.AddMinutes(minutesToPickUpEnd);
        gameData = new(() => new(settings.TableSource, settings.ServedFolder));

        dispatcher = new(this, store, Log);
        Sockets = new(this, settings.ChatPort);
        if (settings.Maintenance is { } minutesToMaintenance)
            (Maintenance = new(clock, clock.GetUtcNow().AddMinutes(minutesToMaintenance))).Announce(Sockets);

        app.Use(HandleDatabaseErrors);
        app.MapGet("/alive", () => "alive");
        app.MapFiles(settings.ServedFolder);
        app.MapPages();
        app.MapPost(RpcRoute.Path, new RpcRoute(dispatcher, new(key), settings.Encryption, clock, Log).HandleRequest);
        app.MapPayments(this);
    }

    public Uri Address => new(app.Urls.Single());
    public GameData GameData => gameData.Value;
    internal ILogger Log { get; }
    internal TimeProvider Clock { get; }
    internal SocketServer Sockets { get; }

    /// <summary>By so much the clock differs from the world's.</summary>
    internal TimeSpan ClockOffset => (Clock as OffsetClock)?.Offset ?? default;

    /// <summary>What is announced, if anything.</summary>
    internal Maintenance? Maintenance { get; }

    /// <summary>When the first featured stars go, if they go early.</summary>
    internal DateTime? FirstPickUpEnd { get; }

    /// <summary>There is a newer version of the game.</summary>
    internal bool VersionUp { get; }

    /// <summary>The server's local time.</summary>
    public DateTime Now => ToLocalTime(Clock.GetUtcNow());

    internal static DateTime ToLocalTime(DateTimeOffset time) => time.UtcDateTime + utcOffset;

    internal static DateTimeOffset FromLocalTime(DateTime local) => new(local, utcOffset);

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
        _ = Task.Run(server.LoadGameData);
        return server;
    }

    void LoadGameData()
    {
        try
        {
            _ = GameData;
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
    async Task HandleDatabaseErrors(HttpContext context, RequestDelegate next)
    {
        try
        {
            await next(context);
        }
        catch (SqliteException error)
        {
            Log.LogError("A request failed, for the accounts can't be kept: {Why}", error.Message);
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    /// <summary>Looks something up between two requests.</summary>
    internal T Query<T>(Func<Store, T> query) => dispatcher.Query(query);

    /// <summary>Changes something between two requests.</summary>
    internal T Update<T>(Func<Store, T> change) => dispatcher.Update(change);

    public string GetUrl(string path) => Address.GetLeftPart(UriPartial.Authority) + path;

    public void Stop() => app.Lifetime.StopApplication();

    public Task WaitForShutdown() => app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        Sockets.Dispose();
        await app.StopAsync();
        await app.DisposeAsync();
        Query(static store =>
        {
            store.Dispose(); // not while somebody who leaves is still written down
            return true;
        });
    }
}

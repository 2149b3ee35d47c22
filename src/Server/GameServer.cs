using Microsoft.Data.Sqlite;

namespace Velmora.Server;

/// <summary>
/// Hosts the web API, the files and the socket servers of the game. Accepts connections from this machine only.
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    /// <summary>Difference between the server's local time and UTC.</summary>
    static readonly TimeSpan utcOffset = TimeSpan.FromHours(8);

    readonly WebApplication app;
    readonly AccountsFile accounts;
    readonly Store store;
    readonly CommandDispatcher dispatcher;
    readonly Lazy<GameData> gameData;

    GameServer(ServerSettings settings, TimeProvider? clock, WebApplicationBuilder builder)
    {
        builder.WebHost.UseUrls($"http://127.0.0.1:{settings.Port}");
        builder.Services.AddHostFiltering(filter => filter.AllowedHosts = settings.AllowedHosts);
        app = builder.Build();
        Log = app.Logger;
        var key = settings.ReadKey();
        PrivateFolder.Create(settings.Data);
        accounts = new(settings.AccountsFile, Log);
        store = accounts.Open();
        clock ??= settings.CreateClock(store);
        Clock = clock;
        VersionUp = settings.VersionUp;
        if (settings.PickUp is { } minutesToPickUpEnd)
            FirstPickUpEnd = Now.AddMinutes(minutesToPickUpEnd);
        gameData = new(() => new(settings.TableSource, settings.ServedFolder));

        dispatcher = new(this, store, Log);
        Sockets = new(this, settings.ChatPort);
        if (settings.Maintenance is { } minutesToMaintenance)
        {
            Maintenance = new(clock, clock.GetUtcNow().AddMinutes(minutesToMaintenance));
            Maintenance.Announce(Sockets);
        }

        app.UseHostFiltering();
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

    /// <summary>How far the server's clock is ahead of the real time. Negative if it is behind.</summary>
    internal TimeSpan ClockOffset => (Clock as OffsetClock)?.Offset ?? default;

    /// <summary>
    /// Local time of the copy that replaced damaged accounts when the server started, or null if they were intact.
    /// </summary>
    internal DateTime? RestoredFrom => accounts.RestoredFrom;

    /// <summary>The planned maintenance, or null if there is none.</summary>
    internal Maintenance? Maintenance { get; }

    /// <summary>
    /// Local time at which the first featured stars leave early, or null if they stay for their whole week.
    /// </summary>
    internal DateTime? FirstPickUpEnd { get; }

    /// <summary>Whether games are told that a newer version exists.</summary>
    internal bool VersionUp { get; }

    /// <summary>The current local time of the server.</summary>
    public DateTime Now => ToLocalTime(Clock.GetUtcNow());

    internal static DateTime ToLocalTime(DateTimeOffset time) => time.UtcDateTime + utcOffset;

    internal static DateTimeOffset FromLocalTime(DateTime local) => new(local, utcOffset);

    /// <summary>
    /// Starts a server and returns it as soon as it accepts requests. The tables of the game are still being loaded
    /// then; requests that need them wait.
    /// </summary>
    /// <param name="clock">Replaces the clock that the settings define. For tests.</param>
    public static async Task<GameServer> Start(
        ServerSettings settings,
        TimeProvider? clock = null,
        Action<ILoggingBuilder>? log = null
    )
    {
        // The default builders would also read settings of other programs, and watch their files for changes.
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore();
        builder.Services.AddRoutingCore();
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
            _ = GameData; // The first access loads it.
        }
        catch (Exception error)
        {
            Log.LogCritical(
                error,
                "Nobody can play, because the tables can't be read. Check the settings 'Content' and 'Tables': {Reason}",
                error.Message
            );
        }
    }

    /// <summary>
    /// Fails a request if the database can't save its changes, for example because the disk is full. The game can then
    /// send the request again.
    /// </summary>
    async Task HandleDatabaseErrors(HttpContext context, RequestDelegate next)
    {
        try
        {
            await next(context);
        }
        catch (SqliteException error)
        {
            Log.LogError(error, "A request failed because the accounts can't be saved.");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    /// <summary>Reads from the database while no request is running.</summary>
    internal T Query<T>(Func<Store, T> query) => dispatcher.Query(query);

    /// <summary>Changes the database in a transaction of its own while no request is running.</summary>
    internal T Update<T>(Func<Store, T> change) => dispatcher.Update(change);

    public string GetUrl(string path) => Address.GetLeftPart(UriPartial.Authority) + path;

    public void Stop() => app.Lifetime.StopApplication();

    public Task WaitForShutdown() => app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        Sockets.Dispose();
        await app.StopAsync();
        await app.DisposeAsync();
        // Query waits until players who have just disconnected are saved.
        Query(store =>
        {
            accounts.Close(store);
            return true;
        });
    }
}

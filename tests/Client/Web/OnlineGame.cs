using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora.Tests;

/// <summary>
/// The game without its screens, connected to the real game server. The server can be restarted and keeps its accounts.
/// </summary>
sealed class OnlineGame : IDisposable
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);

    readonly GameHost host = GameHost.CreateForTests(static () =>
    {
        Template.Create<RoutineTaskManager>();
        Template.Create<ServerTimeHelper>();
    });

    readonly VL2DataManager tables;

    /// <param name="usesEncryption">Whether the server asks the game to encrypt its requests.</param>
    /// <param name="tables">Folder of the tables. By default, the sample tables.</param>
    public OnlineGame(bool usesEncryption = false, string? tables = null)
    {
        this.tables = tables == null ? PlayerFixture.Tables : PlayerFixture.LoadTables(tables).Tables;
        Server = new(isEncrypted: usesEncryption, clock: Clock, tables: tables);
        foreach (var song in (string[])["higher_than_night", "saturn_sugar"])
            Server.ReplaceChart(song, "easy", Encoding.ASCII.GetBytes(song));
        WebTaskManager.ClearTasks();
        Platform.Http = Connection;
        VL2Settings.WebKey = TestServer.Key;
        StringAccessor.IsOpened = true;
        WebRequest2.UI = UI;
        GameStateManager.Restart();
        ResetPlayer();
        UseServerAddress();
    }

    public TestServer Server { get; }

    public UnreliableHttpClient Connection { get; } = new();
    public HeadlessWebUI UI { get; } = new();
    public VL2UserManager Player { get; } = new();
    public SettableClock Clock { get; } = new();

    /// <summary>Resets the player's data, as after a start of the game. The tables stay loaded.</summary>
    public void ResetPlayer()
    {
        TaskScheduler.Instance.Clear(); // Otherwise the timers of the old data would continue to send requests.
        Player.ResetAll();
        PlayerDependencySetup.Connect(Player, tables);
        DependencySetup.Connect(tables, Player);
    }

    /// <summary>
    /// Restarts the server with the same accounts. Waits first until the game has processed all replies of the old one.
    /// </summary>
    public void Restart()
    {
        do
        {
            Wait(() => Connection.IsIdle);
            for (int i = 0; i < 3; i++)
                host.Step(); // The game processes the replies, and may send further requests.
        } while (!Connection.IsIdle);
        Server.Restart();
        UseServerAddress();
    }

    /// <summary>Logs in with an access token of the publisher, and without the keys of an earlier login.</summary>
    public void Login(string accessToken)
    {
        SDKManager.GetInstance().ClearSDKInfolist();
        SDKManager.GetInstance().SetSDKInfo(accessToken);
        Send(static request => request.authLogin());
    }

    /// <summary>
    /// Sends commands, and returns their results after they have been applied to the player's data. Errors of the
    /// commands show no messages.
    /// </summary>
    /// <param name="addCommands">Adds the commands to the request.</param>
    /// <param name="onFrame">Called in each frame until the reply has arrived.</param>
    public CommandResults Send(Action<WebRequest2> addCommands, Action? onFrame = null)
    {
        string? text = null;
        bool hasEnded = false;
        var errorCodes = new List<string>();
        var request = new WebRequest2();
        addCommands(request);
        foreach (var command in Enum.GetValues<WebProtocol>())
            request.SetErrorCallback(
                command,
                (_, code, _) =>
                {
                    errorCodes.Add(code);
                    return true;
                }
            );
        request.LoadingRequest(
            reply =>
            {
                text = reply;
                hasEnded = true;
            },
            () => hasEnded = true
        );
        Wait(() =>
        {
            onFrame?.Invoke();
            return hasEnded;
        });
        return new(text, errorCodes);
    }

    /// <summary>Sends a command with any values, also with those that the game itself never sends.</summary>
    public CommandResults Send(WebProtocol command, Request request, Action? onFrame = null) =>
        Send(batch => batch.Pending.Add(new(command, request)), onFrame);

    /// <summary>Plays a song on the level "easy", and returns the server's result for it.</summary>
    public JsonElement Play(int song, SamplePlay play)
    {
        Preview(song);
        return Finish(song, play)[WebProtocol.quickResult];
    }

    /// <summary>Starts a song on the level "easy".</summary>
    public CommandResults Preview(int song) =>
        Send(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(song, "easy", new(CreateDeck(), 1), AutoPlay: false, IsRetry: false, DungeonId: 0)
        );

    /// <summary>Reports the result of a song that <see cref="Preview"/> has started.</summary>
    public CommandResults Finish(int song, SamplePlay play, Action? onFrame = null) =>
        Send(
            WebProtocol.quickResult,
            new QuickResultRequest(
                song,
                "easy",
                new(
                    new(CreateDeck(), 1),
                    WebRequest2.GatherInGameResult(play),
                    IngameBridgeData.m_GameToken,
                    Clear: true
                ),
                AutoPlay: false,
                [],
                DungeonId: 0
            ),
            onFrame
        );

    /// <summary>
    /// Returns a deck of the first four stars of a new account. Each star is a pair: the ID of its owner, and its own
    /// ID.
    /// </summary>
    public static List<int[]> CreateDeck() =>
        [.. Enumerable.Range(1, 4).Select(static star => new[] { ClientAuthInfo.Instance.Guid, star })];

    /// <summary>Downloads a file.</summary>
    public HttpResponse Download(string address)
    {
        var reply = Platform.Http.Send(new(address));
        Wait(() => reply.IsDone);
        return reply;
    }

    /// <summary>Sends a signed request, and returns the reply without applying it to the player's data.</summary>
    public string Post(string body)
    {
        var login = ClientAuthInfo.Instance;
        var reply = Connection.Send(
            new(login.URL, "POST")
            {
                Body = Encoding.ASCII.GetBytes(body),
                Headers =
                [
                    new("Content-Type", "application/json"),
                    new("Api-Token", login.ApiToken),
                    new("Secret-Key", login.SecretKey),
                    new("Fp", Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(login.SecretKey + body)))),
                ],
            }
        );
        Wait(() => reply.IsDone);
        return reply.Text;
    }

    /// <summary>Runs frames until a condition is true.</summary>
    public void Wait(Func<bool> condition)
    {
        var elapsed = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(
                elapsed.Elapsed < timeout,
                $"The condition was not met in time. The game has shown: {string.Join("; ", UI.Shown)}"
            );
            host.Step();
            Connection.Step();
            Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        host.Dispose();
        TickerManager.Restart();
        Server.Dispose();
        SDKManager.GetInstance().ClearSDKInfolist();
        VL2Settings.WebKey = null;
        VL2Settings.ServerURL = "";
        ClientAuthInfo.Instance.URL = "";
        ClientAuthInfo.Instance.ApiToken = "";
        ClientAuthInfo.Instance.SecretKey = "";
        ClientAuthInfo.Instance.Guid = 0;
        ProtocolTable.UseEncryption = false;
        StringAccessor.IsOpened = false;
        DependencySetup.Disconnect();
        WebRequest2.UI = new HeadlessWebUI();
        Platform.Http = new ScriptedHttp();
        Platform.Secrets = new MemoryPreferences();
    }

    /// <summary>Lets the game use the address of the current server.</summary>
    void UseServerAddress()
    {
        VL2Settings.ServerURL = Server.Address;
        ClientAuthInfo.Instance.URL = "";
    }
}

/// <summary>The result of a song, which tests can change. By default, the player has hit all 100 notes.</summary>
sealed record SamplePlay : IFinishedPlay
{
    public uint AwesomePerfectCount { get; init; } = 90;
    public uint AwesomeCount { get; init; } = 10;
    public uint GoodCount { get; init; }
    public uint BreakCount { get; init; }
    public uint MaxCombo { get; init; } = 100;
    public uint NormalNoteCount => 100;
    public uint LongNoteCount => 0;
    public uint VibratoNoteCount => 0;
    public uint FlickNoteCount => 0;
    public uint SlideNoteCount => 0;
    public int Score { get; init; }
    public int HP { get; init; } = 100;
    public int HPMax => 100;
    public int LeaderIndex => 0;
    public int LeaderSkillCount => 0;
    public int GoldStrike => 0;
    public string ScoreLog => "";
}

/// <summary>The results of the commands of a request, and the error codes of the commands that failed.</summary>
/// <param name="Text">The reply as JSON, or null if it was invalid.</param>
sealed record CommandResults(string? Text, List<string> ErrorCodes)
{
    public JsonElement this[WebProtocol command] =>
        WebResponseProcessor.FindResult(command, Text)
        ?? throw new InvalidOperationException(
            $"The reply contains no result of {command}. Errors: {string.Join(", ", ErrorCodes)}"
        );
}

/// <summary>
/// Sends real HTTP requests. It can lose a reply, as if the connection broke after the server had executed the request.
/// </summary>
sealed class UnreliableHttpClient : IHttpClient
{
    readonly WebHttp http = new();
    readonly List<HttpResponse> pending = [];

    /// <summary>The reply of the server that gets lost, and the one that the game receives instead.</summary>
    (HttpResponse Reply, HttpResponse Failure)? lostReply;

    /// <summary>Whether the reply to the next request gets lost.</summary>
    public bool LosesNextReply { get; set; }

    /// <summary>Changes each request before it is sent.</summary>
    public Func<HttpRequest, HttpRequest> ChangeRequest { get; set; } = static request => request;

    /// <summary>Whether all requests have been answered.</summary>
    public bool IsIdle => pending.TrueForAll(static reply => reply.IsDone);

    public HttpResponse Send(HttpRequest request)
    {
        var reply = http.Send(ChangeRequest(request));
        pending.Add(reply);
        if (!LosesNextReply)
            return reply;
        LosesNextReply = false;
        var failure = new HttpResponse();
        lostReply = (reply, failure);
        return failure;
    }

    /// <summary>Reports the lost reply as a failure once the server has sent it.</summary>
    public void Step()
    {
        if (lostReply is not { Reply.IsDone: true, Failure: var failure })
            return;
        lostReply = null;
        failure.Fail("The connection was lost.");
    }
}

/// <summary>A clock whose time tests set.</summary>
sealed class SettableClock : TimeProvider
{
    public DateTimeOffset Time { get; set; } = new(2026, 5, 1, 4, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Time;
}

using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// A game without screens, logged in at the real game server. The server can end and start again, and keeps its
/// accounts.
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

    /// <param name="tables">Their folder, for others than the sample ones.</param>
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

    /// <summary>As after a start: the game knows its tables, and nothing of its player.</summary>
    public void ResetPlayer()
    {
        Player.ResetAll();
        PlayerDependencySetup.Connect(Player, tables);
        DependencySetup.Connect(tables, Player);
    }

    /// <summary>
    /// The server ends, and another one finds its accounts. Nothing that the old one said arrives after that.
    /// </summary>
    public void Restart()
    {
        do
        {
            Wait(() => Connection.IsIdle);
            for (int i = 0; i < 3; i++)
                host.Step(); // the game hears it
        } while (!Connection.IsIdle);
        Server.Restart();
        UseServerAddress();
    }

    /// <summary>As a game does that has never seen the server.</summary>
    public void Login(string accessToken)
    {
        SDKManager.GetInstance().ClearSDKInfolist();
        SDKManager.GetInstance().SetSDKInfo(accessToken);
        Send(static request => request.authLogin());
    }

    /// <summary>Sends the commands and answers the results, after they have changed the player's data.</summary>
    /// <param name="onFrame">What the player does until then.</param>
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
        if (text != null)
            ReplyFormat.Check(text);
        return new(text, errorCodes);
    }

    /// <summary>The same for a command whose values the test chooses.</summary>
    public CommandResults Send(WebProtocol command, Request request, Action? onFrame = null) =>
        Send(batch => batch.Pending.Add(new(command, request)), onFrame);

    /// <summary>Starts a song with the first deck, and tells how it went.</summary>
    public JsonElement Play(int song, SamplePlay play)
    {
        Preview(song);
        return Finish(song, play)[WebProtocol.quickResult];
    }

    public CommandResults Preview(int song) =>
        Send(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(song, "easy", new(CreateDeck(), 1), AutoPlay: false, IsRetry: false, DungeonId: 0)
        );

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

    /// <summary>The stars that a new account begins with.</summary>
    public static List<int[]> CreateDeck() =>
        [.. Enumerable.Range(1, 4).Select(static star => new[] { ClientAuthInfo.Instance.Guid, star })];

    public HttpResponse Download(string address)
    {
        var reply = Platform.Http.Send(new(address));
        Wait(() => reply.IsDone);
        return reply;
    }

    /// <summary>Asks without the game hearing of the answer.</summary>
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

    public void Wait(Func<bool> condition)
    {
        for (var elapsed = Stopwatch.StartNew(); !condition(); Thread.Sleep(1))
        {
            Assert.True(elapsed.Elapsed < timeout, $"Nothing comes. The game shows: {string.Join("; ", UI.Shown)}");
            host.Step();
            Connection.Step();
        }
    }

    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        host.Dispose();
        TickerManager.Restart();
        Server.Dispose();
        SDKManager.GetInstance().ClearSDKInfolist();
        (VL2Settings.WebKey, VL2Settings.ServerURL) = (null, "");
        ClientAuthInfo.Instance.URL = "";
        (ClientAuthInfo.Instance.ApiToken, ClientAuthInfo.Instance.SecretKey, ClientAuthInfo.Instance.Guid) = (
            "",
            "",
            0
        );
        ProtocolTable.UseEncryption = StringAccessor.IsOpened = false;
        DependencySetup.Disconnect();
        WebRequest2.UI = new HeadlessWebUI();
        Platform.Http = new ScriptedHttp();
        Platform.Secrets = new MemoryPreferences();
    }

    void UseServerAddress() => (VL2Settings.ServerURL, ClientAuthInfo.Instance.URL) = (Server.Address, "");
}

/// <summary>How a song went.</summary>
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

/// <summary>What came back for some commands, and the codes of those that were refused.</summary>
sealed record CommandResults(string? Text, List<string> ErrorCodes)
{
    public JsonElement this[WebProtocol command] =>
        WebResponseProcessor.FindResult(command, Text)
        ?? throw new InvalidOperationException(
            $"There is no result of {command}. Refused: {string.Join(", ", ErrorCodes)}"
        );
}

/// <summary>The net of this machine. It can lose a reply that the server has already given.</summary>
sealed class UnreliableHttpClient : IHttpClient
{
    readonly WebHttp http = new();
    readonly List<HttpResponse> pending = [];

    (HttpResponse Given, HttpResponse Heard)? lostReply;

    public bool LosesNextReply { get; set; }

    /// <summary>Changes what is sent on its way.</summary>
    public Func<HttpRequest, HttpRequest> ChangeRequest { get; set; } = static request => request;

    /// <summary>Everything that was sent has its answer.</summary>
    public bool IsIdle => pending.RemoveAll(static reply => reply.IsDone) >= 0 && pending.Count == 0;

    public HttpResponse Send(HttpRequest request)
    {
        var reply = http.Send(ChangeRequest(request));
        pending.Add(reply);
        if (!LosesNextReply)
            return reply;
        LosesNextReply = false;
        lostReply = (reply, new());
        return lostReply.Value.Heard;
    }

    public void Step()
    {
        if (lostReply is not { Given.IsDone: true } reply)
            return;
        lostReply = null;
        reply.Heard.Fail("The line broke.");
    }
}

/// <summary>A clock that a test sets.</summary>
sealed class SettableClock : TimeProvider
{
    public DateTimeOffset Time { get; set; } = new(2026, 5, 1, 4, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Time;
}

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
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    readonly GameHost host = GameHost.ForTests(static () =>
    {
        Template.Create<RoutineTaskManager>();
        Template.Create<ServerTimeHelper>();
    });

    readonly VL2DataManager tables;

    /// <param name="tables">Their folder, for others than the sample ones.</param>
    public OnlineGame(bool isHidden = false, string? tables = null)
    {
        this.tables = tables == null ? PlayerWorld.Tables : PlayerWorld.Load(tables).Tables;
        Server = new(isHidden: isHidden, clock: Clock, tables: tables);
        foreach (var song in (string[])["higher_than_night", "saturn_sugar"])
            Server.PutChart(song, "easy", Encoding.ASCII.GetBytes(song));
        WebTaskManager.ClearTasks();
        Machine.Http = Line;
        VL2Settings.WebKey = TestServer.Key;
        StringAccessor.IsOpened = true;
        WebRequest2.Front = Front;
        GameStateManager.Restart();
        Forget();
        FindServer();
    }

    public TestServer Server { get; }

    public BrokenLine Line { get; } = new();
    public HeadlessFront Front { get; } = new();
    public VL2UserManager Player { get; } = new();
    public SettableClock Clock { get; } = new();

    /// <summary>As after a start: the game knows its tables, and nothing of its player.</summary>
    public void Forget()
    {
        Player.ResetAll();
        PlayerWiring.Wire(Player, tables);
        GameWiring.Connect(tables, Player);
    }

    /// <summary>
    /// The server ends, and another one finds its accounts. Nothing that the old one said arrives after that.
    /// </summary>
    public void Restart()
    {
        do
        {
            Wait(() => Line.IsQuiet);
            for (int i = 0; i < 3; i++)
                host.Step(); // the game hears it
        } while (!Line.IsQuiet);
        Server.Restart();
        FindServer();
    }

    /// <summary>As a game does that has never seen the server.</summary>
    public void Login(string accessToken)
    {
        SDKManager.GetInstance().ClearSDKInfolist();
        SDKManager.GetInstance().SetSDKInfo(accessToken);
        Ask(static request => request.authLogin());
    }

    /// <summary>Sends the commands and answers the results, after they have changed the player's data.</summary>
    /// <param name="meanwhile">What the player does until then.</param>
    public Results Ask(Action<WebRequest2> add, Action? meanwhile = null)
    {
        string? text = null;
        bool isOver = false;
        var codes = new List<string>();
        var request = new WebRequest2();
        add(request);
        foreach (var command in Enum.GetValues<WebProtocol>())
            request.SetErrorCallback(
                command,
                (_, code, _) =>
                {
                    codes.Add(code);
                    return true;
                }
            );
        request.LoadingRequest(
            reply =>
            {
                text = reply;
                isOver = true;
            },
            () => isOver = true
        );
        Wait(() =>
        {
            meanwhile?.Invoke();
            return isOver;
        });
        if (text != null)
            Shapes.Check(text);
        return new(text, codes);
    }

    /// <summary>The same for a command whose values the test chooses.</summary>
    public Results Ask(WebProtocol command, Request request, Action? meanwhile = null) =>
        Ask(batch => batch.Pending.Add(new(command, request)), meanwhile);

    /// <summary>Starts a song with the first deck, and tells how it went.</summary>
    public JsonElement Play(int song, Figures figures)
    {
        Preview(song);
        return Finish(song, figures)[WebProtocol.quickResult];
    }

    public Results Preview(int song) =>
        Ask(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(song, "easy", new(Deck(), 1), AutoPlay: false, IsRetry: false, DungeonId: 0)
        );

    public Results Finish(int song, Figures figures, Action? meanwhile = null) =>
        Ask(
            WebProtocol.quickResult,
            new QuickResultRequest(
                song,
                "easy",
                new(new(Deck(), 1), WebRequest2.GatherInGameResult(figures), IngameBridgeData.m_GameToken, Clear: true),
                AutoPlay: false,
                [],
                DungeonId: 0
            ),
            meanwhile
        );

    /// <summary>The stars that a new account begins with.</summary>
    public static List<int[]> Deck() =>
        [.. Enumerable.Range(1, 4).Select(static star => new[] { ClientAuthInfo.Instance.Guid, star })];

    public HttpReply Fetch(string address)
    {
        var reply = Machine.Http.Send(new(address));
        Wait(() => reply.Done);
        return reply;
    }

    /// <summary>Asks without the game hearing of the answer.</summary>
    public string Post(string body)
    {
        var login = ClientAuthInfo.Instance;
        var reply = Line.Send(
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
        Wait(() => reply.Done);
        return reply.Text;
    }

    public void Wait(Func<bool> isOver)
    {
        for (var waited = Stopwatch.StartNew(); !isOver(); Thread.Sleep(1))
        {
            Assert.True(waited.Elapsed < patience, $"Nothing comes. The game shows: {string.Join("; ", Front.Shown)}");
            host.Step();
            Line.Step();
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
        GameWiring.Disconnect();
        WebRequest2.Front = new HeadlessFront();
        Machine.Http = new ScriptedHttp();
        Machine.Secrets = new MemoryPreferences();
    }

    void FindServer() => (VL2Settings.ServerURL, ClientAuthInfo.Instance.URL) = (Server.Address, "");
}

/// <summary>How a song went.</summary>
sealed record Figures : IFinishedPlay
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
sealed record Results(string? Text, List<string> Refused)
{
    public JsonElement this[WebProtocol command] =>
        WebResponseProcessor.FindResult(command, Text)
        ?? throw new InvalidOperationException(
            $"There is no result of {command}. Refused: {string.Join(", ", Refused)}"
        );
}

/// <summary>The net of this machine. It can lose a reply that the server has already given.</summary>
sealed class BrokenLine : IHttp
{
    readonly WebHttp http = new();
    readonly List<HttpReply> pending = [];

    (HttpReply Given, HttpReply Heard)? lost;

    public bool LosesNext { get; set; }

    /// <summary>Changes what is sent on its way.</summary>
    public Func<HttpRequest, HttpRequest> Change { get; set; } = static request => request;

    /// <summary>Everything that was sent has its answer.</summary>
    public bool IsQuiet => pending.RemoveAll(static reply => reply.Done) >= 0 && pending.Count == 0;

    public HttpReply Send(HttpRequest request)
    {
        var given = http.Send(Change(request));
        pending.Add(given);
        if (!LosesNext)
            return given;
        LosesNext = false;
        lost = (given, new());
        return lost.Value.Heard;
    }

    public void Step()
    {
        if (lost is not { Given.Done: true } reply)
            return;
        lost = null;
        reply.Heard.Fail("The line broke.");
    }
}

/// <summary>A clock that a test sets.</summary>
sealed class SettableClock : TimeProvider
{
    public DateTimeOffset Time { get; set; } = new(2026, 5, 1, 4, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Time;
}

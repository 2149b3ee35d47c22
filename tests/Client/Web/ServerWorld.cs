using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A game without screens, and a small game server that says what a test tells it to.</summary>
sealed class ServerWorld : IDisposable
{
    public const string Address = "http://server/VL2/rpc";

    /// <summary>
    /// Uses the same key that the constructor gives the game, so either side can read what the
    /// other encrypts.
    /// </summary>
    readonly WebEncryption cipher = new(TestServer.Key);
    readonly ScriptedHttp http = new();
    readonly GameHost host;

    public ServerWorld()
    {
        host = GameHost.ForTests(static () => Template.Create<RoutineTaskManager>());
        WebTaskManager.ClearTasks();
        VL2Settings.WebKey = TestServer.Key;
        (VL2Settings.ServerURL, VL2Settings.ServerType) = (Address, GameDefine.ServerType.DEV);
        ProtocolTable.UseEncryption = false;
        StringAccessor.Close(); // another test's texts
        StringAccessor.IsOpened = true;
        ClientAuthInfo.Instance.URL = "";
        // Property initializers run before the constructor body, so Front and Player already exist
        // here.
        WebRequest2.Front = Front;
        WebResponseProcessor.vl2um = Player;
        WebResponseProcessor.svcPopupStringsMapper = null;
        Machine.Http = http;
        // Answers and Whole are looked up when a request arrives, so a test can change them at any
        // time before that.
        http.Reply = request => Answer(request);
    }

    /// <summary>The player's managers know the sample tables, and her badges.</summary>
    public static ServerWorld WithTables()
    {
        GameStateManager.Restart();
        var world = new ServerWorld();
        BadgeTree.Build();
        PlayerWiring.Wire(world.Player, PlayerWorld.Tables);
        return world;
    }

    public HeadlessFront Front { get; } = new();
    public VL2UserManager Player { get; } = new();
    public List<HttpRequest> Sent => http.Sent;

    /// <summary>Each command's answer: the result's JSON, or an error's code.</summary>
    public Dictionary<WebProtocol, string> Answers { get; } = [];

    /// <summary>Answers a whole request, in place of the answers to its commands.</summary>
    public Func<HttpRequest, HttpReply?> Whole { get; set; } = static _ => null;

    /// <summary>Which callback ran, in order.</summary>
    public List<string> Outcomes { get; } = [];

    /// <summary>The sender can't cope with the reply.</summary>
    public bool Fails { get; set; }

    /// <summary>
    /// Stays empty until the first reply, and keeps the previous text when a request fails.
    /// </summary>
    public string ReplyText { get; private set; } = "";

    /// <summary>What the commands of a request said, in plain JSON.</summary>
    public string Body(int index) => Plain(Sent[index]);

    /// <summary>The same, a line for each command: its name, and the values that it carries.</summary>
    public List<string> Commands(int index = 0)
    {
        // A body is either an array of commands or one bare object, which is wrapped so that both
        // give a list.
        var body = JsonDocument.Parse(Body(index)).RootElement;
        return
        [
            .. (body.ValueKind == JsonValueKind.Array ? body.EnumerateArray().ToArray() : [body]).Select(
                static command => command.GetProperty("method").GetString() + command.GetProperty("params").GetRawText()
            ),
        ];
    }

    public void Send(WebRequest2 request)
    {
        request.LoadingRequest(
            text =>
            {
                // Recorded before the exception, so Outcomes contains "reply" even when Fails is
                // set.
                ReplyText = text;
                Outcomes.Add("reply");
                if (Fails)
                    throw new InvalidDataException();
            },
            () => Outcomes.Add("failed")
        );
        Step();
    }

    public void Step()
    {
        for (var frame = 0; frame < 3; frame++)
            host.Step();
    }

    /// <summary>
    /// Runs a single frame, whereas Step runs three.
    /// </summary>
    public void Pass(double seconds) => host.Step(seconds);

    public void Press()
    {
        Front.Press();
        // Gives a request that the button starts the frames it needs to be answered.
        Step();
    }

    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        host.Dispose();
        TickerManager.Restart();
        (VL2Settings.WebKey, VL2Settings.ServerURL, VL2Settings.ServerType) = (null, "", GameDefine.ServerType.DEV);
        (ClientAuthInfo.Instance.ApiToken, ClientAuthInfo.Instance.SecretKey, ClientAuthInfo.Instance.Guid) = (
            "",
            "",
            0
        );
        ProtocolTable.UseEncryption = StringAccessor.IsOpened = false;
        WebResponseProcessor.vl2um = null;
        // Fresh objects keep later code from reaching the front and the HTTP replies of this
        // world.
        WebRequest2.Front = new HeadlessFront();
        Machine.Http = new ScriptedHttp();
    }

    HttpReply Answer(HttpRequest request)
    {
        // Goes out exactly as the test built it: neither the body nor the header is adapted to an
        // encrypted request.
        if (Whole(request) is { } whole)
            return whole;
        var body = JsonDocument.Parse(Plain(request)).RootElement;
        // Mirrors the form of the request: an array gets an array in the same order, a single
        // command gets a single object.
        var text =
            body.ValueKind == JsonValueKind.Array
                ? $"[{string.Join(',', body.EnumerateArray().Select(Answer))}]"
                : Answer(body);
        return Reply(IsHidden(request) ? cipher.EncryptString(text) : text, IsHidden(request) ? "YES" : "NO");
    }

    string Answer(JsonElement command)
    {
        var id = command.GetProperty("id").GetInt32();
        var answer = Answers.GetValueOrDefault((WebProtocol)id, "{}");
        // For id 7, {"status":true} becomes {"id":7,"result":{"status":true}}, an empty answer
        // becomes {"id":7}, and other text becomes the code of an error. The error needs three
        // dollar signs because its JSON ends in two literal braces.
        return answer.StartsWith('{') ? $$"""{"id":{{id}},"result":{{answer}}}"""
            : answer.Length > 0 ? $$$"""{"id":{{{id}}},"error":{"code":"{{{answer}}}","message":"No."}}"""
            : $$"""{"id":{{id}}}""";
    }

    public static HttpReply Reply(string body, string enable = "NO", int status = 200) =>
        new HttpReply().Answer(
            status,
            Encoding.UTF8.GetBytes(body),
            [new("P-Enable", enable), new("SERVER-TIME", "1800000000")]
        );

    string Plain(HttpRequest request)
    {
        var body = Encoding.ASCII.GetString(request.Body!);
        return IsHidden(request) ? cipher.DecryptString(body) : body;
    }

    /// <summary>
    /// The comparison is case-sensitive: requests spell the header "P-enable", replies "P-Enable".
    /// </summary>
    static bool IsHidden(HttpRequest request) =>
        request.Headers.Any(static header => header is { Key: "P-enable", Value: "YES" });
}

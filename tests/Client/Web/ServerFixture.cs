using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A game without screens, and a small game server that says what a test tells it to.</summary>
sealed class ServerFixture : IDisposable
{
    public const string Address = "http://server/VL2/rpc";

    readonly WebEncryption cipher = new(TestServer.Key);
    readonly ScriptedHttp http = new();
    readonly GameHost host;

    public ServerFixture()
    {
        host = GameHost.CreateForTests(static () => Template.Create<RoutineTaskManager>());
        WebTaskManager.ClearTasks();
        VL2Settings.WebKey = TestServer.Key;
        (VL2Settings.ServerURL, VL2Settings.ServerType) = (Address, GameDefine.ServerType.DEV);
        ProtocolTable.UseEncryption = false;
        StringAccessor.Close(); // another test's texts
        StringAccessor.IsOpened = true;
        ClientAuthInfo.Instance.URL = "";
        WebRequest2.UI = UI;
        WebResponseProcessor.vl2um = Player;
        WebResponseProcessor.svcPopupStringsMapper = null;
        Platform.Http = http;
        http.Reply = request => CreateReply(request);
    }

    /// <summary>The player's managers know the sample tables, and her badges.</summary>
    public static ServerFixture WithTables()
    {
        GameStateManager.Restart();
        var fixture = new ServerFixture();
        BadgeTree.Build();
        PlayerDependencySetup.Connect(fixture.Player, PlayerFixture.Tables);
        return fixture;
    }

    public HeadlessWebUI UI { get; } = new();
    public VL2UserManager Player { get; } = new();
    public List<HttpRequest> Sent => http.Sent;

    /// <summary>Each command's answer: the result's JSON, or an error's code.</summary>
    public Dictionary<WebProtocol, string> Replies { get; } = [];

    /// <summary>Answers a whole request, in place of the answers to its commands.</summary>
    public Func<HttpRequest, HttpResponse?> ReplyOverride { get; set; } = static _ => null;

    /// <summary>Which callback ran, in order.</summary>
    public List<string> Outcomes { get; } = [];

    /// <summary>The sender can't cope with the reply.</summary>
    public bool ThrowsOnReply { get; set; }

    public string ReplyText { get; private set; } = "";

    /// <summary>What the commands of a request said, in plain JSON.</summary>
    public string GetBody(int index) => Decrypt(Sent[index]);

    /// <summary>The same, a line for each command: its name, and the values that it carries.</summary>
    public List<string> GetCommands(int index = 0)
    {
        var body = JsonDocument.Parse(GetBody(index)).RootElement;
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
                ReplyText = text;
                Outcomes.Add("reply");
                if (ThrowsOnReply)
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

    public void Advance(double seconds) => host.Step(seconds);

    public void PressButton()
    {
        UI.Accept();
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
        WebRequest2.UI = new HeadlessWebUI();
        Platform.Http = new ScriptedHttp();
    }

    HttpResponse CreateReply(HttpRequest request)
    {
        if (ReplyOverride(request) is { } response)
            return response;
        var body = JsonDocument.Parse(Decrypt(request)).RootElement;
        var text =
            body.ValueKind == JsonValueKind.Array
                ? $"[{string.Join(',', body.EnumerateArray().Select(CreateReply))}]"
                : CreateReply(body);
        return CreateResponse(
            IsEncrypted(request) ? cipher.EncryptString(text) : text,
            IsEncrypted(request) ? "YES" : "NO"
        );
    }

    string CreateReply(JsonElement command)
    {
        var id = command.GetProperty("id").GetInt32();
        var reply = Replies.GetValueOrDefault((WebProtocol)id, "{}");
        return reply.StartsWith('{') ? $$"""{"id":{{id}},"result":{{reply}}}"""
            : reply.Length > 0 ? $$$"""{"id":{{{id}}},"error":{"code":"{{{reply}}}","message":"No."}}"""
            : $$"""{"id":{{id}}}""";
    }

    public static HttpResponse CreateResponse(string body, string enable = "NO", int status = 200) =>
        new HttpResponse().Complete(
            status,
            Encoding.UTF8.GetBytes(body),
            [new("P-Enable", enable), new("SERVER-TIME", "1800000000")]
        );

    string Decrypt(HttpRequest request)
    {
        var body = Encoding.ASCII.GetString(request.Body!);
        return IsEncrypted(request) ? cipher.DecryptString(body) : body;
    }

    static bool IsEncrypted(HttpRequest request) =>
        request.Headers.Any(static header => header is { Key: "P-enable", Value: "YES" });
}

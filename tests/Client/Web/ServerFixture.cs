using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The game without its screens, and a simulated game server whose replies tests define.</summary>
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
        VL2Settings.ServerURL = Address;
        VL2Settings.ServerType = GameDefine.ServerType.DEV;
        ProtocolTable.UseEncryption = false;
        StringAccessor.Close(); // Another test may have loaded texts.
        StringAccessor.IsOpened = true;
        ClientAuthInfo.Instance.URL = "";
        WebRequest2.UI = UI;
        WebResponseProcessor.vl2um = Player;
        WebResponseProcessor.svcPopupStringsMapper = null;
        Platform.Http = http;
        http.Reply = request => CreateReply(request);
    }

    /// <summary>Creates a game whose player uses the sample tables, and with the badges that mark news.</summary>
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

    /// <summary>
    /// The reply to each command: the result as JSON, an error code, or an empty text for a reply with neither. By
    /// default, the result is an empty object.
    /// </summary>
    public Dictionary<WebProtocol, string> Replies { get; } = [];

    /// <summary>Returns the reply to a whole request, or null to reply to each of its commands.</summary>
    public Func<HttpRequest, HttpResponse?> ReplyOverride { get; set; } = static _ => null;

    /// <summary>The callbacks of requests that were called, in order: "reply" or "failed".</summary>
    public List<string> Outcomes { get; } = [];

    /// <summary>Whether the callback for replies throws an exception.</summary>
    public bool ThrowsOnReply { get; set; }

    /// <summary>The text that the callback for replies received last.</summary>
    public string ReplyText { get; private set; } = "";

    /// <summary>Returns the decrypted body of a sent request.</summary>
    public string GetBody(int index) => Decrypt(Sent[index]);

    /// <summary>Returns the commands of a sent request, each as its name and the JSON array of its values.</summary>
    public List<string> GetCommands(int index = 0)
    {
        var body = JsonDocument.Parse(GetBody(index)).RootElement;
        JsonElement[] commands = body.ValueKind == JsonValueKind.Array ? [.. body.EnumerateArray()] : [body];
        return
        [
            .. commands.Select(static command =>
                command.GetProperty("method").GetString() + command.GetProperty("params").GetRawText()
            ),
        ];
    }

    /// <summary>Sends a request, and runs frames until the reply is processed.</summary>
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

    /// <summary>Runs enough frames to process a reply.</summary>
    public void Step()
    {
        for (var frame = 0; frame < 3; frame++)
            host.Step();
    }

    /// <summary>Runs one frame that lasts a number of seconds.</summary>
    public void Advance(double seconds) => host.Step(seconds);

    /// <summary>Presses the button of the last message.</summary>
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
        VL2Settings.WebKey = null;
        VL2Settings.ServerURL = "";
        VL2Settings.ServerType = GameDefine.ServerType.DEV;
        ClientAuthInfo.Instance.ApiToken = "";
        ClientAuthInfo.Instance.SecretKey = "";
        ClientAuthInfo.Instance.Guid = 0;
        ProtocolTable.UseEncryption = false;
        StringAccessor.IsOpened = false;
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
        return IsEncrypted(request) ? CreateResponse(cipher.EncryptString(text), "YES") : CreateResponse(text);
    }

    string CreateReply(JsonElement command)
    {
        var id = command.GetProperty("id").GetInt32();
        var reply = Replies.GetValueOrDefault((WebProtocol)id, "{}");
        return reply switch
        {
            "" => $$"""{"id":{{id}}}""",
            ['{', ..] => $$"""{"id":{{id}},"result":{{reply}}}""",
            _ => $$$"""{"id":{{{id}}},"error":{"code":"{{{reply}}}","message":"No."}}""",
        };
    }

    /// <summary>Creates a reply with the headers of the game server.</summary>
    /// <param name="enable">Value of the header that turns encryption on ("YES") or off ("NO").</param>
    public static HttpResponse CreateResponse(string body, string enable = "NO", int status = 200) =>
        new HttpResponse().Complete(
            status,
            Encoding.UTF8.GetBytes(body),
            [new("P-Enable", enable), new("SERVER-TIME", "1800000000")] // 2027-01-15 08:00 UTC.
        );

    string Decrypt(HttpRequest request)
    {
        var body = Encoding.ASCII.GetString(request.Body!);
        return IsEncrypted(request) ? cipher.DecryptString(body) : body;
    }

    static bool IsEncrypted(HttpRequest request) =>
        request.Headers.Any(static header => header is { Key: "P-enable", Value: "YES" });
}

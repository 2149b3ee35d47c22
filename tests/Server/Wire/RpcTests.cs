using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Velmora.Server;

namespace Velmora.Tests;

public sealed class RpcTests : IAsyncLifetime
{
    const string Info = """{"id":1,"method":"service.getServiceInfo","params":["desktop","1.0"]}""";

    readonly TestFolder folder = new();
    readonly HttpClient client = new();
    GameServer server = null!;

    ServerSettings Settings => new() { Content = folder.Path, Data = folder.File("accounts") };

    public async Task InitializeAsync() => server = await GameServer.Start(Settings);

    public async Task DisposeAsync()
    {
        client.Dispose();
        await server.DisposeAsync();
        folder.Dispose();
    }

    [Theory]
    [InlineData(Info, "application/json", HttpStatusCode.OK)]
    [InlineData(Info, "text/plain", HttpStatusCode.UnsupportedMediaType)]
    [InlineData("""{"id":1,"method":""", "application/json", HttpStatusCode.BadRequest)]
    [InlineData("""[{"id":1,"method":"service.getServiceInfo"}]""", "application/json", HttpStatusCode.BadRequest)]
    [InlineData("7", "application/json", HttpStatusCode.BadRequest)]
    [InlineData("""{"id":1,"method":"\ud800","params":[]}""", "application/json", HttpStatusCode.BadRequest)] // half a character
    [InlineData("[]", "application/json", HttpStatusCode.OK)]
    public async Task TakesCommandsOnly(string body, string type, HttpStatusCode status) =>
        Assert.Equal(status, (await Post(body, type)).StatusCode);

    [Fact]
    public async Task EveryPageThatTheGameLeadsToIsThere()
    {
        using var told = JsonDocument.Parse(await (await Post(Info, "application/json")).Content.ReadAsStringAsync());
        var pages = told
            .RootElement.GetProperty("result")
            .EnumerateObject()
            .Where(static entry =>
                entry.Value.ValueKind == JsonValueKind.String && entry.Value.GetString()!.Contains("/pages/")
            )
            .ToList();
        Assert.Equal(6, pages.Count);
        foreach (var page in pages)
            Assert.Contains("<h1>", await client.GetStringAsync(page.Value.GetString()));
        Assert.Equal(HttpStatusCode.NotFound, (await client.GetAsync(server.AddressOf("/pages/other"))).StatusCode);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task RefusesWhatIsTooLong(bool tellsItsLength)
    {
        var content = new StringContent(new string(' ', (2 << 20) + 1), Encoding.UTF8, "application/json");
        if (!tellsItsLength)
            content.Headers.ContentLength = null;
        using var request = new HttpRequestMessage(HttpMethod.Post, Address) { Content = content };
        request.Headers.TransferEncodingChunked = tellsItsLength ? null : true;
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, (await client.SendAsync(request)).StatusCode);
    }

    [Theory]
    [InlineData(200, HttpStatusCode.OK)]
    [InlineData(201, HttpStatusCode.RequestEntityTooLarge)]
    public async Task NobodyKeepsTheOthersWaitingWithOneRequest(int commands, HttpStatusCode status) =>
        Assert.Equal(
            status,
            (await Post($"[{string.Join(',', Enumerable.Repeat(Info, commands))}]", "application/json")).StatusCode
        );

    /// <summary>A foreign page whose name leads to this machine would count as the server's own.</summary>
    [Theory]
    [InlineData("localhost", HttpStatusCode.OK)]
    [InlineData("game.example", HttpStatusCode.OK)]
    [InlineData("other.example", HttpStatusCode.BadRequest)]
    public async Task AnswersUnderItsOwnNamesOnly(string name, HttpStatusCode status)
    {
        await using var other = await GameServer.Start(
            ServerSettings.Read([
                $"--Content={folder.Path}",
                $"--Data={folder.File("others")}",
                "--AllowedHosts:0=game.example",
            ])
        );
        using var request = new HttpRequestMessage(HttpMethod.Get, new Uri(other.Address, "alive"));
        request.Headers.Host = name;

        Assert.Equal(status, (await client.SendAsync(request)).StatusCode);
    }

    /// <summary>Lines of players break and stall: that is no error of the server.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(1_000_000, false)] // who has said so much may take her time, as far as the net's own limits go
    public async Task ABodyThatBreaksOffOrStallsIsOneLineInTheLog(int length, bool breaksOff)
    {
        var log = new WarningLog();
        await using (var other = await GameServer.Start(Settings, new HastyClock(), log.Listen))
        {
            using var line = new TcpClient(other.Address.Host, other.Address.Port);
            var stream = line.GetStream();
            await stream.WriteAsync(
                Encoding.ASCII.GetBytes(
                    $"POST /VL2/rpc HTTP/1.1\r\nHost: localhost\r\nContent-Type: application/json\r\nContent-Length: {length + 8}\r\n\r\n{new string(' ', length)}"
                )
            );
            if (breaksOff)
                line.Client.Shutdown(SocketShutdown.Send);
            try
            {
                await stream.CopyToAsync(Stream.Null).WaitAsync(TimeSpan.FromSeconds(10));
            }
            catch (IOException) { } // the server has hung up
        }

        Assert.Equal(
            ["A request broke off or stalled."],
            log.Entries.Where(static entry => !entry.StartsWith("Nobody can play"))
        );
    }

    [Fact]
    public async Task AnswersInTheFormOfTheRequest()
    {
        var cipher = new WebEncryption(Settings.ReadKey());
        var hidden = await Post(cipher.EncryptString($"[{Info}]"), "application/json", isHidden: true);
        var plain = await Post(Info, "application/json");

        Assert.Equal(
            ("YES", "NO"),
            (hidden.Headers.GetValues("P-ENABLE").Single(), plain.Headers.GetValues("P-ENABLE").Single())
        );
        Assert.Equal(
            $"[{await plain.Content.ReadAsStringAsync()}]",
            cipher.DecryptString(await hidden.Content.ReadAsStringAsync())
        );
        Assert.Equal(HttpStatusCode.BadRequest, (await Post(Info, "application/json", isHidden: true)).StatusCode);
    }

    [Fact]
    public async Task ABadCommandDoesNotSpoilTheOthers()
    {
        var text = await (
            await Post(
                $$"""[{"id":9,"method":"no.such","params":[]},{{Info}},{"id":25,"method":"game.getGameAsset","params":[1]}]""",
                "application/json"
            )
        ).Content.ReadAsStringAsync();

        Assert.Matches(
            """^\[\{"id":9,"error":\{"code":"SVC.00005".*\{"id":1,"result":.*\{"id":25,"error":\{"code":"AUTH.00001".*\]$""",
            text
        );
    }

    /// <summary>The next start finds the same key.</summary>
    [Fact]
    public void OnlyTheUserCanReadItsKey()
    {
        Assert.Equal(Settings.ReadKey(), Settings.ReadKey());
        if (!OperatingSystem.IsWindows())
            Assert.Equal(
                UnixFileMode.UserRead | UnixFileMode.UserWrite,
                File.GetUnixFileMode(folder.File("accounts/server.json"))
            );
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("{\"WebKey\":\"12")]
    [InlineData("{\"WebKey\":\"12\"}")]
    public void StartsAtOnceAgreeOnAKeyWhereNoneCanBeRead(string? damaged)
    {
        var settings = Settings with { Data = folder.File("others") };
        Directory.CreateDirectory(settings.Data);
        if (damaged != null)
            File.WriteAllText(folder.File("others/server.json"), damaged);

        var keys = new byte[8][];
        Parallel.For(0, keys.Length, i => keys[i] = settings.ReadKey());
        Assert.All([.. keys, settings.ReadKey()], key => Assert.Equal(keys[0], key));
    }

    /// <summary>Twenty seconds are one.</summary>
    sealed class HastyClock : TimeProvider
    {
        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            base.CreateTimer(callback, state, dueTime / 20, period);
    }

    Uri Address => new(server.Address, "VL2/rpc");

    Task<HttpResponseMessage> Post(string body, string type, bool isHidden = false)
    {
        var content = new StringContent(body);
        content.Headers.ContentType = new MediaTypeHeaderValue(type);
        content.Headers.Add("P-enable", isHidden ? "YES" : "NO");
        return client.PostAsync(Address, content);
    }
}

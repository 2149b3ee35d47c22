using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Microsoft.Extensions.Logging;
using Orrik.Foundation;
using Velmora.Data;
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
    // An incomplete surrogate pair.
    [InlineData("""{"id":1,"method":"\ud800","params":[]}""", "application/json", HttpStatusCode.BadRequest)]
    [InlineData("[]", "application/json", HttpStatusCode.OK)]
    public async Task Requests_without_valid_commands_are_rejected(string body, string type, HttpStatusCode status) =>
        Assert.Equal(status, (await Post(body, type)).StatusCode);

    [Fact]
    public async Task All_pages_that_the_game_links_to_exist()
    {
        using var reply = JsonDocument.Parse(await (await Post(Info, "application/json")).Content.ReadAsStringAsync());
        var pages = reply
            .RootElement.GetProperty("result")
            .EnumerateObject()
            .Where(static entry =>
                entry.Value.ValueKind == JsonValueKind.String && entry.Value.GetString()!.Contains("/pages/")
            )
            .ToList();
        Assert.Equal(6, pages.Count);
        foreach (var page in pages)
            Assert.Contains("<h1>", await client.GetStringAsync(page.Value.GetString()));
        Assert.Equal(HttpStatusCode.NotFound, (await client.GetAsync(server.GetUrl("/pages/other"))).StatusCode);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Requests_that_are_too_long_are_rejected(bool hasContentLength)
    {
        var content = new StringContent(new string(' ', (2 << 20) + 1), Encoding.UTF8, "application/json");
        if (!hasContentLength)
            content.Headers.ContentLength = null;
        using var request = new HttpRequestMessage(HttpMethod.Post, Address) { Content = content };
        request.Headers.TransferEncodingChunked = hasContentLength ? null : true;
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, (await client.SendAsync(request)).StatusCode);
    }

    [Theory]
    [InlineData(200, HttpStatusCode.OK)]
    [InlineData(201, HttpStatusCode.RequestEntityTooLarge)]
    public async Task A_request_can_contain_up_to_200_commands(int commands, HttpStatusCode status) =>
        Assert.Equal(
            status,
            (await Post($"[{string.Join(',', Enumerable.Repeat(Info, commands))}]", "application/json")).StatusCode
        );

    /// <summary>
    /// A web page whose domain name leads to this machine could otherwise send requests to the server.
    /// </summary>
    [Theory]
    [InlineData("localhost", HttpStatusCode.OK)]
    [InlineData("game.example", HttpStatusCode.OK)]
    [InlineData("other.example", HttpStatusCode.BadRequest)]
    public async Task Requests_for_unknown_host_names_are_rejected(string hostName, HttpStatusCode status)
    {
        await using var other = await GameServer.Start(
            ServerSettings.Read([
                $"--Content={folder.Path}",
                $"--Data={folder.File("others")}",
                "--AllowedHosts:0=game.example",
            ])
        );
        using var request = new HttpRequestMessage(HttpMethod.Get, new Uri(other.Address, "alive"));
        request.Headers.Host = hostName;

        Assert.Equal(status, (await client.SendAsync(request)).StatusCode);
    }

    /// <summary>The environment often contains settings for other web servers.</summary>
    [Fact]
    public async Task Settings_of_other_servers_are_ignored()
    {
        const string variable = "Kestrel__Endpoints__Http__Url";
        Environment.SetEnvironmentVariable(variable, "http://127.0.0.1:1");
        try
        {
            await using var other = await GameServer.Start(Settings);
            Assert.NotEqual(1, other.Address.Port);
        }
        finally
        {
            Environment.SetEnvironmentVariable(variable, null);
        }
    }

    /// <summary>Interrupted connections are usual, so the log shows a single warning and no exception.</summary>
    [Theory]
    [InlineData(1, true)]
    // After so much data, the framework's minimum data rate no longer applies, only the server's own timeout.
    [InlineData(1_000_000, false)]
    public async Task An_interrupted_request_is_logged_as_a_single_warning(int length, bool isClosedEarly)
    {
        var log = new RecordingLog(LogLevel.Warning);
        await using (var other = await GameServer.Start(Settings, new FastTimerClock(), log.Listen))
        {
            using var connection = new TcpClient(other.Address.Host, other.Address.Port);
            var stream = connection.GetStream();
            try
            {
                await stream.WriteAsync(
                    Encoding.ASCII.GetBytes(
                        $"POST /VL2/rpc HTTP/1.1\r\nHost: localhost\r\nContent-Type: application/json\r\nContent-Length: {length + 8}\r\n\r\n{new string(' ', length)}"
                    )
                );
                if (isClosedEarly)
                    connection.Client.Shutdown(SocketShutdown.Send);
                await stream.CopyToAsync(Stream.Null).WaitAsync(TimeSpan.FromSeconds(60));
            }
            // The server has closed the connection. On a busy machine, it does so before everything is sent.
            catch (Exception error) when (error is IOException or SocketException) { }
        }

        Assert.Equal(
            ["A request broke off or stalled."],
            log.Entries.Where(static entry => !entry.StartsWith("Nobody can play"))
        );
    }

    [Fact]
    public async Task Replies_are_encrypted_if_the_request_is()
    {
        var encryption = new WebEncryption(Settings.ReadKey());
        var encryptedReply = await Post(encryption.EncryptString($"[{Info}]"), "application/json", isEncrypted: true);
        var plainReply = await Post(Info, "application/json");

        Assert.Equal(
            ("YES", "NO"),
            (encryptedReply.Headers.GetValues("P-ENABLE").Single(), plainReply.Headers.GetValues("P-ENABLE").Single())
        );
        Assert.Equal(
            $"[{await plainReply.Content.ReadAsStringAsync()}]",
            encryption.DecryptString(await encryptedReply.Content.ReadAsStringAsync())
        );
        Assert.Equal(HttpStatusCode.BadRequest, (await Post(Info, "application/json", isEncrypted: true)).StatusCode);
    }

    [Fact]
    public async Task An_invalid_command_does_not_affect_the_others()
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

    [Theory]
    [InlineData("""["desktop"]""", "The value 'version' is missing.")]
    [InlineData("""["desktop",{}]""", "The value 'version' is not a valid String.")]
    // An incomplete surrogate pair.
    [InlineData("""["desktop","\ud800"]""", "The value 'version' is not a valid String.")]
    [InlineData("""["desktop","1.0",3]""", "The command has 3 values instead of 2.")]
    public async Task Values_that_do_not_match_the_command_are_rejected(string values, string message)
    {
        var reply = await Post(Info.Replace("""["desktop","1.0"]""", values), "application/json");
        using var json = JsonDocument.Parse(await reply.Content.ReadAsStringAsync());
        var error = json.RootElement.GetProperty("error");
        Assert.Equal(
            (ErrorCodes.InvalidValues, message),
            (error.GetProperty("code").GetString(), error.GetProperty("message").GetString())
        );
    }

    [Fact]
    public void The_key_is_stored_in_a_file_that_only_its_user_can_read()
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
    public void Simultaneous_starts_without_a_valid_key_agree_on_a_new_one(string? storedText)
    {
        var settings = Settings with { Data = folder.File("others") };
        Directory.CreateDirectory(settings.Data);
        if (storedText != null)
            File.WriteAllText(folder.File("others/server.json"), storedText);

        var keys = new byte[8][];
        Parallel.For(0, keys.Length, i => keys[i] = settings.ReadKey());
        Assert.All([.. keys, settings.ReadKey()], key => Assert.Equal(keys[0], key));
    }

    /// <summary>Runs timers twenty times as fast.</summary>
    sealed class FastTimerClock : TimeProvider
    {
        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            base.CreateTimer(callback, state, dueTime / 20, period);
    }

    Uri Address => new(server.Address, "VL2/rpc");

    Task<HttpResponseMessage> Post(string body, string type, bool isEncrypted = false)
    {
        var content = new StringContent(body);
        content.Headers.ContentType = new MediaTypeHeaderValue(type);
        content.Headers.Add("P-enable", isEncrypted ? "YES" : "NO");
        return client.PostAsync(Address, content);
    }
}

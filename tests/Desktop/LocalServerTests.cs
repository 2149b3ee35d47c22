using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Velmora.Desktop;
using Velmora.Server;

namespace Velmora.Tests;

public class LocalServerTests
{
    [Fact]
    public async Task The_server_answers_until_it_is_disposed()
    {
        var accounts = Directory.CreateTempSubdirectory("server-");
        using var client = new HttpClient();
        Uri aliveUrl;
        using (var server = LocalServer.Start($"--Data={accounts.FullName}"))
        {
            aliveUrl = new(server.Address, "alive");
            Assert.True(aliveUrl.IsLoopback);
            Assert.Equal("alive", await client.GetStringAsync(aliveUrl));
            Assert.Equal(16, server.WebKey.Length);
            new Settings().Apply(server.Address);
            Assert.Contains("newest version", await client.GetStringAsync(HalvexController.GetUpdateURL()));
        }
        await Assert.ThrowsAsync<HttpRequestException>(() => client.GetStringAsync(aliveUrl));
        accounts.Delete(recursive: true);
    }

    [Fact]
    public async Task A_terminated_server_restarts_with_the_same_address_and_key()
    {
        using var accounts = new TestFolder();
        using var client = new HttpClient();
        using var server = LocalServer.Start($"--Data={accounts.Path}");
        Assert.True(await IsAnswering());
        var key = server.WebKey;
        // The server waits for the end of its own process object, which must not be used by two threads at once.
        using var first = Process.GetProcessById(server.Process.Id);
        first.Kill();
        await first.WaitForExitAsync();

        var stopwatch = Stopwatch.StartNew();
        while (stopwatch.Elapsed < TimeSpan.FromSeconds(30) && !await IsAnswering())
            await Task.Delay(100);
        Assert.True(await IsAnswering());
        Assert.Equal(key, server.WebKey);

        async Task<bool> IsAnswering()
        {
            try
            {
                return await client.GetStringAsync(new Uri(server.Address, "alive")) == "alive";
            }
            catch (HttpRequestException)
            {
                return false;
            }
        }
    }

    /// <summary>The message has to name the problem and the file, the folder or the port.</summary>
    [Theory]
    [InlineData("accounts.db", "/accounts.db' are damaged. Put a copy of the file back")]
    [InlineData("accounts.db/a folder", "' can't be saved: ")]
    [InlineData(null, "The port 1 is in use. ")]
    public void The_error_message_explains_why_the_server_cannot_start(string? damagedFile, string expectedMessage)
    {
        using var accounts = new TestFolder();
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        int port = damagedFile == null ? ((IPEndPoint)other.LocalEndpoint).Port : 0;
        if (damagedFile != null)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(accounts.File(damagedFile))!);
            File.WriteAllText(accounts.File(damagedFile), new('x', 5000));
        }

        using var server = LocalServer.Start($"--Data={accounts.Path}", $"--Port={port}");
        var error = Assert.Throws<StartException>(() => server.Address);
        Assert.Contains(expectedMessage.Replace("port 1 ", $"port {port} "), error.Message);
        Assert.True(error.IsShownInWindow);
    }
}

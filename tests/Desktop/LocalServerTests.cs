using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Velmora.Desktop;
using Velmora.Server;

namespace Velmora.Tests;

public class LocalServerTests
{
    [Fact]
    public async Task Answers_until_it_is_closed()
    {
        var accounts = Directory.CreateTempSubdirectory("server-");
        using var client = new HttpClient();
        Uri alive;
        using (var server = LocalServer.Start($"--Data={accounts.FullName}"))
        {
            alive = new(server.Address, "alive");
            Assert.True(alive.IsLoopback);
            Assert.Equal("alive", await client.GetStringAsync(alive));
            Assert.Equal(16, server.WebKey.Length);
            new Settings().Apply(server.Address);
            Assert.Contains("newest version", await client.GetStringAsync(HalvexController.GetUpdateURL()));
        }
        await Assert.ThrowsAsync<HttpRequestException>(() => client.GetStringAsync(alive));
        accounts.Delete(recursive: true);
    }

    [Fact]
    public async Task Comes_back_at_the_same_address_with_the_same_key()
    {
        using var accounts = new TestFolder();
        using var client = new HttpClient();
        using var server = LocalServer.Start($"--Data={accounts.Path}");
        using var first = server.Process;
        first.Kill();
        await first.WaitForExitAsync();

        var waited = Stopwatch.StartNew();
        while (waited.Elapsed < TimeSpan.FromSeconds(30) && !await Answers())
            await Task.Delay(100);
        Assert.True(await Answers());
        Assert.Equal(server.WebKey, ServerSettings.Read([$"--Data={accounts.Path}"]).ReadKey());

        async Task<bool> Answers()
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

    /// <summary>One line says what is wrong and names the file, the folder or the port.</summary>
    [Theory]
    [InlineData("accounts.db", "/accounts.db' are damaged. Put a copy of the file back")]
    [InlineData("accounts.db/a folder", "' can't be saved: ")]
    [InlineData(null, "The port 1 is in use. ")]
    public void Says_why_it_does_not_start(string? spoiled, string said)
    {
        using var accounts = new TestFolder();
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        int port = spoiled == null ? ((IPEndPoint)other.LocalEndpoint).Port : 0;
        if (spoiled != null)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(accounts.File(spoiled))!);
            File.WriteAllText(accounts.File(spoiled), new('x', 5000));
        }

        var error = Assert.Throws<StartException>(void () =>
            LocalServer.Start($"--Data={accounts.Path}", $"--Port={port}")
        );
        Assert.Contains(said.Replace("port 1 ", $"port {port} "), error.Message);
        Assert.True(error.IsForScreen);
    }
}

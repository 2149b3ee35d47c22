using Velmora.Desktop;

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
        }
        await Assert.ThrowsAsync<HttpRequestException>(() => client.GetStringAsync(alive));
        accounts.Delete(recursive: true);
    }
}

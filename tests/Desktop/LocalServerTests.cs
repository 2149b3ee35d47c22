using Velmora.Desktop;

namespace Velmora.Tests;

public class LocalServerTests
{
    [Fact]
    public async Task Answers_until_it_is_closed()
    {
        using var client = new HttpClient();
        Uri alive;
        using (var server = LocalServer.Start())
        {
            alive = new(server.Address, "alive");
            Assert.True(alive.IsLoopback);
            Assert.Equal("alive", await client.GetStringAsync(alive));
        }
        await Assert.ThrowsAsync<HttpRequestException>(() => client.GetStringAsync(alive));
    }
}

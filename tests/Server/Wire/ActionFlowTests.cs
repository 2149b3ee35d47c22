using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;
using Velmora.Server;

namespace Velmora.Tests;

public sealed class ActionFlowTests
{
    /// <summary>Characters that could forge another line of the log are left out, too.</summary>
    [Theory]
    [InlineData("tutorial", "ingame", "start", "tutorial/start")]
    [InlineData("tutorial", "ingame", "finish", "tutorial/finish")]
    [InlineData("purchase with userPayload success", "private", "7\n", "purchase with userPayload success/7")]
    public async Task Steps_are_logged_without_their_details(string flow, string detail, string step, string logged)
    {
        using var folder = new TestFolder();
        using var server = ServerProgram.Start(
            $"--Content={folder.Path}",
            $"--Data={folder.Path}",
            $"--Tables={Repository.File("content/tables")}"
        );
        var log = server.StandardError.ReadToEndAsync();
        var address = new Uri((await server.StandardOutput.ReadLineAsync())!);
        using var store = new Store(folder.File("accounts.db"));
        var session = Sessions.Login(store, "somebody");
        var body = Json.Write(
            new
            {
                id = 1,
                method = "common.setActionFlow",
                @params = new object[] { session.Guid, flow, detail, step },
            }
        );

        using var client = new HttpClient();
        using var content = new StringContent(body, Encoding.UTF8, "application/json");
        content.Headers.Add("Api-Token", session.Token);
        content.Headers.Add("Secret-Key", session.Secret);
        content.Headers.Add(
            "Fp",
            Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(session.Secret + body)))
        );
        await client.PostAsync(new Uri(address, "VL2/rpc"), content);
        server.StandardInput.Close();

        Assert.Equal(
            $"{session.Guid} reached the step {logged}.",
            Assert.Single((await log).Split('\n'), static line => line.Contains("reached the step")).Trim()
        );
    }
}

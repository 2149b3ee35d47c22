/*
 * Runs a game server on a temporary folder and fills its database, so that benchmarks can measure
 * requests against an account of realistic size. The constructor starts the server, logs in over
 * HTTP and then writes the stars straight into the database file. Post signs each request with the
 * token and secret from that login, and Send wraps it for single JSON calls. AddContestants goes
 * past HTTP too, because it writes through its own store. Dispose the object to stop the server
 * and remove the folder.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;
using Velmora.Server;
using Velmora.Tests;

namespace Velmora.Speed;

/// <summary>A game server, and a logged-in player with 500 stars.</summary>
sealed class FullAccount : IDisposable
{
    public const int Stars = 500;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("speed-");
    readonly HttpClient client = new();
    readonly GameServer server;
    readonly string token = "";
    readonly string secret = "";

    public FullAccount()
    {
        // The server reads this chart when a play of the first song starts.
        Directory.CreateDirectory(Path.Combine(folder.FullName, "server/charts/higher_than_night"));
        File.WriteAllText(Path.Combine(folder.FullName, "server/charts/higher_than_night/easy.orrik"), "");
        server = GameServer
            .Start(
                new()
                {
                    Content = folder.FullName,
                    Data = folder.FullName,
                    Tables = Repository.File("content/tables"),
                }
            )
            .GetAwaiter()
            .GetResult();
        const int loginValueCount = 14; // Any texts are valid.
        // The spread turns the sequence into 14 separate parameters; passed as it is, it would
        // arrive as one parameter that holds a list.
        var login = Send("user.authLogin", [.. Enumerable.Repeat("a", loginValueCount)]);
        token = login.GetProperty("API_TOKEN").GetString()!;
        secret = login.GetProperty("SECRET_KEY").GetString()!;
        Guid = login.GetProperty("guid").GetInt32();
        using var store = new Store(Path.Combine(folder.FullName, "accounts.db"));
        var player = new Player(server, store, Guid);
        // LastStar decides when to stop, so stars that the account already has count towards the
        // 500.
        while (player.Account.LastStar < Stars)
            player.Give(RewardType.RT_CHARACTER, 103, 1);
        player.Account.Stamina.Value = 1_000_000;
        player.Put(player.Account);
    }

    public int Guid { get; }

    /// <summary>Adds other players who take part in this week's contests.</summary>
    public void AddContestants(int players)
    {
        using var store = new Store(Path.Combine(folder.FullName, "accounts.db"));
        // One transaction covers all players, so a thousand accounts need one commit at the end.
        using var transaction = store.BeginTransaction();
        for (int i = 1; i <= players; i++)
        {
            var player = new Player(
                server,
                store,
                Sessions.Login(store, $"|||device {i}|||Player {i}|||token {i}|||").Guid
            );
            NewAccounts.Fill(player);
            // Both contest rows need the same week number. Totals and ratings rise with i, so no
            // two players tie: player 3 gets a total of 3,000 and a rating of 3.
            int week = ContestWeek.At(player.Now).Number;
            player.Put(
                new RankWeek
                {
                    Week = week,
                    Difficulty = StageDifficulty.SD_HARD,
                    Total = i * 1000,
                }
            );
            player.Put(
                new RatedWeek
                {
                    Week = week,
                    Rating = i,
                    HasPlayed = true,
                }
            );
            player.Put(player.Account);
        }
        transaction.Commit();
    }

    /// <summary>Returns the request body with which the game sends these commands.</summary>
    public string CreateRequestBody(Action<WebRequest2> add)
    {
        // This instance is shared by the whole process, so it is set before the commands are
        // added.
        ClientAuthInfo.Instance.Guid = Guid;
        var request = new WebRequest2();
        add(request);
        return request.Pending.MakeRequestString(); // The benchmark sends it itself.
    }

    /// <summary>
    /// Throws if the reply has no "result". The document is not disposed, because the returned
    /// element still reads from it.
    /// </summary>
    public JsonElement Send(string method, params object?[] values) =>
        JsonDocument
            .Parse(
                Post(
                    Json.Write(
                        new
                        {
                            id = 1,
                            method,
                            @params = values,
                        }
                    )
                )
            )
            .RootElement.GetProperty("result");

    public byte[] Post(string body)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, server.GetUrl("/VL2/rpc"))
        {
            Content = new StringContent(body, Encoding.ASCII, "application/json"),
        };
        request.Headers.Add("Api-Token", token);
        request.Headers.Add("Secret-Key", secret);
        // The hash covers the secret followed by the exact ASCII bytes of the body, so the body
        // must not change after this.
        request.Headers.Add("Fp", Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(secret + body))));
        // System.Guid is written in full because Guid alone means the account number here.
        request.Headers.Add("Nce", System.Guid.NewGuid().ToString("N"));
        using var response = client.Send(request);
        using var bytes = new MemoryStream();
        // An error status throws. The copy lets callers keep the bytes after the response is
        // disposed.
        response.EnsureSuccessStatusCode().Content.ReadAsStream().CopyTo(bytes);
        return bytes.ToArray();
    }

    public void Dispose()
    {
        client.Dispose();
        // The server keeps its data in the folder, so it has to stop before the folder is deleted.
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        folder.Delete(recursive: true);
    }
}

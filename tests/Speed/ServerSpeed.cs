using System.Text.Json;
using BenchmarkDotNet.Attributes;

namespace Velmora.Speed;

/// <summary>
/// Measures the game server over HTTP, for a player with 500 stars. Target: less than 20 ms for the commands of the
/// login, and less than 10 ms for the result of a play, which is written to the disk.
/// </summary>
[InvocationCount(1), IterationCount(50), WarmupCount(10)]
public class ServerSpeed
{
    const int SongId = 1;
    const int LeaderSlot = 1;

    FullAccount account = null!;
    string login = "";
    string playToken = "";

    [GlobalSetup]
    public void SetUp()
    {
        account = new();
        login = account.CreateRequestBody(static request => LoginBatch.Add(request));
    }

    [IterationSetup(Target = nameof(PlayResult))]
    public void StartPlay() =>
        playToken = account
            .Send("quick.quickPreview", account.Guid, SongId, "easy", Deck, LeaderSlot, false, false, 0)
            .GetProperty("game_token")
            .GetString()!;

    [Benchmark]
    public byte[] LoginReply() => account.Post(login);

    [Benchmark]
    public JsonElement PlayResult() =>
        account.Send(
            "quick.quickResult",
            account.Guid,
            SongId,
            "easy",
            Deck,
            LeaderSlot,
            90, // Hits with "awesome perfect".
            10, // Hits with "awesome".
            0, // Hits with "good".
            0, // Missed notes.
            200_000, // Score.
            100, // Longest combo.
            0, // Uses of the leader's skill.
            100, // Remaining health in percent.
            100, // Normal notes.
            0, // Long notes.
            0, // Flick notes.
            0, // Slide notes.
            0, // Gold strikes.
            playToken,
            true, // Clear.
            false, // Auto play.
            Array.Empty<int>(), // Frame rates during the play.
            0, // No song channel.
            null // No log of the play.
        );

    [GlobalCleanup]
    public void CleanUp() => account.Dispose();

    int[][] Deck => [.. Enumerable.Range(1, 4).Select(star => new[] { account.Guid, star })];
}

/// <summary>Measures the rankings of both contests with 1,000 accounts. Target: less than 20 ms each.</summary>
[InvocationCount(1), IterationCount(50), WarmupCount(10)]
public class BoardSpeed
{
    const int Players = 1000;

    FullAccount account = null!;

    [GlobalSetup]
    public void SetUp()
    {
        account = new();
        account.AddContestants(Players);
    }

    [Benchmark]
    public JsonElement RankBoard() => account.Send("rank.getTopRankList", "hard");

    [Benchmark]
    public JsonElement DuelBoard() => account.Send("pvp.getMyPvpRanking", account.Guid);

    [GlobalCleanup]
    public void CleanUp() => account.Dispose();
}

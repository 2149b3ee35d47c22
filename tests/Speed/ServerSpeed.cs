using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using BenchmarkDotNet.Attributes;
using Orrik.Foundation;
using Velmora.Server;
using Velmora.Tests;

namespace Velmora.Speed;

/// <summary>The game server over HTTP, for a player with 500 stars. It answers the login batch in less than 20 ms and a play's result, written to the disk, in less than 10.</summary>
[InvocationCount(1), IterationCount(50), WarmupCount(10)]
public class ServerSpeed
{
    static readonly string[] asked =
    [
        "service.getAbTestList", "service.getAbTestUserDataList", "game.getGameAsset", "game.getGameAssetCash", "game.getStaminaInfo", "game.getItemInvenList",
        "mainQuest.getMainQuestRecord", "character.getCharacterInvenList", "game.getCharacterPieceInvenList", "character.getCharacterIllustList",
        "mission.getDailyMissionList", "mission.getDailyMissionRecord", "shop.getPackageCycleStatus", "shop.getFlatRateRecord", "shop.getFlatRateReward",
        "user.getChatBlockList", "quick.getQuickDungeonList", "quick.getQuickRecordList", "quick.getQuickSongList", "quick.getQuickMissionRecordList",
        "mission.getSongUnlockQuestRecord", "shop.getGachaFreeStatus", "shop.getRouletteFreeStatus", "mail.getMailCount", "mission.getAchievementRecord",
        "mission.getAchievementRewardRecord", "game.getPresetList", "mission.refreshAchievementRecord", "mission.refreshCollectionGroupAchievement",
        "pvp.getPvpInfo", "staff.getStaffInvenList", "shop.getCategoryList", "user.getFriendList", "user.getFriendMyRequestList", "user.getFriendRequestList",
        "character.getTourInfo", "character.getCharacterCostumeList", "mission.getCollectionGroupRecord", "mission.getCollectionGroupRewardRecord", "adventure.getAdventureSeason",
    ];

    readonly DirectoryInfo accounts = Directory.CreateTempSubdirectory("speed-");
    readonly HttpClient client = new();

    GameServer server = null!;
    string token = "", secret = "", play = "";
    int guid;

    [GlobalSetup]
    public void Start()
    {
        Directory.CreateDirectory(Path.Combine(accounts.FullName, "server/charts/higher_than_night"));
        File.WriteAllText(Path.Combine(accounts.FullName, "server/charts/higher_than_night/easy.orrik"), "");
        server = GameServer.Start(new() { Content = accounts.FullName, Data = accounts.FullName, Tables = Repository.File("content/tables") }).GetAwaiter().GetResult();
        var login = Ask(new { id = 5, method = "user.authLogin", @params = Enumerable.Repeat("a", 14) });
        (token, secret, guid) = (login.GetProperty("API_TOKEN").GetString()!, login.GetProperty("SECRET_KEY").GetString()!, login.GetProperty("guid").GetInt32());
        using var store = new Store(Path.Combine(accounts.FullName, "accounts.db"));
        var player = new Player(server, store, guid);
        while (player.Account.LastStar < 500) player.Give(Velmora.Data.RewardType.RT_CHARACTER, 103, 1);
        player.Account.Stamina.Value = 1_000_000;
        player.SaveAccount();
    }

    [IterationSetup(Target = nameof(PlayResult))]
    public void Preview() => play = Ask(new { id = 100, method = "quick.quickPreview", @params = new object[] { guid, 1, "easy", Deck, 1, false, false, 0 } }).GetProperty("game_token").GetString()!;

    [Benchmark]
    public JsonElement LoginBatch() => Ask(asked.Select((method, id) => new { id, method, @params = new[] { guid } }));

    [Benchmark]
    public JsonElement PlayResult() =>
        Ask(new { id = 101, method = "quick.quickResult", @params = new object?[] { guid, 1, "easy", Deck, 1, 90, 10, 0, 0, 200_000, 100, 0, 100, 100, 0, 0, 0, 0, play, true, false, Array.Empty<int>(), 0, null } });

    [GlobalCleanup]
    public void Stop()
    {
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        accounts.Delete(recursive: true);
    }

    int[][] Deck => [[guid, 1], [guid, 2], [guid, 3], [guid, 4]];

    JsonElement Ask(object commands)
    {
        var body = Json.Write(commands);
        using var request = new HttpRequestMessage(HttpMethod.Post, server.AddressOf("/VL2/rpc")) { Content = new StringContent(body, Encoding.ASCII, "application/json") };
        request.Headers.Add("Api-Token", token);
        request.Headers.Add("Secret-Key", secret);
        request.Headers.Add("Fp", Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(secret + body))));
        request.Headers.Add("Nce", Guid.NewGuid().ToString("N"));
        using var reply = client.Send(request);
        var answer = JsonDocument.Parse(reply.Content.ReadAsStream()).RootElement;
        return answer.ValueKind == JsonValueKind.Array ? answer : answer.GetProperty("result");
    }
}

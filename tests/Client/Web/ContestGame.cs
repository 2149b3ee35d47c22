using System.Text;
using System.Text.Json;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What a player asks the real server in duels and rank play. Every chart is there.</summary>
sealed class ContestGame : IDisposable
{
    public ContestGame()
    {
        foreach (var song in PlayerWorld.Tables.SongManager.GetAllSongBaseList())
        foreach (var difficulty in Contests.Difficulties)
            Online.Server.PutChart(song.FileName, NameOf(difficulty), Encoding.ASCII.GetBytes(song.FileName));
    }

    public OnlineGame Online { get; } = new();

    /// <summary>Another player takes her place at the game.</summary>
    public void Login(string name)
    {
        Online.Forget();
        Online.Login(name);
        Online.Ask(static request => request.getGameAsset().getGameAssetCash());
    }

    public JsonElement this[WebProtocol command, Action<WebRequest2> add] => Online.Ask(add)[command].Clone();

    public JsonElement Rivals =>
        this[WebProtocol.getPvpMatchList, static request => request.getPvpMatchList()].GetProperty("match_list");
    public JsonElement Attacks =>
        this[WebProtocol.getPvpDefenseList, static request => request.getPvpDefenseList()]
            .GetProperty("pvpDefenseList");
    public int Rating =>
        this[WebProtocol.getMyPvpRanking, static request => request.getMyPvpRanking()].GetProperty("elo").GetInt32();
    public int PeakPoints =>
        this[WebProtocol.getGameAsset, static request => request.getGameAsset()].GetProperty("peak_point").GetInt32();

    public Results Preview(WebProtocol command, int sequence) =>
        Online.Ask(command, new PvpPreviewRequest(sequence, Deck));

    public Results Finish(WebProtocol command, int sequence, int score) =>
        Online.Ask(command, new PvpResultRequest(sequence, Outcome(score), [], ""));

    public Results Rehearse(int sequence, int score, StageDifficulty difficulty = StageDifficulty.SD_NORMAL)
    {
        var begun = Online.Ask(
            WebProtocol.rehearsalPreview,
            new RehearsalPreviewRequest(sequence, NameOf(difficulty), Deck)
        );
        return begun.Refused.Count > 0
            ? begun
            : Online.Ask(
                WebProtocol.rehearsalResult,
                new RehearsalResultRequest(sequence, NameOf(difficulty), Outcome(score), [], "a log")
            );
    }

    public Results PlayRank(
        int day,
        int score,
        StageDifficulty difficulty = StageDifficulty.SD_EASY,
        bool isAuto = false
    )
    {
        var begun = Online.Ask(
            WebProtocol.rankPreview,
            new RankPreviewRequest(day, NameOf(difficulty), Deck, isAuto, IsRetry: false)
        );
        return begun.Refused.Count > 0
            ? begun
            : Online.Ask(
                WebProtocol.rankResult,
                new RankResultRequest(day, NameOf(difficulty), Outcome(score), isAuto, [])
            );
    }

    public void Dispose() => Online.Dispose();

    static PlayDeck Deck => new(OnlineGame.Deck(), 1);

    static string NameOf(StageDifficulty difficulty) =>
        StageDifficultyConverter.ToDescriptionString(difficulty).ToLowerInvariant();

    static PlayOutcome Outcome(int score) =>
        new(
            Deck,
            WebRequest2.GatherInGameResult(new Figures { Score = score }),
            IngameBridgeData.m_GameToken,
            Clear: true
        );
}

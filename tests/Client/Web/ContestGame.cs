using System.Text;
using System.Text.Json;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Plays duels and rank play against the real game server, which has a chart for each song.</summary>
sealed class ContestGame : IDisposable
{
    public ContestGame()
    {
        foreach (var song in PlayerFixture.Tables.SongManager.GetAllSongBaseList())
        foreach (var difficulty in ContestRules.Difficulties)
            Online.Server.ReplaceChart(song.FileName, GetName(difficulty), Encoding.ASCII.GetBytes(song.FileName));
    }

    public OnlineGame Online { get; } = new();

    /// <summary>Logs in as another player.</summary>
    public void Login(string accessToken)
    {
        Online.ResetPlayer();
        Online.Login(accessToken);
        Online.Send(static request => request.getGameAsset().getGameAssetCash());
    }

    /// <summary>Sends commands, and returns the result of one of them.</summary>
    public JsonElement GetResult(WebProtocol command, Action<WebRequest2> addCommands) =>
        Online.Send(addCommands)[command].Clone();

    // Each of these properties loads its value from the server.
    public JsonElement Opponents =>
        GetResult(WebProtocol.getPvpMatchList, static request => request.getPvpMatchList()).GetProperty("match_list");
    public JsonElement Attacks =>
        GetResult(WebProtocol.getPvpDefenseList, static request => request.getPvpDefenseList())
            .GetProperty("pvpDefenseList");
    public int Rating =>
        GetResult(WebProtocol.getMyPvpRanking, static request => request.getMyPvpRanking())
            .GetProperty("elo")
            .GetInt32();
    public int PeakPoints =>
        GetResult(WebProtocol.getGameAsset, static request => request.getGameAsset())
            .GetProperty("peak_point")
            .GetInt32();

    /// <summary>Starts a duel or a revenge.</summary>
    public CommandResults Preview(WebProtocol command, int sequence) =>
        Online.Send(command, new PvpPreviewRequest(sequence, Deck));

    /// <summary>Reports the result of a duel or a revenge.</summary>
    public CommandResults Finish(WebProtocol command, int sequence, int score) =>
        Online.Send(command, new PvpResultRequest(sequence, CreateOutcome(score), [], ""));

    /// <summary>Plays the rehearsal for a song, and returns the results, or the error if it can't start.</summary>
    public CommandResults Rehearse(int sequence, int score, StageDifficulty difficulty = StageDifficulty.SD_NORMAL)
    {
        var start = Online.Send(
            WebProtocol.rehearsalPreview,
            new RehearsalPreviewRequest(sequence, GetName(difficulty), Deck)
        );
        if (start.ErrorCodes.Count > 0)
            return start;
        return Online.Send(
            WebProtocol.rehearsalResult,
            new RehearsalResultRequest(sequence, GetName(difficulty), CreateOutcome(score), [], "a log")
        );
    }

    /// <summary>
    /// Plays the song of a weekday in rank play, and returns the results, or the error if it can't start.
    /// </summary>
    /// <param name="day">The day of the week, from 1 for Monday.</param>
    public CommandResults PlayRank(
        int day,
        int score,
        StageDifficulty difficulty = StageDifficulty.SD_EASY,
        bool isAuto = false
    )
    {
        var start = Online.Send(
            WebProtocol.rankPreview,
            new RankPreviewRequest(day, GetName(difficulty), Deck, isAuto, IsRetry: false)
        );
        if (start.ErrorCodes.Count > 0)
            return start;
        return Online.Send(
            WebProtocol.rankResult,
            new RankResultRequest(day, GetName(difficulty), CreateOutcome(score), isAuto, [])
        );
    }

    public void Dispose() => Online.Dispose();

    static PlayDeck Deck => new(OnlineGame.CreateDeck(), 1);

    static string GetName(StageDifficulty difficulty) =>
        StageDifficultyConverter.ToDescriptionString(difficulty).ToLowerInvariant();

    static PlayOutcome CreateOutcome(int score) =>
        new(
            Deck,
            WebRequest2.GatherInGameResult(new SamplePlay { Score = score }),
            IngameBridgeData.m_GameToken,
            Clear: true
        );
}

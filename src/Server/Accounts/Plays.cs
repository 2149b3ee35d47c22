using System.Security.Cryptography;
using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A play that the server has opened. The last few plays are stored with their results, because the game may send a
/// result twice.
/// </summary>
public sealed class Play : IAccountRecord
{
    /// <summary>Number of plays to store. A new one overwrites the oldest.</summary>
    public const int MaxCount = 8;

    static string IAccountRecord.Kind => "play";
    long IAccountRecord.Id => Number % MaxCount;

    public int Number { get; set; }
    public string Token { get; set; } = "";
    public StageSubModeType Kind { get; set; } = StageSubModeType.Quick_Normal;

    /// <summary>
    /// ID of the duel, day, stage or song list, depending on <see cref="Kind"/>; 0 for a normal song.
    /// </summary>
    public int Sequence { get; set; }

    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
    public bool IsOpen { get; set; } = true;
    internal StageModeType Mode => StageModeConverter.ToStageModeType(Kind);

    /// <summary>Whether the player has paid to continue after losing all HP.</summary>
    public bool IsContinued { get; set; }

    /// <summary>The reply to the result of the play.</summary>
    public JsonElement? Result { get; set; }
}

// Opens and closes plays of all game modes.
partial class Player
{
    /// <summary>Opens a play. If another one is still open, it ends.</summary>
    public Play OpenPlay(StageSubModeType kind, int sequence, SongPatternBase chart)
    {
        var plays = GetAll<Play>();
        if (plays.Find(static other => other.IsOpen) is { } abandoned)
            EndPlay(abandoned);
        var play = new Play
        {
            Number = plays.Select(static other => other.Number).DefaultIfEmpty().Max() + 1,
            Token = RandomNumberGenerator.GetHexString(32, lowercase: true),
            Kind = kind,
            Sequence = sequence,
            SongId = chart.SongId,
            Difficulty = chart.Difficulty,
        };
        Put(play);
        return play;
    }

    /// <summary>
    /// Ends a play, and returns the reply to its result. If the game sends the same result again, it gets the first
    /// reply.
    /// </summary>
    /// <param name="matches">
    /// Whether the result belongs to this play. A result with the token of another play is rejected.
    /// </param>
    /// <param name="applyResult">Applies the result, and returns the reply.</param>
    public T ClosePlay<T>(string token, Func<Play, bool> matches, Func<Play, T> applyResult)
    {
        var play = GetAll<Play>().Find(candidate => candidate.Token == token && matches(candidate));
        if (play?.Result is { } previousReply)
            return Json.Read<T>(previousReply)!;
        if (play is not { IsOpen: true })
            throw CommandException.InvalidRequest($"The play '{token}' isn't open.");
        var reply = applyResult(play);
        play.Result = Json.Read<JsonElement>(Json.Write(reply));
        EndPlay(play);
        return reply;
    }

    /// <summary>Ends a play that was lost or given up. Returns false if there is no such open play.</summary>
    public bool AbandonPlay(string token, Func<Play, bool> matches)
    {
        var play = GetAll<Play>().Find(candidate => candidate.IsOpen && candidate.Token == token && matches(candidate));
        if (play == null)
            return false;
        EndPlay(play);
        var notes = GameData.GetChart(play.SongId, play.Difficulty).NoteCountBase;
        Report(new PlaySummary { IsGameOver = true, Notes = notes }.ToQuestConditions());
        return true;
    }

    void EndPlay(Play play)
    {
        play.IsOpen = false;
        Put(play);
    }
}

/// <summary>The player's best results for a chart.</summary>
public sealed class ChartRecord : QuickStageRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "chart record";
    long IAccountRecord.Id => GetId(SongId, Difficulty);

    /// <summary>Number of record IDs that are reserved for each song.</summary>
    internal const int IdsPerSong = 16;

    public static long GetId(int songId, StageDifficulty difficulty) => (long)songId * IdsPerSong + (int)difficulty;
}

/// <summary>The player's latest plays of a chart, newest first, and the best one.</summary>
public sealed class ChartHistory : IAccountRecord
{
    /// <summary>Number of plays to keep.</summary>
    public const int MaxPlays = 20;

    static string IAccountRecord.Kind => "chart history";
    long IAccountRecord.Id => ChartRecord.GetId(SongId, Difficulty);

    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }

    /// <summary>The best score of a play that wasn't automatic.</summary>
    public int BestScoreByHand { get; set; }
    public PlaySongHistory? Best { get; set; }
    public List<PlaySongHistory> Plays { get; set; } = [];
}

/// <summary>The player's progress in a mission of a song. The mission's ID is only unique within the song.</summary>
public sealed record SongMission : QuickMissionRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "song mission";
    long IAccountRecord.Id => GetId(SongId, QuickMissionId);

    public static long GetId(int songId, int mission) => songId * 100L + mission;
}

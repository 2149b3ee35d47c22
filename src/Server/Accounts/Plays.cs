using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A play that a preview opened. The last few are remembered, in turn, for games that tell a result twice.
/// </summary>
public sealed class Play : IAccountRecord
{
    public const int MaxCount = 8;

    static string IAccountRecord.Kind => "play";
    long IAccountRecord.Id => Number % MaxCount;

    public int Number { get; set; }
    public string Token { get; set; } = "";
    public StageSubModeType Kind { get; set; } = StageSubModeType.Quick_Normal;

    /// <summary>The duel, day, place or channel, by the number that its kind has for it; 0 for a song alone.</summary>
    public int Sequence { get; set; }

    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
    public bool IsOpen { get; set; } = true;
    internal StageModeType Mode => StageModeConverter.ToStageModeType(Kind);

    /// <summary>The player paid to go on after the HP had run out.</summary>
    public bool IsContinued { get; set; }

    /// <summary>What its result was answered with.</summary>
    public JsonElement? Result { get; set; }
}

// Plays of every kind open and close here.
partial class Player
{
    /// <summary>A play that was still open ends.</summary>
    public Play OpenPlay(StageSubModeType kind, int sequence, SongPatternBase chart)
    {
        var plays = GetAll<Play>();
        if (plays.Find(static play => play.IsOpen) is { } abandoned)
            EndPlay(abandoned);
        var play = new Play
        {
            Number = plays.Select(static play => play.Number).DefaultIfEmpty().Max() + 1,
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
    /// Ends a play, and answers what its result brings. A result that was told before gets its first answer again.
    /// </summary>
    /// <param name="matches">Whether the result tells of this play. Anything else under its token is refused.</param>
    public object ClosePlay(string token, Func<Play, bool> matches, Func<Play, object> applyResult)
    {
        var play = GetAll<Play>().Find(play => play.Token == token && matches(play));
        if (play?.Result is { } previousReply)
            return previousReply;
        if (play is not { IsOpen: true })
            throw Refusal.Impossible("No such play is open.");
        play.Result = Json.Read<JsonElement>(Json.Write(applyResult(play)));
        EndPlay(play);
        return play.Result;
    }

    /// <summary>Ends a play that was lost or given up; false when no such one is open.</summary>
    public bool LeavePlay(string token, Func<Play, bool> matches)
    {
        if (GetAll<Play>().Find(play => play.IsOpen && play.Token == token && matches(play)) is not { } play)
            return false;
        EndPlay(play);
        Report(
            new PlaySummary
            {
                IsGameOver = true,
                Notes = GameData.GetChart(play.SongId, play.Difficulty).NoteCountBase,
            }.ToQuestConditions()
        );
        return true;
    }

    void EndPlay(Play play)
    {
        play.IsOpen = false;
        Put(play);
    }
}

/// <summary>The best that the player reached somewhere. The judgements are those of the best play by hand.</summary>
[SnakeCase]
public abstract class PlayRecord : IStageBest
{
    public int Score { get; set; }
    public int ClearCount { get; set; }
    public int AwesomePlus { get; set; }
    public int Awesome { get; set; }
    public int Good { get; set; }
    public int Break { get; set; }
    public ClassType Judgment { get; set; }

    public int ClearType { get; set; }

    internal void SetJudgements(Tally tally) =>
        (AwesomePlus, Awesome, Good, Break) = (tally.AwesomePlus, tally.Awesome, tally.Good, tally.Break);
}

/// <summary>That with a chart.</summary>
[SnakeCase]
public sealed class ChartRecord : PlayRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "chart record";
    long IAccountRecord.Id => GetId(SongId, Difficulty);

    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }

    /// <summary>So many numbers belong to a song.</summary>
    internal const int IdsPerSong = 16;

    public static long GetId(int songId, StageDifficulty difficulty) => (long)songId * IdsPerSong + (int)difficulty;
}

/// <summary>The last plays of a chart, newest first, and the best one.</summary>
public sealed class ChartHistory : IAccountRecord
{
    public const int MaxPlays = 20;

    static string IAccountRecord.Kind => "chart history";
    long IAccountRecord.Id => ChartRecord.GetId(SongId, Difficulty);

    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
    public int BestScoreByHand { get; set; }
    public PastPlay? Best { get; set; }
    public List<PastPlay> Plays { get; set; } = [];
}
// csharpier-ignore-start

/// <summary>
/// A play with its stars as they were then, null for an empty slot. The class and the slot that led count from 1.
/// </summary>
[SnakeCase]
public sealed class PastPlay
{
    [YesNo] public bool IsAutoPlay { get; set; }
    public int Score { get; set; }
    [YesNo] public bool IsClear { get; set; }
    [ServerDate] public DateTime RegDate { get; set; }
    public int LeaderCharacter { get; set; }
    public int Grade { get; set; }
    [JsonPropertyName("characterInvenList")] public List<Star?> Stars { get; set; } = [];
}
// csharpier-ignore-end

/// <summary>How far the player is with a mission of a song. Its number is the one within the song.</summary>
[SnakeCase]
public sealed class SongMission : IAccountRecord
{
    static string IAccountRecord.Kind => "song mission";
    long IAccountRecord.Id => GetId(SongId, QuickMissionId);

    public int SongId { get; set; }
    public int QuickMissionId { get; set; }
    public int Count { get; set; }
    public bool Status { get; set; }

    public static long GetId(int songId, int mission) => songId * 100L + mission;
}

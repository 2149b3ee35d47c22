using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// The best results of the player on a stage. Each mode adds the properties that identify its stages.
/// </summary>
[SnakeCase]
public class GameStageRecord : IGameRecord, IStageBest
{
    public GameStageRecord() { }

    /// <summary>Copies an existing record. Creates an empty one if it is null.</summary>
    public GameStageRecord(IGameRecord? source)
    {
        if (source == null)
            return;
        Score = source.Score;
        ClearCount = source.ClearCount;
        Class = source.Class;
        ClearType = source.ClearType;
        AwesomePlus = source.AwesomePlus;
        Awesome = source.Awesome;
        Good = source.Good;
        Break = source.Break;
    }

    public int Score { get; set; }
    public int ClearCount { get; set; }
    public int AwesomePlus { get; set; }
    public int Awesome { get; set; }
    public int Good { get; set; }
    public int Break { get; set; }

    [JsonPropertyName("judgment")]
    public ClassType Class { get; set; }
    public int ClearType { get; set; }

    /// <summary>
    /// Casts a record to the type of its mode. Throws an exception if it belongs to another mode, because it would lack
    /// the properties that identify the stage.
    /// </summary>
    protected static T CastRecord<T>(IGameRecord source)
        where T : class, IGameRecord =>
        source as T
        ?? throw new InvalidOperationException(
            $"A {source.GetType().Name} can't be copied to a {typeof(T).Name}, because it belongs to another mode."
        );
}

/// <summary>The best results on a song at one difficulty.</summary>
[SnakeCase]
public class QuickStageRecord : GameStageRecord
{
    public QuickStageRecord() { }

    public QuickStageRecord(IGameRecord? source)
        : base(source)
    {
        if (source == null)
            return;
        var other = CastRecord<QuickStageRecord>(source);
        SongId = other.SongId;
        Difficulty = other.Difficulty;
    }

    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
}

/// <summary>The player's progress on a stage of an adventure. Bosses are stages, too.</summary>
[SnakeCase]
public class AdventureStageRecord : GameStageRecord
{
    public AdventureStageRecord() { }

    public AdventureStageRecord(IGameRecord? source)
        : base(source)
    {
        if (source == null)
            return;
        var other = CastRecord<AdventureStageRecord>(source);
        SeasonId = other.SeasonId;
        StageId = other.StageId;
        PosStageId = other.PosStageId;
        PlayCount = other.PlayCount;
        InitalCount = other.InitalCount;
        TotalPlayCount = other.TotalPlayCount;
        DirectUseCount = other.DirectUseCount;
        StarCount = other.StarCount;
        ClearYN = other.ClearYN;
        RemainHp = other.RemainHp;
        PrevHp = Math.Max(other.PrevHp, other.RemainHp);
    }

    public int SeasonId { get; set; }
    public int StageId { get; set; }

    /// <summary>For a boss, the ID of the stage at whose position she is on the map.</summary>
    public int PosStageId { get; set; }
    public int PlayCount { get; set; }

    [JsonPropertyName("initial_count")]
    public int InitalCount { get; set; }

    /// <summary>Rating of the best play, in stars.</summary>
    public int StarCount { get; set; }

    [YesNo]
    public bool ClearYN { get; set; }

    /// <summary>Remaining HP of a boss.</summary>
    public int RemainHp { get; set; }

    /// <summary>Number of times that the player has cleared the stage directly, without playing it.</summary>
    public int DirectUseCount { get; set; }
    public int TotalPlayCount { get; set; }

    /// <summary>
    /// HP of a boss before the latest change. The server doesn't send it, so it equals <see cref="RemainHp"/> at first.
    /// </summary>
    [JsonIgnore]
    public int PrevHp { get; set; }
}

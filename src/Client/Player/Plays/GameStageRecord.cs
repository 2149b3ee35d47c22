using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The best that the player reached on a stage.</summary>
[SnakeCase]
public class GameStageRecord : IGameRecord, IStageBest
{
    public GameStageRecord() { }

    /// <summary>Begins with what was reached before; null is nothing yet.</summary>
    public GameStageRecord(IGameRecord? source)
    {
        if (source == null)
            return;
        (Score, ClearCount, Class, ClearType) = (source.Score, source.ClearCount, source.Class, source.ClearType);
        (AwesomePlus, Awesome, Good, Break) = (source.AwesomePlus, source.Awesome, source.Good, source.Break);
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

    /// <summary>Stages of different modes are known by different things, so their records don't mix.</summary>
    protected static T CastRecord<T>(IGameRecord source)
        where T : class, IGameRecord =>
        source as T
        ?? throw new InvalidOperationException($"A {source.GetType().Name} can't become a {typeof(T).Name}.");
}

/// <summary>The same of a stage that is known by its number alone.</summary>
[SnakeCase]
public sealed class StageRecord : GameStageRecord
{
    public StageRecord() { }

    public StageRecord(IGameRecord? source)
        : base(source)
    {
        if (source != null)
            StageId = CastRecord<StageRecord>(source).StageId;
    }

    public int StageId { get; set; }
}

/// <summary>The best of a song at a difficulty.</summary>
[SnakeCase]
public sealed class QuickStageRecord : GameStageRecord
{
    public QuickStageRecord() { }

    public QuickStageRecord(IGameRecord? source)
        : base(source)
    {
        if (source != null)
            (SongId, Difficulty) = (CastRecord<QuickStageRecord>(source).SongId, ((QuickStageRecord)source).Difficulty);
    }

    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
}

/// <summary>The best of a day of rank play.</summary>
public sealed class RankStageRecord : GameStageRecord
{
    public RankStageRecord(int score, int clearType) => (Score, ClearType) = (score, clearType);

    public RankStageRecord(IGameRecord? source)
        : base(source)
    {
        if (source != null)
            Sequence = CastRecord<RankStageRecord>(source).Sequence;
    }

    public int Sequence { get; set; }
}

/// <summary>What the player did on a place of an adventure. A boss stands on a place of its own.</summary>
[SnakeCase]
public sealed class AdventureStageRecord : GameStageRecord
{
    public AdventureStageRecord() { }

    public AdventureStageRecord(IGameRecord? source)
        : base(source)
    {
        if (source == null)
            return;
        var other = CastRecord<AdventureStageRecord>(source);
        (SeasonId, StageId, PosStageId) = (other.SeasonId, other.StageId, other.PosStageId);
        (PlayCount, InitalCount, TotalPlayCount, DirectUseCount) = (
            other.PlayCount,
            other.InitalCount,
            other.TotalPlayCount,
            other.DirectUseCount
        );
        (StarCount, ClearYN, RemainHp, PrevHp) = (
            other.StarCount,
            other.ClearYN,
            other.RemainHp,
            Math.Max(other.PrevHp, other.RemainHp)
        );
    }

    public int SeasonId { get; set; }
    public int StageId { get; set; }
    public int PosStageId { get; set; }
    public int PlayCount { get; set; }

    [JsonPropertyName("initial_count")]
    public int InitalCount { get; set; }
    public int StarCount { get; set; }

    [YesNo]
    public bool ClearYN { get; set; }
    public int RemainHp { get; set; }
    public int DirectUseCount { get; set; }
    public int TotalPlayCount { get; set; }

    /// <summary>What the boss had before the last change; a fresh record has lost nothing.</summary>
    [JsonIgnore]
    public int PrevHp { get; set; }

    public void UpdateRemainHp(int hp) => (PrevHp, RemainHp) = (RemainHp, Math.Max(hp, 0));
}

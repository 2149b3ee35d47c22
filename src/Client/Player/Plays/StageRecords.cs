using Velmora.Data;

namespace Velmora;

/// <summary>The best results on a stage that is identified by its ID alone.</summary>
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

/// <summary>The best results on one day of rank play.</summary>
public sealed class RankStageRecord : GameStageRecord
{
    public RankStageRecord(int score, int clearType)
    {
        Score = score;
        ClearType = clearType;
    }

    public RankStageRecord(IGameRecord? source)
        : base(source)
    {
        if (source != null)
            Sequence = CastRecord<RankStageRecord>(source).Sequence;
    }

    public int Sequence { get; set; }
}

namespace Velmora.Data;

/// <summary>A stage that can be played, whatever table it comes from.</summary>
public interface ICommonStageBase
{
    int StageId { get; }

    /// <summary>The stage's place among others, where it has one.</summary>
    int Sequence { get; }

    int SongId { get; }
    StageDifficulty Difficulty { get; }
    int Level { get; }
    StageGoal[] Goals { get; }
    HandicapType HandicapType { get; }
    SongBase? Song { get; }
    string Comment { get; }
    SongPatternBase? CurrentPattern { get; }
}

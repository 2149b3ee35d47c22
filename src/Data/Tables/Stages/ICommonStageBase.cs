namespace Velmora.Data;

/// <summary>A chart with goals, which players can play. Each game mode has its own kind of stage.</summary>
public interface ICommonStageBase
{
    int StageId { get; }

    /// <summary>The position of the stage among others. Not all kinds of stages have one.</summary>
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

/*
 * Presents a song and one of its patterns as a stage, taking difficulty and level from the
 * pattern. StageId and RequiredTicketCount stay 0 until they are set.
 */
namespace Velmora.Data;

/// <summary>The stage of a story quest in which a song is played.</summary>
public sealed class MainQuestStageBase(SongPatternBase pattern, SongBase song, StageGoal[]? goals = null)
    : ICommonStageBase
{
    public int StageId { get; set; }
    public int RequiredTicketCount { get; set; }
    public int Sequence => throw new NotImplementedException();
    public SongBase Song => song;
    public int SongId => song.SongId;
    public SongPatternBase CurrentPattern => pattern;
    public StageDifficulty Difficulty => pattern.Difficulty;
    public int Level => pattern.Level;
    /// <summary>
    /// Only null is replaced by the default goals; an empty array is kept.
    /// </summary>
    public StageGoal[] Goals { get; } = goals ?? StageGoal.ClearOnly;
    public HandicapType HandicapType => HandicapType.NONE;
    public string Comment => "";
}

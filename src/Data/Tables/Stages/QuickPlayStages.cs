namespace Velmora.Data;

/// <summary>A song in quick play, which has a stage for each of its charts.</summary>
public interface IQuickPlaySongBase
{
    SongBase Song { get; }
    IReadOnlyDictionary<StageDifficulty, ICommonStageBase> StageBases { get; }
}

/// <summary>The default implementation of <see cref="IQuickPlaySongBase"/>.</summary>
public sealed class QuickPlaySongBase(SongBase song) : IQuickPlaySongBase
{
    public SongBase Song => song;
    public Dictionary<StageDifficulty, ICommonStageBase> StageBases { get; } = [];
    IReadOnlyDictionary<StageDifficulty, ICommonStageBase> IQuickPlaySongBase.StageBases => StageBases;

    public override string ToString() => $"Song : {song.SongId} - {song.Name}";
}

/// <summary>A stage of quick play. Its only goal is to complete the song.</summary>
public sealed class QuickPlayStageBase(IQuickPlaySongBase song, SongPatternBase pattern) : ICommonStageBase
{
    public IQuickPlaySongBase QuickPlaySongBase => song;
    public SongPatternBase CurrentPattern => pattern;
    public int StageId => pattern.SongPatternId;
    public int Sequence => throw new NotImplementedException();
    public int SongId => song.Song.SongId;
    public StageDifficulty Difficulty => pattern.Difficulty;
    public int Level => pattern.Level;
    public StageGoal[] Goals { get; } = StageGoal.ClearOnly;
    public HandicapType HandicapType => HandicapType.NONE;
    public SongBase Song => song.Song;
    public string Comment => "";
}

namespace Velmora.Data;

/// <summary>The songs and their charts.</summary>
public sealed partial class VLMSongManager() : TableManager("Song"),
    ISongMapper, ISongPatternMapper, INoteCountMapper, ISongCountryMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public IReadOnlyList<SongBase> GetAllSongBaseList() => [];
    public SongBase? GetSongBase(int songId) => null;

    public SongPatternBase? GetSongPatternBase(int songPatternId) => null;
    public SongPatternBase? GetSongPatternBase(int songId, StageDifficulty difficulty) => null;
    public IReadOnlyDictionary<StageDifficulty, SongPatternBase>? GetSongPatternBases(int songId) => null;

    public NoteCountBase? GetNoteCount(string patternName) => null;

    public IReadOnlyList<int> GetSongIdListBySongCountryCode(SongCountryCode countryCode) => [];
    public IReadOnlyList<SongCountryCode> GetCountryCodeListBySongId(int songId) => [];
}

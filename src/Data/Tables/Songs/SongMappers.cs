namespace Velmora.Data;

public interface ISongMapper
{
    IReadOnlyList<SongBase> GetAllSongBaseList();
    SongBase? GetSongBase(int songId);
}

public interface ISongPatternMapper
{
    SongPatternBase? GetSongPatternBase(int songPatternId);
    SongPatternBase? GetSongPatternBase(int songId, StageDifficulty difficulty);

    /// <summary>Null for a song without charts.</summary>
    IReadOnlyDictionary<StageDifficulty, SongPatternBase>? GetSongPatternBases(int songId);
}

public interface INoteCountMapper
{
    NoteCountBase? GetNoteCount(string patternName);
}

public interface ISongCountryMapper
{
    IReadOnlyList<int> GetSongIdListBySongCountryCode(SongCountryCode countryCode);
    IReadOnlyList<SongCountryCode> GetCountryCodeListBySongId(int songId);
}

namespace Velmora.Data;

/// <summary>Finds songs.</summary>
public interface ISongMapper
{
    IReadOnlyList<SongBase> GetAllSongBaseList();
    SongBase? GetSongBase(int songId);
}

/// <summary>Finds the charts of songs.</summary>
public interface ISongPatternMapper
{
    SongPatternBase? GetSongPatternBase(int songPatternId);
    SongPatternBase? GetSongPatternBase(int songId, StageDifficulty difficulty);

    /// <summary>Returns the charts of a song by difficulty, or null if it has none.</summary>
    IReadOnlyDictionary<StageDifficulty, SongPatternBase>? GetSongPatternBases(int songId);
}

/// <summary>Finds the number of notes in charts.</summary>
public interface INoteCountMapper
{
    NoteCountBase? GetNoteCount(string patternName);
}

/// <summary>Finds the songs that are available in a country.</summary>
public interface ISongCountryMapper
{
    IReadOnlyList<int> GetSongIdListBySongCountryCode(SongCountryCode countryCode);
    IReadOnlyList<SongCountryCode> GetCountryCodeListBySongId(int songId);
}

/*
 * Loads the songs, charts, note counts and countries, and builds indexes over them for lookups by
 * song, difficulty and country. The indexes are built after the single batch has been yielded, so
 * they are complete only when the caller has enumerated GetLoadBatches to its end. LinkPattern
 * checks each chart along the way, and one bad row stops the loading with an exception.
 */
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The tables of the songs and their charts.</summary>
public sealed class VLMSongManager()
    : TableManager("Song"),
        ISongMapper,
        ISongPatternMapper,
        INoteCountMapper,
        ISongCountryMapper
{
    readonly GameTable<string, NoteCountBase> noteCounts = new("Song/song_note_count", static row => row.PatternName);
    readonly GameTable<int, SongBase> songs = new("Song/vl2_bt_song_", static row => row.SongId);
    readonly GameTable<int, SongPatternBase> patterns = new(
        "Song/vl2_bt_song_pattern",
        static row => row.SongPatternId
    );
    readonly GameTable<SongCountryBase> countries = new("Song/vl2_bt_song_country");

    /// <summary>
    /// Holds only songs with at least one chart, which is why GetSongPatternBases returns null for
    /// the rest.
    /// </summary>
    Dictionary<int, Dictionary<StageDifficulty, SongPatternBase>> patternsBySong = [];
    RowGroups<SongCountryCode, int> songsByCountry = new([]);
    RowGroups<int, SongCountryCode> countriesBySong = new([]);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [noteCounts, songs, patterns, countries];
        // Starting afresh matters when the tables are loaded again: charts left from before would
        // make LinkPattern report duplicates.
        patternsBySong = [];
        foreach (var pattern in patterns.Rows)
            LinkPattern(pattern);
        // Distinct keeps a song from appearing twice for a country, for example when two rows
        // differ only in their dates.
        songsByCountry = new(countries.Rows.Select(static row => (row.CountryCode, row.SongId)).Distinct());
        countriesBySong = new(countries.Rows.Select(static row => (row.SongId, row.CountryCode)));
    }

    public IReadOnlyList<SongBase> GetAllSongBaseList() => songs.Rows;

    public SongBase? GetSongBase(int songId) => songs.Find(songId);

    public SongPatternBase? GetSongPatternBase(int songPatternId) => patterns.Find(songPatternId);

    /// <summary>
    /// Null can mean either that the song has no charts or that it lacks this difficulty.
    /// </summary>
    public SongPatternBase? GetSongPatternBase(int songId, StageDifficulty difficulty) =>
        patternsBySong.GetValueOrDefault(songId)?.GetValueOrDefault(difficulty);

    public IReadOnlyDictionary<StageDifficulty, SongPatternBase>? GetSongPatternBases(int songId) =>
        patternsBySong.GetValueOrDefault(songId);

    public NoteCountBase? GetNoteCount(string patternName) => noteCounts.Find(patternName);

    public IReadOnlyList<int> GetSongIdListBySongCountryCode(SongCountryCode countryCode) =>
        songsByCountry[countryCode];

    public IReadOnlyList<SongCountryCode> GetCountryCodeListBySongId(int songId) => countriesBySong[songId];

    void LinkPattern(SongPatternBase pattern)
    {
        // A chart must belong to a loaded song, because the song's SpriteName is needed to find
        // the note count.
        var song =
            GetSongBase(pattern.SongId)
            ?? throw patterns.CreateRowException(pattern, $"there is no song {pattern.SongId}");
        // A sprite name of "moon" and SD_HARD look up "moon_hard". A missing count is allowed and
        // leaves null, unlike a missing song.
        pattern.NoteCountBase = GetNoteCount(song.SpriteName + GetPatternSuffix(pattern.Difficulty));

        // The first chart of a song creates its inner dictionary; TryAdd then refuses a second
        // chart of the same difficulty instead of replacing the first.
        if (!patternsBySong.GetOrAdd(song.SongId, static _ => []).TryAdd(pattern.Difficulty, pattern))
            throw patterns.CreateRowException(
                pattern,
                $"song {song.SongId} has another chart for {pattern.Difficulty}"
            );
    }

    /// <summary>Returns the suffix that turns the name of a song into that of its chart.</summary>
    static string GetPatternSuffix(StageDifficulty difficulty) =>
        difficulty switch
        {
            StageDifficulty.SD_EASY => "_easy",
            StageDifficulty.SD_NORMAL => "_normal",
            StageDifficulty.SD_HARD => "_hard",
            StageDifficulty.SD_EXPERT => "_expert",
            StageDifficulty.SD_SC => "_sc",
            _ => "",
        };
}

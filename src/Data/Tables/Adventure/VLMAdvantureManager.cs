/*
 * Loads the adventure's stages, exchange items and season screens, and serves lookups on them.
 * GetLoadBatches first hands its tables to the loader; the code after the yield relies on their
 * rows, so it links each stage to its song and pattern only when the loader asks for more. Stage
 * lookups depend on the current season, which SetCurrentSeasonId changes. Maps are loaded one
 * season at a time through GetMapBatches, either into the shared seasonMap or into a result that
 * belongs to the caller.
 */
namespace Velmora.Data;

/// <summary>The tables of the adventure seasons.</summary>
public sealed class VLMAdvantureManager(ISongMapper songMapper, ISongPatternMapper songPatternMapper)
    : TableManager("Adventure"),
        IAdventureStageMapper,
        IStageMapper,
        IAdventureExchangeMapper,
        IAdventureUIMapper
{
    const int FirstSeason = 1;

    /// <summary>
    /// Stage numbers are unique only within a season, so the key needs both. If a pair occurs
    /// twice, the later row wins.
    /// </summary>
    readonly GameTable<(int Season, int Stage), AdventureStageBase> stages = new(
        "Adventure/vl2_bt_adventure_stage",
        static row => (row.SeasonId, row.StageId),
        DuplicateKeys.KeepLast
    );

    readonly GameTable<int, AdventureExchange> exchanges = new(
        "Adventure/vl2_bt_adventure_exchange",
        static row => row.ItemId,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, AdventureUI> seasons = new(
        "Adventure/adventureUI_",
        static row => row.SessionId,
        DuplicateKeys.KeepFirst
    );

    IReadOnlyList<AdventureStageBase> allStages = [];
    IReadOnlyList<AdventureMapPos> seasonMap = [];
    int currentSeasonId = FirstSeason;

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [stages, exchanges, seasons];
        // Grouping makes the stages of a season adjacent without sorting them: rows of the seasons
        // 2, 1, 2 come out as 2, 2, 1.
        allStages =
        [
            .. stages.ByKey.Values.GroupBy(static stage => stage.SeasonId).SelectMany(static season => season),
        ];
        // The song mappers must be able to answer by now, because the results are stored in the
        // stages and not looked up again here.
        foreach (var stage in allStages)
        {
            stage.Song = songMapper.GetSongBase(stage.SongId);
            stage.CurrentPattern = songPatternMapper.GetSongPatternBase(stage.SongId, stage.Difficulty);
        }
    }

    /// <summary>
    /// MaxStageType ignores the current season and returns the stages of all seasons. Any other
    /// type builds a new list for the current season on each call.
    /// </summary>
    public IReadOnlyList<AdventureStageBase> GetStageBase(AdventureStageType type) =>
        type == AdventureStageType.MaxStageType
            ? allStages
            : [.. allStages.Where(stage => stage.SeasonId == currentSeasonId && stage.StageType == type)];

    public ICommonStageBase? GetStageBase(int id) => stages.Find((currentSeasonId, id));

    /// <summary>
    /// Season 0 selects season 1. Other numbers aren't checked; one without stages just makes the
    /// lookups come back empty.
    /// </summary>
    public void SetCurrentSeasonId(int seasonId) => currentSeasonId = seasonId == 0 ? FirstSeason : seasonId;

    public IReadOnlyList<AdventureExchange> GetAdventureExchanges() => exchanges.Rows;

    public int GetAdventureExchangeValue(int itemId) => exchanges.Find(itemId)?.MatchAP ?? 0;

    public AdventureUI? GetAdventureUI(int seasonId) => seasons.Find(seasonId);

    /// <summary>
    /// The previous map stays in seasonMap until the new one is loaded and all of its rows are
    /// initialized.
    /// </summary>
    public IEnumerator<object?> CR_LoadSeasonMap(int seasonId) =>
        LoadInFrames(GetMapBatches(seasonId, rows => seasonMap = rows));

    public IReadOnlyList<AdventureMapPos> GetSeasonMap() => seasonMap;

    public void UnloadSeasonMap() => seasonMap = [];

    /// <summary>Loads the map of any season and returns it.</summary>
    public IReadOnlyList<AdventureMapPos> ReadSeasonMap(int seasonId, TableSource source)
    {
        IReadOnlyList<AdventureMapPos> result = [];
        // The empty loop drives the loading; the callback sets the result on the way. seasonMap
        // stays untouched.
        foreach (var _ in LoadTables(GetMapBatches(seasonId, rows => result = rows), source)) { }
        return result;
    }

    static IEnumerable<GameTable[]> GetMapBatches(int seasonId, Action<IReadOnlyList<AdventureMapPos>> onLoaded)
    {
        var map = new GameTable<AdventureMapPos>($"Adventure/Map/map_s{seasonId}");
        yield return [map];
        // Each position must parse its list of stages before anyone sees the map. One invalid row
        // throws, and onLoaded isn't called.
        foreach (var position in map.Rows)
            if (!position.Init())
                throw map.CreateRowException(position, $"'{position.LinkedStageIdStr}' is not a valid list of stages");
        onLoaded(map.Rows);
    }
}

namespace Velmora.Data;

/// <summary>The stages of the adventure, by season.</summary>
public sealed class VLMAdvantureManager(ISongMapper songMapper, ISongPatternMapper songPatternMapper)
    : TableManager("Adventure"),
        IAdventureStageMapper,
        IStageMapper,
        IAdventureExchangeMapper,
        IAdventureUIMapper
{
    const int FirstSeason = 1;

    readonly GameTable<(int Season, int Stage), AdventureStageBase> stages = new(
        "Adventure/vl2_bt_adventure_stage",
        static row => (row.SeasonId, row.StageId),
        Repeated.LastWins
    );

    readonly GameTable<int, AdventureExchange> exchanges = new(
        "Adventure/vl2_bt_adventure_exchange",
        static row => row.ItemId,
        Repeated.FirstWins
    );
    readonly GameTable<int, AdventureUI> seasons = new(
        "Adventure/adventureUI_",
        static row => row.SessionId,
        Repeated.FirstWins
    );

    IReadOnlyList<AdventureStageBase> allStages = [];
    IReadOnlyList<AdventureMapPos> seasonMap = [];
    int currentSeasonId = FirstSeason;

    public override IEnumerable<GameTable[]> Waves()
    {
        yield return [stages, exchanges, seasons];
        allStages =
        [
            .. stages.ByKey.Values.GroupBy(static stage => stage.SeasonId).SelectMany(static season => season),
        ];
        foreach (var stage in allStages)
        {
            stage.Song = songMapper.GetSongBase(stage.SongId);
            stage.CurrentPattern = songPatternMapper.GetSongPatternBase(stage.SongId, stage.Difficulty);
        }
    }

    public IReadOnlyList<AdventureStageBase> GetStageBase(AdventureStageType type) =>
        type == AdventureStageType.MaxStageType
            ? allStages
            : [.. allStages.Where(stage => stage.SeasonId == currentSeasonId && stage.StageType == type)];

    public ICommonStageBase? GetStageBase(int id) => stages.Find((currentSeasonId, id));

    public void SetCurrentSeasonId(int sid) => currentSeasonId = sid == 0 ? FirstSeason : sid;

    public IReadOnlyList<AdventureExchange> GetAdventureExchanges() => exchanges.Rows;

    public int GetAdventureExchangeValue(int itemId) => exchanges.Find(itemId)?.MatchAP ?? 0;

    public AdventureUI? GetAdventureUI(int seasonId) => seasons.Find(seasonId);

    public IEnumerator<object?> CR_LoadSeasonMap(int seasonId) => Loading(MapOf(seasonId, rows => seasonMap = rows));

    public IReadOnlyList<AdventureMapPos> GetSeasonMap() => seasonMap;

    public void UnloadSeasonMap() => seasonMap = [];

    /// <summary>Reads a map at once, whichever season is the current one.</summary>
    public IReadOnlyList<AdventureMapPos> ReadSeasonMap(int seasonId, TableSource source)
    {
        IReadOnlyList<AdventureMapPos> found = [];
        foreach (var _ in Steps(MapOf(seasonId, rows => found = rows), source)) { }
        return found;
    }

    static IEnumerable<GameTable[]> MapOf(int seasonId, Action<IReadOnlyList<AdventureMapPos>> take)
    {
        var map = new GameTable<AdventureMapPos>($"Adventure/Map/map_s{seasonId}");
        yield return [map];
        foreach (var place in map.Rows)
            if (!place.Init())
                throw map.Wrong(place, $"'{place.LinkedStageIdStr}' are no stages");
        take(map.Rows);
    }
}

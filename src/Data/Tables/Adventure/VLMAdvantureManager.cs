namespace Velmora.Data;

/// <summary>The stages of the adventure, by season.</summary>
public sealed partial class VLMAdvantureManager(ISongMapper songMapper, ISongPatternMapper songPatternMapper) : TableManager("Adventure"),
    IAdventureStageMapper, IStageMapper, IAdventureExchangeMapper, IAdventureUIMapper
{
    readonly ISongMapper songMapper = songMapper;
    readonly ISongPatternMapper songPatternMapper = songPatternMapper;

    public override IEnumerable<GameTable[]> Waves() => [];

    public IReadOnlyList<AdventureStageBase> GetStageBase(AdventureStageType type) => [];
    public IEnumerator<object?> CR_LoadSeasonMap(int seasonId) => Loading([]);
    public void UnloadSeasonMap() { }
    public IReadOnlyList<AdventureMapPos> GetSeasonMap() => [];
    public void SetCurrentSeasonId(int sid) { }

    public ICommonStageBase? GetStageBase(int id) => null;

    public IReadOnlyList<AdventureExchange> GetAdventureExchanges() => [];
    public int GetAdventureExchangeValue(int itemId) => 0;

    public AdventureUI? GetAdventureUI(int seasonId) => null;
}

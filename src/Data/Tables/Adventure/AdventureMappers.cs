namespace Velmora.Data;

public interface IAdventureStageMapper
{
    /// <summary>
    /// The stages of the current season; <see cref="AdventureStageType.MaxStageType"/> stands for all stages of all
    /// seasons.
    /// </summary>
    IReadOnlyList<AdventureStageBase> GetStageBase(AdventureStageType type);

    /// <summary>Loads the map of a season.</summary>
    IEnumerator<object?> CR_LoadSeasonMap(int seasonId);

    void UnloadSeasonMap();
    IReadOnlyList<AdventureMapPos> GetSeasonMap();
    void SetCurrentSeasonId(int seasonId);
}

public interface IAdventureExchangeMapper
{
    IReadOnlyList<AdventureExchange> GetAdventureExchanges();

    /// <summary>The action points that an item is worth.</summary>
    int GetAdventureExchangeValue(int itemId);
}

public interface IAdventureUIMapper
{
    AdventureUI? GetAdventureUI(int seasonId);
}

namespace Velmora.Data;

/// <summary>Finds the stages and the maps of the adventure seasons.</summary>
public interface IAdventureStageMapper
{
    /// <summary>
    /// Returns the stages of a type in the current season. <see cref="AdventureStageType.MaxStageType"/> returns all
    /// stages of all seasons.
    /// </summary>
    IReadOnlyList<AdventureStageBase> GetStageBase(AdventureStageType type);

    /// <summary>Loads the map of a season, which <see cref="GetSeasonMap"/> returns afterwards.</summary>
    IEnumerator<object?> CR_LoadSeasonMap(int seasonId);

    void UnloadSeasonMap();
    IReadOnlyList<AdventureMapPos> GetSeasonMap();
    void SetCurrentSeasonId(int seasonId);
}

/// <summary>Finds the items that can be exchanged for action points.</summary>
public interface IAdventureExchangeMapper
{
    IReadOnlyList<AdventureExchange> GetAdventureExchanges();

    /// <summary>Returns the number of action points for an item, or 0 if it can't be exchanged.</summary>
    int GetAdventureExchangeValue(int itemId);
}

/// <summary>Finds the texts and images of the adventure seasons.</summary>
public interface IAdventureUIMapper
{
    AdventureUI? GetAdventureUI(int seasonId);
}

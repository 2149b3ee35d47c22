namespace Velmora.Data;

/// <summary>
/// Finds what the player's manager says, by priority. No table has such lines yet, so the caller provides them.
/// </summary>
public sealed class ManagerQuoteLoader(IEnumerable<ManagerQuoteContext> rows)
{
    readonly ILookup<int, ManagerQuoteContext> quotes = rows.ToLookup(static row => row.PriorityKey);

    /// <summary>Returns the lines of a priority in their order.</summary>
    public IReadOnlyList<ManagerQuoteContext> GetReadOnlyContextList(int priority) => [.. quotes[priority]];
}

/// <summary>Finds other games of the publisher. No table has them yet, so the caller provides them.</summary>
public sealed class MoreGamesLoader(IEnumerable<MoreGames> rows)
{
    readonly ILookup<int, MoreGames> games = rows.ToLookup(static row => row.AppId);

    /// <summary>Returns the first row of a game, or null if there is none.</summary>
    public MoreGames? GetMoreGames(int appId) => games[appId].FirstOrDefault();
}

namespace Velmora.Data;

/// <summary>What the manager says, by priority. No table has it yet: who has rows hands them over.</summary>
public sealed class ManagerQuoteLoader(IEnumerable<ManagerQuoteContext> rows)
{
    readonly ILookup<int, ManagerQuoteContext> quotes = rows.ToLookup(static row => row.PriorityKey);

    /// <summary>In their order; none for a priority that no row has.</summary>
    public IReadOnlyList<ManagerQuoteContext> GetReadOnlyContextList(int priority) => [.. quotes[priority]];
}

/// <summary>Other games of the publisher, on the same terms.</summary>
public sealed class MoreGamesLoader(IEnumerable<MoreGames> rows)
{
    readonly ILookup<int, MoreGames> games = rows.ToLookup(static row => row.AppId);

    /// <summary>The first row of a number counts.</summary>
    public MoreGames? GetMoreGames(int appId) => games[appId].FirstOrDefault();
}

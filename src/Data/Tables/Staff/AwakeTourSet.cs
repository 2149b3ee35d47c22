namespace Velmora.Data;

/// <summary>A tour with its tiers in ascending order.</summary>
sealed record AwakeTourSet(int TourId, int Weekday, ElementType Element, IReadOnlyList<IAwakeTourTier> Tiers)
    : IAwakeTourSet
{
    /// <summary>
    /// Combines the rows of a tour, each of which is one reward. Values that belong to the tour or to a tier are the
    /// same in all of its rows, and are read from the first one.
    /// </summary>
    public static AwakeTourSet Create(IGrouping<int, Tour> rows)
    {
        var tiers =
            from row in rows
            group row by row.PerformancePercentMax into tier
            orderby tier.Key
            select new AwakeTourTier(
                tier.Key,
                tier.First().TimeMinutes,
                tier.First().Gold,
                [.. tier.Select(static row => row.RewardId)]
            );
        return new(rows.Key, rows.First().Weekday, GetElement(rows), [.. tiers]);
    }

    static ElementType GetElement(IEnumerable<Tour> rows)
    {
        var elements = rows.Select(static row => GetElement(row.RewardId))
            .Where(static element => element != ElementType.EL_NONE)
            .Distinct();
        return elements.ToList() switch
        {
            [] => ElementType.EL_NONE,
            [var element] => element,
            _ => ElementType.MAX_ELEMENT_TYPE,
        };
    }

    /// <summary>
    /// Returns the element of the stars that an item awakens, or <see cref="ElementType.EL_NONE"/> for other items.
    /// </summary>
    static ElementType GetElement(int itemId) =>
        itemId switch
        {
            >= 1001 and <= 1003 => ElementType.EL_VOCAL,
            >= 1004 and <= 1006 => ElementType.EL_DANCE,
            >= 1007 and <= 1009 => ElementType.EL_SESSION,
            _ => ElementType.EL_NONE,
        };
}

/// <summary>A tier of a tour.</summary>
sealed record AwakeTourTier(int PerformancePercentMax, int TimeMinutes, int Gold, IReadOnlyList<int> RewardIds)
    : IAwakeTourTier;

namespace Velmora.Data;

public interface IStaffMapper
{
    StaffBase? GetStaffBase(int staffId);
    IReadOnlyList<StaffBase> GetReadOnlyStaffList();
}

public interface ITourMapper
{
    IReadOnlyList<IAwakeTourSet> GetAllTourSets();
    IAwakeTourSet? GetTourSet(int tourId);

    /// <summary>The tier that a performance reaches.</summary>
    IAwakeTourTier? GetTourTier(int tourId, int performance);

    /// <summary>By the number of stars that go.</summary>
    IReadOnlyDictionary<int, TourCharacterCount> GetTourCharacterCountInfo();
}

/// <summary>A tour, as its rows say it together.</summary>
public interface IAwakeTourSet
{
    int TourId { get; }

    /// <summary>1 to 7.</summary>
    int Weekday { get; }

    /// <summary>
    /// What its rewards are for: <see cref="ElementType.EL_NONE"/> for nothing,
    /// <see cref="ElementType.MAX_ELEMENT_TYPE"/> for several.
    /// </summary>
    ElementType Element { get; }

    IReadOnlyList<IAwakeTourTier> Tiers { get; }
}

public interface IAwakeTourTier
{
    int PerformancePercentMax { get; }
    int TimeMinutes { get; }
    int Gold { get; }

    /// <summary>The items that it brings, one of each.</summary>
    IReadOnlyList<int> RewardIds { get; }
}

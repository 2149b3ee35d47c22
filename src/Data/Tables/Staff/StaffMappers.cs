namespace Velmora.Data;

/// <summary>Finds teachers.</summary>
public interface IStaffMapper
{
    StaffBase? GetStaffBase(int staffId);
    IReadOnlyList<StaffBase> GetReadOnlyStaffList();
}

/// <summary>Finds the tours on which stars can be sent.</summary>
public interface ITourMapper
{
    IReadOnlyList<IAwakeTourSet> GetAllTourSets();
    IAwakeTourSet? GetTourSet(int tourId);

    /// <summary>Returns the tier that a performance reaches, or null if there is no such tour.</summary>
    IAwakeTourTier? GetTourTier(int tourId, int performance);

    /// <summary>Returns the costs and the experience of a tour by the number of stars.</summary>
    IReadOnlyDictionary<int, TourCharacterCount> GetTourCharacterCountInfo();
}

/// <summary>A tour on which stars can be sent.</summary>
public interface IAwakeTourSet
{
    int TourId { get; }

    /// <summary>The day of the week on which the tour is open, from 1 to 7.</summary>
    int Weekday { get; }

    /// <summary>
    /// The element of the stars that the rewards awaken: <see cref="ElementType.EL_NONE"/> for none,
    /// <see cref="ElementType.MAX_ELEMENT_TYPE"/> for several.
    /// </summary>
    ElementType Element { get; }

    IReadOnlyList<IAwakeTourTier> Tiers { get; }
}

/// <summary>A tier of a tour. The performance of the stars decides which one they reach.</summary>
public interface IAwakeTourTier
{
    int PerformancePercentMax { get; }
    int TimeMinutes { get; }
    int Gold { get; }

    /// <summary>The items that the player gets, one of each.</summary>
    IReadOnlyList<int> RewardIds { get; }
}

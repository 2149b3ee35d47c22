namespace Velmora.Data;

/// <summary>The tables of the tours on which stars can be sent.</summary>
public sealed class VLMAwakeTourManager() : TableManager("Tour"), ITourMapper
{
    readonly GameTable<Tour> rewardRows = new("Tour/vl2_bt_tour");
    readonly GameTable<int, TourCharacterCount> characterCounts = new(
        "Tour/vl2_bt_tour_character_count",
        static row => row.CharacterCount
    );

    OrderedDictionary<int, AwakeTourSet> tours = [];

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [rewardRows, characterCounts];
        tours = new(
            rewardRows
                .Rows.GroupBy(static row => row.TourId)
                .Select(static tour => KeyValuePair.Create(tour.Key, AwakeTourSet.Create(tour)))
        );
    }

    public IReadOnlyList<IAwakeTourSet> GetAllTourSets() => tours.Values;

    public IAwakeTourSet? GetTourSet(int tourId) => tours.GetValueOrDefault(tourId);

    public IAwakeTourTier? GetTourTier(int tourId, int performance)
    {
        var tiers = GetTourSet(tourId)?.Tiers;
        return tiers?.FirstOrDefault(tier => performance <= tier.PerformancePercentMax) ?? tiers?[^1];
    }

    public IReadOnlyDictionary<int, TourCharacterCount> GetTourCharacterCountInfo() => characterCounts.ByKey;
}

namespace Velmora.Data;

/// <summary>The tours that stars are sent on.</summary>
public sealed partial class VLMAwakeTourManager() : TableManager("Tour"), ITourMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public IReadOnlyList<IAwakeTourSet> GetAllTourSets() => [];
    public IAwakeTourSet? GetTourSet(int tourId) => null;
    public IAwakeTourTier? GetTourTier(int tourId, int performance) => null;
    public IReadOnlyDictionary<int, TourCharacterCount> GetTourCharacterCountInfo() => new Dictionary<int, TourCharacterCount>();
}

using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Stores the number of players in each region, as the server sent it.</summary>
public sealed class VLUSectorManager : IUserSectorMapper
{
    /// <summary>Higher region IDs are ignored, so that an invalid reply can't allocate a huge array.</summary>
    const int MaxRegions = 1000;

    int[] counts = [];

    event Action? SectorCountChanged;

    public IReadOnlyList<int> GetSectorMemberCountList() => counts;

    public int GetTotalCount() => counts.Sum();

    public void SetSectorCountChangeListener(Action changed) => SectorCountChanged += changed;

    public void RemoveSectorCountChangeListener(Action changed) => SectorCountChanged -= changed;

    /// <summary>Replaces all counts. Regions that are not in the list have no players.</summary>
    public void ApplySectorCount(List<RegionCountInfo> regions)
    {
        var validRegions = regions.FindAll(static region => region.RegionId is > 0 and <= MaxRegions);
        if (validRegions.Count != regions.Count)
            Debug.LogWarning("The server's list of regions is missing, or contains invalid IDs, which are ignored.");
        int regionCount = validRegions.Select(static region => region.RegionId).DefaultIfEmpty().Max();
        counts = new int[regionCount];
        foreach (var region in validRegions)
            counts[region.RegionId - 1] = region.Count;
        SectorCountChanged?.Invoke();
    }
}

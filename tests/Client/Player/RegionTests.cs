/*
 * Checks that the member counts of regions become a list without gaps.
 */
namespace Velmora.Tests;

public sealed class RegionTests
{
    [Fact]
    public void Regions_are_sorted_by_ID_and_missing_ones_have_no_members()
    {
        VLUSectorManager regions = new();
        int changeCount = 0;
        regions.SetSectorCountChangeListener(() => changeCount++);
        regions.ApplySectorCount([
            new() { RegionId = 4, Count = 5 },
            new() { RegionId = 1, Count = 10 },
            new() { RegionId = -1, Count = 9 },
            new() { RegionId = int.MaxValue },
        ]);
        // Index 0 is region 1, and regions 2 and 3 are filled with 0. The IDs -1 and int.MaxValue
        // are dropped, so the total is 10 + 5.
        Assert.Equal([10, 0, 0, 5], regions.GetSectorMemberCountList());
        Assert.Equal((15, 1), (regions.GetTotalCount(), changeCount));
        regions.ApplySectorCount([]);
        Assert.Empty(regions.GetSectorMemberCountList());
    }
}

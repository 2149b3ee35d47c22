/*
 * Checks the percentage that an area widget shows for one region, out of the player counts of all
 * regions.
 */
using Velmora.Data;

namespace Velmora.Tests;

public sealed class RegionShareTests : IDisposable
{
    readonly FrameFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// 37 of 1200 players are 3.08 %, shown as 3.1%. The text is empty if nobody plays or if the
    /// region is outside 1 to 5.
    /// </summary>
    [Theory]
    [InlineData("37 1163 0 0 0", 1, "3.1%")]
    [InlineData("0 0 0 0 0", 1, "")]
    [InlineData("1 1 1 1 1", 6, "")]
    [InlineData("1 1 1 1 1", 0, "")]
    public void A_region_shows_its_share_of_all_players(string players, int region, string share)
    {
        fixture.Player.SectorManager.ApplySectorCount([
            .. players
                .Split(' ')
                .Select(static (count, i) => new RegionCountInfo { RegionId = i + 1, Count = int.Parse(count) }),
        ]);
        var component = fixture.Show(new SimpleAreaInfoComponent(400, 90));
        component.UpdatePercentUI(fixture.Player.SectorManager, region);
        Assert.Equal(share, component.PercentText);
    }
}

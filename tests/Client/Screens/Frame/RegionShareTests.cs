namespace Velmora.Tests;

public sealed class RegionShareTests : IDisposable
{
    readonly FrameWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("37 1163 0 0 0", 1, "3.1%")]
    [InlineData("0 0 0 0 0", 1, "")]
    [InlineData("1 1 1 1 1", 6, "")]
    [InlineData("1 1 1 1 1", 0, "")]
    public void A_region_tells_how_many_live_there(string players, int region, string share)
    {
        world.Player.SectorManager.ApplySectorCount([
            .. players
                .Split(' ')
                .Select(static (count, i) => new RegionCountInfo { RegionId = i + 1, Count = int.Parse(count) }),
        ]);
        var shown = world.Show(new SimpleAreaInfoComponent(400, 90));
        shown.UpdatePercentUI(world.Player.SectorManager, region);
        Assert.Equal(share, shown.Share);
    }
}

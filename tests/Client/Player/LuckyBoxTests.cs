namespace Velmora.Tests;

public sealed class LuckyBoxTests : IDisposable
{
    readonly PlayerWorld world = new();
    readonly OpenMenu menu = new();
    readonly VLURouletteManager box = new();

    public LuckyBoxTests() => box.Initialize(PlayerWorld.Tables.ConfigManager, menu);

    public void Dispose() => world.Dispose();

    static int Badge => TickerManager.Instance.FindNode("LUCKYBOX").CalculateIncrmTickerCount();

    [Fact]
    public void The_badge_counts_what_can_be_drawn_now()
    {
        box.ReceiveRouletteFreeStatus(
            new()
            {
                Count = 3,
                Cooltime = 10,
                RemainingTime = 5000,
            }
        );
        Assert.Equal(0, Badge);
        world.Pass(11);
        box.UpdateTimer();
        Assert.Equal(3, Badge);
        menu.State = MenuState.ST_LOCK;
        box.ReceiveRouletteFreeStatus(new() { Count = 3 });
        Assert.Equal(0, Badge);
    }

    [Theory]
    [InlineData(5, 0, 0)]
    [InlineData(4, 10, 10)]
    [InlineData(0, 10, 5000)]
    public void Players_hear_of_the_next_draw_while_they_are_away(int count, int pause, int told)
    {
        box.ReserveLocalPush();
        box.ReceiveRouletteFreeStatus(
            new()
            {
                Count = count,
                Cooltime = pause,
                RemainingTime = 5000,
            }
        );
        box.ReserveLocalPush();
        Assert.Equal(told, world.Front.Pushes.GetValueOrDefault(200).Seconds);
    }

    [Fact]
    public void A_draw_begins_the_pause_and_the_day()
    {
        box.ReceiveRouletteFreeStatus(new() { Count = 5 });
        Assert.Null(box.ReceivePerformRoulette(new() { Cooltime = 600 }));
        Assert.Null(box.ReceivePerformRoulette(new() { Cooltime = 600 })); // the server has allowed it
        Assert.Equal((3, 600, 86_400), (box.Count, box.Cooltime, box.RemainingTime));
        world.Pass(86_400);
        box.UpdateTimer();
        Assert.Equal(5, box.Count);
    }

    [Fact]
    public void Regions_stand_in_their_order_whatever_the_list()
    {
        VLUSectorManager regions = new();
        int told = 0;
        regions.SetSectorCountChangeListener(() => told++);
        regions.ApplySectorCount([
            new() { RegionId = 4, Count = 5 },
            new() { RegionId = 1, Count = 10 },
            new() { RegionId = -1, Count = 9 },
            new() { RegionId = int.MaxValue },
        ]);
        Assert.Equal([10, 0, 0, 5], regions.GetSectorMemberCountList());
        Assert.Equal((15, 1), (regions.GetTotalCount(), told));
        regions.ApplySectorCount(null);
        Assert.Empty(regions.GetSectorMemberCountList());
    }
}

using Velmora.Data;
using static Velmora.Tests.PlayerWorld;

namespace Velmora.Tests;

/// <summary>Which tour is shown, and who goes.</summary>
public sealed class LineUpTests : IDisposable
{
    // Stars with what they reach; Mira, Noa and Suni like to travel together, Mira and Fern don't.
    const int Mira = 1;
    const int Noa = 2;
    const int Suni = 5;
    const int Fern = 70;
    const int Wren = 107;

    readonly PlayerWorld world = new();
    readonly AwakeTourRecentCharInvenIdHolder last = new();

    public LineUpTests()
    {
        foreach (var (i, star) in ((int[])[Mira, Noa, Suni, Fern, Wren, Mira]).Index())
            world.Player.CharacterManager.AddCharacter(star, 11 + i, fromGacha: false);
        Send();
    }

    public void Dispose() => world.Dispose();

    void Send(params RunningTour[] running) =>
        world.Player.TourManager.ReceiveTourInfo(
            new()
            {
                RemainingSeconds = 1000,
                OpenTourList = [1, 2],
                RunningTourList = [.. running],
            }
        );

    TourLineUp LineUp(int tour = 0) =>
        TourLineUp.For(world.Player.TourManager.MakeTourDatas()[tour], Tables, world.Player, last);

    static string Stars(TourLineUp lineUp) => string.Join(' ', lineUp.Places.Select(static place => place.InvenId));

    [Fact]
    public void Who_went_last_goes_again_unless_she_is_away()
    {
        foreach (var (place, star) in ((int[])[11, 16, 99, 12]).Index())
            last.SetInvenId(1, place, star); // twice the same star, and one who is gone
        Assert.Equal("11 0 0 12", Stars(LineUp()));
        Send(
            new RunningTour
            {
                TourId = 2,
                RemainingSeconds = 60,
                DurationTime = 60,
                CharacterInvenId1 = 12,
            }
        );
        Assert.Equal("11 0 0 0", Stars(LineUp()));
        Assert.Equal("12 0 0 0", Stars(LineUp(1)));
        Assert.All(LineUp(1).Places, static place => Assert.True(place.ReadOnly));
        world.Player.CharacterManager.SetTrainingEndDate(11, "20260501100000");
        Assert.Equal("0 16 0 0", Stars(LineUp()));
        last.InvenIdList[1] = [12, 13];
        Assert.Equal((0, 0, 0), (last.GetInvenId(1, 0), last.GetInvenId(8, 0), last.GetInvenId(1, 4)));
    }

    [Theory]
    [InlineData("", 0, 0, 5, 150, "")]
    [InlineData("13 15", 120, 0, 10, 300, "")]
    [InlineData("11 12 13", 210, 10, 15, 450, "+++")]
    [InlineData("11 14", 112, -8, 10, 300, "--")]
    [InlineData("11 12 13 14", 252, 2, 20, 600, "±++-")]
    public void A_line_up_promises_what_it_is_worth(
        string stars,
        int performance,
        int bonus,
        int stamina,
        int exp,
        string marks
    )
    {
        foreach (var (place, star) in stars.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index())
            last.SetInvenId(1, place, int.Parse(star));
        var lineUp = LineUp();
        var promise = lineUp.Promise;
        Assert.Equal(
            (performance, bonus, stamina, exp),
            (promise.Performance, promise.Bonus, promise.Stamina, promise.Exp)
        );
        Assert.Equal(
            marks,
            string.Concat(
                lineUp.Places.Select(static place =>
                    (place.CorrectGroupMatch, place.GroupMismatch) switch
                    {
                        (true, true) => "±",
                        (true, _) => "+",
                        (_, true) => "-",
                        _ => "",
                    }
                )
            )
        );

        lineUp.Friend = new() { RepresentCharId = Wren };
        Assert.Equal((performance + 60, stamina), (lineUp.Promise.Performance, lineUp.Promise.Stamina));
        lineUp.Friend = new() { RepresentCharId = 9999 };
        Assert.Equal((performance, null), (lineUp.Promise.Performance, lineUp.FriendStar));
    }

    /// <summary>Tiers end at 100, 200 and 300.</summary>
    [Theory]
    [InlineData(70, 100)]
    [InlineData(100, 100)]
    [InlineData(101, 200)]
    [InlineData(400, 300)]
    public void A_performance_reaches_its_tier(int performance, int tier) =>
        Assert.Equal(tier, Tables.AwakeTourManager.GetTourTier(1, performance)!.PerformancePercentMax);

    /// <summary>o open, r running, x closed; a running one may be closed as well.</summary>
    [Theory]
    [InlineData("ooo", 0, 2, 2)]
    [InlineData("oxo", 0, 2, 1)]
    [InlineData("rro", 0, 0, 3)]
    [InlineData("rrx", 0, 3, 1)]
    [InlineData("xxx", 0, 1, 0)]
    [InlineData("roo", 1, 3, 1)]
    [InlineData("xoo", 1, 3, 3)]
    public void The_player_finds_the_tour_that_she_needs(string states, int shown, int lastDay, int expected)
    {
        AwakeTourData[] areas =
        [
            .. states.Select(
                static (state, i) =>
                    new AwakeTourData(
                        new Day(i + 1),
                        new()
                        {
                            TourId = i + 1,
                            Locked = state == 'x',
                            Running = state == 'r',
                        }
                    )
            ),
        ];
        Assert.Equal(expected, AwakeTourSceneConfig.AreaToShow(areas, shown, lastDay)?.Tour.TourId ?? 0);
    }

    sealed record Day(int TourId) : IAwakeTourSet
    {
        public int Weekday => TourId;
        public ElementType Element => ElementType.EL_VOCAL;
        public IReadOnlyList<IAwakeTourTier> Tiers => [];
    }
}

using Velmora.Data;
using static Velmora.Tests.PlayerFixture;

namespace Velmora.Tests;

/// <summary>Tests which tour is selected, and which stars take part in it.</summary>
public sealed class LineUpTests : IDisposable
{
    // Character IDs. Mira, Noa and Suni form a group that increases the performance; Mira and Fern decrease it.
    const int Mira = 1;
    const int Noa = 2;
    const int Suni = 5;
    const int Fern = 70;
    const int Wren = 107;

    readonly PlayerFixture fixture = new();
    readonly AwakeTourRecentCharInvenIdHolder recentLineUps = new();

    public LineUpTests()
    {
        foreach (var (i, star) in ((int[])[Mira, Noa, Suni, Fern, Wren, Mira]).Index())
            fixture.Player.CharacterManager.AddCharacter(star, 11 + i, fromGacha: false);
        ReceiveTours();
    }

    public void Dispose() => fixture.Dispose();

    void ReceiveTours(params RunningTour[] running) =>
        fixture.Player.TourManager.ReceiveTourInfo(
            new()
            {
                RemainingSeconds = 1000,
                OpenTourList = [1, 2],
                RunningTourList = [.. running],
            }
        );

    TourLineUp CreateLineUp(int tour = 0) =>
        TourLineUp.Create(fixture.Player.TourManager.MakeTourDatas()[tour], Tables, fixture.Player, recentLineUps);

    static string JoinStarIds(TourLineUp lineUp) => string.Join(' ', lineUp.Slots.Select(static slot => slot.InvenId));

    [Fact]
    public void The_last_line_up_is_reused_without_stars_who_are_unavailable()
    {
        foreach (var (slot, star) in ((int[])[11, 16, 99, 12]).Index())
            recentLineUps.SetInvenId(1, slot, star); // 11 and 16 are the same character, and 99 doesn't exist.
        Assert.Equal("11 0 0 12", JoinStarIds(CreateLineUp()));
        ReceiveTours(
            new RunningTour
            {
                TourId = 2,
                RemainingSeconds = 60,
                DurationTime = 60,
                CharacterInvenId1 = 12,
            }
        );
        Assert.Equal("11 0 0 0", JoinStarIds(CreateLineUp()));
        Assert.Equal("12 0 0 0", JoinStarIds(CreateLineUp(1)));
        Assert.All(CreateLineUp(1).Slots, static slot => Assert.True(slot.ReadOnly));
        fixture.Player.CharacterManager.SetTrainingEndDate(11, "20260501100000");
        Assert.Equal("0 16 0 0", JoinStarIds(CreateLineUp()));
        recentLineUps.InvenIdList[1] = [12, 13];
        Assert.Equal(
            (0, 0, 0),
            (recentLineUps.GetInvenId(1, 0), recentLineUps.GetInvenId(8, 0), recentLineUps.GetInvenId(1, 4))
        );
    }

    /// <param name="stars">Inventory IDs of the stars.</param>
    /// <param name="expectedMarks">
    /// One mark for each star who belongs to a group: + if it increases the performance, - if it decreases it, ± for
    /// both.
    /// </param>
    [Theory]
    [InlineData("", 0, 0, 5, 150, "")]
    [InlineData("13 15", 120, 0, 10, 300, "")]
    [InlineData("11 12 13", 210, 10, 15, 450, "+++")]
    [InlineData("11 14", 112, -8, 10, 300, "--")]
    [InlineData("11 12 13 14", 252, 2, 20, 600, "±++-")]
    public void The_forecast_depends_on_the_line_up(
        string stars,
        int performance,
        int bonus,
        int stamina,
        int exp,
        string expectedMarks
    )
    {
        foreach (var (slot, star) in stars.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index())
            recentLineUps.SetInvenId(1, slot, int.Parse(star));
        var lineUp = CreateLineUp();
        var forecast = lineUp.Forecast;
        Assert.Equal(
            (performance, bonus, stamina, exp),
            (forecast.Performance, forecast.Bonus, forecast.Stamina, forecast.Exp)
        );
        Assert.Equal(
            expectedMarks,
            string.Concat(
                lineUp.Slots.Select(static slot =>
                    (slot.CorrectGroupMatch, slot.GroupMismatch) switch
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
        Assert.Equal((performance + 60, stamina), (lineUp.Forecast.Performance, lineUp.Forecast.Stamina));
        lineUp.Friend = new() { RepresentCharId = 9999 };
        Assert.Equal((performance, null), (lineUp.Forecast.Performance, lineUp.FriendStar));
    }

    /// <summary>The tiers end at performances of 100, 200 and 300 percent.</summary>
    [Theory]
    [InlineData(70, 100)]
    [InlineData(100, 100)]
    [InlineData(101, 200)]
    [InlineData(400, 300)]
    public void The_performance_determines_the_tier(int performance, int tier) =>
        Assert.Equal(tier, Tables.AwakeTourManager.GetTourTier(1, performance)!.PerformancePercentMax);

    /// <param name="states">One letter per tour: o for available, r for running, x for locked.</param>
    /// <param name="selectedTourId">ID of the selected tour, or 0.</param>
    /// <param name="lastDay">The weekday that the player selected last.</param>
    /// <param name="expected">ID of the expected tour, or 0 for none.</param>
    [Theory]
    [InlineData("ooo", 0, 2, 2)]
    [InlineData("oxo", 0, 2, 1)]
    [InlineData("rro", 0, 0, 3)]
    [InlineData("rrx", 0, 3, 1)]
    [InlineData("xxx", 0, 1, 0)]
    [InlineData("roo", 1, 3, 1)]
    [InlineData("xoo", 1, 3, 3)]
    public void The_most_relevant_tour_is_selected(string states, int selectedTourId, int lastDay, int expected)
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
        Assert.Equal(expected, AwakeTourSceneConfig.FindTourToSelect(areas, selectedTourId, lastDay)?.Tour.TourId ?? 0);
    }

    sealed record Day(int TourId) : IAwakeTourSet
    {
        public int Weekday => TourId;
        public ElementType Element => ElementType.EL_VOCAL;
        public IReadOnlyList<IAwakeTourTier> Tiers => [];
    }
}

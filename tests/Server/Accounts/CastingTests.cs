using Velmora.Data;
using Velmora.Server;

namespace Velmora.Tests;

/// <summary>Tests which stars a casting brings, and what it costs.</summary>
public sealed class CastingTests : AccountTests
{
    const int Legend = 101;
    const int Super = 102;
    const int Normal = 103;
    const int Featured = 104;
    const int Vocal = 105;
    const int Dance = 106;
    const int Session = 107;
    const int GemSuper = 108;
    const int GemNormal = 109;
    const int BonusSuper = 111;
    const int BonusNormal = 112;
    const int Scout = 121;
    const int SuperStaff = 132;

    const int ScoutTicketId = 13;

    /// <summary>Players see the weights of the table as probabilities.</summary>
    [Theory]
    [InlineData(Normal, 2, 3, 4)]
    [InlineData(Super, 3, 4, 5)]
    [InlineData(Legend, 4, 5)]
    [InlineData(Featured, 4, 5)]
    public void Grades_are_drawn_with_the_expected_probabilities(int casting, params int[] grades)
    {
        const int draws = 100_000;
        var counts = new double[7];
        var monday = new DateTime(2026, 6, 1);
        var pickUp = Castings.GetPickUp(monday, null);
        for (int i = 0; i < draws; i++)
            counts[Server.GameData.CreateStar(Castings.Draw(Castings.Find(casting)!, monday, pickUp)).Grade]++;

        var weights = Castings.GetWeights(Castings.Find(casting)!, monday);
        Assert.Equal(grades, weights.Select(static chance => chance.Grade));
        double total = weights.Sum(static chance => chance.Weight);
        foreach (var (grade, weight) in weights)
            Assert.Equal(weight / total, counts[grade] / draws, tolerance: 0.01);
    }

    /// <summary>In one of the weeks, a grade has a single featured star; in the other, it has three.</summary>
    [Theory]
    [InlineData("2026-06-01")]
    [InlineData("2027-01-04")]
    public void Featured_stars_are_drawn_five_times_as_often_as_others(string monday)
    {
        var pickUp = Castings.GetPickUp(DateTime.Parse(monday), null);
        var drawn = Enumerable
            .Range(0, 200_000)
            .Select(_ => Castings.Draw(Castings.Find(Featured)!, pickUp.Start, pickUp))
            .CountBy(static star => star)
            .ToDictionary();

        foreach (int star in pickUp.Stars)
        {
            var others = drawn
                .Where(other =>
                    !pickUp.Stars.Contains(other.Key)
                    && Server.GameData.CreateStar(other.Key).Grade == Server.GameData.CreateStar(star).Grade
                )
                .Select(static other => other.Value);
            Assert.InRange(drawn[star] / others.Average(), 4.0, 6.0);
        }
    }

    /// <summary>
    /// Castings in the order of their prices: 30, 100, 120 and 150 gems, and 150 bought gems. The two kinds of tickets
    /// cost 30 and 100 gems in the shop. On weekends, the best grade is likelier in some castings.
    /// </summary>
    [Theory]
    [InlineData("2026-06-01")]
    [InlineData("2026-06-06")]
    public void Players_who_pay_more_never_get_less(string date)
    {
        int[][] castingsByPrice =
        [
            [Normal, GemNormal],
            [Super, GemSuper],
            [Vocal, Dance, Session],
            [Legend],
            [Featured],
        ];
        foreach (var (cheaper, better) in castingsByPrice.Zip(castingsByPrice.Skip(1)))
            for (int grade = 2; grade <= 5; grade++)
                Assert.True(
                    cheaper.Max(casting => GetProbability(casting, grade))
                        <= better.Min(casting => GetProbability(casting, grade)),
                    $"Grade {grade} is likelier in {cheaper[0]} than in {better[0]}."
                );
        foreach (var equal in castingsByPrice)
            Assert.Single(equal.Select(casting => Castings.GetWeights(Castings.Find(casting)!, default)[0]).Distinct());

        // Returns the probability of this grade or a better one.
        double GetProbability(int casting, int minGrade)
        {
            var weights = Castings.GetWeights(Castings.Find(casting)!, DateTime.Parse(date));
            double total = weights.Sum(static chance => chance.Weight);
            return weights.Where(chance => chance.Grade >= minGrade).Sum(static chance => chance.Weight) / total;
        }
    }

    /// <summary>The featured stars repeat after eight weeks.</summary>
    [Fact]
    public void Featured_stars_are_likelier_in_their_own_casting_than_in_others()
    {
        var monday = new DateTime(2026, 6, 1);
        int[] others = [Legend, Super, Vocal, Dance, Session, GemSuper, BonusSuper];
        var chances = others.Select(casting => CountStars(casting, monday)).ToList();
        for (int week = 0; week < 8; week++)
        {
            var start = monday.AddDays(7 * week);
            var featured = CountStars(Featured, start);
            foreach (int star in Castings.GetPickUp(start, null).Stars)
                Assert.All(chances, other => Assert.InRange(other.GetValueOrDefault(star), 0, featured[star] - 1));
        }

        Dictionary<int, int> CountStars(int casting, DateTime now) =>
            Enumerable
                .Range(0, 50_000)
                .Select(_ => Castings.Draw(Castings.Find(casting)!, now, Castings.GetPickUp(now, null)))
                .CountBy(static star => star)
                .ToDictionary();
    }

    /// <summary>The sum of these weights exceeds the range of an int.</summary>
    [Fact]
    public void A_grade_without_stars_is_never_drawn()
    {
        var entries = Enumerable.Range(0, 200).Where(id => Castings.Find(id) != null);
        var castings = new Castings(
            Server.GameData.Tables,
            entries.SelectMany(static id =>
                Enumerable
                    .Range(1, 6)
                    .Select(grade => new CastingWeight
                    {
                        CastingId = id,
                        Grade = grade,
                        Weight = 1_000_000_000,
                    })
            )
        );

        Assert.Equal(
            0,
            castings.GetWeights(castings.Find(Super)!, default).Single(static chance => chance.Grade == 6).Weight
        );
        for (int i = 0; i < 1_000; i++)
            Assert.NotEqual(
                0,
                castings.Draw(castings.Find(Super)!, default, castings.GetPickUp(default(DateTime).AddDays(7), null))
            );
    }

    [Theory]
    [InlineData(GemNormal, 10, "270 gems, 9 places", false)]
    [InlineData(GemNormal, 10, "269 gems, 10 places", false)]
    [InlineData(GemNormal, 10, "270 gems, 10 places", true)]
    [InlineData(GemNormal, 1, "29 gems, 10 places", false)]
    [InlineData(Featured, 1, "300 gems, 10 places", false)] // This casting only accepts bought gems.
    [InlineData(Scout, 1, "30 tickets, 4999 gold, 1 places", false)]
    [InlineData(Scout, 1, "29 tickets, 5000 gold, 1 places", false)]
    [InlineData(Scout, 1, "30 tickets, 5000 gold, 0 places", false)]
    [InlineData(Scout, 1, "30 tickets, 5000 gold, 1 places", true)]
    [InlineData(SuperStaff, 1, "0 tickets", false)]
    public void A_casting_that_is_not_possible_costs_nothing(int casting, int count, string belongings, bool isPossible)
    {
        var player = CreatePlayer();
        var owned = belongings
            .Split(", ")
            .Select(static part => part.Split(' '))
            .ToDictionary(static part => part[1], static part => int.Parse(part[0]));
        player.Account.Cash = owned.GetValueOrDefault("gems");
        player.Account.Gold = owned.GetValueOrDefault("gold");
        if (owned.GetValueOrDefault("tickets") is > 0 and var tickets)
            player.Give(RewardType.RT_ITEM, ScoutTicketId, tickets);
        int stars = player.GetAll<Star>().Count;
        player.Account.StarPlaces = stars + owned.GetValueOrDefault("places");
        var before = GetBelongings();

        Assert.Equal(isPossible, player.Cast(Castings.Find(casting)!, count, isFree: false) != null);

        if (isPossible)
            Assert.Equal((0, 0, 0, stars + count), GetBelongings());
        else
            Assert.Equal(before, GetBelongings());

        (int, int, int, int) GetBelongings() =>
            (
                player.Account.Cash,
                player.Account.Gold,
                player.Find<Item>(ScoutTicketId)?.Count ?? 0,
                player.GetAll<Star>().Count
            );
    }

    /// <summary>
    /// Each star brings five points, up to the limit of the account. A better casting costs 100 points.
    /// </summary>
    [Fact]
    public void Bonus_points_pay_for_a_better_casting()
    {
        var player = CreatePlayer();
        player.Account.Cash = 10_000;
        player.Account.NormalGacha = 930;

        Assert.Equal(50, CountPoints(player.Cast(Castings.Find(GemNormal)!, 10, isFree: false)!));
        Assert.Equal(20, CountPoints(player.Cast(Castings.Find(GemNormal)!, 10, isFree: false)!));
        Assert.Equal(0, CountPoints(player.Cast(Castings.Find(GemNormal)!, 1, isFree: false)!));
        Assert.InRange(
            Server.GameData.CreateStar(player.Cast(Castings.Find(BonusNormal)!, 1, isFree: false)!.Single().Id).Grade,
            3,
            4
        );

        Assert.Equal(900, player.Account.NormalGacha);
        player.Account.NormalGacha = 99;
        Assert.Null(player.Cast(Castings.Find(BonusNormal)!, 1, isFree: false));

        static int CountPoints(List<Reward> rewards) =>
            rewards.Where(static reward => reward.Type == RewardType.RT_ASSET).Sum(static reward => reward.Value);
    }

    [Fact]
    public void Featured_stars_change_every_week()
    {
        var monday = new DateTime(2026, 6, 1);
        var thisWeek = Castings.GetPickUp(monday, null);
        var nextWeek = Castings.GetPickUp(monday.AddDays(7), null);

        Assert.Equal((monday, monday.AddDays(7), 3), (thisWeek.Start, thisWeek.End, thisWeek.Stars.Distinct().Count()));
        Assert.NotEqual(thisWeek.Stars, nextWeek.Stars);

        var end = monday.AddHours(3);
        var early = Castings.GetPickUp(monday, end);
        var after = Castings.GetPickUp(end, end);
        Assert.Equal((thisWeek.Id, end), (early.Id, early.End));
        Assert.Equal((nextWeek.Id, end, monday.AddDays(7)), (after.Id, after.Start, after.End));
        Assert.Equal(thisWeek.Stars, early.Stars);
        Assert.Equal(nextWeek.Stars, after.Stars);

        var sunday = Castings.GetPickUp(monday.AddDays(6), monday.AddDays(8));
        Assert.Equal((monday, monday.AddDays(7)), (sunday.Start, sunday.End));
    }

    Castings Castings => Server.GameData.Castings;
}

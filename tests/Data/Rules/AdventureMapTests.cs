using System.Diagnostics;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public class AdventureMapTests
{
    public AdventureMapTests() => Chance.Seed(7);

    /// <summary>Each place with the ones that its row names: "1:2|3 2:3".</summary>
    static SeasonMap Map(string ways, params int[] cleared)
    {
        var map = new SeasonMap([
            .. ways.Split(' ')
                .Select(static place => place.Split(':'))
                .Select(static place => new AdventureMapPos
                {
                    StageId = int.Parse(place[0]),
                    LinkedStageIdArr =
                    [
                        .. place[1].Split('|', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse),
                    ],
                }),
        ]);
        foreach (int stage in cleared)
            map.FindNode(stage)!.IsCleared = true;
        return map;
    }

    [Theory]
    [InlineData("1:2 2:", "1-2")]
    [InlineData("1: 2:1", "1-2")]
    [InlineData("1:2 2:1", "1-2")]
    [InlineData("1:1|2 2:", "1-2")] // to itself
    [InlineData("1:2|9 2:", "1-2")] // to nowhere
    public void A_way_is_one_whoever_names_it(string ways, string expected) =>
        Assert.Equal(
            expected,
            string.Join(
                ' ',
                Map(ways)
                    .Nodes.SelectMany(static node =>
                        node.Nodes.Where(other => node.MapNum < other.MapNum)
                            .Select(other => $"{node.MapNum}-{other.MapNum}")
                    )
            )
        );

    [Theory]
    [InlineData(1, 1, false, "1")]
    [InlineData(1, 3, false, "1 2 3")]
    [InlineData(1, 4, false, "")] // no place next to it is cleared
    [InlineData(1, 4, true, "1 2 3 4")]
    [InlineData(1, 8, true, "")] // nothing leads there, and the others are a ring
    [InlineData(1, 99, true, "1")]
    [InlineData(1, 6, true, "1 6")]
    public void Players_walk_over_open_places_and_bosses_anywhere(int from, int to, bool anywhere, string expected)
    {
        var map = Map("1:2|6 2:3 3:4 4:5 5:6 6: 7:8 8:", cleared: [1, 2]);
        Assert.Equal(expected, string.Join(' ', map.FindPath(from, to, anywhere)));
    }

    [Fact]
    public void A_place_is_open_next_to_a_cleared_one()
    {
        var map = Map("1:2 2:3 3:4 4:");
        Assert.Equal([true, false, false, false], map.Nodes.Select(static node => node.IsActivePoint()));
        map.FindNode(2)!.IsCleared = true;
        Assert.Equal([true, false, true, false], map.Nodes.Select(static node => node.IsActivePoint()));
    }

    /// <summary>One place a step away and five behind it: each distance comes as often.</summary>
    [Theory]
    [InlineData(3, "", "2:500 3:500")]
    [InlineData(3, "2", "3:1000")]
    [InlineData(2, "2", "3:500 4:500")] // none near: further ones
    [InlineData(1, "", "1:1000")]
    [InlineData(3, "2 3 4 5 6 7 8", "1:1000")]
    public void Who_flees_finds_a_free_place(int depth, string taken, string expected)
    {
        var map = Map("1:2 2:3|4|5|6|7 3: 4: 5: 6: 7:8 8:");
        int[] except = [.. taken.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        var found = Enumerable
            .Range(0, 1000)
            .Select(_ => map.FindRandomStageId(1, depth, except, chkAllNode: true))
            .CountBy(stage => map.FindPath(1, stage, chkAllNode: true).Count)
            .ToDictionary();
        foreach (var part in expected.Split(' ').Select(static part => part.Split(':')))
            Assert.InRange(found[int.Parse(part[0])], int.Parse(part[1]) * 0.85, int.Parse(part[1]) * 1.15);
    }

    [Theory]
    [InlineData(4, 4)]
    [InlineData(9, 4)] // as far as there are any
    [InlineData(2, 2)]
    [InlineData(1, -1)]
    public void A_place_at_one_distance(int depth, int expected) =>
        Assert.Equal(expected, Map("1:2 2:3 3:4 4:").FindRandomChildNode(1, depth, [], chkAllNode: true));

    [Fact]
    public void Two_hundred_places_take_no_time()
    {
        var map = Map(string.Join(' ', Enumerable.Range(1, 200).Select(static i => $"{i}:{i + 1}|{i + 7}|{i + 20}")));
        var best = Enumerable
            .Range(0, 10)
            .Min(_ =>
            {
                var watch = Stopwatch.StartNew();
                map.FindRandomStageId(100, 3, [99], chkAllNode: true);
                return watch.Elapsed;
            });
        Assert.True(best.TotalMilliseconds < 5, $"It took {best}.");
    }

    [Theory]
    [InlineData(3, 3, false, true)]
    [InlineData(2, 3, false, false)]
    [InlineData(2, 3, true, true)]
    [InlineData(3, 0, true, false)]
    public void The_legend_flees_in_her_turn_or_when_she_was_hit(int plays, int tries, bool wasHit, bool flees) =>
        Assert.Equal(flees, AdventureRules.LegendFlees(plays, tries, wasHit));
}

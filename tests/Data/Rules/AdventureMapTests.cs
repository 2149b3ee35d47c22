/*
 * Checks the adventure map: how stages are linked, which of them are open, how paths are found,
 * and how a random stage is chosen at a distance. The map tests write their map as a short text
 * that CreateMap turns into a SeasonMap, then query it by stage number. Distances count both ends
 * of a path, so a depth of 1 is the starting stage itself. The last test needs no map and checks
 * the rule for a fleeing legend.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public class AdventureMapTests
{
    /// <summary>
    /// xUnit creates a new object for each test case, so each case starts from the same seed and a
    /// random selection does not depend on the order of the tests.
    /// </summary>
    public AdventureMapTests() => GameRandom.Seed(7);

    /// <summary>Creates a map from stages and their links, such as "1:2|3 2:3".</summary>
    static SeasonMap CreateMap(string links, params int[] cleared)
    {
        // A stage without links, such as "2:", leaves an empty text after the colon.
        // RemoveEmptyEntries drops it, since int.Parse would throw on it.
        var map = new SeasonMap([
            .. links
                .Split(' ')
                .Select(static stage => stage.Split(':'))
                .Select(static stage => new AdventureMapPos
                {
                    StageId = int.Parse(stage[0]),
                    LinkedStageIdArr =
                    [
                        .. stage[1].Split('|', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse),
                    ],
                }),
        ]);
        // Stages are marked after the map is built, and a number that is not on the map fails
        // here.
        foreach (int stage in cleared)
            map.FindNode(stage)!.IsCleared = true;
        return map;
    }

    /// <summary>
    /// A pair is listed from its lower number only. "1: 2:1" therefore gives "1-2" only if stage 1
    /// also received the link that stage 2 names, and a link stored twice would give "1-2 1-2".
    /// </summary>
    [Theory]
    [InlineData("1:2 2:", "1-2")]
    [InlineData("1: 2:1", "1-2")]
    [InlineData("1:2 2:1", "1-2")]
    [InlineData("1:1|2 2:", "1-2")] // A link to itself.
    [InlineData("1:2|9 2:", "1-2")] // A link to an unknown stage.
    public void Links_work_in_both_directions_no_matter_which_stage_names_them(string links, string expected) =>
        Assert.Equal(
            expected,
            string.Join(
                ' ',
                CreateMap(links)
                    .Nodes.SelectMany(static node =>
                        node.Nodes.Where(other => node.MapNum < other.MapNum)
                            .Select(other => $"{node.MapNum}-{other.MapNum}")
                    )
            )
        );

    [Theory]
    [InlineData(1, 1, false, "1")]
    [InlineData(1, 3, false, "1 2 3")]
    [InlineData(1, 4, false, "")] // No stage next to it is cleared.
    [InlineData(1, 4, true, "1 2 3 4")]
    [InlineData(1, 8, true, "")] // No path, while the other stages form a ring.
    [InlineData(1, 99, true, "1")]
    [InlineData(1, 6, true, "1 6")]
    public void Players_need_open_stages_while_bosses_can_go_anywhere(
        int from,
        int to,
        bool ignoresClosedStages,
        string expected
    )
    {
        // Stages 1 to 6 form a ring, and 7 and 8 are cut off from it. With 1 and 2 cleared, 3 is
        // open but 4 is not, as neither 3 nor 5 is cleared. An unknown target such as 99 gives
        // just the start, while an unreachable one gives an empty path.
        var map = CreateMap("1:2|6 2:3 3:4 4:5 5:6 6: 7:8 8:", cleared: [1, 2]);
        Assert.Equal(expected, string.Join(' ', map.FindPath(from, to, ignoresClosedStages)));
    }

    [Fact]
    public void Stages_open_next_to_a_cleared_stage()
    {
        var map = CreateMap("1:2 2:3 3:4 4:");
        // The first stage is open before anything is cleared. Clearing 2 opens 3 but not 2 itself,
        // because only the neighbors of a stage count.
        Assert.Equal([true, false, false, false], map.Nodes.Select(static node => node.IsActivePoint()));
        map.FindNode(2)!.IsCleared = true;
        Assert.Equal([true, false, true, false], map.Nodes.Select(static node => node.IsActivePoint()));
    }

    /// <summary>
    /// One stage is one step away, and five are two steps away. Both distances must be selected equally often. The
    /// expected text contains the length of each path, which counts both ends, and how often it occurs in 1000 moves.
    /// </summary>
    [Theory]
    [InlineData(3, "", "2:500 3:500")]
    [InlineData(3, "2", "3:1000")]
    [InlineData(2, "2", "3:500 4:500")] // None in reach, so farther ones.
    [InlineData(1, "", "1:1000")]
    [InlineData(3, "2 3 4 5 6 7 8", "1:1000")]
    public void Fleeing_bosses_move_to_a_free_stage(int depth, string occupied, string expected)
    {
        // Stage 2 is one step from 1, stages 3 to 7 are two steps away, and 8 is three. Depth 3
        // therefore reaches 2 to 7. If 2 is occupied at depth 2, the choice falls on path lengths
        // 3 and 4, and if all others are occupied, the boss stays on 1.
        var map = CreateMap("1:2 2:3|4|5|6|7 3: 4: 5: 6: 7:8 8:");
        int[] except = [.. occupied.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        var found = Enumerable
            .Range(0, 1000)
            .Select(_ => map.FindRandomStageId(1, depth, except, chkAllNode: true))
            .CountBy(stage => map.FindPath(1, stage, chkAllNode: true).Count)
            .ToDictionary();
        // Each count may differ from the expected one by 15 %, so 500 allows 425 to 575. A length
        // that never occurs fails at the lookup.
        foreach (var part in expected.Split(' ').Select(static part => part.Split(':')))
            Assert.InRange(found[int.Parse(part[0])], int.Parse(part[1]) * 0.85, int.Parse(part[1]) * 1.15);
    }

    /// <summary>
    /// On a chain of four stages, depth 2 can only mean stage 2. Depth 1 leaves no stage but the
    /// start, which gives -1 here, whereas FindRandomStageId returns the start.
    /// </summary>
    [Theory]
    [InlineData(4, 4)]
    [InlineData(9, 4)] // The farthest stage there is.
    [InlineData(2, 2)]
    [InlineData(1, -1)]
    public void Stages_are_selected_at_a_given_distance(int depth, int expected) =>
        Assert.Equal(expected, CreateMap("1:2 2:3 3:4 4:").FindRandomChildNode(1, depth, [], chkAllNode: true));

    [Fact]
    public void Selecting_one_of_two_hundred_stages_takes_less_than_five_milliseconds()
    {
        // Links beyond stage 200 lead to unknown stages and are ignored. The map is built before
        // the measurement, so only the selection counts.
        var map = CreateMap(
            string.Join(' ', Enumerable.Range(1, 200).Select(static i => $"{i}:{i + 1}|{i + 7}|{i + 20}"))
        );
        var time = ProcessorTime.Measure(() => map.FindRandomStageId(100, 3, [99], chkAllNode: true));
        Assert.InRange(time.TotalMilliseconds, 0, 5);
    }

    /// <summary>
    /// A hit makes the legend flee before the number of plays is reached, but an interval of 0
    /// turns fleeing off even after a hit.
    /// </summary>
    [Theory]
    [InlineData(3, 3, false, true)]
    [InlineData(2, 3, false, false)]
    [InlineData(2, 3, true, true)]
    [InlineData(3, 0, true, false)]
    public void The_legend_flees_after_a_hit_and_after_a_number_of_plays(
        int plays,
        int playsPerEscape,
        bool wasHit,
        bool flees
    ) => Assert.Equal(flees, AdventureRules.DoesLegendFlee(plays, playsPerEscape, wasHit));
}

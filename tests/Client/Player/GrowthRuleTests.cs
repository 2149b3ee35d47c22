using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The rules by which game and server let stars grow, with the sample tables.</summary>
public sealed class GrowthRuleTests
{
    const int Mira = 1;
    const int Suni = 5;
    const int Pep = 901;
    const int Plum = 904;
    const int SuperPlum = 905;
    const int Zap = 906;
    const int Crest = 907;

    static VLMCharacterManager Tables => PlayerWorld.Tables.CharacterManager;

    static NewCharacterBase Star(int id) => Tables.GetCharacterBase(id)!;

    /// <summary>All levels of a star of grade 5 take 16,660.</summary>
    [Theory]
    [
        InlineData(5, 1, 0, 0, 1),
        InlineData(5, 1, 0, 16_659, 49),
        InlineData(5, 1, 0, 16_660, 50),
        InlineData(5, 1, 10, 16_650, 50),
        InlineData(5, 1, 0, 99_999, 50),
        InlineData(5, 50, 0, 300, 50)
    ]
    public void She_learns_up_to_her_last_level(int grade, int level, int exp, int gained, int expected) =>
        Assert.Equal(expected, Tables.AddStarExp(grade, level, exp, gained).Level);

    [Theory]
    [
        InlineData(Mira, Mira, "teach lift boost"),
        InlineData(Suni, Mira, "teach lift"),
        InlineData(Pep, Mira, "teach"),
        InlineData(Crest, Mira, "lift"),
        InlineData(Zap, Mira, "")
    ]
    [
        InlineData(Plum, Mira, ""),
        InlineData(SuperPlum, Mira, "boost"),
        InlineData(Plum, Suni, "boost"),
        InlineData(SuperPlum, Suni, "")
    ] // each for stars of one kind
    public void Each_helper_has_her_own_way(int helper, int star, string can)
    {
        var row = Star(helper);
        Assert.Equal(
            can,
            string.Join(
                ' ',
                new[]
                {
                    row.CanTeach() ? "teach" : "",
                    row.CanLift() ? "lift" : "",
                    row.CanBoost(Star(star)) ? "boost" : "",
                }.Where(static way => way != "")
            )
        );
    }

    /// <summary>A helper whom the tables have no price for costs nothing more.</summary>
    [Fact]
    public void Practice_costs_the_sum_of_its_helpers()
    {
        int one = Tables.PracticePrice(3, [1]);
        Assert.True(one > 0);
        Assert.Equal(
            (0, 2 * one, one),
            (Tables.PracticePrice(3, []), Tables.PracticePrice(3, [1, 1]), Tables.PracticePrice(3, [1, 99]))
        );
    }

    [Fact]
    public void Boosts_cost_more_from_step_to_step()
    {
        int Price(int from, int to) => Tables.GetCharacterStatUpCost(4, from, to);
        Assert.Equal(Price(2, 3) + Price(3, 4) + Price(4, 5), Price(2, 5));
        Assert.True(Price(4, 5) > Price(2, 3));
    }

    /// <summary>The chance grows from one in five, and the fifth try always works.</summary>
    [Theory]
    [InlineData(0, 0.2), InlineData(3, 0.5), InlineData(4, 1), InlineData(9, 1)]
    public void Every_try_of_a_super_boost_helps_the_next(int failed, double chance)
    {
        var luck = new Random(5);
        Assert.Equal(
            chance,
            Enumerable.Range(0, 10_000).Count(_ => StarGrowth.SuperBoostWorks(failed, luck)) / 10_000.0,
            0.02
        );
    }
}

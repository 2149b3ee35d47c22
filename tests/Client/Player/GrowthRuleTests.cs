using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the rules for the growth of stars that client and server share. Uses the sample tables.</summary>
public sealed class GrowthRuleTests
{
    const int Mira = 1;
    const int Suni = 5;
    const int Pep = 901;
    const int Plum = 904;
    const int Tumble = 905;
    const int Zap = 906;
    const int Crest = 907;

    static VLMCharacterManager Tables => PlayerFixture.Tables.CharacterManager;

    static NewCharacterBase GetStar(int id) => Tables.GetCharacterBase(id)!;

    /// <summary>A star of grade 5 needs 16,660 experience points to reach the maximum level 50.</summary>
    [Theory]
    [InlineData(5, 1, 0, 0, 1)]
    [InlineData(5, 1, 0, 16_659, 49)]
    [InlineData(5, 1, 0, 16_660, 50)]
    [InlineData(5, 1, 10, 16_650, 50)]
    [InlineData(5, 1, 0, 99_999, 50)]
    [InlineData(5, 50, 0, 300, 50)]
    public void Experience_raises_a_star_up_to_her_maximum_level(
        int grade,
        int level,
        int exp,
        int gained,
        int expected
    ) => Assert.Equal(expected, Tables.AddStarExp(grade, level, exp, gained).Level);

    [Theory]
    [InlineData(Mira, Mira, "experience grade boost")]
    [InlineData(Suni, Mira, "experience grade")]
    [InlineData(Pep, Mira, "experience")]
    [InlineData(Crest, Mira, "grade")]
    [InlineData(Zap, Mira, "")]
    // There are two kinds of boosters: one for super rare stars such as Mira, and one for all others.
    [InlineData(Plum, Mira, "")]
    [InlineData(Tumble, Mira, "boost")]
    [InlineData(Plum, Suni, "boost")]
    [InlineData(Tumble, Suni, "")]
    public void Each_kind_of_helper_is_suitable_for_certain_kinds_of_growth(int helper, int star, string expected)
    {
        var row = GetStar(helper);
        Assert.Equal(
            expected,
            string.Join(
                ' ',
                new[]
                {
                    row.CanGiveExp() ? "experience" : "",
                    row.CanRaiseGrade() ? "grade" : "",
                    row.CanBoost(GetStar(star)) ? "boost" : "",
                }.Where(static ability => ability != "")
            )
        );
    }

    /// <summary>A helper without a price in the tables costs nothing.</summary>
    [Fact]
    public void Training_costs_the_sum_of_the_prices_of_its_helpers()
    {
        int price = Tables.GetTrainingCost(3, [1]);
        Assert.True(price > 0);
        Assert.Equal(
            (0, 2 * price, price),
            (Tables.GetTrainingCost(3, []), Tables.GetTrainingCost(3, [1, 1]), Tables.GetTrainingCost(3, [1, 99]))
        );
    }

    [Fact]
    public void Each_boost_costs_more_than_the_previous_one()
    {
        int GetPrice(int from, int to) => Tables.GetCharacterStatUpCost(4, from, to);
        Assert.Equal(GetPrice(2, 3) + GetPrice(3, 4) + GetPrice(4, 5), GetPrice(2, 5));
        Assert.True(GetPrice(4, 5) > GetPrice(2, 3));
    }

    /// <summary>The chance of success starts at 20 % and rises to 100 % for the fifth attempt.</summary>
    [Theory]
    [InlineData(0, 0.2)]
    [InlineData(3, 0.5)]
    [InlineData(4, 1)]
    [InlineData(9, 1)]
    public void Each_failed_super_boost_raises_the_chance_of_the_next_one(int failed, double chance)
    {
        var random = new Random(5);
        Assert.Equal(
            chance,
            Enumerable.Range(0, 10_000).Count(_ => StarGrowth.RollSuperBoost(failed, random)) / 10_000.0,
            0.02
        );
    }
}

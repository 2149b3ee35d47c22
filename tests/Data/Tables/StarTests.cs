/*
 * Checks the rules for stars: values by grade and level, experience, costs, awakening, groups,
 * collections and expressions. A test loads just the tables it needs into its own
 * VLMCharacterManager, so the results for missing tables and rows, such as 0 or an empty text, are
 * part of what is checked. Stars obtained from the manager use its tables in their own
 * calculations, such as GetNote and GetExpRate.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class StarTests
{
    const string Stars = "character/vl2_bt_character";
    const string Formulas = "character/vl2_bt_character_formula_level";
    const string Groups = "character/vl2_bt_character_group";

    [Fact]
    public void Note_values_rise_with_grade_and_level()
    {
        var star = new VLMCharacterManager()
            .With(
                (Stars, "character_id,min_grade,note_value,note_levelup_value,awake_bonus_stat\n7,2,1000,12.5,10\n"),
                (Formulas, "grade,level,formula_level\n2,1,1\n3,20,41\n"),
                ("character/characterName_cn", "character_id,name\n7,Mira\n")
            )
            .GetCharacterBase(7)!;
        Assert.Equal("Mira", star.Name);
        // Grade 3, level 20 has formula level 41, so the value is 1000 + 40 * 12.5 = 1500.
        // Awakening adds 10 percent, which makes 1650.
        Assert.Equal(
            (1000, 1500, 1650),
            (star.GetNote(2, 1, false), star.GetNote(3, 20, false), star.GetNote(3, 20, true))
        );
        // No formula level exists for this grade and level, so the base value remains.
        Assert.Equal(1000, star.GetNote(6, 60, false));
    }

    /// <summary>
    /// The bonus is rounded, not the sum: at 50 percent, 1 gives 0.5, rounded to 0, and 3 gives
    /// 1.5, rounded to 2. The last case expects 31, where exact arithmetic would round 1.5 to 2 and
    /// give 32, so a change of number type can change results.
    /// </summary>
    [Theory]
    [InlineData(0, 70, 70)]
    [InlineData(50, 1, 1)]
    [InlineData(50, 3, 5)]
    [InlineData(50, 5, 7)]
    [InlineData(5, 30, 31)]
    public void The_awakening_bonus_is_rounded_half_to_even(int percent, int note, int awakened) =>
        Assert.Equal(awakened, new NewCharacterBase { AwakeBonusStat = percent }.AddAwakeStatPercent(note));

    [Fact]
    public void Levels_of_stars_and_skills_have_a_limit_and_require_experience()
    {
        var stars = new VLMCharacterManager().With(
            (Stars, "character_id\n7\n"),
            ("character/vl2_bt_character_level", "grade,level\n1,3\n"),
            ("character/vl2_bt_character_level_up_exp", "level,exp\n1,10\n2,20\n3,30\n"),
            ("character/vl2_bt_character_skill_exp", "level,exp\n1,5\n2,6\n3,7\n")
        );
        Assert.Equal((30, 0, 0), (stars.GetMaxLevelExp(1), stars.GetMaxLevelExp(2), stars.GetAccumMaxExp(1)));
        // The experience up to the highest skill level is 5 + 6 = 11; the 7 of level 3 itself does
        // not count.
        Assert.Equal((3, 11, 0), (stars.GetMaxSkillLevel(), stars.GetMaxSkillLevelExp(), stars.GetMaxTypeLevelExp()));

        var star = stars.GetCharacterBase(7)!;
        // At level 2, 5 of the 20 needed are reached, a rate of 0.25. The highest level of the
        // grade counts as full, and level 9 beyond it gives 0.
        Assert.Equal((0.25f, 1f, 0f), (star.GetExpRate(1, 2, 5), star.GetExpRate(1, 3, 5), star.GetExpRate(1, 9, 5)));
        Assert.Equal((15, 0), (star.GetRemainExpToNextLevel(1, 2, 5), star.GetRemainExpToNextLevel(1, 3, 5)));
    }

    /// <summary>
    /// In the first two tables the last duplicate wins, in the other two the first, so any shared
    /// way of loading must keep that difference. For a matching element only the Y rows count,
    /// which gives 15 and not 10.
    /// </summary>
    [Fact]
    public void Each_table_determines_whether_the_first_or_the_last_of_duplicate_rows_applies()
    {
        var stars = new VLMCharacterManager().With(
            ("character/vl2_bt_character_exp", "grade,level,exp\n1,1,10\n1,1,20\n"),
            ("character/vl2_bt_character_class_up_cost", "grade,stat_up,gold\n1,0,10\n1,0,20\n"),
            ("character/vl2_bt_character_sell_cost", "grade,level,gold\n1,1,10\n1,1,20\n"),
            ("character/vl2_bt_character_pemi_exp", "grade,is_same_element,exp\n1,N,10\n1,Y,15\n1,Y,20\n")
        );
        Assert.Equal(
            (20, 20, 10, 15),
            (
                stars.GetMetrialExp(1, 1),
                stars.GetEveolutionCost(1, 0),
                stars.GetCharacterSellCost(1, 1),
                stars.GetMetrialExpForLevelUpType(1, 99, true)
            )
        );
    }

    /// <summary>
    /// The range excludes its start and includes its end: 0 to 2 costs 10 + 20 = 30, or 2 + 3 = 5
    /// in the grade_5 column. Missing steps cost nothing, and neither do equal or reversed limits.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 30, 5)]
    [InlineData(2, 5, 30, 0)]
    [InlineData(3, 3, 0, 0)]
    [InlineData(4, 2, 0, 0)]
    public void Several_boosts_cost_the_sum_of_their_prices(int from, int to, int gold, int superGold)
    {
        var stars = new VLMCharacterManager().With(
            ("character/vl2_bt_character_stat_up_cost", "grade,stat_up,gold\n1,1,10\n1,2,20\n1,3,30\n"),
            ("character/vl2_bt_character_super_stat_up_cost", "super_stat_up,grade_1,grade_5\n1,1,2\n2,2,3\n")
        );
        // Grade 6 is asked for, yet the rows of grade 1 supply the prices.
        Assert.Equal(gold, stars.GetCharacterStatUpCost(6, from, to));
        Assert.Equal(
            (superGold, 0),
            (stars.GetCharacterSuperStatUpCost(5, from, to), stars.GetCharacterSuperStatUpCost(6, from, to))
        );
    }

    /// <summary>
    /// Star 7 also matches the defaults for grade 3 and VOCAL but gets only her own material. Star
    /// 9 gets none, since the DANCE default is for grade 4.
    /// </summary>
    [Theory]
    [InlineData(7, "1001")]
    [InlineData(8, "1002 1003")]
    [InlineData(9, "")]
    public void Stars_awaken_with_their_own_materials_or_the_defaults_for_their_grade_and_element(int id, string items)
    {
        var stars = new VLMCharacterManager().With(
            (Stars, "character_id,min_grade,element\n7,3,VOCAL\n8,3,VOCAL\n9,3,DANCE\n"),
            ("character/vl2_bt_character_awakening_material", "base_character_id,cost_id\n7,1001\n"),
            (
                "character/vl2_bt_character_awakening_default",
                "base_grade,element,cost_id\n3,VOCAL,1002\n3,VOCAL,1003\n4,DANCE,1004\n"
            )
        );
        Assert.Equal(
            items,
            string.Join(' ', stars.GetAwakeningMaterialList(stars.GetCharacterBase(id)!).Select(cost => cost.CostId))
        );
    }

    [Fact]
    public void The_growth_of_a_value_ends_at_the_difference_between_minimum_and_maximum()
    {
        var stars = new VLMCharacterManager().With((Formulas, "grade,level,formula_level\n1,1,1\n6,60,210\n"));
        // The result is the growth without the minimum, so its limit is 110 - 10 = 100. Formula
        // level 1 gives no growth, nor does a missing one.
        Assert.Equal(
            (0, 100, 0),
            (
                stars.GetCharacterStat(1, 1, 50, 10, 110),
                stars.GetCharacterStat(6, 60, 100, 10, 110),
                stars.GetCharacterStat(9, 9, 100, 10, 110)
            )
        );
    }

    /// <summary>
    /// A group adds its bonus when the line-up has all its members: 7 3 12 5 completes groups 1 to
    /// 3 for 10 + 1 + 100. Group 4 needs star 20 twice. The line-up with three entries gets no
    /// bonus and stays untouched.
    /// </summary>
    [Theory]
    [InlineData("0 12 0 7", 11, "12 7")]
    [InlineData("7 3 12 5", 111, "12 7 5 3")]
    [InlineData("20 3 0 0", 0, "20 3")]
    [InlineData("20 20 3 0", 1000, "20 20 3")]
    [InlineData("0 0 0 0", 0, "")]
    [InlineData("12 0 7", 0, "12 0 7")]
    public void Groups_of_stars_give_a_tour_bonus_and_the_line_up_is_sorted(
        string lineUp,
        int bonus,
        string expectedLineUp
    )
    {
        var stars = new VLMCharacterManager().With(
            (
                Groups,
                "id,character_id_1,character_id_2,character_id_3,character_id_4,tour_bonus\n1,12,7,,,10\n2,0,7,0,0,1\n3,5,7,12,,100\n4,20,,20,,1000\n"
            )
        );
        List<int> starIds = [.. lineUp.Split(' ').Select(int.Parse)];
        Assert.Equal(bonus, stars.GetTourBonus(starIds));
        // GetTourBonus has changed the passed list itself: zeros are gone and the ids descend.
        Assert.Equal(expectedLineUp, string.Join(' ', starIds));
    }

    [Fact]
    public void Related_stars_and_groups_are_found_for_each_star()
    {
        var stars = new VLMCharacterManager().With(
            (Groups, "id,character_id_1,character_id_2,character_id_3\n1,3,7,12\n2,7,,\n3,5,5,8\n")
        );
        Assert.True(stars.GetRelationMap(7, out var others));
        Assert.Equal([12, 3], others);
        Assert.True(stars.GetRelationMap(8, out others));
        Assert.Equal([5], others); // She is in the group twice.
        Assert.False(stars.GetRelationMap(99, out _));
        // The map is ordered by descending star id, and the empty slot 0 has no entry.
        Assert.Equal(
            ["12: 1", "7: 1 2", "3: 1"],
            stars.GetCharacterGroupMap([7, 3, 12, 0]).Select(star => $"{star.Key}: {string.Join(' ', star.Value)}")
        );
    }

    /// <summary>
    /// The same stars in another order count as a duplicate, so 12, 7 collides with 7, 12.
    /// </summary>
    [Theory]
    [InlineData("1,7,12\n2,12,7", "Duplicated entry 2")]
    [InlineData("1,0,0", "Empty entry 1")]
    [InlineData("1,65535,0", "Invalid character id 65535")]
    public void Invalid_groups_are_errors(string rows, string message) =>
        Assert.EndsWith(
            message,
            Assert
                .Throws<TableException>(() =>
                    new VLMCharacterManager().With((Groups, "id,character_id_1,character_id_2\n" + rows))
                )
                .Message
        );

    [Fact]
    public void Collections_contain_only_existing_stars()
    {
        new VLMStringManager().With(
            ("String/ui_strings_cn", "id,text_KR\nCHARACTER_COLLECTION_GROUP_NAME_1,The first\n")
        );
        // Status N drops group 2. In the last row the empty slot and the unknown star 9 drop out,
        // leaving only star 5.
        var stars = new VLMCharacterManager().With(
            (Stars, "character_id,is_use,element,type\n5,Y,SUPPORT,BASIC\n6,N,VOCAL,SKILL_UP\n"),
            (
                "character/vl2_bt_collection_group",
                "group_id,character_id_1,character_id_2,character_id_3,status\n1,9,9,9,Y\n2,5,,,N\n1,5,0,9,Y\n"
            )
        );
        var group = Assert.Single(stars.GetAllCharacterCollectionGroups()).Value;
        Assert.Equal(("The first", 5), (group.LocalizedGroupName, Assert.Single(group.CharacterBaseList).Id));
        // Star 6 is not in use but is still listed by type; the list of used stars below leaves
        // her out.
        Assert.Equal(
            (5, 6),
            (Assert.Single(stars.GetSupportCharacterIdList()), Assert.Single(stars.GetSkillUpCharacterIdList()))
        );
        Assert.Equal(5, Assert.Single(stars.GetReadOnlyUseCharacterBaseList()).Id);
    }

    [Fact]
    public void Expressions_are_found_regardless_of_letter_case()
    {
        var stars = new VLMCharacterManager().With(
            (
                "character/character_scenario_expression",
                "character_id,expression,texture_name\n7,Happy,smile\n7,HAPPY,grin\n"
            )
        );
        // Both rows match "happy", and the first applies. An unknown expression or star gives an
        // empty text.
        Assert.Equal(
            ("smile", "", ""),
            (
                stars.GetCharacterExpressionTextureName(7, "happy"),
                stars.GetCharacterExpressionTextureName(7, "sad"),
                stars.GetCharacterExpressionTextureName(8, "happy")
            )
        );
    }
}

/*
 * Checks skills with their texts and levels, and the costumes that build on them, using tables
 * written inline as CSV. Skills builds a new manager on each access, and LoadCostumes hands one to
 * the costume manager for the costume bonuses. Costume descriptions also need a VLMStringManager
 * loaded beforehand, because their wording is found through shared text state.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class SkillTests
{
    static VLMSkillManager Skills =>
        new VLMSkillManager().With(
            ("Skill/vl2_bt_skill", "skill_id,max_level\n7,10\n8,10\n"),
            (
                "Skill/skill_desc_cn",
                "desc_id,skill_name,skill_detail,leader_skill_detail\n7,Encore,{0} % more,\"{0} more,\\nfor {1} s\"\n"
            ),
            ("Skill/skill_level", "skill_id,level,invoke_second\n7,2,5\n7,2,6\n"),
            ("Skill/skill_type_power", "invoke_object,percentage,added_score\nscore,100,5\n"),
            (
                "Skill/vl2_bt_costume_skill",
                "costume_id,buff_type,buff_value,unit_type\n1,INCREASE_GOLD,10,PERCENT\n2,INCREASE_SKILL_EFFECT_VALUE,15,PERCENT\n3,INCREASE_SKILL_EFFECT_VALUE,15,SCORE\n"
            )
        );

    [Fact]
    public void Skills_have_texts_and_levels()
    {
        var skill = Skills.GetSkill(7)!;
        Assert.Equal(
            ("Encore", "20 % more", "10 more,\nfor 5 s"),
            (skill.SkillName, skill.GetSkillDescription([20]), skill.GetLeaderSkillDescription([10, 5]))
        );
        // The first of the two rows for level 2 applies, hence 5 and not 6.
        Assert.Equal(5, skill.GetSkillLevelBase(2)!.InvokeSecond);
        Assert.Null(skill.GetSkillLevelBase(3));
    }

    [Fact]
    public void Skills_without_texts_have_empty_ones()
    {
        var skill = Skills.GetSkill(8)!;
        Assert.Equal(
            ("", "", ""),
            (skill.SkillName, skill.GetSkillDescription([20]), skill.GetModeSkillDescription([]))
        );
    }

    /// <summary>
    /// The percentage grows by added_score for each level above 1: level 10 gives 100 + 9 * 5 =
    /// 145. Level 0 counts like level 1, and a type without a row, such as Hp, stays at 100.
    /// </summary>
    [Theory]
    [InlineData(SkillInvokeObjectType.Score, 1, 100)]
    [InlineData(SkillInvokeObjectType.Score, 10, 145)]
    [InlineData(SkillInvokeObjectType.Score, 0, 100)]
    [InlineData(SkillInvokeObjectType.Hp, 10, 100)]
    public void Skill_power_depends_on_type_and_level(SkillInvokeObjectType type, int level, int percent) =>
        Assert.Equal(percent, Skills.GetSkillTypePower(type, level));

    /// <summary>
    /// A SCORE value is first put into COSTUME_SKILL_DESC_SCORE_TEXT, giving "+15 points", which
    /// then fills the {0} of the bonus text. The gold bonus shows the bare number although its unit
    /// is PERCENT.
    /// </summary>
    [Theory]
    [InlineData(1, "10 more gold")]
    [InlineData(2, "15% stronger")]
    [InlineData(3, "+15 points stronger")]
    public void Costume_skills_are_described(int costume, string text)
    {
        new VLMStringManager().With(
            (
                "String/ui_strings_cn",
                "id,text_KR\nCOSTUME_SKILL_DESC_INCREASE_GOLD,{0} more gold\nCOSTUME_SKILL_DESC_INCREASE_SKILL_EFFECT_VALUE,{0} stronger\nCOSTUME_SKILL_DESC_SCORE_TEXT,+{0} points\n"
            )
        );
        Assert.Equal(text, Skills.GetCostumeSkill(costume)!.SkillDesc);
    }

    [Fact]
    public void Costumes_have_texts_themes_and_skills()
    {
        var costumes = LoadCostumes();
        var costume = costumes.GetCostume(10)!;
        // Costume 10 has two COSTUME rows in the UI table, and the last one applies.
        Assert.Equal(("late", "Summer"), (costume.SpriteName, costume.ThemeBase!.ThemeName));
        Assert.Equal(
            (0, ""),
            (costume.GetCostumeSkillValue(CostumeBuffType.IncreaseGold), costumes.GetCostume(11)!.SpriteName)
        );
        Assert.Equal(
            (10, 0),
            (
                costumes.GetCostume(1)!.GetCostumeSkillValue(CostumeBuffType.IncreaseGold),
                costumes.GetCostume(1)!.GetCostumeSkillValue(CostumeBuffType.IncreaseStat)
            )
        );
        // Costumes 1 and 2 are the basic ones and are left out here.
        Assert.Equal([10, 11, 12], costumes.GetAllCostumeBase().Select(row => row.CostumeId));
        // The result follows the order of the requested ids and skips the unknown 99.
        Assert.Equal([11, 10], costumes.GetCostumeListByCostumeIdList([11, 99, 10]).Select(row => row.CostumeId));
        Assert.Null(costumes.GetCostume(99));
        // Id 0 falls back to costume 1, which has no star here because no star's list has been
        // requested.
        Assert.Equal((1, 0), (costumes.GetCostume(0)!.CostumeId, costumes.GetCostume(0)!.CharacterId));
    }

    [Fact]
    public void Every_star_has_two_basic_costumes_and_her_own_ones()
    {
        var costumes = LoadCostumes();
        var costumesOfStar5 = costumes.GetCostumeListByCharacterId(5);
        // Asking for the list of star 5 also makes GetCostume return the basic costume with her
        // id.
        Assert.Equal(5, costumes.GetCostume(1)!.CharacterId);
        Assert.Equal(
            [(1, 6), (2, 6), (12, 6)],
            costumes.GetCostumeListByCharacterId(6).Select(row => (row.CostumeId, row.CharacterId))
        );
        // This list was fetched before that of star 6 and must still name star 5 in the basic
        // costumes.
        Assert.Equal(
            [(1, 5), (2, 5), (10, 5), (11, 5)],
            costumesOfStar5.Select(row => (row.CostumeId, row.CharacterId))
        );
    }

    static VLMCostumeManager LoadCostumes() =>
        new VLMCostumeManager(Skills).With(
            ("Costume/costumeUI_cn", "id,ui_type,sprite_name\n10,COSTUME,early\n10,THEME,other\n10,COSTUME,late\n"),
            ("Costume/vl2_bt_costume_theme", "theme_id,theme_name\n3,Summer\n"),
            ("Costume/vl2_bt_costume", "costume_id,theme_id,character_id\n1,,\n2,,\n10,3,5\n11,3,5\n12,3,6\n")
        );
}

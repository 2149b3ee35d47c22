/*
 * Loads the skill tables as one batch and then links each skill to its texts and to this manager.
 * Through that link a SkillBase finds its own level values, so skills must not be used for texts
 * or levels before the enumeration of GetLoadBatches has ended.
 */
namespace Velmora.Data;

/// <summary>The tables of the skills that stars and costumes have.</summary>
public sealed class VLMSkillManager()
    : TableManager("Skill"),
        ISkillMapper,
        ISkillTypePowerMapper,
        ICostumeSkillMapper,
        ISkillDescriptionMapper,
        ISkillLevelMapper
{
    readonly GameTable<int, CostumeSkill> costumeSkills = new(
        "Skill/vl2_bt_costume_skill",
        static row => row.CostumeId
    );
    readonly GameTable<int, SkillDescription> descriptions = new("Skill/skill_desc_", static row => row.Id);
    readonly GameTable<SkillInvokeObjectType, SkillTypePower> powers = new(
        "Skill/skill_type_power",
        static row => row.InvokeObjectType
    );
    /// <summary>
    /// A skill has one row per level, so only the id and level together identify a row.
    /// </summary>
    readonly GameTable<(int, int), SkillLevelBase> levels = new(
        "Skill/skill_level",
        static row => (row.SkillId, row.SkillLevel),
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, SkillBase> skills = new("Skill/vl2_bt_skill", static row => row.Id);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [costumeSkills, descriptions, powers, levels, skills];
        // Linking needs the descriptions to be loaded; a skill without one gets an empty
        // SkillDescription from Link.
        foreach (var skill in skills.Rows)
            skill.Link(GetSkillDescription(skill.Id), this);
    }

    public SkillBase? GetSkill(int id) => skills.Find(id);

    /// <summary>
    /// Level 1 gives InitialPercent itself: with 110 and an Increment of 5, level 3 gives 110 + 2 *
    /// 5 = 120. Levels below 1 give 100 without a lookup.
    /// </summary>
    public int GetSkillTypePower(SkillInvokeObjectType skillType, int level) =>
        level >= 1 && powers.Find(skillType) is { } power ? power.InitialPercent + (level - 1) * power.Increment : 100;

    public CostumeSkill? GetCostumeSkill(int id) => costumeSkills.Find(id);

    public SkillDescription? GetSkillDescription(int id) => descriptions.Find(id);

    public SkillLevelBase? GetSkillLevel(int id, int level) => levels.Find((id, level));

    public IReadOnlyList<SkillLevelBase> GetSkillLevelBaseList() => levels.Rows;
}

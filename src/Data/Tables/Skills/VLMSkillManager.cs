namespace Velmora.Data;

/// <summary>What stars and costumes can do in a play.</summary>
public sealed partial class VLMSkillManager() : TableManager("Skill"),
    ISkillMapper, ISkillTypePowerMapper, ICostumeSkillMapper, ISkillDescriptionMapper, ISkillLevelMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public SkillBase? GetSkill(int id) => null;

    public int GetSkillTypePower(SkillInvokeObjectType skillType, int level) => 100;

    public CostumeSkill? GetCostumeSkill(int id) => null;

    public SkillDescription? GetSkillDescription(int id) => null;

    public SkillLevelBase? GetSkillLevel(int id, int level) => null;
    public IReadOnlyList<SkillLevelBase> GetSkillLevelBaseList() => [];
}

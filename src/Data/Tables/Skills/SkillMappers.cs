namespace Velmora.Data;

public interface ISkillMapper
{
    SkillBase? GetSkill(int id);
}

public interface ISkillTypePowerMapper
{
    /// <summary>In percent; 100 for a kind without a row.</summary>
    int GetSkillTypePower(SkillInvokeObjectType skillType, int level);
}

public interface ICostumeSkillMapper
{
    CostumeSkill? GetCostumeSkill(int id);
}

public interface ISkillDescriptionMapper
{
    SkillDescription? GetSkillDescription(int id);
}

public interface ISkillLevelMapper
{
    SkillLevelBase? GetSkillLevel(int id, int level);
    IReadOnlyList<SkillLevelBase> GetSkillLevelBaseList();
}

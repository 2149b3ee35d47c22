namespace Velmora.Data;

/// <summary>Finds the skills of stars.</summary>
public interface ISkillMapper
{
    SkillBase? GetSkill(int id);
}

/// <summary>Tells how much a skill counts for the strength of a deck.</summary>
public interface ISkillTypePowerMapper
{
    /// <summary>Returns the value in percent, or 100 if the table has no row for the kind of skill.</summary>
    int GetSkillTypePower(SkillInvokeObjectType skillType, int level);
}

/// <summary>Finds the skills of costumes.</summary>
public interface ICostumeSkillMapper
{
    CostumeSkill? GetCostumeSkill(int id);
}

/// <summary>Finds the texts of skills.</summary>
public interface ISkillDescriptionMapper
{
    SkillDescription? GetSkillDescription(int id);
}

/// <summary>Finds the values of skills by level.</summary>
public interface ISkillLevelMapper
{
    SkillLevelBase? GetSkillLevel(int id, int level);
    IReadOnlyList<SkillLevelBase> GetSkillLevelBaseList();
}

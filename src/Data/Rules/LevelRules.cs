namespace Velmora.Data;

/// <summary>How experience becomes levels, for accounts and stars. Game and server count alike.</summary>
public static class LevelRules
{
    /// <summary>
    /// What is left of the experience when the account has come from one level to another, both paid for as far as it
    /// reaches.
    /// </summary>
    public static int GetExpAfterLevelUp(this IUserExpMapper table, int fromLevel, int toLevel, int exp)
    {
        for (int level = fromLevel; level <= toLevel; level++)
            if (table.GetUserExp(level) is var needed && exp >= needed)
                exp -= needed;
        return exp;
    }

    /// <summary>Where an account comes to with more experience. At the highest level it only gathers.</summary>
    public static (int Level, int Exp) AddUserExp(this IUserExpMapper table, int level, int exp, int gained)
    {
        exp += gained;
        for (
            int maxLevel = table.GetMaxLevel();
            level < maxLevel && table.GetUserExp(level) is > 0 and var needed && exp >= needed;
            level++
        )
            exp -= needed;
        return (level, exp);
    }

    /// <summary>
    /// Where a star comes to with more experience. At the last level of her grade she is full, and the rest is lost.
    /// </summary>
    public static (int Level, int Exp) AddStarExp(
        this ICharacterReinforceMapper table,
        int grade,
        int level,
        int exp,
        int gained
    )
    {
        int maxLevel = table.GetMaxLevel(grade);
        exp += gained;
        for (; level < maxLevel; level++)
        {
            int required = table.GetMaxExp(level);
            if (exp < required)
                return (level, exp);
            exp -= required;
        }
        return (maxLevel, table.GetMaxExp(maxLevel));
    }

    /// <summary>The same for her skill. At the last level it only gathers.</summary>
    public static (int Level, int Exp) AddSkillExp(
        this ICharacterReinforceMapper table,
        int level,
        int exp,
        int gained
    ) => LevelUp(level, exp + gained, table.GetMaxSkillLevel(), table.GetMaxSkillExp);

    /// <summary>The same for the bonus of her element.</summary>
    public static (int Level, int Exp) AddTypeExp(
        this ICharacterReinforceMapper table,
        int level,
        int exp,
        int gained
    ) => LevelUp(level, exp + gained, table.GetMaxTypeLevel(), table.GetMaxTypeExp);

    static (int Level, int Exp) LevelUp(int level, int exp, int maxLevel, Func<int, int> getRequiredExp)
    {
        for (; level < maxLevel && exp >= getRequiredExp(level); level++)
            exp -= getRequiredExp(level);
        return (level, exp);
    }
}

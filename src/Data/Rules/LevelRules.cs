namespace Velmora.Data;

/// <summary>Converts experience to levels, for accounts and stars. Shared by the game and the server.</summary>
public static class LevelRules
{
    /// <summary>
    /// Returns the experience that remains after an account has risen from one level to another. Subtracts the
    /// experience that each level from <paramref name="fromLevel"/> to <paramref name="toLevel"/> requires, as far as
    /// it is available.
    /// </summary>
    public static int GetExpAfterLevelUp(this IUserExpMapper table, int fromLevel, int toLevel, int exp)
    {
        for (int level = fromLevel; level <= toLevel; level++)
        {
            int required = table.GetUserExp(level);
            if (exp >= required)
                exp -= required;
        }
        return exp;
    }

    /// <summary>
    /// Returns the level and experience of an account after it has gained experience. At the highest level, experience
    /// accumulates.
    /// </summary>
    public static (int Level, int Exp) AddUserExp(this IUserExpMapper table, int level, int exp, int gained)
    {
        exp += gained;
        int maxLevel = table.GetMaxLevel();
        while (level < maxLevel)
        {
            int required = table.GetUserExp(level);
            if (required <= 0 || exp < required)
                break;
            exp -= required;
            level++;
        }
        return (level, exp);
    }

    /// <summary>
    /// Returns the level and experience of a star after she has gained experience. At the highest level of her grade,
    /// excess experience is lost.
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

    /// <summary>
    /// Returns the level and experience of a star's skill after it has gained experience. At the highest level,
    /// experience accumulates.
    /// </summary>
    public static (int Level, int Exp) AddSkillExp(
        this ICharacterReinforceMapper table,
        int level,
        int exp,
        int gained
    ) => LevelUp(level, exp + gained, table.GetMaxSkillLevel(), table.GetMaxSkillExp);

    /// <summary>
    /// Returns the level and experience of a star's element bonus after it has gained experience. At the highest level,
    /// experience accumulates.
    /// </summary>
    public static (int Level, int Exp) AddTypeExp(
        this ICharacterReinforceMapper table,
        int level,
        int exp,
        int gained
    ) => LevelUp(level, exp + gained, table.GetMaxTypeLevel(), table.GetMaxTypeExp);

    static (int Level, int Exp) LevelUp(int level, int exp, int maxLevel, Func<int, int> getRequiredExp)
    {
        for (; level < maxLevel; level++)
        {
            int required = getRequiredExp(level);
            if (exp < required)
                break;
            exp -= required;
        }
        return (level, exp);
    }
}

using Velmora.Data;

namespace Velmora;

/// <summary>Lets a gauge run through the levels of a star.</summary>
public static class StarLevelExtensions
{
    /// <summary>
    /// Carries exp over the borders of levels, up to the last one of her grade and down to the first. What lies beyond
    /// the last is kept, for it may run out again.
    /// </summary>
    /// <param name="needed">What the level takes; 0 when that isn't known yet.</param>
    public static int ResolveLevel(
        this ICharacterReinforceMapper table,
        int grade,
        int level,
        ref float exp,
        ref float needed
    )
    {
        int maxLevel = table.GetMaxLevel(grade);
        if (needed < 1)
            needed = table.GetMaxExp(level);
        while (exp >= needed && level < maxLevel)
        {
            exp -= needed;
            needed = table.GetMaxExp(++level);
        }
        while (exp < 0 && level > 1)
        {
            needed = table.GetMaxExp(--level);
            exp += needed;
        }
        return level;
    }
}

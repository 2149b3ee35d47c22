using Velmora.Data;

namespace Velmora;

/// <summary>Calculates the levels that a gauge passes when a star gains or loses experience.</summary>
public static class StarLevelExtensions
{
    /// <summary>
    /// Turns experience that exceeds the current level into higher levels, up to the maximum of the star's grade, and
    /// negative experience into lower ones. Returns the resulting level. Experience beyond the maximum level is kept,
    /// because it may be removed again.
    /// </summary>
    /// <param name="exp">Experience within the level.</param>
    /// <param name="needed">Experience that completes the level, or 0 to look it up.</param>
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
            level++;
            needed = table.GetMaxExp(level);
        }
        while (exp < 0 && level > 1)
        {
            level--;
            needed = table.GetMaxExp(level);
            exp += needed;
        }
        return level;
    }
}

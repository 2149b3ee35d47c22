namespace Velmora.Data;

/// <summary>
/// The stamina for a play, and the class from C to SS that its score reaches. Shared by the game and the server.
/// </summary>
public static class PlayRules
{
    /// <summary>Returns the highest class whose score was reached. The lowest class requires no score.</summary>
    public static ClassType GetClassType(this SongPatternBase pattern, int score)
    {
        if (score >= pattern.scoreBaseForSS)
            return ClassType.ClassSS;
        if (score >= pattern.scoreBaseForS)
            return ClassType.ClassS;
        if (score >= pattern.scoreBaseForA)
            return ClassType.ClassA;
        return score >= pattern.scoreBaseForB ? ClassType.ClassB : ClassType.ClassC;
    }

    /// <summary>Returns the seconds in which a point of stamina recharges.</summary>
    public static int GetStaminaInterval(this IConfigMapper config) =>
        config.GetConfigValue("STAMINA_COOLTIME", 0) * 60;

    /// <summary>
    /// Returns the stamina that a song costs, either on its own or as a part of a song list that is open for a limited
    /// time.
    /// </summary>
    public static int GetQuickPlayCost(this IConfigMapper config, bool inDungeon) =>
        config.GetConfigValue(inDungeon ? "QUICK_DUNGEON_COST_STAMINA" : "QUICK_COST_STAMINA", 0);
}

namespace Velmora.Data;

/// <summary>What a play costs, and which class its score reaches.</summary>
public static class PlayRules
{
    /// <summary>The highest class whose score was reached; the lowest needs none.</summary>
    public static ClassType GetClassType(this SongPatternBase pattern, int score) =>
        score >= pattern.scoreBaseForSS ? ClassType.ClassSS
        : score >= pattern.scoreBaseForS ? ClassType.ClassS
        : score >= pattern.scoreBaseForA ? ClassType.ClassA
        : score >= pattern.scoreBaseForB ? ClassType.ClassB
        : ClassType.ClassC;

    /// <summary>The stamina for a song, alone or from a list that is open for some hours.</summary>
    public static int GetQuickPlayCost(this IConfigMapper config, bool inDungeon) =>
        config.GetConfigValue(inDungeon ? "QUICK_DUNGEON_COST_STAMINA" : "QUICK_COST_STAMINA", 0);
}

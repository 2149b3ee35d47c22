namespace Velmora.Data;

/// <summary>The results of plays in adventures. Shared by the game and the server.</summary>
public static class AdventureRules
{
    public const int MaxStars = 3;

    /// <summary>Returns how many of the stage's stars a score earns.</summary>
    public static int GetStarCount(this AdventureStageBase stage, int score) =>
        stage.StarScore.Count(goal => goal > 0 && score >= goal);

    /// <summary>Returns the HP that a boss has left after the player has won a play against her.</summary>
    public static int GetRemainingHp(this AdventureStageBase stage, int hp) => Math.Max(hp - stage.DamageHp, 0);

    /// <summary>
    /// Returns after how many plays the legend boss moves to another stage. See <see cref="DoesLegendFlee"/>.
    /// </summary>
    public static int GetLegendTryCount(this IConfigMapper config) =>
        config.GetConfigValue("ADVENTURE_LEGEND_TRY_COUNT", defaultValue: 3);

    /// <summary>
    /// Whether the legend boss moves to another stage after a play. She does so after each play that the player has
    /// won, and otherwise after every <paramref name="playsPerEscape"/> plays. If that number is 0, she never does.
    /// </summary>
    /// <param name="plays">Number of plays against her so far, including this one.</param>
    /// <param name="wasHit">
    /// Whether the player has won this play. Clearing the stage without playing doesn't count.
    /// </param>
    public static bool DoesLegendFlee(int plays, int playsPerEscape, bool wasHit = false) =>
        playsPerEscape > 0 && (wasHit || plays % playsPerEscape == 0);

    /// <summary>Returns the action points that a path costs.</summary>
    /// <param name="nodeCount">Number of nodes on the path, including both ends.</param>
    public static int GetPathCost(int nodeCount, int costPerStep) => Math.Max(0, nodeCount - 1) * costPerStep;
}

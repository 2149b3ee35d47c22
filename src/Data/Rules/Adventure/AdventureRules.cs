namespace Velmora.Data;

/// <summary>What a play of an adventure comes to. Results, map and server ask the same.</summary>
public static class AdventureRules
{
    public const int MaxStars = 3;

    public static int GetStarCount(this AdventureStageBase stage, int score) =>
        stage.StarScore.Count(goal => goal > 0 && score >= goal);

    /// <summary>What a boss has left after she lost.</summary>
    public static int GetRemainingHp(this AdventureStageBase stage, int hp) => Math.Max(hp - stage.DamageHp, 0);

    /// <summary>
    /// Whether the legend flees after a play: when it has hit her, else every so many plays, whatever they came to.
    /// Without a number of tries she never does.
    /// </summary>
    /// <param name="plays">All that there were, with this one.</param>
    public static bool DoesLegendFlee(int plays, int playsPerEscape, bool wasHit = false) =>
        playsPerEscape > 0 && (wasHit || plays % playsPerEscape == 0);

    /// <summary>The action points for a way, by its length in places.</summary>
    public static int GetPathCost(int pathCount, int perStep) => Math.Max(0, pathCount - 1) * perStep;
}

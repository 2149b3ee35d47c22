namespace Velmora.Data;

/// <summary>The best that a player reached on a stage, as game and server keep it.</summary>
public interface IStageBest
{
    int Score { get; set; }

    /// <summary>That of the cleanest play, which needn't be the one with the best score.</summary>
    int ClearType { get; set; }
}

/// <summary>How a play is remembered. Game and server go by it alike.</summary>
public static class PlayRecordRules
{
    /// <summary>
    /// How clean a play was: with a break it is 0, without one a combo from end to end, with neither good nor break
    /// perfect.
    /// </summary>
    public const int FullCombo = 1;
    public const int Perfect = 2;

    public static int GetClearType(long good, long breaks) =>
        breaks > 0 ? 0
        : good > 0 ? FullCombo
        : Perfect;

    /// <summary>What was best before only rises. Answers whether the score did.</summary>
    public static bool UpdateBest(this IStageBest best, int score, int clearType)
    {
        best.ClearType = Math.Max(best.ClearType, clearType);
        if (score <= best.Score)
            return false;
        best.Score = score;
        return true;
    }
}

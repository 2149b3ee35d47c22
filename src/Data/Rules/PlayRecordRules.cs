namespace Velmora.Data;

/// <summary>The best result of a player on a stage.</summary>
public interface IStageBest
{
    int Score { get; set; }

    /// <summary>
    /// The best result of <see cref="PlayRecordRules.GetClearType"/>. It can come from another play than the best
    /// score.
    /// </summary>
    int ClearType { get; set; }

    // The judgements of the play that automatic plays imitate.
    int AwesomePlus { get; set; }
    int Awesome { get; set; }
    int Good { get; set; }
    int Break { get; set; }
}

/// <summary>Determines the best results of a player. Shared by the game and the server.</summary>
public static class PlayRecordRules
{
    /// <summary>Clear type of a play without breaks.</summary>
    public const int FullCombo = 1;

    /// <summary>Clear type of a play with neither goods nor breaks.</summary>
    public const int Perfect = 2;

    /// <summary>Returns the clear type of a play, which is 0 if there were breaks.</summary>
    public static int GetClearType(long good, long breaks)
    {
        if (breaks > 0)
            return 0;
        return good > 0 ? FullCombo : Perfect;
    }

    /// <summary>Updates the best results with those of a play. Returns whether the score is a new record.</summary>
    public static bool UpdateBest(this IStageBest best, int score, int clearType)
    {
        best.ClearType = Math.Max(best.ClearType, clearType);
        if (score <= best.Score)
            return false;
        best.Score = score;
        return true;
    }

    /// <summary>Sets the judgements of a reply to those of the best result, and returns the reply.</summary>
    public static T WithJudgementsOf<T>(this T reply, IStageBest best)
        where T : UserPattern
    {
        reply.AwesomePlus = best.AwesomePlus;
        reply.Awesome = best.Awesome;
        reply.Good = best.Good;
        reply.Break = best.Break;
        return reply;
    }
}

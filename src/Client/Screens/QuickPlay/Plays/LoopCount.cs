namespace Velmora;

/// <summary>
/// The number of plays in an auto-play loop. It is limited by the plays that are already finished and by the player's
/// stamina.
/// </summary>
public sealed class LoopCount
{
    /// <summary>Maximum number of plays if they are free.</summary>
    const int MaxFreePlays = 99;

    /// <param name="runningLoop">The running loop, or null for a new one.</param>
    /// <param name="affordablePlays">Number of further plays for which the player has enough stamina.</param>
    /// <param name="isBetweenPlays">
    /// Whether the result of a play is shown now. In this case, at least one more play must follow.
    /// </param>
    public LoopCount(AutoPlayOption? runningLoop, int affordablePlays, bool isBetweenPlays)
    {
        int finishedPlays = runningLoop?.CurrentPlayCount ?? 0;
        Max = finishedPlays + affordablePlays;
        int minPlays = isBetweenPlays ? finishedPlays + 1 : finishedPlays;
        Min = runningLoop == null ? 1 : Math.Min(minPlays, Max);
        Set(runningLoop?.SettedLoopCount ?? Max);
    }

    public int Min { get; }
    public int Max { get; }
    public int Value { get; private set; }

    /// <summary>Returns the number of plays for which the stamina is sufficient.</summary>
    public static int GetAffordablePlays(int stamina, int cost) => cost > 0 ? stamina / cost : MaxFreePlays;

    /// <summary>
    /// Sets the number of plays within the limits. If the minimum is higher than the maximum, the minimum applies.
    /// </summary>
    public void Set(int newValue) => Value = Math.Max(Min, Math.Min(Max, newValue));
}
